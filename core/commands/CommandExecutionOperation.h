#pragma once
#include "core/operations/Operation.h"
#include "engine/scene/SceneObject.h"

namespace pyxa {

class Command;

// A command's class, as tables and lists hold it: CommandKind::of<LoginCommand>().
struct CommandKind {
    const std::type_info& type;
    Command& (*create)(SceneObject& container);

    template <class C>
    static const CommandKind& of() {
        static const CommandKind kind{typeid(C), [](SceneObject& object) -> Command& { return object.add<C>(); }};
        return kind;
    }
};

// How a command ended.
struct CommandExecutionStatus {
    int ErrorCode = 0;  // one of CmdErrorCodes, 0 for success
    std::string ErrorMessage;

    bool isError() const { return ErrorCode != 0; }
};

// Waits for a command that was asked for by its class.
class CommandExecutionOperation : public Operation<> {
public:
    explicit CommandExecutionOperation(const CommandKind& type) : CommandType(type) {}

    const CommandKind& CommandType;

    const CommandExecutionStatus& status() const { return _status; }
    bool isError() const override { return _status.isError(); }
    void finalizeWithStatus(CommandExecutionStatus status);

private:
    CommandExecutionStatus _status;
};

}  // namespace pyxa
