/*
 * Wraps a piece of an SVG drawing as a Motif that can be measured and drawn on demand. Measuring
 * and drawing each build a document around the piece and parse it anew, so nothing parsed is
 * shared between threads. The motif's functions hold the picture themselves and may run after the
 * caller has let go of it.
 */
#include "stage/pictures.h"

#include <librsvg/rsvg.h>

#include "stage/numbers.h"
#include "stage/report.h"

namespace stage {

namespace {

// A whole document from a piece of a drawing. librsvg works on surfaces as large as the document, so it
// is made no larger than what is to be drawn; percentages still mean those of the stage.
std::shared_ptr<RsvgHandle> document(const Picture& picture, const std::string& size, const std::string& transform) {
  // The transform stands outside the inner svg, so it also moves and scales what percentages have
  // set.
  const std::string svg = "<svg xmlns=\"http://www.w3.org/2000/svg\" xmlns:xlink=\"http://www.w3.org/1999/xlink\" " + size +
                          " overflow=\"visible\" font-family=\"Noto Sans\"><g" + transform +
                          "><svg width=\"800\" height=\"450\" overflow=\"visible\">" + picture.svg + "</svg></g></svg>";
  GError* error = nullptr;
  RsvgHandle* handle = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error);
  if (!handle) {
    report(picture.file, error->message);
    g_error_free(error);
  }
  // A shared_ptr calls its deleter for a null pointer too, hence the check.
  return {handle, [](RsvgHandle* h) { if (h) g_object_unref(h); }};
}

Box measure(const Picture& picture) {
  auto handle = document(picture, "width=\"800\" height=\"450\"", "");
  RsvgRectangle stage{0, 0, 800, 450}, ink{};
  if (!handle || !rsvg_handle_get_geometry_for_layer(handle.get(), nullptr, &stage, &ink, nullptr, nullptr)) return {};
  return {ink.x, ink.y, ink.width, ink.height};
}

void draw(const Picture& picture, cairo_t* cr, const Matrix& m) {
  cairo_surface_t* canvas = cairo_get_target(cr);
  const int w = cairo_image_surface_get_width(canvas), h = cairo_image_surface_get_height(canvas);
  const std::string size = "width=\"" + std::to_string(w) + "\" height=\"" + std::to_string(h) + "\"";
  std::string matrix;
  for (double d : {m.a, m.b, m.c, m.d, m.x, m.y}) matrix += " " + digitsOf(d);
  auto handle = document(picture, size, " transform=\"matrix(" + matrix + ")\"");
  RsvgRectangle all{0, 0, double(w), double(h)};
  GError* error = nullptr;
  // Leaves on success, but also without a document, for which the reason has been reported
  // already.
  if (!handle || rsvg_handle_render_document(handle.get(), cr, &all, &error)) return;
  report(picture.file, error->message);
  g_error_free(error);
}

// Blurs reach about three times their deviation.
double softEdge(const std::string& svg) {
  constexpr std::string_view deviation = "stdDeviation=\"";
  double widest = 0;
  // A value ends at a space or quote, as there may be two numbers: "4 2" counts as 4 and gives an
  // edge of 12 units.
  for (size_t at = 0; (at = svg.find(deviation, at)) != svg.npos;) {
    at += deviation.size();
    widest = std::max(widest, numberIn(std::string_view(svg).substr(at, svg.find_first_of(" \"", at) - at)).value_or(0));
  }
  return 3 * widest;
}

}  // namespace

Motif motifOf(const std::shared_ptr<const Picture>& p) {
  return {p->id, [p] { return measure(*p); }, [p](cairo_t* cr, const Matrix& m) { draw(*p, cr, m); }, [p] { return softEdge(p->svg); }};
}

Box pictureSize(const Picture& picture) {
  // Nothing is drawn for a size, so the motif needs no drawing function, and as measure runs
  // before size returns, a reference will do.
  return prints().size({picture.id, [&] { return measure(picture); }, {}});
}

}  // namespace stage
