#include "slots/engine/parts/Machine.h"

// The game of Machine074 along the ropewalk, where men at both ends of the rope hold their reels for longer.
MACHINE(Machine177, "Ropewalk Tug") {
    LIKE(Machine074);
    look({.Main = "#2a4a6a",
          .Accent = "#ffe0a8",
          .Buttons = "#b8542a",
          .InfoButton = "#2a8a7a",
          .Paper = "#f2ead4",
          .BackgroundMain = "#c8d8e0",
          .Symbols = "WILDR tug; SLIDE knot; SWING winch; PAIL spike; SEVEN color=#b83a2c; BAR3 color=#2a4a6a; BAR2 "
                     "color=#2a4a6a; BAR1 color=#2a4a6a",
          .Music = "machine_music_sea",
          .Tunes = "5 15"});
    auto respins = added<HeldRespins>();
    respins.LaterFrom = 5;
    respins.Announced = 1.5;
    respins.Music = {};
    add(respins);
    returns(0.9270, 0x4f26c6ef677fe440);
}
