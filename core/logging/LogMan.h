#pragma once
#include <typeindex>

#include "core/logging/ILog.h"
#include "engine/base/Members.h"

namespace pyxa {

struct LoggerConfig {
    std::string Class;  // its full name: "pyxa.Runtime"
    LogLevel Level = LogLevel::All;
    void members(engine::Members& m) { m("Class", Class)("Level", Level); }
};

// Which lines are printed: from one level on, with exceptions for single classes.
struct LogsConfig {
    LogLevel RootLogLevel = LogLevel::Debug;
    std::vector<LoggerConfig> Loggers;  // the last one for a class counts
    void members(engine::Members& m) { m("RootLogLevel", RootLogLevel)("Loggers", Loggers); }

    LogLevel levelOf(std::string_view className) const;
};

// Hands each class its logger. Until the configuration is known, all lines are printed.
class LogMan {
public:
    template <class T>
    static ILog& getClassLogger() {
        return getClassLogger(typeid(T));
    }
    static ILog& getClassLogger(std::type_index type);

    // Sets the levels of the loggers that were handed out before the first configuration, and of those to come.
    static void initialize(LogsConfig config);
};

}  // namespace pyxa
