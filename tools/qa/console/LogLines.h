#pragma once
#include <deque>
#include <mutex>

#include "engine/base/Console.h"

namespace pyxa {

// The latest lines that the program has logged, whichever thread has written them: those from a level on, or of a
// class.
class LogLines {
public:
    explicit LogLines(engine::console::Level from, std::string_view className = "")
        : _listener(engine::console::listen([this, from, className](const engine::console::Line& line) {
              if (line.level >= from && line.text.find(className) != std::string::npos) add(line.text);
          })) {}
    LogLines(const LogLines&) = delete;
    ~LogLines() { engine::console::stopListening(_listener); }

    std::deque<std::string> latest() const {  // the newest first
        std::lock_guard lock(_mutex);
        return _lines;
    }
    void clear() {
        std::lock_guard lock(_mutex);
        _lines.clear();
    }

private:
    static constexpr std::size_t KEPT = 100;

    void add(const std::string& text) {
        std::lock_guard lock(_mutex);
        _lines.push_front(text);
        if (_lines.size() > KEPT) _lines.pop_back();
    }

    mutable std::mutex _mutex;
    std::deque<std::string> _lines;
    const int _listener;
};

}  // namespace pyxa
