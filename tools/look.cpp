// Draws any drawing into a PNG file, as the game would show it.
#include <cmath>
#include <cstdio>
#include <fstream>
#include <functional>
#include <pugixml.hpp>
#include <regex>
#include <set>
#include <sstream>

#include "stage/home.h"
#include "stage/report.h"
#include "stage/window.h"

namespace {

using namespace stage;

const char* const help =
    "usage: look DRAWING [CLIP=LABEL_OR_FRAME ...] [OPTION ...] OUT.png\n"
    "  look level15/main1 puz5=a3 out.png      a room with one of its clips at another label\n"
    "  look level15/puz3 =a2 out.png           a drawing at a label of its own\n"
    "CLIP is a clip's name, or a path like puz3.n4. CLIP=hidden and CLIP=shown work too.\n"
    "  --language NAME   English, Arabic, ... Hindi\n"
    "  --window 1170x540 as a window of this size shows it; without it 800 x 450\n"
    "  --touch           outlines what takes touches, with names and sizes\n"
    "  --at X,Y,S        where the drawing's 0,0 stands, and at which scale. Rooms stand at 0,0,1; what is drawn\n"
    "                    around its 0,0 is put in the middle, as large as a close-up\n";

// Returns the exit code for wrong usage, so that main can end with `return fail(...)`.
int fail(const std::string& why) {
  std::fprintf(stderr, "look: %s; `look --help` tells more\n", why.c_str());
  return 2;
}

// Rooms are drawn from 0,0 on, all else around it.
Place usualPlace(const std::string& drawing) {
  pugi::xml_document file;
  file.load_file(("art/" + drawing + ".svg").c_str());
  std::istringstream view(file.child("svg").attribute("viewBox").value());
  double x = 0, y = 0, w = 0, h = 0;
  view >> x >> y >> w >> h;
  // A viewBox that begins at 0,0 marks a room. A file that can't be read or has no viewBox leaves
  // w and h at 0 and also gets the plain place.
  if (w <= 0 || h <= 0 || (x == 0 && y == 0)) return {};
  // The smaller ratio lets the whole box fit into 560 x 330: a box of 100 x 100 gets min(5.6, 3.3)
  // = 3.3. The next line puts the middle of the box, not its 0,0, in the middle of the stage.
  double scale = std::min(560 / w, 330 / h);
  return {Stage::width / 2 - scale * (x + w / 2), Stage::height / 2 - scale * (y + h / 2), 0, scale, scale};
}

// Mistakes that a browser forgives or shows differently.
void check(const std::string& drawing) {
  const std::string file = "art/" + drawing + ".svg";
  std::ifstream in(file);
  std::vector<std::string> lines;
  for (std::string line; std::getline(in, line);) lines.push_back(line);
  std::set<std::string> ids;
  // The blank before `id` keeps attributes like data-id out. The second pattern finds `sky` in
  // both url(#sky) and href="#sky", and in xlink:href too.
  const std::regex id("\\sid=\"([^\"]+)\""), use("(?:url\\(#|href=\"#)([^)\"]+)");
  auto each = [](const std::string& line, const std::regex& what, auto act) {
    for (std::sregex_iterator i(line.begin(), line.end(), what), end; i != end; ++i) act((*i)[1].str());
  };
  // All ids are gathered before any use is looked at, since a drawing may refer to something that
  // stands further down.
  for (size_t i = 0; i < lines.size(); ++i)
    each(lines[i], id, [&](const std::string& name) {
      if (!ids.insert(name).second) report(file + ":" + std::to_string(i + 1), "the id `" + name + "` stands here a second time");
    });
  for (size_t i = 0; i < lines.size(); ++i) {
    const std::string where = file + ":" + std::to_string(i + 1);
    each(lines[i], use, [&](const std::string& name) {
      if (!ids.count(name)) report(where, "there is no `" + name + "` in this drawing");
    });
    if (lines[i].find("feDropShadow") != std::string::npos) report(where, "feDropShadow draws nothing: blur, offset and merge instead");
  }
}

// An empty name, as in `=a2`, means the drawing itself. The value is tried as hidden or shown,
// then as a label, then as a frame number, so a label `3` wins over frame 3. What fits nothing is
// reported and the picture is drawn all the same.
void setClip(Clip& root, const std::string& word) {
  const auto equals = word.find('=');
  const std::string name = word.substr(0, equals), value = word.substr(equals + 1);
  Clip* clip = name.empty() ? &root : root.find(name);
  if (!clip) report("look", "there is no clip `" + name + "`");
  else if (value == "hidden" || value == "shown") clip->visible = value == "shown";
  else if (clip->frameOf(value)) clip->rewindTo(clip->frameOf(value));
  else if (int frame = std::atoi(value.c_str()); frame >= 1 && frame <= clip->frames()) clip->rewindTo(frame);
  else report("look", "`" + name + "` has no frame `" + value + "`");
}

std::shared_ptr<const Picture> picture(const std::string& svg) {
  return std::make_shared<const Picture>(Picture{svg, "look", fingerprint(svg)});
}

// One frame and one line of text for every clip that takes touches.
ClipPtr touchAreas(const Clip& root) {
  std::ostringstream svg;
  std::function<void(const Clip&)> add = [&](const Clip& clip) {
    // Leaves before the children are visited, so nothing inside a hidden clip is outlined.
    if (!clip.shown()) return;
    if (clip.touch) {
      Matrix m = clip.onStage();
      Box all = m * *clip.touch;
      // The lengths of the sides as they stand on the stage. Unlike the width and height of `all`,
      // they don't grow when a clip is turned: 40 x 20 stays 40 x 20 at any angle.
      double w = clip.touch->w * std::hypot(m.a, m.b), h = clip.touch->h * std::hypot(m.c, m.d);
      // The shorter side decides: 40 x 100 is orange. The limits lie a little under 32 and 44, so
      // that rounding in the matrices doesn't push a side of just that size into the worse colour.
      const char* colour = std::min(w, h) < 31.9 ? "#ff4040" : std::min(w, h) < 43.9 ? "#ffb020" : "#40ff80";
      // The rectangle is drawn in the clip's own coordinates under its matrix, so it turns and
      // leans with the clip. The text stands outside that group and stays upright and equally
      // large.
      svg << "<g transform='matrix(" << m.a << " " << m.b << " " << m.c << " " << m.d << " " << m.x << " " << m.y << ")'><rect x='"
          << clip.touch->x << "' y='" << clip.touch->y << "' width='" << clip.touch->w << "' height='" << clip.touch->h << "'";
      if (clip.touchRadius) svg << " rx='" << *clip.touchRadius << "'";
      svg << " fill='" << colour << "' fill-opacity='.12' stroke='" << colour << "' vector-effect='non-scaling-stroke'/></g><text x='"
          << std::max(2.0, all.x + 2) << "' y='" << std::max(9.0, all.y + 9) << "' font-family='Noto Sans' font-size='8' stroke='#000' "
          << "stroke-width='2' paint-order='stroke' fill='#fff'>" << (clip.name.empty() ? "-" : clip.name) << " " << std::lround(w) << "x" << std::lround(h) << "</text>";
    }
    for (const ClipPtr& child : clip.children()) add(*child);
  };
  add(root);
  auto areas = std::make_shared<Clip>("areas");
  if (!svg.str().empty()) areas->parts.push_back(picture(svg.str()));
  return areas;
}

}  // namespace

int main(int count, char** words) {
  // Without arguments the help goes to stderr with code 2; when asked for with --help it goes to
  // stdout with 0.
  if (count == 1) return std::fprintf(stderr, "%s", help), 2;
  std::string drawing, out, language = "English";
  std::vector<std::string> changes;
  Window::Options window{.width = 800, .height = 450};
  bool touch = false;
  std::optional<Place> place;
  for (int i = 1; i < count; ++i) {
    const std::string word = words[i], next = i + 1 < count ? words[i + 1] : "";
    if (word == "--help") return std::printf("%s", help), 0;
    if (word == "--touch") touch = true;
    else if (word == "--language") language = next, ++i;
    else if (word == "--window") {
      if (!window.setSize(next)) return fail("--window takes a size like 1170x540");
      ++i;
    }
    else if (word == "--at") {
      double x, y, s = 1;
      // Two numbers are enough: `--at 100,50` leaves the scale at 1.
      if (std::sscanf(next.c_str(), "%lf,%lf,%lf", &x, &y, &s) < 2) return fail("--at takes X,Y,S");
      place = Place{x, y, 0, s, s}, ++i;
    } else if (word.starts_with("--")) return fail("unknown option " + word);
    else if (drawing.empty()) drawing = word;
    else if (word.ends_with(".png")) out = word;
    else if (word.find('=') != word.npos) changes.push_back(word);
    else return fail("expected CLIP=LABEL, not " + word);
  }
  if (drawing.empty() || out.empty()) return fail("expected a drawing and OUT.png");
  if (!languageNumber(language)) return fail("unknown language " + language);
  // OUT is meant from where the program was started. Entering the game's folder has to come before
  // anything that opens `art` or `text` by its relative path.
  out = enterTheGamesFolder() / out;
  // Lets a file's path stand for the drawing: art/level15/puz3.svg becomes level15/puz3.
  if (drawing.starts_with("art/")) drawing = drawing.substr(4);
  if (drawing.ends_with(".svg")) drawing.resize(drawing.size() - 4);

  Speakers speakers("sounds");
  Drawings drawings("art");
  Catalogue catalogue("text");
  Stage stage(speakers, drawings, catalogue);
  stage.language = language;
  const Place at = place ? *place : usualPlace(drawing);
  // A drawing moved away from 0,0 gets a plain grey ground. It is added first, so that it lies
  // behind the drawing.
  if (at.x || at.y) stage.add(std::make_shared<Clip>()).parts.push_back(picture("<rect width='800' height='450' fill='#39424a'/>"));
  Clip& clip = stage.add(stage.make(drawing));
  check(drawing);
  // One scale serves both directions; the places made in this program have scaleX and scaleY
  // alike.
  clip.x = at.x, clip.y = at.y, clip.scaleX = clip.scaleY = at.scaleX;
  for (const std::string& change : changes) setClip(clip, change);
  // Comes after the place and the changes are set, since the outlines are worked out once from the
  // clips as they stand now. Added last, they lie on top.
  if (touch) stage.add(touchAreas(clip));
  if (!shot(stage, out, window.width, window.height)) return std::fprintf(stderr, "look: can't write %s\n", out.c_str()), 1;
  // Code 1 even though the picture was written, if a check or a CLIP= change had something to
  // report.
  return reports() > 0;
}
