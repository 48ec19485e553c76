/*
 * Holds a fixed table of jackpots and finds a row by the key that a game reports. The rows are set
 * at compile time, and find gives a pointer into the table itself, so there is nothing to free and
 * the pointer holds as long as the program runs. What a jackpot has grown to isn't kept here, only
 * how it begins and grows. With a Factor of 100 and a Share of 0.0045, a bet of 10,000 begins at
 * 1,000,000 and adds 45 with each game.
 */
#pragma once
#include <algorithm>
#include <string_view>

namespace server {

// The machines' own jackpots: so many bets at first, and more with every game at that bet. The file of the machine says
// the same, as both must pay the same; a test compares them.
struct MachineJackpot {
    // Doesn't tell jackpots apart, since a machine may have several: Machine120 has eight rows,
    // Machine082 just one.
    std::string_view Machine;
    // Must be unique, as find stops at the first match. It can't be worked out from Machine: some
    // keys have underscores, a capital letter or nothing of the machine's name at all, as marnu
    // for Machine018.
    std::string_view Key;  // by which games report it
    // In bets, not credits: 1000 at a bet of 200 makes 200,000. It needn't be whole: an integer
    // type would cut the 62.5 of Machine065 to 62.
    double Factor;
    // A fraction of the bet, well below 1 in each row; the largest is 0.0521. At 0.001, a thousand
    // games at one bet add one bet. A single game may add less than one credit: 0.000055 of a bet
    // of 10,000 is 0.55, which would be lost if each step were cut to a whole number.
    double Share;
    // Comes last and has a default, so that rows without another name can leave it out. find
    // doesn't look at it: asked for machine018-jackpot-grand it gives null, though that is the
    // former name of marnu.
    std::string_view Formerly = "";  // its other name, by which it may have grown already

    // Only declared here, as the table it searches can't exist before the struct is complete.
    static const MachineJackpot* find(std::string_view key);
};

// Being inline, it is one table for the whole program, so find gives the same address for a key
// wherever it is called. Values go by position: Factor and Share are both double, and swapped ones
// would still compile. The order of the rows doesn't matter to find. Machine120 and Machine139
// have the same numbers under different keys, and a change to one leaves the other as it was.
inline constexpr MachineJackpot MACHINE_JACKPOTS[] = {
    {"Machine003", "machine003-jackpot-grand", 1000, 0.001},
    {"Machine003", "machine003-jackpot-major", 125, 0.002},
    {"Machine005", "machine005-jackpot-grand", 100, 0.0045},
    {"Machine005", "machine005-jackpot-major", 50, 0.0075},
    {"Machine005", "machine005-jackpot-mini", 10, 0.0335},
    {"Machine005", "machine005-jackpot-minor", 25, 0.017},
    {"Machine016", "qorva-jackpot-grand", 200, 0.001, "machine016-jackpot-grand"},
    {"Machine016", "qorva-jackpot-mega", 2000, 0.0005, "machine016-jackpot-mega"},
    {"Machine018", "marnu", 2000, 0.001, "machine018-jackpot-grand"},
    {"Machine043", "Machine043-jackpot-grand", 1000, 0.001, "machine043-jackpot-grand"},
    {"Machine045", "machine045-jackpot-mega", 500, 0.001},
    {"Machine057", "machine057", 1000, 0.001, "machine057-jackpot-grand"},
    {"Machine062", "machine062-jackpot-grand", 100, 0.0045},
    {"Machine062", "machine062-jackpot-major", 50, 0.0075},
    {"Machine062", "machine062-jackpot-mini", 10, 0.0335},
    {"Machine062", "machine062-jackpot-minor", 25, 0.017},
    {"Machine064", "machine064-jackpot-maxi", 2, 0.005},
    {"Machine064", "machine064-jackpot-mega", 50, 0.0025},
    {"Machine064", "machine064-jackpot-super", 5, 0.005},
    {"Machine064", "machine064-jackpot-ultra", 150, 0.00025},
    {"Machine065", "machine065-jackpot-grand", 250, 0.000055},
    {"Machine065", "machine065-jackpot-major", 125, 0.000138},
    {"Machine065", "machine065-jackpot-minor", 62.5, 0.000138},
    {"Machine067", "machine067-jackpot-grand", 200, 0.001},
    {"Machine067", "machine067-jackpot-mega", 2000, 0.0005},
    {"Machine069", "vardo-jackpot-grand", 200, 0.001, "machine069-jackpot-grand"},
    {"Machine069", "vardo-jackpot-mega", 2000, 0.0005, "machine069-jackpot-mega"},
    {"Machine078", "machine078-jackpot-grand", 100, 0.005},
    {"Machine078", "machine078-jackpot-major", 60, 0.0015},
    {"Machine078", "machine078-jackpot-mega", 1000, 0.005},
    {"Machine078", "machine078-jackpot-mini", 10, 0.0005},
    {"Machine078", "machine078-jackpot-minor", 30, 0.0015},
    {"Machine082", "machine082-jackpot-grand", 1000, 0.001},
    {"Machine103", "machine103-jackpot-grand", 1000, 0.001},
    {"Machine103", "machine103-jackpot-major", 100, 0.001},
    {"Machine103", "machine103-jackpot-mini", 30, 0.001},
    {"Machine103", "machine103-jackpot-minor", 50, 0.001},
    {"Machine104", "machine104-jackpot-grand", 830, 0.0025},
    {"Machine107", "machine107-jackpot-minor-a", 50, 0.001},
    {"Machine107", "machine107-jackpot-minor-b", 50, 0.001},
    {"Machine107", "machine107-jackpot-minor-c", 50, 0.001},
    {"Machine112", "machine112-jackpot-grand", 100, 0.0025},
    {"Machine112", "machine112-jackpot-mega", 500, 0.001},
    {"Machine116", "machine116-jackpot-grand", 250, 0.0015},
    {"Machine116", "machine116-jackpot-major", 100, 0.006},
    {"Machine116", "machine116-jackpot-mini", 25, 0.01},
    {"Machine116", "machine116-jackpot-minor", 50, 0.006},
    {"Machine119", "machine119-jackpot-minor-a", 50, 0.007},
    {"Machine119", "machine119-jackpot-minor-b", 50, 0.007},
    {"Machine119", "machine119-jackpot-minor-c", 50, 0.007},
    {"Machine120", "machine120-jackpot-grand_a", 300, 0.000285, "machine120-jackpot-grand-a"},
    {"Machine120", "machine120-jackpot-grand_b", 400, 0.000143, "machine120-jackpot-grand-b"},
    {"Machine120", "machine120-jackpot-major_a", 75, 0.0034, "machine120-jackpot-major-a"},
    {"Machine120", "machine120-jackpot-major_b", 100, 0.0017, "machine120-jackpot-major-b"},
    {"Machine120", "machine120-jackpot-major_c", 150, 0.00057, "machine120-jackpot-major-c"},
    {"Machine120", "machine120-jackpot-minor_a", 15, 0.023, "machine120-jackpot-minor-a"},
    {"Machine120", "machine120-jackpot-minor_b", 20, 0.019, "machine120-jackpot-minor-b"},
    {"Machine120", "machine120-jackpot-minor_c", 40, 0.011, "machine120-jackpot-minor-c"},
    {"Machine121", "machine121-jackpot-grand", 14000, 0.001},
    {"Machine121", "machine121-jackpot-major", 1000, 0.0075},
    {"Machine122", "machine122-jackpot-grand", 50, 0.0174},
    {"Machine122", "machine122-jackpot-mega", 25, 0.0174},
    {"Machine122", "machine122-jackpot-mini", 5, 0.0521},
    {"Machine122", "machine122-jackpot-minor", 10, 0.0104},
    {"Machine123", "machine123-jackpot-grand", 500, 0.001},
    {"Machine123", "machine123-jackpot-major", 200, 0.0025},
    {"Machine125", "machine125-jackpot-grand", 200, 0.001},
    {"Machine125", "machine125-jackpot-major", 100, 0.002},
    {"Machine127", "machine127-jackpot-grand", 830, 0.0025},
    {"Machine131", "machine131-jackpot-grand", 14000, 0.001},
    {"Machine131", "machine131-jackpot-major", 1000, 0.0075},
    {"Machine132", "machine132-jackpot-grand", 75, 0.001},
    {"Machine132", "machine132-jackpot-major", 50, 0.0015},
    {"Machine132", "machine132-jackpot-mini", 15, 0.005},
    {"Machine132", "machine132-jackpot-minor", 30, 0.002},
    {"Machine133", "machine133-jackpot-grand", 1000, 0.0005},
    {"Machine133", "machine133-jackpot-major", 600, 0.0025},
    {"Machine133", "machine133-jackpot-mini", 20, 0.004},
    {"Machine133", "machine133-jackpot-minor", 100, 0.003},
    {"Machine134", "machine134-jackpot-minor-a", 50, 0.007},
    {"Machine134", "machine134-jackpot-minor-b", 50, 0.007},
    {"Machine134", "machine134-jackpot-minor-c", 50, 0.007},
    {"Machine139", "machine139-jackpot-grand_a", 300, 0.000285, "machine139-jackpot-grand-a"},
    {"Machine139", "machine139-jackpot-grand_b", 400, 0.000143, "machine139-jackpot-grand-b"},
    {"Machine139", "machine139-jackpot-major_a", 75, 0.0034, "machine139-jackpot-major-a"},
    {"Machine139", "machine139-jackpot-major_b", 100, 0.0017, "machine139-jackpot-major-b"},
    {"Machine139", "machine139-jackpot-major_c", 150, 0.00057, "machine139-jackpot-major-c"},
    {"Machine139", "machine139-jackpot-minor_a", 15, 0.023, "machine139-jackpot-minor-a"},
    {"Machine139", "machine139-jackpot-minor_b", 20, 0.019, "machine139-jackpot-minor-b"},
    {"Machine139", "machine139-jackpot-minor_c", 40, 0.011, "machine139-jackpot-minor-c"},
    {"Machine141", "machine141-jackpot-grand", 250, 0.0015},
    {"Machine141", "machine141-jackpot-major", 100, 0.006},
    {"Machine141", "machine141-jackpot-mini", 25, 0.01},
    {"Machine141", "machine141-jackpot-minor", 50, 0.006},
    {"Machine142", "machine142-jackpot-grand", 75, 0.00524},
    {"Machine142", "machine142-jackpot-major", 50, 0.0133},
    {"Machine142", "machine142-jackpot-minor", 25, 0.01656},
    {"Machine151", "machine151", 500, 0.001, "machine151-jackpot-grand"},
    {"Machine158", "machine158_jackpot_mega", 500, 0.001, "machine158-jackpot-mega"},
    {"Machine185", "machine185", 1000, 0.001, "machine185-jackpot-grand"},
    {"Machine186", "machine186_jackpot_grand", 200, 0.001, "machine186-jackpot-grand"},
    {"Machine186", "machine186_jackpot_mega", 2000, 0.0005, "machine186-jackpot-mega"},
    {"Machine196", "machine196-jackpot-grand", 80, 0.002},
    {"Machine196", "machine196-jackpot-major", 20, 0.005},
    {"Machine196", "machine196-jackpot-mega", 160, 0.001},
    {"Machine196", "machine196-jackpot-mini", 6, 0.01},
    {"Machine196", "machine196-jackpot-minor", 10, 0.01},
    {"Machine221", "machine221-jackpot-grand", 100, 0.001},
    {"Machine221", "machine221-jackpot-mega", 500, 0.001},
};

// Compares whole keys, with case: Machine043-jackpot-grand is found, machine043-jackpot-grand is
// not. Callers must expect null for a key without a row.
inline const MachineJackpot* MachineJackpot::find(std::string_view key) {
    // Goes through the rows in turn, which is cheap for a table of this size. The last argument
    // makes it compare the Key of a row rather than the row.
    const auto* found = std::ranges::find(MACHINE_JACKPOTS, key, &MachineJackpot::Key);
    // A failed search ends one past the last row, where there is nothing to read, so it is turned
    // into null.
    return found == std::end(MACHINE_JACKPOTS) ? nullptr : found;
}

}  // namespace server
