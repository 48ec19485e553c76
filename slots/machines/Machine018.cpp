/*
 * Sets up a one-line machine with jackpots and free spins, and adds a part that lowers small
 * multiplying reels in front of the others. The rule works on a spin that has already landed: it
 * tries out wilds and numbers, keeps them only if the line wins more, and stores the stops of the
 * small reels as its decision. Later it multiplies the wins by these stops, and the show plays
 * them back while the main reels turn longer. Stops are listed by main reel throughout, so the
 * three places of the show must keep that order.
 */
#include "core/ui/Skin.h"
#include "core/utility/RandUtil.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// A small reel is lowered before some of the others. The symbol behind it turns wild, and its number multiplies the
// win; several numbers add up. It only comes where it wins more than the reels do without it.
struct StageReels {
    std::string_view Name = "StageReels";
    std::string_view Reel;    // the name of reels of which it is the only one
    int WildAt = 0;           // on every reel
    std::string_view Unless;  // three of these are on the line, which win something else: "TICKETS, JACKPOT"
    double Chance = 0, ChanceFree = 0;
    std::string_view Count, CountFree;  // "1:94 2:6"

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line at the opera. Singers win jackpots, golden tickets free spins, and reels may come down from the stage.
MACHINE(Machine018, "Opera Box Office") {
    look({.Main = "#7a1424",
          .Accent = "#ffdf9a",
          .Buttons = "#b8862a",
          .InfoButton = "#3a4a8a",
          .Paper = "#f8eedc",
          .BackgroundMain = "#c83a4a",
          .FreeGameMain = "#3a2a7a",
          .Symbols = "JACKPOT diva; JACKPOTW divafree; WILD glasses; WILDW glassesfree; SEVEN color=#b8182c; SEVENW "
                     "sevenfree; BAR3 color=#3a2a5a; BAR3W bar3free; BAR2 color=#3a2a5a; BAR2W bar2free; BAR1 "
                     "color=#3a2a5a; BAR1W bar1free",
          .Music = "machine_music_temple",
          .Tunes = "5 15",
          .FeaturesTurnQuietly = true});
    oldTimer();
    // The symbols with a W at the end are the golden tickets. WILDW is both a ticket and a wild,
    // hence its place in two groups.
    symbols(R"(
        JACKPOT JACKPOTW* WILD WILDW* SEVEN SEVENW* BAR3 BAR3W* BAR2 BAR2W* BAR1 BAR1W* BLANK
        X1=1 X2=2 X3=3 X5=5 X8=8 X10=10
    )");
    group("TICKETS", "JACKPOTW WILDW SEVENW BAR3W BAR2W BAR1W");
    group("WILDS", "WILD WILDW");
    // WILD is third on each strip, and with a blank before each symbol that is stop 2 * 2 + 1 = 5.
    // WildAt below relies on it, so a symbol moved in front of WILD on one strip breaks it.
    reels(R"(
          5 | BLANK:61? / BAR1:229+ BAR2W:90 WILD:44 BAR3:130 JACKPOT:110 BAR1W:90 SEVEN:90 BAR2:160 JACKPOTW:30 BAR1:242+
              BAR3W:80
          5 | BLANK:61? / BAR2:170 SEVENW:60 WILD:40 BAR1:254+ BAR3:130 JACKPOT:120 BAR2W:90 BAR1:227+ SEVEN:70 WILDW:20
              BAR1W:110
          5 | BLANK:61? / BAR1:252+ JACKPOT:110 WILD:36 BAR2:170 BAR1W:110 SEVEN:60 BAR3:120 BAR1:239+ BAR3W:80 BAR2:150
              SEVENW:80
    )");
    rows(1);
    reels("stage", R"(
          0 | X1:20 X5:4 X2:10 X3:8 X1:20 X8:2 X2:12 X5:6 X1:10 X3:8 X2:12 X10:2 X1:20 X3:7 X2:10 X5:4 X1:10 X3:8 X2:10
              X8:1
    )");
    lines(1, R"(
        DIVAS    100  all  JACKPOT JACKPOTW WILDS
        SEVENS   50   all  SEVEN SEVENW WILDS
        3 BARS   20   all  BAR3 BAR3W WILDS
        2 BARS   8    all  BAR2 BAR2W WILDS
        1 BAR    2.6  all  BAR1 BAR1W WILDS
        ANY BAR  1    all  BAR3 BAR3W BAR2 BAR2W BAR1 BAR1W WILDS
    )");
    add(Jackpots{.Tiers = "MINOR 50, MAJOR 200, GRAND 2000 0.001 from 1000",
                 .Draws = "MINOR:90 MAJOR:10",
                 .When = "all JACKPOT JACKPOTW on line",
                 .Keys = "marnu"});
    add(FreeSpins{.When = "all TICKETS on line", .Count = "7", .CountsUp = true});
    // The chances are those of a try, not of reels coming down, as a try that wins nothing more is
    // taken back. Of 100 tries in the base game 94 are made with one reel and 6 with two. Three
    // are possible only in free spins.
    add(StageReels{.Reel = "stage",
                   .WildAt = 5,
                   .Unless = "JACKPOT JACKPOTW, TICKETS",
                   .Chance = 1.0 / 18,
                   .ChanceFree = 2.0 / 3,
                   .Count = "1:94 2:6",
                   .CountFree = "1:89 2:10 3:1"});
    add(BetSign{.Says = "Bet 1,000+ for the Grand Jackpot"});
    add(Tips{.Says = "THREE GOLDEN TICKETS ON THE LINE WIN 7 FREE SPINS"});
    presets("JACKPOT: 9 11 3 mega_win, FREE: 3 3 9 free_game, SEVEN: 13 17 11 super_win, BARS: 1 7 1");
    tell("WILD", "The glasses stand for any symbol on the line, but win no jackpots and replace no golden tickets.");
    tell("JACKPOT", "Three singers on the line win a jackpot. The Grand Jackpot is for bets of 1,000 and more.");
    tell("SEVENW BAR1W", "Three symbols with golden tickets on the line win 7 free spins, also in free spins.");
    tell("X5",
         "A small reel may come down from the stage: the symbol behind it turns wild, and its number multiplies your "
         "win. Several numbers add up, but 1X adds nothing.");
    returns(0.9258, 0x3f3d06f33194123c);

    // Bets from 1,000 on replace the sign, which asks for just such a bet, and the draw of
    // jackpots. The grand one takes its 1 from the 10 of MAJOR, so the weights still add up to
    // 100.
    fromBet(1000);
    add(BetSign{});
    // A copy, which has to be added again for the change to count.
    auto jackpots = added<Jackpots>();
    jackpots.Draws = "MINOR:90 MAJOR:9 GRAND:1";
    add(jackpots);
    returns(0.9301, 0x46abac7ad34daff7);
}

namespace pyxa {
namespace {

struct ReelsLowered : Decision {
    std::vector<int> Stops;  // of the small reel before each of the others; -1: there is none

    void members(engine::Members& m) override { m("Stops", Stops); }
};

// A spin has this decision only if reels really came down. Both multiply and the show take its
// absence as nothing to do.
class StageReelsRule : public Deciding<ReelsLowered> {
public:
    StageReelsRule(Rules& rules, const StageReels& options)
        : Deciding(rules, options.Name),
          Reels(*rules.Tables.reels(options.Reel)),
          _options(options),
          _count(rules.Tables.weightedNumbers(options.Count)),
          _countFree(rules.Tables.weightedNumbers(options.CountFree)) {
        rules.Tables.record(options.Reel, options.WildAt, options.Unless, options.Chance, options.ChanceFree);
        // Each part between commas becomes one list of symbols: the singers and the tickets are
        // checked separately, and a mix of both stops nothing unless it fits one list.
        for (std::string_view row : split(options.Unless, ",")) _unless.push_back(rules.Tables.symbols(row));
    }

    const SlotReelsSet& Reels;

    // Lowering changes the stops themselves, so it belongs to the step of the stops; the factors
    // come when there are wins to multiply.
    void join(Order& order) override {
        order.at<&StageReelsRule::lower>(Step::Stops, *this);
        order.at<&StageReelsRule::multiply>(Step::Factors, *this);
    }
    std::vector<std::string> cheats() const override { return {"rnd", "always"}; }
    // Any text other than "always" goes back to chance. Even then lower heeds it only where
    // testers are obeyed.
    void force(std::string_view text) override { _isAlways = text == "always"; }
    // Numbers above one are added up.
    double timesOf(const std::vector<int>& stops) const {
        // X3 and X5 give 8, X1 and X5 give 5, and X1 alone gives 1: an X1 counts as 0 in the sum,
        // and the maximum keeps a win from being multiplied by nothing. A stop of -1 also counts
        // as 0.
        double times = 0;
        for (int stop : stops) {
            const double number = stop < 0 ? 0 : Reels.Reels.front().strip()[static_cast<std::size_t>(stop)]->factor();
            times += number > 1 ? number : 0;
        }
        return std::max(times, 1.0);
    }

private:
    // True if the symbols on the line of all reels belong to one of the lists. A wild put there
    // would spoil the jackpot or the free spins.
    bool winsOtherwise(const Spin& spin) const {
        return std::ranges::any_of(_unless, [&](const std::vector<Symbol>& row) {
            return std::ranges::all_of(spin.Reels,
                                       [&](const SpunReel& reel) { return reel.symbols()[1]->isAnyOf(row); });
        });
    }

    // Tries the small reels on the landed spin and compares. Three BAR1 win 2.6: with an X1 they
    // would still win 2.6, so the reels are put back, while an X2 makes it 5.2 and stays. A line
    // that wins nothing either way is also put back, since the new win must be greater.
    void lower(Spin& spin) {
        const bool isDrawn = _rules.Randomizer.real() < (spin.isBaseGame() ? _options.Chance : _options.ChanceFree);
        if ((!isDrawn && !(_isAlways && _rules.obeysTesters())) || winsOtherwise(spin)) return;
        const double before = _rules.lineWinOf(spin);
        // A copy of the reels as they landed, needed because the wilds are set in the spin itself
        // for lineWinOf to see them.
        const std::vector<SpunReel> landed = spin.Reels;
        std::vector<int> stops(landed.size(), -1);
        for (int left = static_cast<int>(_rules.draw(spin.isBaseGame() ? _count : _countFree)); left > 0;) {
            const std::size_t reel = _rules.Randomizer.below(static_cast<std::uint32_t>(stops.size()));
            // A reel that already has a small one is drawn again without counting. The loop ends
            // only if the count is no higher than the number of reels, so Count and CountFree may
            // not go above 3 here.
            if (stops[reel] >= 0) continue;
            stops[reel] = _rules.draw(Reels.Reels.front().Weights);
            spin.Reels[reel].stopAt(_options.WildAt);
            left--;
        }
        if (_rules.lineWinOf(spin) * timesOf(stops) > before) {
            decide(spin).Stops = std::move(stops);
        } else {
            spin.Reels = landed;
        }
    }
    void multiply(Spin& spin) {
        if (!in(spin)) return;
        for (Combo& win : spin.reelsCombos()) win.Factor *= timesOf(in(spin)->Stops);
    }

    const StageReels _options;
    const WeightedValues<double> _count, _countFree;
    std::vector<std::vector<Symbol>> _unless;
    bool _isAlways = false;
};

// They come down one after another while the reels turn, which only stop when the last of them rests.
class StageReelsShow : public Show {
public:
    // Builds the three small reels once, above the main ones, and leaves them hidden. They share
    // the rule's strips, so a stop from the decision shows the number the rule has counted with.
    StageReelsShow(SlotGameController& game, const StageReelsRule& rule) : Show(game, rule), _rule(rule) {
        constexpr Vec2 size{112, 92};
        for (float x : {-190.0F, 0.0F, 190.0F}) {
            SceneObject& place = Skin::addObject(game.object(), "StageReel", {x, 118}, size);
            Skin::addImage(place, "reel_border", {}, size + Vec2{14, 14}, {{"main", game.Look.Accent}});
            ReelsLook look{.symbols = game.Look.Symbols, .area = size, .paper = game.Look.Paper};
            auto& reels = addReels(place, rule.Reels, look);
            reels.initialize(rule.Reels);
            reels.showDefaultReelStops();
            reels.SpinProfiles.front().SpinningDuration += 0.5F;
            place.setActive(false);
            _places.emplace_back(place);
            _reels.emplace_back(reels);
        }
    }

    // Nobody should raise the bet for what they have multiplied.
    void refresh() override {
        if (game().hasNewBet()) raise();
    }
    // Clears what the last spin left, then makes the main reels turn longer by 2.4 seconds for
    // each small reel, less 0.8: 1.6 for one, 4.0 for two, 6.4 for three.
    Routine begin(const Spin& spin) override {
        raise();
        const ReelsLowered* lowered = _rule.in(spin);
        if (!lowered) co_return;
        constexpr float each = 2.4F, usual = 0.8F;  // seconds
        const auto count = std::ranges::count_if(lowered->Stops, [](int stop) { return stop >= 0; });
        game().BaseReels->turnLonger(each * static_cast<float>(count) - usual);
        // Started on its own instead of awaited, because it first waits for the main reels to
        // turn, and begin has to end without it.
        _lowering = start(lower(lowered->Stops));
    }
    // Holds up the spin until the last small reel rests, then ends the music. The small reels stay
    // in view with their numbers until the next spin or a new bet.
    Routine settle(const Spin&) override {
        if (!_isOn) co_return;
        co_await until([this] { return !_lowering.isRunning(); });
        game().Music->end();
        _isOn = false;
        co_await game().pause(0.3);
    }
    void breakOff() override { raise(); }

private:
    // Takes the stops by value, since the routine outlives the call that started it. The small
    // reels come down in random order, and those with a stop of -1 are left out.
    Routine lower(std::vector<int> stops) {
        _isOn = true;
        game().Music->begin("bonus_music");
        std::vector<std::size_t> order{0, 1, 2};
        RandUtil::shuffle(order);
        co_await until([this] { return game().reels().isSpinning(); });  // the player may have stopped the last spin
        for (std::size_t reel : order) {
            if (stops[reel] < 0) continue;
            game().play("feature_trigger");
            _places[reel]->setActive(true);
            const OperationPtr spin = _reels[reel]->spin({{0, stops[reel]}});
            // A player who stops the main reels also cuts this short. The spin is awaited in any
            // case, so the number rests before its sound plays and the next reel comes.
            co_await until([&] { return spin->isDone() || game().reels().isForceStop(); });
            _reels[reel]->forceStop();
            co_await spin;
            // An X1 adds nothing, so it gets the plain sound of a stop.
            game().play(_rule.timesOf({stops[reel]}) > 1 ? "multiplier_up" : "side_reel_stop");
            co_await game().pause(0.3);
        }
    }
    // Also called when nothing is lowered. The routine is stopped before the places are hidden, or
    // it could bring another one down afterwards, and the extra turning time is reset so that it
    // doesn't carry over to the next spin.
    void raise() {
        _isOn = false;
        _lowering.stop();
        game().BaseReels->turnLonger(0);
        for (const auto& place : _places) place->setActive(false);
    }

    const StageReelsRule& _rule;
    std::vector<Ref<SceneObject>> _places;
    std::vector<Ref<SlotReelsGroupController>> _reels;
    RoutineHandle _lowering;
    bool _isOn = false;
};

// Defined last because it needs the complete rule and show, which Shown puts together.
Part* StageReels::make(Rules& rules) const {
    return new Shown<StageReelsRule, StageReelsShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
