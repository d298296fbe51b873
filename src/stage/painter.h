#pragma once
#include <string>
#include <vector>

#include "stage/display.h"
#include "stage/edges.h"
#include "stage/prints.h"

namespace stage {

// Paints what shows onto a canvas that keeps its pixels, and only what has changed since the last time.
// Things that stand still are shown pixel by pixel as they were drawn for their size. What grows, shrinks
// or turns is stretched from the nearest size at hand, and drawn for its own once it has come to rest.
// Beside the stage the room goes on, with the light and the veils that lie on it.
class Painter {
 public:
  enum Manner { quick, patient };  // patient: shows nothing before it is drawn for its own size
  explicit Painter(Manner manner = quick) : manner(manner) {}

  // 32 bits a pixel, as Cairo's RGB24.
  void setCanvas(void* pixels, int width, int height, int pitch);
  const Letterbox& letterbox() const { return box; }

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

  Piece pieceOf(const Sprite&, const std::vector<Piece>& before) const;
  void choosePrints();
  void damage(SDL_Rect);
  void flatten(size_t still);
  std::vector<Edges::Part> room() const;
  void paint(cairo_surface_t*, const SDL_Rect&, size_t end) const;
  static void put(cairo_t*, const Piece&, const PrintPtr&);

  Manner manner;
  std::shared_ptr<cairo_surface_t> canvas;
  Letterbox box;
  std::vector<Piece> pieces;  // back to front
  std::shared_ptr<cairo_surface_t> backdrop;  // the first `flat` of them in one
  size_t flat = 0, stillBefore = 0;
  Edges edges;
  std::vector<SDL_Rect> damaged;
  double now = 0;
  bool fresh = true, unfinished = false;
};

// Gets ready in the background what a window of this size will show soon.
void prepare(const std::vector<Sprite>&, int width, int height);

// Has these drawn for a window of this size, unless they are in a folder already.
void drawAhead(const std::vector<Sprite>&, int width, int height);

// Draws the stage as it shows now into a PNG file, `scale` pixels to a unit.
bool shot(const Stage&, const std::string& file, double scale = 1);

}  // namespace stage
