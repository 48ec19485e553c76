#include "game/lobby/WorldOpening.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/session/PlayerCommands.h"
#include "app/session/PlayerResources.h"
#include "core/commands/CmdErrorCodes.h"
#include "core/commands/CommandsExecutor.h"
#include "core/logging/LogMan.h"
#include "engine/ui/Stage.h"
#include "game/lobby/WorldOpenedPopup.h"
#include "game/navigation/Navigation.h"
#include "game/progress/AchievementSubsystem.h"
#include "game/store/StoreModel.h"
#include "game/ui/Guards.h"
#include "game/ui/PyxaUISubsystem.h"
#include "game/ui/Rewards.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "platform/device/Global.h"
#include "slots/services/IGiftSubSystem.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/IWagerRequestsSender.h"
#include "slots/services/SlotCommands.h"
#include "slots/services/SlotWinReactionsSubsystem.h"

namespace pyxa {
namespace {

constexpr int ATTEMPTS = 4;
constexpr std::int32_t GOALS_MISSING = 1111;  // the server's answer
constexpr float PAUSE = 0.2F;                 // seconds between them

}  // namespace

void WorldOpening::construct() {
    _openingId = newGuid();
    _completeSignal->addListener<&WorldOpening::onGoalsReached>(*this);
    _slotGameEndSignal->addListener<&WorldOpening::onGameEnd>(*this);
    _navigationMoveFinishedSignal->addListener<&WorldOpening::onMoved>(*this);
}

void WorldOpening::onGoalsReached() {
    if (_opening.isRunning()) {
        _hasMore = true;
        return;
    }
    _opened = {};
    _opening = start(open());
}

void WorldOpening::onMoved(const WorldNavigationMoveArgs& place) {
    if (place.Destination == NavigationState::Map) askAgain();
}

void WorldOpening::askAgain() {
    if (_isRefused && !_opening.isRunning()) _opening = start(openLate());
}

// The player notices nothing until the server agrees.
Routine WorldOpening::openLate() {
    co_await waitForGames();
    co_await askServer(1);
    if (!_opened.CurrentWorldID.empty()) co_await open();
}

// The server has to know every game before it judges the goals.
Routine WorldOpening::waitForGames() {
    co_await until([this] {
        return _winReactions->isShowingReactionsComplete() && !_slotService->isInPlay() &&
               !_wagers->hasPendingOrActiveRequests();
    });
}

Routine WorldOpening::open() {
    const Guard machine = _guards->holdAutoSpin();
    _slotService->cancelAutospinMode();
    co_await waitForGames();
    {
        const Guard screen = _guards->lockScreen(false);
        if (_opened.CurrentWorldID.empty()) co_await askServer(ATTEMPTS);
        if (!_opened.CurrentWorldID.empty()) co_await update();
    }
    if (_opened.CurrentWorldID.empty()) co_return;
    if (_analytics) _analytics->postOpenWorld(_opened);
    co_await celebrate();
    _popupCloseSignal->dispatch();
    if (!std::exchange(_hasMore, false)) co_return;
    _opened = {};  // the next world's goals were reached already
    co_await open();
}

// Where both disagree about the goals, the server is right. If its answer was lost, the world may be open there
// already: asked for the same opening again, it says what it has given.
Routine WorldOpening::askServer(int attempts) {
    const auto isExpected = _rewards->expect();
    _isRefused = false;
    std::string failure;
    std::int32_t code = 0;
    for (int attempt = 0; attempt < attempts; attempt++) {
        const auto reply = _api->askOnce(_openingId, calls::openWorld);
        co_await reply;
        failure = reply->error();
        code = reply->result().Code;
        if (failure.empty() && reply->result().Data) {
            _opened = *reply->result().Data;
            _openingId = newGuid();
            std::vector<Resource> counted = _opened.ResourcesDelta;  // the player needn't wait for it
            std::erase_if(counted, isGift);
            _rewards->give(std::move(counted), Stage::current().size * 0.5F);
            co_return;
        }
        co_await seconds(PAUSE);
        if (isLost(*reply)) continue;
        const auto goals = _achievements->sync();
        co_await goals;
        const auto total = static_cast<std::int32_t>(_achievements->currentAchievements().size());
        if (!goals->isError() && _achievements->completedAchievements() < total) co_return;  // not yet, then
    }
    _isRefused = true;
    LogMan::getClassLogger<WorldOpening>().e("World open error: {0}", {failure});
    if (code != GOALS_MISSING || attempts < ATTEMPTS || !_analytics) co_return;
    _analytics->postErrorEvent({.ErrorType = EventErrorType::GameError,
                                .ErrorCode = CmdErrorCodes::UNABLE_OPEN_WORLD_ACHIEVEMENTS_SYNC_ERROR,
                                .ErrorTitle = "World open error",
                                .ErrorMessage = "Desync of theAchievements"});
}

Routine WorldOpening::update() {
    co_await _worldMap->load();
    co_await _commands->execute<DetermineBetsCmd>(true);
    if (_store) co_await _store->load();                                     // its packages have grown
    co_await _commands->execute<SyncResourceAttributesWithServerCmd>(true);  // and what films bring
}

// Whoever has left during their last game finds the world open when they come back.
Routine WorldOpening::celebrate() {
    using enum WidgetDisplayOptions;
    co_await until([this] { return !_guards->isStarting(); });
    const auto takesTour = std::make_shared<bool>();
    const std::string& worldId = _opened.CurrentWorldID;
    const auto popup = _uiManager->present(
        WidgetName::WorldOpenedPopup, Queue | Animated,
        WorldOpenedWidgetData{.WorldId = worldId, .Callback = [takesTour](bool answer) { *takesTour = answer; }});
    co_await popup;
    co_await until([=] { return *takesTour || !popup->result(); });  // it dissolves into the new world
    if (_analytics) {
        _analytics->postPopUpEvent({.popup_id = "World_unlocked_" + worldId,
                                    .popup_source = "world_unlocked_popup",
                                    .trigger_id = "AUTO",
                                    .buttons = {"SHOW ME"},
                                    .pressed = *takesTour ? 0 : -1});
    }
    if (*takesTour) co_await _navigation->goTo(NavigationState::World, worldId);
    claimGift();  // where the player is by then
}

// Until somebody opens it the bag is kept, as further ones are until the game starts again.
void WorldOpening::claimGift() {
    const auto gift = std::ranges::find_if(_opened.ResourcesDelta, isGift);
    if (gift == _opened.ResourcesDelta.end()) return;
    if (_gifts) {
        // Bingo, which opens with a level, has the player's things counted anew: perhaps with this bag.
        if (_resources->getResource(gift->Key) > 0) _resources->changeResource(gift->Key, -1, ChangeType::Instant);
        _gifts->claimGift({gift->Key, "world_open_" + _opened.CurrentWorldID, [] {}});
    } else {
        _resources->changeResource(gift->Key, 1, ChangeType::Instant);
    }
}

}  // namespace pyxa
