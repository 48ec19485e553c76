/*
 * Describes a machine of nine reels with one row, and a part of its own that covers some reels in
 * free spins and stops them at one symbol. CoveredReels holds the options, and its make pairs a
 * rule with a show. The rule draws how many reels, which symbol and which reels, moves the stops
 * and leaves the list of reels in the spin's decision. The show reads that decision to put the
 * covers on in begin and to take them off in settle.
 */
#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "engine/ui/Pictures.h"
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/During.h"
#include "slots/engine/rules/FixedDraw.h"

namespace pyxa {
namespace {

// In free spins some reels are covered, and all of them stop at the same symbol.
struct CoveredReels {
    std::string_view Name = "CoveredReels";
    std::string_view Count;    // "2:10 3:5"
    std::string_view Symbols;  // "WILD:2 H1:3"

    // Defined at the end of the file, as it needs the rule and the show complete, while the
    // machine needs the options before them.
    Part* make(Rules& rules) const;
};

// Used twice, for the machine's own reels and for the "free" reels after forOthers, so an edit
// here changes both. Each strip has all the symbols that CoveredReels may draw, which the rule
// relies on.
constexpr std::string_view usualReels = R"(
    14 | H2:20 L2:30 WILD:20 L4:40 H1:15 L3:35 L1:50 COIN:8 COIN:8 COIN:8 H3:50 L2:30 H1:15 L4:40 SCAT:90 L3:35 H2:20
     8 | H2:20 L2:30 WILD:10 L4:40 H1:15 L3:35 L1:50 COIN:5 COIN:5 COIN:5 H3:50 L2:30 H1:15 L4:40 WILD:10 L3:35 H2:20
     8 | H2:20 L2:30 WILD:12 L4:40 H1:15 L3:35 L1:50 COIN:6 COIN:6 COIN:6 H3:50 L2:30 H1:15 L4:40 WILD:12 L3:35 H2:20
     8 | H2:15 L2:30 WILD:5 L4:40 H1:10 L3:35 L1:50 COIN:10 COIN:10 COIN:10 H3:40 L2:30 H1:10 L4:40 WILD:5 L3:35 H2:15
    14 | H2:20 L2:30 WILD:10 L4:40 H1:15 L3:35 L1:50 COIN:8 COIN:8 COIN:8 H3:50 L2:30 H1:15 L4:40 SCAT:100 L3:35 H2:20
     8 | H2:8 L2:30 WILD:5 L4:40 H1:5 L3:35 L1:50 COIN:10 COIN:10 COIN:10 H3:25 L2:30 H1:5 L4:40 WILD:5 L3:35 H2:8
     8 | H2:20 L2:30 WILD:12 L4:40 H1:15 L3:35 L1:50 COIN:8 COIN:8 COIN:8 H3:50 L2:30 H1:15 L4:40 WILD:12 L3:35 H2:20
     8 | H2:20 L2:30 WILD:10 L4:40 H1:15 L3:35 L1:50 COIN:5 COIN:5 COIN:5 H3:50 L2:30 H1:15 L4:40 WILD:10 L3:35 H2:20
    14 | H2:20 L2:30 WILD:20 L4:40 H1:15 L3:35 L1:50 COIN:6 COIN:6 COIN:6 H3:50 L2:30 H1:15 L4:40 SCAT:90 L3:35 H2:20
)";

}  // namespace
}  // namespace pyxa

// Nine reels of one symbol each. Three coins are held while the others spin again. In free spins some reels agree on
// what they show.
MACHINE(Machine163, "Glasshouse Butterflies") {
    look({.Main = "#126a64",
          .Accent = "#b8fff0",
          .Buttons = "#e0509c",
          .InfoButton = "#3a70d8",
          .BackgroundMain = "#ffb0dc",
          .FreeGameMain = "#c83a90",
          .Symbols = "* ink=#0a2c34",
          .Music = "machine_music_meadow"});
    symbols("WILD H1 H2 H3 L1 L2 L3 L4 SCAT COIN*");
    rows(1);
    reels(usualReels);
    lines(9, R"(
        WILD  50   all  WILD
        H1    10   all  H1 WILD
        H2    6    all  H2 WILD
        H3    3    all  H3 WILD
        L1    1.5  all  L1 WILD
        L2    1    all  L2 WILD
        L3    0.4  all  L3 WILD
        L4    0.2  all  L4 WILD
    )");
    // The weights of Count add up to 18, so two reels are covered in 10 of 18 free spins and five
    // in 1 of 18. SCAT is left out of Symbols, as it isn't on every strip.
    add(CoveredReels{.Count = "2:10 3:5 4:2 5:1", .Symbols = "WILD:2 H1:3 H2:4 H3:5 L1:7 L2:8 L3:9 L4:9 COIN:9"});
    // The weights add up to 695, so a coin of 500 comes up once in 695.
    add(ValuedCoins{.Coin = "COIN", .Values = "1:150 2:140 3:125 4:100 5:75 10:50 15:18 20:14 25:12 50:6 100:4 500:1"});
    // Each row of New is for a number of coins held and adds up to 1000, as 300 + 550 + 140 + 10
    // does for three. The rows get shorter at 7 and 8 coins, because just two reels or one are
    // left to fill.
    add(HoldAndRespin{
        .New = "3: 300 550 140 10, 4: 470 425 100 5, 5: 650 300 49 1, 6: 800 180 19 1, 7: 870 129 1, 8: 999 1",
        .FullPays = 1000,
        .LastIsAwaited = true,
        .TellsPrize = true});
    // SCAT lies on the first, fifth and ninth strips alone, and a reel shows one symbol, so all
    // three of these reels have to stop at it.
    add(FreeSpins{.When = "any=3 SCAT", .Count = "6"});
    // The same stops as in the preset CASH_CHIP: coins on the first, fifth and ninth reels, which
    // is enough to start the respins.
    add(WelcomeSpins{.Stops = "10: 7 1 3 4 8 6 10 12 9"});
    add(Tips{.Says = "THREE COINS START RESPINS, AND THEN THEY PAY"});
    add(Greeting{.Symbols = "*", .After = 2, .IsBeforeMusic = true});
    // Stops count from 0. The coins lie at 7, 8 and 9 of each strip, so 8 on all nine reels is the
    // full house of coins, and 14 is SCAT on the three strips that have it.
    presets(R"(
        No win: 1 4 3 10 0 5 6 1 4 no_win, Small win: 4 6 1 1 1 1 10 3 0 small_win
        Medium win: 1 3 6 10 10 10 0 5 4 medium_win, Big win: 5 4 4 4 4 4 1 6 3 big_win
        Super win: 4 3 5 4 2 4 10 4 12 super_win, Mega win: 1 2 10 2 2 2 6 3 0 mega_win
        Mega win0: 1 2 10 2 2 2 6 3 0 scripted_win
        Mega win2: 2 2 2 2 2 2 1 10 3 scripted_win, Mega win3: 4 2 4 2 4 2 4 2 4 scripted_win
        BONUS_GAME: 14 1 3 4 14 6 10 12 14 free_game, CASH_CHIP: 7 1 3 4 8 6 10 12 9 mini_game
        JACKPOT: 8 8 8 8 8 8 8 8 8
    )");
    tell("WILD", "Stands for any butterfly or flower on a line.");
    tell("COIN",
         "Three or more are held, and the other reels spin again: three times, and three times anew after each coin "
         "that joins them. Then every coin pays what is written on it, and nine coins pay 1,000 times your bet "
         "besides.");
    tell("SCAT",
         "Three win 6 free spins, in which two to five covered reels all show the same symbol. In respins they win "
         "nothing.");
    returns(0.9388, 0xf8e536ac602e0ae4);

    forOthers(1);
    // Differs from usualReels in the first WILD and the L4 after it, on six of the strips. What
    // one gains the other loses: on the fourth strip 5 and 40 become 25 and 20, so the total stays
    // at 45.
    reels(R"(
    14 | H2:20 L2:30 WILD:20 L4:40 H1:15 L3:35 L1:50 COIN:8 COIN:8 COIN:8 H3:50 L2:30 H1:15 L4:40 SCAT:90 L3:35 H2:20
     8 | H2:20 L2:30 WILD:20 L4:30 H1:15 L3:35 L1:50 COIN:5 COIN:5 COIN:5 H3:50 L2:30 H1:15 L4:40 WILD:10 L3:35 H2:20
     8 | H2:20 L2:30 WILD:20 L4:32 H1:15 L3:35 L1:50 COIN:6 COIN:6 COIN:6 H3:50 L2:30 H1:15 L4:40 WILD:12 L3:35 H2:20
     8 | H2:15 L2:30 WILD:25 L4:20 H1:10 L3:35 L1:50 COIN:10 COIN:10 COIN:10 H3:40 L2:30 H1:10 L4:40 WILD:5 L3:35 H2:15
    14 | H2:20 L2:30 WILD:20 L4:30 H1:15 L3:35 L1:50 COIN:8 COIN:8 COIN:8 H3:50 L2:30 H1:15 L4:40 SCAT:100 L3:35 H2:20
     8 | H2:8 L2:30 WILD:25 L4:20 H1:5 L3:35 L1:50 COIN:10 COIN:10 COIN:10 H3:25 L2:30 H1:5 L4:40 WILD:5 L3:35 H2:8
     8 | H2:20 L2:30 WILD:20 L4:32 H1:15 L3:35 L1:50 COIN:8 COIN:8 COIN:8 H3:50 L2:30 H1:15 L4:40 WILD:12 L3:35 H2:20
     8 | H2:20 L2:30 WILD:10 L4:40 H1:15 L3:35 L1:50 COIN:5 COIN:5 COIN:5 H3:50 L2:30 H1:15 L4:40 WILD:10 L3:35 H2:20
    14 | H2:20 L2:30 WILD:20 L4:40 H1:15 L3:35 L1:50 COIN:6 COIN:6 COIN:6 H3:50 L2:30 H1:15 L4:40 SCAT:90 L3:35 H2:20
    )");
    reels("free", usualReels);
    // Names the reels for the free spins, which would otherwise not be the usual strips here.
    add(FreeSpins{.When = "any=3 SCAT", .Count = "6", .Reels = "free"});
    returns(1.1973, 0x76a309f783cad5e1);
}

namespace pyxa {
namespace {

// Made in free spins alone. In other spins the show finds no decision and gets a null pointer,
// which it has to test for.
struct CoveredTogether : Decision {
    std::vector<std::size_t> Reels;

    void members(engine::Members& m) override { m("Reels", Reels); }
};

class CoveredReelsRule : public Deciding<CoveredTogether> {
public:
    CoveredReelsRule(Rules& rules, const CoveredReels& options)
        : Deciding(rules, options.Name),
          _in(rules, "FreeSpins"),
          _counts(rules, rules.Tables.weightedWords(options.Count)),
          _symbols(rules, rules.Tables.weightedSymbols(options.Symbols)) {
        testersFix(_symbols);
        // The prefix tells the numbers of reels from the symbols in what testers choose from.
        testersFix(_counts, "reels: ");
    }

    void join(Order& order) override {
        // The machine adds this part ahead of FreeSpins. The constructor just names that part, and
        // the link to it is made here.
        _in.connect();
        order.at<&CoveredReelsRule::draw>(Step::Stops, *this);
    }

private:
    void draw(Spin& spin) {
        // Has to come before decide, so that a spin outside of free spins is left without a
        // decision and keeps its stops.
        if (!_in(spin)) return;
        std::vector<std::size_t>& reels = decide(spin).Reels;
        const auto count = static_cast<std::size_t>(wholeNumber(_counts.draw()));
        const Symbol symbol = _symbols.draw();
        for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) reels.push_back(reel);
        // Picks the reels by a shuffle that ends after count steps. Chosen reels gather at the
        // front and each draw takes from the rest, so none comes twice. With nine reels and a
        // count of 2, a first draw of 4 swaps reel 4 to the front, and a second draw of 4 takes
        // place 1 + 4 = 5, which is reel 5. The count must not exceed the number of reels.
        for (std::size_t i = 0; i < count; i++) {
            std::swap(reels[i], reels[i + _rules.Randomizer.below(static_cast<std::uint32_t>(reels.size() - i))]);
            SpunReel& reel = spin.Reels[reels[i]];
            const auto strip = reel.reel().strip();
            // Stops at the first place of the symbol, which for COIN is 7 on each strip. A symbol
            // that a strip lacks would give the place after its end, so the Symbols option may
            // name just those that all strips have.
            reel.stopAt(static_cast<int>(std::ranges::find(strip, symbol) - strip.begin()));
        }
        // Cuts off the reels that were not chosen, so that the decision lists the covered ones
        // alone.
        reels.resize(count);
    }

    During _in;
    FixedDraw<std::string_view> _counts;
    FixedDraw<Symbol> _symbols;
};

// Covers lie on these reels while they turn, and open together.
class CoveredReelsShow : public Show {
public:
    CoveredReelsShow(SlotGameController& game, CoveredReelsRule& rule) : Show(game, rule), _rule(rule) {
        // Makes one cover for each reel, as large as its window, and hides it. They are kept in
        // the order of the reels, because the decision names reels by their index.
        for (const auto& reel : game.BaseReels->ReelControllers) {
            const Rect window = rectIn(game.object(), *reel->View->symbolsContainer);
            const Vec2 size{window.width, window.height};
            SceneObject& cover = Skin::addObject(game.object(), "Cover", window.center(), size);
            cover.add<Canvas>(45);
            addPicture(cover, "reel", {{"main", game.Look.FreeGameMain}});
            Skin::addText(cover, "?", {}, size, Skin::golden(size.y * 0.7F));
            _covers.emplace_back(cover.add<GameWidget>());
            cover.setActive(false);
        }
    }

    Routine begin(const Spin& spin) override {
        if (const CoveredTogether* covered = _rule.in(spin)) {
            // Not awaited, so the covers come up together and the reels don't wait for them.
            for (std::size_t reel : covered->Reels) _covers[reel]->appear();
        }
        co_return;
    }
    bool covers(const Spin& spin, std::size_t reel) const override {
        const CoveredTogether* covered = _rule.in(spin);
        // The pointer is tested first, as there is no list to search outside of free spins.
        return covered && std::ranges::count(covered->Reels, reel) > 0;
    }
    Routine settle(const Spin& spin) override {
        const CoveredTogether* covered = _rule.in(spin);
        if (!covered) co_return;
        game().play("symbol_reveal_coin");
        for (std::size_t reel : covered->Reels) _covers[reel]->disappear();
        // Gives the covers time to open, and the player time to see what was under them, before
        // the spin goes on. Spins without covers have left above and lose no time.
        co_await seconds(0.6);
    }

private:
    const CoveredReelsRule& _rule;
    std::vector<Ref<GameWidget>> _covers;  // by reel
};

Part* CoveredReels::make(Rules& rules) const {
    // The options go to the rule's constructor, and the show gets the rule from Shown. Nothing
    // here keeps the pointer, so the part belongs to the caller.
    return new Shown<CoveredReelsRule, CoveredReelsShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
