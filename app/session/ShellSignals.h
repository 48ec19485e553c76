#pragma once
#include <functional>
#include <optional>
#include <string>

#include "core/signals/Signal.h"
#include "engine/base/Enum.h"

// What the parts of the game tell each other, or ask of each other, outside the machines.
namespace pyxa {

// Where the player has arrived.
PYXA_ENUM(NavigationState, std::int32_t, Unknown, Map, World, Slot);
struct WorldNavigationMoveArgs {
    NavigationState Destination = NavigationState::Unknown;
    std::string DestinationId;  // of the world or the machine
};
struct NavigationMoveFinishedSignal : Signal<WorldNavigationMoveArgs> {};

struct OutOfCoinsSignal : Signal<> {};  // the player can't pay their bet

// Shows the store.
PYXA_ENUM(PurchaseTrigger, std::int32_t, unknown = -1, insufficient_funds = 0, manual, session_start);
struct ShowStoreData {
    std::string Origin;
    std::optional<PurchaseTrigger> Trigger;
    std::function<void()> CloseDelegate;
    std::string Shelf;  // that the player comes for; none: the casino's first one
};
struct ShowStoreSignal : Signal<ShowStoreData> {};

// Shows the dialog for a win of that size.
struct WinSignalArg {
    std::int64_t Number = 0;
    std::function<void()> CloseDelegate;
};
struct BigWinSignal : Signal<WinSignalArg> {};
struct SuperWinSignal : Signal<WinSignalArg> {};
struct MegaWinSignal : Signal<WinSignalArg> {};

struct ShowInboxSignal : Signal<> {};  // opens the player's letters, if there are any

// Keeps the player from touching anything, until it is taken back as often as it was asked for.
struct UILockingOperationArgs {
    bool IsShow = false;
    bool IsTransparent = false;
    std::string Text = {};  // what takes its time
};
struct UILockingOperationSignal : Signal<UILockingOperationArgs> {};

// The player has chosen a picture, or has left an address.
struct PostIconIndexArgs {
    std::int32_t Index = 0;
};
struct PostIconIndexSignal : Signal<PostIconIndexArgs> {};
struct PostEmailArgs {
    std::string Email;
};
struct PostEmailSignal : Signal<PostEmailArgs> {};

// Another account was linked to this player: whoever keeps something of theirs fetches it anew.
struct PlayerReplacedSignal : Signal<> {};

struct SpaceBarSignalArgs {
    bool IsDown = false;
    bool IsRepeated = false;  // it was down before
};
struct SpaceBarSignal : Signal<SpaceBarSignalArgs> {};

}  // namespace pyxa
