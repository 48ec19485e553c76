/*
 * Moves one player's progress between a document and the rules that play it. One Rules object
 * serves a whole range of bets, so the state it holds belongs to the present bet alone. Turning to
 * another bet therefore writes that state back first and then restores the other's. Questions
 * about locked or gathered bets store the present state before they look, and a restored document
 * drops the present rules.
 */
#include "slots/engine/rules/BetLevels.h"

#include <algorithm>
#include <utility>

namespace pyxa {

Rules& BetLevels::rulesOf(std::int64_t bet) {
    if (_levels.empty()) {
        auto lowest = std::make_unique<Rules>(_machine, 0, _variant);
        for (std::int64_t level : lowest->levels()) _levels[level];
        _levels[0] = std::move(lowest);
    }
    // The highest level not above the bet: with levels 0, 1000 and 5000, a bet of 3000 plays by
    // the rules of 1000. The entry at 0 makes sure that there is one.
    auto& [from, rules] = *std::prev(_levels.upper_bound(std::max<std::int64_t>(bet, 0)));
    if (!rules) rules = std::make_unique<Rules>(_machine, from, _variant);
    return *rules;
}

Rules& BetLevels::at(std::int64_t bet) {
    if (_current && bet == _bet) return *_current;
    store();
    _bet = bet;
    _current = &rulesOf(bet);
    const engine::JsonText* kept = _progress.PerBet.find(std::to_string(bet));
    _current->restore(_progress.General.text, false);
    _current->restore(kept ? kept->text : "", true);
    return *_current;
}

std::optional<std::int64_t> BetLevels::lockedBet() {
    store();
    const std::int64_t present = _bet;
    std::vector<std::int64_t> bets;
    // Copied first, because at() stores as it goes and may add to the map that is being walked.
    for (const auto& [bet, kept] : _progress.PerBet) bets.push_back(std::stoll(bet));
    const auto locked = std::ranges::find_if(bets, [this](std::int64_t bet) { return at(bet).isBetLocked(); });
    at(present);
    return locked == bets.end() ? std::nullopt : std::optional(*locked);
}

std::optional<std::int64_t> BetLevels::gatheredBet() {
    store();
    return hasGathered(_progress.LastBet) ? std::optional(_progress.LastBet) : std::nullopt;
}

bool BetLevels::hasGathered(std::int64_t bet) const {
    const engine::JsonText* kept = _progress.PerBet.find(std::to_string(bet));
    if (!kept) return false;
    Rules machine(_machine, bet, _variant);
    // A fresh machine's own text is the measure, since it may keep something before anything was
    // won.
    machine.restore("", true);
    const std::string fresh = machine.kept(true);
    machine.restore(kept->text, true);
    return machine.kept(true) != fresh;
}

void BetLevels::store() {
    if (!_current) return;
    _progress.General.text = _current->kept(false);
    const std::string perBet = _current->kept(true);
    if (perBet != "{}") _progress.PerBet[std::to_string(_bet)].text = perBet;
}

std::string BetLevels::progress() {
    store();
    return _progress.General.text == "{}" && _progress.PerBet.empty() ? "" : engine::toJson(_progress);
}

void BetLevels::restore(const std::string& progress) {
    // Still there after reading, it shows that the document held no LastBet, which 0 couldn't tell
    // from none played yet.
    constexpr std::int64_t untold = -1;
    _progress = {.LastBet = untold};
    const std::string error = engine::fromJson(progress, _progress, engine::JsonMissing::Keep);
    _current = nullptr;
    if (!error.empty()) throw std::invalid_argument("A machine's progress can't be read: " + error);
    if (_progress.LastBet != untold) return;
    // Older documents don't tell it. Whoever never chose a bet has only seen it rise.
    _progress.LastBet = 0;
    for (const auto& [bet, kept] : _progress.PerBet) {
        const std::int64_t played = std::stoll(bet);
        if (played > _progress.LastBet && hasGathered(played)) _progress.LastBet = played;
    }
}

bool BetLevels::setVariant(int variant) {
    // A variant with the same tables as the usual ones counts as none, and everything stays as it
    // was.
    const std::uint64_t usual = Rules(_machine, _bet).Tables.checksum();
    if (variant > 0 && Rules(_machine, _bet, variant).Tables.checksum() == usual) return false;
    store();
    _variant = variant;
    _current = nullptr;
    _former.push_back(std::exchange(_levels, {}));  // the reels and the last game still show them
    return true;
}

}  // namespace pyxa
