/*
 * Fills values into SVG templates, renders them with librsvg and cairo, and keeps the pictures in
 * a cache. drawSvg does it at once, while SvgCache::get takes the filled template with its size
 * and scale as the key, and passes the rendering on to Picture::soon if the key is unknown.
 * Missing values and impossible sizes are reported right away; what librsvg objects to is known
 * only after rendering. `_mutex` guards the list, the map and the number of bytes, which must
 * change together.
 */
#include "engine/draw/Svg.h"

#include <librsvg/rsvg.h>

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <cstdlib>

#include "engine/base/Workers.h"
#include "engine/draw/Shadow.h"

namespace engine {

namespace {

// Makes a value plain text, between tags as well as inside quotes of either kind, so that it can't
// add elements or attributes.
std::string escaped(std::string_view value) {
    std::string result;
    for (char c : value) {
        switch (c) {
            case '&':
                result += "&amp;";
                break;
            case '<':
                result += "&lt;";
                break;
            case '>':
                result += "&gt;";
                break;
            case '"':
                result += "&quot;";
                break;
            case '\'':
                result += "&apos;";
                break;
            default:
                result += c;
        }
    }
    return result;
}

// Works out "/2-6" on a number, from left to right.
std::string calculate(const std::string& number, std::string_view steps) {
    // Text that doesn't begin with a number counts as 0.
    double result = std::atof(number.c_str());
    while (!steps.empty()) {
        const char sign = steps[0];
        double by = 0;
        const auto [end, error] = std::from_chars(steps.data() + 1, steps.data() + steps.size(), by);
        if (error != std::errc{}) return "";
        // There is no precedence: "+2*3" on 100 gives 306.00, and "/2-6" gives 44.00.
        result = sign == '+' ? result + by : sign == '-' ? result - by : sign == '*' ? result * by : result / by;
        steps.remove_prefix(static_cast<std::size_t>(end - steps.data()));
    }
    std::array<char, 32> text;
    return {text.data(), std::to_chars(text.begin(), text.end(), result, std::chars_format::fixed, 2).ptr};
}

// Puts the values into a template. Returns an error text, or nothing.
std::string fillIn(std::string_view svg, SvgValues values, int width, int height, std::string& filled) {
    // `values` is a copy, so it can be added to. A width or height that the caller has set itself
    // wins over the picture's.
    values.try_emplace("width", std::to_string(width));
    values.try_emplace("height", std::to_string(height));
    for (std::size_t open; (open = svg.find("{{")) != std::string_view::npos;) {
        // The text is appended to what `filled` holds already; SvgCache::get relies on this to put
        // its prefix in front. After an error it is left half filled.
        filled += svg.substr(0, open);
        const std::size_t close = svg.find("}}", open);
        if (close == std::string_view::npos) return "A {{ has no }}";
        const std::string_view inside = svg.substr(open + 2, close - open - 2);
        // A name ends at the first of these signs, so it can't contain a hyphen. In {{height/2}}
        // the name is "height" and the rest "/2", which makes 45.00 of 90.
        const std::string_view name = inside.substr(0, inside.find_first_of("|+-*/")),
                               rest = inside.substr(name.size());
        if (auto found = values.find(name); found != values.end()) {
            filled += rest.empty() || rest[0] == '|' ? escaped(found->second) : calculate(found->second, rest);
        } else if (rest.starts_with('|')) {
            // A default is part of the template and goes in as it is, markup included. It counts
            // only if the value is missing; otherwise it is dropped.
            filled += rest.substr(1);
        } else {
            return "The value of {{" + std::string(name) + "}} is missing";
        }
        // Going on behind the braces means that a value which contains {{ itself is not filled in
        // again.
        svg.remove_prefix(close + 2);
    }
    filled += svg;
    return "";
}

// Whether the outermost element says class="casts": then the picture has a shadow.
bool castsShadow(std::string_view svg) {
    const std::size_t begin = svg.find("<svg");
    return begin != std::string_view::npos &&
           svg.substr(begin, svg.find('>', begin) - begin).find("class=\"casts\"") != std::string_view::npos;
}

// Pixels for each unit that the picture was drawn in.
float scaleOf(RsvgHandle* handle, int width) {
    gboolean hasArea = false;
    RsvgRectangle area{};
    rsvg_handle_get_intrinsic_dimensions(handle, nullptr, nullptr, nullptr, nullptr, &hasArea, &area);
    // A view box 100 wide in a picture of 400 pixels gives 4, so the shadow grows along with the
    // drawing. Without a view box a unit is a pixel.
    return hasArea && area.width > 0 ? static_cast<float>(width / area.width) : 1;
}

int inPixels(int units, float scale) {
    // Something that has a size keeps at least one pixel: 10 units at a scale of 0.01 would round
    // to 0, but give 1. Sizes of 0 or less stay so, and isPossible refuses them.
    return std::max(std::min(units, 1), static_cast<int>(std::lround(static_cast<float>(units) * scale)));
}

constexpr const char* impossible = "A picture can't have this size";
bool isPossible(int width, int height) {
    return width > 0 && height > 0 && width <= 8192 && height <= 8192;
}

// Others may take a minute for one picture, and can't be stopped.
constexpr std::string_view quickFilters[] = {"feBlend", "feColorMatrix",  "feComposite", "feFlood",
                                             "feMerge", "feGaussianBlur", "feMergeNode", "feOffset"};

// Returns the first filter element that isn't in the list, or nothing. "<feTurbulence seed" gives
// "feTurbulence", which render puts into its error text. The result is a view into `svg`.
std::string_view slowFilterIn(std::string_view svg) {
    for (std::size_t at = 0; (at = svg.find("<fe", at)) != std::string_view::npos;) {
        at++;
        const std::string_view name = svg.substr(at, svg.find_first_of(" \n/>", at) - at);
        if (std::ranges::count(quickFilters, name) == 0) return name;
    }
    return "";
}

PictureOrError render(const std::string& svg, int unitsWide, int unitsHigh, float scale) {
    const int width = inPixels(unitsWide, scale), height = inPixels(unitsHigh, scale);
    if (!isPossible(width, height)) return {nullptr, impossible};
    if (const std::string_view slow = slowFilterIn(svg); !slow.empty())
        return {nullptr, std::string(slow) + " would take too long"};
    // Without an address of its own the document may refer to nothing outside itself.
    GError* error = nullptr;
    RsvgHandle* handle = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error);
    std::vector<std::uint32_t> pixels = Picture::clear(width, height);
    if (handle) {
        // Cairo draws straight into `pixels`, so the vector must neither move nor grow until the
        // surface is destroyed.
        cairo_surface_t* surface = cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(pixels.data()),
                                                                       CAIRO_FORMAT_ARGB32, width, height, width * 4);
        cairo_t* context = cairo_create(surface);
        const RsvgRectangle whole{0, 0, static_cast<double>(unitsWide), static_cast<double>(unitsHigh)};
        // The scale is worked out from the rounded size. 10 units at 1.25 become 13 pixels, and
        // 1.3 rather than 1.25 makes the drawing reach the last of them.
        cairo_scale(context, width / whole.width, height / whole.height);
        rsvg_handle_render_document(handle, context, &whole, &error);
        cairo_destroy(context);
        cairo_surface_destroy(surface);
        // The shadow is added after cairo has let go of the pixels, but before the handle goes,
        // which scaleOf still needs.
        if (castsShadow(svg)) castShadow(pixels, width, height, scaleOf(handle, width));
        g_object_unref(handle);
    }
    // `error` is set if either reading or rendering failed, and then whatever was drawn is thrown
    // away.
    if (!error) return {std::make_shared<Picture>(width, height, std::move(pixels)), ""};
    PictureOrError result{nullptr, error->message};
    g_error_free(error);
    return result;
}

// An entry must give the same number when it is dropped as when it was added, or `_bytes` drifts
// away from what is held.
std::size_t bytesOf(const auto& entry) {
    return entry.key.size() + std::size_t{4} * entry.picture->width * entry.picture->height;
}

}  // namespace

PictureOrError drawSvg(std::string_view svg, const SvgValues& values, int width, int height, float scale) {
    std::string filled, error = fillIn(svg, values, width, height, filled);
    return error.empty() ? render(filled, width, height, scale) : PictureOrError{nullptr, error};
}

PictureOrError SvgCache::get(std::string_view svg, const SvgValues& values, int width, int height, float scale,
                             StandIn standIn) {
    // A key looks like "100x50x1.000000 <svg...". The prefix has no space inside, so the template
    // can be cut out again behind the first one.
    std::string key = std::to_string(width) + "x" + std::to_string(height) + "x" + std::to_string(scale) + " ";
    if (std::string error = fillIn(svg, values, width, height, key); !error.empty()) return {nullptr, error};
    if (PicturePtr known = find(key)) return {known, ""};
    // This may run after `get` has returned, so it holds copies of all that it uses, the folder
    // included, and nothing of the cache itself.
    const auto draw = [=, folder = _folder, standIn = std::move(standIn)] {
        if (PicturePtr stored = folder ? folder->find(key) : nullptr) return stored;
        const PictureOrError drawn = render(key.substr(key.find(' ') + 1), width, height, scale);
        if (drawn.picture && folder) folder->keep(key, drawn.picture);
        return drawn.picture || !standIn ? drawn.picture : standIn(drawn.error);
    };
    const int pixelsWide = inPixels(width, scale), pixelsHigh = inPixels(height, scale);
    if (!isPossible(pixelsWide, pixelsHigh)) return {nullptr, impossible};
    const PicturePtr picture = Picture::soon(pixelsWide, pixelsHigh, draw);
    // Two threads that miss the same key at once both get a picture of their own, but only the
    // first is kept.
    keep(std::move(key), picture);
    return {picture, ""};
}

void SvgCache::keepIn(const std::string& folder) {
    // Another version of librsvg may draw the same template differently, so the running one's
    // number goes along with the folder. As `_folder` is not guarded by `_mutex`, this belongs
    // before other threads begin to ask.
    _folder = std::make_shared<PictureFolder>(folder, std::to_string(rsvg_major_version) + "." +
                                                          std::to_string(rsvg_minor_version) + "." +
                                                          std::to_string(rsvg_micro_version));
}

PicturePtr SvgCache::find(const std::string& key) {
    std::lock_guard lock(_mutex);
    auto found = _byKey.find(key);
    if (found == _byKey.end()) return nullptr;
    // Splicing moves the entry to the front without copying it, so its iterator and the view of
    // its key in `_byKey` stay valid.
    _entries.splice(_entries.begin(), _entries, found->second);
    return found->second->picture;
}

void SvgCache::keep(std::string key, const PicturePtr& picture) {
    std::lock_guard lock(_mutex);
    if (_byKey.contains(key)) return;  // another thread was quicker
    _entries.push_front({std::move(key), picture});
    // The map's key is a view of the string inside the entry. So the entry has to be in the list
    // first, and must leave the map before it leaves the list.
    _byKey[_entries.front().key] = _entries.begin();
    _bytes += bytesOf(_entries.front());
    std::vector<PicturePtr> forgotten;
    // This goes from the entry unused for longest towards the front. The new picture is still held
    // by the caller and so is passed over, like all others in use; the total may therefore stay
    // above the limit.
    for (auto entry = _entries.end(); _bytes > _limit && entry != _entries.begin();) {
        if ((--entry)->picture.use_count() > 1) continue;  // to forget what is shown would free nothing
        _bytes -= bytesOf(*entry);
        _byKey.erase(entry->key);
        forgotten.push_back(std::move(entry->picture));
        entry = _entries.erase(entry);
    }
    // The frame need not wait while their memory is given back.
    if (!forgotten.empty()) soon([forgotten = std::move(forgotten)] {});
}

}  // namespace engine
