#pragma once
#include "app/api/records/EncryptedRequest.h"
#include "app/api/records/Resources.h"
#include "engine/base/Json.h"

namespace pyxa {

// A jackpot of one machine that a game has played for.
struct WagerScalingProgressive {
    std::string ID;
    bool Reset = false;        // it was won, and starts anew
    std::int64_t Claimed = 0;  // what the game has paid out of it

    void members(engine::Members& m) { m("ID", ID)("Reset", Reset)("Claimed", Claimed); }
};

// One finished game as the server books it: the bet, the win and all that the game counts toward.
struct WagerRequestData : EncryptedRequestData {
    std::string GameKey;
    std::string TournamentID;
    std::string ActiveMCType;  // kind of the mini challenge that runs
    std::int64_t Bet = 0;
    std::int64_t Surcharge = 0;  // paid besides the bet, for a game whose feature was bought
    std::int64_t Prize = 0;
    std::int64_t GiftBet = 0;  // the average of the bets that have gathered a gift, if the game brought one
    std::int64_t XP = 0;
    bool TrackPlayXSlotsAchievement = false;  // the player's first game on this machine
    bool MiniGameEligible = false;
    bool ScriptedWin = false;
    bool ScriptedSpin = false;
    bool ScriptedSpinsActive = false;
    std::vector<std::string> Collectables;  // "big_win", "gift_win", "mini_game", or a machine's own tokens
    std::vector<WagerScalingProgressive> ScalingProgressives;
    std::vector<std::string> ProgressiveKeys;              // jackpots that the game feeds
    WagerScalingProgressive slotResultScalingProgressive;  // always sent, never filled
    engine::JsonText Progress;                             // what the machine keeps, changed by this game
    std::string ProgressOf;                                // another machine, if they share it

    const std::string& progressKey() const { return ProgressOf.empty() ? GameKey : ProgressOf; }
    std::int64_t cost() const { return Bet + Surcharge; }
    std::string inputHash() const override {
        const std::string surcharge = Surcharge > 0 ? " " + std::to_string(Surcharge) : "";
        return std::to_string(Bet) + " " + std::to_string(Prize) + surcharge;
    }

    void members(engine::Members& m) {
        EncryptedRequestData::members(m);
        m("GameKey", GameKey)("TournamentID", TournamentID)("ActiveMCType", ActiveMCType);
        m("Bet", Bet)("Surcharge", Surcharge)("Prize", Prize)("GiftBet", GiftBet)("XP", XP);
        m("TrackPlayXSlotsAchievement", TrackPlayXSlotsAchievement);
        m("MiniGameEligible", MiniGameEligible)("ScriptedWin", ScriptedWin)("ScriptedSpin", ScriptedSpin);
        m("ScriptedSpinsActive", ScriptedSpinsActive)("Collectables", Collectables);
        m("ScalingProgressives", ScalingProgressives)("ProgressiveKeys", ProgressiveKeys);
        m("slotResultScalingProgressive", slotResultScalingProgressive)("Progress", Progress);
        m("ProgressOf", ProgressOf);
    }
};

struct LevelUpResource {
    std::int32_t Level = 0;
    std::vector<Resource> RewardResources;

    void members(engine::Members& m) { m("Level", Level)("RewardResources", RewardResources); }
};

struct LevelUpData {
    std::int64_t XPDelta = 0;  // from the new level to the next
    std::vector<LevelUpResource> Levels;

    void members(engine::Members& m) { m("XPDelta", XPDelta)("Levels", Levels); }
};

struct WagerResponseData {
    std::int64_t MCProgress = 0;  // of the mini challenge
    std::int64_t MiniGameProgress = 0;
    std::vector<Resource> Resources;  // "xp_left", "xp_total", and a gift that the win brought
    std::optional<LevelUpData> LevelUp;

    void members(engine::Members& m) {
        m("MCProgress", MCProgress)("MiniGameProgress", MiniGameProgress);
        m("Resources", Resources)("LevelUp", LevelUp);
    }
};

struct WagerResponse : Response<WagerResponseData> {
    std::int64_t Value = 0;  // the true balance, when the bet is refused as abuse

    void members(engine::Members& m) {
        Response::members(m);
        m("Value", Value);
    }
};

namespace calls {
inline constexpr ServerCall<WagerResponse, WagerRequestData> postWager{
    {.Name = "postWager", .Method = "POST", .Retries = 5}};
}  // namespace calls

}  // namespace pyxa
