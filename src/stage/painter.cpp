#include "stage/painter.h"

#include <algorithm>
#include <cmath>
#include <future>
#include <tuple>
#include <utility>

#include "stage/halo.h"
#include "stage/lettering.h"
#include "stage/pictures.h"

namespace stage {

static constexpr double restAfter = 80;  // ms without a change of shape
static constexpr Box room{-125, -75, 1050, 600};  // so far the rooms are drawn: for windows from 4:3 to 21:9

WindowShape::WindowShape(int width, int height)
    : width(width), height(height), scale(std::max(.01, std::min(width / Stage::width, height / Stage::height))),
      x((width - int(std::lround(Stage::width * scale))) / 2), y((height - int(std::lround(Stage::height * scale))) / 2) {}

void Painter::setCanvas(void* pixels, int width, int height, int pitch) {
  canvas = {cairo_image_surface_create_for_data(static_cast<unsigned char*>(pixels), CAIRO_FORMAT_RGB24, width, height, pitch),
            cairo_surface_destroy};
  if (window.width && (width != window.width || height != window.height)) prints().resized();
  window = WindowShape(width, height);
  fresh = true;
}

// Walls, floors and veils reach as far as the widest window. Of what is drawn right into the room or goes from side to
// side, and so stands still, only what this window shows is drawn.
Motif motifOf(const Sprite& s, const WindowShape& window) {
  if (!s.picture) return motifOf(s.words, s.language, s.lettering);
  const Motif whole = motifOf(s.picture);
  const Matrix& m = s.matrix;
  if (m.b || m.c || !m.a || !m.d) return whole;
  constexpr double worthIt = 1.2, yields = 8;  // so far a touched thing draws back from the window's edge
  Box seen = window.seen();
  const Box all = m * prints().size(whole), shown = all.shared(seen);
  const bool across = shown.w >= seen.w;
  if ((!across && m != Matrix()) || shown.empty() || all.w * all.h < shown.w * shown.h * worthIt) return whole;
  if (!across) seen = {seen.x - yields, seen.y - yields, seen.w + 2 * yields, seen.h + 2 * yields};
  return partOf(whole, Matrix{1 / m.a, 0, 0, 1 / m.d, -m.x / m.a, -m.y / m.d} * seen);
}

namespace {

bool sameMotif(const Sprite& a, const Sprite& b) {
  return a.picture == b.picture && (a.picture || (a.words == b.words && a.lettering == b.lettering && a.language == b.language));
}

// Leads from a print's pixels to the canvas. At its own size that is a whole number of pixels.
Matrix toCanvas(const Matrix& m, const Print& print) {
  if (print.shape == Shape::of(m)) return {1, 0, 0, 1, double(std::lround(m.x)), double(std::lround(m.y))};
  const Matrix shape = print.shape.matrix();
  const Point right = shape.back({1, 0}), down = shape.back({0, 1});
  return m * Matrix{right.x, right.y, down.x, down.y, 0, 0};
}

bool isWhole(const Matrix& m) { return m.a == 1 && m.b == 0 && m.c == 0 && m.d == 1; }

SDL_Rect areaOf(const Matrix& m, const PrintPtr& print) {
  if (!print || !print->pixels) return {};
  const Matrix way = toCanvas(m, *print);
  const Box all = way * Box{double(print->x), double(print->y), double(print->w), double(print->h)};
  const int edge = isWhole(way) ? 0 : 1 + int(std::hypot(way.a, way.b) + std::hypot(way.c, way.d)) / 2;  // stretched pixels blur
  const int x = int(std::floor(all.x)) - edge, y = int(std::floor(all.y)) - edge;
  return {x, y, int(std::ceil(all.x + all.w)) + edge - x, int(std::ceil(all.y + all.h)) + edge - y};
}

// Where nothing shines through the piece.
SDL_Rect solidArea(const Matrix& m, const PrintPtr& print) {
  const Matrix way = toCanvas(m, *print);
  if (!isWhole(way)) return {};
  const auto& solid = print->solid;
  return {int(way.x) + print->x + solid.x, int(way.y) + print->y + solid.y, solid.width, solid.height};
}

SDL_Rect joined(const SDL_Rect& a, const SDL_Rect& b) {
  SDL_Rect both;
  SDL_UnionRect(&a, &b, &both);
  return both;
}

bool within(const SDL_Rect& in, const SDL_Rect& out) {
  return in.x >= out.x && in.y >= out.y && in.x + in.w <= out.x + out.w && in.y + in.h <= out.y + out.h;
}

// The same pixels for another thread: no two may use one surface at once.
std::shared_ptr<cairo_surface_t> sharing(cairo_surface_t* s) {
  return {cairo_image_surface_create_for_data(cairo_image_surface_get_data(s), cairo_image_surface_get_format(s), cairo_image_surface_get_width(s),
                                              cairo_image_surface_get_height(s), cairo_image_surface_get_stride(s)),
          cairo_surface_destroy};
}

std::vector<Sprite> withSingleDigits(std::vector<Sprite> sprites) {
  std::vector<Sprite> all;
  all.reserve(sprites.size() + 20);
  for (Sprite& s : sprites) addDigits(all, std::move(s));
  return all;
}

// Small things that grow fast are soon no more than a smudge. To draw them anew costs little.
bool isSmudge(const Motif& motif, const Shape& from, const Shape& to) {
  constexpr double mostStretched = 2, small = 100 * 100;
  const Box all = to.matrix() * prints().size(motif);
  return from.scale() * mostStretched < to.scale() && all.w * all.h < small;
}

// What is drawn of a sprite, and how large. A thing that reaches far out of the window is drawn smaller, and stretched.
std::pair<Motif, Shape> drawingOf(const Sprite& sprite, const WindowShape& window) {
  const Motif motif = motifOf(sprite, window);
  const double most = 4.0 * window.width * window.height;
  const Box size = prints().size(motif);
  Shape shape = Shape::of(window.fromStage() * sprite.matrix);
  for (Box all; all = shape.matrix() * size, all.w * all.h > most;) shape = {shape.a / 2, shape.b / 2, shape.c / 2, shape.d / 2};
  return {motif, shape};
}

}  // namespace

void prepare(const std::vector<Sprite>& sprites, int width, int height) {
  const WindowShape window(width, height);
  std::vector<std::pair<Motif, Shape>> soon;
  for (const Sprite& sprite : withSingleDigits(sprites)) soon.push_back(drawingOf(sprite, window));
  prints().expect(soon);
}

void drawAhead(const std::vector<Sprite>& sprites, int width, int height) {
  const WindowShape window(width, height);
  auto draw = [&window](const Sprite& sprite) {
    const auto [motif, shape] = drawingOf(sprite, window);
    if (!prints().has(motif, shape)) prints().order(motif, shape);
  };
  for (Sprite& sprite : withSingleDigits(sprites)) {
    draw(sprite);
    if (isDigit(sprite))  // soon it will be another one
      for (char c : digits) sprite.words = c, draw(sprite);
  }
}

// ---------------------------------------------------------------- what shows, and what changed

const std::vector<SDL_Rect>& Painter::paint(const Stage& stage) {
  damaged.clear();
  if (!canvas) return damaged;
  now = stage.clock.sinceStart();
  const size_t still = renew(withSingleDigits(display(stage)));
  if (!damaged.empty()) flatten(still);
  for (const SDL_Rect& rect : damaged) paint(canvas.get(), rect, pieces.size()), darken(rect);
  fresh = false;
  return damaged;
}

// In a list as long as before, each thing stands at its old place. In any other, all do but those between which something
// has come or gone.
size_t Painter::renew(const std::vector<Sprite>& sprites) {
  const std::vector<Piece> before = std::exchange(pieces, {});
  const size_t count = sprites.size(), countBefore = before.size(), both = std::min(count, countBefore);
  size_t head = count == countBefore ? count : 0, tail = 0;
  while (head < both && before[head].sprite == sprites[head]) ++head;
  while (tail < both - head && before[countBefore - 1 - tail].sprite == sprites[count - 1 - tail]) ++tail;
  auto asBefore = [&](size_t i) { return i < head ? &before[i] : i >= count - tail ? &before[i + countBefore - count] : nullptr; };

  pieces.reserve(count);
  for (size_t i = 0; i < count; ++i) {
    const Piece* old = fresh ? nullptr : asBefore(i);
    pieces.push_back(old && old->sprite == sprites[i] ? *old : pieceOf(sprites[i], before));
  }
  choosePrints();
  if (fresh) return damage(window.all()), 0;

  size_t still = head;
  for (size_t i = 0; i < count; ++i) {
    const Piece* old = asBefore(i);
    if (old && old->looksLike(pieces[i])) continue;
    if (old) damage(old->area);
    damage(pieces[i].area);
    still = std::min(still, i);
  }
  for (size_t i = head; i < countBefore - tail; ++i) damage(before[i].area);
  return still;
}

// While something large moves, all that stands still behind it is kept as one picture.
void Painter::flatten(size_t still) {
  double area = 0;
  for (const SDL_Rect& r : damaged) area += double(r.w) * r.h;
  const bool large = area > .1 * window.width * window.height, again = still == stillBefore;
  stillBefore = still;
  if (!large || flat > still) backdrop = nullptr, flat = 0;
  if (!large || !again || flat == still || still < 2) return;
  flat = 0;
  if (!backdrop) backdrop = {cairo_image_surface_create(CAIRO_FORMAT_RGB24, window.width, window.height), cairo_surface_destroy};
  paint(backdrop.get(), window.all(), still);
  flat = still;
}

// Finds out whether the thing was there a moment ago, in another size.
Painter::Piece Painter::pieceOf(const Sprite& sprite, const std::vector<Piece>& before) const {
  Piece piece{sprite, window.fromStage() * sprite.matrix};
  piece.shape = Shape::of(piece.matrix);
  piece.wanted = drawingOf(sprite, window).second;
  if (sprite.touched != Matrix()) piece.matrix = window.fromStage() * sprite.touched * sprite.matrix;  // nothing to draw anew
  const Piece* known = nullptr;
  for (const Piece& old : before)
    if (sameMotif(old.sprite, sprite) && (!known || old.shape == piece.shape)) known = &old;
  if (known) {
    piece.moved = known->shape == piece.shape ? known->moved : now;
    if (!fresh) piece.print = known->print, piece.halo = known->halo;  // of a wall, another window shows another part
    if (known->sprite.glow != sprite.glow) piece.halo = nullptr;
  }
  return piece;
}

void Painter::choosePrints() {
  std::vector<std::tuple<Piece*, Motif, Shape>> chosen;
  for (Piece& piece : pieces) {
    if (piece.finished()) continue;
    const Motif motif = motifOf(piece.sprite, window);
    Shape shape = piece.wanted;
    if (manner == quick && !prints().has(motif, shape))
      if (auto other = prints().likeliest(motif, shape); other && !isSmudge(motif, *other, shape)) {
        if (now - piece.moved >= restAfter) prints().order(motif, shape);
        shape = *other;
      }
    prints().order(motif, shape);  // all at once, on all processors
    chosen.push_back({&piece, motif, shape});
  }
  for (auto& [piece, motif, shape] : chosen) {
    const PrintPtr last = std::exchange(piece->print, prints().get(motif, shape));
    if (piece->print != last) piece->halo = nullptr;
  }
  unfinished = false;
  for (Piece& piece : pieces) {
    if (piece.sprite.glow && !piece.halo) piece.halo = haloOf(*piece.print, *piece.sprite.glow);
    piece.area = joined(areaOf(piece.matrix, piece.print), areaOf(piece.matrix, piece.halo));
    unfinished |= !piece.finished();
  }
}

// Rectangles that touch become one, for they would be painted twice where they do.
void Painter::damage(SDL_Rect rect) {
  const SDL_Rect all = window.all();
  if (!SDL_IntersectRect(&rect, &all, &rect)) return;
  for (size_t i = 0; i < damaged.size(); ++i)
    if (SDL_HasIntersection(&damaged[i], &rect)) {
      rect = joined(rect, damaged[i]);
      damaged.erase(damaged.begin() + long(i));
      i = size_t(-1);
    }
  damaged.push_back(rect);
}

// ---------------------------------------------------------------- painting

// The first `end` pieces, within a rectangle: a large one in bands, on several processors.
void Painter::paint(cairo_surface_t* surface, const SDL_Rect& rect, size_t end) const {
  constexpr int worthAThread = 500'000;  // pixels
  const int bands = std::clamp(rect.w * rect.h / worthAThread, 1, processors);
  auto paintOne = [&](int i) {
    const int top = rect.h * i / bands, bottom = rect.h * (i + 1) / bands;
    paintBand(surface, {rect.x, rect.y + top, rect.w, bottom - top}, end);
  };
  std::vector<std::future<void>> others;
  for (int i = 1; i < bands; ++i) others.push_back(std::async(paintOne, i));
  paintOne(0);
  for (auto& other : others) other.get();  // paints it here if the system had no thread for it
}

void Painter::paintBand(cairo_surface_t* surface, const SDL_Rect& rect, size_t end) const {
  const std::shared_ptr<cairo_t> cr(cairo_create(sharing(surface).get()), cairo_destroy);
  cairo_rectangle(cr.get(), rect.x, rect.y, rect.w, rect.h);
  cairo_clip(cr.get());
  // Nothing shows of what lies below a solid picture that fills the rectangle: that one is copied.
  size_t first = end;
  auto hidesAll = [&rect](const Piece& p) { return p.sprite.alpha >= 1 && within(rect, solidArea(p.matrix, p.print)); };
  while (first > flat && !hidesAll(pieces[first - 1])) --first;
  if (first > flat) {
    --first;
    cairo_set_operator(cr.get(), CAIRO_OPERATOR_SOURCE);
  } else {
    if (flat) cairo_set_source_surface(cr.get(), sharing(backdrop.get()).get(), 0, 0);
    else cairo_set_source_rgb(cr.get(), 0, 0, 0);
    cairo_paint(cr.get());
  }
  for (size_t i = first; i < end; ++i) {
    const auto& glow = pieces[i].sprite.glow;
    if (glow && (i == first || pieces[i - 1].sprite.glow != glow))  // the light of a whole clip lies below all of it
      for (size_t k = i; k < end && pieces[k].sprite.glow == glow; ++k) put(cr.get(), pieces[k], pieces[k].halo);
    if (SDL_HasIntersection(&pieces[i].area, &rect)) put(cr.get(), pieces[i], pieces[i].print);
    cairo_set_operator(cr.get(), CAIRO_OPERATOR_OVER);
  }
}

// In a window that shows more than a room, the room ends softly in the dark.
void Painter::darken(const SDL_Rect& rect) const {
  const Box seen = window.seen();
  const bool beside = seen.w > room.w + 1, above = seen.h > room.h + 1;
  if (!beside && !above) return;
  const std::shared_ptr<cairo_t> cr(cairo_create(canvas.get()), cairo_destroy);
  cairo_rectangle(cr.get(), rect.x, rect.y, rect.w, rect.h);
  cairo_clip(cr.get());
  const Matrix m = window.fromStage();
  const cairo_matrix_t units{m.a, m.b, m.c, m.d, m.x, m.y};
  cairo_set_matrix(cr.get(), &units);
  const std::shared_ptr<cairo_pattern_t> shade(
      cairo_pattern_create_linear(room.x, room.y, beside ? room.x + room.w : room.x, beside ? room.y : room.y + room.h),
      cairo_pattern_destroy);
  const double soft = 20 / (beside ? room.w : room.h);
  for (auto [part, dark] : {std::pair{0., 1.}, {soft, 0.}, {1 - soft, 0.}, {1., 1.}})
    cairo_pattern_add_color_stop_rgba(shade.get(), part, .02, .03, .04, dark);
  cairo_set_source(cr.get(), shade.get());
  cairo_paint(cr.get());
}

void Painter::put(cairo_t* cr, const Piece& piece, const PrintPtr& print) {
  if (!print || !print->pixels) return;
  const Matrix way = toCanvas(piece.matrix, *print);
  const cairo_matrix_t matrix{way.a, way.b, way.c, way.d, way.x, way.y};
  cairo_save(cr);
  cairo_set_matrix(cr, &matrix);
  cairo_set_source_surface(cr, sharing(print->pixels.get()).get(), print->x, print->y);
  cairo_pattern_set_filter(cairo_get_source(cr), isWhole(way) ? CAIRO_FILTER_NEAREST : CAIRO_FILTER_BILINEAR);
  cairo_paint_with_alpha(cr, piece.sprite.alpha);
  cairo_restore(cr);
}

bool shot(const Stage& stage, const std::string& file, int width, int height) {
  std::vector<uint32_t> pixels(size_t(width) * size_t(height));
  Painter painter(Painter::patient);
  painter.setCanvas(pixels.data(), width, height, width * 4);
  painter.paint(stage);
  std::shared_ptr<cairo_surface_t> picture(
      cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(pixels.data()), CAIRO_FORMAT_RGB24, width, height, width * 4),
      cairo_surface_destroy);
  return cairo_surface_write_to_png(picture.get(), file.c_str()) == CAIRO_STATUS_SUCCESS;
}

}  // namespace stage
