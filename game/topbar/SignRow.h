#pragma once
#include <vector>

#include "engine/scene/Routine.h"
#include "engine/scene/SceneObject.h"

namespace pyxa {

using namespace engine;

// What stands in the row, from each corner towards the middle.
enum class Sign {
    Hourly,
    Boxes,
    Challenge,
    Mail,
    Daily,  // in the right corner
    Promotion,
    Offer,
    Grown,  // in the middle, above the road
    Road
};

// The row at the foot of map and worlds. All signs stand in it, one beside the other: no sign has a place of its own,
// so none can cover another, nor a world. One that isn't there leaves no gap.
class SignRow : public Component {
public:
    static constexpr float height = 104;

    static SignRow& in(World& world);
    static bool isNarrow();                       // the window: the middle has a line of its own there
    static float total();                         // height, with that line
    static bool isTimesTurn(const World& world);  // on signs with one line, which tells in turn what is done

    void add(SceneObject& object, Sign sign);  // its middle is the object's
    void onCreate() override;
    void onUpdate() override;

private:
    struct Place {
        Ref<SceneObject> object;
        Sign sign;
    };

    void fit();
    void lineUp(Sign first, Sign end, float side);
    void placeMiddle();

    std::vector<Place> _places;  // by sign
    Vec2 _fitted;                // screen
};

// What waits for the player moves a little now and then.
Routine beckon(Ref<SceneObject> medal, std::function<bool()> isWaiting);

}  // namespace pyxa
