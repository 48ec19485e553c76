/*
 * Makes drawn pictures from names in two stages. First a name becomes an svg text with its
 * inclusions filled in, which is kept until the version of a picture in it changes; then that
 * text, the values and a size go to the cache of drawn pictures. Each successful drawing is noted
 * beside a weak pointer to its picture, so that a new scale can draw again what is in use. If a
 * text can't be drawn, the one that came before it is tried, and after that a clear picture of the
 * same size is given. The texts and the notes have a mutex each, as several threads may ask.
 */
#include "engine/ui/Pictures.h"

#include <atomic>
#include <map>
#include <mutex>
#include <set>

#include "engine/base/Console.h"
#include "engine/base/Content.h"
#include "engine/base/Workers.h"
#include "engine/ui/Image.h"

namespace engine {
namespace {

constexpr std::size_t cacheSize = 64 << 20;  // the disk has the others, too
constexpr int deepestInclusion = 8;
constexpr std::string_view plainPanel =
    R"(<svg viewBox="0 0 100 100" preserveAspectRatio="none"><rect width="100" height="100" fill="#403060"/></svg>)";

std::string pathOf(std::string_view name) {
    return "pictures/" + std::string(name) + ".svg";
}

std::int64_t versionOf(std::string_view name) {
    return contentVersion(pathOf(name));
}

// A picture's text with all that it includes.
struct SvgFile {
    std::string text;
    // Each stands with the version it had when it was read; isCurrent compares these with the
    // present ones.
    std::vector<std::pair<std::string, std::int64_t>> read;  // the pictures it is made of
    std::shared_ptr<const SvgFile> before;                   // stands in while this one can't be drawn
    // Set through a pointer to const once drawing has failed, while other threads may read it.
    mutable std::atomic<bool> isFaulty = false;

    // Tells a whole svg from a name, as both would otherwise be the same kind of argument to the
    // constructor.
    struct Text {
        std::string_view svg;  // from elsewhere
    };
    explicit SvgFile(Text given) { text = resolve(given.svg, 0); }
    explicit SvgFile(std::string_view name) {
        if (hasPicture(name)) {
            text = include(name, 0);
            tellWhatIsMissing(name);
            return;
        }
        console::write(console::Level::Warning, "There is no picture " + pathOf(name));
        text = plainPanel;
        // A missing picture is noted with its version as well: until that changes, the plain panel
        // counts as current and the warning isn't repeated.
        read.emplace_back(name, versionOf(name));
    }
    bool isCurrent() const {
        return std::ranges::all_of(read, [](const auto& each) { return versionOf(each.first) == each.second; });
    }

private:
    std::string include(std::string_view name, int depth) {
        // The picture itself has depth 0, so inclusions may go 8 deep. A picture may be included
        // twice side by side, but not within itself, which would never end. What is refused leaves
        // a gap, and the rest is still read.
        if (depth > deepestInclusion || !hasPicture(name) || std::ranges::count(_open, name) > 0) {
            console::write(console::Level::Error, "The picture " + std::string(name) + " can't be included");
            return "";
        }
        // The version is taken before the content. If the file changes between the two, the older
        // version is noted and the next check reads it again; the other way round, an old text
        // would pass for the new one.
        read.emplace_back(name, versionOf(name));
        const std::string file = readContent(pathOf(name));
        // For an inclusion this is a view into the text of the including file, which lives in the
        // caller until this returns.
        _open.push_back(name);
        // An included picture gives up its outermost svg element, since it lands within that of
        // another; the first one keeps its own.
        std::string text = resolve(depth > 0 ? inside(file) : file, depth);
        _open.pop_back();
        return text;
    }
    std::string resolve(std::string_view rest, int depth) {
        std::string result;
        for (std::size_t open; (open = rest.find("{{>")) != std::string_view::npos;) {
            // In "{{>kit}}" open is 0 and close is 6, so the name has the 3 characters from the
            // third on and 8 are removed. The minimum keeps the removal within the text when no }}
            // follows.
            const std::size_t close = std::min(rest.find("}}", open), rest.size() - 2);
            result.append(rest.substr(0, open)).append(include(rest.substr(open + 3, close - open - 3), depth + 1));
            rest.remove_prefix(close + 2);
        }
        return result.append(rest);
    }

    // Nobody would see what is used by a name that nothing there has. A symbol's shape is needed; shape-back and its
    // like may be missing.
    void tellWhatIsMissing(std::string_view name) const {
        // The names are views into the text, which no longer changes at this point.
        const auto namesAfter = [this](std::string_view mark) {
            std::set<std::string_view> names;
            for (std::size_t at = 0; (at = text.find(mark, at)) != std::string::npos;) {
                at += mark.size();
                names.insert(std::string_view(text).substr(at, text.find('"', at) - at));
            }
            return names;
        };
        const auto known = namesAfter(" id=\"");
        for (const std::string_view used : namesAfter(" href=\"#")) {
            // A name with {{ in it is only complete once the values are filled in, so it can't be
            // judged here.
            if (known.contains(used) || used.starts_with("shape-") || used.find("{{") != used.npos) continue;
            console::write(console::Level::Error,
                           contentPath(pathOf(name)) + " has no \"" + std::string(used) + "\", which it uses");
        }
    }

    // What stands in the outermost element.
    static std::string_view inside(std::string_view svg) {
        // The search for the end goes backwards, so an svg element nested within stays whole.
        const std::size_t begin = svg.find('>', svg.find("<svg")) + 1, end = svg.rfind("</svg>");
        return end == std::string_view::npos ? "" : svg.substr(begin, end - begin);
    }

    std::vector<std::string_view> _open;  // the pictures that are being read: none of them may include itself
};
using SvgFilePtr = std::shared_ptr<const SvgFile>;

SvgFilePtr fileOf(std::string_view name) {
    static std::map<std::string, SvgFilePtr, std::less<>> files;
    static std::mutex mutex;
    // Held while reading too: threads that ask for the same new picture wait for one reading of
    // it.
    std::lock_guard lock(mutex);
    const auto known = files.find(name);
    if (known != files.end() && known->second->isCurrent()) return known->second;
    auto file = std::make_shared<SvgFile>(name);
    if (known == files.end()) return files.emplace(name, std::move(file)).first->second;
    // Passes over a version that failed. If the first was good and the second faulty, the third
    // gets the first to fall back on.
    file->before = known->second->isFaulty ? known->second->before : known->second;
    return known->second = std::move(file);
}

// The value of ` x="…"` in an element.
std::string_view attribute(std::string_view element, std::string_view name) {
    // The space in front keeps x from being found in rx="5".
    const std::string begin = " " + std::string(name) + "=\"";
    const std::size_t at = element.find(begin);
    if (at == std::string_view::npos) return "";
    element.remove_prefix(at + begin.size());
    return element.substr(0, element.find('"'));
}

float numberIn(std::string_view text) {
    // The copy ends in a zero, which strtof needs and a view doesn't promise. A text without a
    // number gives 0.
    return std::strtof(std::string(text).c_str(), nullptr);
}

std::atomic<float> pictureScale = 1;

SvgCache& cache() {
    static SvgCache pictures(cacheSize);
    return pictures;
}

// How a picture came about, so that it can be drawn again.
struct Drawing {
    SvgFilePtr file;
    SvgValues values;
    Vec2 size;

    // At least one pixel, also for a rectangle that has no size yet.
    static int whole(float length) { return std::max(1, static_cast<int>(std::lround(length))); }
    PictureOrError draw(SvgCache::StandIn standIn = {}) const {
        return cache().get(file->text, values, whole(size.x), whole(size.y), pictureScale, std::move(standIn));
    }
};

// All pictures that somebody may still show.
class Drawings {
public:
    void add(const PicturePtr& picture, Drawing drawing) {
        std::lock_guard lock(_mutex);
        // Entries of pictures that are gone are swept out only when the map has grown to its mark,
        // which then moves to twice what is left, at least 256. With 300 left the next sweep comes
        // at 600, so adding stays cheap.
        if (_all.size() >= _tidyAt) {
            std::erase_if(_all, [](const auto& each) { return each.second.first.expired(); });
            _tidyAt = std::max<std::size_t>(256, _all.size() * 2);
        }
        // An address may come again, for the same picture or for a new one where a freed one lay;
        // either way the latest drawing holds.
        _all.insert_or_assign(picture.get(), std::pair(std::weak_ptr(picture), std::move(drawing)));
    }
    std::vector<std::pair<PicturePtr, Drawing>> inUse() {
        std::lock_guard lock(_mutex);
        std::vector<std::pair<PicturePtr, Drawing>> result;
        for (const auto& [address, each] : _all) {
            PicturePtr picture = each.first.lock();
            if (!picture) continue;
            picture->redrawn = nullptr;  // also of those that only the cache holds: they may be shown again
            // This pointer is one owner and the cache another, so only a third means that somebody
            // shows it.
            if (picture.use_count() > 2) result.emplace_back(std::move(picture), each.second);
        }
        return result;
    }

private:
    std::mutex _mutex;
    std::map<const Picture*, std::pair<std::weak_ptr<const Picture>, Drawing>> _all;
    std::size_t _tidyAt = 256;
};
Drawings drawings;

}  // namespace

void setPictureScale(float scale) {
    // The new scale is in place before anything is drawn again, as Drawing::draw reads it from
    // there.
    if (pictureScale.exchange(scale) == scale) return;
    const auto pictures = drawings.inUse();
    inParallel(static_cast<int>(pictures.size()), [&](int i) {
        const auto& [picture, drawing] = pictures[static_cast<std::size_t>(i)];
        PicturePtr redrawn = drawing.draw().picture;
        if (redrawn) redrawn->row(0);
        // The cache may hand back the very same picture, which must not point to itself: it would
        // own itself and never be freed.
        picture->redrawn = redrawn == picture ? nullptr : std::move(redrawn);
    });
}

void keepPicturesIn(const std::string& folder) {
    cache().keepIn(folder);
}

PicturePtr drawPicture(std::string_view name, Vec2 size, const SvgValues& values) {
    const Drawing drawing{fileOf(name), values, size};
    // Handed on to the cache, so it holds copies rather than references to what belongs to this
    // call.
    const auto standIn = [drawing, name = std::string(name)](const std::string& error) {
        console::write(console::Level::Error, "The picture " + name + " can't be drawn: " + error);
        drawing.file->isFaulty = true;
        const SvgFilePtr& before = drawing.file->before;
        return before ? Drawing{before, drawing.values, drawing.size}.draw().picture : nullptr;
    };
    const PictureOrError drawn = drawing.draw(standIn);
    if (!drawn.picture) {  // others look at its size and pixels, so it stays clear
        const PicturePtr before = standIn(drawn.error);
        return before ? before : Picture::soon(Drawing::whole(size.x), Drawing::whole(size.y), [] { return nullptr; });
    }
    drawings.add(drawn.picture, drawing);
    return drawn.picture;
}

PictureOrError drawPictureText(std::string_view svg, Vec2 size, const SvgValues& values) {
    // The name in an inclusion becomes a path, in which ../ would lead upwards. It is looked for
    // in the whole text, before anything is included.
    if (svg.find("../") != std::string_view::npos) return {nullptr, "It reaches out of the pictures' folder"};
    const Drawing drawing{std::make_shared<SvgFile>(SvgFile::Text{svg}), values, size};
    PictureOrError drawn =
        drawSvg(drawing.file->text, values, Drawing::whole(size.x), Drawing::whole(size.y), pictureScale);
    if (drawn.picture) drawings.add(drawn.picture, drawing);
    return drawn;
}

Image& addPicture(SceneObject& object, std::string_view name, const SvgValues& values) {
    return object.add<Image>(drawPicture(name, object.rectSize(), values));
}

bool hasPicture(std::string_view name) {
    return hasContent(pathOf(name));
}

Rect pictureArea(std::string_view name) {
    const SvgFilePtr file = fileOf(name);
    const std::string_view svg = file->text;
    std::string numbers(attribute(svg.substr(0, svg.find('>', svg.find("<svg"))), "viewBox"));
    Rect area;
    char* next = numbers.data();
    // Each strtof leaves next behind the number it has read: "0 0 100 50" gives x 0, y 0, width
    // 100 and height 50. Without a viewBox the text is empty and all four are 0.
    for (float* number : {&area.x, &area.y, &area.width, &area.height}) *number = std::strtof(next, &next);
    return area;
}

std::optional<Rect> pictureMark(std::string_view name, std::string_view id) {
    const SvgFilePtr file = fileOf(name);
    const std::string_view svg = file->text;
    const std::size_t at = svg.find(" id=\"" + std::string(id) + "\"");
    if (at == std::string_view::npos) return std::nullopt;
    // Goes back from the id to the beginning of its element, so the id may stand anywhere among
    // the attributes.
    const std::size_t begin = svg.rfind('<', at);
    const std::string_view element = svg.substr(begin, svg.find('>', at) - begin);
    if (!element.starts_with("<rect")) return std::nullopt;
    return Rect{numberIn(attribute(element, "x")), numberIn(attribute(element, "y")),
                numberIn(attribute(element, "width")), numberIn(attribute(element, "height"))};
}

}  // namespace engine
