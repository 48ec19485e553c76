#pragma once
#include "core/commands/CmdErrorCodes.h"
#include "core/commands/CommandExecutionOperation.h"
#include "core/injection/Inject.h"
#include "core/signals/Signal.h"

namespace pyxa {

class CommandsExecutor;

// A short piece of work that a signal starts, or that is asked for by its class: one step of the boot sequence, a
// wager to post, a dialog to show. It ends when startExecution returns, unless it is retained. Instances are used
// again: the next run finds what this one leaves in its members.
//
//   class ShowLevelUpCmd : public Command {
//       Inject<PyxaUISubsystem> _ui{this};
//       Argument<ShowLevelUpArgs> _level{this};
//       void startExecution() override {
//           _ui->present(WidgetName::DialogLevelUp, WidgetDisplayOptions::Queue, *_level);
//       }
//   };
class Command : public Component, public Injectable {
public:
    ~Command() override;

    void release() { release(_run); }  // ends a retained command
    const CommandExecutionStatus& status() const { return _status; }

    bool IsRetained = false;  // goes on after startExecution, until it is released
    bool IsNeedless = false;  // the signal that started it shall not start it again

protected:
    virtual void startExecution() = 0;
    virtual void cleanUp() {}  // at the end of each run; its routines end by themselves
    void setErrorStatus(int code, std::string message) { _status = {code, std::move(message)}; }

    // Retains the command until this work has ended.
    void retainFor(Routine work);

private:
    friend class CommandsExecutor;

    virtual bool isPoolable() const { return true; }

    Routine releaseAfter(Routine work);
    void release(std::uint64_t run);
    void fail(std::uint64_t run);  // with what has just been thrown

    const CommandKind* _kind = nullptr;
    CommandsExecutor* _executor = nullptr;
    std::uint64_t _run = 0;  // a number for each run, 0 while idle
    BaseSignal* _trigger = nullptr;
    CommandExecutionStatus _status;
    std::shared_ptr<CommandExecutionOperation> _operation;
};

// A command whose work goes on over several frames.
//
//   class OpenGiftCmd : public RetainedCommand {
//       Inject<IGiftSubSystem> _gifts{this};
//       Routine exec_co() override {
//           auto gift = _gifts->open();
//           co_await gift;
//           if (gift->isError()) setErrorStatus(CmdErrorCodes::HTTP_ERROR, gift->error());
//       }
//   };
class RetainedCommand : public Command {
protected:
    virtual Routine exec_co() = 0;

private:
    void startExecution() final { retainFor(exec_co()); }
};

// The same with a new instance for each run: for long work that keeps much in its members, such as a login.
class AsyncCommand : public RetainedCommand {
protected:
    virtual Routine execAsync() = 0;

private:
    Routine exec_co() final { return execAsync(); }
    bool isPoolable() const final { return false; }
};

}  // namespace pyxa
