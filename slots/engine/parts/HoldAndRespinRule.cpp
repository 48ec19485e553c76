#include "slots/engine/parts/HoldAndRespinRule.h"

#include <algorithm>

#include "slots/engine/math/TextTable.h"

namespace Kelvra::Pyxa::Slots {

Part* HoldAndRespin::make(Rules& rules) const {
    return new HoldAndRespinRule(rules, *this);
}

HoldAndRespinRule::HoldAndRespinRule(Rules& rules, const HoldAndRespin& options)
    : Deciding(rules, options.Name),
      _coinsName(options.Coins),
      _from(options.From),
      _count(options.Count),
      _fullPays(options.FullPays),
      _held(rules.Tables.reels("")->Reels.size()) {
    if (rules.rowsInSight() != 1)
        throw std::invalid_argument("Only reels that show one symbol can be held for respins");
    for (std::string_view text : split(options.New, ",\n")) {
        const auto [held, weights] = divide(text, ':');
        std::vector<int> list;
        for (std::string_view weight : split(weights)) list.push_back(wholeNumber(weight));
        _new.emplace(wholeNumber(trim(held)), std::move(list));
    }
    rules.Tables.record(options.Coins, options.New, options.From, options.Count, options.FullPays);
}

void HoldAndRespinRule::prepare() {
    _mode = _rules.addMode(Name, *_rules.Tables.reels(""), false);
}

void HoldAndRespinRule::join(Order& order) {
    _coins = &_rules.part<ValuedCoinsRule>(_coinsName);
    for (std::size_t held = static_cast<std::size_t>(_from); held < _held.size(); held++) {
        const auto found = _new.find(held);
        if (found == _new.end() || found->second.sum() == 0 || found->second.size() > _held.size() - held + 1)
            throw std::invalid_argument("How many coins join " + std::to_string(held) + " others is not told soundly");
    }
    order.at<&HoldAndRespinRule::hold>(Step::Strips, *this);
    order.at<&HoldAndRespinRule::decideNext>(Step::Board, *this);
}

// Coins land on as many reels as was drawn, and on no others.
void HoldAndRespinRule::hold(Spin& spin) {
    if (!_rules.isPlaying(*this)) return;
    const std::vector<std::size_t> landing = drawNew();
    std::vector<int> stops(_held.size());
    for (std::size_t reel = 0; reel < _held.size(); reel++) {
        if (const Held& held = _held[reel]; held.Coin) {
            _rules.hold(spin, reel, held.Stop);
            spin.Reels[reel].replace(0, held.Coin);
        } else {
            stops[reel] = drawStop(spin.Reels[reel].Reel(), std::ranges::find(landing, reel) != landing.end());
        }
    }
    _rules.stopAt(std::move(stops));
}

std::vector<std::size_t> HoldAndRespinRule::drawNew() {
    std::vector<std::size_t> open;
    for (std::size_t reel = 0; reel < _held.size(); reel++) {
        if (!_held[reel].Coin) open.push_back(reel);
    }
    if (open.empty()) return open;
    const auto count = static_cast<std::size_t>(_rules.draw(_new.at(_held.size() - open.size())));
    for (std::size_t i = 0; i < count; i++)
        std::swap(open[i], open[i + _rules.Randomizer.below(static_cast<std::uint32_t>(open.size() - i))]);
    open.resize(count);
    return open;
}

// One of the stops that show a coin, or of the others, as often as the reel has it.
int HoldAndRespinRule::drawStop(const SlotReel& reel, bool withCoin) {
    std::vector<int> weights(reel.Weights.size());
    for (std::size_t stop = 0; stop < weights.size(); stop++) {
        const bool isCoin = *reel.Strip()[stop] == *_coins->Coin;
        weights[stop] = isCoin == withCoin ? reel.Weights[stop] : 0;
    }
    return _rules.draw(weights);
}

void HoldAndRespinRule::decideNext(Spin& spin) {
    const bool isPlayed = spin.Modes.back().Part == Number;
    if (!isPlayed && _coins->count(spin) < _from) return;
    RespinsPlayed& played = decide(spin);
    played.HasNew = holdNew(spin);
    played.IsFull = std::ranges::all_of(_held, &Held::Coin);
    _left = played.HasNew ? _count : _left - 1;
    if (isPlayed && played.IsFull) _left = 0;
    played.Left = _left;
    if (!isPlayed) _rules.begin(*this, _mode);
    if (_left == 0) end(spin);
}

bool HoldAndRespinRule::holdNew(const Spin& spin) {
    bool hasNew = false;
    for (std::size_t reel = 0; reel < _held.size(); reel++) {
        const SpunReel& spun = spin.Reels[reel];
        if (spun.IsHeld || !_coins->isCoin(spun.Symbols()[0])) continue;
        _held[reel] = {spun.Symbols()[0], spun.Stop()};
        hasNew = true;
    }
    return hasNew;
}

void HoldAndRespinRule::end(Spin& spin) {
    for (const Held& held : _held) {
        if (held.Coin) spin.pay(Name, held.Coin->Factor());
    }
    if (_fullPays > 0 && std::ranges::all_of(_held, &Held::Coin)) spin.pay(FULL, _fullPays);
    std::ranges::fill(_held, Held{});
    _rules.end(*this);
}

}  // namespace Kelvra::Pyxa::Slots
