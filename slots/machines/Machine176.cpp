/*
 * Sets up a one-line, three-reel game whose free spins use a second set of reels and prizes named
 * garden, and gives those spins a feature of their own. LuckyReels carries the options, and its
 * make pairs a rule with a show. Before a free spin the rule draws how many reels to change, moves
 * each chosen one to its wild, holds it and notes its number in a ReelsLucky decision. The show
 * reads that decision back from the spin, lights the same reels and nudges them on screen, so it
 * draws nothing itself.
 */
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/parts/NudgeShow.h"
#include "slots/engine/rules/FixedDraw.h"

namespace pyxa {
namespace {

// Before each free spin some reels, drawn anew, are nudged to their wild, and held.
struct LuckyReels {
    std::string_view Name = "LuckyReels";
    std::string_view Wild;
    std::string_view Count;  // "1:99 2:1"
    std::string_view In = "FreeSpins";

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line of tea things. Wilds uncover numbers, and jade opens a garden in which a wild comes with every free spin.
MACHINE(Machine176, "Jade Garden Teahouse") {
    look(
        {.Main = "#1c6a4a",
         .Accent = "#ffe8a0",
         .Buttons = "#c8342a",
         .InfoButton = "#b8841c",
         .Paper = "#f6f4e4",
         .BackgroundMain = "#b8f0c8",
         .FreeGameMain = "#ffb8d0",
         .Symbols =
             "WILD jadedragon; WILD2X jadedragon name=2X; WILD3X jadedragon name=3X; WILD5X jadedragon name=5X; WILD8X "
             "jadedragon name=8X; WILD18X jadedragon name=18X; WILD88X jadedragon name=88X; JADE jadering; POT "
             "clayteapot; "
             "FAN paperfan; LOTUS lotus; BAMBOO bamboo; TEA teabowl; SEVEN color=#c8342a",
         .Music = "machine_music_blossom",
         .FreeGameMusic = "free_spins_music",
         .Tunes = "5"});
    oldTimer();
    symbols("WILD JADE* SEVEN POT FAN LOTUS BAMBOO TEA BLANK");
    symbols("WILD2X=2 WILD3X=3 WILD5X=5 WILD8X=8 WILD18X=18 WILD88X=88");
    // Blanks lie between the symbols, so counted from 0 the symbols have the odd stops: on the
    // first reel LOTUS is 1, JADE 3 and WILD 13. The presets count the same way, and their stops
    // have to follow when a strip is reordered.
    reels(R"(
         13 | BLANK:55? / LOTUS:190 JADE:260 BAMBOO:240 FAN:160 LOTUS:172 TEA:280 WILD:60 POT:120 BAMBOO:216 TEA:252
              SEVEN:80
         15 | BLANK:55? / TEA:280 LOTUS:174 JADE:242 BAMBOO:240 POT:110 LOTUS:158 FAN:148 WILD:56 TEA:252 SEVEN:74
              BAMBOO:216
         13 | BLANK:55? / BAMBOO:240 TEA:280 FAN:134 POT:100 TEA:252 BAMBOO:216 WILD:50 LOTUS:160 SEVEN:68 JADE:224
              LOTUS:144
    )");
    reels("garden", R"(
         13 | = 1
         15 | = 2
         13 | = 3
    )");
    lines(1, R"(
        WILD     200  all  WILD
        SEVEN    100  all  SEVEN WILD
        POT      50   all  POT WILD
        FAN      20   all  FAN WILD
        LOTUS    10   all  LOTUS WILD
        BAMBOO   5    all  BAMBOO WILD
        TEA      3    all  TEA WILD
        GARDEN   1    all  LOTUS BAMBOO TEA WILD
    )")
        .in("base");
    // One row differs from the base table: a mix of lotus, bamboo and tea pays 2 instead of 1. A
    // change to another prize has to be made in both tables to keep them alike.
    lines(1, R"(
        WILD     200  all  WILD
        SEVEN    100  all  SEVEN WILD
        POT      50   all  POT WILD
        FAN      20   all  FAN WILD
        LOTUS    10   all  LOTUS WILD
        BAMBOO   5    all  BAMBOO WILD
        TEA      3    all  TEA WILD
        GARDEN   2    all  LOTUS BAMBOO TEA WILD
    )")
        .in("garden");
    // Two jades satisfy When, but Count begins at 3, so in paid spins two win nothing. Within free
    // spins More applies, where two are worth 8 more.
    add(FreeSpins{.When = "any>=2 JADE", .Count = "3:8", .More = "2:8", .Reels = "garden"});
    awaits("any=3 JADE");
    // The weights add up to 100: 99 free spins in 100 get one wild reel, and one gets two.
    add(LuckyReels{.Wild = "WILD", .Count = "1:99 2:1"});
    add(Tips{.Says = "THREE PIECES OF JADE ON THE LINE OR BESIDE ITS BLANKS WIN FREE SPINS"});
    // These weights add up to 100 as well, so 2 and 3 come up 32 times in 100 each and 88 once. A
    // 2 and a 5 in the same win multiply it by 7, not by 10.
    add(RevealedWilds{.Wild = "WILD", .Numbers = "WILD2X:32 WILD3X:32 WILD5X:22 WILD8X:10 WILD18X:3 WILD88X:1"});
    presets(
        "JADE: 3 5 19 free_game, MORE JADE: 3 5 19 then 3 5 19, WILD: 13 15 13 mega_win, 1 WILD: 1 15 15 super_win, "
        "SEVEN: 21 19 17 super_win");
    tell("WILD",
         "Stands for any symbol on the line but jade. In a win it uncovers a number from 2 to 88 that multiplies it. "
         "Several numbers add up.");
    tell("LOTUS BAMBOO TEA", "In free spins a mix of these pays twice as much.");
    tell("JADE",
         "Three of them on the line or next to a blank on it win 8 free spins, each with a reel that stops on its "
         "wild. There two of them win 8 more.");
    returns(0.9325, 0xbf69e78864d2a902);

    forOthers(1);
    // Puts 31 in place of the 55 marked with a question mark in the strips. Lighter blanks let
    // more symbols land on the line, hence the higher return.
    blanks(31);
    returns(1.2104, 0x37810c3b686436fd);
}

namespace pyxa {
namespace {

// Its presence in a spin tells the show that reels were changed, and the list holds them in the
// order they were drawn.
struct ReelsLucky : Decision {
    std::vector<int> Reels;  // counted from 0

    void members(engine::Members& m) override { m("Reels", Reels); }
};

class LuckyReelsRule : public Deciding<ReelsLucky> {
public:
    LuckyReelsRule(Rules& rules, const LuckyReels& options)
        : Deciding(rules, options.Name),
          _wild(rules.Tables.symbol(options.Wild)),
          _in(options.In),
          _count(rules, rules.Tables.weightedWords(options.Count)) {
        rules.Tables.record(options.Wild, options.In);
        testersFix(_count);
    }

    // The part named by _in is looked up here because choose dereferences _player without a check,
    // so join has to run before the first spin.
    void join(Order& order) override {
        _player = &_rules.part(_in);
        order.at<&LuckyReelsRule::choose>(Step::Stops, *this);
    }

private:
    // Draws without repeats: others starts as 0, 1, 2 for three reels and loses each reel that is
    // picked. The decision is made after the test for free spins, so paid spins carry none. The
    // count must not exceed the number of reels, or there would be nothing left to pick from.
    void choose(Spin& spin) {
        if (!_rules.isPlaying(*_player)) return;
        std::vector<int> others(spin.Reels.size());
        for (std::size_t reel = 0; reel < others.size(); reel++) others[reel] = static_cast<int>(reel);
        std::vector<int>& lucky = decide(spin).Reels;
        for (int left = wholeNumber(_count.draw()); left > 0; left--) {
            // Picks a place in others, not a reel number. Once reel 1 is gone, others is 0, 2, and
            // place 1 means reel 2.
            const auto chosen = others.begin() + _rules.Randomizer.below(static_cast<std::uint32_t>(others.size()));
            SpunReel& reel = spin.Reels[static_cast<std::size_t>(*chosen)];
            const std::span<const Symbol> strip = reel.reel().strip();
            // Takes the first wild on the strip. Each strip in use needs one, since a failed
            // search would give the strip's length, which is one past its last stop.
            reel.stopAt(static_cast<int>(std::ranges::find(strip, _wild) - strip.begin()));
            reel.IsHeld = true;
            lucky.push_back(*chosen);
            // Erasing makes chosen invalid, so this comes after its last use, and the next round
            // starts from a new begin().
            others.erase(chosen);
        }
    }

    const Symbol _wild;
    const std::string_view _in;
    FixedDraw<std::string_view> _count;
    const Part* _player = nullptr;
};

// A light surrounds the reels that are nudged, until the next ones are.
class LuckyReelsShow : public Show {
public:
    LuckyReelsShow(SlotGameController& game, const LuckyReelsRule& rule) : Show(game, rule), _rule(rule) {
        _lights = addReelLights(game.object(), *game.BaseReels, game.Look.Accent);
    }
    // Old lights go out first, even if this spin has no lucky reels. The nudges are then collected
    // for all lucky reels before the first is waited for, and the routine ends when the last of
    // them has finished.
    Routine begin(const Spin& spin) override {
        breakOff();
        const ReelsLucky* lucky = _rule.in(spin);
        if (!lucky) co_return;
        game().play("reel_nudge");
        std::vector<OperationPtr> nudges;
        for (int index : lucky->Reels) {
            const auto reel = static_cast<std::size_t>(index);
            _lights[reel]->setActive(true);
            ReelView& view = *game().reels().ReelControllers[reel]->View;
            view.modifyStrip(spin.Reels[reel].reel().strip(), false);  // it may still be that of paid spins
            // Runs from the stop now on screen to the one the rule chose. The strip is replaced
            // before this, so that both stops refer to the same strip.
            nudges.push_back(nudgeReel(game().reels(), reel, view.currentSymbol()->Stop, spin.Reels[reel].stop()));
        }
        for (const OperationPtr& nudge : nudges) co_await nudge;
    }
    void refresh() override { breakOff(); }
    void breakOff() override {
        for (const auto& light : _lights) light->setActive(false);
    }

private:
    const LuckyReelsRule& _rule;
    std::vector<Ref<SceneObject>> _lights;
};

Part* LuckyReels::make(Rules& rules) const {
    return new Shown<LuckyReelsRule, LuckyReelsShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
