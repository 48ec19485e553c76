#pragma once
#include "engine/scene/SceneObject.h"

namespace pyxa {

using namespace engine;

// A machine in a menu: the place it stands in, the symbols that it is known by and its title.
class MachineCard : public Component {
public:
    static constexpr Vec2 size{292, 192};

    bool isAwaited() const;  // it is in sight, but not painted yet
    void paint();

private:
    bool _isPainted = false;
};

// Paints the cards that come into sight, one a frame, so that a menu of hundreds opens at once and scrolls smoothly.
class MachineCards : public Component {
public:
    void onUpdate() override;
};

// Adds the card of a machine, under its name. It can be pressed.
void addMachineCard(SceneObject& menu, std::string_view slotId, Vec2 at);

}  // namespace pyxa
