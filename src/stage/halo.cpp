/*
 * Makes a glow out of the art's opacity. The alpha goes into a buffer of one byte a pixel with a
 * margin around it, is blurred there in place by three rounds of means, along rows and then down
 * columns, and is tinted at the end. Each round carries light one radius further, so the margin of
 * three radii is just wide enough for all of it.
 */
#include "stage/halo.h"

#include <algorithm>
#include <cmath>

namespace stage {

// Each value becomes the mean of its neighbours, along rows or down columns; three times over, that is a
// soft blur.
static void spread(std::vector<uint8_t>& light, int count, int step, int lines, int stride, int radius) {
  // `step` leads to the next value of a line and `stride` to the next line, so (1, width) does
  // rows and (width, 1) columns. The means overwrite their own input, hence the copy.
  std::vector<uint8_t> before(static_cast<size_t>(count));
  for (int line = 0; line < lines; ++line) {
    uint8_t* p = light.data() + size_t(line) * size_t(stride);
    for (int i = 0; i < count; ++i) before[size_t(i)] = p[size_t(i) * size_t(step)];
    // A running sum over i - radius to i + radius. With a radius of 2 it holds values 0 to 2 at i
    // = 0; at i = 3 value 5 comes in and 0 drops out. Beyond the ends all counts as dark, for the
    // divisor stays 5.
    int sum = 0;
    for (int i = 0; i < std::min(radius, count); ++i) sum += before[size_t(i)];
    for (int i = 0; i < count; ++i) {
      if (i + radius < count) sum += before[size_t(i + radius)];
      if (i - radius > 0) sum -= before[size_t(i - radius - 1)];
      p[size_t(i) * size_t(step)] = uint8_t(sum / (2 * radius + 1));
    }
  }
}

PrintPtr haloOf(const Print& art, const Glow& glow) {
  Print halo{art.shape};
  if (!art.pixels) return std::make_shared<const Print>(halo);
  // A third of the glow's size in pixels, for there are three rounds: size 12 at scale 2 gives a
  // radius of 8 and an edge of 24.
  const int radius = std::max(1, int(std::lround(glow.size * art.shape.scale() / 3))), edge = radius * 3;
  halo.x = art.x - edge, halo.y = art.y - edge, halo.w = art.w + 2 * edge, halo.h = art.h + 2 * edge;
  std::vector<uint8_t> light(size_t(halo.w) * size_t(halo.h));
  const auto* pixels = reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(art.pixels.get()));
  for (int y = 0; y < art.h; ++y)
    for (int x = 0; x < art.w; ++x) {
      const uint32_t alpha = art.opaque() ? 255 : pixels[size_t(y) * size_t(art.w) + size_t(x)] >> 24;
      light[size_t(y + edge) * size_t(halo.w) + size_t(x + edge)] = uint8_t(alpha);
    }
  for (int i = 0; i < 3; ++i) {
    spread(light, halo.w, 1, halo.h, halo.w, radius);
    spread(light, halo.h, halo.w, halo.w, 1, radius);
  }
  halo.pixels = {cairo_image_surface_create(CAIRO_FORMAT_ARGB32, halo.w, halo.h), cairo_surface_destroy};
  auto* out = reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(halo.pixels.get()));
  const uint32_t c = glow.colour;
  for (size_t i = 0; i < light.size(); ++i) {
    const uint32_t alpha = std::min(255u, light[i] * 2u) * (c & 255) / 255;  // strong right at the edge of the art
    // The glow's colour has red in its top byte and alpha in its lowest; cairo wants alpha on top
    // and the colours already multiplied by it. Light 100 under alpha 128 gives 200 * 128 / 255 =
    // 100, and a full red becomes 100 too.
    auto part = [&](int shift) { return (c >> shift & 255) * alpha / 255; };
    out[i] = alpha << 24 | part(24) << 16 | part(16) << 8 | part(8);
  }
  cairo_surface_mark_dirty(halo.pixels.get());
  return std::make_shared<const Print>(std::move(halo));
}

}  // namespace stage
