#pragma once
#include "core/ui/UISubsystem.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/game/SlotGameController.h"
#include "slots/engine/game/SlotThinConfigAsset.h"
#include "slots/services/ISlotGame.h"

namespace engine {
class Templates;
}
namespace pyxa {

struct BetChangedSignal;
class IAnalyticsProvider;
class Injector;

// One machine as the lobby has it: a body with a front panel, and what is played in it once the player enters. It
// offers the bets that the player may make, turns presses into games and spins on its own while auto spin runs.
class BaseSlotGame : public Component, public Injectable, public ISlotGame {
public:
    void configure(const MachineEntry& machine);

    // The body alone, as it stands in the lobby; then all that it takes to play. Each ends with an error text if it
    // fails, and then leaves nothing behind.
    std::shared_ptr<Operation<>> loadMinAssets();
    std::shared_ptr<Operation<>> loadFullGameAssets(float timeoutS);
    void unloadFullGameAssets();

    void activate() override;
    void deactivate() override;
    void unload() override;

    bool isAutoPlay() const override { return _isAutoSpin; }
    bool isIdle() const override { return _isActivated && state() == GamePhase::Idle; }
    bool isPlaying() const override { return state() == GamePhase::Spinning; }
    bool isWin() const override { return state() >= GamePhase::Win; }
    bool isPlayingBonusGame() const override { return _game && _game->isBonusGame(); }
    bool isInteractionLocked() const override { return _game && _game->isInteractionLocked(); }
    std::int64_t currentWagerAmount() const override { return _currentBet; }
    std::optional<std::int64_t> gatheredBet() const override { return _game ? _game->gatheredBet() : std::nullopt; }
    const std::string& getSlotID() const override { return _slotId; }
    SlotGameController* game() const { return _game.get(); }
    StandardFrontPanelController& frontPanel() const { return *_frontPanel; }

    void setCurrentWager(std::int64_t wager) override;
    void updateFrontPanelBets() override;
    void play() override;
    void stop() override;

    std::vector<Button*> bonusButtons() const;  // that the player can press in a bonus game
    std::vector<std::string> getGaffs() const override;
    std::vector<std::string> getFeatureGaffs() const override;
    void playGaff(std::string_view name) override;
    void playGameGaff(std::string_view name) override;
    void playScriptedSession(WinType winType) override;
    void clearScriptedSession() override;
    void playScriptedWin() override;
    void setReelGaffingEnabled(bool enabled) override { _game->setReelGaffingEnabled(enabled); }
    bool setAlternativeMathConfigV1() override;
    bool setAlternativeMathConfigV2() override;
    bool setAlternativeMathConfigV3() override;

    void onUpdate() override;
    void onDisable() override;
    void onDestroy() override { deactivate(); }

private:
    Routine loadFullGameAssets_co(std::shared_ptr<Operation<>> operation);
    Routine endLoadingInTime(std::shared_ptr<Operation<>> operation, float timeoutS);
    void failLoading(Operation<>& operation, std::int64_t code, std::string title, std::string error);
    GamePhase state() const { return _game ? _game->state() : GamePhase::Idle; }
    bool isScene() const;
    bool isBetHeld() const;
    void onGameBetChanged(std::int64_t oldBet, std::int64_t newBet);

    void handleSlotInfo();
    void handleSpinAux();
    void handleAutoSpin();
    void handleBetUp() { stepBet(+1); }
    void handleBetDown() { stepBet(-1); }
    void stepBet(int direction);
    void trySpin();
    void stopAutoSpin();
    Routine processAutoSpin();

    const MachineEntry* _machine = nullptr;
    std::string _slotId;
    SlotThinConfigAsset _thinConfig;
    SvgValues _pays;
    Ref<CabinetController> _cabinet;
    Ref<StandardFrontPanelController> _frontPanel;
    Ref<SceneObject> _fullObject;
    Ref<SlotGameController> _game;
    WidgetMonitor _paytable;
    std::int64_t _currentBet = 0;
    bool _isActivated = false;
    bool _isAutoSpin = false;
    RoutineHandle _loading;
    RoutineHandle _autoSpin;
    std::shared_ptr<Operation<>> _loadingOperation;

    Inject<Injector> _injector{this};
    Inject<Templates> _templates{this};
    Inject<ISlotServiceCommon> _slotServiceCommon{this};
    Inject<UISubsystem> _uiManager{this, InjectionObligationType::Optional};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
    Inject<BetChangedSignal> _betChanged{this, InjectionObligationType::Optional};
};

}  // namespace pyxa
