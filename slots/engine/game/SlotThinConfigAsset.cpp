#include "slots/engine/game/SlotThinConfigAsset.h"

#include <cstdlib>

#include "engine/base/Console.h"
#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "slots/cabinet/MachineArt.h"

namespace Kelvra::Pyxa::Slots {
namespace {

struct Palette {
    const char *main, *accent, *paper, *freeGame;
};
constexpr Palette palettes[] = {
    {"#7a1fd0", "#ffd24d", "#f4e6cc", "#d01f6a"}, {"#c01828", "#ffe27a", "#fff0d8", "#7a1fd0"},
    {"#0d6bc4", "#8ff0ff", "#e8f4ff", "#c01878"}, {"#0f8a4a", "#ffe04d", "#f2f8e0", "#0d5bc4"},
    {"#c4640a", "#fff08a", "#fff2dc", "#a01050"}, {"#b0187e", "#ffc0ec", "#ffeef8", "#5a1fd0"},
    {"#156f7d", "#7dffd8", "#e6f8f2", "#b05a0a"}, {"#4a3ad0", "#b0c4ff", "#eeeeff", "#c0182a"},
};
constexpr const char* music[] = {"machine_music_neon", "machine_music_temple"};

}  // namespace

SlotThinConfigAsset SlotThinConfigAsset::of(std::string_view slotId) {
    const std::size_t digits = slotId.find_first_of("0123456789");
    const auto number =
        digits == std::string_view::npos ? 0U : static_cast<unsigned>(std::atoi(slotId.data() + digits));
    const Palette& palette = palettes[number % std::size(palettes)];
    SlotThinConfigAsset config{.Title = std::string(slotId),
                                 .Main = palette.main,
                                 .Accent = palette.accent,
                                 .Paper = palette.paper,
                                 .Background = "background",
                                 .BackgroundMain = palette.main,
                                 .FreeGameMain = palette.freeGame,
                                 .Music = music[number % std::size(music)],
                                 .FreeGameMusic = "free_spins_music",
                                 .Symbols = ""};
    const std::string file = "machines/" + std::string(slotId) + ".json";
    const std::string error =
        engine::hasContent(file) ? engine::fromJson(engine::readContent(file), config, engine::JsonMissing::Keep) : "";
    if (!error.empty()) engine::console::write(engine::console::Level::Error, file + ": " + error);
    if (const auto art = ::Pyxa::Slot::MachineArt::of(slotId)) {
        config.Art = slotId;
        if (art.has("place")) config.Background = art.name("place");
        config.Symbols = "* art=" + config.Art + "; " + config.Symbols;
    }
    return config;
}

}  // namespace Kelvra::Pyxa::Slots
