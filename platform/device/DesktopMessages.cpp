/*
 * Shows a message by starting another program and waiting for its end. The program has to be set
 * first; show then checks that it can be found, starts it without a shell and looks for its exit
 * whenever the coroutine is resumed, so the game isn't blocked.
 */
#include "platform/device/DesktopMessages.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstring>
#include <filesystem>
#include <sstream>

namespace pyxa {
namespace {

std::string& program() {
    static std::string program;
    return program;
}

bool isProgram(const std::filesystem::path& file) {
    // Folders can pass the access check too, so they are ruled out separately.
    return access(file.c_str(), X_OK) == 0 && !std::filesystem::is_directory(file);
}

// No shell reads the words, so they may be any.
int run(std::vector<std::string> words, pid_t& process) {
    // The pointers lead into words, which must stay unchanged until the program has been started.
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    for (const int output : {STDOUT_FILENO, STDERR_FILENO})
        posix_spawn_file_actions_addopen(&files, output, "/dev/null", O_WRONLY, 0);
    // The error number is the return value, not errno.
    const int fault = posix_spawnp(&process, arguments[0], &files, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&files);
    return fault;
}

}  // namespace

void DesktopMessages::setProgram(std::string name) {
    program() = std::move(name);
}

bool DesktopMessages::arePossible() {
    if (program().empty()) return false;
    // A name with a slash is a path and isn't looked up in PATH, just as posix_spawnp treats it.
    if (program().find('/') != std::string::npos) return isProgram(program());
    const char* path = std::getenv("PATH");
    std::istringstream folders(path ? path : "");
    for (std::string folder; std::getline(folders, folder, ':');) {
        if (isProgram(std::filesystem::path(folder) / program())) return true;
    }
    return false;
}

std::shared_ptr<Operation<>> DesktopMessages::show(std::string title, std::string text) {
    if (!arePossible()) co_return Failure{"This desktop shows no messages"};
    pid_t process = 0;
    // After "--" a title that begins with a dash isn't taken for an option.
    const int fault = run({program(), "--app-name=" + title, "--icon=pyxaslots",
                           "--hint=string:desktop-entry:pyxaslots", "--", title, text},
                          process);
    if (fault != 0) co_return Failure{program() + " can't be started: " + std::strerror(fault)};
    int status = 0;
    // With WNOHANG the result is 0 while the program still runs.
    co_await until([&] { return waitpid(process, &status, WNOHANG) != 0; });
    if (status != 0) co_return Failure{program() + " has shown nothing"};
    co_return Success{};
}

}  // namespace pyxa
