#pragma once
#include <vector>

#include "stage/stage.h"

namespace stage {

// One thing to draw: a picture or a text, and where.
struct Sprite {
  std::shared_ptr<const Picture> picture;  // null: a text
  std::string words, language;
  Lettering lettering;
  Matrix matrix;
  double alpha = 1;
  std::optional<Glow> glow;
  Matrix touched = {};  // on the stage: moves what is pressed or shaken, over its place
  bool operator==(const Sprite&) const = default;
};

// All that shows, back to front. Two equal lists are the same picture.
std::vector<Sprite> display(const Stage&);
std::vector<Sprite> display(const Stage&, const Clip&, const Matrix& moved = {});  // of one clip and what is in it

}  // namespace stage
