#pragma once
#include <functional>
#include <string>

namespace pyxa {

// What the player takes along to another program. The program tells how; without it nothing is copied.
struct Clipboard {
    static void copy(const std::string& text) {
        if (writer()) writer()(text);
    }
    static void setWriter(std::function<void(const std::string& text)> value) { writer() = std::move(value); }

private:
    static std::function<void(const std::string&)>& writer() {
        static std::function<void(const std::string&)> writer;
        return writer;
    }
};

}  // namespace pyxa
