#include "slots/engine/parts/Machine.h"

// The lines, reels and pays of Machine080, but each spin draws anew how often the wild of the middle reel pays.
MACHINE(Machine137, "Moonveil Mystery") {
    LIKE(Machine080);
    symbols("WILD3X=3* WILD4X=4* WILD6X=6* WILD7X=7*");
    group("WILDS", "WILD3X WILD4X WILD5X WILD6X WILD7X WILD");
    add(DrawnSymbols{.Places = "WILD5X", .Draws = "WILD3X WILD4X WILD5X WILD6X WILD7X"});
    returns(0.9368, 0x57a8c8dc6863a7b9);
}
