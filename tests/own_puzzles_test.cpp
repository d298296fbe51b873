// Big puzzles that only one level has: what their walkthroughs don't do, but players will.
#include <gtest/gtest.h>

#include "host/way_out.h"

namespace {

struct Board {
  stage::Speakers speakers{"sounds"};
  stage::Drawings drawings{"art"};
  stage::Catalogue catalogue{"text"};
  host::ScriptPlayer player;

  explicit Board(int level) : player(speakers, drawings, catalogue, level, "English") {
    host::WayOut way(player);
    while (player.level->scenes.label() != "zoom51" && way.goOn()) {}
  }
  void play(const std::vector<std::string>& commands) {
    for (const std::string& command : commands) player.act(host::Command(command));
  }
  int frame(const std::string& clip) { return player.level->clip(clip).frame(); }
  bool shows(const std::string& clip) { return player.level->clip(clip).visible; }
  void slideTo(const std::string& clip) {
    const stage::Box b = player.level->clip(clip).bounds();
    player.make({host::ScriptPlayer::Move::slide, b.middle()});
  }
};

TEST(OwnPuzzles, EveryQuickTouchTurnsADisc) {
  Board harbour(4);
  harbour.play(std::vector<std::string>(4, "click c1"));
  harbour.play({"wait 2500"});  // the covers come off
  for (int disc : {4, 2, 2, 3, 5, 5, 5}) harbour.play({"click c" + std::to_string(disc)});
  harbour.play({"wait 300"});
  EXPECT_TRUE(harbour.player.level->puzzle.solved());
}

// Whoever starts again while the last part of a face still turns was too late.
TEST(OwnPuzzles, AFaceThatIsRightStaysRight) {
  Board family(7);
  family.play({"click r1", "click r2", "click r3", "click r5", "wait 40", "click resetbtn"});
  EXPECT_TRUE(family.shows("puz57.txt12"));
  for (auto part : {"r1", "r2", "r3", "r4", "r5"}) EXPECT_EQ(family.player.level->clip(part).rotation, 0) << part;
  family.play({"wait 2100"});
  EXPECT_EQ(family.frame("puz57"), 2) << "the next one";
}

// One of the six ways to hang them level.
TEST(OwnPuzzles, LongJohnsStayInTheOrderInWhichTheyFlewOff) {
  Board rail(8);
  rail.play({"drag j2 j5", "drag j3 j4", "wait 5000"});
  ASSERT_TRUE(rail.player.level->at("main2"));
  for (auto [place, size] : {std::pair{1, 1}, {2, 5}, {3, 4}, {4, 3}, {5, 2}}) EXPECT_EQ(rail.frame("bar.h" + std::to_string(place)), size);
}

// A touch during the dance counts, and for the clerk who is under the finger just then.
TEST(OwnPuzzles, DancersCanBeTouchedOnTheirWay) {
  Board hall(36);
  for (auto [one, other] : {std::pair{1, 2}, {1, 9}, {1, 13}, {1, 6}, {3, 4}, {4, 12}, {7, 8}}) {
    EXPECT_FALSE(hall.player.level->puzzle.solved());
    for (int place : {one, other}) hall.play({"click puz11.n" + std::to_string(place), "wait 40"});
  }
  hall.play({"wait 600"});
  EXPECT_TRUE(hall.player.level->puzzle.solved());
}

TEST(OwnPuzzles, AFingerBringsTwoDancersTogether) {
  Board hall(36);
  enum { crown = 1, dancing = 7 };
  hall.play({"drag n1 n2", "wait 600"});
  EXPECT_EQ(hall.frame("puz11.n2"), crown + dancing);
  EXPECT_EQ(hall.frame("puz11.n5"), crown + dancing);
}

TEST(OwnPuzzles, NoMouseRunsPastASleeper) {
  Board cellar(24);
  enum { fish = 4, nobody = 9, asleep = 2 };
  cellar.play({"click puz11.q5", "wait 300"});
  EXPECT_EQ(cellar.frame("puz11.q8"), fish);
  EXPECT_EQ(cellar.frame("puz11.q8.home"), asleep);
  cellar.play({"click puz11.q7", "wait 300"});
  EXPECT_EQ(cellar.frame("puz11.q5"), nobody) << "only who lies beside the free bed can go there";
  const stage::Point bed = cellar.player.level->clip("puz11.q5").bounds().middle();
  for (int k = 1; k <= 14; ++k) {
    const stage::Clip& tunnel = cellar.player.level->clip("puz11.tunnel" + std::to_string(k));
    EXPECT_TRUE(!tunnel.visible || tunnel.bounds().holds(bed)) << tunnel.name << " is lit, and leads elsewhere";
  }
}

TEST(OwnPuzzles, OnlyAFingerPushesWagons) {
  Board yard(19);
  enum { ice = 1, coal, nothing };
  yard.play({"click n3", "click n8", "click n4", "click n16", "wait 300"});
  for (auto empty : {"n5", "n8", "n16"}) EXPECT_EQ(yard.frame(empty), nothing) << empty;
  yard.play({"drag n1 n15", "wait 300"});
  EXPECT_EQ(yard.frame("n7"), nothing);
  EXPECT_EQ(yard.frame("n8"), ice) << "as far as there is room";
  EXPECT_EQ(yard.frame("n15"), coal);
}

TEST(OwnPuzzles, AnotherWagonIsPickedAtOnce) {
  Board yard(19);
  enum { ice = 1 };
  yard.play({"click n15", "click n4", "click n8", "wait 400"});
  EXPECT_EQ(yard.frame("n8"), ice);
}

TEST(OwnPuzzles, AToolHangsWhereItIsDropped) {
  Board wall(17);
  enum { filled = 1, empty };
  wall.play({"drag puz11.a6 puz11.a13", "drag puz11.a2 puz11.a9"});
  EXPECT_EQ(wall.frame("puz11.a13"), filled);
  EXPECT_EQ(wall.frame("puz11.a9"), empty) << "it isn't turned yet";
  EXPECT_FALSE(wall.player.level->clip("puz11.a9").bounds().holds(wall.player.level->clip("puz11.a2").bounds().middle())) << "it goes home";
  wall.play({"click puz11.dummy", "drag puz11.a2 puz11.a9"});
  EXPECT_EQ(wall.frame("puz11.a9"), filled) << "it stayed in hand";
  wall.play({"drag puz11.a4 puz11.dummy", "drag puz11.a4 puz11.a11"});
  EXPECT_EQ(wall.frame("puz11.a11"), filled);
}

TEST(OwnPuzzles, TheLiftStaysWhereItStopped) {
  Board house(23);
  enum { empty = 9 };
  for (int room : {8, 1, 3, 2, 8, 7, 5, 1, 3, 2, 8, 7, 5, 4, 6, 7, 8, 2, 3, 1})
    house.play({"click puz11.q" + std::to_string(room), "wait 300"});
  house.play({"wait 700", "leave"});
  EXPECT_EQ(house.frame("puz11.q8"), empty) << "downstairs";
}

TEST(OwnPuzzles, ARingThatIsHeldTurnsUntilItIsUpright) {
  Board window(29);
  const auto upright = [&window] { return window.player.level->clip("puz11.c1").at("upright"); };
  window.play({"press puz11.c1", "wait 2500"});
  EXPECT_FALSE(upright());
  window.play({"wait 2500"});
  EXPECT_TRUE(upright());
  window.play({"release", "click puz11.c1", "wait 300"});
  EXPECT_FALSE(upright()) << "a touch always turns it on";
  for (const char* ring : {"press puz11.c1", "press puz11.c2"}) window.play({ring, "wait 5000", "release"});
  window.play({"press puz11.c3", "wait 2700", "release", "click puz11.c1", "wait 300"});
  EXPECT_TRUE(window.player.level->puzzle.solved()) << "touched during the last turn";
}

TEST(OwnPuzzles, TheCraneExchangesWhoStandsForWhoHangs) {
  Board ride(20);
  enum { bear = 6, mouse };
  ride.play({"drag s1 i8", "wait 700"});
  EXPECT_EQ(ride.frame("puz11.i8"), bear);
  ride.play({"click scont.skippanels.resetbtn", "click i1", "click i1"});
  EXPECT_EQ(ride.frame("puz11.i1"), bear) << "the second exchange is still under way";
  ride.play({"wait 700"});
  EXPECT_EQ(ride.frame("puz11.i1"), mouse);
  ride.play({"click i1"});
  for (int stand : {8, 2, 6, 3, 5, 3, 4, 7, 4}) {
    EXPECT_FALSE(ride.player.level->puzzle.solved());
    ride.play({"click i" + std::to_string(stand)});
  }
  ride.play({"wait 700"});
  EXPECT_TRUE(ride.player.level->puzzle.solved());
}

TEST(OwnPuzzles, TheHoneyInvitesOnlyWhereTheBearCanGo) {
  Board ride(20);
  ride.play({"wait 10500"});
  EXPECT_TRUE(ride.shows("puz11.glimmer"));
  ride.play({"click swp1", "wait 10500"});
  EXPECT_FALSE(ride.shows("puz11.glimmer")) << "both hooks are full, and somebody stands there";
}

TEST(OwnPuzzles, MolesDigWhereTheFingerGoesAndShowATunnelTooMany) {
  Board garden(44);
  enum { dark = 1, burning, draught };
  garden.play({"press puz11.n1"});
  for (auto hill : {"puz11.n2", "puz11.n7", "puz11.n3"}) garden.slideTo(hill);
  garden.play({"release"});
  EXPECT_TRUE(garden.shows("puz11.l1"));
  EXPECT_TRUE(garden.shows("puz11.l2")) << "a corner that the finger cuts doesn't end the way";
  EXPECT_EQ(garden.frame("puz11.n2.mc"), burning);

  garden.play({"click puz11.n1", "click puz11.n2"});
  EXPECT_EQ(garden.frame("puz11.l1"), 2) << "two taps dig, too; the glide has left no hill picked";
  EXPECT_EQ(garden.frame("puz11.n1.mc"), burning);
  EXPECT_EQ(garden.frame("puz11.n2.mc"), draught);

  garden.play({"click scont.skippanels.resetbtn"});
  EXPECT_FALSE(garden.shows("puz11.l1"));
  EXPECT_EQ(garden.frame("puz11.n2.mc"), dark);
}

TEST(OwnPuzzles, AJointOfTheLiftTakesItsOwnHookUnlessThePlayerHoldsAnother) {
  Board shaft(38);
  enum { open = 1, shut };
  shaft.play({"click puz51.t1", "click puz51.c8"});
  EXPECT_EQ(shaft.frame("puz51.c8"), open);
  shaft.play({"click puz51.t8", "click puz51.c8", "click puz51.c4"});
  EXPECT_EQ(shaft.frame("puz51.c8"), shut);
  EXPECT_EQ(shaft.frame("puz51.c4"), shut);
  EXPECT_FALSE(shaft.shows("puz51.t4"));
}

TEST(OwnPuzzles, TheMoleGoesWhereAFingerTouchesOrGlides) {
  Board hall(45);
  enum { here = 1, nobody };
  hall.slideTo("puz51.n11");
  hall.play({"wait 300"});
  EXPECT_EQ(hall.frame("puz51.n12"), here) << "a mouse that only passes leads nobody";
  hall.play({"click puz51.n11", "wait 300"});
  EXPECT_EQ(hall.frame("puz51.n11"), here) << "nobody has to pick him first";
  hall.play({"click puz51.n7", "wait 300", "press puz51.n11"});
  for (auto place : {"puz51.n10", "puz51.n9", "puz51.n15"}) hall.slideTo(place);
  hall.play({"release", "wait 300", "click puz51.n14", "wait 300"});
  EXPECT_EQ(hall.frame("puz51.n15"), here) << "the broken arm has turned with him, and bars the way on";
  hall.play({"click puz51.n9", "wait 300", "click puz51.n15", "wait 300", "click puz51.n14", "wait 300"});
  EXPECT_EQ(hall.frame("puz51.n14"), here);
}

TEST(OwnPuzzles, ACandleTakesItsLightFromTheFlameInHand) {
  Board altar(28);
  enum { dark = 1, alight };
  altar.play({"click puz51.q3", "wait 300"});
  EXPECT_EQ(altar.frame("puz51.q3"), dark) << "none is in hand";
  altar.play({"click puz51.q19", "click puz51.q3", "click puz51.q4", "click puz51.q11", "wait 300"});
  EXPECT_EQ(altar.frame("puz51.q4"), alight);
  EXPECT_EQ(altar.frame("puz51.q11"), dark) << "the one in hand is elsewhere";
}

// However long the finger is on it before it holds, and however often it comes back.
TEST(OwnPuzzles, ATouchTurnsAWeathercockByOneStep) {
  Board roofs(47);
  const auto pointsTo = [&roofs](int hour) {
    return std::remainder(roofs.player.level->clip("puz11.n5").rotation - 30 * (hour - 1), 360) == 0;
  };
  for (auto touched : {"wait 50", "wait 390", "wait 390"}) roofs.play({"press puz11.n5", touched, "release", "wait 200"});
  EXPECT_TRUE(pointsTo(1)) << "from ten";
  roofs.play({"press puz11.n5", "wait 450"});
  roofs.slideTo("puz11.n6");
  roofs.play({"wait 1000", "release"});
  EXPECT_TRUE(pointsTo(3)) << "nobody holds it any more";
  roofs.play({"press puz11.n5", "wait 2000", "release"});
  EXPECT_TRUE(pointsTo(5)) << "held, it turns until it is right";
}

// A touch that moves nothing leaves this piece picked.
TEST(OwnPuzzles, ThePickedPieceGlows) {
  const struct {
    int level;
    std::string place;
    int first, second, picked;
  } cases[] = {{3, "puz53.i", 1, 2, 2},
               {22, "puz11.q", 11, 11, 0},
               {30, "puz11.q", 3, 3, 3},
               {43, "puz11.a", 2, 15, 2},
               {49, "puz11.i", 1, 9, 0}};
  for (const auto& [level, place, first, second, picked] : cases) {
    Board board(level);
    for (int touched : {first, second}) board.play({"click " + place + std::to_string(touched), "wait 300"});
    for (int k : {first, second})
      EXPECT_EQ(board.player.level->clip(place + std::to_string(k)).glow.has_value(), k == picked) << "level " << level;
  }
}

TEST(OwnPuzzles, AFingerPushesBalesOutOfABallsLane) {
  Board loft(41);
  constexpr int busy = 2;
  for (auto [bale, towards] : {std::pair{"puz11.a6", "puz11.a11"}, {"puz11.a4", "puz11.a7"}}) {
    loft.play({std::string("press ") + bale});
    loft.slideTo(towards);
    loft.play({"release", "wait 300"});
  }
  loft.play({"click puz11.b2", "wait 900"});
  EXPECT_EQ(loft.frame("puz11.p2"), busy);
}

TEST(OwnPuzzles, TheSecondLampIsReachedByAWayOfItsOwn) {
  Board altar(28);
  for (int k : {19, 3, 4, 5, 1, 2, 5, 6, 7, 3, 11, 12, 13, 12, 17, 18, 4, 8}) altar.play({"click puz51.q" + std::to_string(k)});
  altar.play({"wait 700"});
  for (int k : {19, 3, 11, 12, 17, 18, 13, 10, 9, 5, 1, 2, 6, 7, 16, 15, 14}) altar.play({"click puz51.q" + std::to_string(k)});
  EXPECT_TRUE(altar.player.level->puzzle.solved());
}

TEST(OwnPuzzles, HomeTimeStaysHomeTime) {
  Board clock(18);
  clock.play({"click puz11.b4", "click puz11.a6", "wait 1600"});
  const auto pointsAt = [&clock](const char* hand, int hour) {
    return std::remainder(clock.player.level->clip(hand).rotation - 30 * hour, 360) == 0;
  };
  EXPECT_TRUE(pointsAt("puz11.l", 7) && pointsAt("puz11.s", 3));
  clock.play({"click puz11.b1", "wait 300"});
  EXPECT_TRUE(pointsAt("puz11.l", 7) && pointsAt("puz11.s", 3));
}

TEST(OwnPuzzles, AWrongPlateSaysSo) {
  Board works(16);
  for (int k = 1; k <= 5; ++k) works.play({"click puz11.q1"});
  EXPECT_EQ(works.player.level->clip("puz11.n1").shaken, 0) << "it is on its way";
  works.play({"wait 340"});
  EXPECT_NE(works.player.level->clip("puz11.n1").shaken, 0);
}

// Whatever a wrong cell has struck out comes back with it, and the film can still come out.
TEST(OwnPuzzles, AWrongCellOnAFilmCanBeTakenBack) {
  Board table(33);
  enum { dark = 1, bright, struck };
  const auto cell = [](int k) { return "puz51.films.grid1.a" + std::to_string(k); };
  table.play({"click a1", "click a2"});
  EXPECT_EQ(table.frame(cell(3)), struck) << "the row has its two";
  table.play({"click a3"});
  EXPECT_EQ(table.frame(cell(3)), struck);
  table.play({"click a1"});
  EXPECT_EQ(table.frame(cell(1)), dark);
  EXPECT_EQ(table.frame(cell(3)), dark);
  for (int k : {3, 6, 7, 10, 12, 13, 14, 15, 17, 18, 19, 20, 22, 25}) table.play({"click a" + std::to_string(k)});
  table.play({"wait 1000"});
  EXPECT_EQ(table.frame("puz51.films"), 2) << "the next film";
}

// Two cells and one, says the second row.
TEST(OwnPuzzles, ANumberOfAFilmIsDimOnceItsOwnGroupIsThere) {
  Board table(33);
  const auto bright = [&table](int group) { return table.player.level->clip("puz51.films.grid1.row2_" + std::to_string(group)).alpha == 1; };
  table.play({"click a7"});
  EXPECT_TRUE(bright(1));
  EXPECT_TRUE(bright(2)) << "this cell belongs to the two";
  table.play({"click a6"});
  EXPECT_FALSE(bright(1));
  EXPECT_TRUE(bright(2));
}

TEST(OwnPuzzles, AGlassThatBrewsTakesNoMore) {
  Board bench(35);
  enum { out = 1, burning };
  bench.play({"click n3", "wait 400", "click n5", "wait 20", "click n1", "wait 1000"});
  EXPECT_EQ(bench.frame("puz51.g1"), burning);
  bench.play({"click n19", "click n21", "click n23", "wait 1000"});
  EXPECT_EQ(bench.frame("puz51.g1"), burning) << "another one has foamed over";
}

// Whoever throws in too much fishes it out again, all or piece by piece; then the barred arrows send him back to the gate.
TEST(OwnPuzzles, TheSoupGivesBackWhatIsTooMuch) {
  Board kitchen(21);
  constexpr int slipBack = 9;
  const auto carrots = [&](std::vector<std::string> touches) {
    kitchen.play(touches);
    return kitchen.frame("puz11.c1") - 1;
  };
  EXPECT_EQ(carrots({"click a6"}), 0) << "none is there";
  EXPECT_EQ(carrots(std::vector<std::string>(6, "click a1")), 6);
  EXPECT_EQ(carrots({"click a1"}), 0) << "the seventh empties";
  EXPECT_EQ(carrots({"click a1", "click a1", "click a1", "click a6"}), 2);
  kitchen.play({"click a2", "click a2", "click a2", "click a3", "click a5"});
  kitchen.play(std::vector<std::string>(5, "click a4"));
  kitchen.play({"wait 3300", "click main2.arrow_not"});
  EXPECT_EQ(kitchen.frame("start_text"), slipBack);
}

}  // namespace
