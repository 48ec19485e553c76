/*
 * Caps moments kept in the player's record, so that a wait lasts no longer from call.now than the
 * content allows for it now. A moment that is nearer or past stays as it is. The number of the
 * tournament gets the same treatment.
 */
#include <algorithm>

#include "server/rules/Rules.h"

namespace server {
namespace {

void limit(const Call& call, std::int64_t& end, std::int64_t period) {
    end = std::min(end, call.now + period);
}

}  // namespace

void limitWaits(Call& call) {
    const Content& content = call.content;
    Player& player = call.player;
    limit(call, player.profile.InstalledAt, 0);
    limit(call, player.bonuses.hourlyReadyAt, benefitsOf(call).HourlyBonusFrequency * 1000);
    limit(call, player.bonuses.dailyReadyAt, content.bonuses.DailyHours * HOUR);
    limit(call, player.bonuses.neverEndingAt, 0);
    limit(call, player.challenge.EndTime, content.challenges.Hours * HOUR);
    limit(call, player.bingo.ExpiredAt, content.bingo.Hours * HOUR);
    limit(call, player.miniGame.game.EndAt, content.miniGame.Hours * HOUR);
    limit(call, player.offers.purseAt, 0);
    // This is the number of a day, not a moment; tomorrow's is the highest that stays.
    player.habits.day = std::min(player.habits.day, call.now / DAY + 1);
    limit(call, player.offers.dealsEndAt, content.offers.DealHours * HOUR);
    for (auto& [popup, end] : player.offers.buttons) limit(call, end, content.offers.ButtonHours * HOUR);
    for (const auto& popup : content.offers.Popups) {
        if (auto* readyAt = player.offers.popups.find(popup.ID)) limit(call, *readyAt, cooldownOf(popup));
    }
    // A place that stayed would make countForTournament drop the games of the current tournament;
    // a score without a place counts on in it.
    if (player.tournamentNumber > currentTournament(call)) {
        player.tournamentNumber = currentTournament(call);
        if (player.tournament.Place > 0) player.tournament = {};  // its prize is paid
    }
}

}  // namespace server
