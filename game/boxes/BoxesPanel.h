#pragma once
#include "core/runtime/Service.h"
#include "core/utility/CooldownHandler.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace pyxa {

struct BetChangedArgs;
class Ring;
struct WorldNavigationMoveArgs;

// The tokens of the mini-game beside the reels, a lamp for each, and as a medal in the lobby. New ones fly there from
// the reels, and a press leads to the boxes or tells how to get there. Where the machine needs that room it is smaller,
// or only a medal.
class BoxesPanel : public Service {
public:
    void onUpdate() override;

protected:
    void construct() override;

private:
    enum class Size { Full, Narrow, Medal };

    void build();
    void buildSmall();
    void addGift(SceneObject& parent, Vec2 at, float scale);
    SceneObject& addMedal(SceneObject& parent, Vec2 at, float size);
    void fit();
    bool isAboveAnother() const;
    bool isCornerNeeded() const;
    void buildLamps(int count);
    void light(int count);
    void onStateChanged();
    void onMoved(const WorldNavigationMoveArgs& place);
    void onBetChanged(const BetChangedArgs& bet);
    void onClicked(Button&);
    const char* currentHint() const;
    void explain(const char* hint, bool isAsked);
    void say(const std::string& text, const char* button);
    void onLookInside();
    Routine fly();
    Routine explainSoon();

    Inject<struct BetChangedSignal> _betChangedSignal{this};
    Inject<struct NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<class ISoundService> _soundService{this};
    Inject<class MiniGameSubsystem> _game{this};
    Inject<class CasinoPictures> _pictures{this};
    Inject<class Guards> _guards{this};
    Inject<class MachineSides> _sides{this};
    Inject<class ScreenPositionsModel> _screenPositions{this};
    Inject<class FirstSteps> _firstSteps{this, InjectionObligationType::Optional};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    Ref<SceneObject> _panel, _board, _narrow, _below, _medal, _lampRow;
    Ref<SceneObject> _lobbyMedal;
    std::vector<Ref<ClipPlayer>> _gifts;
    std::vector<Ref<Ring>> _rings;
    Ref<Label> _countText, _hintText, _timeText, _lobbyCount;
    std::vector<Ref<Image>> _lamps;
    std::string _explained;            // the round of boxes in which the player knows of tokens
    Ref<SceneObject> _hint, _betHint;  // the latter asks for a higher bet
    CooldownHandler _hints;
    RoutineHandle _flying, _explaining;
    int _lit = 0;  // tokens that the player has seen arrive
    Size _size = Size::Full;
    bool _isAtMachine = false;
};

}  // namespace pyxa
