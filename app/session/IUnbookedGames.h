#pragma once
#include <cstdint>
#include <memory>

namespace pyxa {

// The games that the player has had and the server doesn't know yet. Whatever the server says that the player has,
// these come on top:
//
//   const auto hold = _games->holdBack();
//   while (_games->isOneUnderWay()) co_await nextFrame();
//   … ask the server …
//   credits += _games->credits();
class IUnbookedGames {
public:
    virtual ~IUnbookedGames() = default;

    virtual bool hasPendingOrActiveRequests() const = 0;  // there are some

    virtual std::shared_ptr<void> holdBack() = 0;  // no further game is sent as long as somebody holds it
    virtual bool isOneUnderWay() const = 0;        // and nobody can tell yet whether the server knows it
    virtual std::int64_t credits() const = 0;      // what they have won and cost, as far as the player has seen it
    virtual std::int64_t experience() const = 0;   // what they bring
};

}  // namespace pyxa
