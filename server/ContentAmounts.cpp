/*
 * Refuses content whose numbers can't work, and points to the place of the fault. There are two
 * passes. checkAmounts() walks the record of one file, whatever its type, and judges fields by
 * their names against the tables below: what can't be 0 or empty, which amounts belong in order,
 * how high one may be. checkSense() comes once all files are read and holds the rules that need to
 * know what a record means or what another file says. It counts on the first pass, for example
 * when it takes the first of the BetLevels without asking whether there is one.
 */
#include <numeric>

#include "server/Content.h"
#include "server/ContentChecks.h"

namespace server {
namespace {

using namespace pyxa;

// Where one of these is 0 or empty, the casino has nothing to choose from or sells nothing, or something never comes or
// never ends.
constexpr std::string_view NEEDED[] = {
    "players.VIPTiers",
    "players.MaxBingoBall",
    "players.SessionHours",
    "players.Levels.FirstXPDelta",
    "players.Levels.LargestXPDelta",
    "map.BetLevels",
    "map.Worlds",
    "map.Worlds.Machines",
    "map.Worlds.Goals.Target",
    "map.Worlds.Benefits.MaxBet",
    "map.Worlds.Benefits.HourlyBonusFrequency",
    "map.Worlds.Benefits.HourlyBonusAmount",
    "bonuses.DailyHours",
    "bonuses.StreakHours",
    "bonuses.Streak",
    "bonuses.Wheels",
    "bonuses.WinGifts",
    "store.Packages.Cost",
    "store.Packages.Resources",
    "store.Packages.Resources.Value",
    "store.Packages.SaleMultiplier",
    "store.Packages.MultiplierWheel.Slices.Value",
    "challenges.Hours",
    "challenges.Tasks",
    "challenges.Tasks.Target",
    "tournaments.Minutes",
    "tournaments.PauseMinutes",
    "tournaments.FastestPace",
    "tournaments.Prizes",
    "bingo.Hours",
    "bingo.Cards",
    "bingo.Cards.WinTemplates",
    "mini-game.Hours",
    "mini-game.Game.Target",
    "mini-game.Levels",
    "mini-game.Levels.Boxes",
    "mini-game.Levels.Delivery",
    "offers.ButtonHours",
    "offers.DealHours",
    "offers.Popups.Background",
    "offers.Popups.ActionButtons.Text",
    "offers.RewardLinks.Token",
    "offers.RewardLinks.EndAt",
};

// Two amounts that stand side by side, the lower one first. Where the second is 0, there is no end.
struct Span {
    std::string_view From, To;
    // False where the second amount must be truly higher: 500 and 500 will do for MinBet and
    // MaxBet, but not for Seed and MustHitBy.
    bool MayBeEqual = true;
};
// A pair is compared in whatever record has both names as plain numbers. The From and To of a skin
// are texts, so they aren't compared here, and a season may begin in December and end in January.
constexpr Span SPANS[] = {{"From", "To"},
                          {"MinBet", "MaxBet"},
                          {"SlowestPace", "FastestPace"},
                          {"ScriptedSpinFrom", "ScriptedSpinTo"},
                          {"StartAt", "EndAt", false},
                          {"Progress", "Target", false},
                          {"Seed", "MustHitBy", false}};

// How high an amount can be, by its own name, and why.
struct Limit {
    // The last part of the name alone, so a limit holds in whichever file and record the name
    // turns up.
    std::string_view Name;
    std::int64_t Most;
    // The usual reason suits fractions: whoever writes 10 and means ten percent is above 1 and
    // above 9 as well.
    const char* Why = "0.1 is a tenth";
};
// WinTemplates has one bit for each cell, so the highest value, 33554431, is a card with all 25
// bits set.
constexpr Limit LIMITS[] = {{"Share", 1},
                            {"Percent", 1},
                            {"StoreBonus", 9},
                            {"DailyBonus", 9},
                            {"HourlyBonus", 9},
                            {"Balls", 75, "there are no more"},
                            {"WinTemplates", (1 << 25) - 1, "a card has 25 cells"}};

// Goes through a record of any type by its members. check() judges one field and has a record walk
// its members; these come back through member() and checkPart() to check(), one step deeper. _path
// and _name follow the descent and are cut back on the way up.
class Amounts : public engine::Members {
public:
    Amounts(const ContentFile& file, std::string name) : _file(file), _name(std::move(name)) {}

    void check(engine::Field field) {
        using enum engine::Field::Kind;
        // Elements go by the name of their list, so an entry in NEEDED covers both: with
        // "map.BetLevels" the list can't be empty, and none of its bets can be 0.
        const bool isNeeded = std::ranges::count(NEEDED, _name) > 0;
        // Where there is no dot, rfind() gives npos, and adding 1 makes it 0: the whole name is
        // taken.
        const std::string own = _name.substr(_name.rfind('.') + 1);
        if (const auto amount = amountOf(field)) {
            _file.require(*amount > 0 || (*amount == 0 && !isNeeded), _path,
                          own + (isNeeded ? " must be above 0" : " can't be below 0"));
            // Tells seconds from milliseconds by their size: 1700000000 is refused, 1700000000000
            // passes. As milliseconds, 1e11 is a day in 1973, so no time of today falls below it.
            // 0 is left to the check before.
            _file.require(*amount == 0 || *amount > 1e11 || !own.ends_with("At"), _path,
                          own + " takes milliseconds: put 000 behind the seconds");
            const auto* limit = std::ranges::find(LIMITS, own, &Limit::Name);
            if (limit != std::end(LIMITS))
                _file.require(*amount <= static_cast<double>(limit->Most), _path,
                              own + " can't be above " + std::to_string(limit->Most) + ": " + limit->Why);
        } else if (field.kind() == Record) {
            // An inner record starts with no amounts, and those of the outer one come back after
            // it. Otherwise the MinBet of one record could be held against the MaxBet of another.
            const auto outer = std::exchange(_amounts, {});
            field.walk(*this);
            // Only after the walk, when both amounts of a pair are known, in whatever order the
            // members came.
            for (const Span& span : SPANS) checkSpan(span);
            _amounts = outer;
        } else if (field.kind() == List || field.kind() == Map) {
            _file.require(field.size() > 0 || !isNeeded, _path, own + " can't be empty");
            // The place gets the index or the key, so that the message finds the very element,
            // while the name stays that of the list.
            for (std::size_t i = 0; i < field.size(); i++)
                checkPart(field.kind() == Map ? field.key(i) : std::to_string(i), "", field.element(i));
        } else if (field.kind() == Text) {
            _file.require(!field.text().empty() || !isNeeded, _path, own + " can't be empty");
        } else if (field.kind() == Optional && field.hasValue()) {
            // An optional that has no value passes, even if its name is in NEEDED. So the slices
            // of a MultiplierWheel need a Value only in packages that have such a wheel.
            check(field.value());
        }
    }

protected:
    void member(std::string_view name, engine::Field field) override {
        // Noted for checkSpan(). An optional amount isn't, as its kind is Optional and not a
        // number, so it takes no part in the pairs.
        if (const auto amount = amountOf(field)) _amounts[name] = *amount;
        checkPart(name, "." + std::string(name), field);
    }

private:
    // Integers and reals are compared alike, as double, which holds integers exactly up to 2^53.
    // Fields of other kinds have no amount.
    static std::optional<double> amountOf(engine::Field field) {
        if (field.kind() == engine::Field::Kind::Real) return field.real();
        if (field.kind() == engine::Field::Kind::Integer) return static_cast<double>(field.integer());
        return std::nullopt;
    }

    // For a member, "Worlds.3" and "map.Worlds" become "Worlds.3.MinBet" and "map.Worlds.MinBet".
    // For an element of a list the name is empty, and only the path grows.
    void checkPart(std::string_view place, const std::string& name, engine::Field field) {
        const std::size_t path = _path.size(), outer = _name.size();
        (_path += path > 0 ? "." : "") += place;
        _name += name;
        check(field);
        // Cut back to the old lengths, or the next field would be looked up under the names of
        // this one and everything below it.
        _path.resize(path);
        _name.resize(outer);
    }

    void checkSpan(const Span& span) {
        const auto from = _amounts.find(span.From), to = _amounts.find(span.To);
        // A pair of which one is missing is no pair. A Seed of 500 with a MustHitBy of 0 passes
        // here too; checkGames() decides which jackpot may have no limit.
        if (from == _amounts.end() || to == _amounts.end() || to->second == 0) return;
        const bool isRight = from->second < to->second || (span.MayBeEqual && from->second == to->second);
        // The fault is shown at the second amount. At the top of a file the path is empty and
        // needs no dot.
        _file.require(
            isRight, (_path.empty() ? "" : _path + ".") + std::string(span.To),
            std::string(span.To) + (span.MayBeEqual ? " can't be below " : " must be above ") + std::string(span.From));
    }

    // Not a copy: the file must outlive this object, which checkAmounts() makes for a single
    // check.
    const ContentFile& _file;
    std::string _path;                            // "Worlds.3.MinBet"
    std::string _name;                            // "map.Worlds.MinBet"
    // The keys are views of the names that member() was given, so those must last until the pairs
    // are compared.
    std::map<std::string_view, double> _amounts;  // of the same record
};

constexpr std::ptrdiff_t MOST_TIERS = 5;  // that have a name and a gem
constexpr std::size_t MOST_TABS = 4;      // for which the store has room
constexpr std::size_t LEAST_SLICES = 3;   // or they are no wedges

// Builds the same kind of path as the walk, such as "Wheels.2", so that a rule written by hand can
// point to its element too.
void forEach(const std::string& name, const auto& list, const auto& check) {
    for (std::size_t i = 0; i < list.size(); i++) check(list[i], name + "." + std::to_string(i));
}

void checkLevels(const PlayerContent& content) {
    const ContentFile file("players");
    file.require(std::ssize(content.VIPTiers) <= MOST_TIERS, "VIPTiers",
                 "there can be " + std::to_string(MOST_TIERS) + " VIPTiers at most");
    // PlayerContent::tierOf() searches from the back and takes the first bound that is reached. In
    // another order it could stop at a lower tier than the player has earned. Equal bounds pass.
    file.require(std::ranges::is_sorted(content.VIPTiers, {}, &VipTierRecord::LowerBound), "VIPTiers",
                 "the lowest of the VIPTiers must come first");
    // Below 1 the levels would get cheaper: with 0.5, a first delta of 1000 is down to 0 at level
    // 11.
    file.require(content.Levels.Growth >= 1, "Levels.Growth", "Growth must be 1 at least");
}

// The game takes the first one for the lowest, and the last one for the highest.
void checkBets(const ContentFile& file, const std::string& path, const std::vector<std::int64_t>& bets) {
    // Looks for a neighbour that isn't higher than the one before it, so 100, 200, 200 is refused
    // as well as 200, 100. A list with fewer than two bets passes.
    file.require(std::ranges::adjacent_find(bets, std::greater_equal()) == bets.end(), path,
                 "BetLevels must grow, the lowest first");
}

// A world whose goals can't be reached would stay shut for ever, and all behind it.
void checkGoals(const Content& content, const HouseRules& house) {
    const ContentFile file("map");
    const auto& worlds = content.map.Worlds;
    std::int64_t machines = 0;
    // The first world may do without goals, as none comes before it. That is why the count starts
    // at the second.
    for (std::size_t i = 1; i < worlds.size(); i++) {
        const GlobalBenefitsData& before = worlds[i - 1].Benefits;
        // Adds up over all the worlds before this one, while the benefits are taken from the
        // nearest alone. After worlds with 4 and 6 machines, a goal may ask for 10 at most.
        machines += std::ssize(worlds[i - 1].Machines);
        const std::string path = "Worlds." + std::to_string(i) + ".Goals";
        file.require(!worlds[i].Goals.empty(), path, "Goals of " + worlds[i].ID + " can't be empty");
        forEach(path, worlds[i].Goals, [&](const AchievementData& goal, const std::string& place) {
            // For each type of goal: whether it can be reached with this content and these house
            // rules, and what to say if not. With five VIPTiers the highest vip_level that can be
            // asked for is 4.
            const std::tuple<std::string_view, bool, std::string_view> needs[] = {
                {"vip_level", goal.Target < std::ssize(content.players.VIPTiers), "players.json has fewer VIPTiers"},
                {"playing_slots", goal.Target <= machines, "there are fewer Machines before"},
                {"challenges", before.Challenges, "there are no Challenges before"},
                {"tournament_wins", before.Tournaments, "there are no Tournaments before"},
                {"progressive_jackpots", before.SiteWideProgressives, "there are no SiteWideProgressives before"},
                {"total_purchases", house.playMoney, "without --play-money this casino sells nothing"},
                {"fb_connect", house.accounts, "in a casino that runs alone there is no account to log in to"},
            };
            // Rows of other types don't matter to this goal, and a type that has no row passes
            // here.
            for (const auto& [type, isGiven, why] : needs)
                file.require(goal.Type != type || isGiven, place,
                             "nobody can reach " + goal.Type + ": " + std::string(why));
            // The goal counts itself, so 1 means that no other goal of this world has its type.
            file.require(std::ranges::count(worlds[i].Goals, goal.Type, &AchievementData::Type) == 1, place,
                         "Goals of " + worlds[i].ID + " have \"" + goal.Type + "\" twice");
        });
    }
}

void checkBetLevels(const Content& content) {
    const ContentFile file("map"), game("game");
    checkBets(file, "BetLevels", content.map.BetLevels);
    forEach("SlotsBets.SlotBets", content.game.SlotsBets.SlotBets,
            [&](const SlotBets& own, const std::string& path) { checkBets(game, path, own.BetLevels); });
    forEach("Worlds", content.map.Worlds, [&](const WorldContent& world, const std::string& path) {
        // A world with a MinBet of 0 is held to the lowest bet there is: if BetLevels begin at
        // 100, a MaxBet of 50 would leave no bet to play with.
        const std::int64_t least = std::max(world.MinBet, content.map.BetLevels.front());
        file.require(world.Benefits.MaxBet >= least, path + ".Benefits.MaxBet",
                     "MaxBet of " + world.ID + " is below its MinBet, or the lowest of BetLevels");
    });
}

void checkWheel(const ContentFile& file, const std::string& path, const auto& slices) {
    // Single slices may have a Weight of 0, but not all of them, or there would be none to draw.
    const auto canCome = [](const auto& slice) { return slice.Weight > 0; };
    file.require(slices.size() >= LEAST_SLICES && std::ranges::any_of(slices, canCome), path + ".Slices",
                 "a wheel needs " + std::to_string(LEAST_SLICES) + " Slices at least, and one with a Weight");
}

// Without it the button does nothing, or its popup never comes.
std::string_view missingFor(const DynamicPopupActionButtonData& button, const Content& content,
                            const HouseRules& house) {
    // What is returned ends the sentence "... needs ..." in checkSales(); empty means that nothing
    // is missing. An action that isn't named here passes.
    const std::string& action = button.Action;
    const auto& settings = content.game.Parameters;
    if (action == "go_to_store" && std::ranges::count(settings, "pages.game", &ResourceParameter::ID) == 0)
        return "\"pages.game\" among the Parameters of game.json; open_cashier opens the coin store";
    if (action == "fb_connect" && !house.accounts) return "accounts, which a casino that runs alone doesn't have";
    if (action == "go_to_popup" && button.DynamicPopupID.empty()) return "a DynamicPopupID";
    if (action == "mail" && button.Email.empty()) return "an Email";
    if ((action == "link" || action == "fb_group" || action == "fb_page") && button.URL.empty()) return "a URL";
    // The general check lets a 0 through here, since buttons with other actions have no use for
    // the amount.
    if (action == "collect_x_coins" && button.CoinsAmount == 0) return "a CoinsAmount";
    if (action == "collect_x_bingo_balls" && button.BingoBallsAmount == 0) return "a BingoBallsAmount";
    return "";
}

void checkSales(const Content& content, const HouseRules& house) {
    const ContentFile bonuses("bonuses"), store("store"), offers("offers");
    forEach("Wheels", content.bonuses.Wheels,
            [&](const auto& wheel, const std::string& path) { checkWheel(bonuses, path, wheel.Slices); });
    forEach("Packages", content.store.Packages, [&](const IAPPackage& package, const std::string& path) {
        if (package.MultiplierWheel) checkWheel(store, path + ".MultiplierWheel", package.MultiplierWheel->Slices);
    });
    // Counts what visibleStoreTabs() returns, not the whole list of Tabs.
    store.require(content.store.Store.visibleStoreTabs().size() <= MOST_TABS, "Store.Tabs",
                  "the store has room for " + std::to_string(MOST_TABS) + " Tabs");
    forEach("Popups", content.offers.Popups, [&](const DynamicPopupData& popup, const std::string& path) {
        // The Template must be one that find() knows, as its result is used without a question.
        const PopupTemplate& shape = *PopupTemplate::find(popup.Template);
        // More than the Template asks for is allowed; fewer would leave a part of it with nothing
        // to show.
        offers.require(
            popup.Purchasables.size() >= shape.PricePoints && popup.ActionButtons.size() >= shape.ActionButtons, path,
            popup.ID + " has fewer Purchasables or ActionButtons than its Template");
        offers.require(!popup.isOnlyLedTo() || popup.Triggers.empty(), path + ".Triggers",
                       popup.ID + " can't have Triggers: by its Template it comes only after a go_to_popup");
        forEach(path + ".ActionButtons", popup.ActionButtons, [&](const auto& button, const std::string& its) {
            const std::string_view missing = missingFor(button, content, house);
            offers.require(missing.empty(), its, button.Action + " needs " + std::string(missing));
        });
    });
    forEach("Deals", content.offers.Deals, [&](const struct Deals& deal, const std::string& path) {
        offers.require(!deal.isFree() || !deal.FreeResources.empty(), path,
                       "a deal needs a PurchasableID or FreeResources");
    });
    // all_of() is true for an empty list, so having no Deals at all must be allowed first.
    offers.require(content.offers.Deals.empty() || !std::ranges::all_of(content.offers.Deals, &pyxa::Deals::isFree),
                   "Deals", "one of the Deals must be bought, or they would give without end");
}

void checkGames(const Content& content) {
    const ContentFile challenges("challenges"), tournaments("tournaments"), jackpots("jackpots"), boxes("mini-game");
    // The list needs an entry, but an entry may be an empty text: that task of the batch then
    // brings no gift.
    challenges.require(!content.challenges.BatchGifts.empty(), "BatchGifts", "BatchGifts can't be empty");
    tournaments.require(content.tournaments.Rivals >= 2, "Rivals", "Rivals must be 2 at least");
    forEach("Shared", content.jackpots.Shared, [&](const SharedJackpotContent& jackpot, const std::string& path) {
        // The comparison with Seed is skipped where MustHitBy is 0, so this has to be caught here.
        // Only the jackpot of the daily wheel may do without a limit.
        jackpots.require(jackpot.MustHitBy > 0 || jackpot.Key == WHEEL_JACKPOT, path + ".MustHitBy",
                         "MustHitBy of " + jackpot.Key + " must be above 0, or nobody ever wins it");
    });
    forEach("Levels", content.miniGame.Levels, [&](const PickABoxContent& level, const std::string& path) {
        // A Delivery of 3, 2 and 1 brings 6 picks, enough for 6 Boxes but not for 7. The start
        // value sets the type of the sum, so it is added up in 64 bits.
        const std::int64_t picks = std::accumulate(level.Delivery.begin(), level.Delivery.end(), std::int64_t{0});
        boxes.require(picks >= std::ssize(level.Boxes), path + ".Delivery",
                      "Delivery of a level must bring a pick for each of its Boxes");
    });
}

}  // namespace

// The name of the file begins the names that are looked up, hence "players." or "map." in NEEDED.
// The path starts empty, as it counts from the top of the file.
void checkAmounts(const ContentFile& file, const std::string& name, engine::Field record) {
    Amounts(file, name).check(record);
}

// Must come after checkAmounts() has passed every file, since these checks look into several of
// them and take needed lists for granted.
void checkSense(const Content& content, const HouseRules& house) {
    checkLevels(content.players);
    checkBetLevels(content);
    checkGoals(content, house);
    checkSales(content, house);
    checkGames(content);
}

}  // namespace server
