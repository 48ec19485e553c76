/*
 * Tries the rules of a machine from end to end on small toy machines whose outcome is known
 * beforehand. Stops are forced, or all weight lies on one stop, so that a spin can be told by its
 * numbers. Two parts made for the tests add what the toys lack: one begins further spins, the
 * other asks the player and keeps counters. The later tests go on to progress per bet, to the
 * sections and faults of a machine's file, and to the simulation.
 */
#include <gmock/gmock.h>

#include <map>

#include "engine/testing/ExpectErrors.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/rules/BetLevels.h"
#include "slots/engine/rules/Simulation.h"
#include "slots/engine/rules/tests/ToyMachine.h"

namespace pyxa {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Two reels of three stops, of which only the first is ever drawn.
void twoReels(ToyMachine& m) {
    m.symbols("A B C");
    m.rows(1);
    m.reels("0 | A:1 B:0 C:0 \n 0 | A:1 B:0 C:0");
}

// Gives the stops of the paid spin alone, which is the whole game as long as no part adds spins.
std::vector<int> play(Rules& machine) {
    return stopsOf(*machine.play(1).front());
}

// --- Stops that are forced or scripted -----------------------------------------------------------------------------

TEST(Rules, ForceOneListOfStopsASpinAndDrawWhatItLeavesOut) {
    const auto machine = toy(twoReels);
    // Each spin uses up one list. On a strip of three stops -2 counts from the end and means 1.
    // The third list names only the left reel, so the right one is drawn and can only stop at 0.
    machine->force({{1, 2}, {2, -2}, {1}});
    EXPECT_THAT(play(*machine), ElementsAre(1, 2));
    EXPECT_TRUE(machine->game().front()->IsForced);
    EXPECT_THAT(play(*machine), ElementsAre(2, 1));
    EXPECT_THAT(play(*machine), ElementsAre(1, 0));
    EXPECT_THAT(play(*machine), ElementsAre(0, 0));
    EXPECT_FALSE(machine->game().front()->IsForced);
}

TEST(Rules, ForceAllSpinsThatAPresetNames) {
    const auto machine = toy([](ToyMachine& m) {
        twoReels(m);
        m.presets("a: 1 1 then 2 2 then 1 2");
    });
    // One call queues the stops of three games here, since this machine has no spins but paid
    // ones.
    machine->force("a");
    EXPECT_THAT(play(*machine), ElementsAre(1, 1));
    EXPECT_THAT(play(*machine), ElementsAre(2, 2));
    EXPECT_THAT(play(*machine), ElementsAre(1, 2));
    EXPECT_THAT(play(*machine), ElementsAre(0, 0));
}

// Preset a stops the left reel at 1 and b at 2, so this stop tells which was taken. For a wanted
// big_win, super_win is nearer than mega_win; a wanted small_win takes neither big_win nor
// mega_win. A free_game stands in for a mini_game only if there is no preset for that itself.
TEST(Rules, PickThePresetNearestToTheWantedOutcome) {
    struct {
        std::string_view presets;
        WinType wanted;
        int stop;  // of the left reel; 0 where nothing is scripted
        bool isOldTimer = false;
    } const cases[] = {
        {"a: 1 1 big_win, b: 2 2 no_win", WinType::medium_win, 1},
        {"a: 1 1 super_win, b: 2 2 mega_win", WinType::big_win, 1},
        {"a: 1 1 super_win, b: 2 2 mega_win", WinType::small_win, 0, true},
        {"a: 1 1 big_win, b: 2 2 mega_win", WinType::small_win, 0},
        {"a: 1 1 mega_win", WinType::big_win, 1},
        {"a: 1 1 mega_win", WinType::small_win, 0},
        {"a: 1 1 free_game", WinType::mini_game, 1},
        {"a: 1 1 free_game, b: 2 2 mini_game", WinType::mini_game, 2},
        {"a: 1 1 big_win", WinType::ignore, 0},
        {"a: 1 1, b: 2 2 scripted_win", WinType::small_win, 0},
        {"a: 1 1 big_win", WinType::no_win, 1},
        {"", WinType::big_win, 0},
    };
    for (const auto& test : cases) {
        const auto machine = toy([&](ToyMachine& m) {
            twoReels(m);
            if (test.isOldTimer) m.oldTimer();
            m.presets(test.presets);
        });
        machine->script(test.wanted);
        EXPECT_EQ(play(*machine)[0], test.stop) << test.presets;
        EXPECT_EQ(machine->isScripted(), test.stop != 0) << test.presets;
        // A script serves a single game: the next one is drawn again, whether or not a preset was
        // found.
        EXPECT_THAT(play(*machine), ElementsAre(0, 0));
        EXPECT_FALSE(machine->isScripted());
    }
}

TEST(Rules, PreferForcedStopsToScripts) {
    const auto machine = toy([](ToyMachine& m) {
        twoReels(m);
        m.presets("a: 1 1 big_win, b: 2 2 scripted_win");
    });
    // This takes the preset marked scripted_win, which is b, and the game doesn't count as
    // scripted afterwards.
    machine->scriptWin();
    EXPECT_THAT(play(*machine), ElementsAre(2, 2));
    EXPECT_FALSE(machine->isScripted()) << "a win that is given away";
    machine->script(WinType::big_win);
    // Both are waiting now. The forced stops are played first and don't use up the script, which
    // gives 1 1 only in the game after.
    machine->force("b");
    EXPECT_THAT(play(*machine), ElementsAre(2, 2));
    EXPECT_FALSE(machine->isScripted());
    EXPECT_THAT(play(*machine), ElementsAre(1, 1)) << "the script waits";
    EXPECT_TRUE(machine->isScripted());
    machine->script(WinType::big_win);
    // Takes back a script that has not been played yet, so the reels are drawn as usual.
    machine->clearScript();
    EXPECT_THAT(play(*machine), ElementsAre(0, 0));
}

TEST(Rules, DrawByWeight) {
    const auto machine = toy(twoReels);
    const auto table = machine->Tables.weightedNumbers("10:0 11:5 12:0 13:5000");
    std::map<double, int> drawn;
    for (int i = 0; i < 100'000; i++) drawn[machine->draw(table)]++;
    EXPECT_EQ(drawn.size(), 2U);
    // 11 has 5 of 5005 parts, which makes about 100 in 100,000 draws. The deviation is about 10,
    // so 50 leaves ample room. The numbers without weight must not come at all.
    EXPECT_NEAR(drawn[11], 100, 50);
    // If no entry has any weight, the first one is drawn instead of failing.
    EXPECT_EQ(machine->draw(machine->Tables.weightedNumbers("10:0 11:0")), 10);
}

// --- Modes that lie upon one another -------------------------------------------------------------------------------

// Two more spins for each of its symbols in sight: played at once, or when those are over that began before them.
struct MoreSpins {
    std::string_view Name, Symbol;
    bool IsQueued = false;
    Part* make(Rules& rules) const;
};

// Counts the spins it still owes in one number, however often it is triggered. The mode is begun
// only when nothing is owed; further symbols just add to the number. Both happen in the same step,
// after the reels have stopped.
class MoreSpinsRule : public Part {
public:
    MoreSpinsRule(Rules& rules, const MoreSpins& options)
        : Part(rules, options.Name), _symbol(rules.Tables.symbol(options.Symbol)), _isQueued(options.IsQueued) {}

    // The mode plays on the usual reels, so its own spins can show the symbol again and prolong
    // it.
    void prepare() override { _mode = _rules.addMode(Name, *_rules.Tables.reels("")); }
    void join(Order& order) override { order.at<&MoreSpinsRule::count>(Step::Modes, *this); }

private:
    void count(Spin& spin) {
        // Only a spin of its own mode is paid off, not one of another mode that lies above. This
        // comes before the symbols are counted: if the last spin shows one, the mode has ended,
        // nothing is owed, and it begins anew.
        if (spin.Modes.back().Part == Number && --_left == 0) _rules.end(*this);
        for (const SpunReel& reel : spin.Reels) {
            if (!reel.shows(_symbol)) continue;
            // With the symbol on both reels, the first begins the mode and makes _left 2, so the
            // second only raises it to 4.
            if (_left == 0) _isQueued ? _rules.queue(spin, *this, _mode) : _rules.begin(*this, _mode);
            _left += 2;
        }
    }

    const Symbol _symbol;
    const bool _isQueued;
    std::size_t _mode = 0;
    int _left = 0;
};

Part* MoreSpins::make(Rules& rules) const {
    return new MoreSpinsRule(rules, *this);
}

// The numbers are stops, and each inner list serves one spin of the same game. In the last case
// the paid spin owes two C. The first of them shows B and C: one C is left, two more are added,
// and two B come in between. So it goes C, B B, C C C. Once the lists are used up, only A can come
// and the game runs out.
TEST(Rules, PlayTheModeThatBeganLastUntilItEnds) {
    const int a = 0, b = 1, c = 2;
    const std::tuple<std::vector<std::vector<int>>, std::string> cases[] = {
        {{{a, a}}, "-"},
        {{{b, a}}, "- B B"},
        {{{b, a}, {b, a}}, "- B B B B"},
        {{{b, a}, {c, a}}, "- B C C B"},
        {{{b, a}, {a, a}, {c, a}}, "- B B C C"},
        {{{b, c}}, "- C C B B"},
        {{{c, a}, {b, a}}, "- C B B C"},
        {{{c, a}, {b, c}}, "- C B B C C C"},
    };
    const auto machine = toy([](ToyMachine& m) {
        m.symbols("A B C");
        m.rows(1);
        m.reels("0 | A B:0 C:0 \n 0 | A B:0 C:0");
        m.add(MoreSpins{.Name = "B", .Symbol = "B", .IsQueued = true});
        m.add(MoreSpins{.Name = "C", .Symbol = "C"});
    });
    for (const auto& [stops, expected] : cases) {
        // The machine is used again for each case, so a mode left open or a spin still owed would
        // spoil the next one.
        machine->force(stops);
        std::string modes;
        for (const auto& spin : machine->play(1)) {
            modes += (modes.empty() ? "" : " ") + machine->Tables.context(spin->mode()).Name;
            // The usual mode has an empty name here, so the dash stands for the paid spin.
            if (spin->isBaseGame()) modes += "-";
            EXPECT_EQ(spin->HasNext, spin != machine->game().back());
        }
        EXPECT_EQ(modes, expected);
    }
}

TEST(Rules, AGameThatNeverEndsIsAFaultOfTheMachine) {
    const auto machine = toy([](ToyMachine& m) {
        twoReels(m);
        // A lies on both reels in every spin, so each spin pays off one and adds four. What is
        // owed only grows, and the machine has to give up by itself with an error.
        m.add(MoreSpins{.Name = "Forever", .Symbol = "A"});
    });
    EXPECT_THAT([&] { machine->play(1); }, testing::ThrowsMessage<std::runtime_error>("Toy never ends its game"));
}

// The first name is dropped as soon as others follow, whatever it is, and a name repeated at once
// counts once. Free games that go on after a bonus are not named again, while a b a keeps all
// three.
TEST(Rules, AGameIsReportedByTheBonusGamesItHad) {
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"", "base_game"},
        {"base_game", "base_game"},
        {"pick", "pick"},
        {"base_game free_games free_games", "free_games"},
        {"base_game free_games bonus free_games", "free_games+bonus"},
        {"x bonus pick", "bonus+pick"},
        {"base_game a b a", "a+b+a"},
        {"base_game a b b base_game", "a+b+base_game"},
    };
    for (const auto& [names, reported] : cases) EXPECT_EQ(Rules::joinBonusGames(split(names)), reported) << names;
}

// --- Questions, and what players find again ------------------------------------------------------------------------

// Counts its games and, in each, offers a number of bets until the player takes one or has refused two.
struct Offers {
    std::string_view Name = "Offers";
    Part* make(Rules& rules) const;
};

// Keeps one counter for the machine and one for each bet, so that the tests can tell the two kinds
// of progress apart.
class OffersRule : public Part {
public:
    OffersRule(Rules& rules, const Offers& options) : Part(rules, options.Name) {}

    void join(Order& order) override { order.at<&OffersRule::offer>(Step::Features, *this); }
    void kept(engine::Members& m) override { m("Games", _games); }
    void keptPerBet(engine::Members& m) override { m("Refused", _refused); }
    // A restored number may be negative, which no play can bring about; it becomes 0.
    void check() override { _games = std::max(_games, 0); }

private:
    void offer(Spin& spin) {
        _games++;
        int left = 3, prize = 0;
        do {
            // The count goes down before the question, so the third prize is paid without asking.
            // An answer of 1 refuses and draws the next prize. The increment stands last in the
            // condition, so that it counts refusals alone.
            prize = 1 + static_cast<int>(_rules.Randomizer.below(1'000'000));
        } while (--left > 0 && _rules.ask(spin, *this, 0, 1) == 1 && ++_refused);
        spin.pay(Name, prize);
    }

    int _games = 0, _refused = 0;
};

Part* Offers::make(Rules& rules) const {
    return new OffersRule(rules, *this);
}

void offers(ToyMachine& m) {
    m.symbols("A B");
    m.rows(1);
    m.reels("0 | A B A B A B A B A B \n 0 | A B A B A B A B A B");
    m.add(Offers{});
}

TEST(Rules, AnAnswerDecidesTheGameAnewByTheSameLuck) {
    const auto machine = toy(offers), simulated = toy(offers);
    // Both start from the same state of luck, but forced stops change what is drawn from it. That
    // is why the comparison with the simulated game at the end needs a third machine, on which
    // nothing is forced.
    machine->Randomizer = simulated->Randomizer = engine::Random(5);
    simulated->IsSimulation = true;
    const Spin& last = *simulated->play(1).front();

    machine->force({{3}, {4}});
    // This reference is read again after each answer, so the game decided anew has to be written
    // into the same spin.
    const Spin& spin = *machine->play(1).front();
    const auto stops = stopsOf(spin);
    EXPECT_EQ(stops[0], 3);
    const double first = spin.totalFactor();
    ASSERT_TRUE(machine->openQuestion());
    EXPECT_EQ(machine->openQuestion()->Spin, 0U);
    EXPECT_EQ(machine->openQuestion()->Part, machine->part("Offers").Number);

    machine->answer(1);
    EXPECT_EQ(stopsOf(spin), stops) << "the same reels, forced ones too";
    EXPECT_NE(spin.totalFactor(), first);
    ASSERT_TRUE(machine->openQuestion());
    // The second refusal leads to the third prize, about which nobody is asked.
    machine->answer(1);
    EXPECT_FALSE(machine->openQuestion());
    // Each answer plays the game again from its beginning. The counters have to go back as well,
    // or this would say 3.
    EXPECT_EQ(machine->kept(false), R"({"Games":1})") << "though it was decided three times";
    EXPECT_EQ(machine->kept(true), R"({"Refused":2})");

    machine->play(1);
    EXPECT_EQ(stopsOf(*machine->game().front())[0], 4) << "the next list is still there";
    EXPECT_TRUE(machine->openQuestion());
    // This takes the first offer, so the game stays as it is and counts once.
    machine->answer(0);
    EXPECT_FALSE(machine->openQuestion());
    EXPECT_EQ(machine->kept(false), R"({"Games":2})");

    // Nobody forced the simulated machine, whose good player went on to the last offer as well.
    const auto again = toy(offers);
    again->Randomizer = engine::Random(5);
    again->play(1);
    again->answer(1);
    EXPECT_EQ(again->answer(1).front()->totalFactor(), last.totalFactor());
}

TEST(Rules, PlayersFindAgainWhatWasKept) {
    const auto machine = toy(offers);
    // A member that is unknown is passed over, and one that is missing begins at 0, as does
    // everything if the text is empty. None of this counts as damage.
    const std::pair<std::string, std::string> cases[] = {
        {R"({"Games":7})", R"({"Games":7})"},
        {R"({"Games":-7})", R"({"Games":0})"},
        {R"({"Other":1})", R"({"Games":0})"},
        {"", R"({"Games":0})"},
    };
    for (const auto& [kept, found] : cases) {
        machine->restore(kept, false);
        EXPECT_EQ(machine->kept(false), found) << kept;
    }
    // In turn these are cut off, no object, of the wrong type, and too large for an int.
    for (const std::string broken : {"{", "[1]", R"({"Games":"many"})", R"({"Games":1e300})"}) {
        // Something other than 0 has to be there first, to show that damaged progress clears the
        // old state instead of leaving it. Each damage is reported in exactly one line.
        machine->restore(R"({"Games":7})", false);
        const engine::ExpectErrors errors;
        machine->restore(broken, false);
        EXPECT_EQ(machine->kept(false), R"({"Games":0})") << broken;
        ASSERT_EQ(errors.lines().size(), 1U);
        EXPECT_THAT(errors.lines()[0], HasSubstr("Toy begins anew, since its progress is damaged"));
    }
}

TEST(BetLevels, EachBetHasItsOwnProgressAndRules) {
    // The file is set before the levels are made, as they build their machines from it. From a bet
    // of 100 on there are other reels, hence other rules, and yet the progress has to go along.
    ToyMachine::file = [](ToyMachine& m) {
        offers(m);
        m.fromBet(100);
        m.reels("0 | B \n 0 | B");
    };
    // Refuses the first offer and takes the second, which adds one game and one refusal.
    const auto refuse = [](Rules& machine) {
        machine.play(1);
        machine.answer(1);
        machine.answer(0);
    };
    BetLevels levels(toyEntry);
    EXPECT_EQ(levels.at(10).fromBet(), 0);
    refuse(levels.at(10));
    refuse(levels.at(20));
    refuse(levels.at(100));
    EXPECT_EQ(levels.current().fromBet(), 100);
    // The return to 10 has to find its first refusal again and makes it two. The games are counted
    // across all bets, so they come to four.
    refuse(levels.at(10));
    levels.rememberBet();
    const std::string progress =
        R"({"General":{"Games":4},"PerBet":{"10":{"Refused":2},"20":{"Refused":1},"100":{"Refused":1}},"LastBet":10})";
    EXPECT_EQ(levels.progress(), progress);

    BetLevels later(toyEntry);
    later.restore(progress);
    EXPECT_EQ(later.at(10).kept(true), R"({"Refused":2})");
    EXPECT_EQ(later.at(50).kept(true), R"({"Refused":0})");
    EXPECT_EQ(later.at(100).kept(false), R"({"Games":4})");
}

TEST(BetLevels, TellAtWhichBetThePlayerHasGatheredSomething) {
    ToyMachine::file = offers;
    BetLevels levels(toyEntry);
    // The bet of 20 has gathered something too, but the one played last decides, which is 10.
    for (const std::int64_t bet : {20, 10}) {
        levels.at(bet).play(bet);
        levels.rememberBet();
        levels.at(bet).answer(1);
    }
    levels.at(50);  // is only looked at
    // If the last bet has nothing, no other takes its place, even if 20 has something. Without any
    // last bet, the answer is 50: it is the highest that has gathered something, since 100 has a
    // 0. What belongs to no bet doesn't count.
    const std::pair<std::string, std::optional<std::int64_t>> cases[] = {
        {levels.progress(), 10},
        {R"({"PerBet":{"10":{"Refused":0},"20":{"Refused":1}},"LastBet":10})", std::nullopt},
        {R"({"PerBet":{"10":{"Refused":1}},"LastBet":0})", std::nullopt},  // played only until coins came back
        {R"({"PerBet":{"20":{"Refused":1},"50":{"Refused":1},"100":{"Refused":0}}})", 50},  // of former days
        {R"({"General":{"Games":7}})", std::nullopt},
    };
    for (const auto& [progress, bet] : cases) {
        BetLevels later(toyEntry);
        later.restore(progress);
        EXPECT_EQ(later.gatheredBet(), bet) << progress;
    }
}

// --- What a machine's file says ------------------------------------------------------------------------------------

double payOf(Rules& machine) {
    machine.force({{0, 0, 0}});
    return machine.play(1).front()->totalFactor();
}

// Each strip is a single A, so all nine cells show it and both rules win: 1 + 10 = 11. The order
// of the sections matters, since a later one replaces rules of the same kind that stand before it.
void fullFile(ToyMachine& m) {
    m.symbols("A B");
    m.reels("0 | A \n 0 | A \n 0 | A");
    m.lines(1, "AAA 1 all A");
    m.anywhere("MANY 10 any=9 A");
    m.fromBet(100);
    m.lines(1, "AAA 2 all A");
    m.fromBet(1000);
    m.anywhere("MANY 30 any=9 A");
    m.forOthers(2);
    m.lines(1, "AAA 5 all A");
}

TEST(Machine, LaterSectionsReplaceWhatTheyNameAgain) {
    // From 100 on the line pays 2, which makes 12, and from 1000 on the nine cells pay 30, which
    // makes 32. Variant 2 has a line of 5 at any bet: 5 + 10 = 15, or 5 + 30 = 35 at 5000. Variant
    // 1 has no section and plays like the usual one.
    const std::tuple<std::int64_t, int, double> cases[] = {
        {1, 0, 11}, {99, 0, 11}, {100, 0, 12}, {1000, 0, 32}, {1, 1, 11}, {1, 2, 15}, {5000, 2, 35},
    };
    for (const auto& [bet, variant, pay] : cases) {
        const auto machine = toy(fullFile, bet, variant);
        EXPECT_THAT(machine->levels(), ElementsAre(100, 1000));
        EXPECT_EQ(payOf(*machine), pay) << bet << " " << variant;
    }
}

struct OtherMachine : ToyMachine {
    void describe() override {
        returns(0.93);
        fullFile(*this);
    }
};
constexpr MachineEntry other{"Other", "Other", []() -> Machine* { return new OtherMachine; }};

TEST(Machine, IsLikeAnotherButForWhatDiffers) {
    const auto machine = toy(
        [](ToyMachine& m) {
            m.like(other);
            m.lines(1, "AAA 4 all A");
        },
        1000);
    // The 4 of its own line replaces each line of the other machine, also the one from 100 on. The
    // 30 for nine cells from 1000 on is taken over: 4 + 30 = 34.
    EXPECT_EQ(payOf(*machine), 34);
}

// scripts/approve writes there what they return.
TEST(Machine, IsApprovedWhereItsOwnTablesStand) {
    static unsigned said = 0, others = 0;
    const auto file = [](ToyMachine& m) {
        m.like(other);
        // The comma keeps the call and __LINE__ on one line. If they were parted, the noted number
        // would no longer be that of the call.
        m.returns(0.93), said = __LINE__;
        m.forOthers(1), others = __LINE__;
    };
    EXPECT_EQ(toy(file)->approved().Where.line(), said);
    EXPECT_EQ(toy(file, 0, 1)->approved().Where.line(), others);
    // The return that the other machine states is not taken over, since it was not told for this
    // one.
    const auto silent = toy([](ToyMachine& m) { m.like(other); });
    EXPECT_THAT(silent->approved().Where.file_name(), HasSubstr("ToyMachine.h"));
}

TEST(Machine, PaysSomeLinesOnSomeReelsAlone) {
    const auto machine = toy([](ToyMachine& m) {
        m.symbols("A B");
        m.reels("0 | A \n 0 | A \n 0 | A");
        m.reels("free", "0 | B \n 0 | A \n 0 | A");
        m.lines(1, "AAA 1 all A").in("base");
        // This rule accepts A as well and would win on three A, so only its limit to the free
        // reels keeps the paid spin at 1.
        m.lines(1, "BAA 2 all A B").in("free");
    });
    EXPECT_EQ(payOf(*machine), 1);
    machine->addMode("free", *machine->Tables.reels("free"));
    ASSERT_EQ(machine->Tables.context(1).Rules.size(), 1U);
    EXPECT_EQ(machine->Tables.context(1).Rules[0]->Rules[0].Name, "BAA");
}

TEST(Machine, AFaultIsToldWithItsLine) {
    const std::pair<ToyMachine::File, std::string> cases[] = {
        {[](ToyMachine& m) { m.reels("0 | A X"); }, "The machine has no symbol 'X'"},
        {[](ToyMachine& m) { m.lines(1, "AAA 1 some A"); }, "No rule wins by 'some'"},
        {[](ToyMachine& m) { m.lines(21, "A 1 all A"); }, "There are 20 lines, not 21"},
        {[](ToyMachine& m) { m.awaits("any=3"); }, "'any=3' names no symbols that begin anything"},
        {[](ToyMachine& m) { m.awaits("any=3 A near lines"); }, "The machine has no symbol 'near'"},
        {[](ToyMachine& m) { m.presets("WIN: 0 0"); }, "The preset 'WIN' has 2 stops for 3 reels"},
        {[](ToyMachine& m) { m.presets("MORE: 0 0 0 then 0 0"); }, "The preset 'MORE' has 2 stops for 3 reels"},
        {[](ToyMachine& m) { m.presets("fre", "WIN: 0 0 0"); }, "No spin is played on the reels 'fre'"},
        {[](ToyMachine& m) { m.presets("WIN: 0 0 1"); }, "The preset 'WIN' stops reel 3 at 1"},
        {[](ToyMachine& m) { m.awaits("any=3 A on top"); }, "'top' is neither line, lines nor reels"},
        {[](ToyMachine& m) { m.look({.Symbols = "A gem; X wild"}); }, "The machine has no symbol 'X'"},
        {[](ToyMachine& m) { m.awaits("any=3 A on reels 1 4"); }, "There is no reel 4: they go from 1 to 3"},
        {[](ToyMachine& m) { m.add(MoreSpins{.Name = "More", .Symbol = "X"}); }, "The machine has no symbol 'X'"},
        {[](ToyMachine& m) {
             m.add(MoreSpins{.Name = "More", .Symbol = "A"});
             m.add(MoreSpins{.Name = "More", .Symbol = "B"});
         },
         "'More' is there already: give this one a Name"},
    };
    // Each fault is added to a sound machine of three reels with one stop each. The whole building
    // runs inside the check, so it doesn't matter whether a fault shows when its line is read or
    // only when the tables are made.
    for (const auto& [fault, message] : cases) {
        const auto build = [&] {
            toy([&](ToyMachine& m) {
                m.symbols("A B");
                m.reels("0 | A \n 0 | A \n 0 | A");
                fault(m);
            });
        };
        EXPECT_THAT(build, testing::ThrowsMessage<std::invalid_argument>(
                               testing::AllOf(testing::MatchesRegex("RulesTest.cpp:[0-9]+: .*"), HasSubstr(message))));
    }
}

TEST(Simulation, MeasuresWhatAMachineReturns) {
    ToyMachine::file = [](ToyMachine& m) {
        m.symbols("A B");
        m.rows(1);
        m.reels("0 | A:1 B:3");
        m.lines(1, "A 2 all A");
    };
    // Seed and number of threads are both fixed, so the same order has to give the same sum again,
    // as the last check demands.
    const SimulationOrder order{.Machine = toyEntry, .Games = 40'000, .Threads = 2, .Seed = 3};
    const SimulationStatistic result = simulate(order);
    EXPECT_EQ(result.Games, 40'000);
    EXPECT_EQ(result.Spins, 40'000);
    EXPECT_NEAR(result.hitRate(), 0.25, 0.02);
    EXPECT_EQ(result.Return(), result.hitRate() * 2);
    // A win of 2 in a quarter of the games has a variance of 4 * 0.25 * 0.75 = 0.75 for one game.
    // Over 40,000 games this makes an error of about 0.0043.
    EXPECT_NEAR(result.standardError(), std::sqrt(0.75 / 40'000), 0.0005);
    EXPECT_EQ(simulate(order).Win, result.Win);
}

TEST(Simulation, TellsHowManyBetsADoubtfulGameWon) {
    // There is only one symbol, so the single game surely wins 5000 bets and is the first on the
    // list of doubtful ones.
    ToyMachine::file = [](ToyMachine& m) {
        m.symbols("A");
        m.rows(1);
        m.reels("0 | A");
        m.lines(1, "A 5000 all A");
    };
    EXPECT_EQ(simulate({.Machine = toyEntry, .Games = 1}).Doubtful.at(0).Win, 5000);
}

}  // namespace
}  // namespace pyxa
