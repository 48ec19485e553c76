/*
 * Switches numbered lamps on and off at the places that the machine's art marks for them. The
 * three public calls differ just in the condition they hand to light, which builds the row of a
 * name when it is first asked for and keeps it. A lamp shows its own picture, or else a brightened
 * cut of the frame.
 */
#include "slots/engine/game/MachineLamps.h"

#include <cmath>

#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"

namespace pyxa {
namespace {

constexpr int mostLamps = 20;  // of one name

// What is drawn there as the light of a lamp, which fades towards the edges of its place.
PicturePtr glowing(const Picture& drawn) {
    // Nearly 1 around the middle and falling steeply at the edges: of 4 pixels the outer ones get
    // 1 - 0.75^4, about 0.68, the inner ones 1 - 0.25^4, about 0.996.
    const auto fade = [](int at, int length) {
        const float fromMiddle = std::abs(2 * (static_cast<float>(at) + 0.5F) / static_cast<float>(length) - 1);
        return 1 - std::pow(fromMiddle, 4.0F);
    };
    std::vector<std::uint32_t> pixels;
    pixels.reserve(static_cast<std::size_t>(drawn.width) * static_cast<std::size_t>(drawn.height));
    for (int y = 0; y < drawn.height; y++) {
        for (int x = 0; x < drawn.width; x++) {
            const float light = fade(x, drawn.width) * fade(y, drawn.height);
            std::uint32_t pixel = static_cast<std::uint32_t>(255 * light) << 24;
            for (int shift = 0; shift < 24; shift += 8) {
                const auto color = static_cast<float>(drawn.at(x, y) >> shift & 255);
                // Black is lifted to 90 and 255 becomes 243, so the result fits its byte and can't
                // spill into the next channel. Scaling by the light darkens the edges as well as
                // making them transparent.
                pixel |= static_cast<std::uint32_t>((color * 0.6F + 90) * light) << shift;
            }
            pixels.push_back(pixel);
        }
    }
    return std::make_shared<Picture>(drawn.width, drawn.height, std::move(pixels));
}

}  // namespace

MachineLamps::MachineLamps(const SlotThinConfigAsset& look) : _art(MachineArt::of(look.Art)) {}

void MachineLamps::only(std::string_view name, int number) {
    light(name, [=](int lamp) { return lamp == number; });
}

void MachineLamps::upTo(std::string_view name, int number) {
    // Lamps count from 1, so 0 puts the whole row out.
    light(name, [=](int lamp) { return lamp <= number; });
}

void MachineLamps::all(std::string_view name, const std::set<int>& numbers) {
    light(name, [&](int lamp) { return numbers.contains(lamp); });
}

void MachineLamps::light(std::string_view name, const std::function<bool(int)>& isLit) {
    if (!_art) return;
    auto row = _rows.find(name);
    // A row without any place is kept too, so that the marks of a name are searched just once.
    if (row == _rows.end()) row = _rows.emplace(name, addRow(std::string(name))).first;
    // Sets each lamp of the row, lit or not, so a call replaces what the last one showed under
    // this name.
    for (const auto& [number, lamp] : row->second) lamp->setActive(isLit(number));
}

MachineLamps::Row MachineLamps::addRow(const std::string& name) {
    Row row;
    for (int number = 1; number <= mostLamps; number++) {
        // A missing number doesn't end the search: with places 1 and 3, the row holds these two.
        if (const auto place = _art.mark(name + std::to_string(number))) row[number] = addLamp(name, *place);
    }
    return row;
}

// It has a picture of its own, "part-spins", or is the place on the frame itself that shines.
SceneObject& MachineLamps::addLamp(const std::string& name, const Rect& place) {
    SceneObject& lamp = Skin::addObject(object(), name, place.center(), {place.width, place.height});
    lamp.add<Canvas>(45);
    if (const std::string part = "part-" + name; _art.has(part)) {
        const Rect area = pictureArea(_art.name(part));  // around the middle of its place
        const Vec2 at{area.center().x, -area.center().y};
        Skin::addImage(lamp, _art.name(part), at, {area.width, area.height}).takesPointer = false;
        lamp.add<AnimationMachine>("Show: pop 0.4 then Idle; Idle loop");
    } else {
        const PicturePtr drawn = _art.cut("frame", place);
        // The function holds the cut by value, which keeps its pixels alive for as long as the
        // function itself exists.
        Image& image = lamp.add<Image>(Picture::soon(drawn->width, drawn->height, [drawn] { return glowing(*drawn); }));
        image.blend = Blend::Add;
        image.color = {1, 0.85F, 0.5F, 1};
        image.takesPointer = false;
        lamp.add<AnimationMachine>("Show: pop 0.4 then Idle; Idle: glow 1.6 loop");
    }
    return lamp;
}

}  // namespace pyxa
