#pragma once
#include "app/api/records/Resources.h"

namespace server {

// All that the server knows of one player. It is kept as one document, so a game changes one row.
struct Player {
    std::int32_t number = 0;
    std::string ID;
    std::int64_t InstalledAt = 0;
    std::int64_t LastLogin = 0;
    std::int32_t SessionCount = 0;

    // What the next checksums must carry.
    std::int32_t wagerCounter = 0;
    std::int32_t formerWagerCounter = 0;  // where the last session stopped, until this one has its first game
    std::int32_t neverEndingCounter = 0;
    std::string lastWager;  // its figures and checksum
    std::string lastWagerChecksum;
    std::int64_t replies = 0;  // that were remembered so far

    std::int32_t MaxBingoBall = 0;
    engine::OrderedMap<std::string, std::int64_t> resources;
    engine::OrderedMap<std::string, std::int64_t> stats;
    std::int32_t Level = 1;
    std::int64_t XPLeft = 0;
    std::int64_t XPTotal = 0;

    void members(engine::Members& m) {
        m("Number", number)("ID", ID)("InstalledAt", InstalledAt)("LastLogin", LastLogin);
        m("SessionCount", SessionCount)("WagerCounter", wagerCounter)("FormerWagerCounter", formerWagerCounter);
        m("NeverEndingCounter", neverEndingCounter)("LastWager", lastWager)("LastWagerChecksum", lastWagerChecksum);
        m("Replies", replies)("MaxBingoBall", MaxBingoBall)("Resources", resources)("Stats", stats);
        m("Level", Level)("XPLeft", XPLeft)("XPTotal", XPTotal);
    }

    std::int64_t credits() const;
    // Adds to what the player owns; nothing falls below 0 or outgrows its limit. Returns the new amount.
    std::int64_t give(const std::string& key, std::int64_t amount);
    void give(const std::vector<Kelvra::Pyxa::Resource>& resources);
};

}  // namespace server
