#pragma once
#include <vector>

#include "app/session/PlayerSignals.h"
#include "core/audio/ISoundService.h"
#include "core/ui/ScreenPositionsModel.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/navigation/Navigation.h"

namespace pyxa {

// What the player has, above whatever they do: coins, level and VIP tier, and in the middle a sign. Inside a machine
// only coins and level stay, and the way back. Other folders add buttons of their own.
class TopBar : public Component, public Injectable {
public:
    static TopBar& build();

    // Where the buttons of other folders stand, counted from the left of a screen 1280 wide.
    enum Spot {
        AtStore = 287,
        AtDeal = 385,
        AtTier = 1061,
        AtGoals = 1109,
        AtList = 1160,
        AtBingo = 1206,
        AtSettings = 1252
    };
    enum MachineSpot { AtHeart = 1100, AtMenu = 1199 };

    // A button's place, and what it is called under the pointer. It goes with the bar's board when the player enters a
    // machine; others are there only then.
    SceneObject& addPlace(std::string name, Spot spot, Vec2 size, std::string caption = "");
    SceneObject& addAtMachines(std::string name, MachineSpot spot, Vec2 size);
    SceneObject* place(std::string_view name) const;

    SceneObject& sign() const { return *_sign; }
    void addPurse(SceneObject& screen, Vec2 at);  // where one covers the bar's. Coins fly there while it is open
    void hangLamps(const std::vector<std::string>& colors);  // below the board: of their wire, then theirs, in turn
    static float signFoot();                                 // how far below the screen's upper edge it ends

    void onCreate() override;
    void onUpdate() override;

protected:
    void construct() override;

private:
    struct Item {
        Ref<SceneObject> object;
        float x;
        bool isAtMachines = false;
    };

    SceneObject& put(SceneObject& object, float x, bool isAtMachines = false);
    void fit();
    void buildPurse();
    void buildLevel();
    void buildSign();
    void buildTier();
    void onCreditsChanged(const CreditsChangeArgs& args);
    void finishCounting();
    void showGain(std::int64_t gain);
    void onMoved(const WorldNavigationMoveArgs& place);
    void onVip(Button&);
    void showLevel();
    void showTier();

    Inject<CreditsChangedSignal> _creditsChangedSignal{this};
    Inject<class LevelConfigSubsystem> _levelConfig{this, InjectionObligationType::Optional};
    Inject<class PlayerResources> _resources{this, InjectionObligationType::Optional};
    Inject<class PyxaUISubsystem> _uiManager{this, InjectionObligationType::Optional};
    Inject<class VipTierConfig> _vipTiers{this, InjectionObligationType::Optional};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<ScreenPositionsModel> _screenPositions{this};
    Inject<ISoundService> _soundService{this};

    std::vector<Item> _items;
    Ref<SceneObject> _board, _sign, _coin, _level, _tier;
    Ref<Label> _credits, _levelText, _gain;
    std::vector<Ref<Label>> _otherPurses;
    Ref<Image> _progress;
    Ref<class Ring> _tierRing;
    RoutineHandle _rolling;
    AudioHandler _counting;
    Vec2 _fitted;  // screen
    std::int64_t _gained = 0;
    int _shownLevel = 0, _shownTier = -1;
    bool _isAtMachine = false;
};

// The ground of a screen that fills the window. Coins and level stay in sight before its upper edge, so that the player
// sees what they win fly there.
SceneObject& addBelowPurse(SceneObject& screen);

}  // namespace pyxa
