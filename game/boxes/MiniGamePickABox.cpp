/*
 * Keeps the boxes of a level as the server last described them and opens them on request. openBox
 * counts the running request, open asks the server, marks the box in _level and starts pay, which
 * hands out the prize on its own. The caller and pay share one BoxPrize: the caller sets From once
 * the prize has been seen, and pay answers with IsPaid. An empty string in Boxes is a closed box,
 * and the counts of opened boxes and rounds are derived from that.
 */
#include "game/boxes/MiniGamePickABox.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "engine/ui/Stage.h"
#include "game/bonuses/ClaimFaults.h"
#include "game/ui/Guards.h"
#include "game/ui/Rewards.h"

namespace pyxa {
namespace {

// A gift that comes with something else is a jackpot.
const char* sourceOf(const std::vector<Resource>& content) {
    const bool isJackpot = std::ranges::any_of(content, isGift) && !std::ranges::all_of(content, isGift);
    return isJackpot ? "mini_game_jackpot" : "mini_game";
}

// As reports call what was in a box.
const char* elementOf(const std::vector<Resource>& content) {
    const bool hasCoins = sum(content, ResourcesKeys::CREDITS) > 0,
               hasBalls = sum(content, ResourcesKeys::BINGO_BALLS) > 0;
    const bool hasGift = std::ranges::any_of(content, isGift);
    if (hasCoins && hasBalls) return hasGift ? "jackpot" : "credits_and_bingo_balls";
    if (hasCoins) return "credits";
    if (hasBalls) return "bingo_balls";
    return hasGift ? "gift" : "";
}

}  // namespace

std::shared_ptr<Operation<>> MiniGamePickABox::load() {
    const auto level = _api->ask(calls::getPickABox);
    co_await level;
    // A failure leaves _level untouched, so the boxes known before remain.
    if (level->isError() || !level->result().Data) co_return Failure{"The boxes are unknown: " + level->error()};
    _level = *level->result().Data;
    // Prizes runs parallel to Boxes. Without an entry for each box, open and the screen would
    // reach past its end.
    _level.Prizes.resize(_level.Boxes.size());
    co_return Success{};
}

std::int32_t MiniGamePickABox::opened() const {
    return static_cast<std::int32_t>(std::ssize(_level.Boxes) - std::ranges::count(_level.Boxes, ""));
}

std::int32_t MiniGamePickABox::roundsBegun() const {
    std::int32_t begun = 0;
    // With deliveries of 3, 2 and 2 and four open boxes, left goes 4, 1, -1 and two rounds have
    // begun. With three open boxes it stops at 0 after one.
    for (std::int32_t left = opened(); left > 0 && begun < rounds(); begun++) {
        left -= _level.Delivery[static_cast<std::size_t>(begun)];
    }
    return begun;
}

std::int32_t MiniGamePickABox::picksOfRound() const {
    std::int32_t opened = this->opened();
    for (const std::int32_t picks : _level.Delivery) {
        // With deliveries of 3 and 2, the fourth open box leaves 1, which is less than 2, so the
        // second round counts. Exactly three open boxes leave 0 and count for the second round as
        // well.
        if (opened < picks) return std::max(picks, _level.AvailablePicks);
        opened -= picks;
    }
    return _level.AvailablePicks;
}

std::shared_ptr<Operation<std::shared_ptr<BoxPrize>>> MiniGamePickABox::openBox(std::int32_t index) {
    _opening++;
    const auto opened = open(index);
    co_await opened;
    _opening--;
    if (opened->isError()) co_return Failure{opened->error()};
    co_return opened->result();
}

// Nobody knows what has become of a box whose answer got lost. So the boxes are looked at anew.
std::shared_ptr<Operation<std::shared_ptr<BoxPrize>>> MiniGamePickABox::open(std::int32_t index) {
    auto isExpected = _rewards->expect();
    const auto opened = _api->ask(calls::postPickABox, {.BoxIndex = index});
    co_await opened;
    if (opened->isError() || !opened->result().Data) {
        isExpected.reset();
        _faults->report("The prize of a box", opened->error());
        // This comes before the failure is returned, because the caller then redraws from level().
        co_await load();
        co_return Failure{"The box stays closed: " + opened->error()};
    }
    const auto prize = std::make_shared<BoxPrize>(opened->result().Data->Resources);
    const auto box = static_cast<std::size_t>(index);
    _level.Boxes.at(box) = "open";
    _level.Prizes.at(box) = prize->Content;
    const auto isSame = [&](const std::vector<Resource>& hidden) {
        return std::ranges::equal(hidden, prize->Content, [](const Resource& a, const Resource& b) {
            return a.Key == b.Key && a.Value == b.Value;
        });
    };
    const auto hidden = std::ranges::find_if(_level.Hidden, isSame);
    // Several hidden prizes may be equal, so one match goes and the others stay.
    if (hidden != _level.Hidden.end()) _level.Hidden.erase(hidden);
    _level.AvailablePicks = std::max(0, _level.AvailablePicks - 1);
    // The box has to be marked open by now, since the report counts it through opened().
    report(*opened->result().Data);
    // This is not awaited: pay waits for From, which the caller can set only after it has received
    // the prize.
    start(pay(prize, std::move(isExpected)));
    co_return prize;
}

// Its gift comes after the coins, and would cover a game that begins meanwhile.
Routine MiniGamePickABox::pay(std::shared_ptr<BoxPrize> prize, std::shared_ptr<void> isExpected) {
    const Guard machine = std::ranges::any_of(prize->Content, isGift) ? _guards->holdAutoSpin() : Guard();
    // A use count of 1 means that this routine is the last holder, so nobody is left to set From.
    // The prize then starts from the middle of the stage.
    co_await until([&] { return prize->From || prize.use_count() == 1; });
    const auto given =
        _rewards->give(prize->Content, prize->From.value_or(Stage::current().size * 0.5F), sourceOf(prize->Content));
    isExpected.reset();
    co_await given;
    prize->IsPaid = true;
}

void MiniGamePickABox::report(const OpenBoxResponseData& box) const {
    if (!_analytics) return;
    const std::vector<Resource>& content = box.Resources;
    _analytics->postMiniGameEvent({.NumberOfElementsOnMiniGame = static_cast<std::int32_t>(_level.Boxes.size()),
                                   .TotalNumberOfElementsCollected = opened(),
                                   .TypeOfElementCollected = elementOf(content),
                                   .OsprelAverageDailyBet = box.UseMultiplier});
    // Gifts alone bring neither coins nor balls to report. Empty content ends here too, as all_of
    // is true for it.
    if (std::ranges::all_of(content, isGift)) return;
    const std::string source = sourceOf(content);
    _analytics->postBonusCollect(
        {.bonusSource = source == "mini_game" ? "mini_game_bonus" : source, .TriggerID = "mini_game"},
        {sum(content, ResourcesKeys::CREDITS), sum(content, ResourcesKeys::BINGO_BALLS)});
}

}  // namespace pyxa
