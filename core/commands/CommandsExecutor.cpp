/*
 * Turns signal dispatches and direct calls into runs of commands. Both paths meet in request,
 * which takes an idle instance or makes one, numbers the run, injects it, and then runs it or
 * queues it for onLateUpdate. Endings come back through finish, which informs the waiting
 * operation and pools or destroys the instance. onCreate has to make the container before a
 * command is requested.
 */
#include "core/commands/CommandsExecutor.h"

#include <stdexcept>

#include "core/commands/CommandsSequence.h"
#include "core/logging/LogMan.h"
#include "engine/base/ClassName.h"

namespace pyxa {
namespace {

ILog& log() {
    static ILog& log = LogMan::getClassLogger<CommandsExecutor>();
    return log;
}

}  // namespace

void CommandsExecutor::onCreate() {
    _commandsContainer = &object().addChild("CommandsContainer");
}

void CommandsExecutor::bindCommand(BaseSignal& signal, const CommandKind& command, bool immediate) {
    auto& bindings = _bindings[&signal];
    // The list is copied and replaced, not changed in place, since handle may be walking the old
    // one.
    auto changed = bindings ? std::make_shared<Bindings>(*bindings) : std::make_shared<Bindings>();
    for (const Binding& other : *changed) {
        if (other.command != &command) continue;
        throw std::runtime_error("Command " + className(command.type) + " is already bound to signal " +
                                 className(typeid(signal)));
    }
    changed->push_back({&command, immediate});
    bindings = std::move(changed);
    signal.addListenerGeneric<&CommandsExecutor::handle>(*this);
}

void CommandsExecutor::unbindCommand(const BaseSignal& signal, const CommandKind& command) {
    auto bound = _bindings.find(&signal);
    if (bound == _bindings.end()) return;
    auto changed = std::make_shared<Bindings>(*bound->second);
    std::erase_if(*changed, [&](const Binding& binding) { return binding.command == &command; });
    // An emptied list stays in the map, so handle still finds one to dereference.
    bound->second = std::move(changed);
}

void CommandsExecutor::handle(BaseSignal& signal, Arguments arguments) {
    // This copy of the pointer keeps the list alive while commands bind or unbind; their changes
    // count from the next dispatch.
    const auto bindings = _bindings[&signal];
    for (const Binding& binding : *bindings) {
        request(*binding.command, binding.isImmediate, arguments, &signal, nullptr);
    }
}

std::shared_ptr<CommandExecutionOperation> CommandsExecutor::execute(const CommandKind& command, bool immediately,
                                                                     Arguments arguments) {
    auto operation = std::make_shared<CommandExecutionOperation>(command);
    request(command, immediately, arguments, nullptr, operation);
    return operation;
}

void CommandsExecutor::request(const CommandKind& kind, bool immediately, Arguments arguments, BaseSignal* trigger,
                               std::shared_ptr<CommandExecutionOperation> operation) {
    Command& command = getFromPoolOrCreate(kind);
    // Numbers start at 1, which leaves 0 to mean idle.
    command._run = ++_runs;
    command._trigger = trigger;
    command._status = {};
    command._operation = std::move(operation);
    try {
        _injector.inject(command, arguments);
    } catch (...) {
        command.setErrorStatus(CmdErrorCodes::UNHANDLED_EXCEPTION,
                               logCurrentException(className(kind.type) + " can't begin"));
        // Goes to finish and not to release, because cleanUp may use members that were not
        // injected.
        finish(command);
        return;
    }
    if (immediately) {
        run(command);
    } else {
        _enqueued.emplace_back(command);
    }
}

Command& CommandsExecutor::getFromPoolOrCreate(const CommandKind& kind) {
    std::vector<Ref<Command>>& idle = _pool[&kind];
    // Takes the latest idle instance first and drops those that are gone or don't become active.
    while (!idle.empty()) {
        const Ref<Command> command = std::move(idle.back());
        idle.pop_back();
        if (command) command->setEnabled(true);
        if (command && command->isActive()) return *command;  // it may have destroyed itself
    }
    Command& command = kind.create(*_commandsContainer);
    command._kind = &kind;
    command._executor = this;
    return command;
}

void CommandsExecutor::onLateUpdate() {
    // Commands queued while this batch runs land in the other vector and wait for the next frame.
    // Swapping also lets both vectors keep their capacity.
    std::swap(_batch, _enqueued);
    for (std::size_t i = 0; i < _batch.size(); i++) {  // a reboot empties it
        if (Command* command = _batch[i].get()) run(*command);
    }
    _batch.clear();
}

void CommandsExecutor::run(Command& command) {
    if (!command.isActive()) {  // destroyed itself, or asked for after the end
        // The destructor then ends a waiting operation with an error.
        command.destroy();
        return;
    }
    if (log().isD()) log().d("command [{0}] execute", {shortClassName(command._kind->type)});
    // Read beforehand, since the command may release itself and be in its next run when
    // startExecution returns. If run 7 has become run 8 by then, release(7) does nothing.
    const std::uint64_t run = command._run;
    try {
        command.startExecution();
        if (!command.IsRetained) command.release(run);
    } catch (...) {
        command.fail(run);
    }
}

void CommandsExecutor::finish(Command& command) {
    if (log().isD()) log().d("command [{0}] released", {shortClassName(command._kind->type)});
    command._run = 0;
    command.IsRetained = false;
    if (command.IsNeedless && command._trigger) unbindCommand(*command._trigger, *command._kind);
    // Moved out of the command, so that its destructor finds no operation to end a second time.
    if (auto operation = std::move(command._operation)) operation->finalizeWithStatus(command._status);
    if (!command.isActive()) return;
    std::vector<Ref<Command>>& idle = _pool[command._kind];
    // With 10 idle instances the next one is destroyed. A needless one is not kept either, as its
    // flag isn't reset between runs.
    if (!command.isPoolable() || command.IsNeedless || idle.size() == MAX_COMMANDS_OF_SAME_TYPE_IN_POOL) {
        command.destroy();
        return;
    }
    _injector.clearArguments(command);
    command.setEnabled(false);
    idle.emplace_back(command);
}

CommandsSequence& CommandsExecutor::getEmptySequence() {
    return _commandsContainer->add<CommandsSequence>(*this);
}

void CommandsExecutor::dispose() {
    _enqueued.clear();
    _batch.clear();
    _pool.clear();
    // Deactivated before the commands are destroyed, so that run and finish turn away whatever
    // still reaches them.
    _commandsContainer->setActive(false);
    for (const auto& command : _commandsContainer->components()) command->destroy();
}

}  // namespace pyxa
