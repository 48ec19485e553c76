#include "server/Files.h"

#include <algorithm>

#include "core/utility/Files.h"
#include "engine/base/Content.h"

namespace server {
namespace {

// Names that can't lead out of the folder.
bool isPlainPath(std::string_view path) {
    const bool hasOnlyNames = std::ranges::all_of(
        path, [](unsigned char c) { return std::isalnum(c) != 0 || c == '_' || c == '-' || c == '.' || c == '/'; });
    return hasOnlyNames && path.find("..") == std::string_view::npos;
}

HttpReply answerAsset(const std::string& path, const std::string& dataFolder) {
    for (const std::string& name : {dataFolder + path, engine::contentPath(path.substr(1))}) {
        std::optional<std::string> bytes = pyxa::readFile(name);
        if (!bytes) continue;
        return {200, std::move(*bytes), path.ends_with(".json") ? "application/json" : "application/octet-stream"};
    }
    return {404, ""};
}

}  // namespace

bool hasAsset(const std::string& name, const std::string& dataFolder) {
    return engine::hasContent("assets/" + name) || pyxa::readFile(dataFolder + "/assets/" + name).has_value();
}

HttpReply answerFile(const HttpRequest& request, const std::string& dataFolder, const std::string& skin) {
    const std::string& path = request.target;
    if (path == "/generate_204") return {204, ""};
    if (request.method == "POST" && path.starts_with("/analytics/")) return {204, ""};
    if (path == "/assets/CustomSkinConfig.asset")
        return skin.empty() ? HttpReply{200, "{}"} : answerAsset("/assets/skins/" + skin + ".json", dataFolder);
    const bool isAsset = request.method == "GET" && path.starts_with("/assets/") && isPlainPath(path);
    return isAsset ? answerAsset(path, dataFolder) : HttpReply{404, ""};
}

}  // namespace server
