// How a player fares who comes three times a day for a month and never buys anything: what they have each day, how far
// they are, and where their coins come from. The tables in content/server are tuned by this.

#include <gtest/gtest.h>

#include <map>

#include "app/api/records/Challenges.h"
#include "app/api/records/Inbox.h"
#include "app/api/records/Lobby.h"
#include "app/api/records/Progression.h"
#include "core/utility/StringUtil.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/testing/TemporaryFolder.h"
#include "server/Casino.h"
#include "server/tests/Device.h"
#include "slots/engine/rules/Rules.h"
#include "slots/machines/Titles.h"

namespace pyxa {
namespace {

constexpr int players = 8, days = 30;
constexpr std::chrono::hours breaks[] = {std::chrono::hours(5), std::chrono::hours(6), std::chrono::hours(13)};
constexpr int gamesInSession = 200;
constexpr std::chrono::seconds game(6);
constexpr std::size_t machinesTried = 24;
constexpr std::int64_t usualShare = 100;  // a player likes to have so many bets in hand

// What the players share: one clock, one casino, one set of machines. The folder is declared
// before the casino that lives in it and so outlives it. Since answer holds this, an Economy has
// to stay where it was built.
struct Economy {
    engine::StoppedClock clock;
    engine::TemporaryFolder folder;
    server::Casino casino{folder.path};
    server::Http::Answer answer = [this](const server::HttpRequest& request) { return casino.answer(request); };
    std::vector<std::unique_ptr<Rules>> machines;

    Economy() {
        // EveningPlayer counts its index modulo machinesTried, so the list has to hold that many.
        for (const MachineEntry* title : titles().first(machinesTried))
            machines.push_back(std::make_unique<Rules>(*title)), machines.back()->IsSimulation = true;
    }
};

// Spins the machines itself and reports each game to the casino. _credits follows the balance
// there: playGame() adds the result of a game on its own, while count() reads the balance anew and
// books the difference to a source.
class EveningPlayer {
public:
    EveningPlayer(Economy& economy, int number)
        : _economy(economy), _device(economy.answer, economy.folder.path, "player " + std::to_string(number)) {
        _credits = _device.credits();
    }

    std::int64_t credits() const { return _credits; }
    std::int64_t bet() const { return _bet; }
    std::int64_t highestBet() const { return _highest; }
    std::int32_t level() const { return _level; }
    std::int32_t worlds() const { return _worlds; }
    int gamesMissed() const { return _missed; }
    // "machines" is what they paid less what was bet, so it can be negative. "bets" is the sum of
    // the stakes and no income.
    std::map<std::string, std::int64_t> sources;  // of coins

    void playSession() {
        _device.login();
        // claimGrown() adds this to the counter that the device holds, so it starts again with the
        // login.
        _grownClaims = 0;
        look();
        collectAll();
        for (int i = 0; i < gamesInSession; i++) {
            if (i % 50 == 0) chooseBet();
            // Between the choices at every 50th game the bet stays as it is, unless the coins no
            // longer cover it.
            if (_bet > _credits) chooseBet();
            // chooseBet() falls back on the smallest bet, so here not even that can be paid.
            // Broken off at i = 120, a session adds 80 missed games.
            if (_bet > _credits) {
                _missed += gamesInSession - i;
                break;
            }
            // A full session sees four machines for 50 games each, so the 24 machines last for six
            // sessions.
            if (i % 50 == 0) _machine = (_machine + 1) % machinesTried;
            playGame(*_economy.machines[_machine]);
            _economy.clock.advance(game);
            if (i % 25 == 24) collectAll();
        }
        // Reached after a session was broken off as well, so that the next one begins with what
        // could be had by now.
        collectAll();
        _level = _device.get<LevelConfigResponse>("getLevelConfig").Data->Level;
        _economy.casino.save();
    }

private:
    void look() {
        _device.get("getAchievements");
        const auto map = _device.get<WorldMapResponse>("getMapConfig");
        _bets = map.Data->BetLevels;
        // BetLevels has to rise: the last one counts as the highest here, and chooseBet() begins
        // with the first and keeps the last that fits.
        _highest = _bets.back();
        _worlds = static_cast<std::int32_t>(std::ranges::count(map.Data->Worlds, false, &WorldData::Locked));
    }
    // With 1,000,000 coins and bets of 1,000, 10,000 and 25,000 this takes 10,000, which fits a
    // hundred times. With 50,000 coins none fits, and the first stays.
    void chooseBet() {
        _bet = _bets.front();
        for (const std::int64_t bet : _bets) {
            if (bet * usualShare <= _credits) _bet = bet;
        }
    }
    void playGame(Rules& machine) {
        std::int64_t prize = 0;
        for (const auto& spin : machine.play(_bet)) prize += spin->totalWin();
        WagerRequestData wager = _device.game(_bet, prize);
        wager.GameKey = machine.entry().Name;
        wager.ActiveMCType = _challenge;
        wager.TournamentID = _tournament;
        // A prize of 30 bets brings both, one of 20 bets just the first.
        if (prize >= 15 * _bet) wager.Collectables.push_back("big_win");
        if (prize >= 25 * _bet) wager.Collectables.push_back("gift_win");
        _device.stamp(wager);
        const auto reply = _device.play(wager);
        // A failure leaves playGame() alone: the session goes on, and _credits stays as it was
        // before the game.
        ASSERT_TRUE(reply.Success) << reply.Error;
        _credits += prize - _bet;
        sources["machines"] += prize - _bet;
        sources["bets"] += _bet;
        // The result of the game has to be in _credits by now, or count() would book it as a gift
        // of the level.
        if (reply.Data->LevelUp) count("levels");
    }
    // A refusal is nothing unusual, as collectAll() asks again after every 25 games. It books
    // nothing.
    void claim(const std::string& call, const std::string& source) {
        if (_device.post(call).Success) count(source);
    }
    void claimGrown() {
        const auto config = _device.get<NeverEndingResponse>("getNeverEndingConfig");
        if (!config.Data) return;
        NeverEndingClaimRequestData grown;
        const double waited = static_cast<double>(config.Data->ServerTime - config.Data->LastClaimAt) / 1000;
        // Before the first claim there is no moment to count from, so the initial sum is taken.
        // Later the time since the last claim decides, with 90,000 milliseconds counted as 90
        // seconds.
        grown.Credits = config.Data->LastClaimAt == 0 ? config.Data->Initial : config.Data->grownAfter(waited);
        // The number in the key rises with accepted claims alone; a refused one leaves it as it
        // is.
        grown.encrypt(std::to_string(_device.secrets.NEVER_ENDING_ENCRYPTION_COUNTER + _grownClaims) + _device.token,
                      _device.secrets.NeverEndingSalt);
        if (!_device.post("postNeverEndingClaim", engine::toJson(grown)).Success) return;
        _grownClaims++;
        count("never-ending");
    }
    // A balance that went from 900 to 1,150 books 250. Whatever came in since the last look at the
    // balance falls to this source, so the call has to follow right after the gain.
    void count(const std::string& source) {
        const std::int64_t now = _device.credits();
        sources[source] += now - std::exchange(_credits, now);
    }
    void collectAll() {
        _tournament = _device.get<TournamentResponse>("getTournament").Data->TournamentID;
        claim("postHourlyBonus", "hourly");
        claim("postDailyBonus", "daily");
        claimGrown();
        // A newly opened world makes the numbers from look() stale, so they are read again before
        // the next bet is chosen.
        if (_device.post("openWorld").Success) look();
        const auto inbox = _device.get<InboxResponse>("getInboxMessages");
        for (const auto& message : inbox.Data->Items) claim("postClaimInbox?itemid=" + message.ID, message.Type);
        for (const char* gift : ResourcesKeys::GIFTS) {
            while (_device.owned(gift) > 0) claim("postClaimGift?gift_resource_key=" + std::string(gift), "gifts");
        }
        const auto challenge = _device.get<MiniChallengeResponse>("getMiniChallenge");
        // Kept for the wagers of the games that follow, like _tournament.
        _challenge = challenge.Data->Type;
        _device.post("postStartMiniChallenge?mini_challenge_key=" + challenge.Data->ID);
    }

    Economy& _economy;
    server::Device _device;
    std::int64_t _credits = 0, _bet = 0, _highest = 0;
    std::vector<std::int64_t> _bets;
    std::int32_t _worlds = 1, _level = 1;
    std::size_t _machine = 0;
    std::string _challenge, _tournament;
    int _missed = 0, _grownClaims = 0;
};

// Sorts a copy of the values and rounds the place down to an index. Of 8 players 0.5 takes index
// 3, 0.1 index 0, 0.9 index 6 and 1 the highest. There has to be a player, as size() - 1 would
// wrap around.
template <class Of>
std::int64_t middle(std::vector<std::unique_ptr<EveningPlayer>>& all, Of of, double place = 0.5) {
    std::vector<std::int64_t> values;
    for (const auto& player : all) values.push_back(of(*player));
    std::ranges::sort(values);
    return values[static_cast<std::size_t>(place * static_cast<double>(values.size() - 1))];
}

// Each figure is picked by itself, so a row can mix several players. missed is that of the worst
// one and adds up over the month, as nothing resets it.
struct Day {
    std::int64_t level, worlds, poor, usual, rich, bet, highestBet, missed;
};

Day describe(std::vector<std::unique_ptr<EveningPlayer>>& all) {
    const auto credits = [](EveningPlayer& player) { return player.credits(); };
    return {.level = middle(all, [](EveningPlayer& player) { return player.level(); }),
            .worlds = middle(all, [](EveningPlayer& player) { return player.worlds(); }),
            .poor = middle(all, credits, 0.1),
            .usual = middle(all, credits),
            .rich = middle(all, credits, 0.9),
            .bet = middle(all, [](EveningPlayer& player) { return player.bet(); }),
            .highestBet = middle(all, [](EveningPlayer& player) { return player.highestBet(); }),
            .missed = middle(all, [](EveningPlayer& player) { return player.gamesMissed(); }, 1)};
}

void print(std::initializer_list<std::int64_t> numbers) {
    for (const std::int64_t number : numbers) std::printf("%16s", StringUtil::getPriceFormat(number).c_str());
    std::puts("");
}

TEST(Economy, NeverStandsStillAndNeverOutgrowsTheBets) {
    engine::Random::seedRun(1);
    Economy economy;
    std::vector<std::unique_ptr<EveningPlayer>> all;
    for (int i = 0; i < players; i++) all.push_back(std::make_unique<EveningPlayer>(economy, i));
    std::vector<Day> month;
    for (const char* title : {"day", "level", "worlds", "coins: poor", "usual", "rich", "bet", "highest bet"})
        std::printf("%16s", title);
    std::puts("");
    for (int day = 1; day <= days; day++) {
        for (const auto pause : breaks) {
            // They play one after another on the same clock: a full session takes 200 * 6 seconds,
            // and these 20 minutes pass for the others too.
            for (auto& player : all) player->playSession();
            economy.clock.advance(pause);
        }
        const Day& now = month.emplace_back(describe(all));
        print({day, now.level, now.worlds, now.poor, now.usual, now.rich, now.bet, now.highestBet});
        EXPECT_EQ(now.missed, 0) << "Somebody had nothing left to play with";
        // A division of whole numbers: with a highest bet of 1,000,000, a player with 499,999,999
        // coins gives 499 and passes, one with 500,000,000 doesn't.
        EXPECT_LT(now.rich / now.highestBet, 500) << "No bet is exciting any more";
        if (day <= 7) continue;
        // Day 8 lies at index 7 and is compared with index 0, the first day.
        const Day& weekAgo = month[static_cast<std::size_t>(day) - 8];
        EXPECT_GT(now.level, weekAgo.level) << "A week without a new level";
    }
    const auto average = [&](int firstDay) {
        std::int64_t sum = 0;
        // average(1) reads the indices 0 to 6, average(24) those from 23 to 29, the last of the
        // month.
        for (int i = 0; i < 7; i++) sum += month[static_cast<std::size_t>(firstDay - 1 + i)].usual;
        return sum / 7;
    };
    EXPECT_GT(average(days - 6), average(1) * 3 / 2) << "The last week was like the first";

    std::puts("\nWhere the coins of a player came from:");
    std::map<std::string, std::int64_t> sources;
    for (const auto& player : all) {
        // Each player's coins are divided before they are added, so the table shows an average
        // that may be a few coins off.
        for (const auto& [source, coins] : player->sources) sources[source] += coins / players;
    }
    for (const auto& [source, coins] : sources)
        std::printf("%22s %15s\n", source.c_str(), StringUtil::getPriceFormat(coins).c_str());
}

}  // namespace
}  // namespace pyxa
