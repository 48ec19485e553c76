#include <gtest/gtest.h>

#include "server/Content.h"
#include "slots/engine/rules/Rules.h"
#include "slots/machines/Titles.h"

namespace pyxa {
namespace {

// No machine names its presets by the kind of their win, and a new player's first games are scripted on any of them.
TEST(Script, DecidesAGameOnEveryKindOfMachine) {
    struct Expected {
        WinType type;
        double least, most;  // multiples of the bet
    };
    for (const char* name : {"Machine001", "Machine004", "Machine162", "Machine174"}) {
        Rules rules(*findTitle(name));
        for (const auto& [type, least, most] : {Expected{WinType::no_win, 0, 0},
                                                {WinType::small_win, 0.001, 5},
                                                {WinType::medium_win, 5, 15},
                                                {WinType::big_win, 15, 25}}) {
            SCOPED_TRACE(name + (" " + std::to_string(static_cast<int>(type))));
            rules.script(type);
            const Rules::Game game = rules.play(1000);
            const double factor = static_cast<double>(game.front()->totalWin()) / 1000;
            EXPECT_TRUE(game.front()->IsForced && rules.isScripted());
            EXPECT_GE(factor, least);
            EXPECT_LE(factor, most);
        }
        rules.clearScript();
        EXPECT_FALSE(rules.play(1000).front()->IsForced);
    }
    Rules rules(*findTitle("Machine004"));
    rules.script(WinType::free_game);
    EXPECT_GT(rules.play(1000).size(), 1);
}

// Also where all that testers can ask for is a great win.
TEST(Script, KeepsASmallWinSmall) {
    engine::Random::seedRun(1);
    for (const char* name : {"Machine012", "Machine016", "Machine186", "Machine227"}) {
        Rules rules(*findTitle(name));
        rules.script(WinType::small_win);
        const std::int64_t win = rules.play(1000).front()->totalWin();
        EXPECT_TRUE(win > 0 && win < 5 * 1000) << name << " " << win;
    }
}

// Among the first games of a player's life are a small and a big win, on whatever machine of the first world.
TEST(Script, IsKindToNewcomersWithoutMakingThemRich) {
    engine::Random::seedRun(1);
    const server::MapContent map = server::Content::read().map;
    for (const std::string& name : map.Worlds.front().Machines) {
        Rules rules(*findTitle(name));
        const auto play = [&](WinType type) {
            rules.script(type);
            std::int64_t win = 0;
            for (const auto& spin : rules.play(1000)) win += spin->totalWin();
            return win;
        };
        for (int i = 0; i < 5; i++) {
            const std::int64_t small = play(WinType::small_win), big = play(WinType::big_win);
            EXPECT_TRUE(small > 0 && small < 5 * 1000) << name << " " << small;
            EXPECT_TRUE(big >= 5 * 1000 && big < 50 * 1000) << name << " " << big;
        }
    }
}

// The house may give wins away on any machine, also where it names no games for that, or each win begins a feature.
TEST(Script, GivesAGreatWinAway) {
    engine::Random::seedRun(1);
    const std::pair<const char*, std::int64_t> machines[] = {{"Machine001", 15}, {"Machine019", 5},
                                                             {"Machine045", 15}, {"Machine101", 5},
                                                             {"Machine160", 15}, {"Machine183", 15}};
    for (const auto& [name, least] : machines) {
        Rules rules(*findTitle(name));
        rules.scriptWin();
        std::int64_t win = 0;
        for (const auto& spin : rules.play(1000)) win += spin->totalWin();
        EXPECT_GE(win, least * 1000) << name;
        EXPECT_FALSE(rules.isScripted()) << "it is part of usual play";
    }
}

// Other mathematics may have other reels, on which the same stops show something else.
TEST(Script, GivesWinsOnTheReelsOfOthers) {
    engine::Random::seedRun(1);
    for (const char* name : {"Machine091", "Machine179"}) {
        Rules rules(*findTitle(name), 0, 2);
        for (WinType type :
             {WinType::small_win, WinType::medium_win, WinType::big_win, WinType::super_win, WinType::mega_win}) {
            rules.script(type);
            EXPECT_GT(rules.play(1000).front()->totalWin(), 0) << name << " " << static_cast<int>(type);
        }
    }
}

// What a game was is in the books, and a bonus keeps the bet locked while it is shown.
TEST(Script, PlainGamesOfEveryMachineAreReportedAsSuch) {
    for (const MachineEntry* machine : titles()) {
        SCOPED_TRACE(machine->Name);
        Rules rules(*machine);
        rules.Randomizer = engine::Random(1);
        rules.script(WinType::no_win);
        rules.play(1000);
        EXPECT_TRUE(rules.isScripted());
        int plain = 0;
        for (int i = 0; i < 100; i++) {
            const Rules::Game game = rules.play(1000);
            EXPECT_FALSE(rules.isScripted());
            if (game.size() > 1 || !game.front()->featuresCombos().empty() || game.front()->totalWin() > 0) continue;
            plain += rules.bonusGames() == "base_game";
        }
        EXPECT_GT(plain, 10);
    }
}

}  // namespace
}  // namespace pyxa
