/*
 * Completes the look that a machine's rules carry, so that the game finds its colours, music,
 * tunes and lights ready. SlotThinConfigAsset::of copies that look, fills empty fields from tables
 * picked by the number in the machine's name, and then derives lights, tunes and art, which read
 * the fields filled before.
 */
#include "slots/engine/game/SlotThinConfigAsset.h"

#include <cmath>
#include <cstdlib>
#include <limits>

#include "slots/cabinet/MachineArt.h"
#include "slots/engine/math/TextTable.h"

namespace pyxa {
namespace {

struct Palette {
    const char *main, *accent, *paper, *freeGame;
};
// Picked by the number modulo 8, and the music modulo 2: machines 13 and 21 both get palette 5 and
// music 1. Another row would recolour machines that exist.
constexpr Palette palettes[] = {
    {"#7a1fd0", "#ffd24d", "#f4e6cc", "#d01f6a"}, {"#c01828", "#ffe27a", "#fff0d8", "#7a1fd0"},
    {"#0d6bc4", "#8ff0ff", "#e8f4ff", "#c01878"}, {"#0f8a4a", "#ffe04d", "#f2f8e0", "#0d5bc4"},
    {"#c4640a", "#fff08a", "#fff2dc", "#a01050"}, {"#b0187e", "#ffc0ec", "#ffeef8", "#5a1fd0"},
    {"#156f7d", "#7dffd8", "#e6f8f2", "#b05a0a"}, {"#4a3ad0", "#b0c4ff", "#eeeeff", "#c0182a"},
};
constexpr const char* music[] = {"machine_music_neon", "machine_music_temple"};

// The first digits in the name: "neon12" gives 12. Without any, atoi starts at the name's end and
// gives 0, which needs a terminating null there.
unsigned numberOf(const MachineEntry& machine) {
    const std::size_t digits = std::min(machine.Name.find_first_of("0123456789"), machine.Name.size());
    return static_cast<unsigned>(std::atoi(machine.Name.data() + digits));
}

const Palette& paletteOf(const MachineEntry& machine) {
    return palettes[numberOf(machine) % std::size(palettes)];
}

void fill(std::string& open, std::string_view value) {
    if (open.empty()) open = value;
}

// ">5" is whatever is more than five bets.
double leastBets(std::string_view text) {
    if (!text.starts_with('>')) return realNumber(text);
    return std::nextafter(realNumber(text.substr(1)), std::numeric_limits<double>::infinity());
}

// A picture that the machine doesn't have throws.
void readTunes(SlotThinConfigAsset& look, const Rules& machine) {
    for (std::string_view word : split(look.Tunes)) {
        if (std::string_view(">0123456789").find(word[0]) != std::string_view::npos) {
            look.TuneBets.push_back(leastBets(word));
            continue;
        }
        // "seven:3" asks for three of a picture, "seven" for one. "features" is no symbol, so it
        // isn't looked up.
        const auto [picture, count] = divide(word, ':');
        if (picture != "features") machine.Tables.symbol(picture);
        look.OwnTunes.push_back({std::string(picture), count.empty() ? 1U : static_cast<unsigned>(wholeNumber(count))});
    }
}

}  // namespace

SlotThinConfigAsset SlotThinConfigAsset::of(const Rules& machine) {
    const std::string_view name = machine.entry().Name;
    const Palette& palette = paletteOf(machine.entry());
    SlotThinConfigAsset look{machine.look(), std::string(machine.entry().Title), "", {}, {}, {}};
    fill(look.Main, palette.main);
    fill(look.Accent, palette.accent);
    fill(look.Buttons, "#c02a7a");
    fill(look.InfoButton, "#2060d0");
    fill(look.Paper, palette.paper);
    fill(look.Background, "background");
    fill(look.BackgroundMain, palette.main);
    fill(look.FreeGameMain, palette.freeGame);
    // Copies, so the colours must be filled before. FreeGameMain is never empty by now, hence the
    // search through the parts; GoldGameMain has no default, and empty means none.
    look.Lights = {look.BackgroundMain};
    const auto isFreeGame = [](const auto& part) { return part->bonusGame() == "free_games"; };
    if (std::ranges::any_of(machine.parts(), isFreeGame)) look.Lights.push_back(look.FreeGameMain);
    if (!look.GoldGameMain.empty()) look.Lights.push_back(look.GoldGameMain);
    fill(look.Music, music[numberOf(machine.entry()) % std::size(music)]);
    fill(look.FreeGameMusic, "free_spins_music");
    fill(look.Tunes, "5 10");
    readTunes(look, machine);
    if (const auto art = MachineArt::of(name)) {
        look.Art = name;
        if (art.has("place")) look.Background = art.name("place");
    }
    const std::string prints = machine.isOldTimer() ? "prints" : "";  // which they share
    const std::string art = look.Art + (look.Art.empty() || prints.empty() ? "" : ",") + prints;
    // An old timer with the art "neon" gets "* art=neon,prints; " before its own symbols, one
    // without art "* art=prints; ".
    if (!art.empty()) look.Symbols = "* art=" + art + "; " + look.Symbols;
    return look;
}

// Has to choose as Main is chosen in of, or one machine would show two colours.
std::string SlotThinConfigAsset::mainOf(const MachineEntry& machine) {
    std::string color = Rules::lookOf(machine).Main;
    fill(color, paletteOf(machine).main);
    return color;
}

}  // namespace pyxa
