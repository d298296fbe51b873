#include "stage/painter.h"

#include <cairo.h>
#include <librsvg/rsvg.h>
#include <pango/pangocairo.h>

#include "stage/report.h"

namespace stage {

static void paintPicture(cairo_t* cr, const Picture& p) {
  std::string svg = "<svg xmlns='http://www.w3.org/2000/svg' xmlns:xlink='http://www.w3.org/1999/xlink' width='8000' height='8000' viewBox='-4000 -4000 8000 8000'>" + p.svg + "</svg>";
  GError* error = nullptr;
  RsvgHandle* handle = rsvg_handle_new_from_data((const guint8*)svg.data(), svg.size(), &error);
  if (!handle) {
    report(p.file, error->message);
    return;
  }
  RsvgRectangle view{-4000, -4000, 8000, 8000};
  if (!rsvg_handle_render_document(handle, cr, &view, &error)) report(p.file, error->message);
  g_object_unref(handle);
}

static void paintText(cairo_t* cr, const Sprite& s) {
  const Lettering& l = s.lettering;
  PangoLayout* layout = pango_cairo_create_layout(cr);
  PangoFontDescription* font = pango_font_description_from_string("Noto Sans");
  pango_font_description_set_weight(font, PangoWeight(l.weight));
  pango_layout_set_text(layout, s.words.c_str(), -1);
  pango_layout_set_width(layout, int(l.box.w * PANGO_SCALE));
  pango_layout_set_alignment(layout, l.align == .5 ? PANGO_ALIGN_CENTER : l.align == 0 ? PANGO_ALIGN_LEFT : PANGO_ALIGN_RIGHT);
  int w, h;
  for (double size = l.size; size > 4; size *= .95) {
    pango_font_description_set_absolute_size(font, size * PANGO_SCALE);
    pango_layout_set_font_description(layout, font);
    pango_layout_get_size(layout, &w, &h);
    if (h <= l.box.h * PANGO_SCALE) break;
  }
  cairo_move_to(cr, l.box.x, l.box.y + (l.box.h - double(h) / PANGO_SCALE) / 2);
  auto colour = [&](uint32_t c) { cairo_set_source_rgba(cr, (c >> 24) / 255., (c >> 16 & 255) / 255., (c >> 8 & 255) / 255., (c & 255) / 255.); };
  pango_cairo_layout_path(cr, layout);
  if (l.outline) {
    colour(l.outline);
    cairo_set_line_width(cr, l.outlineWidth);
    cairo_set_line_join(cr, CAIRO_LINE_JOIN_ROUND);
    cairo_stroke_preserve(cr);
  }
  colour(l.fill);
  cairo_fill(cr);
  pango_font_description_free(font);
  g_object_unref(layout);
}

bool shot(const Stage& stage, const std::string& file, double scale) {
  cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, int(Stage::width * scale), int(Stage::height * scale));
  cairo_t* cr = cairo_create(surface);
  cairo_set_source_rgb(cr, .1, .1, .12);
  cairo_paint(cr);
  for (const Sprite& s : display(stage)) {
    cairo_save(cr);
    cairo_scale(cr, scale, scale);
    cairo_matrix_t m{s.matrix.a, s.matrix.b, s.matrix.c, s.matrix.d, s.matrix.x, s.matrix.y};
    cairo_transform(cr, &m);
    if (s.alpha < 1) cairo_push_group(cr);
    if (s.picture) paintPicture(cr, *s.picture);
    else paintText(cr, s);
    if (s.alpha < 1) {
      cairo_pop_group_to_source(cr);
      cairo_paint_with_alpha(cr, s.alpha);
    }
    cairo_restore(cr);
  }
  cairo_destroy(cr);
  bool written = cairo_surface_write_to_png(surface, file.c_str()) == CAIRO_STATUS_SUCCESS;
  cairo_surface_destroy(surface);
  return written;
}

}  // namespace stage
