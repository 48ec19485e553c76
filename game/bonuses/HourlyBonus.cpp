#include "game/bonuses/HourlyBonus.h"

#include "app/api/IServerAPIv2.h"
#include "app/api/records/Bonuses.h"
#include "app/session/TimersManager.h"
#include "core/logging/LogMan.h"
#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Stage.h"
#include "game/progress/BenefitsSubsystem.h"
#include "game/ui/Rewards.h"
#include "slots/services/IAchievementSubsystem.h"

namespace Kelvra::Pyxa {

void HourlyBonus::Construct() {
    build();
    _benefitReceivedSignal->addListener<&HourlyBonus::onBenefit>(*this);
    _navigationMoveFinishedSignal->addListener<&HourlyBonus::onMoved>(*this);
}

void HourlyBonus::build() {
    SceneObject& root = world().addRoot("HourlyBonus");
    root.add<Canvas>(200);
    root.place.position = {82 - 640, 360 - 634, 0};
    _object = root;
    _bag = Skin::addImage(root, "world/medal", {0, 0}, {114, 118}, {{"main", "#0f8a9c"}}).object();
    Skin::addImage(*_bag, "symbol", {0, 5}, {80, 80}, {{"role", "bag"}, {"main", "#f0a818"}});
    Skin::addImage(*_bag, "symbol", {0, -4}, {38, 38}, {{"role", "coin"}, {"main", "#f6a010"}});
    Skin::addText(root, "HOURLY", {0, 66}, {140, 24}, Skin::golden(15.5F));
    _button = Skin::addObject(root, "Button", {0, -50}, {138, 46}).add<Image>();
    _text = Skin::addText(_button->object(), "", {0, 2}, {120, 34}, Skin::golden(19));
    root.place.size = {140, 150};
    root.add<Button>().clicked.add<&HourlyBonus::onClicked>(*this);
    root.setActive(false);
}

std::shared_ptr<Operation<>> HourlyBonus::Fetch() {
    const auto reply = _api->GetHourlyBonus();
    co_await reply;
    const std::string failure = failureOf(*reply);
    if (!failure.empty() || !reply->Result().Data) co_return Failure{"The hourly bonus is unknown: " + failure};
    const BonusHourlyResponseData& bonus = *reply->Result().Data;
    bonus.IsReady ? show(true) : waitFor(bonus.ReadyAt - bonus.CurrentTime, bonus.ReadyAt);
    co_return Success{};
}

// A claim that failed is no reason to wait: the player may try again.
std::shared_ptr<Operation<>> HourlyBonus::Claim() {
    if (!_isReady || std::exchange(_isClaiming, true)) co_return Failure{"The hourly bonus isn't ready"};
    const auto reply = _api->PostHourlyBonus();
    co_await reply;
    _isClaiming = false;
    const std::string failure = failureOf(*reply);
    if (!failure.empty() || !reply->Result().Data) {
        LogMan::getClassLogger<HourlyBonus>().w("The hourly bonus can't be claimed: {0}", {failure});
        Fetch();
        co_return Failure{failure};
    }
    const BonusHourlyClaimResponseData& claimed = *reply->Result().Data;
    waitFor(claimed.Timer.Duration * 1000, claimed.Timer.EndTime);
    _achievementTrackSignal->dispatch(
        {AchievementID::hourly_bonus, 1, AchievementTrackData::ValueChangeType::Relative});
    co_await _rewards->give(claimed.DeltaResources, Stage::current().toScreen(*_bag));
    co_return Success{};
}

int HourlyBonus::MinutesLeft() const {
    return _timer ? (_timer->RemainingSeconds() + 59) / 60 : 0;
}

void HourlyBonus::waitFor(std::int64_t milliseconds, std::int64_t readyAt) {
    if (milliseconds <= 0) return show(true);
    if (_timer) {
        _timer->OnTimerElapsed.clear();
        _timer->OnTimerFinished.clear();
    }
    _timer = _timersManager->CreateNewTimer(milliseconds, readyAt, TimeCheatType::None);
    _timer->OnTimerElapsed.add<&HourlyBonus::onElapsed>(*this);
    _timer->OnTimerFinished.add<&HourlyBonus::onFinished>(*this);
    show(false);
    onElapsed(_timer->RemainingSeconds());
}

void HourlyBonus::show(bool isReady) {
    _isReady = isReady;
    if (isReady) _timer = nullptr;
    _button->setPicture(drawPicture("button", {138, 46}, {{"main", isReady ? Skin::GREEN : "#4a2a90"}}));
    if (isReady) _text->setText("COLLECT");
    _object->get<Button>()->interactable = isReady;
}

void HourlyBonus::onElapsed(std::int32_t seconds) {
    char text[16];
    std::snprintf(text, sizeof text, "%02d:%02d:%02d", seconds / 3600 % 100, seconds / 60 % 60, seconds % 60);
    _text->setText(text);
}

void HourlyBonus::onMoved(const WFNavigationMoveArgs& place) {
    _object->setActive(place.Destination != NavigationState::Slot);
    if (!std::exchange(_isKnown, true)) Fetch();
}

void HourlyBonus::onBenefit(const ReceivedBenefitArgs& args) {
    if (args.ReceivedBenefit == BenefitType::MoreHourlyBonuses && _isKnown) Fetch();
}

}  // namespace Kelvra::Pyxa
