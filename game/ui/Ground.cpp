/*
 * Adds a backdrop that fits its scale to the stage at creation and on every update.
 */
#include "game/ui/Ground.h"

#include "core/ui/Skin.h"
#include "engine/ui/Stage.h"

namespace pyxa {
namespace {

class Ground : public Component {
public:
    void onCreate() override { onUpdate(); }
    void onUpdate() override {
        const Stage& stage = Stage::current();
        // A stage exactly as high as the drawing gives 1; one a quarter higher gives 1.25, in
        // width too.
        object().place.scale = Vec3{1, 1, 1} * (stage.size.y / (Stage::drawn.y * stage.scale()));
    }
};

}  // namespace

SceneObject& addGround(SceneObject& screen) {
    SceneObject& ground = Skin::addObject(screen, "Ground", {}, Stage::drawn);
    ground.add<Ground>();
    return ground;
}

}  // namespace pyxa
