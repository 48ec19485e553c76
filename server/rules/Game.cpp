/*
 * Answers the game's questions about its settings, texts, bets, icons and time, and keeps a
 * progress document for each machine a player has used. Several handlers hand content out as it
 * stands, while others first fit it to the player's version, world or counters. A batch passes its
 * questions one by one to the call's reader and gathers the answers under their IDs. The scripted
 * wins meet in the player's state: countForScriptedWins moves the counters that getScriptedWins
 * reports. Progress is read through storedProgress and written through keepProgress, which puts
 * news together with what was stored.
 */
#include <set>

#include "app/api/records/Batch.h"
#include "core/utility/VersionComparer.h"
#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace pyxa;

ConfigResponse getConfig(Call& call) {
    const auto isOlderThan = [&](const std::string& version) {
        return VersionComparer::compare(call.variable("Version"), version) == VersionComparisonResult::FirstLower;
    };
    // At most one of the two flags is set. With an oldest version of 2.0 and a newest of 3.0, a
    // game of 1.9 must update, one of 2.5 may, and one of 3.0 hears of neither.
    const bool isTooOld = isOlderThan(call.content.game.OldestVersion);
    return accept(Config{.RequireUpdate = isTooOld,
                         .OptionalUpdate = !isTooOld && isOlderThan(call.content.game.NewestVersion),
                         .AssetURL = call.address + "/assets",
                         .AssetBundleManifest = "manifest.json",
                         .Stage = "local",
                         .ServerURL = call.address,
                         .BIURL = call.address + "/analytics"});
}

LoadingScreenResponse getLoadingScreen(Call& call) {
    return accept(LoadingScreenResponseData{call.content.game.LoadingTexts});
}

TimeResponse getTime(Call& call) {
    return accept(TimeResponseData{call.now, {{"mini_challenge", call.now}}});
}

ResourceParametersResponse getResourceParameters(Call& call) {
    const HabitState& today = call.player.habits;
    // The count of films belongs to the day that the habits name. If that day is past, the count
    // is an old one and doesn't end today's films.
    const bool areFilmsOver = today.day >= call.now / DAY && today.films >= call.content.players.Films.PerDay;
    ResourceParametersData data{true, call.content.game.Parameters};
    for (ResourceParameter& parameter : data.Items) {  // what films and ratings pay
        // std::stoll throws on text that doesn't begin with a number, so parameters with such
        // names need whole numbers in the content.
        if ((parameter.ID.starts_with("ads_credits") || parameter.ID.ends_with("_reward")) && parameter.Value)
            parameter.Value = std::to_string(inWorld(call, std::stoll(*parameter.Value)));
        if (parameter.ID == "ads_video_enabled" && areFilmsOver) parameter.Value = "false";  // it would bring nothing
    }
    return accept(std::move(data));
}

FTUEResponse getFTUE(Call& call) {
    return accept(call.content.game.FirstSpins);
}

// A new schedule begins with the numbers that it names.
ScriptedWinsResponse getScriptedWins(Call& call) {
    if (!call.content.game.ScriptedWins) return Accepted{};
    ScriptedWinsResponseData wins = *call.content.game.ScriptedWins;
    ScriptedWinsState& state = call.player.scriptedWins;
    // The counters go on as long as the ID stays the same. Other numbers under an old ID don't
    // reach players who have that schedule already.
    if (state.schedule != wins.ScheduleID) state = {wins.ScheduleID, wins.SpinCount, wins.WinCount, wins.AllSpins};
    wins.SpinCount = state.spins;
    wins.WinCount = state.wins;
    wins.AllSpins = state.allSpins;
    return accept(std::move(wins));
}

SlotsBetsResponse getSlotsBets(Call& call) {
    return accept(call.content.game.SlotsBets);
}

GameIconResponse getGameIconConfig(Call& call) {
    const auto& icons = call.content.game.GameIcons;
    if (icons.empty()) return Accepted{};
    const std::int64_t week = call.now / (7 * DAY);
    // The icons take turns by the week: of three, week 10 shows the one at 1, week 11 the one at 2
    // and week 12 the one at 0. An empty list was turned away above, as the remainder would divide
    // by zero.
    GameIconResponseData icon = icons[static_cast<std::size_t>(week) % icons.size()];
    icon.CurrentTime = call.now;
    icon.StartAt = week * 7 * DAY;
    icon.EndAt = icon.StartAt + 7 * DAY;
    return accept(std::move(icon));
}

constexpr std::size_t MOST_BATCHED = 50;

// The game asks each of its questions once. So a batch can't cost more than all answers together.
BatchResponse batch(Call& call, const BatchRequestData& request) {
    if (request.Requests.size() > MOST_BATCHED) return Refusal{0, "These are too many requests"};
    BatchResponseData data;
    std::set<std::string> asked;
    for (const BatchRequestDataItem& item : request.Requests) {
        // What counts is the part before the question mark: "a?x=1" and "a?x=2" are the same
        // question. Without a question mark the whole URL is compared.
        if (!asked.insert(item.URL.substr(0, item.URL.find('?'))).second) return Refusal{0, "A question comes twice"};
        BatchResponseDataItem& reply = data.Responses.emplace_back();
        reply.ID = item.ID;
        engine::fromJson(call.read(call, item.URL), reply.Body);
    }
    return accept(std::move(data));
}

// In bytes, of the document after the news is merged in, not of the news alone.
constexpr std::size_t LARGEST_PROGRESS = 64 * 1024;

std::string storedProgress(const Call& call, const std::string& machine) {
    auto found = call.database.run("SELECT document FROM progress WHERE player = ? AND machine = ?",
                                   {call.player.number(), machine});
    // A machine without a row yields an empty object, which the reply can carry and news can be
    // merged into.
    return found.empty() ? "{}" : found[0][0];
}

GetSlotProgressResponse getSlotProgress(Call& call) {
    return accept(engine::JsonText{storedProgress(call, call.variable("SlotID"))});
}

PostSlotProgressResponse postSlotProgress(Call& call, const PostSlotProgressRequestData& request) {
    return keepProgress(call, call.variable("SlotID"), request.text);
}

}  // namespace

void countForScriptedWins(Call& call, const WagerRequestData& wager) {
    if (!wager.ScriptedSpinsActive) return;
    ScriptedWinsState& state = call.player.scriptedWins;
    state.allSpins++;
    // Scripted spins since the last scripted win. From 4 spins and 2 wins, a scripted spin without
    // a win leads to 5 and 2, and a win then to 0 and 3. A game that is neither changes just
    // allSpins.
    state.spins = wager.ScriptedWin ? 0 : state.spins + (wager.ScriptedSpin ? 1 : 0);
    state.wins += wager.ScriptedWin ? 1 : 0;
}

BaseResponseData keepProgress(const Call& call, const std::string& machine, std::string_view news) {
    // Each check comes before the write, so a refusal leaves the stored document as it was.
    if (!isMachine(call, machine)) return Refusal{0, "There is no such machine"};
    const auto document = mergeJsonProgress(storedProgress(call, machine), news);
    if (!document) return Refusal{0, "A machine's progress is an object"};
    if (document->size() > LARGEST_PROGRESS) return Refusal{0, "The progress is too large"};
    call.database.run("INSERT OR REPLACE INTO progress (player, machine, document) VALUES (?, ?, ?)",
                      {call.player.number(), machine, *document});
    return Accepted{};
}

Rules gameRules() {
    return {{calls::getConfig, getConfig},
            {calls::getLoadingScreen, getLoadingScreen},
            {calls::getTime, getTime},
            {calls::getResourceParameters, getResourceParameters},
            {calls::batch, batch},
            {calls::getFTUE, getFTUE},
            {calls::getScriptedWins, getScriptedWins},
            {calls::getSlotsBets, getSlotsBets},
            {calls::getGameIconConfig, getGameIconConfig},
            {calls::getSlotProgress, getSlotProgress},
            {calls::postSlotProgress, postSlotProgress}};
}

}  // namespace server
