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
      _reels(rules.Tables.reels(options.Reels)),
      _wheelSymbol(options.Wheel.empty() ? nullptr : rules.Tables.symbol(options.Wheel)),
      _afterName(options.After),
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
    if (!options.Wheel.empty()) rules.Tables.record(options.Wheel);
    if (!options.After.empty()) rules.Tables.record(options.After);
    if (!options.In.empty()) _in.emplace(rules, options.In);
    if (options.Reels.empty()) return;
    rules.Tables.record(options.Reels, options.OnOneEach);
    for (const SlotReel& reel : _reels->Reels) _weights.push_back(&reel.Weights);
    for (std::string_view name : split(options.OnOneEach)) {
        const SlotReel& one = rules.Tables.reels(name)->Reels.front();
        for (const SlotReel& reel : _reels->Reels) {
            if (!std::ranges::equal(reel.Strip(), one.Strip()))
                throw std::invalid_argument("The strip of '" + std::string(name) + "' isn't that of the respins");
        }
        _onOne.push_back(&one);
    }
}

void HoldAndRespinRule::prepare() {
    _mode = _rules.addMode(Name, *_reels, false);
}

void HoldAndRespinRule::join(Order& order) {
    _coins = &_rules.part<ValuedCoinsRule>(_coinsName);
    if (_in) _in->connect();
    if (!_afterName.empty()) _after = &_rules.part<FreeSpinsRule>(_afterName);
    if (_wheelSymbol) _wheel = &_rules.part<WheelRule>(_wheelSymbol->Name);
    for (std::size_t held = static_cast<std::size_t>(_from); _weights.empty() && held < _held.size(); held++) {
        const auto found = _new.find(held);
        if (found == _new.end() || found->second.sum() == 0 || found->second.size() > _held.size() - held + 1)
            throw std::invalid_argument("How many coins join " + std::to_string(held) + " others is not told soundly");
    }
    order.at<&HoldAndRespinRule::hold>(Step::Strips, *this);
    order.at<&HoldAndRespinRule::decideNext>(Step::Board, *this);
}

// Coins land on as many reels as was drawn, and on no others, unless each reel turns by itself.
void HoldAndRespinRule::hold(Spin& spin) {
    if (isGathering(spin)) {
        for (std::size_t reel = 0; reel < _held.size(); reel++) {
            if (_held[reel].Coin) holdReel(spin, reel);
        }
    }
    if (!_rules.isPlaying(*this)) return;
    const std::vector<std::size_t> landing = _weights.empty() ? drawNew() : std::vector<std::size_t>{};
    std::vector<int> stops(_held.size());
    for (std::size_t reel = 0; reel < _held.size(); reel++) {
        if (_held[reel].Coin) {
            holdReel(spin, reel);
        } else if (!_weights.empty()) {
            stops[reel] = _rules.draw(*_weights[reel]);
        } else {
            stops[reel] = drawStop(spin.Reels[reel].Reel(), std::ranges::find(landing, reel) != landing.end());
        }
    }
    _rules.stopAt(std::move(stops));
}

void HoldAndRespinRule::holdReel(Spin& spin, std::size_t reel) {
    _rules.hold(spin, reel, _held[reel].Stop);
    spin.Reels[reel].replace(0, _held[reel].Coin);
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

void HoldAndRespinRule::drawWeights() {
    std::vector<std::size_t> open;
    for (std::size_t reel = 0; reel < _weights.size(); reel++) {
        _weights[reel] = &_reels->Reels[reel].Weights;
        if (!_held[reel].Coin) open.push_back(reel);
    }
    for (const SlotReel* one : _onOne) {
        if (open.empty()) return;
        const auto drawn = open.begin() + _rules.Randomizer.below(static_cast<std::uint32_t>(open.size()));
        _weights[*drawn] = &one->Weights;
        open.erase(drawn);
    }
}

void HoldAndRespinRule::decideNext(Spin& spin) {
    const bool isPlayed = spin.Modes.back().Part == Number;
    if (!isPlayed && !begins(spin)) return;
    RespinsPlayed& played = decide(spin);
    played.HasNew = holdNew(spin);
    played.IsFull = std::ranges::all_of(_held, &Held::Coin);
    _left = played.HasNew || !isPlayed ? _count : _left - 1;
    if (isPlayed && played.IsFull) _left = 0;
    played.Left = _left;
    if (!isPlayed) {
        drawWeights();
        _rules.begin(*this, _mode);
    }
    if (_left == 0) end(spin);
}

// A full window is too good to wait for the free spins that are left.
bool HoldAndRespinRule::begins(const Spin& spin) {
    const bool areEnough = _coins->count(spin) >= _from;
    if (!_after) return areEnough && (!_in || (*_in)(spin));
    if (!isGathering(spin)) return false;
    holdNew(spin);
    if (std::ranges::all_of(_held, &Held::Coin)) _after->endAfterThis();
    if (_after->leftAfterThis() > 0) return false;
    if (!areEnough) std::ranges::fill(_held, Held{});
    return areEnough;
}

bool HoldAndRespinRule::holdNew(const Spin& spin) {
    bool hasNew = false;
    for (std::size_t reel = 0; reel < _held.size(); reel++) {
        const SpunReel& spun = spin.Reels[reel];
        if (spun.IsHeld || !isHeld(spun.Symbols()[0])) continue;
        _held[reel] = {spun.Symbols()[0], spun.Stop()};
        hasNew = true;
    }
    return hasNew;
}

void HoldAndRespinRule::end(Spin& spin) {
    const auto isWheel = [this](const Held& held) { return held.Coin && !_coins->isCoin(held.Coin); };
    if (std::ranges::any_of(_held, isWheel)) {
        _wheel->multiplyBets(spin, _coins->total(spin));
    } else {
        for (const Held& held : _held) {
            if (held.Coin) spin.pay(Name, held.Coin->Factor());
        }
    }
    if (_fullPays > 0 && std::ranges::all_of(_held, &Held::Coin)) spin.pay(FULL, _fullPays);
    std::ranges::fill(_held, Held{});
    _rules.end(*this);
}

}  // namespace Kelvra::Pyxa::Slots
