/*
 * Brings a command's run to its end. Routines started by retainFor finish through release or fail,
 * and both lead to the executor's finish. The run number taken at the start keeps a late ending
 * from touching the instance's next run.
 */
#include "core/commands/Command.h"

#include "core/commands/CommandsExecutor.h"
#include "engine/base/ClassName.h"

namespace pyxa {

void CommandExecutionOperation::finalizeWithStatus(CommandExecutionStatus status) {
    _status = std::move(status);
    finalize();
}

Command::~Command() {
    if (!_operation) return;
    if (!_status.isError()) setErrorStatus(CmdErrorCodes::UNHANDLED_EXCEPTION, "The command was destroyed");
    _operation->finalizeWithStatus(std::move(_status));
}

void Command::retainFor(Routine work) {
    IsRetained = true;
    start(releaseAfter(std::move(work)));
}

Routine Command::releaseAfter(Routine work) {
    const std::uint64_t run = _run;
    try {
        co_await std::move(work);
        release(run);
    } catch (...) {
        fail(run);
    }
}

void Command::release(std::uint64_t run) {
    if (run == 0 || run != _run) return;  // over already, perhaps even in its next run
    // Zeroed before cleanUp, so that a release() called from there passes 0 and returns.
    _run = 0;
    try {
        cleanUp();
    } catch (...) {
        logCurrentException(className(typeid(*this)) + " failed to clean up");
    }
    // The routines stop before finish, which may put the instance in the pool.
    stopAllRoutines();
    _executor->finish(*this);
}

void Command::fail(std::uint64_t run) {
    std::string error = logCurrentException(className(typeid(*this)) + " failed");
    if (run != _run) return;
    if (!_status.isError()) setErrorStatus(CmdErrorCodes::UNHANDLED_EXCEPTION, std::move(error));
    release(run);
}

}  // namespace pyxa
