#pragma once
#include "core/operations/Namespaces.h"
#include "engine/scene/SceneObject.h"

namespace Kelvra::Pyxa {

// A machine in a menu: the place it stands in, the symbols that it is known by and its title. It is painted when it
// first comes into sight, so that a menu of hundreds opens at once.
class MachineCard : public Component {
public:
    static constexpr Vec2 size{292, 192};

    void onUpdate() override;

private:
    bool isInSight() const;
    void paint();

    bool _isPainted = false;
};

// A card bears the name of its machine, and can be pressed.
MachineCard& addMachineCard(SceneObject& menu, std::string_view slotId, Vec2 at);

}  // namespace Kelvra::Pyxa
