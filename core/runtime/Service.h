#pragma once
#include "core/injection/Inject.h"
#include "engine/scene/Component.h"

namespace pyxa {

using namespace engine;

// A part of the game that is there from start-up to the end of the run, once, and that others find by its interfaces:
// the player's bonuses, the store, the jackpots. It lives on the root object of the run.
//
//   class GiftSubSystem : public Service, public IGiftSubSystem {
//   public:
//       std::shared_ptr<Operation<std::int64_t>> open() override;
//   private:
//       Inject<IServerAPI> _api{this};
//   };
class Service : public Component, public Injectable {
public:
    bool isReady() const { return _isReady; }

    virtual Routine initialize_co() { co_return; }  // the service is ready when it ends
    virtual void tickMS(std::int64_t ms) {}         // each frame, with the real time that has passed
    virtual void pause() {}                         // the player has left the game, which stays in the background
    virtual void resume() {}
    virtual void dispose() {}  // the run ends, all others are still there

private:
    friend class Runtime;
    Routine initialize();

    bool _isReady = false;
};

}  // namespace pyxa
