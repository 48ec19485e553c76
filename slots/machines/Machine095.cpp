/*
 * Describes a machine of one line with three sets of reels. FLASH is named in each row and so
 * stands for any symbol that pays, and its factor of 3 raises the win. Each row needs all three
 * reels, so a blank on the line loses even beside two flashes. The sets share symbols, pays and
 * the order of stops and differ in weights only, which is how they come to different returns.
 */
#include "slots/engine/parts/Machine.h"

// One line before the painted backdrop. A flash shows whatever the line needs, three times as bright.
MACHINE(Machine095, "Flashpowder Portraits") {
    look({.Main = "#4a2018",
          .Accent = "#ffecc8",
          .Buttons = "#4a6a7a",
          .InfoButton = "#a8702a",
          .Paper = "#f0e4cc",
          .BackgroundMain = "#d8b890",
          .Symbols = "FLASH flash; CAMERA camera; SEVEN color=#8a2a1c; TOPPER tophat color=#3a3030; FRAME portrait; "
                     "BAR3 color=#4a2018; BAR2 color=#4a2018; BAR1 color=#4a2018",
          .Music = "machine_music_classic",
          .Tunes = "10"});
    oldTimer();
    symbols("FLASH=3 CAMERA SEVEN TOPPER FRAME BAR3 BAR2 BAR1 BLANK");
    reels(R"(
          3 | BLANK:31? / BAR1:300+ FLASH:44 BAR2:160 CAMERA:80 FRAME:150 SEVEN:90 BAR3:140 TOPPER:110 BAR2:160
              BAR1:300+ FRAME:130
          3 | BLANK:31? / BAR3:140 SEVEN:81 FRAME:150 CAMERA:72 BAR2:160 FLASH:39 BAR1:300+ FRAME:130 BAR1:300+
              BAR2:160 TOPPER:99
          3 | BLANK:31? / TOPPER:85 BAR2:160 BAR1:300+ FRAME:130 BAR1:300+ FLASH:34 BAR2:160 CAMERA:62 FRAME:150
              SEVEN:70 BAR3:140
    )");
    // The ! keeps three flashes at 750 without their factors.
    lines(1, R"(
        FLASHES  750!  all  FLASH
        CAMERA   120   all  CAMERA FLASH
        SEVEN    80    all  SEVEN FLASH
        TOPPER   40    all  TOPPER FLASH
        FRAME    25    all  FRAME FLASH
        BAR3     25    all  BAR3 FLASH
        BAR2     14    all  BAR2 FLASH
        BAR1     4.1   all  BAR1 FLASH
        ANY BAR  1.4   all  BAR3 BAR2 BAR1 FLASH
    )");
    // Factors are added and not multiplied: two flashes beside CAMERA pay 120 * (3 + 3) = 720,
    // still less than the 750 for three. Multiplied, they would pay 1,080.
    symbolsAddUp();
    // Stops count from 0 with a blank ahead of each symbol. The other two sets list their symbols
    // in the same order, so these stops show TOPPER there, too.
    presets("TOPPER: 15 21 1");
    tell("FLASH",
         "Stands for any symbol on the line and triples the win. Two of them pay six times, and three as listed.");
    returns(0.9352, 0x7e43fcecf9d04456);

    forOthers(2);
    reels(R"(
          3 | BLANK:35? / BAR1:294+ FLASH:44 BAR2:160 CAMERA:80 FRAME:150 SEVEN:90 BAR3:140 TOPPER:110 BAR2:160
              BAR1:294+ FRAME:130
          3 | BLANK:35? / BAR3:140 SEVEN:81 FRAME:150 CAMERA:72 BAR2:160 FLASH:39 BAR1:294+ FRAME:130 BAR1:294+ BAR2:160
              TOPPER:99
          3 | BLANK:35? / TOPPER:85 BAR2:160 BAR1:294+ FRAME:130 BAR1:294+ FLASH:34 BAR2:160 CAMERA:62 FRAME:150
              SEVEN:70 BAR3:140
    )");
    returns(0.8764, 0xcdb87ff3a0a10e26);

    forOthers(3);
    // Only the blanks are heavier than in the second set, 54 instead of 35. The first reel grows
    // from 2037 to 2246, and all three together leave 0.742 of the wins: 0.8764 * 0.742 = 0.650.
    reels(R"(
          3 | BLANK:54? / BAR1:294+ FLASH:44 BAR2:160 CAMERA:80 FRAME:150 SEVEN:90 BAR3:140 TOPPER:110 BAR2:160
              BAR1:294+ FRAME:130
          3 | BLANK:54? / BAR3:140 SEVEN:81 FRAME:150 CAMERA:72 BAR2:160 FLASH:39 BAR1:294+ FRAME:130 BAR1:294+ BAR2:160
              TOPPER:99
          3 | BLANK:54? / TOPPER:85 BAR2:160 BAR1:294+ FRAME:130 BAR1:294+ FLASH:34 BAR2:160 CAMERA:62 FRAME:150
              SEVEN:70 BAR3:140
    )");
    returns(0.6505, 0x750786a64a872600);
}
