#pragma once
#include <array>
#include <string>

#include "engine/base/Enum.h"
#include "engine/base/Event.h"
#include "engine/draw/Picture.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Tweens.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Pointer.h"

namespace pyxa {

using namespace engine;

PYXA_ENUM(FrontPanelButtonType, std::int32_t, Spin, SpinAux, BetPlus, BetMinus, Info, GaffReel);

// A ring of light that fills around a button while it is held.
class HoldRing : public Graphic {
public:
    float progress = 0;

    HoldRing() { takesPointer = false; }
    void draw(DrawList& list, const Look& look) const override;
};

// A push button of a machine's front panel. It reports presses and holds; how it looks is said from outside and
// changes nothing about that, since a held spin button must still stop the reels.
class FrontPanelButtonDisplay : public Component, public PointerTarget {
public:
    static constexpr float HOLD_DURATION = 1.5F;

    FrontPanelButtonType Type = FrontPanelButtonType::Spin;
    std::string Sound;  // played when it is pressed

    Event<FrontPanelButtonDisplay&> OnPressed;  // also at the end of a hold, unless that has done its work already
    Event<FrontPanelButtonDisplay&> OnHeld;
    void endHold() { _isHoldDone = true; }

    // The looks of a button. One without pictures of its own for them only changes its colour.
    enum Look { Ready, Held, Auto, Disabled };
    std::array<PicturePtr, 3> pictures;  // but for the last

    void showHolding();  // from now on, by a ring around it

    void enable() { show(Ready); }
    void disable() { show(Disabled); }
    void hold() { show(Held); }
    void holdAuto() { show(Auto); }  // the machine presses it by itself

    void members(Members& m) override { m("Type", Type)("Sound", Sound); }
    void onUpdate() override;
    void onDisable() override;
    bool wants(PointerEvent::Kind kind) const override;
    void onPointer(const PointerEvent& event) override;
    bool canBeClicked() const override { return _look != Disabled; }

private:
    Routine waitForHold();
    bool isInvisible() const;
    void push(float depth, float seconds);
    void show(Look look);

    RoutineHandle _hold;
    Ref<HoldRing> _ring;  // fills while the button is held
    bool _isOver = false;
    bool _isHoldDone = false;
    Tween _motion;
    Look _look = Ready;
};

}  // namespace pyxa
