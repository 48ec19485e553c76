#pragma once
#include "slots/engine/parts/ActiveReels.h"
#include "slots/engine/parts/AtAverageBet.h"
#include "slots/engine/parts/BetSign.h"
#include "slots/engine/parts/Choice.h"
#include "slots/engine/parts/CountedPays.h"
#include "slots/engine/parts/CountedSymbols.h"
#include "slots/engine/parts/DrawnReels.h"
#include "slots/engine/parts/DrawnSymbols.h"
#include "slots/engine/parts/DrumOffers.h"
#include "slots/engine/parts/FreeSpins.h"
#include "slots/engine/parts/Gifts.h"
#include "slots/engine/parts/Greeting.h"
#include "slots/engine/parts/HeldReels.h"
#include "slots/engine/parts/HeldRespins.h"
#include "slots/engine/parts/HeldWilds.h"
#include "slots/engine/parts/HoldAndRespin.h"
#include "slots/engine/parts/Jackpots.h"
#include "slots/engine/parts/Landings.h"
#include "slots/engine/parts/ListedStops.h"
#include "slots/engine/parts/Meter.h"
#include "slots/engine/parts/MoneyStacks.h"
#include "slots/engine/parts/NearMisses.h"
#include "slots/engine/parts/NudgedStacks.h"
#include "slots/engine/parts/Nudges.h"
#include "slots/engine/parts/PaidNudges.h"
#include "slots/engine/parts/PickBoard.h"
#include "slots/engine/parts/PrizeDrums.h"
#include "slots/engine/parts/PrizeRow.h"
#include "slots/engine/parts/ReelGrounds.h"
#include "slots/engine/parts/ReelLights.h"
#include "slots/engine/parts/ReelPrizes.h"
#include "slots/engine/parts/Respin.h"
#include "slots/engine/parts/RevealedWilds.h"
#include "slots/engine/parts/SideReel.h"
#include "slots/engine/parts/SpreadingWilds.h"
#include "slots/engine/parts/Suspense.h"
#include "slots/engine/parts/Tips.h"
#include "slots/engine/parts/Twins.h"
#include "slots/engine/parts/ValuedCoins.h"
#include "slots/engine/parts/WelcomeSpins.h"
#include "slots/engine/parts/Wheel.h"
#include "slots/engine/parts/WildFactors.h"
#include "slots/engine/rules/Machine.h"

// All that a machine's file includes. Its name is the machine's, and the build finds it by itself:
//
//     // Five lines of sevens and bars. The one wild, which only the middle reel has, opens a board of three picks.
//     MACHINE(Machine174, "Ribbon Row Sevens") {
//         symbols("WILD SEVEN BAR BLANK");
//         …
//     }
#define MACHINE(Id, Title)                                                                       \
    static_assert(std::string_view(__FILE__).ends_with(#Id ".cpp"), "MACHINE names its file");   \
    struct Id final : pyxa::Machine {                                                            \
        Id() : Machine(Where::current()) {}                                                      \
        void describe() override;                                                                \
    };                                                                                           \
    extern const pyxa::MachineEntry entryOf##Id;                                                 \
    const pyxa::MachineEntry entryOf##Id{#Id, Title, []() -> pyxa::Machine* { return new Id; }}; \
    void Id::describe()

// The same game as another machine's, with what differs.
#define LIKE(Id)                                 \
    extern const pyxa::MachineEntry entryOf##Id; \
    like(entryOf##Id)

using namespace pyxa;  // machines are written in the words of the engine
