#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/ActiveReelsRule.h"

namespace Kelvra::Pyxa::Slots {
namespace {

// A lamp on the upper edge of each reel. They change before the reels turn.
class ActiveReelsShow : public Show {
public:
    ActiveReelsShow(SlotGameController& game, ActiveReelsRule& rule) : Show(game, rule), _rule(rule) {
        for (const auto& reel : game.BaseReels->ReelControllers) {
            const Rect window = rectIn(game.object(), *reel->View->symbolsContainer);
            SceneObject& lamp =
                Skin::addObject(game.object(), "ReelLamp", {window.center().x, window.y + window.height + 2}, {96, 30});
            lamp.add<Canvas>(55);
            addPicture(lamp, "meter", {{"main", "#101018"}}).takesPointer = false;
            SceneObject& light = Skin::addObject(lamp, "Light", {}, {96, 30});
            addPicture(light, "meter", {{"main", game.Look.Accent}}).takesPointer = false;
            Skin::addImage(light, "light", {}, {130, 90}, {{"main", game.Look.Accent}}).takesPointer = false;
            light.add<AnimationMachine>("Show: pop 0.4 then Idle; Idle loop");
            light.setActive(false);
            _lights.emplace_back(light);
        }
    }

    Routine begin(const Spin& spin) override {
        bool hasChanged = false;
        for (std::size_t reel = 0; reel < _lights.size(); reel++) {
            const bool isLit = _rule.isActive(spin, reel);
            if (_lights[reel]->active() == isLit) continue;
            _lights[reel]->setActive(isLit);
            hasChanged = true;
        }
        if (hasChanged) game().play("symbol_lock");
        co_return;
    }

private:
    const ActiveReelsRule& _rule;
    std::vector<Ref<SceneObject>> _lights;
};

}  // namespace

void ActiveReelsRule::show(SlotGameController& game) {
    game.addShow<ActiveReelsShow>(*this);
}

}  // namespace Kelvra::Pyxa::Slots
