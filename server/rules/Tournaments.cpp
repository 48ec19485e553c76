#include <algorithm>
#include <charconv>
#include <cmath>

#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace pyxa;

constexpr std::int64_t COUNTING = 5000;  // milliseconds until the winners are known
constexpr std::size_t NEAR = 3;          // the player between two others

// One of the tournaments that follow each other without end.
struct Tournament {
    std::int64_t number;
    std::int64_t start;
    std::int64_t end;
    std::int64_t next;
};

Tournament tournament(const TournamentContent& content, std::int64_t number) {
    const std::int64_t start = number * (content.Minutes + content.PauseMinutes) * MINUTE;
    const std::int64_t end = start + content.Minutes * MINUTE;
    return {number, start, end, end + content.PauseMinutes * MINUTE};
}

Tournament tournamentAt(const TournamentContent& content, std::int64_t time) {
    return tournament(content, time / ((content.Minutes + content.PauseMinutes) * MINUTE));
}

// The player in some tournament, with the picture that they have now. Whoever hasn't played in it has no score.
TournamentPlayerInfo entry(const Call& call, const Tournament& tournament) {
    const bool hasPlayed = call.player.tournamentNumber == tournament.number;
    TournamentPlayerInfo entry = hasPlayed ? call.player.tournament : TournamentPlayerInfo();
    entry.FacebookID = call.player.profile.FacebookID;
    entry.IconIndex = call.player.profile.IconIndex;
    return entry;
}

// The rivals begin when the player does, so that everyone who comes may win. But they don't wait for those who only
// want to play the last game.
std::int64_t timePlayed(const Call& call, const Tournament& tournament) {
    const std::int64_t latest = (tournament.start + tournament.end) / 2;
    const std::int64_t first = call.player.tournamentNumber == tournament.number ? call.player.tournamentAt : latest;
    const std::int64_t now = std::min(call.now, tournament.end);
    return std::max(std::int64_t{0}, now - std::clamp(first, tournament.start, latest));
}

// The rivals and the player at some time, best first.
std::vector<TournamentPlayerInfo> ranking(const Call& call, const Tournament& tournament) {
    const TournamentContent& content = call.content.tournaments;
    const std::int64_t played = timePlayed(call, tournament);
    engine::Random random(static_cast<std::uint64_t>(tournament.number));
    std::vector<TournamentPlayerInfo> ranking{entry(call, tournament)};
    for (int i = 0; i < content.Rivals; i++) {
        const std::int64_t score = random.between(content.SlowestPace, content.FastestPace) * played / MINUTE;
        ranking.push_back({.Score = score, .IconIndex = random.between(0, 10)});
    }
    std::ranges::stable_sort(ranking, std::greater(), &TournamentPlayerInfo::Score);
    for (std::size_t i = 0; i < ranking.size(); i++) ranking[i].Place = static_cast<std::int32_t>(i + 1);
    return ranking;
}

std::size_t ownIndex(const std::vector<TournamentPlayerInfo>& ranking, std::int64_t score) {
    auto own = std::ranges::find_if(ranking, [&](const auto& player) { return player.Score <= score; });
    return static_cast<std::size_t>(own - ranking.begin());
}

// The first players have prizes of their own. The last prize is shared by all others of the best players, of whom it
// names the share; without one it belongs to the next place.
std::int64_t prizeOf(const TournamentContent& content, std::int64_t place) {
    const std::int64_t own = std::ssize(content.Prizes) - 1;
    if (place <= own) return content.Prizes[static_cast<std::size_t>(place - 1)].Prize;
    const TournamentPrize& shared = content.Prizes.back();
    const std::int64_t winners = std::max<std::int64_t>(own + 1, (content.Rivals + 1) * shared.Percentage / 100);
    return place <= winners ? shared.Prize / (winners - own) : 0;
}

// What a prize is worth to the player in their world, at their bet.
std::int64_t worthOf(const Call& call, const Tournament& tournament, std::int64_t prize) {
    const bool hasPlayed = call.player.tournamentNumber == tournament.number && call.player.tournamentBet > 0;
    const std::int64_t bet = hasPlayed ? call.player.tournamentBet : usualBet(call), proper = properBet(call);
    const double share = static_cast<double>(std::min(bet, proper)) / static_cast<double>(proper);
    return std::llround(static_cast<double>(inWorld(call, prize)) * share);
}

TournamentResponse getTournament(Call& call) {
    settleTournament(call);
    const TournamentContent& content = call.content.tournaments;
    const Tournament now = tournamentAt(content, call.now);
    const char* state = call.now < now.end ? "active" : call.now < now.end + COUNTING ? "expired" : "finished";
    TournamentResponseData data{.State = state,
                                .TournamentID = std::to_string(now.number),
                                .TournamentUID = std::to_string(now.number),
                                .PlayersNumber = content.Rivals + 1,
                                .Place = entry(call, now).Place,
                                .CurrentTime = call.now,
                                .EndAt = now.end,
                                .NextAt = now.next,
                                .Prizes = content.Prizes};
    for (TournamentPrize& prize : data.Prizes) data.PrizePool += prize.Prize = worthOf(call, now, prize.Prize);
    if (call.now < now.end) {
        const auto players = ranking(call, now);
        const std::size_t own = ownIndex(players, entry(call, now).Score);
        const std::size_t first = std::min(own < 1 ? 0 : own - 1, players.size() - NEAR);
        data.Place = players[own].Place;
        data.Near.assign(players.begin() + static_cast<std::ptrdiff_t>(first),
                         players.begin() + static_cast<std::ptrdiff_t>(first + NEAR));
        for (std::size_t i = 0; i < NEAR; i++) data.TopScore.push_back(players[i].Score);
    }
    return accept(std::move(data));
}

}  // namespace

std::int64_t currentTournament(const Call& call) {
    return tournamentAt(call.content.tournaments, call.now).number;
}

void settleTournament(Call& call) {
    TournamentPlayerInfo& player = call.player.tournament;
    const Tournament last = tournament(call.content.tournaments, call.player.tournamentNumber);
    if (call.player.tournamentNumber == 0 || player.Place > 0 || call.now < last.end + COUNTING) return;
    player.Place = static_cast<std::int32_t>(ownIndex(ranking(call, last), player.Score) + 1);
    const std::int64_t prize = worthOf(call, last, prizeOf(call.content.tournaments, player.Place));
    if (prize == 0) return;
    sendMessage(call, {.Type = "new_tournament_reward",
                       .Data = {.credits = prize, .place = player.Place},
                       .Resources = {{ResourcesKeys::CREDITS, prize}}});
}

// A game scores what it wins for each bet of 100, so that small bets can win a tournament too. Nobody gathers a gift
// with large bets and takes it with a small one for a higher score. The last game has begun in time, but its free spins
// may take minutes: it counts as long as the player hasn't been told their place.
void countForTournament(Call& call, const WagerRequestData& wager) {
    Player& player = call.player;
    std::int64_t number = 0;
    std::from_chars(wager.TournamentID.data(), wager.TournamentID.data() + wager.TournamentID.size(), number);
    if (number < 1 || number < player.tournamentNumber || number > currentTournament(call)) return;
    if (number > player.tournamentNumber) {
        settleTournament(call);
        player.tournament = entry(call, tournament(call.content.tournaments, number));
        player.tournamentNumber = number;
        player.tournamentAt = call.now;
    }
    if (player.tournament.Place > 0) return;
    player.tournamentBet = usualBet(call);
    player.tournament.Score += wager.Prize * 100 / std::max(wager.Bet, wager.GiftBet);
}

Rules tournamentRules() {
    return {{calls::getTournament, getTournament}};
}

}  // namespace server
