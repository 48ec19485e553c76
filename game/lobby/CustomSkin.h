#pragma once
#include "app/session/ShellSignals.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "engine/draw/Svg.h"
#include "engine/scene/Tweens.h"
#include "engine/ui/Canvas.h"
#include "game/lobby/Flakes.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

// What the lobby wears for a season, when the casino sends it: music, something in the air over the map, something
// behind it, and coloured lamps. The air is clear inside machines, and for newcomers until they have had their first
// lessons.
class CustomSkin : public Service {
public:
    std::shared_ptr<Operation<>> read();  // once in a run

    void addBehindMap(SceneObject& map, float horizon) const;
    bool hasWeather() const { return !_config.UIEffect.Drifts.empty(); }
    SvgValues landColors() const;  // none: each world has its own

    void onUpdate() override;

protected:
    void construct() override;

private:
    std::shared_ptr<Operation<>> fetch();
    Routine playMusic(std::string tune);
    void addEffect(SceneObject& place, const SkinEffect& effect, float foot) const;
    void fillAir();
    Routine waitForLessons();
    void fade(float alpha, float seconds);
    void onEntering(const SlotGameEnterStartArgs&) { fade(0, 1.33F); }
    void onMoved(const WorldNavigationMoveArgs& place);

    Inject<class AssetManager> _assets{this};
    Inject<class FirstSteps> _firstSteps{this};
    Inject<class IMusicService> _music{this};
    Inject<class ISoundService> _sounds{this};
    Inject<class Navigation> _navigation{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<class Painter> _painter{this};
    Inject<SlotGameEnterStartSignal> _slotGameEnterStartSignal{this};
    Inject<class TopBar> _topBar{this};

    std::shared_ptr<Operation<>> _reading;
    CustomSkinConfig _config;
    std::map<std::string, std::string> _pictures;  // by their names, as they are written
    Ref<CanvasGroup> _air;
    Tween _fading;
    Vec2 _fitted;  // screen
    bool _waitsForLessons = false;
};

}  // namespace pyxa
