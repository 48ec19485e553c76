/*
 * Declares a service that other code has nothing to call on: its handlers are private and are
 * attached to signals in construct. They gather values from the injected models and from
 * PlayerFacts, and hand the finished events to Analytics. The only state of its own is a flag that
 * links the start of a move to its finish.
 */
#pragma once
#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"
#include "game/navigation/Navigation.h"
#include "game/progress/AchievementSubsystem.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

// Only references to these two appear below, so their headers are left to the source file.
class ReportEvent;
class MiniGameModel;

// Follows the player from their arrival through the machines, and reports each game.
class PlayReports : public Service {
protected:
    void construct() override;

private:
    // Gives the signal a plain function to call; the routine itself has to wait for the server.
    void onStarted() { start(reportSession()); }
    // Uses members after its wait, so this object has to live until the routine ends.
    Routine reportSession();
    void onGameEnd(const SlotGamePlaySignalArgs& game);
    void reportGame(const ISlotGameResult& game, bool isAutoPlay);
    // Adds to the caller's event and posts nothing.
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

    Inject<class AlternativeRTPSubsystem> _alternativeRtp{this};
    Inject<class Analytics> _analytics{this};
    Inject<class FavoritesSubsystem> _favorites{this};
    Inject<struct GlobalBenefitsData> _benefits{this};
    Inject<class ResourceParametersModel> _parameters{this};
    Inject<class IServerAPI> _api{this};
    Inject<class DeepLinkService> _links{this};
    Inject<class ISlotServiceCommon> _slotService{this};
    Inject<class ISoundService> _sounds{this};
    Inject<class LoadingMonitor> _loadingMonitor{this};
    Inject<class MiniChallengeSubsystem> _challenges{this};
    Inject<class MiniGamePickABox> _boxes{this};
    Inject<class MiniGameSubsystem> _miniGame{this};
    Inject<class PlayerDataModel> _playerData{this};
    Inject<class PlayerFacts> _facts{this};
    Inject<class ScriptedWinsSubSystem> _scriptedWins{this};
    Inject<class SessionInfoModel> _sessionInfo{this};
    Inject<class StoreModel> _store{this};
    Inject<class TournamentSubsystem> _tournament{this};
    // Written without class, as this type and the signals below come from the headers included
    // above.
    Inject<Navigation> _navigation{this};
    Inject<class WorldMapSubSystem> _worldMap{this};
    Inject<NavigationMoveStartedSignal> _navigationMoveStartedSignal{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<SlotGameEndSignal> _slotGameEndSignal{this};
    Inject<SlotGameEnteredSignal> _slotGameEnteredSignal{this};
    Inject<WorldAchievementStateChangedSignal> _goalReachedSignal{this};

    // False at first, so an arrival with no announced start isn't taken for a newly loaded place.
    bool _isNewPlace = false;  // where the player is going
};

}  // namespace pyxa
