#pragma once
#include <deque>
#include <functional>

#include "core/commands/CommandsExecutor.h"

namespace pyxa {

// How a sequence of commands ended: well, with the command that failed, with another error, or interrupted.
class CommandsSequenceExecOperation : public Operation<> {
public:
    CommandExecutionStatus FailedCommandStatus;
    const CommandKind* FailedCommandType = nullptr;
    bool IsInterrupted = false;

    bool isCommandError() const { return FailedCommandType != nullptr; }
    bool isError() const override { return isCommandError() || Operation::isError(); }

    void finalizeWithCommandError(CommandExecutionStatus status, const CommandKind& command);
    void finalizeWithInterruption();
};

// Commands that run one after another. The first that fails ends the sequence.
//
//   co_await executor.getEmptySequence().add<GetConfigCmd>().add<LoginCommand>().exec();
class CommandsSequence : public Component {
public:
    explicit CommandsSequence(CommandsExecutor& executor) : _executor(executor) {}
    ~CommandsSequence() override;

    template <class CommandClass, class... A>
    CommandsSequence& add(bool immediate = false, A... values) {
        _commandsQueue.push_back(
            [=](CommandsExecutor& executor) { return executor.execute<CommandClass>(immediate, values...); });
        return *this;
    }

    std::shared_ptr<CommandsSequenceExecOperation> exec();
    void interrupt() { _interrupted = true; }  // after the command that is running

private:
    Routine run();

    using Request = std::function<std::shared_ptr<CommandExecutionOperation>(CommandsExecutor&)>;
    CommandsExecutor& _executor;
    std::deque<Request> _commandsQueue;
    std::shared_ptr<CommandsSequenceExecOperation> _operation = std::make_shared<CommandsSequenceExecOperation>();
    bool _interrupted = false;
};

}  // namespace pyxa
