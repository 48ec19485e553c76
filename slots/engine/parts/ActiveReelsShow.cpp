/*
 * Shows which reels are lit, with lamps of its own or with those in the machine's drawing. Before
 * the reels turn, the rule is asked about each reel, and the resulting set goes through one method
 * that switches both sorts of lamps and remembers the set. A new bet puts them all out.
 */
#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/ActiveReelsRule.h"

namespace pyxa {
namespace {

// A lamp over each reel, unless the machine's own drawing has them: "lamp1" … They change before the reels turn.
class ActiveReelsShow : public Show {
public:
    ActiveReelsShow(SlotGameController& game, ActiveReelsRule& rule) : Show(game, rule), _rule(rule) {
        const auto art = MachineArt::of(game.Look.Art);
        // Leaving here keeps _lights empty, so light() finds none of its own to switch and reaches
        // the drawn lamps alone.
        if (art && art.mark("lamp1")) return;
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
            // Off at first, in line with _lit, which starts empty.
            light.setActive(false);
            _lights.emplace_back(light);
        }
    }

    void refresh() override {
        if (game().hasNewBet()) light({});  // nobody should raise it for what is over
    }
    Routine begin(const Spin& spin) override {
        std::set<int> lit;
        for (std::size_t reel = 0; reel < game().BaseReels->ReelControllers.size(); reel++) {
            // The rule counts reels from 0, while the lamps are numbered from 1.
            if (_rule.isActive(spin, reel)) lit.insert(static_cast<int>(reel) + 1);
        }
        // The sound marks a change, so the same set twice in a row stays silent. The comparison
        // has to come before light(), which overwrites _lit.
        if (lit != _lit) game().play("symbol_lock");
        light(lit);
        co_return;
    }

private:
    void light(const std::set<int>& reels) {
        for (std::size_t i = 0; i < _lights.size(); i++) _lights[i]->setActive(reels.contains(static_cast<int>(i) + 1));
        game().Lights->all("lamp", reels);
        _lit = reels;
    }

    const ActiveReelsRule& _rule;
    std::set<int> _lit;  // reels, from 1
    std::vector<Ref<SceneObject>> _lights;
};

}  // namespace

Part* ActiveReels::make(Rules& rules) const {
    return new Shown<ActiveReelsRule, ActiveReelsShow>(rules, *this);
}

}  // namespace pyxa
