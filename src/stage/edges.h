#pragma once
#include <SDL_rect.h>

#include <vector>

#include "stage/prints.h"

namespace stage {

// The whole stage in the middle of any window, as large as it fits.
struct Letterbox {
  double scale = 1;  // pixels to a unit
  SDL_Rect stage{};  // in pixels
  SDL_Rect seen{};   // of it, what the edges leave free: walls that end with the stage would show their outline there

  Letterbox() = default;
  Letterbox(int width, int height);
  Point toStage(double x, double y) const { return {(x - stage.x) / scale, (y - stage.y) / scale}; }
};

// Beside the stage, or above and below it, the room goes on, soft and ever darker: its walls, floor and ceiling run on
// as they would for the eye, away from the point in which all their lines meet.
class Edges {
 public:
  // Something that reaches there.
  struct Part {
    PrintPtr print;
    Matrix matrix;  // from its pixels to the canvas
    double alpha;
    bool operator==(const Part&) const = default;
  };

  // Answers the rectangles that changed; none if the same parts reach there as before.
  std::vector<SDL_Rect> paint(cairo_surface_t* canvas, const Letterbox&, const std::vector<Part>&);
  void forget() { shown.clear(); }

 private:
  struct Small {
    PrintPtr print;
    std::shared_ptr<cairo_surface_t> pixels;
  };
  const Small& small(const PrintPtr&, double pixel);
  std::shared_ptr<cairo_surface_t> together(const Letterbox&);

  std::vector<Part> shown;
  std::vector<Small> smalls;  // drawn once, for light comes and goes over the same room
};

}  // namespace stage
