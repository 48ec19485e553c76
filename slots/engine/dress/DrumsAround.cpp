/*
 * Builds drums of prizes around the reels and lets them spin to given faces. addDrumsAround()
 * makes for each list of texts a drum and a light that starts switched off. turn() then starts one
 * land() for each drum that moves and waits for them all, while land() tells listeners of the face
 * and lights it if it bears a text.
 */
#include "slots/engine/dress/DrumsAround.h"

#include <algorithm>

#include "core/ui/Skin.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "slots/cabinet/CabinetParts.h"
#include "slots/cabinet/MachineArt.h"

namespace pyxa {
namespace {

PrizeDrum& addDrum(SlotGameController& game, const Rect& window, const std::vector<std::string>& texts) {
    const auto art = MachineArt::of(game.Look.Art);
    const std::string picture = art && art.has("drum-face") ? art.name("drum-face") : "drum_face";
    const auto paint = [&](SceneObject& face, std::size_t number) {
        const Vec2 size = face.place.size;
        const std::string& text = texts[number % texts.size()];
        // The text shrinks with its length: on a face of 120 x 50, "MAJOR" gets min(40, 144 / 6) =
        // 24, while "10" gets 40.
        const float height = std::min(size.y * 0.8F, size.x * 1.2F / static_cast<float>(text.size() + 1));
        Skin::addImage(face, picture, {}, size,
                       {{"name", text},
                        {"size", numberText(std::round(height))},
                        {"main", game.Look.Main},
                        {"paper", game.Look.Paper}});
    };
    constexpr std::size_t enough = 6;  // faces for a drum to look round: few of them come round again
    // 4 texts make 8 faces, of which face 5 shows text 1 again; 6 texts make just 6 faces.
    const std::size_t faces = texts.size() * (texts.size() < enough ? 2 : 1);
    PrizeDrum& drum = addPrizeDrum(game.object(), window, faces, window.height * 0.76F, paint);
    Skin::addImage(drum.object(), "drum_light", {}, drum.object().place.size).takesPointer = false;
    return drum;
}

}  // namespace

// For faces {3, RESTS, 1} the first drum spins 1.2 seconds and the third 1.8, as a resting one
// takes no time and keeps its light as it is. All of them are started before the first is awaited,
// or they would turn one by one.
Routine DrumsAround::turn(std::vector<int> faces, const SlotGameController& game) {
    AudioHandler turning = game.play("side_reel_spin");
    std::vector<RoutineHandle> spins;
    float duration = 1.2F;
    for (std::size_t drum = 0; drum < faces.size(); drum++) {
        if (faces[drum] == RESTS) continue;
        _drums[drum].Light->setActive(false);
        spins.push_back(start(land(drum, faces[drum], duration, game)));
        duration += 0.6F;
    }
    for (RoutineHandle& spin : spins) co_await spin;
    turning.fadeOut(0.15F, ActionType::Kill);
    co_await seconds(0.4);
}

// The face must be an index into the drum's texts, even where the drum repeats them.
Routine DrumsAround::land(std::size_t drum, int face, float duration, const SlotGameController& game) {
    co_await _drums[drum].Prizes->spin(face, duration);
    game.play("side_reel_stop");
    Sound heard = "symbol_reveal_coin";
    // Listeners hear of empty faces too. They get the sound by reference and may replace it before
    // it is played below.
    Landed(drum, heard);
    if (_drums[drum].Texts[static_cast<std::size_t>(face)].empty()) co_return;
    _drums[drum].Light->setActive(true);
    game.play(heard);
}

void DrumsAround::darken() {
    stopAllRoutines();  // those of a game that has broken off would still land, and tell its prizes
    for (const Drum& drum : _drums) drum.Light->setActive(false);
}

DrumsAround& addDrumsAround(SlotGameController& game, const std::vector<std::vector<std::string>>& texts) {
    const auto art = MachineArt::of(game.Look.Art);
    auto& around = game.object().addChild("DrumsAround").add<DrumsAround>();
    for (std::size_t drum = 0; drum < texts.size(); drum++) {
        constexpr Vec2 size{120, 70};
        // Pairs go down the two sides: drums 0 and 1 at y = 170, drums 2 and 3 at y = 40, even
        // ones on the left. drum / 2 is meant to drop the remainder.
        const Vec2 middle{drum % 2 == 0 ? -555.0F : 545.0F, 170 - 130 * static_cast<float>(drum / 2)};
        // Looked up drum by drum, so art may mark a few and leave the others at the sides. Its
        // marks count from 1.
        const auto own = art ? art.mark("drum" + std::to_string(drum + 1)) : std::nullopt;
        const Rect window = own.value_or(Rect{middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y});
        PrizeDrum& prizes = addDrum(game, window, texts[drum]);
        SceneObject& light = addReelLight(game.object(), "DrumLight", window, game.Look.Accent);
        light.add<Canvas>(50);
        light.setActive(false);
        around._drums.push_back({prizes, light, texts[drum]});
    }
    return around;
}

}  // namespace pyxa
