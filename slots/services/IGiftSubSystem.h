#pragma once
#include <functional>
#include <string>

namespace pyxa {

struct ClaimGiftSignalArgs {
    std::string GiftKey;  // one of ResourcesKeys::GIFTS
    std::string TriggerId;
    std::function<void()> CloseCallback;  // always called in the end
    bool IsAtOnce = false;                // before the dialog that is open; others wait until it has gone
    std::int64_t Count = 1;               // of these gifts, one after the other
};

// Opens the gifts that the player has won, one dialog at a time.
class IGiftSubSystem {
public:
    virtual ~IGiftSubSystem() = default;
    virtual void claimGift(ClaimGiftSignalArgs args) = 0;
};

}  // namespace pyxa
