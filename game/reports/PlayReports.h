#pragma once
#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"
#include "game/navigation/Navigation.h"
#include "game/progress/AchievementSubsystem.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

class AlternativeRTPSubsystem;
class Analytics;
class ReportEvent;
class DeepLinkService;
class FavoritesSubsystem;
struct GlobalBenefitsData;
class IResourceParameters;
class IServerAPIv2;
class ISlotServiceCommon;
class ISoundService;
class LoadingMonitor;
class MiniChallengeSubsystem;
class MiniGameModel;
class MiniGamePickABox;
class MiniGameSubsystem;
class PlayerDataModel;
class PlayerFacts;
class ScriptedWinsSubSystem;
class SessionInfoModel;
class StoreModel;
class TournamentSubsystem;
class WorldMapSubSystem;

// Follows the player from their arrival through the machines, and reports each game.
class PlayReports : public Service {
protected:
    void construct() override;

private:
    void onStarted() { start(reportSession()); }
    Routine reportSession();
    void onGameEnd(const SlotGamePlaySignalArgs& game);
    void reportGame(const ISlotGameResult& game, bool isAutoPlay);
    void addTournament(ReportEvent& event) const;
    void reportTokens(const MiniGameModel& miniGame);
    float defaultBetShare(const std::string& machine) const;
    void onMoveStarted(const WorldNavigationMoveArgs& place);
    void onMoved(const WorldNavigationMoveArgs& place);
    void reportStep(const char* step, const WorldNavigationMoveArgs& place);
    void reportFaces(const char* step, const std::string& worldId);
    std::string leadingWay() const;
    std::string placeOf(const std::string& machine) const;
    void onMachineEntered(const SlotGameEnterStartArgs& machine);
    void onStore(const ShowStoreData& store);
    void onGoalReached(const WorldAchievementModel& goal);

    Inject<AlternativeRTPSubsystem> _alternativeRtp{this};
    Inject<Analytics> _analytics{this};
    Inject<FavoritesSubsystem> _favorites{this};
    Inject<GlobalBenefitsData> _benefits{this};
    Inject<IResourceParameters> _parameters{this};
    Inject<IServerAPIv2> _api{this};
    Inject<DeepLinkService> _links{this};
    Inject<ISlotServiceCommon> _slotService{this};
    Inject<ISoundService> _sounds{this};
    Inject<LoadingMonitor> _loadingMonitor{this};
    Inject<MiniChallengeSubsystem> _challenges{this};
    Inject<MiniGamePickABox> _boxes{this};
    Inject<MiniGameSubsystem> _miniGame{this};
    Inject<PlayerDataModel> _playerData{this};
    Inject<PlayerFacts> _facts{this};
    Inject<ScriptedWinsSubSystem> _scriptedWins{this};
    Inject<SessionInfoModel> _sessionInfo{this};
    Inject<StoreModel> _store{this};
    Inject<TournamentSubsystem> _tournament{this};
    Inject<Navigation> _navigation{this};
    Inject<WorldMapSubSystem> _worldMap{this};
    Inject<NavigationMoveStartedSignal> _navigationMoveStartedSignal{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<SlotGameEndSignal> _slotGameEndSignal{this};
    Inject<SlotGameEnteredSignal> _slotGameEnteredSignal{this};
    Inject<WorldAchievementStateChangedSignal> _goalReachedSignal{this};

    bool _isNewPlace = false;  // where the player is going
};

}  // namespace pyxa
