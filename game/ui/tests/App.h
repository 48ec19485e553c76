/*
 * Starts the game's user interface in a world of its own and lets a test drive it by frames. The
 * constructor declares the signals, adds the player's data, binds the stubs in place of services,
 * then adds the interface and starts the layer. A test afterwards resolves what it needs, looks up
 * widgets below the root "UI" and lets time pass. The stubs keep what the interface does to them,
 * such as locks and error codes, for a test to read.
 */
#pragma once
#include "app/api/IAnalyticsProvider.h"
#include "app/session/ContextLayer.h"
#include "app/session/IStatsService.h"
#include "app/session/PlayerResources.h"
#include "app/session/ShellSignals.h"
#include "app/session/VipTierConfig.h"
#include "app/session/WagerClaimedSignal.h"
#include "core/audio/IAudioManager.h"
#include "core/signals/FrameworkSignals.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/run/Run.h"
#include "game/ui/PyxaUISubsystem.h"
#include "game/ui/UserInterface.h"
#include "slots/services/IAchievementSubsystem.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

// A slot service that only knows whether a game is played and how many locks there are.
struct SlotsStub : ISlotServiceCommon {
    bool isTurning = false;
    // Goes up and down with the interface's holds on automatic spins, so a test finds 0 here when
    // each hold has been let go.
    int locks = 0;

    ISlotGame* currentSlotGame() const override { return nullptr; }
    bool isInPlay() const override { return isTurning; }
    const std::string& spinId() const override { return lastSpin; }
    void activateSlot(ISlotGame&) override {}
    void deactivateSlot(ISlotGame&) override {}
    std::vector<std::int64_t> getBetsSteps(std::string_view) const override { return {}; }
    std::int64_t minWager() const override { return 0; }
    std::int64_t maxWager() const override { return 0; }
    std::int64_t getDefaultWager() const override { return 0; }
    std::int64_t nextWager() const override { return 0; }
    void proposeWager(std::int64_t) override {}
    void chooseWager(std::int64_t) override {}
    std::int64_t lowerWager() override { return 0; }
    std::int64_t credits() const override { return 0; }
    bool canWager(std::int64_t) const override { return true; }
    void insufficientFundsProcess() override {}
    bool canAutoSpinNow() const override { return locks == 0; }
    bool isAutoSpinCanceled() const override { return false; }
    void incAutospinLocker() override { locks++; }
    void decAutospinLocker() override { locks--; }
    void cancelAutospinMode() override {}
    void startAutospinMode() override {}
    std::vector<ProgressiveInfo> getSiteWideProgressives() const override { return {}; }

    std::string lastSpin;
};

struct AnalyticsStub : IAnalyticsProvider {
    std::vector<std::int64_t> faults;
    void postErrorEvent(const ErrorAnalyticsData& data) override { faults.push_back(data.ErrorCode); }
};

// The game's user interface, with nothing behind it.
struct App {
    // Members go in reverse order: first the run with its world, then the context, then the stubs
    // to which the context refers.
    SlotsStub slots;
    AnalyticsStub analytics;
    InjectionContext context;
    engine::Run run;

    explicit App(IStatsService* account = nullptr, int formerVisit = 0) {  // in seconds, before the game began anew
        if (formerVisit > 0) {
            // Ten frames of 0.1 seconds make a second: a visit of 300 seconds takes 3000 frames.
            run.frames(formerVisit * 10, 0.1F);
            run.world.reload([] {});
            run.frames(1);
        }
        ContextLayer layer(run.world.addRoot("AppRoot").add<Runtime>(context), context);
        layer.addSignals<BigWinSignal, SuperWinSignal, MegaWinSignal, SpaceBarSignal, UILockingOperationSignal,
                         SlotGameEnterStartSignal, ConnectionRestoredSignal, WorldAchievementTrackSignal,
                         CreditsChangedSignal, RebootSignal, WinRefusedSignal, GameNotKeptSignal,
                         BingoBallsChangedSignal, VIPTierChangedSignal, NavigationMoveFinishedSignal>();
        layer.add<VipTierConfig>();
        layer.add<PlayerDataModel>();
        layer.add<PlayerResources>();
        context.bind(slots).to<ISlotServiceCommon>();
        context.bind(analytics).to<IAnalyticsProvider>();
        // Without an account nothing is bound here, and the interface has to do without the
        // service.
        if (account) context.bind(*account).to<IStatsService>();
        addUserInterface(layer);
        layer.start();
    }

    template <class T>
    T& get() {
        return *context.resolve<T>();
    }
    template <class TWidget>
    TWidget* shown() {
        // Null if no such widget is there, which tests use to see that a dialog has gone.
        return run.world.find("UI")->getBelow<TWidget>();
    }
    // Sixty frames make a second, and what is left of a frame is dropped: 0.5 gives 30 frames.
    void seconds(float count) { run.frames(static_cast<int>(count * 60)); }
};

}  // namespace pyxa
