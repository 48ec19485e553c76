#pragma once
#include <set>

#include "core/injection/Inject.h"
#include "core/runtime/Service.h"
#include "engine/draw/Picture.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Image;
}

namespace pyxa {

struct WorldNavigationMoveArgs;

// The two strips beside the reels, 194 wide, that are the same in every machine: whatever runs while the player plays
// (tournament, boxes, challenges) has its panel there. They are seen while the player sits at a machine.
//
//   SceneObject& panel = Skin::addObject(_sides->left(), "Tournament", {}, {194, 530});
//
// Some machines need that room: for a ladder of prizes, for their card of pays, or while they count free spins. Then
// the panel folds away. What only adorns a machine gives way to the panel, and so does the card to one that the player
// unfolds.
class MachineSides : public Service {
public:
    SceneObject& left() const { return *_left; }    // for the tournament
    SceneObject& right() const { return *_right; }  // the boxes above, the challenge below
    bool isTaken(const SceneObject& panel);         // the machine shows something of its own in the panel's rectangle

    void onUpdate() override;

protected:
    void onCreate() override;
    void construct() override;

private:
    struct Piece {
        Rect place;
        PicturePtr picture;  // none: all of its rectangle counts
        double until;        // so that nothing folds to and fro
    };

    void onMoved(const WorldNavigationMoveArgs& place);
    bool isHidden(const Image& ornament) const;

    Inject<class Navigation> _navigation{this};
    Inject<struct NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Ref<SceneObject> _sides, _left, _right;
    std::vector<Piece> _taken;             // what the machine has in them
    std::set<const SceneObject*> _folded;  // panels that stay so until the player looks at the reels again
    double _nextLook = 0;
    double _settled = 0;        // until then it looks in each frame
    bool _isLookingUp = false;  // to what is above them, such as a wheel
};

}  // namespace pyxa
