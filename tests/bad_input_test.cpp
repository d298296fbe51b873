// Files with mistakes: each is named with its place and what was expected, and all the rest is there.
#include <gtest/gtest.h>

#include "folder.h"
#include "stage/stage.h"

using namespace stage;

namespace {

struct Case {
  std::string written;   // in the file, on its second line
  std::string reported;  // after its name
};

// Returns all that `read` writes to stderr. Googletest captures one stderr at a time, so calls of
// this can't be nested.
std::string told(const std::function<void()>& read) {
  testing::internal::CaptureStderr();
  read();
  return testing::internal::GetCapturedStderr();
}

TEST(BadInput, ADrawingIsNamedAndItsOtherPartsShow) {
  const Case cases[] = {
      {"<g data-name='a'/><g", ":3: Error parsing start element tag"},
      {"<g data-on='a9'/>", ":2: data-on: the clip around it has no `a9`"},
      {"<g data-on='1-99999999999999999999'/>", ""},
      {"<g data-frames='many'/>", ":2: data-frames expects a number from 1, not `many`"},
      {"<g data-labels='a1'/>", ":2: data-labels expects name=frame, not `a1`"},
      {"<g data-poses='1 x=far'/>", ":2: data-poses expects name=number, not `x=far`"},
      {"<g data-frames='9'><g data-poses='1 x=40 y=-9; 4 alpha=.5; 9 x=50 y=9'/></g>",
       ":2: data-poses: 4 leaves out x, which the poses before and after it change"},
      {"<g data-frames='9'><g data-poses='1 x=40 y=-9; 4 rotate=9 y=-5; 9 x=50 y=9'/></g>",
       ":2: data-poses: 4 leaves out x, which the poses before and after it change"},
      {"<g data-touch='1 2'/>", ":2: data-touch expects x y width height, or x y radius"},
      {"<g data-deaf='' transform='scale(2) translate(1,1)'/>", ":2: a clip's transform is translate, rotate, scale, in this order and around its own 0,0"},
      {"<g data-deaf='' transform='translate(-120;0)'/>", ":2: a clip's transform is translate, rotate, scale, in this order and around its own 0,0"},
      {"<g data-deaf='' transform='translate(left)'/>", ":2: a clip's transform is translate, rotate, scale, in this order and around its own 0,0"},
      {"<g><path/><g transform='(-62,-34)'/></g>", ":2: there is no transform `(-62,-34)`"},
      {"<g data-tuch='1 2 3'/>", ":2: there is no attribute `data-tuch`"},
      {"<g data-play='evry 7'/>", ":2: data-play knows loop, once and `every 7`, not `evry 7`"},
      {"<g data-art='nowhere'/>", ":2: data-art: there is no drawing `nowhere`"},
      {"<g data-art='box'/><g data-art='box'/>", ": the drawing holds itself"},
      {"<rect data-name='b'/>", ":2: a clip is a <g> or a <text>, not a <rect>"},
      {"<text data-text='x'/>", ":2: a text of the game needs data-box: x y width height"},
  };
  for (const Case& c : cases) {
    Folder folder;
    // The name box.svg matters: the case with `data-art='box'` refers to this very file. It does
    // so twice and is still reported once, as the whole output is compared.
    folder.write("box.svg", "<svg xmlns='http://www.w3.org/2000/svg'><g data-name='lid'/>\n" + c.written + "\n</svg>");
    Drawings drawings(folder.path);
    ClipPtr box;
    const std::string file = folder.path / "box.svg";
    EXPECT_EQ(told([&] { box = drawings.make("box", "English"); }), c.reported.empty() ? "" : file + c.reported + "\n") << c.written;
    // Whatever the mistake was, the clip on the first line must be there.
    EXPECT_TRUE(box->find("lid")) << c.written;
  }
}

// The mistake stands between two good lines, and both must still be read. The last case has no bad
// line but lacks a key: asking for `window` gives back the key itself, and the message has no line
// number.
TEST(BadInput, ACatalogueIsNamedAndItsOtherTextsCount) {
  const Case cases[] = {
      {"door", ":2: expected `key = text`"},
      {"= shut", ":2: expected `key = text`"},
      {"lid = again", ":2: `lid` stands here a second time"},
      {"door = \xff\xfe", ":2: expected letters in UTF-8"},
      {"door = shut", ": expected `window = text`"},
  };
  for (const Case& c : cases) {
    Folder folder;
    folder.write("English.txt", "lid = Lid\n" + c.written + "\nlast = Last\n");
    // Made outside `told`, so the messages have to come when a text is asked for, not from the
    // constructor.
    Catalogue catalogue(folder.path);
    const std::string said = told([&] {
      EXPECT_EQ(catalogue.text("English", "lid"), "Lid");
      EXPECT_EQ(catalogue.text("English", "last"), "Last");
      if (c.written == "door = shut") { EXPECT_EQ(catalogue.text("English", "window"), "window"); }
    });
    EXPECT_EQ(said, (folder.path / "English.txt").string() + c.reported + "\n");
  }
}

TEST(BadInput, WhatIsMissingIsNamed) {
  Folder folder;
  const std::string around = folder.path;
  Speakers speakers(around);
  Drawings drawings(around);
  Catalogue catalogue(around);
  EXPECT_EQ(told([&] { speakers.play("bell", false, 1); }), around + "/bell.wav: sound is missing\n");
  // 3000 letters are more than a file name may have, so opening fails for another reason than
  // absence. It must be reported in the same way.
  for (const std::string& name : {std::string("box"), std::string(3000, 'x')})  // no file has such a name
    EXPECT_EQ(told([&] { drawings.make(name, "English"); }), around + "/" + name + ".svg: drawing is missing\n");
  // Asking for a whole language that has no file must name that file too.
  EXPECT_EQ(told([&] { catalogue.all("Greek"); }), around + "/Greek.txt: catalogue is missing\n");
}

}  // namespace
