/*
 * Sets up a machine with three reels and one line, and the rule that now and then holds all reels,
 * cancels their win and awards free spins. LuckyBreak carries the options, and its make builds
 * LuckyBreakRule, which works in three steps of a spin: stand decides on the break, stack settles
 * the middle reel, open pays out. The rule remembers stops and flags from one spin to the next, so
 * each step relies on what the earlier ones left. Two shows read the rule and the finished spin
 * and change neither.
 */
#include "core/ui/Skin.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/parts/NudgeShow.h"

namespace pyxa {
namespace {

// Now and then a game moves no reel and pays nothing, but opens free spins. From the one after the first wild in the
// middle of a reel, that reel shows nothing but its wilds: it is nudged from one to the next.
struct LuckyBreak {
    std::string_view Name = "LuckyBreak";
    // Compared with a random number once per base game: 1.0 / 90 means one break in ninety games
    // on average.
    double Chance = 0;
    // Part and count, divided at the star: "FreeSpins*8" awards 8 spins of the part FreeSpins.
    std::string_view Opens = "FreeSpins*8";
    std::string_view Wilds;
    // Counted from 1, while the rule counts from 0: 2 becomes index 1. It must be at least 1,
    // since the index has no sign.
    int Reel = 2;
    std::string_view Stops;  // where the wilds are, with weights

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line of slapstick. When the film breaks, the pianist plays on: eight free spins, in which the wilds of the middle
// reel are there to stay.
MACHINE(Machine156, "Silent Movie Night") {
    look({.Main = "#3a3a44",
          .Accent = "#fff4d0",
          .Buttons = "#a02c3a",
          .InfoButton = "#5a6a8a",
          .Paper = "#f2efe6",
          .BackgroundMain = "#d8d4c8",
          .FreeGameMain = "#f0d8a0",
          .Symbols =
              "WILD2X clapper name=2X; WILD3X clapper name=3X; WILD8X clapper name=8X; HAT bowler; CAMERA crank; PIE "
              "pie; PEEL peel; SEVEN color=#a02c3a; BAR2 color=#2c2c38; BAR1 color=#2c2c38",
          .Music = "machine_music_saloon",
          .Tunes = "5 15",
          .FeaturesTurnQuietly = true});
    oldTimer();
    symbols("WILD2X=2 WILD3X=3 WILD8X=8 SEVEN HAT CAMERA PIE PEEL BAR2 BAR1 BLANK");
    // The pay table and LuckyBreak both go by this group, so another clapper has to join it to
    // count as a wild there.
    group("WILDS", "WILD2X WILD3X WILD8X");
    rows(1);
    reels(R"(
          1 | BLANK:215? / BAR1:2220+ PIE:900 BAR2:1400 HAT:500 PEEL:1100 BAR1:2220+ CAMERA:700 WILD2X:200 BAR2:1400
              SEVEN:400
          1 | BLANK:215? / BAR2:1400 HAT:460 BAR1:2262+ PEEL:1100 WILD2X:160 CAMERA:660 WILD3X:100 BAR1:2262+ WILD8X:30
              PIE:860 SEVEN:360
          1 | BLANK:215? / PIE:800 BAR1:2220+ SEVEN:320 PEEL:1000 BAR2:1400 HAT:420 BAR1:2220+ WILD2X:140 CAMERA:600
              BAR2:1400
    )");
    reels("free", R"(
          1 | = 1
          1 | BLANK:900 BAR1:1400 BLANK:900 PIE:1000 BLANK:900 PEEL:1100 BLANK:900 HAT:700 WILD2X:400 WILD3X:300
              WILD8X:140 WILD3X:300 WILD2X:400 BLANK:900 BAR2:1400 BLANK:900 CAMERA:800 BLANK:900 SEVEN:500
          1 | = 3
    )");
    lines(1, R"(
        WILDS    80   all  WILDS
        SEVEN    150  all  SEVEN WILDS
        HAT      100  all  HAT WILDS
        CAMERA   50   all  CAMERA WILDS
        PIE      30   all  PIE WILDS
        PEEL     20   all  PEEL WILDS
        BAR2     10   all  BAR2 WILDS
        BAR1     3.2  all  BAR1 WILDS
        ANY BAR  1.3  all  BAR2 BAR1 WILDS
    )");
    symbolsMultiply();
    add(FreeSpins{.More = "none", .Reels = "free"});
    // Stops count from 0 on the middle strip of "free", where 8 to 12 are WILD2X, WILD3X, WILD8X,
    // WILD3X and WILD2X. The weights add up to 58, so WILD8X at stop 10 comes in 8 of 58 draws.
    // Whoever edits that strip must move these numbers along with it.
    add(LuckyBreak{.Chance = 1.0 / 90, .Wilds = "WILDS", .Stops = "8:10 9:15 10:8 11:10 12:15"});
    presets(
        "SEVENS: 19 21 5 mega_win, HATS: 7 3 11 super_win, CAMERAS: 13 11 17 big_win, "
        "FILM BREAKS: 0 0 0 LuckyBreak=always");
    tell("WILD8X", "Clappers stand for any symbol on the line and multiply its win.");
    tell("WILD2X",
         "When the film breaks, the reels stay as they are and you win 8 free spins. Once the middle reel stops with a "
         "clapper on the line there, it only stops on clappers.");
    returns(0.9301, 0x544f2a48520371f9);
}

namespace pyxa {
namespace {

class LuckyBreakRule : public Deciding<ReelsNudged> {
public:
    LuckyBreakRule(Rules& rules, const LuckyBreak& options)
        : Deciding(rules, options.Name),
          Reel(static_cast<std::size_t>(options.Reel - 1)),
          Wilds(rules.Tables.symbols(options.Wilds)),
          _chance(options.Chance),
          _opens(options.Opens),
          _stops(rules.Tables.weightedNumbers(options.Stops)) {
        // Gives a break in the very first game stops to hold, before any base game has left its
        // own.
        for (const SlotReel& reel : rules.Tables.reels("")->Reels) _shown.push_back(reel.DefaultReelStop);
        rules.Tables.record(_chance);
        rules.Tables.record(options.Opens, options.Wilds);
    }

    const std::size_t Reel;  // of the wilds
    const std::vector<Symbol> Wilds;
    bool showsWild(const Spin& spin) const {
        return std::ranges::any_of(Wilds, [&](Symbol wild) { return spin.Reels[Reel].shows(wild); });
    }
    // Keeps the order in which the stops were written: the show takes the first and the last as
    // the ends of its sweep.
    std::vector<int> stops() const { return {_stops.Values.begin(), _stops.Values.end()}; }

    // Finds the part to award by its name. open uses _player unchecked, so this has to run before
    // any spin.
    void join(Order& order) override {
        const auto [name, count] = divide(_opens, '*');
        _player = &_rules.part(name);
        _count = wholeNumber(count);
        order.at<&LuckyBreakRule::stand>(Step::Strips, *this);
        order.at<&LuckyBreakRule::stack>(Step::Stops, *this);
        order.at<&LuckyBreakRule::open>(Step::Pays, *this);
    }
    std::vector<std::string> cheats() const override { return {"rnd", "always", "with a wild at once", "never"}; }
    // "rnd" gives the decision back to chance, "never" rules a break out, and any other text
    // forces one. "with a wild at once" also puts a wild on the middle reel in free spins.
    void force(std::string_view text) override {
        _fixed = text == "rnd" ? std::nullopt : std::optional(text != "never");
        _startsWild = text == "with a wild at once";
    }
    void show(SlotGameController& game) override;

private:
    void stand(Spin& spin) {
        // Cleared before the test for a base game, or the free spins would still count as broken
        // and open would award more in each of them. _isStacked is cleared only after it, as it
        // has to last through the free spins.
        _isBroken = false;
        if (!spin.isBaseGame()) return;
        _isStacked = false;
        const bool isDrawn = _rules.Randomizer.real() < _chance;
        _isBroken = _fixed.value_or(isDrawn);
        if (!_isBroken) return;
        for (std::size_t reel = 0; reel < _shown.size(); reel++) _rules.hold(spin, reel, _shown[reel]);
    }
    void stack(Spin& spin) {
        SpunReel& reel = spin.Reels[Reel];
        if (_isStacked && !spin.IsForced) {
            // Landed tells the show where each reel is before the nudge. For the middle reel that
            // is its resting place from the spin before, not the stop just drawn for this one,
            // which the weighted draw below replaces.
            std::vector<int>& landed = decide(spin).Landed;
            for (const SpunReel& each : spin.Reels) landed.push_back(each.stop());
            landed[Reel] = _wildStop;
            reel.IsHeld = true;
            reel.stopAt(static_cast<int>(_rules.draw(_stops)));
        } else if (_startsWild && !spin.isBaseGame() && !spin.IsForced) {
            // The first stop is 8, a WILD2X, so the check below finds a wild and the reel is
            // stacked from the next free spin on.
            reel.stopAt(stops().front());
        }
        _wildStop = reel.stop();
        // Set only after this spin's stop is settled: the spin that brings the first wild is not
        // nudged itself, but the one after it is.
        _isStacked = _isStacked || (!spin.isBaseGame() && showsWild(spin));
        if (!spin.isBaseGame()) return;
        for (std::size_t i = 0; i < _shown.size(); i++) _shown[i] = spin.Reels[i].stop();
    }
    void open(Spin& spin) {
        if (!_isBroken) return;
        // The held reels may still show a line that was paid in the game before. Without this it
        // would be paid again.
        for (Combo& combo : spin.reelsCombos()) combo.Factor = 0;
        _player->award(spin, _count);
    }

    const double _chance;
    const std::string_view _opens;
    const WeightedValues<double> _stops;
    std::vector<int> _shown;  // stops of the last paid game
    Part* _player = nullptr;
    int _count = 0;
    bool _isBroken = false, _isStacked = false;
    int _wildStop = 0;           // where that reel rests
    std::optional<bool> _fixed;  // by testers
    bool _startsWild = false;
};

// A wild on the middle reel is heard. Where that reel shows nothing else any more, it moves up and down among its wilds
// while the others turn, in a frame of its own.
class WildStackShow : public Show {
public:
    WildStackShow(SlotGameController& game, const LuckyBreakRule& rule)
        : Show(game, rule),
          _rule(rule),
          _frame(addReelLights(game.object(), *game.BaseReels, game.Look.Accent).at(rule.Reel)) {}

    Routine begin(const Spin& spin) override {
        const ReelsNudged* nudged = _rule.in(spin);
        if (!nudged) co_return;
        // The other reels turn longer to leave time for the nudges. settle and breakOff both set
        // this back to 0. The movement is started but not awaited, so it runs beside the turning
        // reels.
        game().reels().turnLonger(2.4F);
        _moving = start(move(nudged->Landed[_rule.Reel], spin.Reels[_rule.Reel].stop()));
    }
    void land(const Spin& spin, SlotReelController& reel) override {
        const bool isIts = static_cast<std::size_t>(reel.reel().Index) == _rule.Reel;
        // Nudged spins are left out because move plays the same sound when it ends.
        if (isIts && !_rule.in(spin) && _rule.showsWild(spin)) game().Landing->greet(reel, _rule.Wilds, wildLanding);
    }
    Routine settle(const Spin&) override {
        // Keeps the spin from going on while the middle reel still moves.
        co_await until([this] { return !_moving.isRunning(); });
        game().reels().turnLonger(0);
    }
    Routine collect(const Spin&) override {
        // Goes by the next spin, which may be missing: the frame is there before the first nudged
        // spin begins and gone after the last one.
        _frame->setActive(game().nextSpin() && _rule.in(*game().nextSpin()));
        co_return;
    }
    void breakOff() override {
        _moving.stop();
        game().reels().turnLonger(0);
        _frame->setActive(false);
    }

private:
    Routine move(int from, int to) {
        co_await until([this] { return game().reels().isSpinning(); });  // the others
        // Sweeps to the last wild, back to the first, then to the result. From 10 to 9 the reel
        // goes 10, 12, 8, 9. A leg that would end where it starts is left out, as from 12 to 8,
        // which is a single leg.
        for (int stop : {_rule.stops().back(), _rule.stops().front(), to}) {
            if (stop != from) co_await nudgeReel(game().reels(), _rule.Reel, from, stop);
            from = stop;
        }
        game().play(wildLanding);
    }

    static constexpr auto wildLanding = "nudge_wild_landing";

    const LuckyBreakRule& _rule;
    const Ref<SceneObject> _frame;
    RoutineHandle _moving;
};

// Why no reel has moved stands on a card, as films told their stories then.
class LuckyBreakShow : public Show {
public:
    LuckyBreakShow(SlotGameController& game, const LuckyBreakRule& rule) : Show(game, rule) {
        const std::string picture = MachineArt::of(game.Look.Art).name("break");
        SceneObject& card = Skin::addImage(game.object(), picture, reelsWindow.center(), {700, 394}).object();
        card.add<Canvas>(200);
        Skin::addText(card, "THE FILM BREAKS …", {-8, 50}, {500, 60}, Skin::plain(44));
        Skin::addText(card, "… BUT THE PIANIST PLAYS ON", {-8, -16}, {500, 50}, Skin::plain(28));
        _card = card.add<GameWidget>();
        card.setActive(false);
    }

    Routine play(const Spin& spin) override {
        if (!spin.isBaseGame() || !spin.HasNext) co_return;  // nothing else wins free spins
        game().play("feature_trigger");
        // Awaited, so this routine ends only when the card has had its time.
        co_await _card->showFor(1.8);
    }

private:
    Ref<GameWidget> _card;
};

void LuckyBreakRule::show(SlotGameController& game) {
    game.addShow<WildStackShow>(*this);
    game.addShow<LuckyBreakShow>(*this);
}

Part* LuckyBreak::make(Rules& rules) const {
    return new LuckyBreakRule(rules, *this);
}

}  // namespace
}  // namespace pyxa
