/*
 * Fetches what the opened worlds have unlocked, stores it in the shared GlobalBenefitsData and
 * signals what changed. sync asks once and reports the outcome to its caller; if that fails, it
 * leaves syncLater running, which goes on until there is an answer. Both end in setGlobalBenefits,
 * which stores the new data before it raises a signal for each change and a last one for the
 * whole. Apart from this, convert turns the server's names of benefits into types and titles
 * through a fixed table.
 */
#include "game/progress/BenefitsSubsystem.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/api/records/Progression.h"
#include "core/commands/CmdErrorCodes.h"
#include "core/logging/LogMan.h"

namespace pyxa {
namespace {

struct Benefit {
    std::string_view name;
    BenefitType type;
    std::string_view title;
};

// Names are matched exactly as they stand here, and their order matters to the check below.
// BingoGame has no entry, so convert never yields it; it occurs only in the signals.
constexpr Benefit BENEFITS[] = {
    {"challenges", BenefitType::Challenges, "Challenges"},
    {"suitcase", BenefitType::Suitcase, "Suitcase"},
    {"daily_bonus_wheel", BenefitType::BiggerDailyBonus, "Bigger daily bonus"},
    {"hourly_bonus_amount", BenefitType::BiggerHourlyBonus, "Bigger hourly bonus"},
    {"hourly_bonus_frequency", BenefitType::MoreHourlyBonuses, "More hourly bonuses"},
    {"max_bet", BenefitType::HigherMaxBets, "Higher max bets"},
    {"promotions", BenefitType::Promotions, "Promotions"},
    {"favorites", BenefitType::Favorites, "Favorites"},
    {"site_wide_progressive", BenefitType::SiteWideProgressive, "Progressive"},
    {"slot_progressive", BenefitType::ProgressiveSlots, "Progressive slots"},
    {"tournaments", BenefitType::Tournaments, "Tournaments"},
    {"special_slot", BenefitType::SpecialSlot, "Special slot"},
    {"more_games", BenefitType::MoreGames, "More Games"},
    {"more_bingo_balls", BenefitType::MoreBingoBalls, "More Bingo Balls"},
    {"minor_gift", BenefitType::MinorGift, "Minor Gift"},
    {"major_gift", BenefitType::MajorGift, "Major Gift"},
    {"grand_gift", BenefitType::GrandGift, "Grand Gift"},
    {"huge_gift", BenefitType::HugeGift, "Huge Gift"},
    {"neb", BenefitType::NeverEndingBonus, "Never Ending Bonus"},
    {"cashback", BenefitType::Cashback, "Cashback"},
};
// Stops the build unless both lists have the same names in the same order. A new benefit therefore
// has to be entered in both, at the same place.
static_assert(std::ranges::equal(BENEFITS, WORLD_BENEFITS, {}, &Benefit::name));

}  // namespace

std::vector<BenefitItemModel> BenefitItemModel::convert(const std::vector<std::string>& names) {
    std::vector<BenefitItemModel> benefits;
    for (const std::string& name : names) {
        const auto found = std::ranges::find(BENEFITS, name, &Benefit::name);
        // An unknown name is logged and skipped, so the result can be shorter than the input; the
        // rest keep their order, and a repeated name gives a repeated item.
        if (found == std::end(BENEFITS)) {
            LogMan::getClassLogger<BenefitsSubsystem>().w("Cannot parse {0}", {name});
        } else {
            benefits.push_back({found->type, std::string(found->title)});
        }
    }
    return benefits;
}

std::shared_ptr<Operation<>> BenefitsSubsystem::sync() {
    const auto reply = _api->ask(calls::getBenefits);
    co_await reply;
    if (reply->isError()) {
        const std::string message = "Error with get benefits. Use data from previous world. Error " + reply->error();
        LogMan::getClassLogger<BenefitsSubsystem>().e("{0}", {message});
        if (_analytics) {
            _analytics->postErrorEvent({.ErrorType = EventErrorType::GameError,
                                        .ErrorCode = CmdErrorCodes::GET_BENEFITS_ERROR,
                                        .ErrorTitle = message});
        }
        // The later attempts outlive this operation, which fails at once. If sync fails again
        // while they are running, no second routine is started beside them.
        if (!_later.isRunning()) _later = start(syncLater());
        co_return Failure{reply->error()};
    }
    // The data is in place and the signals are raised before the caller learns of the success. A
    // reply without data stores default values over the old ones.
    setGlobalBenefits(reply->result().Data.value_or(GlobalBenefitsData()));
    co_return Success{};
}

Routine BenefitsSubsystem::syncLater() {
    // Declared outside the lambda, because each attempt assigns its reply here and the last one is
    // read after the wait.
    Reply<GlobalBenefitsData> reply;
    co_await untilAnswered([&] { return reply = _api->ask(calls::getBenefits); });
    setGlobalBenefits(reply->result().Data.value_or(GlobalBenefitsData()));
}

// Favourites are read anew whenever they are open, and bets whenever anything has come.
void BenefitsSubsystem::setGlobalBenefits(const GlobalBenefitsData& benefits) {
    using enum BenefitType;
    // The new data is stored first, so a listener that reads GlobalBenefitsData during a signal
    // already sees it. The old values remain only for the comparison. On the first call these are
    // whatever the shared object held before.
    const GlobalBenefitsData old = std::exchange(*_benefits, benefits);
    // The member is a template parameter so that fields of different types can be compared by the
    // same code. Any difference counts, also a benefit that became smaller or was closed, so
    // listeners have to read the new value.
    const auto changed = [&](auto GlobalBenefitsData::* member, BenefitType type) {
        if (old.*member != benefits.*member) _benefitReceivedSignal->dispatch({type});
    };
    changed(&GlobalBenefitsData::BingoGame, BingoGame);
    changed(&GlobalBenefitsData::Tournaments, Tournaments);
    changed(&GlobalBenefitsData::Challenges, Challenges);
    changed(&GlobalBenefitsData::SiteWideProgressives, SiteWideProgressive);
    changed(&GlobalBenefitsData::SlotProgressives, ProgressiveSlots);
    if (benefits.Favorites) _benefitReceivedSignal->dispatch({Favorites});
    changed(&GlobalBenefitsData::NeverEndingBonus, NeverEndingBonus);
    changed(&GlobalBenefitsData::HourlyBonusFrequency, MoreHourlyBonuses);
    changed(&GlobalBenefitsData::HourlyBonusAmount, BiggerHourlyBonus);
    changed(&GlobalBenefitsData::MaxBet, HigherMaxBets);
    changed(&GlobalBenefitsData::DailyBonusWheel, BiggerDailyBonus);
    changed(&GlobalBenefitsData::HourlyBonusBingoBallsAmount, MoreBingoBalls);
    // Raised last and even if nothing differs, so whoever waits for an answer hears of each one,
    // after the single features have been told.
    _featureSettingsUpdateSignal->dispatch();
}

}  // namespace pyxa
