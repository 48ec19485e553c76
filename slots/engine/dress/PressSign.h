#pragma once
#include <string_view>

#include "engine/base/InputEvent.h"
#include "engine/scene/Routine.h"
#include "engine/ui/Button.h"

namespace pyxa {

using namespace engine;

// Something begins that nobody should miss: it waits until the player presses anywhere, or the space bar.
class PressSign : public Component {
public:
    Routine wait();

    void onCreate() override { world().input.add<&PressSign::onInput>(*this); }

private:
    friend PressSign& addPressSign(SceneObject&, Vec2, std::string_view);
    void press(Button&) { _isPressed = true; }
    void onInput(const InputEvent& event);

    bool _isPressed = false;
};

PressSign& addPressSign(SceneObject& machine, Vec2 at, std::string_view color);

}  // namespace pyxa
