#include <gtest/gtest.h>

#include <regex>
#include <set>

#include "server/MachineJackpots.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/HoldAndRespinRule.h"
#include "slots/engine/parts/JackpotsRule.h"
#include "slots/engine/paytable/PayTable.h"
#include "slots/engine/rules/Evaluators.h"
#include "slots/machines/Titles.h"

namespace pyxa {
namespace {

// A machine's file is read when somebody plays it, so a fault at one bet level alone would be found by a player.
TEST(Machines, AreWithoutFaultsAtEveryBetAndForEveryPlayer) {
    for (const MachineEntry* machine : titles()) {
        std::vector<std::int64_t> bets = Rules(*machine).levels();
        bets.push_back(0);
        for (std::int64_t bet : bets) {
            for (int variant = 0; variant <= 3; variant++) {
                SCOPED_TRACE(std::string(machine->Name) + " " + std::to_string(bet) + " " + std::to_string(variant));
                EXPECT_NO_THROW(Rules(*machine, bet, variant).play(100));
            }
        }
    }
}

// Calls back with a window for each way in which the symbols of the reels can meet on the first line.
template <class Check>
void forEachMeeting(const std::vector<SlotReel>& reels, const SlotLine& line, const Check& check) {
    std::vector<std::vector<int>> stops(reels.size());  // one for each symbol
    for (Cell cell : line.Cells) {
        const SlotReel& reel = reels[cell.Reel];
        std::set<Symbol> seen;
        for (int stop = 0; stop < static_cast<int>(reel.strip().size()); stop++) {
            if (seen.insert(reel.symbolsAt(stop)[cell.Row]).second) stops[cell.Reel].push_back(stop);
        }
    }
    std::vector<std::size_t> chosen(reels.size());
    for (std::size_t reel = 0; reel < reels.size();) {
        std::vector<SpunReel> window(reels.begin(), reels.end());
        for (std::size_t i = 0; i < reels.size(); i++) window[i].stopAt(stops[i].empty() ? 0 : stops[i][chosen[i]]);
        check(window);
        for (reel = 0; reel < reels.size() && ++chosen[reel] >= stops[reel].size(); reel++) chosen[reel] = 0;
    }
}

// The first rule that a line fulfils is paid, so no better one may stand below it. Lines full of wilds have a pay of
// their own.
TEST(Machines, PayTheBestWinOfALine) {
    const std::set<std::string_view> peculiar{"Machine159", "Machine172"};  // two wilds of a kind have a small one, too
    for (const MachineEntry* machine : titles()) {
        if (peculiar.contains(machine->Name)) continue;
        const Rules rules(*machine);
        EvaluationContext context = rules.Tables.context();
        if (context.Reels->Reels.size() > 4) continue;  // runs of symbols, which are in order by their length
        const std::vector<Symbol> wilds = PayTable(context).Wilds;
        for (const RuleSet* set : rules.Tables.context().Rules) {
            if (set->isScattered() || set->MatchType != RuleSetMatchType::FIND_FIRST_COMBO) continue;
            const SlotLine& line = *set->Lines.front();
            const RuleSet onFirst(0, {set->Lines.front()}, set->Rules, RuleSetMatchType::FIND_FIRST_COMBO);
            const RuleSet all(1, {set->Lines.front()}, set->Rules, RuleSetMatchType::FIND_ALL_COMBOS);
            context.Rules = {&onFirst, &all};
            forEachMeeting(context.Reels->Reels, line, [&](const std::vector<SpunReel>& reels) {
                std::string shown;
                bool areWild = true;
                for (Cell cell : line.Cells) {
                    const Symbol symbol = reels[cell.Reel].symbols()[cell.Row];
                    shown += " " + symbol->Name;
                    areWild = areWild && std::ranges::find(wilds, symbol) != wilds.end();
                }
                if (areWild) return;
                Spin spin;
                spin.Reels = reels;
                Window window;
                for (std::size_t reel = 0; reel < reels.size(); reel++) window.Kinds[reel] = reels[reel].kinds();
                RuleMatcher::Matches matches;
                evaluateRules(context, window, matches, spin);
                const Combo* paid = spin.getCombo(0);
                for (const Combo& win : spin.allCombos())
                    EXPECT_LE(win.Factor, paid->Factor) << machine->Name << shown << ": " << win.RuleName;
            });
        }
    }
}

// What players are told of symbols names the numbers of a part once more: "win 8, 12 or 16 free spins".
TEST(Machines, TellHowManySpinsTheyGive) {
    const std::regex freeSpins(R"(((?:\d+(?:, | or ))*\d+) (?:more|free spins)\b)"),
        respins(R"(again[:,] (\w+) times)");
    constexpr std::string_view words[] = {"no", "one", "two", "three", "four", "five"};
    const auto expectEach = [](const std::string& text, const std::regex& numbers, const auto& known) {
        for (std::sregex_iterator told(text.begin(), text.end(), numbers), end; told != end && !known.empty(); ++told) {
            const std::string list = (*told)[1];
            for (std::string_view word : split(list, ", ")) EXPECT_TRUE(word == "or" || known.contains(word)) << text;
        }
    };
    for (const MachineEntry* machine : titles()) {
        SCOPED_TRACE(machine->Name);
        const Rules rules(*machine);
        std::set<std::string_view> free, held;
        for (const auto& part : rules.parts()) {
            if (const auto* board = dynamic_cast<const HoldAndRespinRule*>(part.get()))
                held.insert(words[board->Options.Count]);
            const auto* spins = dynamic_cast<const FreeSpinsRule*>(part.get());
            if (!spins || spins->When.symbols().empty()) continue;  // then other parts say how many
            for (std::string_view counts : {spins->Options.Count, spins->Options.More}) {
                for (std::string_view count : split(counts)) free.insert(count.substr(count.find(':') + 1));
            }
        }
        if (machine->Name == "Machine003") free.insert("5");  // for two drums, by a part of its own
        for (const auto& [symbols, text] : rules.told()) {
            expectEach(text, freeSpins, free);
            expectEach(text, respins, held);
        }
    }
}

// Jackpots grow at the server, by its own table.
TEST(Machines, HaveTheJackpotsThatTheServerKeeps) {
    for (const MachineEntry* machine : titles()) {
        const Rules rules(*machine);
        for (const auto& part : rules.parts()) {
            const auto* jackpots = dynamic_cast<const JackpotsRule*>(part.get());
            if (!jackpots) continue;
            for (const JackpotsRule::Tier& tier : jackpots->tiers()) {
                if (tier.Share == 0) continue;
                const server::MachineJackpot* kept = server::MachineJackpot::find(tier.Key);
                ASSERT_TRUE(kept) << tier.Key;
                EXPECT_EQ(kept->Machine, machine->Name) << tier.Key;
                EXPECT_EQ(kept->Factor, tier.Factor) << tier.Key;
                EXPECT_EQ(kept->Share, tier.Share) << tier.Key;
            }
        }
    }
}

}  // namespace
}  // namespace pyxa
