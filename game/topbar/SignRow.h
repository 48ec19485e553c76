#pragma once
#include <vector>

#include "engine/scene/SceneObject.h"

namespace Kelvra::Pyxa {

using namespace engine;

// What stands in the row, from each corner towards the middle.
enum class Sign { Hourly, Boxes, Challenge, Mail, Daily, Promotion, Offer, Grown, Road };  // the last two stand in the middle, one above the other

// The row at the foot of map and worlds. All signs stand in it, one beside the other: no sign has a place of its own, so
// none can cover another, nor a world. One that isn't there leaves no gap.
class SignRow : public Component {
public:
    static constexpr float height = 104;

    static float total();  // with the line that a narrow window needs for the middle

    static SignRow& in(World& world);

    void add(SceneObject& object, Sign sign);  // its middle is the object's
    void onCreate() override;
    void onUpdate() override;

private:
    struct Place {
        Ref<SceneObject> object;
        Sign sign;
    };
    std::vector<Place> _places;
};

}  // namespace Kelvra::Pyxa
