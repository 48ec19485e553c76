#pragma once
#include "core/injection/Inject.h"
#include "core/operations/Operation.h"
#include "core/signals/Signal.h"
#include "engine/base/Enum.h"
#include "engine/scene/RefField.h"
#include "engine/scene/Tweens.h"
#include "engine/ui/Canvas.h"
#include "slots/camera/IScrollable.h"

namespace Kelvra::Pyxa {

PYXA_ENUM(MainCameraState, std::int32_t, None, Intro, World, Game);

// Whether the player sees a machine's reels, or what the machine shows above them.
PYXA_ENUM(CameraPosition, std::int32_t, Reels, Overhead);
struct WorldMainCameraTranslateSignalArgs {
    CameraPosition Position = CameraPosition::Reels;
};
struct WorldMainCameraTranslateSignal : Signal<WorldMainCameraTranslateSignalArgs> {};

// The player's eye in a world, whose machines stand side by side on an arc. It travels along the arc, comes close to
// the machine that is played, and is moved by machines that show something above their reels. The scene is flat, so it
// is the world that moves past the eye.
//
// Angles are in degrees. Lengths are such that a machine is a little wider than 1: this many pixels when it is played.
class WorldCameraController : public Component, public Injectable, public IScrollable {
public:
    static constexpr float UNIT = 1000;
    static float placeOnArc(float yaw);        // in pixels: where what stands at this angle belongs in the Scene
    static WorldCameraController* of(World&);  // none: a machine that is played outside of any world
    static WorldCameraController& forMachine(SceneObject& machine);  // which has an eye of its own there

    Ref<CanvasGroup> Scene;  // holds the world's machines

    float MinScrollLimit = 0, MaxScrollLimit = 0;
    std::vector<float> SlotAngles;  // from the lowest up
    Vec3 Overview{0, 0.2F, -1.4F};  // from where the world is seen: from the place before a machine that is played
    float FieldOfView = 40;         // less looks closer

    MainCameraState CameraState() const { return _state; }
    bool IsEntering() const { return _isEntering; }
    bool IsFocusing() const { return _isFocusing; }
    bool IsInertiaActive() const { return _isInertiaActive; }

    std::shared_ptr<Operation<>> transitionTo(MainCameraState state);
    void setState(MainCameraState state);                          // at once
    std::shared_ptr<Operation<>> focusOn(float yaw, bool snap);    // snap: at once, whatever else moves
    void toggleCameraCloseUpMode();                                // sees fewer machines, but larger
    void setLocked(bool locked) { Scene->blocksInput = !locked; }  // the world takes no pointer

    // A machine looks somewhere else for a while, and back to where it looked before.
    std::shared_ptr<Operation<>> translate(Vec3 offset, float duration);
    std::shared_ptr<Operation<>> revertTranslate(float duration);

    void scrollBegin(Vec2 point) override;
    void scrolling(const PointerEvent& drag) override;
    void scrollEnd() override;
    bool IsScrolling() const override { return _isDragged; }
    void handleInertia() override;
    void handleSnap() override;
    bool IsSnap() const override { return _yaw < MinScrollLimit || _yaw > MaxScrollLimit; }
    float RelativePosition() const override;
    void scrollTo(float relativePosition) override;
    void scrollToNext() override;
    void scrollToPrev() override;

    void members(Members& m) override { m("Scene", Scene)("Overview", Overview)("FieldOfView", FieldOfView); }
    void onCreate() override { object().tag = "MainCamera"; }
    void onLateUpdate() override;

private:
    Vec3 placeFor(MainCameraState state) const;
    void look(float yaw);
    std::shared_ptr<Operation<>> moveOffset(Vec3 to, float duration, Ease ease);
    void announce(CameraPosition position);

    float _yaw = 0;
    Vec3 _place = Overview;  // of the eye, from the place before a machine that is played
    Vec3 _offset;            // that a machine has added
    Vec3 _offsetBefore;
    Tween _offsetMove;
    CameraPosition _seen = CameraPosition::Reels;  // as announced last
    MainCameraState _state = MainCameraState::World;
    bool _isEntering = false;
    bool _isFocusing = false;
    bool _isCloseUp = false;

    bool _isDragged = false;
    float _dragged = 0;
    float _lastDragPosition = 0;
    float _scrollVelocity = 0;
    float _decelerationTime = 0;
    bool _isInertiaActive = false;

    Inject<WorldMainCameraTranslateSignal> _translateSignal{this, InjectionObligationType::Optional};
};

}  // namespace Kelvra::Pyxa
