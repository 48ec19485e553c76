#include "server/Files.h"

#include <algorithm>

#include "engine/base/Content.h"

namespace server {
namespace {

// Names that can't lead out of the folder.
bool isPlainPath(std::string_view path) {
    const bool hasOnlyNames = std::ranges::all_of(
        path, [](unsigned char c) { return std::isalnum(c) != 0 || c == '_' || c == '-' || c == '.' || c == '/'; });
    return hasOnlyNames && path.find("..") == std::string_view::npos && !path.ends_with('/');
}

}  // namespace

HttpReply answerFile(const HttpRequest& request) {
    const std::string& path = request.target;
    if (path == "/generate_204") return {204, ""};
    if (request.method == "POST" && path.starts_with("/analytics/")) return {204, ""};
    if (request.method == "GET" && path.starts_with("/assets/") && isPlainPath(path) &&
        engine::hasContent(path.substr(1))) {
        return {200, engine::readContent(path.substr(1)),
                path.ends_with(".json") ? "application/json" : "application/octet-stream"};
    }
    return {404, ""};
}

}  // namespace server
