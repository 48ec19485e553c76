#pragma once
#include <functional>
#include <string>
#include <string_view>

// Where the whole program writes its diagnostics, from any thread.
namespace engine::console {

enum class Level { Info, Warning, Error, Exception };

struct Line {
    Level level;
    std::string text;
    std::string stack;  // of an exception, where known
};

void write(Level level, std::string_view text, std::string_view stack = {});

// Logs what a failed routine, task or listener threw, from inside a catch block: one line of kind Exception, or of kind
// Error if somebody else deals with the failure.
void writeCurrentException(std::string_view where, Level level = Level::Exception);

// Everyone who wants to see each line as it is written. Returns a number to stop it with.
int listen(std::function<void(const Line&)> listener);
void stopListening(int listener);

// The lines below this level aren't printed, but listeners still see them.
void printFrom(Level level);

}  // namespace engine::console
