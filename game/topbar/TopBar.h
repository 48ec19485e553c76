#pragma once
#include "app/session/PlayerSignals.h"
#include "core/ui/ScreenPositionsModel.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/navigation/Navigation.h"

namespace Kelvra::Pyxa {

class ILevelConfigSubsystem;
class IPlayerResources;
class IProgressivesService;
class Ring;
class VipTierConfig;

// What the player has, above whatever they do: coins, level, VIP tier and the jackpots that all machines feed. Inside a
// machine only coins and level stay, and the way back. Other folders add buttons of their own.
class TopBar : public Component, public Injectable {
public:
    static TopBar& build();

    // Where something stands on the bar, counted from the screen's upper left corner. It goes with the bar's board
    // when the player enters a machine.
    SceneObject& addPlace(std::string name, float x, Vec2 size);

    void onCreate() override;
    void onUpdate() override;

protected:
    void Construct() override;

private:
    void buildPurse();
    void buildLevel();
    void buildSign();
    void buildTier();
    void onCreditsChanged(const CreditsChangeArgs& args);
    void showGain(std::int64_t gain);
    void onMoved(const WFNavigationMoveArgs& place);
    void onMenu(Button&);
    void closeMenu(Button&) { _menu->destroy(); }
    void onWay(Button& way);
    void showLevel();
    void showTier();
    void showJackpot();

    Inject<CreditsChangedSignal> _creditsChangedSignal{this};
    Inject<ILevelConfigSubsystem> _levelConfig{this, InjectionObligationType::Optional};
    Inject<IPlayerResources> _resources{this, InjectionObligationType::Optional};
    Inject<IProgressivesService> _progressives{this, InjectionObligationType::Optional};
    Inject<GlobalBenefitsData> _benefits{this, InjectionObligationType::Optional};
    Inject<VipTierConfig> _vipTiers{this, InjectionObligationType::Optional};
    Inject<Navigation> _navigation{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<ScreenPositionsModel> _screenPositions{this};

    Ref<SceneObject> _signLock;
    Ref<SceneObject> _menu;  // while it is open
    Ref<SceneObject> _board, _back, _coin, _level, _tier;
    Ref<Label> _credits, _levelText, _signTitle, _signText;
    Ref<Image> _progress, _gem;
    Ref<Ring> _tierRing;
    RoutineHandle _rolling;
    Ref<Label> _gain;  // while it rises
    std::int64_t _gained = 0;
    int _shownLevel = 0, _shownTier = -1, _shownJackpot = -1;
    std::vector<std::shared_ptr<const void>> _subscriptions;  // to the jackpots
};

// The ground of a screen that fills the window. Coins and level stay in sight before its upper edge, so that the player
// sees what they win fly there.
SceneObject& addBelowPurse(SceneObject& screen);

}  // namespace Kelvra::Pyxa
