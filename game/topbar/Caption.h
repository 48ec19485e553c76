#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/Pointer.h"

namespace pyxa {

using namespace engine;

// Says what a button is for as long as the pointer rests on it.
class Caption : public Component, public PointerTarget {
public:
    std::string text;

    explicit Caption(std::string given) : text(std::move(given)) {}

    void onDisable() override { hide(); }
    bool wants(PointerEvent::Kind kind) const override;
    void onPointer(const PointerEvent& event) override;

private:
    Routine showLater();
    void hide();

    RoutineHandle _waiting;
    Ref<SceneObject> _pill;
};

}  // namespace pyxa
