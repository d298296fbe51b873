#pragma once
#include <SDL_rect.h>

#include <string>
#include <vector>

#include "stage/sprites.h"
#include "stage/prints.h"

namespace stage {

// The whole stage in the middle of any window, as large as it fits. Around it the room goes on.
struct WindowShape {
  int width = 0, height = 0;  // in pixels
  double scale = 1;           // pixels to a unit
  int x = 0, y = 0;           // where the stage begins, in pixels

  WindowShape() = default;
  WindowShape(int width, int height);
  Matrix fromStage() const { return {scale, 0, 0, scale, double(x), double(y)}; }
  Point toStage(double px, double py) const { return {(px - x) / scale, (py - y) / scale}; }
  SDL_Rect all() const { return {0, 0, width, height}; }
  Box seen() const { return {-x / scale, -y / scale, width / scale, height / scale}; }  // in the stage's units
};

// Paints what shows onto a canvas that keeps its pixels, and only what has changed since the last time.
// Things that stand still are shown pixel by pixel as they were drawn for their size. What grows, shrinks
// or turns is stretched from the nearest size at hand, and drawn for its own once it has come to rest.
class Painter {
 public:
  enum Manner { quick, patient };  // patient: shows nothing before it is drawn for its own size
  explicit Painter(Manner manner = quick) : manner(manner) {}

  // 32 bits a pixel, as Cairo's RGB24.
  void setCanvas(void* pixels, int width, int height, int pitch);
  const WindowShape& shape() const { return window; }

  // Answers the rectangles of the canvas that changed; none if all is as it was.
  const std::vector<SDL_Rect>& paint(const Stage&);
  bool restless() const { return unfinished; }  // something is still shown stretched

 private:
  // A sprite as it is painted.
  struct Piece {
    Sprite sprite;
    Matrix matrix = {};   // from its units to the canvas
    Shape shape = {};     // the matrix's
    Shape wanted = {};    // the same, or smaller if that would be too large to draw
    PrintPtr print = {}, halo = {};
    SDL_Rect area = {};   // on the canvas
    double moved = -1e9;  // when it last changed its shape
    bool finished() const { return print && print->shape == wanted; }
    bool looksLike(const Piece& o) const { return sprite == o.sprite && print == o.print && halo == o.halo; }
  };

  size_t renew(const std::vector<Sprite>&);  // answers how many of them, at the back, look as before
  Piece pieceOf(const Sprite&, const std::vector<Piece>& before) const;
  void choosePrints();
  void damage(SDL_Rect);
  void darken(const SDL_Rect&) const;
  void flatten(size_t still);
  void paint(cairo_surface_t*, const SDL_Rect&, size_t end) const;
  void paintBand(cairo_surface_t*, const SDL_Rect&, size_t end) const;
  static void put(cairo_t*, const Piece&, const PrintPtr&);

  Manner manner;
  std::shared_ptr<cairo_surface_t> canvas;
  WindowShape window;
  std::vector<Piece> pieces;  // back to front
  std::shared_ptr<cairo_surface_t> backdrop;  // the first `flat` of them in one
  size_t flat = 0, stillBefore = 0;
  std::vector<SDL_Rect> damaged;
  double now = 0;
  bool fresh = true, unfinished = false;
};

// What is drawn of a sprite for such a window.
Motif motifOf(const Sprite&, const WindowShape&);

// Gets ready in the background what a window of this size will show soon.
void prepare(const std::vector<Sprite>&, int width, int height);

// Has these drawn for a window of this size, unless they are in a folder already.
void drawAhead(const std::vector<Sprite>&, int width, int height);

// Draws the stage into a PNG file, as a window of this size would show it now.
bool shot(const Stage&, const std::string& file, int width, int height);

}  // namespace stage
