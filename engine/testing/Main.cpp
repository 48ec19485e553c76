/*
 * Runs the tests and listens to the game's console throughout. An error line fails the running
 * test, or is kept for it while an ExpectErrors exists. The count of those objects and the kept
 * lines are shared by all threads that log, under one mutex.
 */
#include <gmock/gmock.h>

#include <mutex>

#include "engine/base/Console.h"
#include "engine/testing/ExpectErrors.h"

namespace engine {
namespace {

std::mutex mutex;
int expecting = 0;
std::vector<std::string> expected;

void look(const console::Line& line) {
    if (line.level < console::Level::Error) return;
    std::lock_guard lock(mutex);
    if (expecting > 0) {
        expected.push_back(line.text);
    } else {
        ADD_FAILURE() << "The game logged an error that the test did not expect (see engine::ExpectErrors): "
                      << line.text;
    }
}

}  // namespace

ExpectErrors::ExpectErrors() {
    std::lock_guard lock(mutex);
    // Only the outermost object starts afresh; one nested in it adds to the same lines.
    if (expecting++ == 0) expected.clear();
}

ExpectErrors::~ExpectErrors() {
    std::lock_guard lock(mutex);
    expecting--;
}

const std::vector<std::string>& ExpectErrors::lines() const {
    return expected;
}

}  // namespace engine

// A failed assertion of the standard library tells which line of the game has led there.
extern "C" const char* __asan_default_options() {
    return "handle_abort=1";
}

int main(int count, char** arguments) {
    testing::InitGoogleMock(&count, arguments);
    engine::console::listen(engine::look);
    return RUN_ALL_TESTS();
}
