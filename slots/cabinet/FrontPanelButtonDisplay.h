#pragma once
#include <string>

#include "engine/base/Enum.h"
#include "engine/base/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Tweens.h"
#include "engine/ui/Pointer.h"

namespace Pyxa::Slot {

using namespace engine;

PYXA_ENUM(FrontPanelButtonType, std::int32_t, Spin, SpinAux, BetPlus, BetMinus, Info, GaffReel);

// A push button of a machine's front panel. It reports presses and holds; how it looks is said from outside and
// changes nothing about that, since a held spin button must still stop the reels.
class FrontPanelButtonDisplay : public Component, public PointerTarget {
public:
    static constexpr float HOLD_DURATION = 1.5F;

    FrontPanelButtonType Type = FrontPanelButtonType::Spin;
    std::string Sound;  // played when it is pressed

    Event<FrontPanelButtonDisplay&> OnPressed;  // also at the end of a hold
    Event<FrontPanelButtonDisplay&> OnHeld;

    void Enable() { show({1, 1, 1, 1}); }
    void Disable() { show({0.45F, 0.45F, 0.5F, 1}); }
    void Hold() { show({0.8F, 0.75F, 0.7F, 1}); }

    void members(Members& m) override { m("Type", Type)("Sound", Sound); }
    void onDisable() override;
    bool wants(PointerEvent::Kind kind) const override;
    void onPointer(const PointerEvent& event) override;

private:
    Routine waitForHold();
    void push(float depth, float seconds);
    void show(Color tint);

    RoutineHandle _hold;
    Tween _motion;
};

}  // namespace Pyxa::Slot
