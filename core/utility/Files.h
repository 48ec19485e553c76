#pragma once
#include <optional>
#include <string>
#include <string_view>

// Files in the game's own folders. Any thread may use them.
namespace pyxa {

std::optional<std::string> readFile(const std::string& path);  // none where there is none that can be read

// Only the user can read it, and it is there whole or not at all, whatever happens to the game in the meantime.
// Returns an error text, or nothing.
std::string writeFile(const std::string& path, std::string_view bytes);

// The same for a file that is made once and then stays: of two games that make it at once, the first one's does.
std::string createFile(const std::string& path, std::string_view bytes);

// Whether a name that came from outside is just a name and leads to no other folder.
bool isFileName(std::string_view name);

}  // namespace pyxa
