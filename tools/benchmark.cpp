// A part of tools/benchmark: plays some of level 15 and watches the guards of level 37, in a real window, and prints how
// long its pictures took:  benchmark BEGUN FOLDER [record]
// BEGUN is the moment of its start, in seconds since 1970. With `record` it writes into FOLDER what moved, for
// tools/bare.cpp to show the like.
#include <sys/resource.h>

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <fstream>

#include "host/shell.h"
#include "stage/home.h"
#include "stage/lettering.h"
#include "stage/sdl_speakers.h"
#include "stage/window.h"

namespace {

using stage::Matrix;

// The real window and the Recorder both take their size from here. The Recorder works out its
// matrices anew from these two numbers, so a size set in one place only would shift every recorded
// layer.
constexpr int level = 15, guarded = 37, width = 1920, height = 1080;

// Serves three clocks: the process's CPU time, the steady clock between pictures and the wall
// clock, which alone can be compared with BEGUN.
double seconds(clockid_t clock) {
  timespec t;
  clock_gettime(clock, &t);
  return double(t.tv_sec) + double(t.tv_nsec) / 1e9;
}

// Takes a copy, since sorting reorders it. With an even count it gives the upper of the two middle
// values: 3 for 1, 2, 3, 4.
double median(std::vector<double> all) {
  std::sort(all.begin(), all.end());
  return all.empty() ? 0 : all[all.size() / 2];
}

// Writes down what each picture changes and with which pixels.
class Recorder {
 public:
  explicit Recorder(const std::string& folder) : folder(folder), list(folder + "/list") {}

  void write(const stage::Stage& stage, const std::string& movement, const std::vector<SDL_Rect>& changed) {
    std::vector<stage::Sprite> now;
    for (auto& sprite : display(stage)) addDigits(now, std::move(sprite));
    list << "picture " << movement << "\n";
    for (const SDL_Rect& r : changed) list << "area " << r.x << " " << r.y << " " << r.w << " " << r.h << "\n";
    // Only sprites equal to none in the previous picture are listed. One that moved counts as new,
    // while one that is gone gets no line.
    for (const auto& sprite : now)
      if (std::find(before.begin(), before.end(), sprite) == before.end()) write(sprite);
    before = std::move(now);
  }

 private:
  void write(const stage::Sprite& sprite) {
    const stage::WindowShape window(width, height);
    const auto motif = stage::motifOf(sprite, window);
    // Read from the right: the sprite's own matrix, then its touched one, then the way from the
    // stage to the window.
    const Matrix matrix = window.fromStage() * sprite.touched * sprite.matrix;
    const auto shape = stage::prints().likeliest(motif, stage::Shape::of(matrix));
    const auto print = shape ? stage::prints().get(motif, *shape) : nullptr;
    if (!print || !print->pixels) return;
    // The print may have been made at another scale than the one wanted. A print at scale 2 for a
    // sprite at scale 3 gives 1.5, so 100 pixels of width are listed as 150.
    const double stretched = stage::Shape::of(matrix).scale() / shape->scale();
    list << "layer " << numberOf(print) << " " << matrix.x + print->x * stretched << " " << matrix.y + print->y * stretched << " "
         << print->w * stretched << " " << print->h * stretched << " " << sprite.alpha << "\n";
  }

  // Its file holds its width and height, whether it is opaque, and its pixels.
  size_t numberOf(const stage::PrintPtr& print) {
    // A print's number is its place in `written`, and also the name of its file: the first is 0. A
    // print met again gives its old number and writes nothing.
    const size_t number = size_t(std::find(written.begin(), written.end(), print) - written.begin());
    if (number < written.size()) return number;
    written.push_back(print);
    std::ofstream out(folder + "/" + std::to_string(number), std::ios::binary);
    const int head[] = {print->w, print->h, print->opaque()};
    out.write(reinterpret_cast<const char*>(head), sizeof head);
    // Counts on four bytes a pixel and rows without gaps: 10 x 5 pixels make 200 bytes.
    out.write(reinterpret_cast<const char*>(cairo_image_surface_get_data(print->pixels.get())), std::streamsize(print->w) * print->h * 4);
    return number;
  }

  std::string folder;
  std::ofstream list;
  std::vector<stage::Sprite> before;
  std::vector<stage::PrintPtr> written;
};

}  // namespace

int main(int count, char** words) {
  if (count < 3) return std::fprintf(stderr, "Start tools/benchmark: this is a part of it.\n"), 2;
  const double begun = std::atof(words[1]);
  std::optional<Recorder> recorder;
  const auto started = stage::enterTheGamesFolder();
  // A relative FOLDER is meant from where the program was started, not from the game's folder
  // entered just above. Any third argument switches the recording on, whatever its text.
  if (count > 3) recorder.emplace(started / words[2]);

  // The same as in main.cpp.
  stage::prints().keepIn("build/pictures", stage::cacheFolder() / "pictures");
  // Never deleted, so the reference stays good while the stage and the shell are taken down at the
  // end of main.
  stage::Speakers& speakers = *new stage::SdlSpeakers("sounds");
  stage::Drawings drawings("art");
  stage::Catalogue catalogue("text");
  stage::Stage stage(speakers, drawings, catalogue);
  stage::Window window({.width = width, .height = height, .icon = "host/icon"});
  host::Shell shell(stage);
  shell.enter(level);

  // The clip is looked up when the step begins, not when the list of steps is built, because many
  // steps touch what an earlier one brought up. It has to be there by then: the result isn't
  // checked.
  auto touch = [&](const char* clip) {
    return [&stage, clip] {
      const stage::Point middle = stage.find(clip)->bounds().middle();
      stage.press(middle), stage.release(middle);
    };
  };
  // Overwrites the state that level 15 already has, through its pointer, and enters again to show
  // it. watchTheGuard puts a new state in place instead.
  auto openTheBox = [&] {
    *shell.Game[level] = {{"saved", "saved"}, {"labelname", "main2"}, {"puzzle4", 2}};
    shell.enter(level);
  };
  const stage::Scope always;
  size_t moves = 0;
  const std::vector<const char*> buttons = {"b1", "b6", "b5"};
  // Touches the three buttons in turn, 15 times in all. The first touch comes at once and the last
  // after 14 x 150 = 2100 ms, which fits into the 2400 ms of its step.
  std::function<void()> move = [&] {
    touch(buttons[moves++ % buttons.size()])();
    if (moves < 15) stage.clock.after(150, always, move);
  };
  double cpu = 0, memory = 0;
  // `cpu` first holds the reading at the start of the rest. watchTheGuard turns it into the time
  // used, so it must be the step right after this one.
  auto rest = [&] { cpu = seconds(CLOCK_PROCESS_CPUTIME_ID); };
  constexpr double resting = 3000;
  auto watchTheGuard = [&] {
    cpu = seconds(CLOCK_PROCESS_CPUTIME_ID) - cpu;
    rusage used;
    getrusage(RUSAGE_SELF, &used);
    // On Linux ru_maxrss is the peak so far in kilobytes, so this is in megabytes. It is read
    // before level 37 is entered and leaves that level out.
    memory = double(used.ru_maxrss) / 1024;
    shell.Game[guarded] = std::make_shared<nlohmann::json>(
        nlohmann::json{{"saved", "saved"}, {"labelname", "main4"}, {"puzzle1", 1}, {"puzzle23", 1}, {"chara1", true}});
    shell.enter(guarded);
  };

  // `movement` names the group that pictures are counted in while the step lasts, and `ms` is the
  // wait until the next step. Steps of the same name share one median.
  struct Step {
    std::string movement;
    std::function<void()> begin;
    double ms;
  };
  const std::vector<Step> steps = {
      {"other", [] {}, 1000},
      {"walk", touch("main2"), 1700},
      {"close-up", touch("zoom3"), 600},
      {"other", touch("puz3"), 1000},
      {"rewind", touch("downbt"), 1100},
      {"loading", openTheBox, 500},
      {"walk", touch("main4"), 1700},
      {"close-up", touch("zoom4"), 600},
      {"other", touch("puz4"), 1200},
      {"puzzle", move, 2400},
      {"other", touch("downbt"), 3500},  // until the music is back at its usual volume
      {"rest", rest, resting},
      {"loading", watchTheGuard, 8000},  // until he has shown all his steps
      {"guard", [] {}, 3000},
  };

  std::map<std::string, std::vector<double>> drawn;
  double slowest = 0, pixels = 0, last = 0;
  std::string movement = "first";
  auto step = steps.begin();
  // `step` moves on before the wait is set, so the next call finds the following step. The name
  // changes before begin(), so that what begin() causes is counted under the new one.
  std::function<void()> next = [&] {
    if (step == steps.end()) return window.close();
    const Step& now = *step++;
    movement = now.movement;
    now.begin();
    stage.clock.after(now.ms, always, next);
  };
  auto shown = [&](const std::vector<SDL_Rect>& changed, double thinking, double drawing) {
    // Pictures that changed nothing count neither as redraws nor in the pace.
    if (changed.empty()) return;
    drawn[movement].push_back(drawing);
    const double before = std::exchange(last, seconds(CLOCK_MONOTONIC) * 1000);
    drawn[movement + "-pace"].push_back(last - before);
    if (recorder) recorder->write(stage, movement, changed);
    if (movement == "rest")
      for (const SDL_Rect& r : changed) pixels += double(r.w) * r.h;
    // Loading is kept out of `slowest`, and so is the first picture. Only that first one gets past
    // the next line: next() renames the movement, so the start is printed and the steps set going
    // just once.
    if (movement == "loading") return;
    if (movement != "first") return void(slowest = std::max(slowest, thinking + drawing));
    std::printf("start %.1f\n", (seconds(CLOCK_REALTIME) - begun) * 1000);
    next();
  };
  window.run(stage, {.shown = shown});

  // Seconds of CPU time over milliseconds of rest, as a percentage: 0.03 s in 3000 ms is 1.
  std::printf("cpu %.2f\n", cpu * 1000 / resting * 100);
  // Six pictures in the 3000 ms make 2 a second. Looking up "rest" also creates it if nothing was
  // drawn, and the loop below then prints it as 0.
  std::printf("redraws %.2f\n", double(drawn["rest"].size()) * 1000 / resting);
  std::printf("pixels %.0f\n", pixels * 1000 / resting);
  std::printf("slowest %.1f\n", slowest);
  for (const auto& [name, all] : drawn) std::printf("%s %.2f\n", name.c_str(), median(all));
  std::printf("memory %.0f\n", memory);
  shell.finish();
}
