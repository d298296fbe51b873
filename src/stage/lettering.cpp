/*
 * Lays words out with Pango and offers them as motifs to be measured and drawn. write() does the
 * whole layout, and fits(), measure(), draw() and hasAllLetters() each run it anew, so they agree
 * as long as they get the same words, language and style. motifOf() ties them together under an id
 * made from those three. addDigits() goes a step further and splits short texts of digits into
 * sprites of one character, placed by their measured widths.
 */
#include "stage/lettering.h"

#include <pango/pangocairo.h>

#include <algorithm>
#include <cstring>

namespace stage {

namespace {

// Takes over the caller's reference and gives it up with the last copy.
template <class T>
std::shared_ptr<T> owned(T* object) {
  return {object, g_object_unref};
}

struct Written {
  std::shared_ptr<PangoLayout> layout;
  Point place;  // its top left corner
  bool fits;
};

// The logical box, in which lines have their full height whatever letters they hold. Its x need
// not be 0, for alignment moves lines within the layout's width.
Box sizeOf(PangoLayout* layout) {
  PangoRectangle r;
  pango_layout_get_extents(layout, nullptr, &r);
  return {double(r.x) / PANGO_SCALE, double(r.y) / PANGO_SCALE, double(r.width) / PANGO_SCALE, double(r.height) / PANGO_SCALE};
}

double lineHeight(PangoFontDescription* font, PangoContext* context) {
  std::shared_ptr<PangoFontMetrics> metrics(pango_context_get_metrics(context, font, nullptr), pango_font_metrics_unref);
  return double(pango_font_metrics_get_height(metrics.get())) / PANGO_SCALE;
}

bool hasArabic(const std::string& words) {
  // In UTF-8 the letters from U+0600 to U+06FF start with the bytes d8 to db, and no later byte of
  // a letter is that high, so single bytes will do.
  return std::any_of(words.begin(), words.end(), [](unsigned char c) { return c >= 0xd8 && c <= 0xdb; });
}

bool isHangul(const std::string& words, size_t i) {
  // A Hangul syllable takes three bytes, and UTF-8 sorts as its code points do, so comparing
  // strings checks the range. From the middle of a letter this is false, as bytes there are below
  // those that start one.
  const std::string_view letter = std::string_view(words).substr(i, 3);
  return letter >= "\uac00" && letter <= "\ud7a3";
}

// Korean may break between any two syllables, but reads better in whole words.
std::string inWholeWords(const std::string& words) {
  static const std::string joiner = "\u2060";
  std::string all;
  for (size_t i = 0; i < words.size(); ++i) {
    // The joiner goes only between two syllables that touch; at a space the line may still break.
    if (i >= 3 && isHangul(words, i) && isHangul(words, i - 3)) all += joiner;
    all += words[i];
  }
  return all;
}

// Lines of about one length read better than long ones and a lonely word.
void balance(PangoLayout* layout, double width) {
  const int lines = pango_layout_get_line_count(layout);
  if (lines < 2) return;
  // Halves the span between a width taken as too narrow and one that keeps the number of lines.
  // From 200 it tries 150; if that breaks, 175, and so on until the two are within one unit.
  double narrow = width / 2, wide = width;
  while (wide - narrow > 1) {
    const double middle = (narrow + wide) / 2;
    pango_layout_set_width(layout, int(middle * PANGO_SCALE));
    // A long word sticks out of a narrow layout without adding a line, so the width is checked as
    // well.
    const bool broken = pango_layout_get_line_count(layout) > lines || sizeOf(layout).w > middle;
    (broken ? narrow : wide) = middle;
  }
  // The last width tried may have been too narrow.
  pango_layout_set_width(layout, int(wide * PANGO_SCALE));
}

// A box without width or height is as large as the words need.
Written write(const std::string& words, const std::string& language, const Lettering& style) {
  const Language& spoken = languageCalled(language);
  auto context = owned(pango_font_map_create_context(pango_cairo_font_map_get_default()));
  std::shared_ptr<cairo_font_options_t> options(cairo_font_options_create(), cairo_font_options_destroy);
  // Hinting fits letters to the pixel grid, and their widths would no longer grow evenly with the
  // scale; words are measured in stage units but drawn through any matrix.
  cairo_font_options_set_hint_style(options.get(), CAIRO_HINT_STYLE_NONE);
  cairo_font_options_set_hint_metrics(options.get(), CAIRO_HINT_METRICS_OFF);
  pango_cairo_context_set_font_options(context.get(), options.get());
  pango_context_set_round_glyph_positions(context.get(), false);  // the same lines at every size
  pango_context_set_language(context.get(), pango_language_from_string(spoken.code));

  auto layout = owned(pango_layout_new(context.get()));
  const std::string text = language == "Korean" ? inWholeWords(words) : words;
  pango_layout_set_text(layout.get(), text.c_str(), int(text.size()));
  const bool rightToLeft = hasArabic(words);
  if (rightToLeft) {  // also a sentence that starts with a foreign name
    pango_context_set_base_dir(context.get(), PANGO_DIRECTION_RTL);
    pango_layout_set_auto_dir(layout.get(), false);
  }
  const Box& box = style.box;
  const bool free = box.empty();
  if (!free) pango_layout_set_width(layout.get(), int(box.w * PANGO_SCALE));
  // A word wider than the box is not split: it makes the layout too wide, and the loop below
  // shrinks the font.
  pango_layout_set_wrap(layout.get(), PANGO_WRAP_WORD);

  std::shared_ptr<PangoFontDescription> font(pango_font_description_from_string(spoken.fonts), pango_font_description_free);
  pango_font_description_set_weight(font.get(), PangoWeight(style.weight));
  // Half the wanted size, but not below 9 unless the wanted size is: 30 may shrink to 15, 12 to 9,
  // and 8 not at all.
  const double smallest = std::max(style.size * .5, std::min(style.size, 9.0));
  Box size;
  bool fits = false;
  // Steps of four percent, 20, 19.2 and so on. The last try is exactly `smallest`, which ends the
  // loop even if the words still do not fit.
  for (double points = style.size;; points = std::max(smallest, points * .96)) {
    pango_font_description_set_absolute_size(font.get(), points * PANGO_SCALE);
    pango_layout_set_font_description(layout.get(), font.get());
    // Some fonts keep room for marks that no sentence here has: lines stand no further apart than this.
    const double line = lineHeight(font.get(), context.get()), closest = std::min(line, points * 1.45);
    // At size 20 a line of 32 is set at 29, a factor of about .91.
    pango_layout_set_line_spacing(layout.get(), float(closest / line));
    size = sizeOf(layout.get());
    // The height may pass the box by what was taken off one line, 3 in that example, and by half a
    // unit for rounding.
    fits = free || (size.w <= box.w + .5 && size.h - (line - closest) <= box.h + .5);
    if (fits || points <= smallest) break;
  }
  // Starts from the width that the longest line needs, not from the box. Balancing changes the
  // extents, so they are read again.
  if (!free) balance(layout.get(), size.w), size = sizeOf(layout.get());
  // From here on the layout is as wide as its words: alignment arranges the lines among
  // themselves, and the place below sets them within the box.
  pango_layout_set_width(layout.get(), int(std::ceil(size.w) * PANGO_SCALE));
  // One line stands where the drawing wants it; the lines of a paragraph begin where they are read from.
  const bool mirrored = rightToLeft && style.align != .5 && pango_layout_get_line_count(layout.get()) > 1;
  const double side = mirrored ? 1 - style.align : style.align;
  pango_layout_set_alignment(layout.get(), side == .5 ? PANGO_ALIGN_CENTER : side < .5 ? PANGO_ALIGN_LEFT : PANGO_ALIGN_RIGHT);
  // The size that the loop ended with counts here: with `hangs` at .1, letters of size 20 move
  // down by 2.
  const double low = spoken.hangs * pango_font_description_get_size(font.get()) / PANGO_SCALE;
  // The spare width is shared out by `side`: a box of 100 around words of 60 puts them 20 from its
  // left at .5. Words too high for the box stand out above and below.
  return {layout, {box.x + (free ? 0 : (box.w - std::ceil(size.w)) * side), box.y + (free ? 0 : (box.h - size.h) / 2 + low)}, fits};
}

void setColour(cairo_t* cr, uint32_t c) {
  cairo_set_source_rgba(cr, (c >> 24) / 255., (c >> 16 & 255) / 255., (c >> 8 & 255) / 255., (c & 255) / 255.);
}

void draw(const std::string& words, const std::string& language, const Lettering& style, cairo_t* cr, const Matrix& m) {
  // The fields have the same order as cairo's: xx, yx, xy, yy, x0, y0.
  const cairo_matrix_t matrix{m.a, m.b, m.c, m.d, m.x, m.y};
  cairo_set_matrix(cr, &matrix);
  const Written written = write(words, language, style);
  cairo_move_to(cr, written.place.x, written.place.y);
  // As a path, the letters can be stroked and filled from the same shape, and the outline's width
  // scales with them.
  pango_cairo_layout_path(cr, written.layout.get());
  if (style.outline && style.outlineWidth > 0) {
    setColour(cr, style.outline);
    cairo_set_line_width(cr, style.outlineWidth);
    cairo_set_line_join(cr, CAIRO_LINE_JOIN_ROUND);
    // The path has to survive for the fill, which then covers the inner half of the stroke: an
    // opaque fill leaves half of outlineWidth to be seen.
    cairo_stroke_preserve(cr);
  }
  setColour(cr, style.fill);
  cairo_fill(cr);
}

Box measure(const std::string& words, const std::string& language, const Lettering& style) {
  const Written written = write(words, language, style);
  Box size = sizeOf(written.layout.get());
  return {written.place.x + size.x, written.place.y + size.y, size.w, size.h};
}

// The font for them may still be installed.
bool hasAllLetters(const std::string& words, const std::string& language, const Lettering& style) {
  return !pango_layout_get_unknown_glyphs_count(write(words, language, style).layout.get());
}

// A view of the value itself, which must outlive it.
template <class T>
std::string_view bytes(const T& value) {
  return {reinterpret_cast<const char*>(&value), sizeof value};
}

// Each fingerprint seeds the next, so the order counts. Whatever changes the look of the words has
// to go in here, or two different drawings would share one id.
uint64_t idOf(const std::string& words, const std::string& language, const Lettering& style) {
  uint64_t id = fingerprint(words);
  id = fingerprint(language, id ^ 4);  // counts up when words are drawn in another way
  for (double d : {style.box.x, style.box.y, style.box.w, style.box.h, style.size, style.align, style.outlineWidth}) id = fingerprint(bytes(d), id);
  for (uint32_t n : {uint32_t(style.weight), style.fill, style.outline}) id = fingerprint(bytes(n), id);
  return id;
}

}  // namespace

bool fits(const std::string& words, const std::string& language, const Lettering& style) { return write(words, language, style).fits; }

Motif motifOf(const std::string& words, const std::string& language, const Lettering& style) {
  // The lambdas hold copies, for they may be called when the arguments are long gone.
  return {idOf(words, language, style), [=] { return measure(words, language, style); },
          [=](cairo_t* cr, const Matrix& m) { draw(words, language, style, cr, m); }, [=] { return style.size / 4 + style.outlineWidth; },
          [=] { return hasAllLetters(words, language, style); }};
}

// Goes by the empty box that addDigits() gives its sprites; other words without a box pass as
// well.
bool isDigit(const Sprite& s) { return !s.picture && s.lettering.box.empty(); }

void addDigits(std::vector<Sprite>& all, Sprite text) {
  const std::string& words = text.words;
  // `words` refers into `text`, so nothing may read it once the sprite has been moved away.
  if (words.empty() || words.size() > 12 || words.find_first_not_of(digits) != words.npos) return all.push_back(std::move(text));
  Lettering single = text.lettering;
  // Without box and alignment, and with one language for all, a digit has the same id wherever it
  // stands, and counters of one style share their prints.
  single.box = {};
  single.align = 0;
  auto sizeOfOne = [&](char c) { return prints().size(motifOf(std::string(1, c), "English", single)); };
  double width = 0, height = 0;
  for (char c : words) {
    const Box one = sizeOfOne(c);
    width += one.w, height = one.h;
  }
  const Box& box = text.lettering.box;
  if (width > box.w + .5 || height > box.h + .5) return all.push_back(std::move(text));  // has to shrink
  // The row as a whole is aligned: 60 wide in a box of 100, it starts 40 times `align` from the
  // left.
  double x = box.x + (box.w - width) * text.lettering.align;
  for (char c : words) {
    // The shift stands to the right of the text's matrix, so it is in the text's own units and
    // turns and scales with it.
    Sprite digit{nullptr, std::string(1, c), "English", single, text.matrix * Matrix{1, 0, 0, 1, x, box.y + (box.h - height) / 2}, text.alpha, text.glow, text.touched};
    all.push_back(std::move(digit));
    x += sizeOfOne(c).w;
  }
}

}  // namespace stage
