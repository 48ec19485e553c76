/*
 * Puts figures and particle emitters around a wheel and moves them by how fast it turns. invite()
 * reads them from the machine's look and has to come before the first onAnimate(), which follows
 * the rotor through _wheel. From the change of the rotor's angle each frame derives a speed, a
 * smoothed liveliness and a way that keeps growing; the guests' movements are worked out from
 * these. Emitters are merely started and stopped.
 */
#include "slots/engine/dress/WheelGuests.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/ParticlesView.h"
#include "engine/ui/Pictures.h"
#include "slots/engine/math/TextTable.h"

namespace pyxa {
namespace {

constexpr float unit = 1.566F;    // of the place, for a pixel of the screen
constexpr Vec2 middle{640, 370};  // of the wheel there
constexpr std::string_view ways[] = {"flies", "rises", "hops", "turns", "swings", "rides", "lifts"};

// Off the rim, as it turns.
ParticleEffect flying(std::string picture, bool isLight, Color light) {
    return {.picture = std::move(picture),
            .rate = isLight ? 14.0F : 5.0F,
            .life = {0.6F, 1.2F},
            .speed = {350, 800},
            .spread = 24,
            .gravity = 1100,
            .size = isLight ? ParticleEffect::Range{30, 80} : ParticleEffect::Range{50, 90},
            .spin = 300,
            .colors = isLight ? std::vector{Color{}, light, light} : std::vector{Color{}},
            .isAdditive = isLight};
}

ParticleEffect rising(std::string picture, float size) {
    return {.picture = std::move(picture),
            .rate = 3.5F,
            .life = {1.4F, 2.6F},
            .speed = {140, 300},
            .spread = 16,
            .size = {size * 0.6F, size},
            .growth = 1.4F,
            .spin = 30};
}

}  // namespace

// Skips the first character and reads the rest as hexadecimal. An empty string throws, as does one
// without digits after the sign; invite() calls this even for a machine without guests, so Accent
// has to be set.
Color colorOf(const std::string& look) {
    return Color::hex(static_cast<std::uint32_t>(std::stoul(look.substr(1), nullptr, 16)));
}

void WheelGuests::invite(const SlotThinConfigAsset& look, const WheelController& wheel) {
    _wheel = wheel;
    const Color light = colorOf(look.Accent);
    for (std::string_view line : split(look.WheelGuests, ";")) {
        const auto words = split(line);
        const bool isLight = words[0].starts_with("particle/");
        const std::string picture = (isLight ? "" : look.Art + "/") + std::string(words[0]);
        const auto way = std::ranges::find(ways, words.size() > 1 ? words[1] : "");
        // A flying guest has two words, the others five. The way is compared with the end of the
        // list first, because *way can't be read there; a line of one word ends here too.
        if (!hasPicture(picture) || way == std::end(ways) || words.size() != (*way == "flies" ? 2 : 5))
            throw std::invalid_argument(look.Art + ": its wheel can't have a guest '" + std::string(line) + "'");
        if (*way == "flies") {
            constexpr int places = 6;
            ParticleEffect effect = flying(picture, isLight, light);
            // Six emitters stand on the rim at 30, 90 and so on up to 330 degrees. Each gets a
            // direction 70 degrees beyond its own angle, 100 for the first.
            for (int i = 0; i < places; i++) {
                const float angle = 360.0F / places * (static_cast<float>(i) + 0.5F);
                effect.direction = angle + 70;
                const float radius = wheel.object().rectSize().x * 0.5F;
                addEmitter(effect, Vec2{std::cos(radians(angle)), std::sin(radians(angle))} * radius);
            }
            continue;
        }
        const auto number = [&](std::size_t word) { return static_cast<float>(realNumber(words[word])); };
        // Turns screen pixels, whose y runs down, into the place's units around the wheel, whose y
        // runs up. "140 560 150" gives (-783, -297.5) and a size of 234.9.
        const Vec2 at = Vec2{number(2) - middle.x, middle.y - number(3)} * unit;
        const float size = number(4) * unit;
        if (*way == "rises") {
            addEmitter(rising(picture, size), at);
            continue;
        }
        Image& guest = Skin::addImage(object(), picture, at, {size, size});
        guest.takesPointer = false;
        if (*way == "swings") guest.object().place.pivot = {0.5F, 1};  // it hangs
        // *way points into the constant list and not into the line that was read, so it stays
        // valid for as long as the guest is kept.
        _guests.push_back({guest.object(), *way, at, size});
    }
}

void WheelGuests::addEmitter(const ParticleEffect& effect, Vec2 at) {
    SceneObject& from = Skin::addObject(object(), "Emitter", at, {});
    from.add<ParticlesView>();
    _emitters.emplace_back(from.add<Particles>(effect));
}

void WheelGuests::onAnimate() {
    using Mode = WheelController::Mode;
    constexpr float full = 700, wind = 14;  // degrees a second
    const float passed = world().time().delta, angle = _wheel->rotor->place.rotation.z;
    // Without time passed there is no speed to divide for. _angle is left as it was, so a turn
    // made meanwhile counts in the next frame.
    if (passed <= 0) return;
    // The cap holds for sudden jumps of the angle too: 12 degrees in a sixtieth of a second would
    // be 720 and count as 700.
    const float speed = std::min(full, std::abs(angle - std::exchange(_angle, angle)) / passed);
    const float aim = _wheel->mode == Mode::Won ? 1 : speed / full;
    // Goes part of the way to its aim, about a fifteenth at 60 frames a second, so guests wake and
    // calm down gently. The limit of 1 keeps a frame longer than a quarter of a second from
    // overshooting.
    _liveliness += (aim - _liveliness) * std::min(1.0F, passed * 4);
    // The speed has no sign, so this grows whichever way the wheel turns, and by 14 degrees a
    // second while it stands.
    _way += (speed + wind) * passed;
    _time += passed;
    for (std::size_t i = 0; i < _guests.size(); i++) {
        const Guest& guest = _guests[i];
        // The shift by index keeps neighbours from moving in step.
        const float beat = _time * 6 + static_cast<float>(i) * 1.3F;
        auto& place = guest.object->place;
        if (guest.way == "hops")
            place.position.y = guest.home.y + std::abs(std::sin(beat)) * guest.size * 0.5F * _liveliness;
        if (guest.way == "turns") place.rotation.z = _way * (i % 2 == 0 ? 1.0F : -1.0F);
        // Swings 3 degrees to each side at rest and 23 at full liveliness.
        if (guest.way == "swings") place.rotation.z = std::sin(beat * 0.6F) * (3 + 20 * _liveliness);
        // Floats between its home and 0.3 of its size above it, once up and down for each 1200
        // degrees of _way.
        if (guest.way == "lifts")
            place.position.y = guest.home.y + (1 - std::cos(radians(_way * 0.3F))) * guest.size * 0.15F;
        if (guest.way == "rides") {
            constexpr float edge = 1240;  // out of sight
            // Wraps around from the right edge to the left one. From -783 a guest reaches 977
            // after 1100 degrees, and past 1240 it comes in again at -1240. Its home mustn't lie
            // left of -1240, or the remainder would be negative.
            place.position.x = std::fmod(guest.home.x + edge + _way * 1.6F, 2 * edge) - edge;
        }
    }
    // Takes the speed itself and not the smoothed liveliness: below 140 degrees a second a turning
    // wheel stops throwing at once.
    const bool throws = _wheel->mode == Mode::Won || (_wheel->mode == Mode::Turning && speed > full / 5);
    for (const auto& emitter : _emitters) {
        // Acts on a change alone, so an emitter that is already playing isn't started again in
        // each frame.
        if (throws == emitter->isPlaying()) continue;
        if (throws) {
            emitter->play();
        } else {
            emitter->stop();
        }
    }
}

}  // namespace pyxa
