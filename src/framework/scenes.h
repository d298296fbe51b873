#pragma once
#include "framework/unit.h"

namespace framework {

// Moves the player: walks between the main scenes, close-ups that grow out of them and shrink back.
// Every arrival builds the scene anew from its drawing and the level's progress.
class Scenes : public Unit {
 public:
  explicit Scenes(Level&);
  void needs(const Proofreader&) const override;
  Value<std::string> currentlabel;          // where a saved level opens again
  Value<std::string> str;                   // the clip under the last press
  Value<std::string> backFrame, backFrame1; // where a close-up leads back to; where a way-out hint leads
  Value<bool> tweenControl;                 // a walk or a flight is under way
  Value<int> movie_str;                     // the close-up that is open or opened last
  Value<int> zoomx, zoomy;                  // where its clip stood before it grew
  Value<double> Scalx, Scaly;

  void go(const std::string& label);
  const std::string& label() const { return now; }
  const std::string& room() const;          // the same, or the one around the close-up
  // What happens when a clip of the art arrives on a label. The clip stops there and input is free,
  // unless a transition holds it.
  void script(const std::string& clip, const std::string& label, std::function<void()>);

  void zoomFun(Touch&);                     // every press on the level comes by here
  void downbtnfun();                        // closes the view at once: its task is done
  void done(const std::string& view, double ms);  // its hotspot goes; if it is open, it closes after a moment
  void downbtnfun1();                       // the way-out hint closes it
  void downbtnfun2();                       // the close button
  void hide(const std::string& clip) const; // if the scene has it
  void announce(Clip&, const std::string& label) const;  // so it will look soon: its pictures get ready

  const ViewSheet* view(const std::string& label) const;  // null: no close-up
  bool isMain(const std::string& label) const;
  int placeInRow(const std::string& scene) const;  // from 1, left to right

 private:
  struct LabelScript {
    std::string clip, label;
    std::function<void()> run;
  };
  void build();
  void buildWalks();
  void standInView(Clip& grown);
  void arrive(int visit);
  void arriveInScene(const std::string& scene);
  bool isThere(const ViewSheet&) const;     // not yet, if something has to be done first
  bool wasSeen(const ViewSheet&) const;     // the close-up, at least just now: the room shows what its clue says
  void showProgress() const;
  void showRooms(Clip& map) const;
  void settle(int visit);

  void walk(const std::string& target);
  void announce(const std::string& room) const;  // the same for a room
  void Main_Movetween(const std::string& target);
  void uncover();
  void mv_ClickFun(int number);
  void text_Movetween(const std::string& label);
  void flyBack(std::function<void()> after);
  void rewind(bool byButton, std::function<void()> after);
  void hurryBack(stage::Point touched);
  void leavePuzzleView();

  std::string now;
  int visits = 0;
  std::vector<ClipPtr> parts;               // the clips that the present scene brought along
  std::vector<LabelScript> scripts;
  stage::Place home;                        // of the view's clip, as drawn in its scene
};

}  // namespace framework
