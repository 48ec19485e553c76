#pragma once
#include "core/injection/Inject.h"
#include "core/runtime/Service.h"
#include "engine/scene/SceneObject.h"

namespace Kelvra::Pyxa {

struct NavigationMoveFinishedSignal;
struct WFNavigationMoveArgs;

// The two strips beside the reels, 194 wide, that are the same in every machine: whatever runs while the player plays
// (tournament, boxes, challenges) has its panel there. They are seen while the player sits at a machine.
//
//   SceneObject& panel = Skin::addObject(_sides->Left(), "Tournament", {}, {194, 530});
class MachineSides : public Service {
public:
    SceneObject& Left() const { return *_left; }    // for the tournament
    SceneObject& Right() const { return *_right; }  // the boxes above, the challenge below

protected:
    void onCreate() override;
    void Construct() override;

private:
    void onMoved(const WFNavigationMoveArgs& place);

    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Ref<SceneObject> _left, _right;
};

}  // namespace Kelvra::Pyxa
