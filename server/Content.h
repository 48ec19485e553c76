#pragma once
#include "app/api/records/Resources.h"

namespace server {

struct WelcomeContent {
    std::vector<Kelvra::Pyxa::Resource> Resources;  // what a new player starts with
    std::int32_t MaxBingoBall = 0;
    std::int32_t SessionHours = 0;  // a session ends when the game was silent for so long

    void members(engine::Members& m) {
        m("Resources", Resources)("MaxBingoBall", MaxBingoBall)("SessionHours", SessionHours);
    }
};

// Each level takes so many times more bets than the one before, up to a limit, and pays a share of them back.
struct LevelContent {
    std::int64_t FirstXPDelta = 0;
    double Growth = 1;
    std::int64_t LargestXPDelta = 0;
    double CreditsShare = 0;
    std::int64_t VIPPoints = 0;

    void members(engine::Members& m) {
        m("FirstXPDelta", FirstXPDelta)("Growth", Growth)("LargestXPDelta", LargestXPDelta);
        m("CreditsShare", CreditsShare)("VIPPoints", VIPPoints);
    }

    std::int64_t XPDelta(std::int32_t level) const;  // from the level to the next
};

// What an editor of the game would set: amounts, times and tables, one file each in content/server.
struct Content {
    WelcomeContent welcome;
    LevelContent levels;

    static Content read();  // throws with the name of a faulty file
};

}  // namespace server
