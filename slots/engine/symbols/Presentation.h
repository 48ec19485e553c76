#pragma once
#include "core/operations/Operation.h"
#include "engine/scene/Component.h"

namespace pyxa {

using OperationPtr = std::shared_ptr<Operation<>>;

// Something that a component shows over several frames while others wait for it. Its operation is finished on every
// path: at the end, when it is cut short or fails, and when its object is switched off.
class Presentation {
public:
    // A second one may begin while the first still runs. From then on this is the second one.
    OperationPtr begin(Component& owner, std::string_view what, Routine routine);
    bool isRunning() const { return _operation && !_operation->isDone(); }
    void stop() { _routine.stop(); }

private:
    OperationPtr _operation;
    RoutineHandle _routine;
};

// One that nobody will stop.
inline OperationPtr present(Component& owner, std::string_view what, Routine routine) {
    return Presentation().begin(owner, what, std::move(routine));
}

}  // namespace pyxa
