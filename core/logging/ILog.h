#pragma once
#include <atomic>

#include "engine/base/Format.h"

namespace pyxa {

PYXA_ENUM(LogLevel, std::int32_t, All = -2147483648, Debug = 1000, Warning = 2000, Error = 3000, None = 2147483647);

// What one class has to say to its developers, as lines of the console:
//
//   static ILog& log = LogMan::getClassLogger<Wheel>();
//   log.d("stops at {0} of {1}", {stop, count});    [1:05:09 PM] [Pyxa.Wheel] [DEBUG]: stops at 3 of 12
//
// Without values the text is printed as it stands. Any thread may log.
class ILog {
public:
    using Values = std::initializer_list<engine::TextValue>;

    ILog(std::string name, LogLevel level) : Name(std::move(name)), _level(level) {}

    void d(std::string_view format, Values values = {}) const { log(LogLevel::Debug, format, values); }
    void w(std::string_view format, Values values = {}) const { log(LogLevel::Warning, format, values); }
    void e(std::string_view format, Values values = {}) const { log(LogLevel::Error, format, values); }

    // Whether such lines are printed at all: spares building a costly text.
    bool isD() const { return _level <= LogLevel::Debug; }

    void setLevel(LogLevel level) { _level = level; }

    const std::string Name;

private:
    void log(LogLevel level, std::string_view format, Values values) const;
    std::string fill(std::string_view format, Values values) const;

    std::atomic<LogLevel> _level;
};

}  // namespace pyxa
