/*
 * Flattens the tree of clips into a list of pictures and texts, back to front. collect goes down
 * the tree and hands matrix, alpha, glow and the movement of a press on to the children. The
 * display functions choose where it begins; the one for a single clip takes over its parents'
 * place, but not their alpha or glow.
 */
#include "stage/sprites.h"

#include <algorithm>

namespace stage {

// A pressed thing shrinks towards its middle, a large one less, and wobbles back.
static Matrix touchedPlace(const Clip& clip, const Matrix& shown) {
  const Box all = shown * clip.ownBounds();
  const double size = std::max({all.w, all.h, 1.0}), shrinks = clip.pressed * std::min(.16, 12 / size);
  // Fully pressed, a clip of size 100 shrinks by .12 and one of 300 by .04. The shift keeps the
  // middle where it was: at 200, with .12, it comes to 176 + 24 = 200.
  return {1 - shrinks, 0, 0, 1 - shrinks, all.middle().x * shrinks + clip.shaken, all.middle().y * shrinks};
}

static void collect(const Stage& stage, const Clip& clip, const Matrix& around, double alpha, std::optional<Glow> glow, Matrix touched,
                    std::vector<Sprite>& all) {
  if (!clip.shown()) return;
  const Place place = clip.shownPlace();
  const Matrix matrix = around * Matrix::of(place);
  alpha *= place.alpha;
  if (alpha <= 0) return;
  if (clip.glow) glow = clip.glow;
  if (clip.pressed || clip.shaken) touched = touched * touchedPlace(clip, matrix);
  if (clip.text) {
    const Text& text = *clip.text;
    std::string language = !text.key.empty() ? clip.label() : !text.language.empty() ? text.language : stage.language;
    std::string words = text.key.empty() ? text.written : stage.catalogue.text(language, text.key);
    if (!words.empty()) all.push_back({nullptr, std::move(words), std::move(language), text.style, matrix, alpha, glow, touched});
  }
  // A film's children are collected with the film as their stage, so that their texts use its
  // language and catalogue.
  if (clip.film)
    for (const ClipPtr& child : clip.film->children()) collect(*clip.film, *child, matrix, alpha, glow, touched, all);
  for (const Clip::Part& part : clip.parts) {
    if (auto* child = std::get_if<ClipPtr>(&part)) collect(stage, **child, matrix, alpha, glow, touched, all);
    else all.push_back({std::get<1>(part), {}, {}, {}, matrix, alpha, glow, touched});
  }
}

std::vector<Sprite> display(const Stage& stage) {
  std::vector<Sprite> all;
  all.reserve(100);
  for (const ClipPtr& child : stage.children()) collect(stage, *child, {}, 1, {}, {}, all);
  return all;
}

std::vector<Sprite> display(const Stage& stage, const Clip& clip, const Matrix& moved) {
  std::vector<Sprite> all;
  collect(stage, clip, clip.parent ? moved * clip.parent->onStage() : moved, 1, {}, {}, all);
  return all;
}

}  // namespace stage
