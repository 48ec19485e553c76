#include "slots/engine/game/SlotThinConfigAsset.h"

#include <cstdlib>

#include "engine/base/Console.h"
#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/math/TextTable.h"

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

void take(std::string& value, std::string_view given) {
    if (!given.empty()) value = given;
}

}  // namespace

SlotThinConfigAsset SlotThinConfigAsset::of(const Slots::Rules& machine) {
    const std::string_view name = machine.Entry().Name;
    const std::size_t digits = std::min(name.find_first_of("0123456789"), name.size());
    const auto number = static_cast<unsigned>(std::atoi(name.data() + digits));
    const Palette& palette = palettes[number % std::size(palettes)];
    const MachineLook& look = machine.look();
    SlotThinConfigAsset config{.Title = std::string(machine.Entry().Title),
                               .Main = palette.main,
                               .Accent = palette.accent,
                               .Paper = palette.paper,
                               .Background = "background",
                               .BackgroundMain = palette.main,
                               .FreeGameMain = palette.freeGame,
                               .FreeGamePaper = "",
                               .Music = music[number % std::size(music)],
                               .FreeGameMusic = "free_spins_music",
                               .Symbols = "",
                               .Tunes = {5, 10}};
    const std::string file = "machines/" + std::string(name) + ".json";
    const std::string error =
        engine::hasContent(file) ? engine::fromJson(engine::readContent(file), config, engine::JsonMissing::Keep) : "";
    if (!error.empty()) engine::console::write(engine::console::Level::Error, file + ": " + error);
    take(config.Main, look.Main);
    take(config.Accent, look.Accent);
    take(config.Paper, look.Paper);
    take(config.Background, look.Background);
    take(config.BackgroundMain, look.BackgroundMain);
    take(config.FreeGameMain, look.FreeGameMain);
    take(config.FreeGamePaper, look.FreeGamePaper);
    take(config.Symbols, look.Symbols);
    take(config.Music, look.Music);
    take(config.FreeGameMusic, look.FreeGameMusic);
    if (!look.Tunes.empty()) config.Tunes.clear();
    for (std::string_view bets : split(look.Tunes)) config.Tunes.push_back(realNumber(bets));
    for (const auto& [symbols, rule] : machine.told()) config.Rules[symbols] = rule;
    if (const auto art = ::Pyxa::Slot::MachineArt::of(name)) {
        config.Art = name;
        if (art.has("place")) config.Background = art.name("place");
        config.Symbols = "* art=" + config.Art + "; " + config.Symbols;
    }
    return config;
}

}  // namespace Kelvra::Pyxa::Slots
