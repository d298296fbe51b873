/*
 * Turns SVG files into trees of blueprints and builds fresh clips from them. Reader parses one
 * file: elements with data- attributes, and groups that hold such elements, become nested
 * blueprints, while the plain elements between them are gathered into pictures. Drawings::read
 * keeps the result by name, so later clips come from memory. Drawings::make walks the tree,
 * follows art into other drawings and leaves out parts that could never come into sight. A mistake
 * is reported and the reading goes on.
 */
#include "stage/drawings.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <functional>
#include <pugixml.hpp>
#include <set>
#include <sstream>
#include <utility>

#include "stage/languages.h"
#include "stage/numbers.h"
#include "stage/prints.h"
#include "stage/report.h"

namespace stage {

// What a clip is made of, read once from its drawing.
struct Drawings::Blueprint {
  std::string name, art;  // art: another drawing that stands here
  Place place;
  std::vector<Clip::Label> labels;
  int frames = 1, standsOn = 1;
  bool plays = false, once = false, hidden = false, deaf = false;
  int every = 0;       // seconds
  std::string answer;  // a sound
  std::optional<Box> touch;
  std::optional<double> radius;
  // These frame numbers, like those in poses, belong to the nearest clip around that has frames,
  // or else to the drawing itself. An empty list means that it shows on all of them.
  std::vector<Frames> showsOn;
  std::vector<Pose> poses;
  Ease ease = Ease::inOut;
  std::optional<Text> text;
  // In the order of the file. Drawings::make tells the two kinds apart by their index in the
  // variant, so the order of the types matters.
  std::vector<std::variant<std::unique_ptr<Blueprint>, std::shared_ptr<const Picture>>> parts;

  bool hasFrames() const { return frames > 1 || !labels.empty(); }
};

namespace {

using Blueprint = Drawings::Blueprint;
using pugi::xml_node;

// Raw format adds no indentation, which could show up as blanks in a text. definitionsFor relies
// on pugixml writing attribute values in double quotes.
std::string written(const xml_node& node) {
  std::ostringstream out;
  node.print(out, "", pugi::format_raw);
  return out.str();
}

// Reads one file.
class Reader {
 public:
  Reader(std::string file, std::string text, std::function<bool(const std::string&)> exists)
      : file(std::move(file)), source(std::move(text)), exists(std::move(exists)) {}

  std::unique_ptr<Blueprint> read() {
    auto drawing = std::make_unique<Blueprint>();
    // A blank that is all an element holds, as in a tspan around one space, is kept; pugixml drops
    // it by default.
    auto result = document.load_string(source.c_str(), pugi::parse_default | pugi::parse_ws_pcdata_single);
    // After a parse error the document still holds what was read before it, so the work goes on
    // with that.
    if (!result) complain(result.offset, result.description());
    xml_node svg = document.child("svg");
    if (!svg) {
      complain(0, "expected an <svg>");
      return drawing;
    }
    // Gathered before the parts are read, for a picture may use a definition that comes later in
    // the file.
    for (xml_node defs : svg.children("defs"))
      for (xml_node def : defs.children()) definitions.push_back(def);
    for (xml_node style : svg.children("style")) definitions.push_back(style);
    // Must come before readParts: the parts inside look up the labels and frames of the drawing.
    readOwn(svg, *drawing);
    readParts(svg, *drawing, *drawing, "");
    return drawing;
  }

 private:
  void complain(ptrdiff_t offset, const std::string& what) {
    auto end = source.begin() + std::clamp<ptrdiff_t>(offset, 0, ptrdiff_t(source.size()));
    report(file + ":" + std::to_string(1 + std::count(source.begin(), end, '\n')), what);
  }
  void complain(const xml_node& node, const std::string& what) { complain(node.offset_debug(), what); }

  static bool isClip(const xml_node& node) {
    return std::any_of(node.attributes_begin(), node.attributes_end(),
                       [](auto& a) { return std::string_view(a.name()).starts_with("data-"); });
  }
  static bool holdsClips(const xml_node& node) {
    // Looks at all depths, so a plain group around a clip is opened up too instead of being
    // written into a picture.
    return std::any_of(node.begin(), node.end(), [](const xml_node& child) { return isClip(child) || holdsClips(child); });
  }

  std::vector<double> numbers(const xml_node& node, const char* attribute) {
    std::istringstream in(node.attribute(attribute).value());
    std::vector<double> all;
    for (double d; in >> d;) all.push_back(d);
    // Reading stops at the first thing that is no number. If that isn't the end, as in "1 2 x", it
    // is reported, and 1 and 2 are still returned.
    if (!in.eof()) complain(node, std::string(attribute) + " expects numbers, not `" + node.attribute(attribute).value() + "`");
    return all;
  }

  struct Step {
    std::string what;  // translate, rotate ...
    std::vector<double> by;
  };
  // None if it isn't written like translate(4,-9) rotate(30).
  static std::optional<std::vector<Step>> steps(const xml_node& node) {
    std::string transform = node.attribute("transform").value();
    // Commas and blanks both separate numbers. translate(4,-9) rotate(30) gives two steps, with 4
    // and -9 and with 30. An empty transform gives an empty list, not none.
    std::replace(transform.begin(), transform.end(), ',', ' ');
    std::istringstream in(transform);
    std::vector<Step> all;
    for (Step step; std::getline(in >> std::ws, step.what, '('); all.push_back(std::exchange(step, {}))) {
      for (double by; in >> by;) step.by.push_back(by);
      // The loop over the numbers ends by failing, so the stream must be cleared before the
      // closing bracket can be read.
      in.clear();
      if (step.by.empty() || in.get() != ')') return {};
    }
    return all;
  }

  void readPlace(const xml_node& node, Place& place) {
    const auto all = steps(node);
    bool right = all.has_value();
    int last = 0;  // translate, rotate, scale: in this order
    for (const auto& [what, by] : all.value_or(std::vector<Step>())) {
      const int now = what == "translate" ? 1 : what == "rotate" ? 2 : what == "scale" ? 3 : 0;
      // Each step needs a higher number than the one before, which rules out repeats and a wrong
      // order: after rotate (2), translate (1) fails. An unknown name is 0 and fails too. A rotate
      // takes one number, as SVG reads two more as a centre to turn around.
      right = right && now > last && by.size() <= (now == 2 ? 1 : 2);
      last = now;
      if (now == 1) place.x = by.front(), place.y = by.size() > 1 ? by[1] : 0;
      if (now == 2) place.rotation = by.front();
      if (now == 3) place.scaleX = by.front(), place.scaleY = by.back();
    }
    if (!right) complain(node, "a clip's transform is translate, rotate, scale, in this order and around its own 0,0");
    place.alpha = numberIn(node.attribute("opacity").value()).value_or(1);
  }

  // What isn't understood would be passed over in silence, and the thing drawn elsewhere.
  void expectSteps(const xml_node& picture) {
    // Only the names are checked, not their order, for a picture's transform is handed on as
    // written.
    static const std::set<std::string> known = {"translate", "rotate", "scale", "matrix", "skewX", "skewY"};
    const auto all = steps(picture);
    if (!all || std::any_of(all->begin(), all->end(), [](const Step& step) { return !known.count(step.what); }))
      complain(picture, "there is no transform `" + std::string(picture.attribute("transform").value()) + "`");
    for (const xml_node& inner : picture.children()) expectSteps(inner);
  }

  int frameOf(const std::string& word, const Blueprint& timeline) const {
    // Labels come first, so a label called 12 wins over frame 12. The answer 0 means that nothing
    // fits.
    for (const Clip::Label& l : timeline.labels)
      if (l.name == word) return l.frame;
    // At most six digits reach atoi, so a long row of them can't overflow: 1234567 is taken as
    // 123456.
    return !word.empty() && std::all_of(word.begin(), word.end(), ::isdigit) ? std::atoi(word.substr(0, 6).c_str()) : 0;
  }

  // A number of frames, or one of them.
  int frames(const xml_node& node, const char* attribute) {
    const auto found = node.attribute(attribute);
    const int frame = found ? frameOf(found.value(), {}) : 1;
    if (frame < 1) complain(node, std::string(attribute) + " expects a number from 1, not `" + found.value() + "`");
    return std::max(frame, 1);
  }

  // "a2" stands for all frames from the label up to the next one.
  void readShowsOn(const xml_node& node, Blueprint& clip, const Blueprint& timeline) {
    std::istringstream in(node.attribute("data-on").value());
    for (std::string word; in >> word;) {
      // 3-5 gives the frames 3 to 5, and either side may be a label. The search begins at the
      // second character, so the first half is never empty.
      auto dash = word.find('-', 1);
      int first = frameOf(word.substr(0, dash), timeline);
      int last = dash == word.npos ? first : frameOf(word.substr(dash + 1), timeline);
      if (!first || !last) {
        complain(node, "data-on: the clip around it has no `" + word + "`");
        continue;
      }
      // A label alone runs to just before the next later one, or to the last frame: with a=1, b=5
      // and nine frames, a gives 1 to 4 and b gives 5 to 9. Labels on the same frame don't shorten
      // each other.
      if (dash == word.npos && !std::isdigit(word[0])) {
        last = timeline.frames;
        for (const Clip::Label& l : timeline.labels)
          if (l.frame > first) last = std::min(last, l.frame - 1);
      }
      clip.showsOn.push_back({first, last});
    }
  }

  void readPoses(const xml_node& node, Blueprint& clip, const Blueprint& timeline) {
    std::set<std::pair<int, std::string>> said;  // what each pose names, by its frame
    std::istringstream all(node.attribute("data-poses").value());
    for (std::string one; std::getline(all, one, ';');) {
      std::istringstream in(one);
      std::string when, change;
      if (!(in >> when)) continue;
      Pose pose{frameOf(when, timeline), {}};
      if (!pose.frame) complain(node, "data-poses: the clip around it has no `" + when + "`");
      while (in >> change) {
        auto equals = change.find('=');
        std::string what = change.substr(0, equals);
        const auto found = equals == change.npos ? std::nullopt : numberIn(change.substr(equals + 1));
        const double value = found.value_or(0);
        Place& p = pose.change;
        // Noted before the number is checked, so a mistyped value isn't also reported as left out.
        // sx counts as scale, since expectNoDetour judges the scale by scaleX.
        said.insert({pose.frame, what == "sx" ? "scale" : what});
        if (!found) complain(node, "data-poses expects name=number, not `" + change + "`");
        else if (what == "x") p.x = value;
        else if (what == "y") p.y = value;
        else if (what == "rotate") p.rotation = value;
        else if (what == "scale") p.scaleX = p.scaleY = value;
        else if (what == "sx") p.scaleX = value;
        else if (what == "sy") p.scaleY = value;
        else if (what == "alpha") p.alpha = value;
        else complain(node, "data-poses knows x y rotate scale sx sy alpha, not `" + what + "`");
      }
      if (pose.frame) clip.poses.push_back(pose);
    }
    std::stable_sort(clip.poses.begin(), clip.poses.end(), [](auto& a, auto& b) { return a.frame < b.frame; });
    // The first and last pose lack a neighbour on one side and aren't checked. The condition is i
    // + 1 < size() because size() - 1 would wrap around for an empty list.
    for (size_t i = 1; i + 1 < clip.poses.size(); ++i) expectNoDetour(node, clip.poses[i - 1].change, clip.poses[i], clip.poses[i + 1].change, said);
    std::string ease = node.attribute("data-ease").value();
    if (ease == "linear") clip.ease = Ease::linear;
    else if (ease == "out") clip.ease = Ease::out;
    else if (!ease.empty() && ease != "inOut") complain(node, "data-ease knows linear, out and inOut, not `" + ease + "`");
  }

  // What a pose leaves out is as drawn. Between two that agree about it, the thing would go there and come back.
  void expectNoDetour(const xml_node& node, const Place& before, const Pose& pose, const Place& after, const std::set<std::pair<int, std::string>>& said) {
    static constexpr std::pair<const char*, double Place::*> all[] = {
        {"x", &Place::x}, {"y", &Place::y}, {"rotate", &Place::rotation}, {"scale", &Place::scaleX}};
    // The product is positive when both neighbours lie on the same side of the drawn value. If x
    // is drawn at 0, 40 before and 60 after are reported; -40 and 60 are not, since 0 lies on the
    // way between them.
    for (auto [name, value] : all)
      if (const double drawn = Place().*value; !said.count({pose.frame, name}) && (before.*value - drawn) * (after.*value - drawn) > 0)
        complain(node, "data-poses: " + std::to_string(pose.frame) + " leaves out " + name + ", which the poses before and after it change");
  }

  void expectKnown(const xml_node& node) {
    // The names without their data- in front. A new attribute must be added here too, or its use
    // is reported.
    static const std::set<std::string_view> known = {"name", "art",  "labels",  "frames", "frame",  "on",   "poses", "ease",
                                                     "play", "answers", "touch", "hidden", "deaf", "text", "box"};
    for (auto attribute : node.attributes()) {
      const std::string_view name = attribute.name();
      if (name.starts_with("data-") && !known.count(name.substr(5))) complain(node, "there is no attribute `" + std::string(name) + "`");
    }
  }

  // What an element says of itself, not of the clip around it.
  void readOwn(const xml_node& node, Blueprint& clip) {
    expectKnown(node);
    std::istringstream labels(node.attribute("data-labels").value());
    for (std::string word; labels >> word;) {
      auto equals = word.find('=');
      int frame = equals == word.npos ? 0 : std::atoi(word.c_str() + equals + 1);
      if (frame < 1) complain(node, "data-labels expects name=frame, not `" + word + "`");
      else clip.labels.push_back({word.substr(0, equals), frame});
      clip.frames = std::max(clip.frames, frame);
    }
    // data-frames can lengthen the clip but not cut off a label: with labels up to 5, 9 gives nine
    // frames and 3 still gives five.
    clip.frames = std::max(clip.frames, frames(node, "data-frames"));
    clip.standsOn = frames(node, "data-frame");
    std::string play = node.attribute("data-play").value();
    if (play.starts_with("every ")) clip.every = std::atoi(play.c_str() + 6);
    if (!play.empty() && play != "loop" && play != "once" && clip.every < 1)
      complain(node, "data-play knows loop, once and `every 7`, not `" + play + "`");
    clip.answer = node.attribute("data-answers").value();
    clip.plays = !play.empty() && !clip.every;
    clip.once = play == "once" || clip.every || !clip.answer.empty();
    // What counts is that the attribute is there, not its value: data-hidden="false" hides as
    // well.
    clip.hidden = node.attribute("data-hidden");
    clip.deaf = node.attribute("data-deaf");
    if (node.attribute("data-touch")) {
      // Four numbers are a box. Three are a circle, kept as the square around it and the radius:
      // 10 20 5 gives a box at 5, 15 that is 10 wide and 10 high, with radius 5.
      auto area = numbers(node, "data-touch");
      if (area.size() == 4) clip.touch = Box{area[0], area[1], area[2], area[3]};
      else if (area.size() == 3) clip.touch = Box{area[0] - area[2], area[1] - area[2], 2 * area[2], 2 * area[2]}, clip.radius = area[2];
      else complain(node, "data-touch expects x y width height, or x y radius");
    }
  }

  // ---------------------------------------------------------------- text

  static std::string inherited(xml_node node, const char* attribute) {
    // The nearest element that has the attribute decides, beginning with the node itself. A text
    // is taken out of its groups, so they can't hand on colour or font by themselves.
    for (; node; node = node.parent())
      if (auto a = node.attribute(attribute)) return a.value();
    return "";
  }

  uint32_t colour(const xml_node& node, const char* attribute, uint32_t otherwise) {
    std::string value = inherited(node, attribute), digits;
    if (value.empty() || value == "none") return otherwise;
    if (value == "white") value = "#fff";
    if (value == "black") value = "#000";
    // #f80 is short for #ff8800, so the digits are doubled.
    if (value.size() == 4)
      for (int i = 1; i < 4; ++i) digits += {value[i], value[i]};
    else digits = value.substr(1);
    // Checked in full before stoul, which throws on text that is no number.
    if (value[0] != '#' || digits.size() != 6 || digits.find_first_not_of("0123456789abcdefABCDEF") != digits.npos) {
      complain(node, std::string(attribute) + " of a text expects #rrggbb, not `" + value + "`");
      return otherwise;
    }
    const double alpha = numberIn(inherited(node, (std::string(attribute) + "-opacity").c_str())).value_or(1);
    // Red, green, blue and alpha from the highest byte down: #ff8800 with an opacity of .5 becomes
    // ff880080, as 127.5 is rounded to 128.
    return uint32_t(std::stoul(digits, nullptr, 16)) << 8 | uint32_t(std::lround(alpha * 255));
  }

  void readText(const xml_node& node, Blueprint& clip) {
    Text text;
    text.key = node.attribute("data-text").value();
    if (text.key.empty()) text.written = node.text().get();
    auto box = numbers(node, "data-box");
    if (box.size() == 4) text.style.box = {box[0], box[1], box[2], box[3]};
    else complain(node, "a text of the game needs data-box: x y width height");
    text.style.size = numberIn(inherited(node, "font-size")).value_or(text.style.size);
    std::string weight = inherited(node, "font-weight"), anchor = inherited(node, "text-anchor");
    text.style.weight = weight == "bold" ? 700 : weight.empty() || weight == "normal" ? 400 : std::atoi(weight.c_str());
    text.style.align = anchor == "end" ? 1 : anchor == "middle" ? .5 : 0;
    text.style.fill = colour(node, "fill", 0x000000ff);
    text.style.outline = colour(node, "stroke", 0);
    // An outline of 0 means that there is none, so the width is left alone. Without stroke-width
    // it is 1, as in SVG.
    if (text.style.outline) text.style.outlineWidth = numberIn(inherited(node, "stroke-width")).value_or(1);
    clip.text = text;
  }

  // ---------------------------------------------------------------- pictures

  // The definitions that a piece of a drawing uses, and those that these use.
  std::string definitionsFor(const std::string& art) {
    // The set of indexes keeps the definitions in order and takes each one once, so two that use
    // each other can't keep the loop going for ever.
    std::set<size_t> used;
    std::vector<std::string> look{art};
    while (!look.empty()) {
      std::string text = std::move(look.back());
      look.pop_back();
      for (size_t i = 0; i < definitions.size(); ++i) {
        std::string id = definitions[i].attribute("id").value();
        // A style is taken along in any case, as its rules aren't matched to elements here. The
        // character after an id is compared too, the bracket of url(#a) or the quote of href="#a",
        // so that a doesn't also find a1.
        bool needed = std::string_view(definitions[i].name()) == "style" ||
                      (!id.empty() && (text.find("#" + id + ")") != text.npos || text.find("#" + id + "\"") != text.npos));
        if (needed && used.insert(i).second) look.push_back(written(definitions[i]));
      }
    }
    std::string all;
    for (size_t i : used) all += written(definitions[i]);
    return all.empty() ? all : "<defs>" + all + "</defs>";
  }

  // Groups around clips dissolve; what they say of colour and line stays with the pictures inside.
  std::string styled(const xml_node& group, const std::string& style) {
    // A group's transform and opacity are left out because readPlace gives them to its clip; kept
    // here too, they would work twice. The result holds opening tags only, which addPicture
    // closes.
    std::string own;
    for (auto a : group.attributes()) {
      std::string_view name = a.name();
      if (name.starts_with("data-") || name.starts_with("xmlns") || name == "transform" || name == "id" || name == "opacity" ||
          name == "viewBox" || name == "width" || name == "height" || name == "version")
        continue;
      // Such an effect is for the group as a whole, but the group is cut into several pictures,
      // and each would get it separately.
      if (name == "filter" || name == "mask" || name == "clip-path") complain(group, std::string(name) + " doesn't work on a group with clips inside");
      else own += " " + std::string(name) + "=\"" + a.value() + "\"";
    }
    return own.empty() ? style : style + "<g" + own + ">";
  }

  void addPicture(Blueprint& clip, std::string& run, const std::string& style) {
    // Nothing was gathered, for instance between two clips in a row, so there is no picture to
    // make.
    if (run.find('<') != run.npos) {
      std::string closing;
      for (size_t at = 0; (at = style.find("<g", at)) != style.npos; ++at) closing += "</g>";
      // The style is searched as well, since a group's fill may name a gradient.
      std::string svg = definitionsFor(run + style) + style + run + closing;
      clip.parts.push_back(std::make_shared<const Picture>(Picture{svg, file, fingerprint(svg)}));
    }
    run.clear();
  }

  void readParts(const xml_node& around, Blueprint& clip, const Blueprint& timeline, const std::string& outerStyle) {
    std::string style = styled(around, outerStyle), run;
    for (const xml_node& node : around.children()) {
      std::string_view kind = node.name();
      if (node.type() != pugi::node_element || kind == "defs" || kind == "style" || kind == "title" || kind == "desc" || kind == "metadata") continue;
      if (!isClip(node) && !holdsClips(node)) {
        expectSteps(node);
        run += written(node);
        continue;
      }
      // What was gathered so far comes before this clip in the file, so it must be added first to
      // keep the order.
      addPicture(clip, run, style);
      auto inner = std::make_unique<Blueprint>();
      inner->name = node.attribute("data-name").value();
      inner->art = node.attribute("data-art").value();
      // The name is emptied along with the report, so that make doesn't try to open it and the
      // rest of the clip still shows.
      if (!inner->art.empty() && !exists(inner->art)) complain(node, "data-art: there is no drawing `" + std::exchange(inner->art, "") + "`");
      readPlace(node, inner->place);
      readOwn(node, *inner);
      // Both calls get the timeline around the clip, not the frames that readOwn has just given
      // it.
      readShowsOn(node, *inner, timeline);
      readPoses(node, *inner, timeline);
      // A group with frames becomes the timeline for its content; one without passes on the outer
      // one.
      if (kind == "text") readText(node, *inner);
      else if (kind == "g") readParts(node, *inner, inner->hasFrames() ? *inner : timeline, style);
      else complain(node, "a clip is a <g> or a <text>, not a <" + std::string(kind) + ">");
      clip.parts.push_back(std::move(inner));
    }
    addPicture(clip, run, style);
  }

  // The source is kept because complain counts the line breaks in it.
  std::string file, source;
  std::function<bool(const std::string&)> exists;  // a drawing of this name
  pugi::xml_document document;
  // Handles into the document, not copies, so they are good only as long as it lives.
  std::vector<xml_node> definitions;
};

void dress(Clip& clip, const Blueprint& print) {
  // A clip with art is dressed twice: first by the other drawing, then by the element that places
  // it. The element has the last word, but where it says nothing, the drawing's name, sound and
  // frames stay.
  if (!print.name.empty()) clip.name = print.name;
  if (print.hasFrames()) clip.labels = print.labels, clip.total = print.frames;
  // Comes after the frames are set, since it goes to one of them. Frame 1 looks the same as no
  // data-frame and changes nothing.
  if (print.standsOn > 1) clip.rewindTo(print.standsOn);
  if (print.plays) clip.play();
  clip.playsOnce = clip.playsOnce || print.once;
  // It starts half rested, in whole seconds: every 7 begins with 3.
  if (print.every) clip.every = print.every, clip.rested = print.every / 2;
  if (!print.answer.empty()) clip.answer = print.answer;
  // Both are set together, so that a box doesn't keep the radius of an earlier circle.
  if (print.touch) clip.touch = print.touch, clip.touchRadius = print.radius;
  // Hidden in either place is enough; the element can't undo what its drawing says. The same goes
  // for deaf.
  clip.visible = clip.visible && !print.hidden;
  clip.deaf = clip.deaf || print.deaf;
}

void stand(Clip& clip, const Blueprint& print) {
  // Unlike dress, this takes from the placing element alone. The outermost clip of a drawing isn't
  // placed at all.
  const Place& p = print.place;
  clip.x = p.x, clip.y = p.y, clip.rotation = p.rotation, clip.scaleX = p.scaleX, clip.scaleY = p.scaleY, clip.alpha = p.alpha;
  clip.showsOn = print.showsOn;
  clip.poses = print.poses;
  clip.poseEase = print.ease;
}

}  // namespace

Drawings::Drawings(std::string folder, std::string alsoFrom) : folder(std::move(folder)), alsoFrom(std::move(alsoFrom)) {}
// Stands here because unique_ptr can't delete a type that is only declared, as Blueprint is in the
// header.
Drawings::~Drawings() = default;

// Also answers for a name that no file can have.
static bool exists(const std::string& file) {
  // Without the error code, a name that is too long, for example, would throw instead of giving
  // false.
  std::error_code impossible;
  return std::filesystem::exists(file, impossible);
}

std::string Drawings::fileOf(const std::string& drawing) const {
  // The first folder wins. If neither has the file, the path in the first is given, and a report
  // names that one.
  const std::string own = folder + "/" + drawing + ".svg", other = alsoFrom + "/" + drawing + ".svg";
  return !alsoFrom.empty() && !exists(own) && exists(other) ? other : own;
}

bool Drawings::has(const std::string& drawing) const { return exists(fileOf(drawing)); }

const Drawings::Blueprint& Drawings::read(const std::string& drawing) {
  // A reference into the map stays good while others are added. make needs this, for it holds one
  // blueprint while it reads those inside.
  auto& print = known[drawing];
  if (!print) {
    const std::string file = fileOf(drawing);
    std::ifstream in(file);
    if (in) {
      std::ostringstream text;
      text << in.rdbuf();
      print = Reader(file, text.str(), [this](const std::string& other) { return has(other); }).read();
    } else {
      report(file, "drawing is missing");
      // The empty blueprint is remembered too, so a missing drawing is reported once and not for
      // each clip.
      print = std::make_unique<Blueprint>();
    }
  }
  return *print;
}

// The frame on which a clip stands for good, for nobody knows its name and it never plays; 0: it may go to any. One
// without frames of its own follows the clip around it.
int Drawings::standsOn(const Blueprint& print, int around) {
  static const Blueprint none;
  const Blueprint& art = print.art.empty() ? none : read(print.art);
  if (!print.hasFrames() && !art.hasFrames()) return around;
  // A name, playing, a pause or an answer, on the element or on the drawing it shows, means that
  // the frame may still change.
  for (const Blueprint* b : {&print, &art})
    if (!b->name.empty() || b->plays || b->every || !b->answer.empty()) return 0;
  return std::max(print.standsOn, art.standsOn);
}

static bool shows(const std::vector<Frames>& on, int frame) {
  return on.empty() || std::any_of(on.begin(), on.end(), [frame](Frames f) { return frame >= f.first && frame <= f.last; });
}

ClipPtr Drawings::make(const std::string& drawing, const std::string& language) {
  // The drawings being filled at this moment, outermost first. They are taken off again
  // afterwards, so a drawing may stand twice side by side; only one inside itself is stopped, as
  // that would never end.
  std::vector<std::string> open{drawing};
  // `frame`: what shows on others only is left out; 0: all of it may show.
  auto fill = [&](auto& self, Clip& clip, const Blueprint& print, int frame) -> void {
    if (std::find(open.begin(), open.end(), print.art) != open.end()) {
      report(fileOf(print.art), "the drawing holds itself");
    } else if (!print.art.empty()) {
      const Blueprint& inner = read(print.art);
      open.push_back(print.art);
      dress(clip, inner);
      self(self, clip, inner, frame);
      open.pop_back();
    }
    if (print.text) {
      clip.text = print.text;
      if (!print.text->key.empty()) {
        // One frame for each language, labelled with its name, so another language is shown by
        // going to another frame. Three languages give the frames 1 to 3.
        clip.total = int(languages.size());
        for (int i = 0; i < clip.total; ++i) clip.labels.push_back({languages[i].name, i + 1});
        clip.rewindTo(languageNumber(language));
      }
    }
    for (auto& part : print.parts) {
      if (auto* picture = std::get_if<1>(&part)) {
        clip.parts.push_back(*picture);
        continue;
      }
      const Blueprint& inner = *std::get<0>(part);
      // If the clip around stands on 4 for good, a part for 1 to 3 could never show and isn't
      // built.
      if (frame && !shows(inner.showsOn, frame)) continue;
      auto child = std::make_shared<Clip>();
      stand(*child, inner);
      self(self, *child, inner, standsOn(inner, frame));
      dress(*child, inner);
      clip.add(std::move(child));
    }
  };
  // rooms/hall becomes hall. Without a slash, npos + 1 wraps around to 0 and the whole name is
  // kept.
  auto clip = std::make_shared<Clip>(drawing.substr(drawing.rfind('/') + 1));
  const Blueprint& print = read(drawing);
  // Frame 0, as whoever gets this clip may send it to any frame.
  fill(fill, *clip, print, 0);
  dress(*clip, print);
  return clip;
}

}  // namespace stage
