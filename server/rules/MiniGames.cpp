/*
 * Runs a game of boxes for a limited time: tokens from played games fill a counter, a full counter
 * brings picks, and picks open boxes with prizes. postMiniGame begins a game at level 1,
 * countForMiniGame turns tokens into picks, postPickABox spends them, and postMiniGameNextLevel
 * goes on when no box is closed. They share the player's miniGame state, where boxes and opened
 * run side by side by index, and an empty text in opened means a closed box. Before boxes are
 * shown or paid, fillBoxes brings the closed ones to the player's present bet.
 */
#include <algorithm>

#include "server/Secret.h"
#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace pyxa;

constexpr const char* TOKEN = "mini_game";  // that a game has dropped

const PickABoxContent& levelContent(const Call& call) {
    const auto& levels = call.content.miniGame.Levels;
    // Levels count from 1, and those beyond the content repeat its last one: with 5 written, level
    // 7 takes index min(7, 5) - 1 = 4. The level must be at least 1 and the list not empty, or the
    // subtraction wraps around.
    return levels[std::min(static_cast<std::size_t>(call.player.miniGame.game.Level), levels.size()) - 1];
}

bool isLevelFinished(const MiniGameState& state) {
    // This is also true when there are no boxes at all, so callers check for a game's UID as well.
    return std::ranges::count(state.opened, "") == 0;
}

void beginLevel(Call& call, std::int32_t level) {
    MiniGameState& state = call.player.miniGame;
    state.game.Level = level;
    state.game.LevelUID = drawSecret();
    state.boxes = levelContent(call).Boxes;
    // Shuffled once and then kept, so asking again doesn't move the prizes.
    shuffle(std::span(state.boxes), call.random);
    state.bet = 1;  // for which they are written
    state.opened.assign(state.boxes.size(), "");
    state.picks = 0;
    state.stats = {.StartTs = call.now};
}

// Closed boxes pay for the bets that the player makes now: a level may take days, in which worlds open.
void fillBoxes(Call& call) {
    MiniGameState& state = call.player.miniGame;
    // No level has begun yet, and the division below needs a bet other than 0.
    if (state.bet == 0) return;
    const std::int64_t bet = std::min(usualBet(call), properBet(call));
    for (std::size_t i = 0; i < state.boxes.size(); i++) {
        for (Resource& part : state.boxes[i]) {
            if (state.opened[i].empty() && part.Key == ResourcesKeys::CREDITS)
                part.Value = part.Value / state.bet * bet;
        }
    }
    state.bet = bet;
}

MiniGameCurrentResponse getMiniGame(Call& call) {
    MiniGameState& state = call.player.miniGame;
    if (state.game.UID.empty()) return Accepted{};
    state.game.CurrentTime = state.stats.CurrentTime = call.now;
    const auto total = static_cast<std::int32_t>(state.opened.size());
    const auto closed = static_cast<std::int32_t>(std::ranges::count(state.opened, ""));
    // A game whose time is up is still shown, marked as expired, until postMiniGame puts another
    // in its place.
    return accept(MiniGameCurrentResponseData{.Expired = state.game.EndAt <= call.now,
                                              .LevelFinished = isLevelFinished(state),
                                              .CurrentGame = state.game,
                                              .Stats = state.stats,
                                              .LevelStats = MiniGameLevelStatsResponseData{total, total - closed}});
}

// Whoever has filled their tokens and didn't come in time finds in a letter what their picks would have brought.
void openTheRest(Call& call) {
    fillBoxes(call);
    MiniGameState& state = call.player.miniGame;
    engine::OrderedMap<std::string, std::int64_t> found;
    // The closed boxes are taken from the front. Their order was shuffled when the level began, so
    // this is as random as picking.
    for (std::size_t i = 0; i < state.boxes.size() && state.picks > 0; i++) {
        if (!state.opened[i].empty()) continue;
        for (const Resource& prize : state.boxes[i]) found[prize.Key] += prize.Value;
        state.picks--;
    }
    if (found.empty()) return;
    InboxItem letter{.Type = "credits", .Title = "YOUR BOXES", .Body = "Their time was up, so Glim has opened them."};
    for (const auto& [key, amount] : found) letter.Resources.push_back({key, amount});
    sendMessage(call, std::move(letter));
}

MiniGameResponse postMiniGame(Call& call) {
    MiniGameResponseData& game = call.player.miniGame.game;
    if (game.EndAt <= call.now) {
        // This must come first: beginLevel overwrites the boxes, the opened ones and the picks
        // that the letter is made from.
        openTheRest(call);
        game = call.content.miniGame.Game;
        game.UID = drawSecret();
        game.EndAt = call.now + call.content.miniGame.Hours * HOUR;
        beginLevel(call, 1);
    }
    game.CurrentTime = call.now;
    return accept(game);
}

MiniGameResponse postMiniGameNextLevel(Call& call) {
    MiniGameResponseData& game = call.player.miniGame.game;
    if (game.UID.empty() || !isLevelFinished(call.player.miniGame)) return Refusal{0, "The level isn't finished"};
    if (game.EndAt <= call.now) return Accepted{};
    game.LevelsCompleted++;
    game.Progress = 0;
    beginLevel(call, game.Level + 1);
    game.CurrentTime = call.now;
    return accept(game);
}

MiniGameStatsResponse getMiniGameStats(Call& call) {
    call.player.miniGame.stats.CurrentTime = call.now;
    return accept(call.player.miniGame.stats);
}

MiniGameProgressResponse getMiniGameProgress(Call& call) {
    return accept(MiniGameProgressResponseData{call.player.miniGame.game.Progress});
}

// The largest gift first, then the most coins.
std::tuple<std::ptrdiff_t, std::int64_t, std::int64_t> worthOf(const std::vector<Resource>& prize) {
    const auto gift = std::ranges::find_if(ResourcesKeys::GIFTS, [&](const char* key) { return sum(prize, key) > 0; });
    // The place in GIFTS is the rank, so later gifts count as larger, and -1 stands for none.
    // Tuples compare from left to right: the first gift without coins, at rank 0, beats a million
    // coins at rank -1.
    const auto rank = gift == ResourcesKeys::GIFTS.end() ? -1 : gift - ResourcesKeys::GIFTS.begin();
    return {rank, sum(prize, ResourcesKeys::CREDITS), sum(prize, ResourcesKeys::BINGO_BALLS)};
}

// Players see what is still to be had, but not where.
PickABoxResponse getPickABox(Call& call) {
    const MiniGameState& state = call.player.miniGame;
    if (state.game.UID.empty()) return Refusal{0, "There is no such game"};
    // The state above is a reference to what this changes, so the prizes read below have the new
    // amounts.
    fillBoxes(call);
    PickABoxResponseData data{state.opened, levelContent(call).Delivery, state.picks, {}, {}};
    for (std::size_t i = 0; i < state.opened.size(); i++) {
        const bool isOpen = !state.opened[i].empty();
        // Closed boxes get an empty entry, so that the prizes keep the same indexes as the opened
        // boxes.
        data.Prizes.push_back(isOpen ? state.boxes[i] : std::vector<Resource>());
        if (!isOpen) data.Hidden.push_back(state.boxes[i]);
    }
    // Hidden was gathered in the order of the boxes. Without sorting, it would tell where each
    // prize lies.
    std::ranges::sort(data.Hidden, std::greater(), worthOf);
    return accept(std::move(data));
}

// How an open box names what was in it: "credits", "credits_bingo_ball", "jackpot_major_gift".
std::string nameOf(const std::vector<Resource>& prize) {
    const bool hasCredits = sum(prize, ResourcesKeys::CREDITS) > 0;
    const bool hasBalls = sum(prize, ResourcesKeys::BINGO_BALLS) > 0;
    for (const char* gift : ResourcesKeys::GIFTS) {
        if (sum(prize, gift) > 0) return (hasCredits || hasBalls ? "jackpot_" : "") + std::string(gift);
    }
    // The name must not be empty, as that would mark the box as closed again. So even a prize with
    // none of these is called "credits".
    return hasCredits && hasBalls ? "credits_bingo_ball" : hasBalls ? "bingo_ball" : "credits";
}

OpenBoxResponse postPickABox(Call& call, const OpenBoxRequestData& request) {
    MiniGameState& state = call.player.miniGame;
    // A negative index turns into a huge one here and is refused by the comparison with the size.
    const auto index = static_cast<std::size_t>(request.BoxIndex);
    if (index >= state.opened.size() || !state.opened[index].empty()) return Refusal{0, "There is no such box"};
    if (state.picks < 1) return Refusal{0, "There are no picks left"};
    // Before the box gets its name, because fillBoxes passes over open ones and the prize would
    // stay at the former bet.
    fillBoxes(call);
    const std::vector<Resource>& prize = state.boxes[index];
    state.opened[index] = nameOf(prize);
    // The counter starts again with the last pick. Until then it stays full, and countForMiniGame
    // takes no more tokens.
    if (--state.picks == 0) state.game.Progress = 0;
    call.player.give(prize);
    return accept(OpenBoxResponseData{.Resources = prize});
}

// As many picks as the round brings that the open boxes have reached.
std::int32_t picksOf(const MiniGameState& state, const std::vector<std::int32_t>& rounds) {
    auto opened = static_cast<std::int32_t>(std::ssize(state.opened) - std::ranges::count(state.opened, ""));
    for (std::int32_t picks : rounds) {
        // With rounds of 3, 4 and 5, no open box brings 3 picks, 3 open ones bring 4, 7 bring 5,
        // and 12 bring none.
        if (opened < picks) return picks;
        opened -= picks;
    }
    return 0;
}

}  // namespace

void countForMiniGame(Call& call, const WagerRequestData& wager) {
    MiniGameState& state = call.player.miniGame;
    MiniGameResponseData& game = state.game;
    if (!wager.MiniGameEligible || game.UID.empty()) return;  // it may have begun before the boxes' time was up
    // The statistics take in each eligible game, also those that the token's conditions below turn
    // away.
    state.stats.TotalSpins++;
    state.stats.TotalBet += wager.Bet;
    state.stats.TotalWin += wager.Prize;
    state.stats.TotalWonSpins += wager.Prize > 0 ? 1 : 0;
    const bool hasToken = std::ranges::count(wager.Collectables, TOKEN) > 0;
    if (!hasToken || wager.Bet < game.EligibleBet || game.Progress >= game.Target || isLevelFinished(state)) return;
    // A game adds one at most, however many tokens it lists. With a target of 10, the tenth such
    // game goes on to the picks.
    if (++game.Progress < game.Target) return;
    game.GameCountersNumber++;
    state.stats.LevelCountersNumber++;
    // Set rather than added: the counter can't fill again before the earlier picks are spent or a
    // new level has cleared them.
    state.picks = picksOf(state, levelContent(call).Delivery);
}

Rules miniGameRules() {
    return {{calls::getMiniGame, getMiniGame},
            {calls::postMiniGame, postMiniGame},
            {calls::postMiniGameNextLevel, postMiniGameNextLevel},
            {calls::getMiniGameStats, getMiniGameStats},
            {calls::getMiniGameProgress, getMiniGameProgress},
            {calls::getPickABox, getPickABox},
            {calls::postPickABox, postPickABox}};
}

}  // namespace server
