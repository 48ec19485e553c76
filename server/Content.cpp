#include "server/Content.h"

#include <cmath>
#include <stdexcept>

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "server/ContentNames.h"

namespace server {
namespace {

template <class T>
void read(const std::string& name, T& record) {
    const std::string text = engine::readContent(name);
    const std::string fault = engine::fromJson(text, record, engine::JsonMissing::Keep, engine::JsonUnknown::Tell);
    if (!fault.empty()) throw std::runtime_error("Fault in " + engine::contentPath(name) + ": " + fault);
}

// The rules choose from these lists without asking whether there is anything to choose.
void check(const Content& content) {
    const std::pair<const char*, std::size_t> lists[] = {
        {"players.json: VIPTiers", content.players.VIPTiers.size()},
        {"map.json: BetLevels", content.map.BetLevels.size()},
        {"map.json: Worlds", content.map.Worlds.size()},
        {"bonuses.json: Streak", content.bonuses.Streak.size()},
        {"bonuses.json: Wheels", content.bonuses.Wheels.size()},
        {"bonuses.json: WinGifts", content.bonuses.WinGifts.size()},
        {"challenges.json: Tasks", content.challenges.Tasks.size()},
        {"challenges.json: BatchGifts", content.challenges.BatchGifts.size()},
        {"tournaments.json: Minutes", static_cast<std::size_t>(content.tournaments.Minutes)},
        {"tournaments.json: Prizes", content.tournaments.Prizes.size()},
        {"bingo.json: Cards", content.bingo.Cards.size()},
        {"mini-game.json: Levels", content.miniGame.Levels.size()},
    };
    for (auto [name, size] : lists) {
        if (size == 0) throw std::runtime_error("Nothing is given in " + engine::contentPath("server/") + name);
    }
}

}  // namespace

std::int64_t GameContent::parameter(std::string_view id, std::int64_t otherwise) const {
    const auto found = std::ranges::find(Parameters, id, &pyxa::ResourceParameter::ID);
    return found == Parameters.end() || !found->Value ? otherwise : std::stoll(*found->Value);
}

const MachineJackpotContent* JackpotContent::find(std::string_view jackpot) const {
    for (const auto& [machine, jackpots] : Machines) {
        if (const MachineJackpotContent* found = jackpots.find(jackpot)) return found;
    }
    return nullptr;
}

std::int64_t LevelContent::xpDelta(std::int32_t level) const {
    double delta = static_cast<double>(FirstXPDelta) * std::pow(Growth, level - 1);
    return static_cast<std::int64_t>(std::min(delta, static_cast<double>(LargestXPDelta)));
}

const pyxa::VipTierRecord& PlayerContent::tierOf(std::int64_t vipPoints) const {
    auto reached = std::ranges::find_if(VIPTiers.rbegin(), VIPTiers.rend(),
                                        [&](const auto& tier) { return tier.LowerBound <= vipPoints; });
    return reached == VIPTiers.rend() ? VIPTiers.front() : *reached;
}

Content Content::read() {
    Content content;
    server::read("server/game.json", content.game);
    server::read("server/players.json", content.players);
    server::read("server/map.json", content.map);
    server::read("server/jackpots.json", content.jackpots);
    server::read("server/bonuses.json", content.bonuses);
    server::read("server/store.json", content.store);
    server::read("server/challenges.json", content.challenges);
    server::read("server/tournaments.json", content.tournaments);
    server::read("server/bingo.json", content.bingo);
    server::read("server/mini-game.json", content.miniGame);
    server::read("server/offers.json", content.offers);
    check(content);
    checkNames(content);
    return content;
}

}  // namespace server
