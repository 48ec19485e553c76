#pragma once
#include "app/api/records/Resources.h"
#include "app/session/ReactiveDictionary.h"

namespace Kelvra::Pyxa {

// How a change of coins or bingo balls is to be shown.
PYXA_ENUM(ChangeType, std::int32_t, Instant, Rolling, RollingSilent, FirstUpdate);

// What the player has: coins first of all. The device changes it as it plays; the server keeps the books.
class IPlayerResources {
public:
    virtual ~IPlayerResources() = default;

    virtual std::int64_t GetCredits() const = 0;
    virtual void SetCredits(std::int64_t value, ChangeType type) = 0;
    virtual std::int64_t ChangeCredits(std::int64_t delta, ChangeType type) = 0;  // returns what the player then has

    virtual std::int64_t GetVIPPoints() const = 0;
    virtual void SetVIPPoints(std::int64_t value) = 0;
    virtual std::int64_t ChangeVIPPoints(std::int64_t delta) = 0;

    virtual std::int64_t GetBingoBalls() const = 0;
    virtual void SetBingoBalls(std::int64_t value, ChangeType type) = 0;
    virtual std::int64_t ChangeBingoBalls(std::int64_t delta, ChangeType type) = 0;

    // Any resource by its key (one of ResourcesKeys), such as the gifts.
    virtual std::int64_t GetResource(std::string_view key) const = 0;
    virtual void SetResource(std::string_view key, std::int64_t value) = 0;
    virtual std::int64_t ChangeResource(std::string_view key, std::int64_t delta, ChangeType type) = 0;

    virtual const ReactiveDictionary<std::int64_t>& Resources() const = 0;  // to follow them

    virtual void Reset() = 0;  // the next change of each counts as its first
};

}  // namespace Kelvra::Pyxa
