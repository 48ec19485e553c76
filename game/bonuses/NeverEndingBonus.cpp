/*
 * Works out how many coins have grown since the last claim and lets the player collect them.
 * sync() starts load() anew when settings, player or timers change, and load() sets _config and
 * _claimedAt, from which grown() gets the amount without asking the server. claim() sends that
 * amount and, once the server has paid, moves the time of the last claim before it gives the
 * coins. _claims has to keep step with the server's count, because send() encrypts each request
 * with it.
 */
#include "game/bonuses/NeverEndingBonus.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/api/records/EncryptedRequest.h"
#include "app/api/records/Progression.h"
#include "app/session/SessionInfoModel.h"
#include "app/session/ShellSignals.h"
#include "app/session/TimersManager.h"
#include "core/logging/LogMan.h"
#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "game/bonuses/ClaimFaults.h"
#include "game/bonuses/NeverEndingCounter.h"
#include "game/progress/BenefitsSubsystem.h"
#include "game/topbar/SignRow.h"
#include "game/ui/Rewards.h"

namespace pyxa {

void NeverEndingBonus::construct() {
    _claims = _secrets->NEVER_ENDING_ENCRYPTION_COUNTER;
    _featureSettingsUpdateSignal->addListener<&NeverEndingBonus::sync>(*this);
    _navigationMoveFinishedSignal->addListener<&NeverEndingBonus::onMoved>(*this);
    _playerReplacedSignal->addListener<&NeverEndingBonus::sync>(*this);
    _timersManager->OnSetBack.add<&NeverEndingBonus::sync>(*this);
    _place = world().addRoot("NeverEnding");
    _place->add<Canvas>(200);
    SignRow::in(world()).add(*_place, Sign::Grown);
    _counter = addCounter(*_place, {});
    // Stays hidden until onMoved() first reports a place other than a machine.
    _place->setActive(false);
}

// Each new world lets them grow faster.
void NeverEndingBonus::sync() {
    // Ends an older round of requests, so that two don't run side by side.
    _loading.stop();
    if (_benefits->NeverEndingBonus) {
        _loading = start(untilAnswered([this] { return load(); }));
    } else {
        _config.reset();
    }
}

std::shared_ptr<Operation<>> NeverEndingBonus::load() {
    const auto reply = _api->ask(calls::getNeverEndingConfig);
    co_await reply;
    if (reply->isError()) {
        LogMan::getClassLogger<NeverEndingBonus>().w("The never-ending bonus is unknown: {0}", {reply->error()});
        co_return Failure{reply->error()};
    }
    // An answer without data is a success too, so sync() doesn't go on asking.
    _config = reply->result().Data;  // none where no world has brought it yet
    // The age of the last claim comes from two server times in milliseconds and is counted back on
    // this device's clock, so the clocks needn't agree. Times of 1,000,000 and 940,000 put the
    // claim 60 seconds back.
    if (_config) _claimedAt = Clock::seconds() - static_cast<double>(_config->ServerTime - _config->LastClaimAt) / 1000;
    co_return Success{};
}

// Whoever has never claimed it finds something to begin with.
std::int64_t NeverEndingBonus::grown() const {
    if (!_config) return 0;
    return isNew() ? _config->Initial : _config->grownAfter(Clock::seconds() - _claimedAt);
}

// It begins anew only when the server has paid.
std::shared_ptr<Operation<>> NeverEndingBonus::claim(Vec2 from) {
    // The amount is tested first, so an empty counter leaves the flag alone. A second call during
    // a claim fails here instead of asking for the same coins twice.
    if (grown() < 1 || std::exchange(_isClaiming, true)) co_return Failure{"There is nothing to collect"};
    const auto isExpected = _rewards->expect();
    Reply<NeverEndingClaimResponseData> reply;
    for (int attempt = 0; attempt < 2; attempt++) {
        // Built afresh for each try. If the server has already counted claim 4, ErrorCheat raises
        // _claims to 5 for the second request; after an invalid token the count stays and the
        // token is read again.
        reply = send();
        co_await reply;
        const std::int32_t code = reply->result().Code;
        if (!reply->isError() || code == ResponseCodes::ErrorCheat) _claims++;
        // It may have counted a claim whose answer got lost, or the session has ended and there is another.
        if (code != ResponseCodes::ErrorCheat && !ResponseCodes::isInvalidToken(code)) break;
    }
    // Cleared before both endings, or no later claim could get past the first test.
    _isClaiming = false;
    if (reply->isError() || !reply->result().Data) {
        _faults->report("The never-ending bonus", reply->error());
        sync();
        co_return Failure{reply->error()};
    }
    const NeverEndingClaimResponseData& claimed = *reply->result().Data;
    // A time other than 0 ends isNew(), so grown() goes over from the initial amount to the
    // growing one.
    _config->LastClaimAt = claimed.LastClaimAt;
    _claimedAt = Clock::seconds() - static_cast<double>(claimed.ServerTime - claimed.LastClaimAt) / 1000;
    if (_analytics) {
        _analytics->postBonusCollect({.bonusSource = "never_ending_bonus", .TriggerID = "cashier"},
                                     {.coinsAmount = sum(claimed.Resources, ResourcesKeys::CREDITS)});
    }
    co_await _rewards->give(claimed.Resources, from);
    co_return Success{};
}

Reply<NeverEndingClaimResponseData> NeverEndingBonus::send() const {
    NeverEndingClaimRequestData claim;
    claim.Credits = grown();
    // Comes after the amount is set, because encrypt() isn't passed it and can find it only in the
    // record.
    claim.encrypt(std::to_string(_claims) + _sessionInfo->sessionToken(), _secrets->NeverEndingSalt);
    return _api->ask(calls::postNeverEndingClaim, claim);
}

NeverEndingCounter& NeverEndingBonus::addCounter(SceneObject& parent, Vec2 at) {
    // Isn't kept here; construct() alone stores its own, which counter() returns.
    return NeverEndingCounter::build(parent, at, *this);
}

void NeverEndingBonus::onMoved(const WorldNavigationMoveArgs& place) {
    _place->setActive(place.Destination != NavigationState::Slot);
}

}  // namespace pyxa
