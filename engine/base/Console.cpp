/*
 * Prints each line that reaches the printed level and then hands it to the listeners. One
 * recursive mutex guards the shared state and is held while listeners run, so lines from other
 * threads wait their turn.
 */
#include "engine/base/Console.h"

#include <cstdio>
#include <exception>
#include <map>
#include <memory>
#include <mutex>
#include <vector>

namespace engine::console {
namespace {

struct State {
    std::recursive_mutex mutex;  // a listener may log
    std::map<int, std::shared_ptr<std::function<void(const Line&)>>> listeners;
    int next = 1;
    Level printed = Level::Info;
};

// Built on first use, so code that runs before main can log too.
State& state() {
    static State state;
    return state;
}

}  // namespace

void write(Level level, std::string_view text, std::string_view stack) {
    State& shared = state();
    std::lock_guard lock(shared.mutex);
    if (level >= shared.printed) {
        // A string_view needn't end in a zero byte, so the length is passed along.
        std::fprintf(level == Level::Info ? stdout : stderr, "%.*s\n", static_cast<int>(text.size()), text.data());
    }
    if (shared.listeners.empty()) return;
    Line line{level, std::string(text), std::string(stack)};
    // Listeners may add or remove others while they run, so the loop walks a copy. The shared
    // pointers keep a function alive even when it removes itself during its own call.
    std::vector<std::shared_ptr<std::function<void(const Line&)>>> listeners;
    for (const auto& [number, listener] : shared.listeners) listeners.push_back(listener);
    for (const auto& listener : listeners) (*listener)(line);
}

void writeCurrentException(std::string_view where, Level level) {
    std::string text(where);
    try {
        // Throws the current exception again to learn its type; with none in flight this would end
        // the program.
        throw;
    } catch (const std::exception& error) {
        text += ": ";
        text += error.what();
    } catch (...) {
        text += ": something that is no exception was thrown";
    }
    write(level, text);
}

int listen(std::function<void(const Line&)> listener) {
    State& shared = state();
    std::lock_guard lock(shared.mutex);
    shared.listeners[shared.next] = std::make_shared<std::function<void(const Line&)>>(std::move(listener));
    return shared.next++;
}

void stopListening(int listener) {
    State& shared = state();
    std::lock_guard lock(shared.mutex);
    shared.listeners.erase(listener);
}

void printFrom(Level level) {
    State& shared = state();
    std::lock_guard lock(shared.mutex);
    shared.printed = level;
}

}  // namespace engine::console
