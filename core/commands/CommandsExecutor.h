#pragma once
#include "core/commands/Command.h"
#include "core/injection/Injector.h"

namespace pyxa {

class CommandsSequence;

// Runs commands: those that are bound to a signal at each of its dispatches, others on request. Unless they are
// immediate they wait for the end of the frame, when everything else has moved. What a command throws ends that
// command alone, with an error status.
class CommandsExecutor : public Component {
public:
    explicit CommandsExecutor(InjectionContext& context) : _context(context), _injector(context) {}

    // The commands of one signal run in the order in which they were bound.
    template <class SignalClass, class CommandClass>
    void bindCommand(bool immediate = false) {
        SignalClass* signal = _context.resolve<SignalClass>();
        bindCommand(signal ? *signal : _context.bindNewToSelf<SignalClass>(), CommandKind::of<CommandClass>(),
                    immediate);
    }
    void unbindCommand(const BaseSignal& signal, const CommandKind& command);

    // The values become the command's arguments.
    template <class CommandClass, class... A>
    std::shared_ptr<CommandExecutionOperation> execute(bool immediately, const A&... values) {
        const std::array<BoxedValue, sizeof...(A)> arguments{BoxedValue::of(values)...};
        return execute(CommandKind::of<CommandClass>(), immediately, arguments);
    }
    std::shared_ptr<CommandExecutionOperation> execute(const CommandKind& command, bool immediately,
                                                       Arguments arguments = {});
    CommandsSequence& getEmptySequence();

    void dispose();  // ends all commands; none runs any more

    void onCreate() override;
    void onLateUpdate() override;

private:
    friend class Command;
    static constexpr std::size_t MAX_COMMANDS_OF_SAME_TYPE_IN_POOL = 10;

    struct Binding {
        const CommandKind* command;
        bool isImmediate;
    };
    using Bindings = std::vector<Binding>;

    void bindCommand(BaseSignal& signal, const CommandKind& command, bool immediate);
    void handle(BaseSignal& signal, Arguments arguments);
    void request(const CommandKind& kind, bool immediately, Arguments arguments, BaseSignal* trigger,
                 std::shared_ptr<CommandExecutionOperation> operation);
    Command& getFromPoolOrCreate(const CommandKind& kind);
    void run(Command& command);
    void finish(Command& command);

    InjectionContext& _context;
    Injector _injector;
    SceneObject* _commandsContainer = nullptr;
    std::unordered_map<const BaseSignal*, std::shared_ptr<const Bindings>> _bindings;  // each replaced as it changes
    std::unordered_map<const CommandKind*, std::vector<Ref<Command>>> _pool;
    std::vector<Ref<Command>> _enqueued;
    std::vector<Ref<Command>> _batch;  // being run at the end of this frame
    std::uint64_t _runs = 0;
};

}  // namespace pyxa
