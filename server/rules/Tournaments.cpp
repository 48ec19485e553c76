#include <algorithm>

#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace Kelvra::Pyxa;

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

// The rivals and the player at some time, best first.
std::vector<TournamentPlayerInfo> ranking(const Call& call, const Tournament& tournament) {
    const TournamentContent& content = call.content.tournaments;
    const std::int64_t played = std::min(call.now, tournament.end) - tournament.start;
    engine::Random random(static_cast<std::uint64_t>(tournament.number));
    std::vector<TournamentPlayerInfo> ranking{call.player.tournament};
    for (int i = 0; i < content.Rivals; i++) {
        const std::int64_t score = random.between(content.SlowestPace, content.FastestPace) * played / MINUTE;
        ranking.push_back({.Score = score, .IconIndex = random.between(0, 10)});
    }
    std::ranges::stable_sort(ranking, std::greater(), &TournamentPlayerInfo::Score);
    for (std::size_t i = 0; i < ranking.size(); i++) ranking[i].Place = static_cast<std::int32_t>(i + 1);
    return ranking;
}

std::size_t ownIndex(const Call& call, const std::vector<TournamentPlayerInfo>& ranking) {
    auto own =
        std::ranges::find_if(ranking, [&](const auto& player) { return player.Score <= call.player.tournament.Score; });
    return static_cast<std::size_t>(own - ranking.begin());
}

// Pays for the last tournament that the player took part in, once it is over.
void settle(Call& call) {
    const TournamentContent& content = call.content.tournaments;
    const Tournament last = tournament(content, call.player.tournamentNumber);
    if (call.player.tournamentNumber == 0 || call.now < last.end) return;
    const std::size_t place = ownIndex(call, ranking(call, last));
    call.player.tournamentNumber = 0;
    call.player.tournament = {.Place = static_cast<std::int32_t>(place + 1)};
    if (place >= content.Prizes.size()) return;
    const std::int64_t prize = content.Prizes[place].Prize;
    sendMessage(call, {.Type = "new_tournament_reward",
                       .Data = {.credits = prize, .place = call.player.tournament.Place},
                       .Resources = {{ResourcesKeys::CREDITS, prize}}});
}

TournamentResponse getTournament(Call& call) {
    settle(call);
    const TournamentContent& content = call.content.tournaments;
    const Tournament now = tournamentAt(content, call.now);
    TournamentResponseData data{.State = call.now < now.end ? "active" : "finished",
                                .TournamentID = std::to_string(now.number),
                                .TournamentUID = std::to_string(now.number),
                                .PlayersNumber = content.Rivals + 1,
                                .Place = call.player.tournament.Place,
                                .CurrentTime = call.now,
                                .EndAt = now.end,
                                .NextAt = now.next,
                                .Prizes = content.Prizes};
    for (const TournamentPrize& prize : content.Prizes) data.PrizePool += prize.Prize;
    if (call.now < now.end) {
        const auto players = ranking(call, now);
        const std::size_t own = ownIndex(call, players);
        const std::size_t first = own < 2 ? 0 : own - 2;
        data.Place = players[own].Place;
        data.Near.assign(players.begin() + static_cast<std::ptrdiff_t>(first),
                         players.begin() + static_cast<std::ptrdiff_t>(std::min(first + 5, players.size())));
        for (std::size_t i = 0; i < std::min(players.size(), std::size_t{3}); i++)
            data.TopScore.push_back(players[i].Score);
    }
    return accept(std::move(data));
}

}  // namespace

std::int64_t currentTournament(const Call& call) {
    return tournamentAt(call.content.tournaments, call.now).number;
}

// A game scores what it wins for each bet of 100, so that small bets can win a tournament too.
void countForTournament(Call& call, const WagerRequestData& wager) {
    const Tournament now = tournamentAt(call.content.tournaments, call.now);
    if (wager.TournamentID != std::to_string(now.number) || call.now >= now.end) return;
    settle(call);
    call.player.tournamentNumber = now.number;
    call.player.tournament.IconIndex = call.player.profile.IconIndex;
    call.player.tournament.FacebookID = call.player.profile.FacebookID;
    call.player.tournament.Score += wager.Prize * 100 / wager.Bet;
}

Rules tournamentRules() {
    return {{"getTournament", getTournament}};
}

}  // namespace server
