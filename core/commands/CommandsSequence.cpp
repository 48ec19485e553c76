/*
 * Makes each queued request only after the command before it has ended. Success, failure and
 * interruption all finalize the shared operation, after which the component destroys itself. The
 * destructor reports an interruption if that happens earlier.
 */
#include "core/commands/CommandsSequence.h"

namespace pyxa {

void CommandsSequenceExecOperation::finalizeWithCommandError(CommandExecutionStatus status,
                                                             const CommandKind& command) {
    FailedCommandStatus = std::move(status);
    FailedCommandType = &command;
    finalize();
}

void CommandsSequenceExecOperation::finalizeWithInterruption() {
    IsInterrupted = true;
    finalize();
}

CommandsSequence::~CommandsSequence() {
    if (!_operation->isDone()) _operation->finalizeWithInterruption();
}

std::shared_ptr<CommandsSequenceExecOperation> CommandsSequence::exec() {
    start(run());
    return _operation;
}

Routine CommandsSequence::run() {
    std::shared_ptr<CommandExecutionOperation> command;
    try {
        while (!_interrupted && !_commandsQueue.empty() && !(command && command->isError())) {
            command = _commandsQueue.front()(_executor);
            _commandsQueue.pop_front();
            co_await command;
        }
    } catch (...) {
        // Here no command has failed: the last one, if there was one, went well. Unless
        // interrupted, the plain finalize below therefore ends the operation, with this error but
        // without a failed command.
        _operation->setError(logCurrentException("A sequence can't go on"));
    }
    if (_interrupted) {
        _operation->finalizeWithInterruption();
    } else if (command && command->isError()) {
        _operation->finalizeWithCommandError(command->status(), command->CommandType);
    } else {
        _operation->finalize();
    }
    destroy();
}

}  // namespace pyxa
