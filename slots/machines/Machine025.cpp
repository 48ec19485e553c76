/*
 * Sets up a three-reel game of five lines as a table of looks, strips, pays and features. The ship
 * is made of three symbols joined in the group SHIP, so in the pays any part of it stands for
 * other symbols, while the respins and the landing effect look for WILD_CENTER alone. Letter and
 * bottle are in no pay and count only for the free spins.
 */
#include "slots/engine/parts/Machine.h"

// Five lines of seafaring. A ship that fills its reel stays while the others turn again, and a letter with a bottle
// wins free spins.
MACHINE(Machine025, "Ship in a Bottle") {
    look({.Main = "#1a5a7a",
          .Accent = "#ffe6a0",
          .Buttons = "#c8502c",
          .InfoButton = "#2a8a6a",
          .Paper = "#f2f2e0",
          .BackgroundMain = "#a0dce8",
          .FreeGameMain = "#ffc890",
          .Symbols =
              "WILD_TOP ship-top; WILD_CENTER ship-center; WILD_BOTTOM ship-bottom; K_B letter; A_B bottle; WHALE "
              "whale; HELM helm; ANCHOR color=#27466e; BUOY buoy; SHELL shell; STAR color=#d8862a",
          .Music = "machine_music_sea",
          .Tunes = ">1 >5 15"});
    oldTimer();
    symbols("WILD_TOP WILD_CENTER WILD_BOTTOM K_B* A_B* WHALE HELM ANCHOR BUOY SHELL STAR");
    group("SHIP", "WILD_TOP WILD_CENTER WILD_BOTTOM");
    // Stops count from 0, as in the presets. The ship's parts lie at 0, 1 and 2 on each strip, so
    // stop 1 shows it whole; they have to stay together and in this order.
    reels(R"(
          1 | WILD_TOP:10 WILD_CENTER:10 WILD_BOTTOM:10 STAR:268? SHELL:100 ANCHOR:80 STAR:20 K_B:30 BUOY:20 SHELL:100
              HELM:60 STAR:268? WHALE:50 SHELL:100 BUOY:90 ANCHOR:80
          1 | WILD_TOP:10 WILD_CENTER:10 WILD_BOTTOM:10 SHELL:110 STAR:268? BUOY:90 HELM:60 STAR:268? ANCHOR:80
              SHELL:100 WHALE:50 STAR:268? BUOY:90 SHELL:100 ANCHOR:70
          1 | WILD_TOP:10 WILD_CENTER:10 WILD_BOTTOM:10 BUOY:90 STAR:268? SHELL:100 WHALE:44 ANCHOR:80 STAR:20 A_B:30
              SHELL:20 BUOY:80 STAR:268? HELM:50 SHELL:100 ANCHOR:70
    )");
    lines(5, R"(
        SHIP    40   all  SHIP
        WHALE   10   all  WHALE SHIP
        HELM    6    all  HELM SHIP
        ANCHOR  2.4  all  ANCHOR SHIP
        BUOY    1.6  all  BUOY SHIP
        SHELL   0.8  all  SHELL SHIP
        STAR    0.4  all  STAR SHIP
    )");
    // The letter is only on the first strip and the bottle only on the third, once each, so two of
    // them in sight mean one of both.
    add(FreeSpins{.When = "any=2 K_B A_B on reels 1 3", .Count = "15"});
    add(HeldRespins{.Symbols = "WILD_CENTER", .Music = "respins_music"});
    add(Landings{.When = "any>=1 WILD_CENTER on line"});
    presets(
        "SHIP: 1 5 5, 2 SHIPS: 1 1 4, 3 SHIPS: 1 1 1 mega_win, FREE SPINS: 7 5 9 free_game, WHALE: 12 10 6 super_win, "
        "SHIP FREE: 7 1 9 free_game");
    tell("WILD_CENTER",
         "The ship stands for any symbol on a line. If it fills a reel, it stays there while the others turn again, as "
         "long as each spin adds another ship.");
    tell("K_B A_B", "A letter on the first reel and a bottle on the third win 15 free spins, and 15 more each time.");
    returns(0.9300, 0x55245aaca48a8431);
}
