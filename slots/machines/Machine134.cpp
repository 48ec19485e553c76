#include "slots/engine/parts/Machine.h"

// The game of Machine119 with another look. The tenth spin of every player lets them see its respins.
MACHINE(Machine134, "Caravan of Cards") {
    LIKE(Machine119);
    look({.Main = "#5a1230",
          .Accent = "#ffd070",
          .Buttons = "#1f8a7a",
          .InfoButton = "#7a3ac0",
          .BackgroundMain = "#ff9a8a",
          .FreeGameMain = "#80b0ff",
          .FreeGamePaper = "url(#dusk)",
          .Symbols = "* ink=#28081a; FG scatter; SCAT_1 prize; K letter name=A; Q letter name=K; J letter name=Q; "
                     "TEN letter name=J; NINE ten name=10",
          .Music = "machine_music_saloon",
          .FreeGameMusic = "free_spins_music_night"});
    add(WelcomeSpins{.Stops = "10: - 23 - 27 -"});
    returns(0.9200, 0xd36bf32a9ba98348);
}
