#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>

// Everything the game shows that is no code: pictures, sounds, layouts, tables. The folder content/ of the
// project, or the one that PYXA_CONTENT names.
namespace engine {

std::string contentPath(std::string_view name);  // "pictures/tile.svg"

// The text of a content file. One that is missing is a fault of the installation and throws.
std::string readContent(std::string_view name);
bool hasContent(std::string_view name);
std::int64_t contentVersion(std::string_view name);  // another one whenever the file has changed

// Files from elsewhere, by their names. While it lives they stand before those of the content folder.
class ContentCover {
public:
    explicit ContentCover(std::map<std::string, std::string> files);
    ~ContentCover();
    ContentCover(const ContentCover&) = delete;

private:
    const std::int64_t _version;
};

}  // namespace engine
