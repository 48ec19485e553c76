/*
 * Finds the pictures drawn for one machine and places them on the stage. Positions in the pictures
 * count from the upper left corner and are turned into ones around the middle of the screen, so
 * that area, mark and cut share the same coordinates. The marks on the frame say where the reels
 * are, and the art counts as present only if a window was found there.
 */
#include "slots/cabinet/MachineArt.h"

#include <algorithm>

#include "core/ui/Skin.h"
#include "engine/base/Console.h"
#include "engine/base/Content.h"
#include "engine/ui/Pictures.h"

namespace pyxa {
namespace {

constexpr Vec2 screen{1280, 720};
// What takes longest or is seen first comes first.
constexpr const char* pieces[] = {"frame",     "place",      "reels", "front", "left",     "right",
                                  "near-left", "near-right", "lever", "board", "flickers", "sways",
                                  "turns",     "wild-reel",  "picks", "above"};

// From pixels that count from the upper left corner.
Rect onStage(const Rect& area) {
    // Here y grows upwards and names the lower edge: {0, 0, 100, 50} becomes {-640, 310, 100, 50},
    // as 360 - 0 - 50 = 310.
    return {area.x - screen.x / 2, screen.y / 2 - area.y - area.height, area.width, area.height};
}

// A part of a picture that stands for the given area.
PicturePtr cut(const PicturePtr& picture, const Rect& area, const Rect& part) {
    // Pixels of the picture for each unit of the stage: 2 if a picture 200 wide stands for an area
    // of 100.
    const float scale = static_cast<float>(picture->width) / area.width;
    const auto pixels = [scale](float length) { return static_cast<int>(std::lround(length * scale)); };
    // Pixel rows count from the top, so the distance is taken between the upper edges. The clamps
    // keep the cut inside the picture and at least one pixel large, even when rounding goes past
    // its edge.
    const int left = std::clamp(pixels(part.x - area.x), 0, picture->width - 1),
              top = std::clamp(pixels(area.y + area.height - part.y - part.height), 0, picture->height - 1),
              width = std::clamp(pixels(part.width), 1, picture->width - left),
              height = std::clamp(pixels(part.height), 1, picture->height - top);
    // The size must be known now, the pixels only later. The pointer copied into the lambda keeps
    // the source picture within reach until then.
    return Picture::soon(width, height, [=] {
        std::vector<std::uint32_t> result;
        result.reserve(static_cast<std::size_t>(width) * static_cast<std::size_t>(height));
        for (int y = top; y < top + height; y++)
            result.insert(result.end(), picture->row(y) + left, picture->row(y) + left + width);
        return std::make_shared<Picture>(width, height, std::move(result));
    });
}

}  // namespace

MachineArt MachineArt::of(std::string_view title) {
    MachineArt art;
    art._title = title;
    // Window stays zero here, so the art counts as false and buildCabinet takes the shared
    // cabinet.
    if (title.empty() || !art.has("frame")) return art;
    const auto window = art.mark("window"), cell = art.mark("cell");
    if (!window || !cell) {
        engine::console::write(engine::console::Level::Error,
                               engine::contentPath("pictures/" + art.name("frame") + ".svg") +
                                   " marks no rectangle \"" + (window ? "cell" : "window") +
                                   "\" for the reels: the machine wears the cabinet that all share");
    }
    art.Window = window.value_or(Rect{});
    art.Cell = cell.value_or(art.Window);
    art.Symbol = art.mark("symbol").value_or(art.Cell);
    return art;
}

std::optional<Rect> MachineArt::mark(std::string_view id) const {
    const auto marked = pictureMark(name("frame"), id);
    return marked ? std::optional(onStage(*marked)) : std::nullopt;
}

bool MachineArt::has(std::string_view piece) const {
    return hasPicture(name(piece));
}

Rect MachineArt::area(std::string_view piece) const {
    return onStage(pictureArea(name(piece)));
}

Image* MachineArt::add(SceneObject& parent, std::string_view piece, const SvgValues& values) const {
    if (!has(piece)) return nullptr;
    const Rect place = area(piece);
    Image& image = Skin::addImage(parent, name(piece), place.center(), {place.width, place.height}, values);
    image.takesPointer = false;
    return &image;
}

PicturePtr MachineArt::ground(const Rect& reel, const std::string& light) const {
    if (!has("reels")) return nullptr;
    return cut("reels", reel, light.empty() ? SvgValues() : SvgValues{{"light", light}});
}

PicturePtr MachineArt::cut(std::string_view piece, const Rect& part, const SvgValues& values) const {
    const Rect all = area(piece);
    // Qualified, because the member of the same name hides the function above.
    return pyxa::cut(drawPicture(name(piece), {all.width, all.height}, values), all, part);
}

void MachineArt::draw(const std::vector<std::string>& lights) const {
    const auto drawPlace = [&](const std::string& light) { drawPicture(name("place"), screen, {{"main", light}}); };
    for (const std::string_view piece : pieces) {
        if (!has(piece)) continue;
        const Rect place = area(piece);
        if (piece == "place") {
            // Needs at least one light when there is a place. With three, the first is drawn in
            // its turn here and the other two after all pieces.
            drawPlace(lights.front());
        } else {
            drawPicture(name(piece), piece == "above" ? screen : Vec2{place.width, place.height});
        }
    }
    if (has("place")) std::for_each(lights.begin() + 1, lights.end(), drawPlace);
}

}  // namespace pyxa
