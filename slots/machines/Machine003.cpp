/*
 * Describes a machine of five reels and four rows as data, and adds two features of its own, each
 * split into a rule that decides and a show that presents. In the first, coins from paid spins
 * pile up on a heap until a draw, a full heap or a purchase starts respins. The rule does this
 * while a spin is worked out and leaves a decision, from which the show later fills its meter. In
 * the second, two drums during free spins win a few more. Both rules look up the part they build
 * on when they join the order of steps.
 */
#include <algorithm>

#include "core/ui/ButtonWidget.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/dress/ProgressMeter.h"
#include "slots/engine/dress/Question.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/HoldAndRespinRule.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// Coins that land in paid spins roll down to the giant, at each bet to another one. The more he has, the likelier they
// are to wake him: then respins begin that the reels haven't won. The player may also wake him for a price, which
// falls.
struct SleepingGiant {
    std::string_view Name = "SleepingGiant";
    // The name by which join looks up the respins, so it must match that part's own name.
    std::string_view Respins = "Respins";
    // The text in remark says eight in words and has to change with this number.
    int Coins = 8;  // that the respins begin with
    std::string_view
        Levels;       // "0: 1 in 3000 100": from so many coins on, the chance that he wakes, and the price in bets
    int Most = 4500;  // coins; with them he wakes for sure

    Part* make(Rules& rules) const;
};

// In free spins fewer symbols are enough for a few more of them.
struct SecondHelping {
    std::string_view Name = "SecondHelping";
    std::string_view Symbol;
    int Count = 2, Wins = 5;

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Pays each way over five reels of four rows. Eight coins start respins, and so does the giant when he wakes.
MACHINE(Machine003, "Old Grumble's Quarry") {
    look({.Main = "#3c2f5c",
          .Accent = "#ffb45a",
          .Buttons = "#e0602a",
          .InfoButton = "#2a8a94",
          .BackgroundMain = "#ffb890",
          .FreeGameMain = "#a890ff",
          .Symbols = "* ink=#1c1430; SCAT1 scatter; SCAT2 prize; WILD2X wildx name=2X; WILD3X wildx name=3X",
          .Music = "machine_music_temple",
          .FreeGameMusic = "free_spins_music_night",
          .Tunes = "PIC1:3 PIC2 5 10"});
    symbols("WILD WILD2X WILD3X PIC1 PIC2 PIC3 PIC4 PIC5 A K Q J TEN NINE SCAT1* SCAT2*");
    // Lets the pay table name all three wilds at once.
    group("WILDS", "WILD WILD2X WILD3X");
    rows(4);
    // Coins stand in stacks of three or four, and four rows are in sight, so two reels full of
    // coins are enough for the eight that start respins. WILD is on the three middle strips only;
    // WILD2X and WILD3X are on none and come in through DrawnSymbols.
    reels(R"(
         17 | Q PIC1 PIC1 PIC1 K PIC1 PIC1 J Q PIC1 PIC1 TEN Q K PIC2 J SCAT2 SCAT2 SCAT2 SCAT2 J TEN PIC4 Q K J
              SCAT1 A Q K PIC2 J NINE Q PIC5 K J NINE PIC4 Q K J SCAT1 A Q K PIC2 J TEN Q PIC5 K J SCAT2 SCAT2 SCAT2
              K J PIC3 A Q K PIC2 J NINE Q PIC1 K J Q PIC2 K J Q PIC5 K J Q PIC1 J A PIC1 Q K PIC2 Q PIC3
         35 | TEN J PIC1 PIC1 A PIC3 NINE TEN PIC4 Q TEN PIC1 PIC1 PIC1 A TEN PIC1 PIC1 K PIC3 TEN PIC4 NINE SCAT2
              SCAT2 SCAT2 A TEN PIC2 K TEN PIC3 NINE TEN SCAT2 SCAT2 SCAT2 SCAT2 TEN J PIC3 TEN PIC1 A PIC3 K SCAT1
              TEN PIC3 J PIC4 TEN WILD A PIC5 NINE PIC3 TEN WILD Q PIC3 TEN PIC4 A PIC1 NINE PIC5 TEN PIC3 Q WILD TEN
              PIC3 A PIC4 K TEN PIC3 J TEN SCAT1 A K PIC3 Q PIC5 K PIC2 Q PIC5
         62 | NINE PIC1 PIC1 PIC1 A PIC1 PIC1 TEN PIC1 NINE PIC3 J PIC4 NINE PIC5 A PIC3 TEN PIC2 NINE SCAT2 SCAT2
              SCAT2 NINE PIC5 A PIC3 TEN SCAT1 NINE J PIC4 NINE PIC5 A WILD TEN PIC3 NINE PIC4 J PIC5 NINE WILD A
              PIC3 TEN PIC4 NINE PIC5 Q SCAT1 NINE A PIC4 K PIC5 NINE PIC2 Q PIC3 SCAT2 SCAT2 SCAT2 SCAT2 K PIC2 NINE
              PIC3 TEN PIC4 NINE A J PIC5 NINE TEN NINE SCAT1 A J NINE PIC3 K NINE A WILD Q NINE PIC3 K NINE A Q PIC3
              NINE PIC1 PIC1 A TEN
         69 | K PIC1 PIC1 PIC1 Q A PIC1 PIC1 K PIC1 PIC1 PIC1 J PIC1 PIC1 K PIC4 Q PIC1 PIC1 A PIC4 PIC2 NINE PIC5
              PIC4 K SCAT1 PIC3 Q PIC2 PIC4 SCAT2 SCAT2 SCAT2 NINE PIC5 K PIC5 PIC4 Q WILD A PIC4 J PIC2 K PIC5 WILD
              Q PIC4 TEN WILD J PIC4 K PIC4 PIC2 Q PIC5 TEN PIC4 A PIC2 PIC3 K PIC4 Q SCAT2 SCAT2 SCAT2 SCAT2 A PIC3
              K PIC4 Q PIC2 NINE PIC5 TEN WILD K PIC4 Q PIC2 J PIC5 K SCAT1 Q PIC2 A PIC3 Q PIC5
         41 | Q PIC1 PIC1 PIC1 K PIC1 PIC1 PIC1 A Q PIC1 PIC1 PIC1 J PIC1 PIC1 Q PIC5 K PIC2 TEN PIC3 Q PIC4 J SCAT1
              Q PIC5 K PIC2 PIC5 TEN PIC3 A SCAT1 Q PIC5 K PIC2 NINE SCAT2 SCAT2 SCAT2 SCAT2 Q PIC5 K PIC2 NINE PIC5
              PIC3 TEN SCAT2 SCAT2 SCAT2 K PIC2 PIC3 J PIC5 TEN PIC2 Q PIC3 K SCAT1 J PIC2 NINE PIC3 Q PIC5 K PIC2 A
              PIC3 Q PIC5 K PIC2 Q PIC5 K PIC2 Q PIC5 K PIC2 Q PIC5 K PIC2 A PIC3 Q PIC5 K PIC2 Q PIC5 K PIC2 Q PIC4
              Q PIC5 K PIC2
    )");
    reels("free", R"(
          0 | Q PIC1 PIC1 PIC1 K PIC1 PIC1 J Q PIC1 PIC1 TEN Q K PIC2 J SCAT2 SCAT2 SCAT2 SCAT2 J TEN PIC4 Q K J
              SCAT1 A Q K PIC2 J NINE Q PIC5 K J NINE PIC4 Q K J SCAT1 A Q K PIC2 J TEN Q PIC5 K J SCAT2 SCAT2 SCAT2
              K J PIC3 A Q K PIC2 J NINE Q PIC5 K J Q PIC2 K J Q PIC5 K J Q PIC1 J A PIC1 Q K
          0 | TEN J PIC1 PIC1 A PIC3 NINE TEN PIC4 Q TEN PIC1 PIC1 PIC1 A TEN PIC1 PIC1 K PIC3 TEN PIC4 NINE SCAT2
              SCAT2 SCAT2 A TEN PIC3 K TEN PIC3 NINE TEN SCAT2 SCAT2 SCAT2 SCAT2 TEN J PIC3 TEN PIC5 A PIC3 K SCAT1
              TEN PIC3 J PIC4 TEN WILD A PIC5 NINE PIC3 TEN WILD Q PIC3 TEN PIC4 A PIC3 NINE PIC5 TEN PIC3 Q WILD TEN
              PIC3 A PIC4 K TEN PIC3 J TEN SCAT1 A K PIC3
          0 | NINE PIC1 PIC1 PIC1 A PIC1 PIC1 TEN PIC1 NINE PIC3 J PIC4 NINE PIC5 A PIC3 TEN PIC2 NINE SCAT2 SCAT2
              SCAT2 NINE PIC5 A PIC3 TEN SCAT1 NINE J PIC4 NINE PIC5 A WILD TEN PIC3 NINE PIC4 J PIC5 NINE WILD A
              PIC3 TEN PIC4 NINE PIC5 Q SCAT1 NINE A PIC4 K WILD NINE PIC2 Q PIC3 SCAT2 SCAT2 SCAT2 SCAT2 K PIC2 NINE
              PIC3 TEN PIC4 NINE A J WILD NINE TEN NINE SCAT1 A J NINE PIC3 K NINE A WILD Q NINE PIC3 K NINE A Q PIC3
              NINE PIC1 PIC1 A TEN
          0 | K PIC1 PIC1 PIC1 Q A PIC1 PIC1 K PIC1 PIC1 PIC1 J PIC1 PIC1 K PIC4 Q PIC1 PIC1 A PIC4 PIC2 NINE PIC5
              PIC4 K SCAT1 PIC3 Q PIC2 PIC4 SCAT2 SCAT2 SCAT2 NINE PIC5 K PIC5 PIC4 Q WILD A PIC4 J PIC2 K PIC5 WILD
              Q PIC4 TEN WILD J PIC4 K PIC4 PIC2 Q PIC5 TEN PIC4 A PIC2 PIC3 K PIC4 Q SCAT2 SCAT2 SCAT2 SCAT2 A PIC3
              K PIC4 Q PIC2 NINE PIC5 TEN WILD K PIC4 Q PIC2 J PIC5 K SCAT1 Q
          0 | Q PIC1 PIC1 PIC1 K PIC1 PIC1 PIC1 A Q PIC1 PIC1 PIC1 J PIC1 PIC1 Q PIC5 K PIC2 TEN PIC3 Q PIC4 J SCAT1
              Q PIC5 K PIC2 PIC5 TEN PIC3 A SCAT1 Q PIC5 K PIC2 NINE SCAT2 SCAT2 SCAT2 SCAT2 Q PIC5 K PIC2 NINE PIC5
              PIC3 TEN SCAT2 SCAT2 SCAT2 K PIC2 PIC3 J PIC5 TEN PIC2 Q PIC3 K PIC5 J PIC2 NINE PIC3 Q PIC5 K PIC2 A
              PIC3 Q PIC5 K PIC2 Q PIC5 K PIC2 Q PIC5 K PIC2 Q PIC5 K PIC2
    )");
    // Each way pays by itself: PIC1 twice on the first reel, once on the second and three times on
    // the third makes 2 × 1 × 3 = 6 ways at 0.5, together 3. Only PIC1 and NINE pay from two reels
    // on.
    anywhere(R"(
        ways with WILDS  5     4     3     2
        PIC1             2     1     0.5   0.1
        PIC2             1.25  0.75  0.5   -
        PIC3             1.25  0.75  0.5   -
        PIC4             1     0.7   0.2   -
        PIC5             1     0.7   0.2   -
        A                0.75  0.5   0.1   -
        K                0.75  0.5   0.1   -
        Q                0.75  0.2   0.05  -
        J                0.75  0.2   0.05  -
        TEN              0.75  0.1   0.05  -
        NINE             0.75  0.1   0.05  0.02
    )");
    // Drums count wherever they land, while the ways above need neighbouring reels from the first
    // one on.
    anywhere(R"(
        any    5   4   3
        SCAT1  20  10  2
    )");
    add(Jackpots{.Tiers = "MINI 20, MINOR 50, MAJOR 125 0.002, GRAND 1000 0.001", .Announced = "MAJOR GRAND"});
    // The weights add up to 100, so a WILD in free spins becomes 2X with 51 in 100 and 3X with 49.
    // Each symbol drawn here needs its factor in WildFactors below.
    add(DrawnSymbols{.Places = "WILD",
                     .Draws = "WILD2X:51 WILD3X:49",
                     .In = "FreeSpins",
                     .IsForReel = true,
                     .SeenWhen = DrawnSymbols::Seen::Winning});
    add(WildFactors{.Wilds = "WILD2X:2 WILD3X:3", .AreAllInSight = true, .In = "FreeSpins"});
    // Each value or jackpot name is followed by its weight. The names must be tiers of Jackpots;
    // GRAND is missing here because a full board wins it.
    add(ValuedCoins{.Coin = "SCAT2",
                    .Values = "1:370000 2:350000 3:98000 4:35000 5:20000 10:10000 15:2000 20:2000 50:2500 MINI:40000 "
                              "MINOR:14000 MAJOR:1000"});
    // With 16 coins he wakes with 1 in 2000 and costs 82.5 bets. The first level has to start at
    // 0, or an empty heap would have no level.
    add(SleepingGiant{.Levels = "0: 1 in 3000 100, 16: 1 in 2000 82.5, 151: 1 in 2000 66, 1001: 1 in 1000 49.5, "
                                "2001: 1 in 1000 33, 3001: 1 in 100 16.5"});
    // The board has 5 × 4 = 20 cells, so the tension begins two coins short of a full one.
    add(HoldAndRespin{.From = 8, .Chance = "1 in 10", .HardCell = "1 in 8001", .FullWins = "GRAND", .TenseFrom = 18});
    // Exactly two drums count here, since three or more win by the rule of the free spins below.
    add(SecondHelping{.Symbol = "SCAT1"});
    add(FreeSpins{.When = "any>=3 SCAT1", .Count = "3:8 4:15 5:20", .Reels = "free"});
    add(Tips{.Says = "EIGHT COINS START THE RESPINS. OLD GRUMBLE GATHERS COINS, TOO: WHEN THEY WAKE HIM, HE STARTS "
                     "THEM HIMSELF",
             .AskedAt = "heap"});
    add(Greeting{.Symbols = "SCAT2", .IsBeforeMusic = true});
    // Stops count from zero. Three drums come from the middle reels; x4 moves the first reel to a
    // stop that shows one, and x5 the last reel too.
    const std::string_view outcomes = R"(
        FREE GAMES x3: 13 46 27 27 10, FREE GAMES x4: 41 46 27 27 10, FREE GAMES x5: 41 46 27 27 24,
        CASH x8: 17 10 10 10 41, CASH x12: 17 10 62 10 41, CASH x16: 17 33 62 67 41, CASH + FG: 17 46 27 27 41
    )";
    presets(outcomes);
    // The same stops serve here because both sets of strips agree wherever these outcomes land.
    presets("free", outcomes);
    tell("WILD WILD2X WILD3X",
         "Stands for any symbol but drums and coins. In free spins every wild in sight doubles or trebles all wins but "
         "those of coins.");
    tell("SCAT1",
         "Three, four or five drums pay 2, 10 or 20 times your bet and win 8, 15 or 20 free spins. In these, two drums "
         "are enough for 5 more. In respins they don't count.");
    tell("SCAT2",
         "Eight or more are held, and every other cell spins again: three times, and three times anew after each coin "
         "that joins them. Then all of them pay, and a full board wins the GRAND jackpot besides.");
    tell("PIC1",
         "Old Grumble gathers the coins of each bet. The more he has, the sooner they wake him, and then he starts the "
         "respins himself. You may also wake him for a price, which falls as his heap grows.");
    returns(0.9429, 0xc7fdcfd40f878c1d);
}

namespace pyxa {
namespace {

// What a paid spin with new coins leaves for the show. Without coins, or in a bought game, there
// is none, and the show then leaves the heap as it is.
struct CoinsHeaped : Decision {
    // Taken before waking empties the heap, so the meter can still show how full it was.
    int Count = 0;         // with this spin's
    // Also true when the heap is full or a tester has asked for it.
    bool IsAwake = false;  // by luck

    void members(engine::Members& m) override { m("Count", Count)("IsAwake", IsAwake); }
};

// Keeps the heap and decides when the giant wakes. In a normal paid spin only gather does
// anything: it adds the coins and draws. In a bought game rest holds the reels, hide takes their
// cells out of sight, and gather starts the respins without a draw.
class SleepingGiantRule : public Deciding<CoinsHeaped> {
public:
    SleepingGiantRule(Rules& rules, const SleepingGiant& options) : Deciding(rules, options.Name), _options(options) {
        for (std::string_view text : split(options.Levels, ",\n")) {
            const auto [from, odds] = divide(text, ':');
            const std::vector<std::string_view> words = split(odds);
            // After the colon there must be four words, as in 1 in 3000 100; anything else stops
            // the machine from being built.
            if (words.size() != 4 || words[1] != "in")
                throw std::invalid_argument("'" + std::string(text) + "' is no level such as 0: 1 in 3000 100");
            // The text 16: 1 in 2000 82.5 becomes From 16, Hits 1, Of 2000 and Price 82.5.
            _levels.push_back(
                {wholeNumber(trim(from)), wholeNumber(words[0]), wholeNumber(words[2]), realNumber(words[3])});
        }
        rules.Tables.record(options.Levels, options.Coins, options.Most);
    }

    int count() const { return _count; }
    int most() const { return _options.Most; }
    double price() const { return level().Price; }  // in bets
    const ValuedCoinsRule& coins() const { return _respins->coins(); }
    const HoldAndRespinRule& respins() const { return *_respins; }
    // The next game consists of the respins alone.
    void buy(std::vector<int> stops) { _bought = std::move(stops); }
    // Needed when the game refuses the purchase; otherwise the next paid spin would be taken for a
    // bought one.
    void dontBuy() { _bought.clear(); }

    void join(Order& order) override {
        // Looked up here and not in the constructor, because this part is added before the
        // respins.
        _respins = &_rules.part<HoldAndRespinRule>(_options.Respins);
        order.at<&SleepingGiantRule::rest>(Step::Strips, *this);
        order.at<&SleepingGiantRule::hide>(Step::Cells, *this);
        order.at<&SleepingGiantRule::gather>(Step::Collect, *this);
    }
    // Each bet has a heap of its own, so the count changes when the bet does.
    void keptPerBet(engine::Members& m) override { m("Scats", _count); }
    // Brings a kept count back into the range from 0 to Most, on which level relies.
    void check() override { _count = std::clamp(_count, 0, _options.Most); }
    // Any number of coins, such as the last one of each level.
    std::vector<std::string> cheats() const override {
        std::vector<std::string> all{"wake", "0"};
        // With this machine's levels the list is wake, 0, 15, 150, 1000, 2000, 3000 and 4499, each
        // number one coin short of a change.
        for (std::size_t i = 1; i < _levels.size(); i++) all.push_back(std::to_string(_levels[i].From - 1));
        all.push_back(std::to_string(_options.Most - 1));
        return all;
    }
    void force(std::string_view text) override {
        // Waking is only noted here and takes effect in gather, at a paid spin that brings coins.
        text == "wake" ? void(_wakes = true) : void(_count = std::clamp(wholeNumber(text), 0, _options.Most));
    }

private:
    struct Level {
        int From, Hits, Of;
        double Price;
    };
    // Searches from the back for the last level reached: 151 coins give 1 in 2000 at 66 bets. The
    // levels must rise and start at 0, as the result is used without a check for none found.
    const Level& level() const {
        return *std::ranges::find_if(_levels.rbegin(), _levels.rend(),
                                     [this](const Level& l) { return _count >= l.From; });
    }
    // The respins that follow are no base game, so they are never taken for a bought one.
    bool isBought(const Spin& spin) const { return spin.isBaseGame() && !_bought.empty(); }

    // No reel turns in a game that is bought, and what they show wins nothing. The coins there belong to the last game.
    void rest(Spin& spin) {
        if (!isBought(spin)) return;
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
            // There must be one stop for each reel in _bought.
            _rules.hold(spin, reel, _bought[reel]);
            SpunReel& held = spin.Reels[reel];
            const std::span<const int> stops = held.reel().shownAt(held.stop());
            for (std::size_t row = 0; row < stops.size(); row++) {
                // Coins left over from the last game would otherwise be counted again, so another
                // symbol takes their place. This has to follow the hold, which settles what the
                // reel shows.
                if (coins().isKind(*held.symbols()[row]))
                    held.replace(row, _respins->besideCoins(held.reel(), stops[row]));
            }
        }
    }
    void hide(Spin& spin) {
        if (isBought(spin)) _rules.Sight = {};
    }

    void gather(Spin& spin) {
        // Coins in free spins and respins don't go to the heap.
        if (!spin.isBaseGame()) return;
        if (isBought(spin)) {
            // A purchase is good for one game and costs the heap, whatever was on it.
            _bought.clear();
            _count = 0;
            return _respins->award(spin, _options.Coins);
        }
        const int coins = coinsIn(spin);
        // No new coins, no draw: a spin without coins can't wake him, not even with a high heap.
        if (coins == 0) return;
        // The new coins count for this very draw: 14 on the heap and 3 more make 17, so the level
        // from 16 on applies.
        _count = std::min(_count + coins, _options.Most);
        // Gives a number from 0 to Of - 1; with 1 in 3000 only 0 wakes him.
        const auto drawn = static_cast<int>(_rules.Randomizer.below(static_cast<std::uint32_t>(level().Of)));
        CoinsHeaped& heaped = decide(spin);
        heaped.Count = _count;
        // A full heap wakes him even if the draw fails, which is what makes Most a promise.
        heaped.IsAwake = drawn < level().Hits || _count == _options.Most || std::exchange(_wakes, false);
        if (!heaped.IsAwake) return;
        _count = 0;
        _respins->award(spin, _options.Coins);
    }
    int coinsIn(const Spin& spin) const { return coins().count(spin); }

    const SleepingGiant _options;
    std::vector<Level> _levels;
    // Set by join; coins and respins can't be used before that.
    HoldAndRespinRule* _respins = nullptr;
    int _count = 0;
    std::vector<int> _bought;  // where the reels rest meanwhile; empty: nothing is bought
    bool _wakes = false;       // by testers
};

// A heap beside the reels, and a button to wake the giant. The quarry shakes while some of the good spins turn, and
// before great wins the giant himself looks in.
class SleepingGiantShow : public Show {
public:
    SleepingGiantShow(SlotGameController& game, SleepingGiantRule& rule) : Show(game, rule), _rule(rule) {
        _heap = addProgressMeter(game.object(), {-566, -92}, game.Look.Main, game.Look.Buttons);
        SceneObject& button = Skin::addObject(game.object(), "WakeGiant", {-566, -160}, {136, 74});
        button.add<Canvas>(60);
        _wake = Skin::addButton(button, "", {}, {136, 74}, game.Look.Buttons);
        _wake->object().getOrAdd<Button>().clicked.add<&SleepingGiantShow::ask>(*this);
        _price = Skin::addText(button, "", {0, 2}, {116, 56}, Skin::plain(18));
        // The text lies over the button and would otherwise catch its clicks.
        _price->takesPointer = false;
        _question = addQuestion(game.object(), reelsWindow.center(), "WAKE OLD GRUMBLE FOR",
                                {"WAKE HIM", "LET HIM SLEEP"}, game.Look.Main);
        // The second answer, index 1, is the refusal; buy goes on only with 0.
        _question->refusedBy(1);
        SceneObject& giant = Skin::addObject(game.object(), "Giant", reelsWindow.center(), {640, 640});
        giant.add<Canvas>(200);
        giant.add<Image>(drawPicture(MachineArt::of(game.Look.Art).name("pic1"), {640, 640})).takesPointer = false;
        _giant = giant.add<GameWidget>();
        giant.setActive(false);
    }

    void onUpdate() override {
        // Waking him starts a game, so it can't be asked for while another one runs or games start
        // by themselves.
        _wake->setInteractable(!game().isBusy() && !game().isAutoSpin());
        // Credits can change while the question is open, so what it says is brought up to date in
        // every frame.
        if (_question->object().activeInHierarchy()) _question->update(game().canPay(price()), remark());
    }
    void refresh() override {
        _question->Answer = 1;  // its price was that of another bet: coins from the store may have raised it
        // The flag is cleared as it is read, so the sound for a new heap is heard once.
        if (std::exchange(_isNew, false)) game().play("multiplier_reset");
        write(_rule.count());
    }

    Routine begin(const Spin& spin) override {
        _question->Answer = 1;  // whoever plays on hasn't bought
        // The respins themselves are not announced, only the spin that leads to them.
        if (_rule.respins().isPlayed(spin)) co_return;
        // True for a paid spin that is followed by another game, and for one in which the respins
        // were decided.
        const bool isTriggered = (spin.isBaseGame() && spin.HasNext) || _rule.respins().in(spin);
        const bool isGreat = spin.totalFactor() >= 10;
        // Even a good spin is announced only half the time, so a quiet start doesn't tell the
        // player that nothing is coming.
        if ((!isGreat && !isTriggered) || _random.below(2) == 1) co_return;
        // Gives the giant time to appear before the reels stop; stir or calm sets it back to 0.
        if (isGreat) game().reels().turnLonger(2.4F);
        // Not awaited, so the reels turn meanwhile; the handle lets calm stop it.
        _stirring = start(stir(isGreat));
    }
    Routine settle(const Spin&) override {
        // The reels may have stopped before the scene was over, and the giant mustn't stand in
        // front of the result.
        if (_stirring.isRunning()) calm();
        co_return;
    }

    Routine collect(const Spin& spin) override {
        const CoinsHeaped* heaped = _rule.in(spin);
        if (!heaped) co_return;
        game().play("scatter_collect");
        const Tween flight = flyPrizes(game().object(), game().reels(), _heap->object());
        // The coins fly in any case, but a hurried player doesn't wait for them.
        if (!game().isHurried()) co_await flight;
        // The meter rises only now, when the coins have arrived.
        write(heaped->Count);
        if (!heaped->IsAwake) co_return;
        game().play("meter_full");
        co_await world().tweens().shake(game().reels().object(), {14, 9, 0}, 24, 90, 1.6F);
        co_await game().PopUp->announce("OLD GRUMBLE", "IS AWAKE");  // or nobody would know what so few coins begin
    }
    // Whoever has woken him begins a new heap after that game.
    void rest(const Spin& spin) override { _isNew = !spin.HasNext && _rule.count() < _shown; }
    void breakOff() override { calm(); }

private:
    // Shakes the reels and, for a great win, lets the giant grow into view and go again: 2 + 0.5 +
    // 0.9 seconds before he fades. If it is stopped on the way, calm has to clear up.
    Routine stir(bool isGreat) {
        game().play("win_preview");
        const Tween shaking = world().tweens().shake(game().reels().object(), {9, 6, 0}, 18, 90, isGreat ? 2 : 1.2F);
        co_await shaking;
        if (isGreat) {
            game().play("win_burst");
            _giant->appear(0.2F);
            // Starts small so that the tween has something to grow; its easing swings a little
            // past full size.
            _giant->object().place.scale = {0.4F, 0.4F, 1};
            co_await world().tweens().scale(_giant->object(), {1, 1, 1}, 0.5F).ease(Ease::OutBack);
            co_await seconds(0.9);
            _giant->disappear(0.2F);
        }
        game().reels().turnLonger(0);
    }
    void calm() {
        // Stopped first, or the routine could go on and show the giant again.
        _stirring.stop();
        _giant->object().setActive(false);
        game().reels().turnLonger(0);
    }

    void write(int count) {
        // Remembered for rest, which compares it with the rule's own count.
        _shown = count;
        _heap->show(count, _rule.most());
        _price->setText("WAKE HIM\n" + StringUtil::getUSFormat4Symbols(price()));
    }
    // The level's price is in bets: 66 at a bet of 200 makes 13,200.
    std::int64_t price() const { return inCoins(_rule.price(), game().bet()); }

    void ask(Button&) {
        // A click while the question is open is ignored, so no two purchases run side by side.
        if (!_question->object().activeInHierarchy()) start(buy());
    }
    std::string remark() const {
        const std::int64_t left = game().credits() - price();
        const bool canPay = game().canPay(price());
        std::string remark = "He starts the respins with eight coins.";
        if (!canPay) remark += "\nYou have " + StringUtil::getPriceFormat(game().credits()) + ".";
        // The game may allow the payment although the credits don't cover the price; then no
        // remaining sum is named.
        if (canPay && left >= 0) remark += "\nYou keep " + StringUtil::getPriceFormat(left) + ".";
        return remark;
    }
    Routine buy() {
        // Fixed before the question, so the player pays what was asked. A change of bet calls
        // refresh, which answers no and so keeps this price from being used for another bet.
        const std::int64_t price = this->price();
        game().lockInteraction(true);
        co_await _question->askToPay(price);
        game().lockInteraction(false);
        // Asked again after the wait, as a game may have begun while the question was open.
        if (_question->Answer != 0 || game().isBusy()) co_return;
        std::vector<int> stops;
        // The reels keep standing where they are now, so the rule needs the stop of each in order
        // from the first.
        for (const auto& reel : game().BaseReels->ReelControllers) stops.push_back(reel->View->currentSymbol()->Stop);
        // Must come before buyGame, since the rule has to know of the purchase when the game is
        // worked out.
        _rule.buy(std::move(stops));
        // Only what goes beyond the bet is passed: at 100 bets that is 99, as the game itself
        // costs one.
        if (game().buyGame(price - game().bet())) co_return;
        _rule.dontBuy();
        game().play("error");
    }

    SleepingGiantRule& _rule;
    Ref<ProgressMeter> _heap;
    Ref<ButtonWidget> _wake;
    Ref<Label> _price;
    Ref<Question> _question;
    Ref<GameWidget> _giant;
    RoutineHandle _stirring;
    int _shown = 0;  // coins on the heap
    bool _isNew = false;
    Random _random;  // for the show alone
};

// --- Two drums in free spins ---------------------------------------------------------------------------------------

class SecondHelpingRule : public Part {
public:
    SecondHelpingRule(Rules& rules, const SecondHelping& options)
        : Part(rules, options.Name), Drum(rules.Tables.symbol(options.Symbol)), _options(options) {
        rules.Tables.record(options.Symbol, options.Count, options.Wins);
    }

    const Symbol Drum;
    // Asked by the rule and the show alike, so that both agree. It counts reels that show a drum,
    // not drums, and wants exactly Count of them: with three the free spins award their own 8, and
    // 5 more would come on top. The last mode must be the free spins, so drums in respins don't
    // count.
    bool isWon(const Spin& spin) const {
        const auto shows = [this](const SpunReel& reel) { return reel.shows(Drum); };
        return spin.Modes.back().Part == _spins->Number && std::ranges::count_if(spin.Reels, shows) == _options.Count;
    }

    void join(Order& order) override {
        // Looked up when joining, because the free spins are added after this part.
        _spins = &_rules.part<FreeSpinsRule>("FreeSpins");
        order.at<&SecondHelpingRule::win>(Step::Features, *this);
    }

private:
    void win(Spin& spin) {
        if (isWon(spin)) _spins->award(spin, _options.Wins);
    }

    const SecondHelping _options;
    FreeSpinsRule* _spins = nullptr;
};

// The drums shine before the free spins tell how many more there are.
class SecondHelpingShow : public Show {
public:
    SecondHelpingShow(SlotGameController& game, SecondHelpingRule& rule) : Show(game, rule), _rule(rule) {}

    Routine play(const Spin& spin) override {
        if (!_rule.isWon(spin)) co_return;
        game().Music->playFanfare("free_spins_trigger");
        // The second function picks the symbols in sight, the first makes them play; the wait
        // below gives them time.
        game().reels().forEachSymbolInCurrentDisplayed(
            [](ReelSymbolData& drum) { drum.view().Animator->play(); },
            [this](const SlotSymbol& symbol) { return symbol.is(_rule.Drum); });
        co_await seconds(1.5);
    }

private:
    const SecondHelpingRule& _rule;
};

// Stands down here because Shown needs both classes complete, and they follow the machine that
// uses them.
Part* SleepingGiant::make(Rules& rules) const {
    return new Shown<SleepingGiantRule, SleepingGiantShow>(rules, *this);
}

Part* SecondHelping::make(Rules& rules) const {
    return new Shown<SecondHelpingRule, SecondHelpingShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
