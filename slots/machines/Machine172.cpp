#include "slots/engine/parts/Machine.h"

// The game of Machine159 with another look, and lights for its wilds.
MACHINE(Machine172, "Sunken Dollar Bay") {
    look({.Main = "#0a3460",
          .Accent = "#ffe88a",
          .Buttons = "#e0405c",
          .InfoButton = "#1c90a8",
          .BackgroundMain = "#ffb83a",
          .Symbols = "* ink=#06233f metal=pearl gloss=.22; SEVEN3 red7; SEVEN2 violet7; SEVEN1 blue7; BAR2 bottle2; "
                     "BAR1 bottle1",
          .Music = "machine_music_sea"});
    LIKE(Machine159);
    add(ReelLights{.When = "any>=1 WILDS"});
}
