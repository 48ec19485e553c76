#include "server/Content.h"

#include <chrono>
#include <cmath>
#include <numeric>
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

constexpr std::ptrdiff_t MOST_TIERS = 5;  // that have a name and a gem
constexpr std::int32_t BINGO_BALLS = 75;

// The game takes the first one for the lowest, and the last one for the highest.
bool areInOrder(const std::vector<std::int64_t>& bets) {
    return bets.empty() || (bets.front() > 0 && std::ranges::adjacent_find(bets, std::greater_equal()) == bets.end());
}

// Amounts that contradict each other, or by which something would never end or never come.
void checkAmounts(const Content& content) {
    std::vector<std::pair<std::string, bool>> rules = {
        {"players.json: VIPTiers: there can be " + std::to_string(MOST_TIERS) + " at most",
         std::ssize(content.players.VIPTiers) <= MOST_TIERS},
        {"players.json: Levels: Growth must be 1 at least", content.players.Levels.Growth >= 1},
        {"map.json: BetLevels must be above 0, the lowest first", areInOrder(content.map.BetLevels)},
        {"offers.json: one of the Deals must be bought, or they would give without end",
         content.offers.Deals.empty() || !std::ranges::all_of(content.offers.Deals, &pyxa::Deals::isFree)},
    };
    for (const auto& own : content.game.SlotsBets.SlotBets) {
        rules.emplace_back("game.json: BetLevels of " + own.SlotID + " must be above 0, the lowest first",
                           areInOrder(own.BetLevels));
    }
    for (const auto& world : content.map.Worlds) {
        rules.emplace_back("map.json: MaxBet of " + world.ID + " is below the lowest of BetLevels",
                           world.Benefits.MaxBet >= content.map.BetLevels.front());
        for (const auto& goal : world.Goals) {
            rules.emplace_back("map.json: Goals of " + world.ID + " ask for more VIPTiers than players.json has",
                               goal.Type != "vip_level" || goal.Target < std::ssize(content.players.VIPTiers));
            rules.emplace_back("map.json: Goals of " + world.ID + " have \"" + goal.Type + "\" twice",
                               std::ranges::count(world.Goals, goal.Type, &pyxa::AchievementData::Type) == 1);
        }
    }
    for (const auto& jackpot : content.jackpots.Shared) {
        rules.emplace_back("jackpots.json: MustHitBy of " + jackpot.Key + " must be above its Seed",
                           jackpot.MustHitBy == 0 || jackpot.MustHitBy > jackpot.Seed);
    }
    for (const auto& card : content.bingo.Cards) {
        rules.emplace_back("bingo.json: Balls of " + card.Name + ": there are " + std::to_string(BINGO_BALLS),
                           card.Balls >= 0 && card.Balls <= BINGO_BALLS);
    }
    for (const auto& level : content.miniGame.Levels) {
        const std::int64_t picks = std::accumulate(level.Delivery.begin(), level.Delivery.end(), std::int64_t{0});
        rules.emplace_back("mini-game.json: Delivery of a level must bring a pick for each of its Boxes",
                           picks >= std::ssize(level.Boxes));
    }
    for (const auto& popup : content.offers.Popups) {
        const auto* shape = pyxa::PopupTemplate::find(popup.Template);  // none: names are looked at later
        rules.emplace_back("offers.json: " + popup.ID + " has fewer Purchasables or ActionButtons than its Template",
                           !shape || (popup.Purchasables.size() >= shape->PricePoints &&
                                      popup.ActionButtons.size() >= shape->ActionButtons));
        rules.emplace_back(
            "offers.json: each of the ActionButtons of " + popup.ID + " must have a Text",
            std::ranges::none_of(popup.ActionButtons, &std::string::empty, &pyxa::DynamicPopupActionButtonData::Text));
    }
    for (const auto& [rule, isKept] : rules) {
        if (!isKept) throw std::runtime_error("Fault in " + engine::contentPath("server/") + rule);
    }
}

// Without these the casino would have nothing to choose from, give something without end, or never open a world.
void check(const Content& content) {
    std::vector<std::pair<std::string, std::int64_t>> needed = {
        {"players.json: VIPTiers", std::ssize(content.players.VIPTiers)},
        {"players.json: MaxBingoBall", content.players.MaxBingoBall},
        {"players.json: SessionHours", content.players.SessionHours},
        {"players.json: Levels: FirstXPDelta", content.players.Levels.FirstXPDelta},
        {"players.json: Levels: LargestXPDelta", content.players.Levels.LargestXPDelta},
        {"map.json: BetLevels", std::ssize(content.map.BetLevels)},
        {"map.json: Worlds", std::ssize(content.map.Worlds)},
        {"bonuses.json: DailyHours", content.bonuses.DailyHours},
        {"bonuses.json: StreakHours", content.bonuses.StreakHours},
        {"bonuses.json: Streak", std::ssize(content.bonuses.Streak)},
        {"bonuses.json: Wheels", std::ssize(content.bonuses.Wheels)},
        {"bonuses.json: WinGifts", std::ssize(content.bonuses.WinGifts)},
        {"challenges.json: Hours", content.challenges.Hours},
        {"challenges.json: Tasks", std::ssize(content.challenges.Tasks)},
        {"challenges.json: BatchGifts", std::ssize(content.challenges.BatchGifts)},
        {"tournaments.json: Minutes", content.tournaments.Minutes},
        {"tournaments.json: PauseMinutes", content.tournaments.PauseMinutes},
        {"tournaments.json: Rivals, two at least", content.tournaments.Rivals - 1},
        {"tournaments.json: Prizes", std::ssize(content.tournaments.Prizes)},
        {"bingo.json: Hours", content.bingo.Hours},
        {"bingo.json: Cards", std::ssize(content.bingo.Cards)},
        {"mini-game.json: Hours", content.miniGame.Hours},
        {"mini-game.json: Game: Target", content.miniGame.Game.Target},
        {"mini-game.json: Levels", std::ssize(content.miniGame.Levels)},
        {"offers.json: ButtonHours", content.offers.ButtonHours},
        {"offers.json: DealHours", content.offers.DealHours},
    };
    const auto needWheel = [&](const std::string& name, const auto& slices) {
        std::int64_t weights = 0;
        for (const auto& slice : slices) weights += slice.Weight;
        needed.emplace_back(name + ": Slices", weights);
        needed.emplace_back(name + ": Slices, three at least", std::ssize(slices) - 2);  // or they are no wedges
    };
    for (const auto& world : content.map.Worlds) {
        const bool isOpenAtFirst = &world == &content.map.Worlds.front();
        if (!isOpenAtFirst) needed.emplace_back("map.json: Goals of " + world.ID, std::ssize(world.Goals));
        needed.emplace_back("map.json: Machines of " + world.ID, std::ssize(world.Machines));
        needed.emplace_back("map.json: MaxBet of " + world.ID, world.Benefits.MaxBet);
        needed.emplace_back("map.json: HourlyBonusFrequency of " + world.ID, world.Benefits.HourlyBonusFrequency);
        needed.emplace_back("map.json: HourlyBonusAmount of " + world.ID, world.Benefits.HourlyBonusAmount);
    }
    for (const auto& wheel : content.bonuses.Wheels) needWheel("bonuses.json: " + wheel.KeyName, wheel.Slices);
    for (const auto& package : content.store.Packages) {
        needed.emplace_back("store.json: Cost of " + package.KeyName, package.Cost);
        needed.emplace_back("store.json: Resources of " + package.KeyName, std::ssize(package.Resources));
        if (package.MultiplierWheel) needWheel("store.json: " + package.KeyName, package.MultiplierWheel->Slices);
    }
    for (const auto& task : content.challenges.Tasks)
        needed.emplace_back("challenges.json: Target of " + task.Type, task.Target.empty() ? 0 : task.Target.front());
    for (const auto& card : content.bingo.Cards)
        needed.emplace_back("bingo.json: WinTemplates of " + card.Name, std::ssize(card.WinTemplates));
    for (const auto& level : content.miniGame.Levels) {
        needed.emplace_back("mini-game.json: Boxes of a level", std::ssize(level.Boxes));
        needed.emplace_back("mini-game.json: Delivery of a level", std::ssize(level.Delivery));
    }
    for (const auto& deal : content.offers.Deals)
        needed.emplace_back("offers.json: a deal", std::ssize(deal.PurchasableID) + std::ssize(deal.FreeResources));
    for (const auto& link : content.offers.RewardLinks)
        needed.emplace_back("offers.json: Token of a link", std::ssize(link.Token));
    for (const auto& [name, amount] : needed) {
        if (amount <= 0) throw std::runtime_error("Something is missing in " + engine::contentPath("server/") + name);
    }
}

// What the game promises for coming, an account, films and ratings is what the casino gives.
void promise(const PlayerContent& players, std::vector<pyxa::ResourceParameter>& parameters) {
    const std::pair<const char*, std::int64_t> promises[] = {
        {"starting_credits.credits", sum(players.Welcome, pyxa::ResourcesKeys::CREDITS)},
        {"account_reward", sum(players.FacebookReward, pyxa::ResourcesKeys::CREDITS)},
        {"ads_credits", players.Films.Coins},
        {"ads_credits_dp", players.Films.Coins},
        {"custom_rate_me.basic_reward", players.Ratings.Coins},
        {"custom_rate_me.premium_reward", players.Ratings.Coins},
    };
    for (const auto& [id, coins] : promises) {
        std::erase_if(parameters, [id](const pyxa::ResourceParameter& parameter) { return parameter.ID == id; });
        parameters.push_back({id, std::to_string(coins)});
    }
}

}  // namespace

std::int64_t GameContent::parameter(std::string_view id, std::int64_t otherwise) const {
    const auto found = std::ranges::find(Parameters, id, &pyxa::ResourceParameter::ID);
    return found == Parameters.end() || !found->Value ? otherwise : std::stoll(*found->Value);
}

// A season may go beyond the end of the year.
std::string GameContent::skinAt(std::int64_t time) const {
    const std::chrono::sys_time<std::chrono::milliseconds> now{std::chrono::milliseconds(time)};
    const std::chrono::year_month_day date{std::chrono::floor<std::chrono::days>(now)};
    char today[8];
    std::snprintf(today, sizeof today, "%02u-%02u", static_cast<unsigned>(date.month()),
                  static_cast<unsigned>(date.day()));
    const auto isWorn = [&](const SkinContent& skin) {
        const bool hasBegun = skin.From <= today, isLeft = today <= skin.To;
        return skin.From <= skin.To ? hasBegun && isLeft : hasBegun || isLeft;
    };
    const auto skin = std::ranges::find_if(Skins, isWorn);
    return skin == Skins.end() ? "" : skin->Name;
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

Content Content::read(const std::string& dataFolder) {
    Content content;
    content.dataFolder = dataFolder;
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
    checkAmounts(content);
    checkNames(content);
    promise(content.players, content.game.Parameters);
    return content;
}

}  // namespace server
