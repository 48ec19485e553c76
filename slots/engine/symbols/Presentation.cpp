/*
 * Runs a routine on its owner and ties an operation to it, so that whoever waits is released
 * however the routine ends.
 */
#include "slots/engine/symbols/Presentation.h"

#include "engine/scene/SceneObject.h"

namespace pyxa {
namespace {

// The destructor also runs when a stopped routine is destroyed, where no line after the co_await
// would.
struct Finish {
    Operation<>& operation;
    ~Finish() { operation.finalize(); }
};

Routine run(OperationPtr operation, Routine routine) {
    const Finish finish{*operation};
    try {
        co_await std::move(routine);
    } catch (...) {
        operation->setError(logCurrentException("A presentation failed"));
    }
}

}  // namespace

OperationPtr Presentation::begin(Component& owner, std::string_view what, Routine routine) {
    const auto operation = _operation = std::make_shared<Operation<>>();
    if (owner.object().activeInHierarchy()) {
        _routine = owner.start(run(operation, std::move(routine)));
    } else {
        // Set before finalize(), so that whoever waits finds the error.
        operation->setError("Operation " + std::string(what) + ": \"" + owner.object().name + "\" is disabled.");
        operation->finalize();
    }
    return operation;
}

}  // namespace pyxa
