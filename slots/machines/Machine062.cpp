/*
 * Gives the rules of Machine005 another look. LIKE takes them over, and the lines after it change
 * single parts, add a few and supply texts that suit the new symbols.
 */
#include "slots/engine/parts/Machine.h"

// The game of Machine005 with chests on a canal.
MACHINE(Machine062, "Lockkeeper's Chests") {
    look({.Main = "#1c5a4a",
          .Accent = "#ffd98a",
          .Buttons = "#c83a48",
          .InfoButton = "#2a62b0",
          .BackgroundMain = "#ffe2b0",
          .FreeGameMain = "#b0c8ff",
          .Symbols = "* ink=#10281f; WX2 wildx name=2X; WX3 wildx name=3X; WX5 wildx name=5X; WX10 wildx name=10X; "
                     "WX100 wildx name=100X; RS1 prize; BN scatter",
          .Music = "machine_music_sea"});
    LIKE(Machine005);
    // auto makes a copy, so the new music takes effect only when add hands the part back; the same
    // goes for the board below. Both have to come after LIKE, which brings in the parts that are
    // changed here.
    auto respins = added<HoldAndRespin>();
    respins.Music = "respins_music free_spins_music gold_free_spins_music";
    add(respins);
    auto board = added<PickBoard>();
    board.Cover = "chest";
    add(board);
    add(WelcomeSpins{.Stops = "12: 59 61 62"});
    add(Greeting{.Symbols = "*", .IsBeforeMusic = true});
    add(Tips{.Says = "THREE CHESTS START RESPINS, AND THEN THEY PAY"});
    // These texts spell out counts and prizes that come from Machine005, so they need checking
    // whenever its rules change.
    tell("W WX2 WX3 WX5 WX10 WX100",
         "Stand for any symbol on a line but windlasses and chests. Some multiply the win, by up to 100.");
    tell("RS1",
         "Three or more chests are held, and the other cells spin again: three times, and three times anew after each "
         "new chest. Each row that fills lifts all chests by one lock: 1X, 2X, 3X, 4X, 5X, then the four jackpots. At "
         "the end all of them pay, and nine pay 500 times your bet besides.");
    tell("BN",
         "Three windlasses, wherever they lie, open a board of chests. The prize that you find three times is yours.");
    returns(0.8582, 0x22d0c66f3b829943);
}
