#include "slots/engine/parts/HoldAndRespinRule.h"

#include <algorithm>
#include <bit>
#include <ranges>

#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/JackpotsRule.h"

namespace pyxa {
namespace {

// Each row of a reel turns by itself, on the strip of that reel.
SlotReelsSet cellsOf(const SlotReelsSet& reels, std::string_view name) {
    SlotReelsSet cells{.Name = std::string(name)};
    for (const SlotReel& reel : reels.Reels) {
        const std::vector<Symbol> strip(reel.strip().begin(), reel.strip().end());
        for (int offset : reel.Offsets) {
            const int number = static_cast<int>(cells.Reels.size());
            cells.Reels.emplace_back(reel.Id + " cell " + std::to_string(number + 1), number, strip, reel.Weights,
                                     std::vector<int>{0}, reel.wrap(reel.DefaultReelStop + offset));
        }
    }
    return cells;
}

}  // namespace

HoldAndRespinRule::HoldAndRespinRule(Rules& rules, const HoldAndRespin& options)
    : Deciding(rules, options.Name),
      Options(options),
      When(rules, options.When),
      _unless(rules, options.Unless),
      _lastChance(readOdds(options.LastCell)),
      _hardChance(readOdds(options.HardCell)),
      _boards{{cellsOf(*rules.Tables.reels(options.Reels), Name)}},
      _wheelSymbol(options.Wheel.empty() ? nullptr : rules.Tables.symbol(options.Wheel)),
      _renewing(options.Renewing.empty() ? nullptr : rules.Tables.symbol(options.Renewing)),
      _collector(options.Collector.empty() ? nullptr : rules.Tables.symbol(options.Collector)),
      _held(cells().Reels.size()) {
    for (std::string_view text : split(options.New, ",\n")) {
        const auto [held, weights] = divide(text, ':');
        std::vector<int> list;
        for (std::string_view weight : split(weights)) list.push_back(wholeNumber(weight));
        _new.emplace(wholeNumber(trim(held)), std::move(list));
    }
    for (std::string_view chance : split(options.Chance, ",")) _chances.push_back(readOdds(chance));
    _places.resize(_held.size());
    rules.Tables.record(options.Coins, options.New, options.From, options.Count, options.FullPays);
    for (std::string_view text : {options.Chance, options.HardCell, options.HardCellIn, options.FullWins, options.Wheel,
                                  options.Renewing, options.Collector, options.LastCell, options.FreeReels}) {
        if (!text.empty()) rules.Tables.record(text);
    }
    if (!options.AreRenewed) rules.Tables.record("never renewed");
    if (options.PaysLandings) rules.Tables.record("landings pay");
    if (options.FullTimes != 1) rules.Tables.record(options.FullTimes);
    for (std::string_view cell : split(options.Shape)) _shape |= std::uint64_t{1} << (wholeNumber(cell) - 1);
    if (_shape) rules.Tables.record(options.Shape, options.ShapePays);
    if (!options.In.empty()) _in.emplace(rules, options.In);
    if (!options.HardCellIn.empty()) {
        std::vector<int> columns;
        for (std::string_view weight : split(options.HardCellIn)) columns.push_back(wholeNumber(weight));
        if (columns.size() != rules.Tables.reels("")->Reels.size())
            throw std::invalid_argument("The hard cell needs a weight for each column");
        _hardColumns = std::move(columns);
    }
    if (!options.FreeReels.empty()) {
        const std::string name = std::string(options.FreeReels) + " " + Name;  // testers have other stops there
        _boards.push_back({cellsOf(*rules.Tables.reels(options.FreeReels), name)});
    }
    if (!options.Reels.empty() && _new.empty() && _chances.empty()) readWeights(options);
}

// "1 in 10"
HoldAndRespinRule::Odds HoldAndRespinRule::readOdds(std::string_view text) {
    if (text.empty()) return {};
    const std::vector<std::string_view> words = split(text);
    if (words.size() != 3 || words[1] != "in")
        throw std::invalid_argument("'" + std::string(text) + "' is no chance such as 1 in 10");
    return {wholeNumber(words[0]), wholeNumber(words[2])};
}

void HoldAndRespinRule::readWeights(const HoldAndRespin& options) {
    _rules.Tables.record(options.Reels, options.OnOneEach);
    for (const SlotReel& cell : cells().Reels) _weights.push_back(&cell.Weights);
    for (std::string_view name : split(options.OnOneEach)) {
        const SlotReel& one = _rules.Tables.reels(name)->Reels.front();
        for (const SlotReel& cell : cells().Reels) {
            if (!std::ranges::equal(cell.strip(), one.strip()))
                throw std::invalid_argument("The strip of '" + std::string(name) + "' isn't that of the respins");
        }
        _onOne.push_back(&one);
    }
}

void HoldAndRespinRule::prepare() {
    for (Board& board : _boards) board.Mode = _rules.addMode(Name, board.Cells, false);
}

void HoldAndRespinRule::join(Order& order) {
    _coins = &_rules.part<ValuedCoinsRule>(Options.Coins);
    if (_in) _in->connect();
    if (!Options.After.empty()) _after = &_rules.part<FreeSpinsRule>(Options.After);
    if (_wheelSymbol) _wheel = &_rules.part<WheelRule>(_wheelSymbol->Name);
    for (Board& board : _boards) readStops(board);
    if (_weights.empty() && _chances.empty()) checkNew();
    if (const auto worth = _rules.worth(Options.FullWins))
        _jackpot = *worth;
    else if (!Options.FullWins.empty())
        throw std::invalid_argument("There is no jackpot '" + std::string(Options.FullWins) + "'");
    order.at<&HoldAndRespinRule::hold>(Step::Strips, *this);
    order.at<&HoldAndRespinRule::decideNext>(Step::Board, *this);
    order.at<&HoldAndRespinRule::end>(Step::Modes, *this);
}

// Where weights say what lands, testers alone need these, and get nothing special that they haven't asked for.
void HoldAndRespinRule::readStops(Board& board) const {
    for (const SlotReel& cell : board.Cells.Reels) {
        std::vector<int> coins(cell.Weights.size()), others(cell.Weights.size());
        for (std::size_t stop = 0; stop < coins.size(); stop++) {
            const SlotSymbol& symbol = *cell.strip()[stop];
            const bool isCoin = symbol.is(_coins->Coin);
            if (!isCoin && symbol.IsBonus && !_weights.empty()) continue;
            (isCoin ? coins : others)[stop] = cell.Weights[stop];
        }
        board.CellStops.push_back({std::move(coins), std::move(others)});
        if (!_chances.empty() && board.CellStops.back().Coins.sum() == 0)
            throw std::invalid_argument("No coin can land on " + cell.Id);
    }
}

void HoldAndRespinRule::checkNew() const {
    for (std::size_t held = static_cast<std::size_t>(Options.From); held < _held.size(); held++) {
        const auto found = _new.find(held);
        if (found == _new.end() || found->second.sum() == 0 || found->second.size() > _held.size() - held + 1)
            throw std::invalid_argument("How many coins join " + std::to_string(held) + " others is not told soundly");
    }
}

void HoldAndRespinRule::hold(Spin& spin) {
    if (isGathering(spin)) {
        for (std::size_t cell = 0; cell < _held.size(); cell++) {
            if (_held[cell].Coin) holdCell(spin, cell);
        }
    }
    if (!_rules.isPlaying(*this)) return;
    if (_collector) drawWeights();
    const auto forced = forcedNew();
    const std::vector<std::size_t> landing = forced ? *forced : drawNew();
    std::vector<int> stops(_held.size());
    for (std::size_t cell = 0; cell < _held.size(); cell++) {
        if (_held[cell].Coin) {
            holdCell(spin, cell);
        } else if (const Symbol symbol = forcedOn(cell)) {
            stops[cell] = stopAt(cell, symbol);
        } else if (!_weights.empty() && !forced) {
            stops[cell] = _rules.draw(*_weights[cell]);
        } else {
            const bool hasCoin = std::ranges::find(landing, cell) != landing.end();
            const Stops& places = _boards[_board].CellStops[cell];
            stops[cell] = _rules.draw(hasCoin ? places.Coins : places.Others);
        }
    }
    _played++;
    _rules.stopAt(std::move(stops));
}

void HoldAndRespinRule::holdCell(Spin& spin, std::size_t cell) {
    _rules.hold(spin, cell, _held[cell].Stop);
    spin.Reels[cell].replace(0, _held[cell].Coin);
}

std::vector<std::size_t> HoldAndRespinRule::openCells() const {
    std::vector<std::size_t> open;
    for (std::size_t cell = 0; cell < _held.size(); cell++) {
        if (!_held[cell].Coin) open.push_back(cell);
    }
    return open;
}

// The cells on which a coin lands now, and on no others.
std::vector<std::size_t> HoldAndRespinRule::drawNew() {
    if (!_weights.empty()) return {};
    if (_chances.empty()) return drawTogether();
    std::vector<std::size_t> landing = openCells();
    const bool isLast = landing.size() == 1;
    std::erase_if(landing, [=, this](std::size_t cell) { return !lands(cell, isLast); });
    return landing;
}

// The last one: the cells of each respin, then by chance.
std::vector<std::string> HoldAndRespinRule::cheats() const {
    const std::string wanted = special() ? "=" + special()->Name : "";
    return {"rnd", "no coins", "one short", "full board", "1,2,3 - 4" + wanted};
}

void HoldAndRespinRule::force(std::string_view text) {
    _forced = text;
    _forcedCells.clear();
    if (text.empty() || (text[0] != '-' && std::isdigit(static_cast<unsigned char>(text[0])) == 0)) return;
    for (std::string_view respin : split(text)) {
        auto& cells = _forcedCells.emplace_back();
        for (std::string_view word : split(respin, ",-")) {
            const auto [cell, symbol] = divide(word, '=');
            cells[static_cast<std::size_t>(engine::readInteger(cell).value_or(0) - 1)] =
                symbol.empty() ? nullptr : _rules.Tables.symbol(symbol);
        }
    }
}

std::optional<std::vector<std::size_t>> HoldAndRespinRule::forcedNew() const {
    if (!_forcedCells.empty()) {
        if (_played >= _forcedCells.size()) return {};
        const auto cells = std::views::keys(_forcedCells[_played]);
        return std::vector(cells.begin(), cells.end());
    }
    if (_forced.empty() || _forced == "rnd" || !_rules.obeysTesters()) return {};
    if (_collector && _played > 0) return {};  // only a full board ends such respins
    std::vector<std::size_t> landing = openCells();
    if (_forced == "no coins") landing.clear();
    if (_forced == "one short" && !landing.empty()) landing.pop_back();
    return landing;
}

// What testers want to land there, if not a coin.
Symbol HoldAndRespinRule::forcedOn(std::size_t cell) const {
    if (_played >= _forcedCells.size()) return nullptr;
    const auto found = _forcedCells[_played].find(cell);
    return found == _forcedCells[_played].end() ? nullptr : found->second;
}

int HoldAndRespinRule::stopAt(std::size_t cell, Symbol symbol) const {
    const auto strip = _boards[_board].Cells.Reels[cell].strip();
    const auto found = std::ranges::find_if(strip, [=](Symbol each) { return each->is(symbol); });
    return found == strip.end() ? 0 : static_cast<int>(found - strip.begin());
}

std::vector<std::size_t> HoldAndRespinRule::drawTogether() {
    std::vector<std::size_t> open = openCells();
    if (open.empty()) return open;
    const auto count = static_cast<std::size_t>(_rules.draw(_new.at(_held.size() - open.size())));
    for (std::size_t i = 0; i < count; i++)
        std::swap(open[i], open[i + _rules.Randomizer.below(static_cast<std::uint32_t>(open.size() - i))]);
    open.resize(count);
    return open;
}

bool HoldAndRespinRule::lands(std::size_t cell, bool isLast) {
    const bool isHard = _hardChance.Of > 0 && cell == _hardCell;
    const Odds& odds = isLast && _lastChance.Of > 0 ? _lastChance : isHard ? _hardChance : _chances[_places[cell]];
    return _rules.Randomizer.below(static_cast<std::uint32_t>(odds.Of)) < static_cast<std::uint32_t>(odds.Hits);
}

// Those that are open at first, in any order.
void HoldAndRespinRule::drawPlaces() {
    if (_chances.size() < 2) return;
    std::vector<std::size_t> open = openCells();
    for (std::size_t place = 0; place < open.size(); place++) {
        std::swap(open[place], open[place + _rules.Randomizer.below(static_cast<std::uint32_t>(open.size() - place))]);
        _places[open[place]] = std::min(place, _chances.size() - 1);
    }
}

// First its column, if these differ, then one of the open cells there.
void HoldAndRespinRule::drawHardCell() {
    std::vector<std::size_t> open = openCells();
    if (_hardChance.Of == 0 || open.empty()) return;
    if (_hardColumns.size() > 0) {
        const std::size_t rows = _held.size() / _hardColumns.size();
        std::vector<int> columns(_hardColumns.size());
        for (std::size_t cell : open) columns[cell / rows] = _hardColumns[cell / rows];
        const auto drawn = static_cast<std::size_t>(_rules.draw(columns));
        std::erase_if(open, [=](std::size_t cell) { return cell / rows != drawn; });
    }
    _hardCell = open[_rules.Randomizer.below(static_cast<std::uint32_t>(open.size()))];
}

void HoldAndRespinRule::drawWeights() {
    if (_weights.empty()) return;
    for (std::size_t cell = 0; cell < _weights.size(); cell++) _weights[cell] = &cells().Reels[cell].Weights;
    std::vector<std::size_t> open = openCells();
    for (const SlotReel* one : _onOne) {
        if (open.empty()) return;
        const auto drawn = open.begin() + _rules.Randomizer.below(static_cast<std::uint32_t>(open.size()));
        _weights[*drawn] = &one->Weights;
        open.erase(drawn);
    }
}

void HoldAndRespinRule::decideNext(Spin& spin) {
    if (!isPlayed(spin) && !begins(spin)) return;
    RespinsPlayed& played = decide(spin);
    played.HasNew = holdNew(spin) || isInSight(spin, _renewing);
    played.IsFull = std::ranges::all_of(_held, &Held::Coin);
    _left = !isPlayed(spin) || (played.HasNew && Options.AreRenewed) ? Options.Count : _left - 1;
    if (_collector) _left = 1;
    if (isPlayed(spin) && played.IsFull) _left = 0;
    played.Left = _left;
    if (isPlayed(spin)) return;
    if (std::popcount(coinsOn(spin)) > _coins->count(spin)) {
        for (const Held& held : _held) played.Valued.push_back(held.Coin);
    }
    if (!areEnough(spin)) addCoins(played);
    chooseBoard(spin);
    begin();
}

// The cells go on with the reels that have won them.
void HoldAndRespinRule::chooseBoard(const Spin& spin) {
    const bool areFree = _boards.size() > 1 && _rules.Tables.context(spin.mode()).Reels->Name == Options.FreeReels;
    _board = areFree ? 1 : 0;
}

void HoldAndRespinRule::begin() {
    _hasPaid = false;
    _played = 0;
    drawWeights();
    drawPlaces();
    drawHardCell();
    if (!Options.FullWins.empty()) _gathered = _rules.part<JackpotsRule>("Jackpots").gathered(Options.FullWins);
    _rules.begin(*this, _boards[_board].Mode);
}

void HoldAndRespinRule::addCoins(RespinsPlayed& played) {
    std::vector<std::size_t> open = openCells();
    played.Added.resize(_held.size());
    const int awarded = std::exchange(_awarded, 0);
    for (int held = static_cast<int>(_held.size() - open.size()); held < awarded; held++) {
        const auto cell = open.begin() + _rules.Randomizer.below(static_cast<std::uint32_t>(open.size()));
        played.Added[*cell] = _held[*cell].Coin = _coins->next(held);
        open.erase(cell);
    }
}

// A full window is too good to wait for the free spins that are left.
bool HoldAndRespinRule::begins(const Spin& spin) {
    if (_unless.in(spin)) return false;
    if (!_after) return _awarded > 0 || (areEnough(spin) && (!_in || (*_in)(spin)));
    if (!isGathering(spin)) return false;
    holdNew(spin);
    if (std::ranges::all_of(_held, &Held::Coin)) _after->endAfterThis();
    if (_after->leftAfterThis() > 0) return false;
    if (!areEnough(spin)) std::ranges::fill(_held, Held{});
    return areEnough(spin);
}

bool HoldAndRespinRule::areEnough(const Spin& spin) const {
    return countsCoins() ? std::popcount(coinsOn(spin)) >= Options.From : When.in(spin) != nullptr;
}

// Those of the window that begins it, or of the board. Coins that had no value yet get it now.
bool HoldAndRespinRule::holdNew(const Spin& spin) {
    bool hasNew = false;
    std::size_t cell = 0;
    int valued = 0;
    for (const SpunReel& reel : spin.Reels) {
        for (std::size_t row = 0; row < reel.symbols().size(); row++) {
            Held& held = _held[cell++];
            const Symbol symbol = reel.symbols()[row];
            held.IsNew = !held.Coin && isHeld(symbol);
            if (!held.IsNew) continue;
            const bool isBare = !isWheel(symbol) && !_coins->isCoin(symbol);
            held.Coin = isBare ? _coins->next(valued++) : symbol;
            held.Stop = reel.reel().shownAt(reel.stop())[row];
            hasNew = true;
        }
    }
    return hasNew;
}

bool HoldAndRespinRule::isInSight(const Spin& spin, Symbol symbol) {
    return std::ranges::any_of(spin.Reels, [&](const SpunReel& cell) { return cell.symbols()[0]->is(symbol); });
}

bool HoldAndRespinRule::turnsWheel(const Spin& spin) const {
    return isLast(spin) && isInSight(spin, _wheelSymbol);
}

std::uint64_t HoldAndRespinRule::coinsOn(const Spin& spin) const {
    std::uint64_t coins = 0;
    std::size_t cell = 0;
    for (const SpunReel& reel : spin.Reels) {
        for (Symbol symbol : reel.symbols()) coins |= std::uint64_t{_coins->isKind(*symbol)} << cell++;
    }
    return coins;
}

Symbol HoldAndRespinRule::besideCoins(const SlotReel& reel, int stop) const {
    const auto symbol = [&] { return reel.strip()[static_cast<std::size_t>(reel.wrap(stop))]; };
    while (isHeld(symbol())) stop++;
    return symbol();
}

bool HoldAndRespinRule::arePaid(const Spin& spin) const {
    if (_collector) return !isPlayed(spin) || isInSight(spin, _collector);
    if (Options.PaysLandings && isPlayed(spin) && in(spin)->HasNew) return true;
    return isLast(spin) && !_hasPaid;
}

void HoldAndRespinRule::end(Spin& spin) {
    if (!in(spin)) return;
    const bool arePaid = this->arePaid(spin);
    if (arePaid) pay(spin);
    if ((arePaid && _collector) || isLast(spin)) std::ranges::fill(_held, Held{});
    if (!isLast(spin)) return;
    _rules.end(*this);
    if (_awarded == 0) return;
    addCoins(decide(spin));  // those that were won together with others follow them
    _left = Options.Count;
    begin();
}

void HoldAndRespinRule::pay(Spin& spin) {
    RespinsPlayed& played = decide(spin);
    played.FirstWin = spin.allCombos().size();
    _hasPaid = true;
    double total = 0;
    for (const Held& held : _held) {
        Symbol coin = Options.PaysLandings && held.IsNew ? nullptr : held.Coin;
        if (coin && played.IsFull && Options.FullTimes != 1)
            coin = _coins->valued(coin, coin->factor() * Options.FullTimes);
        played.Paid.push_back(coin);
        if (coin && !isWheel(coin)) total += coin->factor();
    }
    const double times = turnsWheel(spin) ? _wheel->multiplyCoins(spin, total) : 1;
    for (Symbol& coin : played.Paid) {
        if (!coin || isWheel(coin)) continue;
        if (times != 1) coin = _coins->valued(coin, coin->factor() * times);
        spin.pay(nameOf(coin), coin->factor());
        spin.allCombos().back().IsHidden = true;  // until the coin has flown
    }
    if (played.IsFull && isPlayed(spin)) {
        if (Options.FullPays > 0) payBoard(spin, FULL, Options.FullPays);
        if (!Options.FullWins.empty()) payBoard(spin, Options.FullWins, _jackpot);
    } else if (_shape && isLast(spin) && (coinsOn(spin) & _shape) == _shape) {
        payBoard(spin, FULL, Options.ShapePays);
    }
}

void HoldAndRespinRule::payBoard(Spin& spin, std::string_view name, double factor) {
    decide(spin).ByBoard = spin.allCombos().size();
    spin.pay(name, factor);
}

bool HoldAndRespinRule::paysAtOnce(const Spin& spin, Symbol symbol) const {
    return !isHeld(symbol) && std::ranges::any_of(_rules.parts(), [&](const auto& part) {
        const auto* coins = dynamic_cast<const ValuedCoinsRule*>(part.get());
        return coins && coins->pays() && coins->isOn(spin) && coins->isCoin(symbol);
    });
}

const Combo* HoldAndRespinRule::wonByBoard(const Spin& spin) const {
    const RespinsPlayed* played = in(spin);
    return played && played->ByBoard ? &spin.allCombos()[*played->ByBoard] : nullptr;
}

}  // namespace pyxa
