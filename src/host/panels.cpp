/*
 * Keeps the open panels as a stack over the stage: the last one shown lies in front, and
 * cancelling takes it away and then runs its refusal, if it has one. A purchase goes from the yes
 * button to the economy, then to the store, and then to the caller's callback. Breaks that pay
 * share one panel, whose ring follows the provider's progress until the provider answers. The
 * praise panel is shown without entering the stack, so it doesn't count as open and close() hides
 * it separately.
 */
#include "host/panels.h"

#include "host/screens.h"
#include "host/shell.h"

namespace host {

using stage::Clip;

// What every panel that sells something shows.
static const char *const priceTag = "Symbol2copy9_67.txt", *const balance = "Symbol2copy_5.txt";

static std::string plus(int coins) { return "+" + std::to_string(coins); }

Panels::Panels(Shell& shell) : shell(shell) {
  for (const stage::ClipPtr& asks : {shell.mcHintPuzzleContainer, shell.mcSkipPuzzleContainer, shell.mcVideoPuzzleContainer,
                                     shell.useobject_MC, shell.USE_OBJECTHERE, shell.exit_panel})
    asks->piece("yes").costs = true;
}

// ---------------------------------------------------------------- all panels

void Panels::show(Clip& panel, std::function<void()> refuse) {
  // A panel that is already open moves to the top instead of being listed twice. Its former
  // refusal is dropped uncalled, as when takeBreak() takes over the panel of offerBreak().
  hide(panel);
  panel.visible = true;
  open.push_back({&panel, std::move(refuse)});
  shell.stage.toFront(panel);
  shell.stage.lookFirst();
  button(panel, "no", [this] { cancel(); });
}

void Panels::hide(Clip& panel) {
  panel.visible = false;
  std::erase_if(open, [&](const Open& o) { return o.panel == &panel; });
  if (isOpen()) shell.stage.lookFirst();  // the one below shows again
}

void Panels::cancel() {
  // Copied, because hide() erases the entry before the refusal runs. There must be an open panel
  // here.
  const Open top = open.back();
  hide(*top.panel);
  if (top.refuse) top.refuse();
}

void Panels::close() {
  // A running break is ended first, so its answer can still reach the caller. The loop then takes
  // down whatever panels remain, without calling their refusals.
  shell.offers.cancel();
  praises.end();
  hide(*shell.popupMc);
  while (isOpen()) hide(*open.back().panel);
}

void Panels::button(Clip& panel, const char* name, std::function<void()> act) { shell.button(panel.piece(name), std::move(act)); }

// ---------------------------------------------------------------- help

void Panels::offer(const Help& help, Answer answer) {
  // Whatever else costs 0 is bought at once without a panel; a skip asks even when it is free.
  if (help.kind != Help::skip && shell.economy.price(help) == 0) return answer(shell.economy.buy(help));
  Clip& panel = help.kind == Help::skip          ? *shell.mcSkipPuzzleContainer
                : help.kind == Help::walkthrough ? *shell.mcVideoPuzzleContainer
                                                 : *shell.mcHintPuzzleContainer;
  if (Clip* question = panel.find("hint")) question->gotoAndStop(help.kind == Help::solution ? "solution" : "hint");
  show(panel, [answer] { answer(false); });
  sell(panel, help, [answer] { answer(true); });
  panel.piece("pays").write(plus(offerCoins));
  // After the break the same panel gets its price written again, so yes comes back once the purse
  // reaches the price.
  button(panel, "earn", [this, &panel, help] { earn([this, &panel, help] { writePrice(panel, help); }); });
}

void Panels::sell(Clip& panel, const Help& help, std::function<void()> sold) {
  writePrice(panel, help);
  button(panel, "yes", [this, &panel, help, sold] {
    // A failed purchase leaves the panel open and sold() uncalled.
    if (!shell.economy.buy(help)) return;
    shell.store.finish(std::chrono::seconds(1));  // before the online copy hears of it, unless the disk hangs
    shell.showCoins();
    hide(panel);
    sold();
  });
}

// Who hasn't enough coins is offered some instead, or still sees the price.
void Panels::writePrice(Clip& panel, const Help& help) {
  const int price = shell.economy.price(help);
  const bool enough = price <= shell.TotalHintCount;
  panel.piece(priceTag).write(price);
  panel.piece(balance).write(shell.TotalHintCount);
  // With a price of 50 and a purse of 30, a panel that has an earn button shows it in place of
  // yes. One without it keeps yes in sight, faint and deaf.
  Clip &yes = panel.piece("yes"), *instead = panel.find("earn");
  yes.visible = enough || !instead;
  yes.deaf = !enough;
  yes.alpha = enough ? 1 : .4;
  if (instead) instead->visible = !enough;
}

// ---------------------------------------------------------------- gadgets

void Panels::offerGadget(int gadget, std::function<void()> use) {
  // With some left, the player only confirms the use. With 0, the second panel offers one for
  // coins or for a break.
  if (const int left = shell.economy.left(gadget)) {
    Clip& panel = *shell.useobject_MC;
    panel.piece("left").write(left);
    panel.piece("gadget").gotoAndStop(gadget);
    show(panel);
    button(panel, "yes", [this, &panel, use] {
      hide(panel);
      use();
    });
    return;
  }
  const Help another{Help::gadget, 0, gadget};
  Clip& panel = *shell.USE_OBJECTHERE;
  panel.piece("gadget").gotoAndStop(gadget);
  show(panel);
  sell(panel, another, use);
  button(panel, "wait", [this, &panel, another, use] {
    takeBreak(Offers::gadget, [this, &panel, another, use](bool taken) {
      // A break cut short leaves the sale panel open beneath, with its price still on offer.
      if (!taken) return;
      shell.economy.give(another);
      hide(panel);
      use();
    });
  });
}

// ---------------------------------------------------------------- coins, and breaks that pay

void Panels::offerBreak(std::function<void()> then) {
  Clip& panel = *shell.mcEarnCoins;
  panel.piece("mcEarnCoins").gotoAndStop("offer");
  panel.piece("pays").write(plus(offerCoins));
  show(panel);
  button(panel, "yes", [this, then] { earn(then); });
}

// Calls then() whether or not the break was finished, since callers use it to redraw; coins come
// only with a finished one.
void Panels::earn(std::function<void()> then) {
  takeBreak(Offers::coins, [this, then](bool taken) {
    if (taken) {
      shell.economy.earn(offerCoins);
      shell.coinsCame();
    }
    then();
  });
}

void Panels::takeBreak(Offers::Kind kind, std::function<void(bool)> done) {
  Clip& panel = *shell.mcEarnCoins;
  Clip& page = panel.piece("mcEarnCoins");
  page.gotoAndStop("break");
  // Kinds count from 0 and frames from 1, so goOn shows frame 1 and gadget frame 4.
  page.piece("for").gotoAndStop(kind + 1);
  page.piece("ring").gotoAndStop(1);
  // The refusal only cancels the provider. It is the provider's answer that stops the ring and
  // passes false to done().
  show(panel, [this] { shell.offers.cancel(); });
  shell.offers.start(kind, [this, &panel, done](bool taken) {
    ring.end();
    hide(panel);
    done(taken);
  });
  shell.stage.clock.every(stage::Clock::tick, ring, [this, &page] {
    Clip& turning = page.piece("ring");
    // Spreads 0 to 1 over the frames: with 101 of them, a progress of 0.5 gives 1 + int(50) = 51.
    turning.gotoAndStop(1 + int(shell.offers.progress() * (turning.frames() - 1)));
  });
}

// ---------------------------------------------------------------- the end of a level

void Panels::askToLeave() {
  show(*shell.exit_panel);
  button(*shell.exit_panel, "yes", [this] { shell.open<LevelList>(); });
}

void Panels::praise(int coins, bool reward) {
  Clip& panel = *shell.popupMc;
  panel.piece("earned").visible = coins > 0;
  panel.piece("coins").write(plus(coins));
  panel.piece("pays").write(plus(rewardCoins));
  panel.piece("yes").visible = reward;
  button(panel, "yes", [this, &panel, coins] {
    takeBreak(Offers::reward, [this, &panel, coins](bool taken) {
      if (!taken) return;
      shell.economy.reward(shell.ssst);
      shell.coinsCame();
      panel.piece("earned").visible = true;
      panel.piece("coins").write(plus(coins + rewardCoins));
      panel.piece("yes").visible = false;
    });
  });
  constexpr double scoreShows = 700;
  if (coins == 0 && !reward) return;
  // Tied to `praises`, so close() can still call off a panel that hasn't appeared yet.
  shell.stage.clock.after(scoreShows, praises, [this, &panel, coins] {
    panel.visible = true;
    if (coins > 0) shell.coinSoundFun();
  });
}

}  // namespace host
