/*
 * Turns a request into a fixed reply or the bytes of an asset. answerFile picks by path and
 * method, and answerAsset wraps what findAsset reads. findAsset checks no name itself, so one that
 * comes from a request must pass isPlainPath first.
 */
#include "server/Files.h"

#include <algorithm>

#include "core/utility/Files.h"
#include "engine/base/Content.h"

namespace server {
namespace {

// Names that can't lead out of the folder.
bool isPlainPath(std::string_view path) {
    // Takes unsigned char, since isalnum is undefined for negative values. A '%' or '?' is refused
    // too, so no escaped name gets through.
    const bool hasOnlyNames = std::ranges::all_of(
        path, [](unsigned char c) { return std::isalnum(c) != 0 || c == '_' || c == '-' || c == '.' || c == '/'; });
    return hasOnlyNames && path.find("..") == std::string_view::npos;
}

constexpr std::string_view ASSETS = "/assets/";

HttpReply answerAsset(const std::string& name, const std::string& dataFolder) {
    auto bytes = findAsset(name, dataFolder);
    if (!bytes) return {404, ""};
    return {200, std::move(*bytes), name.ends_with(".json") ? "application/json" : "application/octet-stream"};
}

}  // namespace

std::optional<std::string> findAsset(const std::string& name, const std::string& dataFolder) {
    auto own = pyxa::readFile(dataFolder + "/assets/" + name);
    return own ? std::move(own) : pyxa::readFile(engine::contentPath("assets/" + name));
}

HttpReply answerFile(const HttpRequest& request, const std::string& dataFolder, const std::string& skin) {
    const std::string& path = request.target;
    if (path == "/generate_204") return {204, ""};
    if (request.method == "POST" && path.starts_with("/analytics/")) return {204, ""};
    // Must come before the general case, which would look for a file of this name.
    if (path == "/assets/CustomSkinConfig.asset")
        return skin.empty() ? HttpReply{200, "{}"} : answerAsset("skins/" + skin + ".json", dataFolder);
    const bool isAsset = request.method == "GET" && path.starts_with(ASSETS) && isPlainPath(path);
    return isAsset ? answerAsset(path.substr(ASSETS.size()), dataFolder) : HttpReply{404, ""};
}

}  // namespace server
