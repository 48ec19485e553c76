#pragma once
#include <string>
#include <string_view>

// Everything the game shows that is no code: pictures, sounds, layouts, tables. The folder content/ of the
// project, or the one that PYXA_CONTENT names.
namespace engine {

std::string contentPath(std::string_view name);  // "pictures/tile.svg"

// The text of a content file. One that is missing is a fault of the installation and throws.
std::string readContent(std::string_view name);
bool hasContent(std::string_view name);

}  // namespace engine
