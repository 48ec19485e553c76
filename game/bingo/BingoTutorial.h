#pragma once
#include "app/session/ShellSignals.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"

namespace pyxa {

class BingoWidget;
struct HostLine;

// Shows players the way to the bingo hall once it has opened for them, and there how a ball is drawn. The server keeps
// what they have seen, so that it goes on wherever they have left.
class BingoTutorial : public Service {
public:
    bool isNeeded() const;                                      // something is left to show
    bool areBallsKnown() const;                                 // the player has seen them come, or never will
    std::shared_ptr<Operation<>> teach(Ref<BingoWidget> hall);  // done when the player may press PLAY
    Routine showRules();                                        // to whoever wants to read them again
    void setDone();                                             // the player knows how it goes

protected:
    void construct() override;

private:
    void onArrived() { start(invite()); }
    Routine invite();
    std::shared_ptr<Operation<bool>> say(HostLine line, bool isPressAwaited);
    bool hasSeen(const char* step) const;
    void setSeen(const char* step);
    std::shared_ptr<Operation<>> showBalls(Ref<BingoWidget> hall);
    Routine openRules();
    void report(const std::string& way, const std::string& moment) const;

    Inject<class BingoSubsystem> _bingo{this};
    Inject<class BingoIcon> _icon{this};
    Inject<class FirstSteps> _firstSteps{this};
    Inject<class Guards> _guards{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
    Inject<class PlayerResources> _resources{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class IStatsService> _stats{this};
    Inject<struct PlayerArrivedSignal> _playerArrivedSignal{this};
    Inject<struct ShowBingoBallsTrailSignal> _showBingoBallsTrailSignal{this};

    bool _hasEntered = false;  // the hall, in this run
};

}  // namespace pyxa
