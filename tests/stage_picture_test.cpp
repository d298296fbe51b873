// What the player sees: words in their boxes, pictures that are kept, and a canvas that is only touched
// where something changed.
#include <gtest/gtest.h>

#include <clocale>
#include <cstring>
#include <set>
#include <thread>

#include "folder.h"
#include "stage/lettering.h"
#include "stage/painter.h"
#include "stage/pictures.h"

using namespace stage;

namespace {

// One number per pixel, with the alpha in its highest byte. Rows follow each other without a gap,
// so pixel x, y is at y * w + x.
const uint32_t* pixelsOf(const Print& print) { return reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(print.pixels.get())); }

// How much of its height a text fills within a few columns from `x` on.
double heightAt(const Print& print, int x, int columns) {
  // These start values give way to the first inked row. A strip without ink keeps them and gives
  // -1: for a height of 40 that is (-1 - 40 + 1) / 40.
  int first = print.h, last = -1;
  for (int y = 0; y < print.h; ++y)
    for (int i = x; i < x + columns; ++i)
      if (pixelsOf(print)[y * print.w + i] >> 24 > 100) first = std::min(first, y), last = std::max(last, y);
  return double(last - first + 1) / print.h;
}

// Asks only whether the words can be made to fit, beginning at size 18; nothing is painted. The
// cases cover line breaks at spaces, breaks without spaces, and a long word that has to stay
// whole.
TEST(Words, ShrinkIntoTheirBoxWhileTheyCanBeRead) {
  const struct {
    const char *language, *words;
    Box box;
    bool fits;
  } cases[] = {
      {"English", "Play", {0, 0, 60, 24}, true},
      {"English", "The guards are coming back in a minute", {0, 0, 120, 60}, true},  // on several lines
      {"English", "The guards are coming back in a minute", {0, 0, 60, 20}, false},
      {"German", "Gefangenenbekleidungsausgabe", {0, 0, 70, 60}, false},  // one word is never cut in two
      {"ChineseSimplified", "看守一分钟后就会回来所以快点离开这里", {0, 0, 90, 60}, true},  // lines without spaces
      {"Hindi", "पहरेदार एक मिनट में लौट आएँगे", {0, 0, 120, 60}, true},
  };
  for (const auto& c : cases) EXPECT_EQ(fits(c.words, c.language, {.box = c.box, .size = 18}), c.fits) << c.words;
}

TEST(Words, OnTwoLinesHaveAboutOneLength) {
  auto width = [](const char* words, double box) {
    // Only the width of the finished print counts here. The box is high enough for several lines,
    // so its width decides where they break.
    return prints().size(motifOf(words, "English", {.box = {0, 0, box, 80}, .size = 20})).w;
  };
  const char* const words = "You’ve been caught! Keep going?";
  // If one line is as wide as W, two even lines need about W / 2. The limit of .65 leaves room for
  // words that do not divide evenly, but not for a full line followed by a single word.
  EXPECT_LT(width(words, 300), width(words, 500) * .65);
}

// A full stop tells the direction of writing: it stands at the right end of a line in English and
// at the left end in Arabic.
TEST(Words, EndWhereTheirLanguageEnds) {
  const struct {
    const char *language, *words;
    bool stopIsLeft;
  } cases[] = {
      {"English", "Hall.", false},
      {"Arabic", "الباب.", true},
      {"Arabic", "ABC الباب.", true},  // begins with a foreign name
      {"Arabic", "Hall.", false},      // is nothing but foreign
  };
  for (const auto& c : cases) {
    const PrintPtr print = prints().get(motifOf(c.words, c.language, {.box = {0, 0, 200, 40}, .size = 30}), Shape::of({}));
    // Looks at the outermost three columns on either side. A stop fills less than .3 of the height
    // there and a letter more, so exactly one side may be low.
    const bool left = heightAt(*print, 0, 3) < .3, right = heightAt(*print, print->w - 3, 3) < .3;
    EXPECT_TRUE(left == c.stopIsLeft && right != c.stopIsLeft) << c.words;
  }
}

// Starts the program again and again over the same folder and counts how often the picture is
// really drawn. What is kept must be used, and what is damaged must be replaced once and then used
// again.
TEST(Prints, AreDrawnOnceAndAgainOnlyIfTheirFileIsDamaged) {
  Folder folder, another;
  std::string shipped, own = folder.path;
  int drawn = 0;
  // A fixed 7 identifies this motif, so every new start looks for the same file. The drawing
  // counts itself, and that is how a reading from the disk is told from a new drawing.
  const Motif motif{7, [] { return Box{0, 0, 20, 10}; }, [&drawn](cairo_t* cr, const Matrix& m) {
                      ++drawn;
                      cairo_set_source_rgb(cr, 1, 0, 0);
                      cairo_rectangle(cr, m.x, m.y, 20, 10);
                      cairo_fill(cr);
                    }};
  auto look = [&] {
    // It is destroyed at the end of each look, so nothing but the files can carry a picture over
    // to the next one.
    Prints program;  // started anew
    program.keepIn(shipped, own);
    const PrintPtr print = program.get(motif, Shape::of({}));
    EXPECT_EQ(print->w, 20);
    // The last of 20 * 10 pixels, opaque red. A file that was read only in part would not have it.
    EXPECT_EQ(pixelsOf(*print)[199], 0xffff0000);
  };
  look(), look();
  EXPECT_EQ(drawn, 1);

  std::filesystem::path file;
  // Pictures share their folders with files named \"size\", which hold none and are passed over.
  for (auto& entry : std::filesystem::recursive_directory_iterator(folder.path))
    if (entry.is_regular_file() && entry.path().filename() != "size") file = entry.path();
  std::ifstream in(file, std::ios::binary);
  const std::string whole(std::istreambuf_iterator<char>(in), {});
  std::string flipped = whole;
  // One bit in the middle: the length stays the same, so only a check of the content can notice
  // it.
  flipped[whole.size() / 2] ^= 4;
  for (const std::string& content : {std::string(), std::string("no picture"), whole.substr(0, whole.size() / 2), flipped}) {
    std::ofstream(file, std::ios::binary) << content;
    const int before = drawn;
    // The first look finds the damage, draws and writes the file anew; the second must find it
    // whole. Together they draw once.
    look(), look();
    EXPECT_EQ(drawn, before + 1) << "with " << content.size() << " of " << whole.size() << " bytes";
  }

  std::ofstream(file, std::ios::binary) << flipped;
  // Now the damaged file lies in the folder that came with the game, and the player's own is
  // empty. The first look draws and keeps the picture there, and the second must prefer it to the
  // damaged one.
  shipped = folder.path, own = another.path;
  const int before = drawn;
  look(), look();
  EXPECT_EQ(drawn, before + 1) << "one that came with the game is damaged";
}

// Their font may be there at the next start.
TEST(Prints, OfWordsWithMissingLettersAreNotKept) {
  Folder folder;
  auto files = [&](const std::string& words) {
    Prints program;
    // Each text gets a folder of its own, so files of the first are not counted for the second.
    program.keepIn("", folder.path / words);
    EXPECT_TRUE(program.get(motifOf(words, "English", {.size = 30}), Shape::of({}))->pixels);
    program.finish();
    // With an error code, a folder that was never made gives an empty range and counts as 0
    // instead of throwing.
    std::error_code none;
    return std::distance(std::filesystem::recursive_directory_iterator(folder.path / words, none), {});
  };
  EXPECT_GT(files("Hall"), 0);
  EXPECT_EQ(files("Hall \U000F1234"), 0);
}

// Counts pictures by their file names alone, without the \"size\" files. Equal names in different
// folders would count once.
std::set<std::string> filesIn(const Folder& folder) {
  std::set<std::string> names;
  for (auto& entry : std::filesystem::recursive_directory_iterator(folder.path))
    if (entry.is_regular_file() && entry.path().filename() != "size") names.insert(entry.path().filename());
  return names;
}

const Motif square{8, [] { return Box{0, 0, 20, 20}; }, [](cairo_t* cr, const Matrix&) { cairo_paint(cr); }, {}, {}, true};
Shape times(double scale) { return Shape::of({scale, 0, 0, scale, 0, 0}); }

TEST(Prints, LeaveTheDiskToWhatIsUsed) {
  Folder folder, shipped;
  // Draws the square at sizes from first / 10 to last / 10, so 1 to 200 means sides of 2 to 400
  // pixels. The program may keep 1 << 20 bytes, and finish() after each picture has it written
  // before the next is drawn.
  auto draw = [&](int first, int last) {
    Prints program;
    program.keepIn(shipped.path, folder.path, 1 << 20);
    for (int size = first; size <= last; ++size) program.get(square, times(size / 10.)), program.finish();
  };
  draw(1, 200);
  EXPECT_GT(filesIn(folder).size(), 50u);
  // With blocks of 4096 bytes a picture and its folder take 8192, and 1048576 / 8192 leaves room
  // for 128. Counting only the bytes in the files would let far more stay.
  EXPECT_LT(filesIn(folder).size(), 150u);  // each takes a block, and so does its folder

  // The game's drawings have changed since.
  std::filesystem::last_write_time(shipped.path, std::filesystem::file_time_type::clock::now());
  std::this_thread::sleep_for(std::chrono::milliseconds(20));  // the clock of files ticks no faster
  // Size 200 was drawn before and is drawn again, 201 is new. Two files are left, so everything
  // older than the shipped folder has gone, used or not.
  draw(200, 201);
  EXPECT_EQ(filesIn(folder).size(), 2u);
}

// While a window is being resized, each size is needed for a moment only. Just the one that it
// stops at is worth a file.
TEST(Prints, OfASizeThatTheWindowPassesThroughAreNotKept) {
  Folder folder;
  {
    // The inner block ends the program's life before the files are counted, so that what was
    // waiting has been written.
    Prints program;
    program.keepIn("", folder.path);
    PrintPtr last;
    for (int size = 1; size <= 5; ++size) {
      program.resized();
      // One reference is held here and one by the program's own store. A third would be a queue
      // that still means to write a size already passed. In the first round the pointer is null
      // and its count 0.
      EXPECT_LE(last.use_count(), 2) << "it waits in memory to be written";
      last = program.get(square, times(size));
    }
  }
  EXPECT_EQ(filesIn(folder).size(), 1u);
}

// No folder can be made under /proc. The picture must come all the same, and only finish() tells
// that it was not kept.
TEST(Prints, ThatCannotBeKeptAreNoticed) {
  Prints program;
  program.keepIn("", "/proc");
  EXPECT_TRUE(program.get(square, times(1))->pixels);
  EXPECT_FALSE(program.finish());
}

// While it lasts, the process speaks German, as it does when the system opens a window for a German player.
struct German {
  Folder folder;
  // German writes a comma where the C locale has a point, so functions that follow the locale
  // would read \"1.5\" as 1. The locale is made in a folder of its own and need not be installed,
  // only its sources and localedef.
  German() {
    const std::string made = "localedef -i de_DE -f UTF-8 " + (folder.path / "de_DE.UTF-8").string();
    EXPECT_EQ(std::system(made.c_str()), 0);
    ::setenv("LOCPATH", folder.path.c_str(), 1);
    EXPECT_TRUE(std::setlocale(LC_ALL, "de_DE.UTF-8"));
  }
  // The locale is set back first, so that later tests read numbers as usual. The folder, a member,
  // goes only after this.
  ~German() {
    std::setlocale(LC_ALL, "C");
    ::unsetenv("LOCPATH");
  }
};

TEST(Drawings, HaveTheSameNumbersInEveryLanguage) {
  // Must come before the drawing is read, or its numbers would be read in the C locale.
  const German german;
  Folder folder;
  folder.write("a.svg", "<svg data-frames='2'><g data-name='b' transform='translate(1.5,2.5)' opacity='.5' data-poses='1 x=3.5'/>"
                        "<text data-name='c' font-size='12.5' data-box='0 0 9.5 9.5'/></svg>");
  const ClipPtr clip = Drawings(folder.path).make("a", "German");
  const Clip &b = *clip->find("b"), &c = *clip->find("c");
  // Every number here has a fraction that is exact in binary, so they can be compared without a
  // tolerance.
  EXPECT_EQ(std::tuple(b.x, b.y, b.alpha, b.poses.at(0).change.x), std::tuple(1.5, 2.5, .5, 3.5));
  EXPECT_EQ(std::tuple(c.text->style.size, c.text->style.box.w), std::tuple(12.5, 9.5));

  const auto picture = std::make_shared<const Picture>(Picture{"<rect width='10.5' height='10'/>", "test", 9});
  // The first start works out the size and may write it down; the second has a new memory and can
  // read it from the folder. Both ways must give 10.5.
  for (const char* start : {"first", "second"}) {
    Prints program;
    program.keepIn("", folder.path);
    EXPECT_EQ(program.size(motifOf(picture)).w, 10.5) << start;
    // 10.5 * 1.6 is 16.8, which needs 17 pixels. A size that lost its fraction on the way would
    // give 16.
    EXPECT_EQ(program.get(motifOf(picture), times(1.6))->w, 17) << start;
  }
}

// The stage is 800 by 450 and is scaled evenly to fit. At 1920 by 1080 the scale is 2.4, and 960 /
// 2.4 is 400. At 400 by 425 it is .5, the stage is 225 high, and 100 pixels stay free above it.
TEST(WindowShape, HoldsTheWholeStageAndFindsTouches) {
  const struct {
    int width, height;
    Point pixel, onStage;
  } cases[] = {
      {800, 450, {10, 20}, {10, 20}},
      {1920, 1080, {960, 540}, {400, 225}},
      {1000, 450, {100, 0}, {0, 0}},       // room at the sides
      {1000, 450, {50, 0}, {-50, 0}},      // there: off the stage
      {400, 425, {200, 100}, {400, 0}},    // room above and below
  };
  for (const auto& c : cases) {
    const Point p = WindowShape(c.width, c.height).toStage(c.pixel.x, c.pixel.y);
    EXPECT_NEAR(p.x, c.onStage.x, .01) << c.width;
    EXPECT_NEAR(p.y, c.onStage.y, .01) << c.width;
  }
}

// A canvas with its painter.
struct Canvas {
  // The height gives a scale of 1 and the width leaves 50 pixels on either side, so a point at
  // stage x lies in column x + 50.
  static constexpr int width = 900, height = 450;
  std::vector<uint32_t> pixels = std::vector<uint32_t>(width * height);
  Painter painter;
  explicit Canvas(Painter::Manner manner) : painter(manner) { painter.setCanvas(pixels.data(), width, height, width * 4); }
  // Colours are stored without a meaning in the highest byte.
  bool sameAs(const Canvas& o) const {
    // The exclusive or leaves the bits that differ, and the shift drops the highest byte before
    // they are compared with 0.
    return std::equal(pixels.begin(), pixels.end(), o.pixels.begin(), [](uint32_t a, uint32_t b) { return (a ^ b) << 8 == 0; });
  }
};

// A small scene in which things overlap in ways that matter to a painter: a frame with a hole
// around the ball, a pane that can be seen through, and a text. The clips are added in the order
// of their declaration, from back to front.
struct Painting : testing::Test {
  Speakers speakers{"sounds"};
  Drawings drawings{"art"};
  Catalogue catalogue{"text"};
  Stage stage{speakers, drawings, catalogue};

  Clip& add(const std::string& svg, double x, double y) {
    auto clip = std::make_shared<Clip>("clip");
    // The fingerprint comes from the drawing itself, so equal drawings share one identity and
    // different ones do not.
    clip->parts.push_back(std::make_shared<const Picture>(Picture{svg, "test", fingerprint(svg)}));
    clip->x = x, clip->y = y;
    return stage.add(clip);
  }
  Clip& wall = add("<rect width='800' height='450' fill='#345'/>", 0, 0);
  Clip& ball = add("<circle r='30' fill='#e84'/>", 100, 100);
  Clip& frame = add("<path d='M-60-60h120v120h-120zM-50-50v100h100v-100z' fill='#421'/>", 100, 100);  // around the ball
  Clip& pane = add("<rect width='200' height='120' fill='#8cf' fill-opacity='.4'/>", 300, 150);
  Clip& box = add("<rect x='-20' y='-20' width='40' height='40' rx='6' fill='#fd6'/>", 600, 300);
  Clip& clock = add("", 0, 0);

  void SetUp() override {
    clock.text = Text{{.box = {700, 10, 80, 24}, .size = 16}, "", "03:27"};
  }
  // The measure for all these tests: a painter without any past paints the same stage on an empty
  // canvas, and the result must agree in every colour.
  bool rightlyPainted(const Canvas& canvas) {
    Canvas anew(Painter::patient);
    anew.painter.paint(stage);
    return canvas.sameAs(anew);
  }
};

TEST_F(Painting, ChangesNoMoreThanItMust) {
  Canvas canvas(Painter::patient);
  canvas.painter.paint(stage);
  // Nothing has changed since the first painting, so no area may be reported.
  EXPECT_TRUE(canvas.painter.paint(stage).empty());

  clock.write("03:28");  // one digit
  auto changed = canvas.painter.paint(stage);
  ASSERT_EQ(changed.size(), 1u);
  // The box of the clock is 80 wide, yet only its last digit may be touched.
  EXPECT_LT(changed[0].w, 20);

  ball.x += 200, box.y += 10;  // far from each other
  changed = canvas.painter.paint(stage);
  int area = 0;
  for (const SDL_Rect& r : changed) area += r.w * r.h;
  // The ball is 60 across, so its old and new places need two squares of 64 with a small margin.
  // The box is 40 wide and moves by 10, hence 44 * 60. One rectangle around all of it would cover
  // more than ten times as much.
  EXPECT_LT(area, 2 * 64 * 64 + 44 * 60);
  EXPECT_TRUE(rightlyPainted(canvas));
}

// What lies beside the stage shows as far as the window reaches, and nothing is drawn further.
TEST_F(Painting, TheRoomGoesOnToTheWindowsEdge) {
  Canvas canvas(Painter::patient);
  // The rectangle reaches from -125 to 925, further than the 50 units that this canvas shows
  // beside the stage.
  stage.add(add("<rect x='-125' y='-75' width='1050' height='600' fill='#246'/>", 0, 0).shared_from_this(), 1);
  for (int width : {800, Canvas::width}) {  // the window grows
    // The row length stays that of the full canvas while the width is 800, so the same memory
    // serves both sizes. After the change the painter must fill the sides as well.
    canvas.painter.setCanvas(canvas.pixels.data(), width, Canvas::height, Canvas::width * 4);
    canvas.painter.paint(stage);
  }
  const uint32_t corners[] = {canvas.pixels.front(), canvas.pixels[Canvas::width - 1], canvas.pixels.back()};
  for (uint32_t pixel : corners) EXPECT_EQ(pixel & 0xffffff, 0x224466u);

  ball.x = -40;  // half out of the stage, and all of it in the window
  canvas.painter.paint(stage);
  EXPECT_TRUE(rightlyPainted(canvas));
  // Column 15 is stage x -35, inside the ball around -40 and left of the stage. Clipping at the
  // stage's edge would lose it.
  EXPECT_EQ(canvas.pixels[100 * Canvas::width + 15] & 0xffffff, 0xee8844u);
}

TEST_F(Painting, ShowsWhatLiesBehindAHole) {
  Canvas canvas(Painter::patient);
  canvas.painter.paint(stage);
  // The ball leaves the middle of the frame. Column 150 is stage x 100, where it was, and the hole
  // must now show the wall instead of the frame's own area or what was there before.
  ball.x += 200;
  canvas.painter.paint(stage);
  EXPECT_EQ(canvas.pixels[100 * Canvas::width + 150] & 0xffffff, 0x334455u);  // the wall
}

TEST_F(Painting, LooksTheSameAsPaintedAnewWhateverHappens) {
  Canvas canvas(Painter::patient);
  canvas.painter.paint(stage);
  // The steps build on each other and their order matters: the pane is first made large, then
  // fades several times with nothing else moving, and then something moves behind it.
  const std::pair<const char*, std::function<void()>> steps[] = {
      {"move", [&] { ball.x = 350; }},
      {"move on", [&] { ball.x = 360; }},
      {"fade", [&] { pane.alpha = .5; }},
      {"a large thing fades", [&] { pane.scaleX = pane.scaleY = 2; }},
      {"fades on", [&] { pane.alpha = .6; }},  // by now all behind it is one picture
      {"and on", [&] { pane.alpha = .7; }},
      {"something behind it moves too", [&] { ball.y = 200, pane.alpha = .8; }},
      {"hide", [&] { pane.visible = false; }},
      {"show", [&] { pane.visible = true; }},
      {"to the front", [&] { stage.toFront(ball); }},
      {"turn", [&] { box.rotation = 30; }},
      {"mirror", [&] { box.scaleX = -1.2; }},
      {"glow", [&] { box.glow = Glow{}; }},
      {"glow in red", [&] { box.glow = Glow{0xff0000ff, 20}; }},
      {"stop glowing", [&] { box.glow.reset(); }},
      {"shrink to nothing", [&] { box.scaleX = box.scaleY = 0; }},
      {"write in red", [&] { clock.text->style.fill = 0xff0000ff; }},
      {"write", [&] { clock.write("Time is up"); }},
      {"leave", [&] { stage.remove(pane); }},
  };
  for (const auto& [what, step] : steps) {
    const auto before = canvas.pixels;
    step();
    canvas.painter.paint(stage);
    // A step that changed nothing on the canvas would prove nothing, so each must be visible
    // before it is compared.
    EXPECT_NE(canvas.pixels, before) << what;
    EXPECT_TRUE(rightlyPainted(canvas)) << what;
  }
}

// The quick manner may show a growing thing roughly while it moves. Once it rests, the canvas must
// equal what the patient manner paints.
TEST_F(Painting, WhatFliesIsSharpAgainOnceItRests) {
  Canvas canvas(Painter::quick);
  canvas.painter.paint(stage);
  for (int i = 0; i < 10; ++i) {
    // Ten times .3 takes the scale from 1 to 4, a new size in each picture.
    box.scaleX = box.scaleY += .3;
    stage.advance(16);
    canvas.painter.paint(stage);
  }
  EXPECT_TRUE(canvas.painter.restless());
  // Restless means that the painter has more to paint though the stage stands still. It gets real
  // time as well as stage time, 500 rounds of 5 ms at most.
  for (int i = 0; i < 500 && canvas.painter.restless(); ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
    stage.advance(16);
    canvas.painter.paint(stage);
  }
  EXPECT_TRUE(rightlyPainted(canvas));
}

}  // namespace
