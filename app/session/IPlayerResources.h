#pragma once
#include "app/api/records/Resources.h"
#include "app/session/ReactiveDictionary.h"

namespace pyxa {

// How a change of coins or bingo balls is to be shown.
PYXA_ENUM(ChangeType, std::int32_t, Instant, Rolling, RollingSilent, FirstUpdate);

// What the player has: coins first of all. The device changes it as it plays; the server keeps the books.
class IPlayerResources {
public:
    virtual ~IPlayerResources() = default;

    virtual std::int64_t getCredits() const = 0;
    virtual void setCredits(std::int64_t value, ChangeType type) = 0;
    virtual std::int64_t changeCredits(std::int64_t delta, ChangeType type) = 0;  // returns what the player then has

    virtual std::int64_t getVIPPoints() const = 0;
    virtual void setVIPPoints(std::int64_t value) = 0;
    virtual std::int64_t changeVIPPoints(std::int64_t delta) = 0;

    virtual std::int64_t getBingoBalls() const = 0;
    virtual void setBingoBalls(std::int64_t value, ChangeType type) = 0;
    virtual std::int64_t changeBingoBalls(std::int64_t delta, ChangeType type) = 0;

    // Any resource by its key (one of ResourcesKeys), such as the gifts.
    virtual std::int64_t getResource(std::string_view key) const = 0;
    virtual void setResource(std::string_view key, std::int64_t value) = 0;
    virtual std::int64_t changeResource(std::string_view key, std::int64_t delta, ChangeType type) = 0;

    virtual const ReactiveDictionary<std::int64_t>& resources() const = 0;  // to follow them

    virtual void reset() = 0;  // the next change of each counts as its first
};

}  // namespace pyxa
