#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "app/session/LoginDestinationModel.h"

namespace pyxa {

// What a link asks for: "pyxaslots://open?slot=Machine001&reward_link=TOKEN".
struct DeepLinkContainer {
    std::string Type;          // of the campaign
    std::string RewardToken;   // good for one gift
    std::string Source, Link;  // how the player came by it
    std::string SlotID, WorldID;
    std::string ShortUrl;  // whose server knows what the link asks for

    static DeepLinkContainer of(std::string_view url);

    std::optional<LinkDestination> destination() const;  // a machine comes before a world

private:
    void read(std::string_view pairs);
};

}  // namespace pyxa
