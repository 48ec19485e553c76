/*
 * Finalizes operations and runs coroutines that produce them. The promise opens a strand when it
 * is constructed, a return or an exception stores the outcome, and the promise's destructor
 * finalizes the operation. Waiters therefore see it done only after its result or error is in
 * place.
 */
#include "core/operations/Operation.h"

#include <stdexcept>

#include "engine/base/Console.h"

namespace pyxa {

void Operation<>::finalize() {
    if (_isDone) throw std::logic_error("Can't finalize operation that is already done");
    _isDone = true;
}

std::shared_ptr<Operation<>> Operation<>::getFinalizedOperation() {
    auto operation = std::make_shared<Operation>();
    operation->finalize();
    return operation;
}

std::string logCurrentException(std::string_view where) {
    console::writeCurrentException(where, console::Level::Error);
    try {
        // Throws the exception being handled once more, just to reach its message by type.
        throw;
    } catch (const std::exception& error) {
        return error.what();
    } catch (...) {
        return "Unknown error";
    }
}

OperationPromise::OperationPromise(std::coroutine_handle<> coroutine, std::shared_ptr<Operation<>> operation)
    : _operation(std::move(operation)) {
    strand = &Scheduler::current().open(coroutine, *this);
}

OperationPromise::~OperationPromise() {
    // Still not ended here means that the coroutine was destroyed before it returned, for instance
    // when its strand was dropped. Waiters then get an error instead of waiting forever.
    if (!_hasEnded) _operation->setError("The work was interrupted");
    _operation->finalize();
}

void OperationPromise::unhandled_exception() {
    return_value(Failure{logCurrentException("An operation failed")});
}

void OperationPromise::return_value(Failure failure) {
    _operation->setError(std::move(failure.Error));
    _hasEnded = true;
}

}  // namespace pyxa
