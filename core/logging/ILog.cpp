/*
 * Turns a log call into a console line with time, logger name, level and text. Calls below the
 * logger's level return before anything is formatted. If formatting fails, fill reports that as an
 * error of the same logger and returns the raw format, so the caller's line is still printed after
 * it.
 */
#include "core/logging/ILog.h"

#include <stdexcept>

#include "engine/base/Console.h"
#include "engine/base/Locale.h"

namespace pyxa {

void ILog::log(LogLevel level, std::string_view format, Values values) const {
    if (level < _level) return;
    using engine::console::Level;
    bool isError = level == LogLevel::Error, isWarning = level == LogLevel::Warning;
    std::string text = fill(format, values);
    std::string line = "[" + engine::Locale::current().longTime(engine::Clock::now()) + "] [" + Name + "] [";
    line += isError ? "ERROR" : isWarning ? "WARNING" : "DEBUG";
    engine::console::write(isError ? Level::Error : isWarning ? Level::Warning : Level::Info, line + "]: " + text);
}

std::string ILog::fill(std::string_view format, Values values) const {
    if (values.size() == 0) return std::string(format);
    try {
        return engine::format(format, values);
    } catch (const std::invalid_argument& error) {
        // This format has a value for both of its placeholders, so the nested call doesn't end up
        // here again.
        e("Could not format log message {0}. Error: {1}", {format, error.what()});
        return std::string(format);
    }
}

}  // namespace pyxa
