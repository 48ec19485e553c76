#pragma once
#include "app/session/LoadingMonitor.h"
#include "core/injection/Inject.h"
#include "core/operations/Operation.h"
#include "engine/scene/SceneObject.h"

namespace pyxa {

// A place that fills the screen: the map, a world, a machine. What it shows stands below its object. The navigation
// makes it when the player goes there and hides it while they are further inside.
//
//   class WorldScreen : public Screen {
//       std::shared_ptr<Operation<>> load() override;      // the arc of its machines
//       void enter() override { _music->playClip(id()); }  // each time the player arrives
//   };
class Screen : public Component, public Injectable {
public:
    const std::string& id() const { return _id; }                                    // of the world or the machine
    const std::shared_ptr<LoadingState> Loading = std::make_shared<LoadingState>();  // as its loading screen shows it

    virtual std::string title() const { return ""; }  // of the loading screen before it; none: it comes within a moment
    virtual std::shared_ptr<Operation<>> load() { return Operation<>::getFinalizedOperation(); }
    virtual void fit() {}    // at first, and whenever the window gets another shape
    virtual void enter() {}  // the player is there
    virtual void leave() {}  // and goes, further inside or for good

private:
    friend class Navigation;

    std::string _id;
};

}  // namespace pyxa
