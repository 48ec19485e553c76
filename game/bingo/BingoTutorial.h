#pragma once
#include "app/session/ShellSignals.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"

namespace Kelvra::Zimbre {
class IUIManager;
}

namespace Kelvra::Pyxa {

struct FeatureSettingsUpdateSignal;
struct HostLine;
class BGSubsystem;
class BGWidget;
class BingoIcon;
class FirstSteps;
class Guards;
class IAnalyticsProvider;
class IPlayerResources;
class IPyxaUIManager;
class IStatsService;

// Shows players the way to the bingo hall once it has opened for them, and there how a ball is drawn. The server keeps
// what they have seen, so that it goes on wherever they have left.
class BingoTutorial : public Service {
public:
    bool IsNeeded() const;                                   // something is left to show
    std::shared_ptr<Operation<>> Teach(Ref<BGWidget> hall);  // done when the player may press PLAY
    Routine ShowRules();                                     // to whoever wants to read them again

protected:
    void Construct() override;

private:
    void onMoved(const WFNavigationMoveArgs& place);
    void invite();
    Routine inviteAtLeisure();
    std::shared_ptr<Operation<bool>> say(HostLine line, bool isPressAwaited);
    bool hasSeen(const char* step) const;
    void setSeen(const char* step);
    void skip();
    Routine openRules();
    void report(const std::string& way, const std::string& moment) const;

    Inject<BGSubsystem> _bingo{this};
    Inject<BingoIcon> _icon{this};
    Inject<FirstSteps> _firstSteps{this};
    Inject<Guards> _guards{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
    Inject<IPlayerResources> _resources{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<IStatsService> _stats{this};
    Inject<IUIManager> _layers{this};
    Inject<FeatureSettingsUpdateSignal> _featureSettingsUpdateSignal{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};

    RoutineHandle _invitation;
    bool _isInLobby = false;
    bool _hasInvited = false;  // in this run
};

}  // namespace Kelvra::Pyxa
