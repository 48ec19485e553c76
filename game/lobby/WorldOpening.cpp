#include "game/lobby/WorldOpening.h"

#include "app/api/IServerAPIv2.h"
#include "app/api/records/Progression.h"
#include "app/session/IPlayerResources.h"
#include "core/commands/CommandsExecutor.h"
#include "core/logging/LogMan.h"
#include "game/lobby/WorldOpenedPopup.h"
#include "game/navigation/Navigation.h"
#include "game/progress/AchievementSubsystem.h"
#include "game/ui/Guards.h"
#include "game/ui/IPyxaUIManager.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "slots/services/IGiftSubSystem.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/IWagerRequestsSender.h"
#include "slots/services/SlotCommands.h"
#include "slots/services/SlotWinReactionsSubsystem.h"

namespace Kelvra::Pyxa {
namespace {

constexpr int ATTEMPTS = 4;
constexpr float PAUSE = 0.2F;  // seconds between them

}  // namespace

void WorldOpening::Construct() {
    _completeSignal->addListener<&WorldOpening::onGoalsReached>(*this);
}

void WorldOpening::onGoalsReached() {
    if (!_opening.isRunning()) _opening = start(open());
}

// The server has to know every game before it judges the goals.
Routine WorldOpening::open() {
    const Guard machine = _guards->holdAutoSpin();
    _slotService->cancelAutospinMode();
    co_await until([this] {
        return _winReactions->IsShowingReactionsComplete() && !_slotService->IsInPlay() &&
               !_wagers->HasPendingOrActiveRequests();
    });
    {
        const Guard screen = _guards->lockScreen(false);
        co_await askServer();
        if (!_worldId.empty()) co_await update();
    }
    if (_worldId.empty()) co_return;
    co_await celebrate();
    _popupCloseSignal->dispatch();
}

// Where both disagree about the goals, the server is right.
Routine WorldOpening::askServer() {
    _worldId.clear();
    std::string failure;
    for (int attempt = 0; attempt < ATTEMPTS; attempt++) {
        const auto reply = _api->PostOpenWorld();
        co_await reply;
        failure = failureOf(*reply);
        if (failure.empty() && reply->Result().Data) {
            _worldId = reply->Result().Data->CurrentWorldID;
            const auto& gained = reply->Result().Data->ResourcesDelta;
            _gift = gained.empty() ? "" : gained.front().Key;
            co_return;
        }
        co_await seconds(PAUSE);
        const auto goals = _achievements->Sync();
        co_await goals;
        const auto total = static_cast<std::int32_t>(_achievements->CurrentAchievements().size());
        if (!goals->IsError() && _achievements->CompletedAchievements() < total) co_return;  // not yet, then
    }
    LogMan::getClassLogger<WorldOpening>().e("World open error: {0}", {failure});
}

Routine WorldOpening::update() {
    co_await _worldMap->Load();
    co_await _commands->Execute<DetermineBetsCmd>(true);
    if (ISlotGame* machine = _slotService->CurrentSlotGame()) machine->UpdateFrontPanelBets();
}

Routine WorldOpening::celebrate() {
    using enum WidgetDisplayOptions;
    const auto takesTour = std::make_shared<bool>();
    const auto popup = _uiManager->Present(
        WidgetName::WorldOpenedPopup, Queue | Animated,
        WorldOpenedWidgetData{.WorldId = _worldId, .Callback = [takesTour](bool answer) { *takesTour = answer; }});
    co_await popup;
    co_await WaitForWidgetDismissed(popup->Result());
    if (*takesTour) _navigation->goTo(NavigationState::World, _worldId);
    claimGift();
}

// Until somebody opens it the bag is kept.
void WorldOpening::claimGift() {
    if (_gift.empty()) return;
    if (_gifts) {
        _gifts->ClaimGift({_gift, "world_open_" + _worldId, [] {}});
    } else {
        _resources->ChangeResource(_gift, 1, ChangeType::Instant);
    }
}

}  // namespace Kelvra::Pyxa
