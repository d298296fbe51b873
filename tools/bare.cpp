// A part of tools/benchmark: a bare SDL2 program that shows the pictures which the game has shown, ready-made, and prints
// how long they took:  bare BEGUN FOLDER, as for benchmark.cpp
#include <SDL.h>
#include <sys/resource.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <map>
#include <string>
#include <utility>
#include <vector>

namespace {

// Draws recorded pictures with plain SDL surfaces at the pace of 60 a second and prints the median
// times. Show reads the list one movement at a time and owns the surfaces; main() draws each
// picture with draw() and measures it. The first picture drawn becomes the backdrop under all
// later ones, so the order of the list matters.
constexpr double frame = 1000. / 60;  // ms between two pictures

struct Layer {
  SDL_Surface* pixels;
  SDL_Rect place;
  double alpha;
};
struct Picture {
  std::vector<SDL_Rect> areas;
  std::vector<Layer> layers;
};

// Uses the system clock, not a steady one, because main() compares it with a starting time handed
// over by another program.
double milliseconds() { return std::chrono::duration<double, std::milli>(std::chrono::system_clock::now().time_since_epoch()).count(); }

// Sorts its own copy. Of four values it takes the third; an empty list must not be passed.
double median(std::vector<double> all) {
  std::sort(all.begin(), all.end());
  return all[all.size() / 2];
}

// A file holds three ints and then the rows, 4 bytes a pixel. If it can't be opened, the ones in
// head give a single opaque pixel.
SDL_Surface* read(const std::string& file) {
  std::ifstream in(file, std::ios::binary);
  int head[3] = {1, 1, 1};  // width, height, opaque
  in.read(reinterpret_cast<char*>(head), sizeof head);
  SDL_Surface* made = SDL_CreateRGBSurfaceWithFormat(0, head[0], head[1], 32, head[2] ? SDL_PIXELFORMAT_RGB888 : SDL_PIXELFORMAT_ARGB8888);
  in.read(static_cast<char*>(made->pixels), std::streamsize(made->pitch) * made->h);
  return made;
}

// The list of all pictures, one movement after the other.
class Show {
 public:
  explicit Show(const std::string& folder) : folder(folder), list(folder + "/list") { list >> word >> movement; }
  ~Show() { forget(); }

  std::string movement;  // the next one; empty at the end

  // Frees the surfaces of the movement before, so pictures from an earlier call must no longer be
  // drawn. The name is cleared before the next is read, since at the end of the list nothing would
  // overwrite it.
  std::vector<Picture> read() {
    forget();
    std::vector<Picture> all;
    for (const std::string now = movement; list && movement == now; movement.clear(), list >> movement) all.push_back(readPicture());
    return all;
  }

 private:
  Picture readPicture() {
    Picture picture;
    while (list >> word && word != "picture") {
      if (word == "area") {
        SDL_Rect& r = picture.areas.emplace_back();
        list >> r.x >> r.y >> r.w >> r.h;
      } else {
        std::string file;
        double x, y, w, h, alpha;
        list >> file >> x >> y >> w >> h >> alpha;
        if (!pixels.count(file)) pixels[file] = ::read(folder + "/" + file);
        // Places are cut to whole pixels and sizes rounded: x 10.9 becomes 10, w 99.6 becomes 100.
        picture.layers.push_back({pixels[file], {int(x), int(y), int(w + .5), int(h + .5)}, alpha});
      }
    }
    return picture;
  }
  void forget() {
    for (auto& [file, surface] : pixels) SDL_FreeSurface(surface);
    pixels.clear();
  }

  std::string folder, word;
  std::ifstream list;
  std::map<std::string, SDL_Surface*> pixels;
};

void draw(const Picture& picture, SDL_Surface* backdrop, SDL_Window* window) {
  SDL_Surface* screen = SDL_GetWindowSurface(window);
  for (const SDL_Rect& area : picture.areas) {
    SDL_SetClipRect(screen, &area);
    if (backdrop) SDL_BlitSurface(backdrop, nullptr, screen, nullptr);
    // Each layer is copied, because SDL_BlitSurface writes the clipped rectangle back into place,
    // and the next area needs it whole.
    for (auto [pixels, place, alpha] : picture.layers) {
      SDL_SetSurfaceBlendMode(pixels, pixels->format->Amask || alpha < 1 ? SDL_BLENDMODE_BLEND : SDL_BLENDMODE_NONE);
      SDL_SetSurfaceAlphaMod(pixels, Uint8(alpha * 255));
      if (place.w == pixels->w && place.h == pixels->h) SDL_BlitSurface(pixels, nullptr, screen, &place);
      else SDL_BlitScaled(pixels, nullptr, screen, &place);
    }
  }
  SDL_UpdateWindowSurfaceRects(window, picture.areas.data(), int(picture.areas.size()));
}

}  // namespace

int main(int count, char** words) {
  if (count < 3) return std::fprintf(stderr, "Start tools/benchmark: this is a part of it.\n"), 2;
  const double begun = std::atof(words[1]) * 1000;
  SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");  // as the game has it
  SDL_Init(SDL_INIT_VIDEO);
  SDL_Window* window = SDL_CreateWindow("bare", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, 1920, 1080, 0);
  if (!window) return std::fprintf(stderr, "bare: %s\n", SDL_GetError()), 1;

  Show show(words[2]);
  SDL_Surface* backdrop = nullptr;  // the first picture
  double last = 0;
  while (!show.movement.empty()) {
    // Kept now, because show.read() already moves on to the next name.
    const std::string movement = show.movement;
    std::vector<double> times, between;
    for (const Picture& picture : show.read()) {
      // Waits until a frame after the last start; if that has passed, as at the first picture, it
      // waits 0.
      SDL_Delay(Uint32(std::lround(std::max(0., last + frame - milliseconds()))));
      SDL_PumpEvents();
      const double before = milliseconds();
      between.push_back(before - std::exchange(last, before));
      draw(picture, backdrop, window);
      const double after = milliseconds();
      times.push_back(after - before);
      if (!backdrop) {
        std::printf("start %.1f\n", after - begun);
        SDL_Surface* screen = SDL_GetWindowSurface(window);
        // Copied after the time was taken, so this doesn't count as drawing.
        backdrop = SDL_ConvertSurface(screen, screen->format, 0);
      }
    }
    std::printf("%s %.2f\n%s-pace %.2f\n", movement.c_str(), median(times), movement.c_str(), median(between));
  }
  rusage used;
  getrusage(RUSAGE_SELF, &used);
  // Linux gives this in kilobytes, so the result is in megabytes.
  std::printf("memory %.0f\n", double(used.ru_maxrss) / 1024);
}
