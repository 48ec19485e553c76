#include "engine/ui/Pictures.h"

#include <map>
#include <mutex>

#include "engine/base/Console.h"
#include "engine/base/Content.h"
#include "engine/ui/Image.h"

namespace engine {
namespace {

constexpr std::size_t cacheSize = 256 << 20;
constexpr std::string_view plainPanel =
    R"(<svg viewBox="0 0 100 100" preserveAspectRatio="none"><rect width="100" height="100" fill="#403060"/></svg>)";

const std::string& svgOf(std::string_view name) {
    static std::map<std::string, std::string, std::less<>> files;
    static std::mutex mutex;
    std::lock_guard lock(mutex);
    auto file = files.find(name);
    if (file != files.end()) return file->second;
    const std::string path = "pictures/" + std::string(name) + ".svg";
    const bool exists = hasContent(path);
    if (!exists) console::write(console::Level::Warning, "There is no picture " + path);
    return files.emplace(name, exists ? readContent(path) : std::string(plainPanel)).first->second;
}

}  // namespace

PicturePtr drawPicture(std::string_view name, Vec2 size, const SvgValues& values) {
    static SvgCache cache(cacheSize);
    const int width = std::max(1, static_cast<int>(std::lround(size.x))),
              height = std::max(1, static_cast<int>(std::lround(size.y)));
    PictureOrError drawn = cache.get(svgOf(name), values, width, height);
    if (!drawn.picture)
        console::write(console::Level::Error, "The picture " + std::string(name) + " can't be drawn: " + drawn.error);
    return drawn.picture;
}

Image& addPicture(SceneObject& object, std::string_view name, const SvgValues& values) {
    return object.add<Image>(drawPicture(name, object.rectSize(), values));
}

}  // namespace engine
