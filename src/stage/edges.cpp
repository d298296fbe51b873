/*
 * Fills the two bars that a letterboxed stage leaves free with a soft, darkened mirror image of
 * the stage. Letterbox works out where the stage lies in the window. Edges::paint does nothing
 * while the parts are the same as last time; otherwise together draws them into one small picture,
 * Room mixes colours from it, and paintEdge lays them over one bar after the other. The parts last
 * shown and the shrunken prints are kept between calls.
 */
#include "stage/edges.h"

#include <algorithm>
#include <cmath>

#include "stage/stage.h"

namespace stage {

static constexpr double coarse = 2.5;  // units to a pixel; enlarged, it is soft
static constexpr double outline = 2;   // units
static constexpr double darkest = .7;  // so much light is lost at the far end
static constexpr Point vanishing{400, 190};

Letterbox::Letterbox(int width, int height) {
  // The smaller ratio lets the whole stage fit. The lower limit keeps the scale above 0 in a
  // window without size, as sizes are divided by it.
  scale = std::max(.01, std::min(width / Stage::width, height / Stage::height));
  stage.w = std::min(width, int(std::lround(Stage::width * scale)));
  stage.h = std::min(height, int(std::lround(Stage::height * scale)));
  stage.x = (width - stage.w) / 2, stage.y = (height - stage.h) / 2;
  // Next to a bar, the rim of the stage is given up to it: at a scale of 1.5 that is 3 pixels on
  // both sides. The other two sides stay whole.
  const int hidden = int(std::ceil(outline * scale));
  seen = stage;
  if (stage.x > 0) seen.x += hidden, seen.w -= 2 * hidden;
  if (stage.y > 0) seen.y += hidden, seen.h -= 2 * hidden;
}

using Surface = std::shared_ptr<cairo_surface_t>;

static Surface surface(cairo_format_t format, double width, double height) {
  return {cairo_image_surface_create(format, int(std::ceil(width)), int(std::ceil(height))), cairo_surface_destroy};
}

static std::shared_ptr<cairo_t> on(const Surface& s) { return {cairo_create(s.get()), cairo_destroy}; }

// The place on the stage that shows at one beside it, or above or below. The nearer to the edge, the more it is like a
// mirror; far out hardly more of the room comes into sight.
static Point mirrored(Point p, bool beside) {
  const Point away{p.x - vanishing.x, p.y - vanishing.y};
  const double distance = std::abs(beside ? away.x : away.y);
  const double end = beside ? (away.x < 0 ? 0 : Stage::width) - vanishing.x : (away.y < 0 ? 0 : Stage::height) - vanishing.y;
  // At the left, edge is 400 - 2 = 398 and deepest is 49.75. A point at distance 398 stays where
  // it is. One at 447.75, which is x = -47.75, gets a deep of about 31.4, so its colour comes from
  // about x = 33. However far out the point is, deep doesn't exceed deepest.
  const double edge = std::abs(end) - outline, deepest = edge / 8, deep = deepest * (1 - std::exp((edge - distance) / deepest));
  const double nearer = (edge - deep) / distance;
  return {vanishing.x + away.x * nearer, vanishing.y + away.y * nearer};
}

namespace {

// The stage, small.
class Room {
 public:
  explicit Room(Surface s) : picture(std::move(s)) {
    // cairo may still have drawing to finish, so it must be flushed before the pixels are read
    // directly.
    cairo_surface_flush(picture.get());
    pixels = reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(picture.get()));
    width = cairo_image_surface_get_width(picture.get()), height = cairo_image_surface_get_height(picture.get());
  }
  // The colour at a point, mixed from the four pixels around it, with so much light. The outermost pixels hold outlines.
  uint32_t at(Point p, double light) const {
    // Pixel centres lie at halves, hence the - .5. The limits keep all four pixels off the
    // outermost ring: in a picture 320 wide, the columns used are 1 to 318.
    const double x = std::clamp(p.x / coarse - .5, 1.0, width - 2.001), y = std::clamp(p.y / coarse - .5, 1.0, height - 2.001);
    const int column = int(x), row = int(y);
    const double right = x - column, low = y - row;
    const uint32_t* four = pixels + row * width + column;
    uint32_t colour = 0;
    for (const int shift : {0, 8, 16}) {
      auto part = [&](int i) { return four[i] >> shift & 255; };
      const double above = part(0) * (1 - right) + part(1) * right, below = part(width) * (1 - right) + part(width + 1) * right;
      colour |= uint32_t((above * (1 - low) + below * low) * light) << shift;
    }
    return colour;
  }

 private:
  Surface picture;
  const uint32_t* pixels;
  int width, height;
};

}  // namespace

const Edges::Small& Edges::small(const PrintPtr& print, double pixel) {
  const auto known = std::find_if(smalls.begin(), smalls.end(), [&](const Small& s) { return s.print == print; });
  if (known != smalls.end()) return *known;
  const Surface pixels = surface(CAIRO_FORMAT_ARGB32, print->w / pixel, print->h / pixel);
  const auto cr = on(pixels);
  cairo_scale(cr.get(), 1 / pixel, 1 / pixel);
  cairo_set_source_surface(cr.get(), print->pixels.get(), 0, 0);
  cairo_pattern_set_filter(cairo_get_source(cr.get()), CAIRO_FILTER_GOOD);
  // Without padding, the rim would mix with the transparent surroundings and fade.
  cairo_pattern_set_extend(cairo_get_source(cr.get()), CAIRO_EXTEND_PAD);
  cairo_paint(cr.get());
  return smalls.emplace_back(Small{print, pixels});
}

// All that reaches the edges, in one small picture of the stage.
Surface Edges::together(const Letterbox& box) {
  // Prints that are no longer shown are dropped, or the small copies would pile up.
  std::erase_if(smalls, [this](const Small& s) {
    return std::none_of(shown.begin(), shown.end(), [&s](const Part& part) { return part.print == s.print; });
  });
  const double pixel = coarse * box.scale;
  const Surface all = surface(CAIRO_FORMAT_RGB24, Stage::width / coarse, Stage::height / coarse);
  const auto cr = on(all);
  for (const Part& part : shown) {
    // Read from the right: the small print goes back to its full size and place, through the
    // part's matrix onto the canvas, and from there into the small stage. At a scale of 2, pixel
    // is 5, so with the stage at 100 a canvas x of 600 becomes 100.
    const Matrix way = Matrix{1 / pixel, 0, 0, 1 / pixel, -box.stage.x / pixel, -box.stage.y / pixel} * part.matrix *
                       Matrix{pixel, 0, 0, pixel, double(part.print->x), double(part.print->y)};
    const cairo_matrix_t matrix{way.a, way.b, way.c, way.d, way.x, way.y};
    cairo_set_matrix(cr.get(), &matrix);
    cairo_set_source_surface(cr.get(), small(part.print, pixel).pixels.get(), 0, 0);
    cairo_paint_with_alpha(cr.get(), part.alpha);
  }
  return all;
}

static void paintEdge(cairo_surface_t* canvas, const Letterbox& box, const SDL_Rect& edge, const Room& room) {
  const bool beside = box.stage.x > 0, first = edge.x + edge.y == 0;
  const double pixel = coarse * box.scale, thick = beside ? edge.w : edge.h;
  const Surface soft = surface(CAIRO_FORMAT_RGB24, edge.w / pixel, edge.h / pixel);
  const int columns = cairo_image_surface_get_width(soft.get()), rows = cairo_image_surface_get_height(soft.get());
  auto* out = reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(soft.get()));
  for (int row = 0; row < rows; ++row)
    for (int column = 0; column < columns; ++column) {
      // The size of the soft picture is rounded up, so its last pixel may lie beyond the bar; far
      // is held at 1 there.
      const double x = (column + .5) * pixel, y = (row + .5) * pixel, far = std::min(1.0, (beside ? x : y) / thick);
      const Point place = mirrored(box.toStage(edge.x + x, edge.y + y), beside);
      // The first bar has the stage at its far end, so its light rises from about .3 at the
      // window's edge to nearly 1 beside the stage. In the second it falls in the same way.
      out[row * columns + column] = room.at(place, 1 - darkest * (first ? 1 - far : far));
    }
  cairo_surface_mark_dirty(soft.get());

  const std::shared_ptr<cairo_t> cr(cairo_create(canvas), cairo_destroy);
  // The padding set below would otherwise carry the paint over the whole canvas.
  cairo_rectangle(cr.get(), edge.x, edge.y, edge.w, edge.h);
  cairo_clip(cr.get());
  cairo_translate(cr.get(), edge.x, edge.y);
  cairo_scale(cr.get(), pixel, pixel);
  cairo_set_operator(cr.get(), CAIRO_OPERATOR_SOURCE);
  cairo_set_source_surface(cr.get(), soft.get(), 0, 0);
  cairo_pattern_set_extend(cairo_get_source(cr.get()), CAIRO_EXTEND_PAD);
  cairo_paint(cr.get());
}

std::vector<SDL_Rect> Edges::paint(cairo_surface_t* canvas, const Letterbox& box, const std::vector<Part>& parts) {
  const bool beside = box.stage.x > 0;
  if ((!beside && box.stage.y < 1) || parts == shown) return {};
  // Must be set before the call of together, which draws what is in shown.
  shown = parts;
  const Room room(together(box));
  const SDL_Rect& seen = box.seen;
  const int width = cairo_image_surface_get_width(canvas), height = cairo_image_surface_get_height(canvas);
  const int right = seen.x + seen.w, bottom = seen.y + seen.h;
  // The bars reach up to seen, not just to the stage, and so cover its outline. The second takes
  // what is left, so an odd pixel leaves no gap.
  const SDL_Rect first = beside ? SDL_Rect{0, 0, seen.x, height} : SDL_Rect{0, 0, width, seen.y};
  const SDL_Rect second = beside ? SDL_Rect{right, 0, width - right, height} : SDL_Rect{0, bottom, width, height - bottom};
  paintEdge(canvas, box, first, room);
  paintEdge(canvas, box, second, room);
  return {first, second};
}

}  // namespace stage
