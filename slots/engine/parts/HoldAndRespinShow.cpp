#include <bit>
#include <numeric>
#include <set>

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/dress/CellFrames.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/dress/RespinPlates.h"
#include "slots/engine/dress/RisingSound.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/kit/ReelsKit.h"
#include "slots/engine/parts/HoldAndRespinRule.h"

namespace pyxa {
namespace {

constexpr float beside = 568;             // the reels, from the middle of the screen
constexpr float respinsAnnounced = 1.5F;  // seconds
constexpr std::string_view tenseMusic = "bonus_music";
constexpr double greatCoin = 10;  // bets, from which on its own sound tells it from others

// The reels give way to a board of cells with the same picture. Coins stay in golden frames, the respins are counted,
// and at their end coin after coin flies to a plate that adds them up.
class HoldAndRespinShow : public Show {
public:
    HoldAndRespinShow(SlotGameController& game, HoldAndRespinRule& rule)
        : Show(game, rule),
          _rule(rule),
          _music(split(rule.Options.Music)),
          _cells(cellsFor(game, rule)),
          _frames(game.object(), *_cells, game.Look) {
        _counter = addRespinsCounter(game.object(), {beside, 150}, game.Look.Main, rule.Options.Count);
        if (rule.worthWhenFull() > 0) _board = addFullBoardPlate(game.object(), {beside, -8}, game.Look.Main, *_cells);
        _sum = addSumPlate(game.object(), game.Look.Main);
        addPopUp();
        game.OnSceneHurried.add<&HoldAndRespinShow::hurry>(*this);
    }

    // Between games, too, some machines tell what a full board pays at the bet.
    void refresh() override {
        if (_board && _rule.Options.TellsPrize) tellEmpty(game().bet());
    }

    Routine begin(const Spin& spin) override {
        _isHurried = false;
        for (std::size_t cell : std::exchange(_passing, {})) _frames.release(cell);
        if (_rule.isPlayed(spin) && _rule.areCounted()) _counter->write(std::max(_counter->left() - 1, 0));
        if (_board && _rule.isGathering(spin) && !_board->object().active()) tellEmpty(spin.Bet);
        _isForetold = _rule.Options.IsForetold && !_rule.isPlayed(spin) && _rule.in(spin) && _random.real() < 0.5;
        co_return;
    }

    bool holdsBack(const Spin& spin, std::size_t reel) const override {
        if (_isForetold) return reel < 2;
        const bool areHeld = _rule.isPlayed(spin) || _rule.isGathering(spin);
        return _rule.Options.LastIsAwaited && areHeld && std::ranges::count(spin.Reels, false, &SpunReel::IsHeld) == 1;
    }

    void land(const Spin& spin, SlotReelController& reel) override {
        const auto index = static_cast<std::size_t>(reel.reel().Index);
        if (!_rule.isPlayed(spin) && !_rule.isGathering(spin)) return greet(spin, reel, index);
        const Symbol landed = spin.Reels[index].symbols()[0];
        const bool isHelping = _rule.isCollector(landed) || _rule.isRenewing(landed);
        if (isHelping || _rule.isWheel(landed)) game().Landing->greet(reel, {&landed, 1});
        if (isHelping || _rule.paysAtOnce(spin, landed)) {
            _frames.light(index);
            _passing.push_back(index);
        }
        if (!_rule.isHeld(landed)) return;
        _frames.open(!_rule.isGathering(spin));
        playRising(game(), landed->factor() >= greatCoin ? "money_stack" : "symbol_lock", game().reels().column(reel));
        reel.getCurrentDisplayedSymbols().front()->view().Animator->playLanding();
        hold(index);
        _frames.flash(index);
    }

    Routine settle(const Spin& spin) override {
        const RespinsPlayed* played = _rule.in(spin);
        if (_rule.isPlayed(spin)) raiseMusic(spin);
        if (_rule.isLast(spin)) {
            _counter->write(0);
            _frames.rest();
        }
        const Combo* won = _rule.wonByBoard(spin);
        if (won || isMultiplied(spin)) {  // before anybody tells what that is
            game().Music->playTune(won ? won->Factor : _rule.Options.FullTimes, "symbol_highlight_win");
            co_await shine();
        }
        if (!_rule.isPlayed(spin) || !played || !_rule.areCounted() || played->Left <= _counter->left()) co_return;
        game().play("respins_reset");
        _counter->write(played->Left);
        co_await seconds(0.4);
    }

    // The coins are paid one by one, unless the player is in a hurry. If a wheel multiplies them, it turns first.
    Routine collect(const Spin& spin) override {
        const RespinsPlayed* played = _rule.in(spin);
        if (const Combo* won = _rule.wonByBoard(spin)) {
            co_await tellPrize(*won, spin);
        } else if (isMultiplied(spin)) {
            co_await multiply(played->Paid);
        } else if (_rule.isLast(spin) && (paysCoins(*played) || !_havePaid)) {  // or the sum is told at once
            game().play("respins_end");
            if (_rule.turnsWheel(spin)) co_await game().pause(1);  // its music would be played into this
        } else if (_rule.isLast(spin) && played->Paid.empty()) {
            co_await lose();
        }
        if (!played || !paysCoins(*played) || _rule.turnsWheel(spin)) co_return;
        if (!_rule.isPlayed(spin)) co_return co_await collectWindow(spin);
        co_await collectCoins(spin);
    }

    // The coins that begin it shine. Those that a wheel has multiplied are paid now.
    Routine play(const Spin& spin) override {
        const RespinsPlayed* played = _rule.in(spin);
        if (_rule.turnsWheel(spin)) co_return co_await collectMultiplied(spin);
        if (!played || _rule.isPlayed(spin)) co_return;
        if (!_rule.countsCoins()) {
            co_await game().showTrigger(_rule.When.in(spin), "feature_trigger");
        } else {
            game().Music->playFanfare("feature_trigger");
            const bool areOwn = _rule.coinsOn(spin) != 0;  // and not left over from the game before
            areOwn ? co_await shine() : co_await seconds(1.5);
        }
    }

    Routine enter(const Spin& spin) override {
        _opening = &spin;
        _collected = 0;
        _wonBefore = game().counted() - std::exchange(_wonByWindow, 0);
        game().Music->playFanfare("respins_begin");
        _isTense = isTense(spin);
        _fullRows = fullRows(spin);
        startMusic(_isTense ? tenseMusic : _music[_fullRows]);
        _promise->setText(promised(spin));
        co_await announce(spin);
        const RespinsPlayed& played = *_rule.in(spin);
        co_await greetNew(played.Added, "coin_value_land");
        co_await greetNew(played.Valued, "symbol_reveal_coin");
    }

    Routine leave(const Spin& spin) override {
        const std::int64_t won = game().counted() - _wonBefore;
        if (!_rule.turnsWheel(spin) && _havePaid) co_await game().PopUp->tell(won);
        finish();
    }

    void rest(const Spin& spin) override {
        if (!spin.HasNext && !_opening) breakOff();  // too few coins have been gathered
    }
    void breakOff() override {
        _wonByWindow = 0;
        _havePaid = false;
        _frames.close();
        if (_opening) return finish();
        if (_board && !_rule.Options.TellsPrize) _board->disappear();
    }

private:
    Routine announce(const Spin& opening) {
        const OnScreen popUp(_popUp->object());
        co_await _popUp->show();
        openBoard(opening);
        co_await seconds(respinsAnnounced);
        co_await _popUp->hide();
    }

    // All coins, while everything else stands back.
    Routine shine() {
        co_await game().clearWins();  // the lines have had their time
        game().reels().darkenReelsBackground();
        game().reels().forEachSymbolInCurrentDisplayed([this](ReelSymbolData& symbol) {
            SymbolAnimatorAbstract& animator = *symbol.view().Animator;
            _rule.coins().isKind(*symbol.Symbol) ? animator.play() : animator.darken();
        });
        co_await seconds(1.5);
        co_await game().clearWins();
    }

    bool isMultiplied(const Spin& spin) const {
        return _rule.isLast(spin) && _rule.in(spin)->IsFull && _rule.Options.FullTimes != 1;
    }
    // Without any, a jackpot that the respins have won besides has told everything.
    bool paysCoins(const RespinsPlayed& played) const {
        return std::ranges::any_of(played.Paid, [this](Symbol coin) { return coin && _rule.coins().isCoin(coin); });
    }
    Routine collectCoins(const Spin& spin) {
        _havePaid = true;
        std::int64_t sum = _collected;
        double bets = 0;                    // are cut to coins together, as they are paid
        std::int64_t besides = _collected;  // of which jackpots have gathered more
        _sum->write(sum);
        _sum->appear();
        std::vector<const Combo*> wins = winsOfCells(spin);
        const auto left = [&] { return static_cast<float>(std::ranges::count_if(wins, std::identity())); };
        const float all = left();
        int counted = 0;
        for (std::size_t cell : inOrder(_rule.in(spin)->Paid)) {
            if (_rule.in(spin)->Paid[cell]) _unpaid.erase(cell);
            const std::uint64_t cells = cellsWith(cell, *_rule.in(spin));
            double found = 0;
            for (std::size_t each = 0; each < wins.size(); each++) {
                if ((cells >> each & 1) == 0 || !wins[each]) continue;
                const Combo& win = *std::exchange(wins[each], nullptr);
                co_await game().tellHidden(win);
                found += win.Factor;
                besides += win.Coins;
                coinOn(each).Animator->playLanding();
            }
            if (found == 0) continue;  // or it has paid with another one
            const Tween flight = flyPrizes(game().object(), game().reels(), _sum->object(), carriesPrize, cells);
            if (!isHurried()) co_await flight;
            sum = inCoins(bets += found, spin.Bet) + besides;
            if (!_rule.areCounted()) _frames.release(cell);
            _sum->write(sum, 1 - left() / all);
            if (isHurried()) continue;
            found < greatCoin ? playRising(game(), "coin_value_collect", counted++) : void(game().play("money_stack"));
        }
        game().count(sum - std::exchange(_collected, sum));
        co_await game().pause(0.6);
        if (!_rule.isLast(spin)) _sum->disappear();
    }
    // Each coin has one of its own, which may hold more than its bets.
    std::vector<const Combo*> winsOfCells(const Spin& spin) const {
        const RespinsPlayed& played = *_rule.in(spin);
        auto win = spin.allCombos().subspan(played.FirstWin).begin();
        std::vector<const Combo*> wins;
        for (Symbol coin : played.Paid) wins.push_back(coin && _rule.coins().isCoin(coin) ? &*win++ : nullptr);
        return wins;
    }
    // Mostly that one alone.
    static std::uint64_t cellsWith(std::size_t cell, const RespinsPlayed& played) {
        for (std::uint64_t cells : played.Together) {
            if ((cells >> cell & 1) != 0) return cells;
        }
        return std::uint64_t{1} << cell;
    }
    // The wheel's factor is seen on coin after coin, and then each pays.
    Routine collectMultiplied(const Spin& spin) {
        _isHurried = false;
        const std::vector<Symbol>& coins = _rule.in(spin)->Paid;
        for (std::size_t cell : inOrder(coins)) {
            if (!coins[cell] || !_rule.coins().isCoin(coins[cell])) continue;
            write(cell, coins[cell]);
            if (isHurried()) continue;
            game().play("multiplier_up");
            co_await seconds(0.6);
        }
        co_await collectCoins(spin);
    }
    SymbolView& coinOn(std::size_t cell) const {
        return _cells->ReelControllers[cell]->getCurrentDisplayedSymbols().front()->view();
    }
    void label(std::size_t cell, Symbol coin) {
        _cells->ReelControllers[cell]->View->symbolsPool->write(coinOn(cell), *coin);
    }
    void write(std::size_t cell, Symbol coin) {
        label(cell, coin);
        coinOn(cell).Animator->playLanding();
    }
    void hurry() { _isHurried = true; }
    bool isHurried() const { return _isHurried || game().isHurried(); }

    void startMusic(std::string_view music) {
        game().Music->begin(std::string(music));
        _musics++;
    }

    bool isTense(const Spin& spin) const {
        const RespinsPlayed* played = _rule.in(spin);
        return (played && played->IsTense) ||
               (_rule.Options.TenseFrom > 0 && std::popcount(_rule.coinsOn(spin)) >= _rule.Options.TenseFrom);
    }
    std::size_t fullRows(const Spin& spin) const {  // as far as they bring other music
        const std::uint64_t coins = _rule.coinsOn(spin);
        const auto rows = static_cast<std::size_t>(game().rules().rowsInSight());
        std::size_t full = 0;
        for (std::size_t row = 0; row < rows; row++) {
            std::uint64_t cells = 0;
            for (std::size_t cell = row; cell < _cells->ReelControllers.size(); cell += rows)
                cells |= std::uint64_t{1} << cell;
            full += (coins & cells) == cells;
        }
        return std::min(full, _music.size() - 1);
    }
    void raiseMusic(const Spin& spin) {
        const std::size_t full = fullRows(spin);
        if (full > std::exchange(_fullRows, std::max(full, _fullRows))) startMusic(_music[full]);
        if (isTense(spin) && !std::exchange(_isTense, true)) startMusic(tenseMusic);
    }

    // Reels that show one symbol each are cells already.
    static Ref<SlotReelsGroupController> cellsFor(SlotGameController& game, const HoldAndRespinRule& rule) {
        const bool areCells = game.BaseReels->ReelControllers.size() == rule.cells().Reels.size();
        return areCells ? *game.BaseReels : addCells(*game.BaseReels, rule.cells());
    }

    // A coin is heard while there can still be enough of them, higher with each reel.
    void greet(const Spin& spin, SlotReelController& reel, std::size_t index) {
        if (!_rule.countsCoins() || !_rule.isHopedFor(spin)) return;
        const std::size_t rows = spin.Reels[index].symbols().size();
        std::size_t coins = (spin.Reels.size() - index - 1) * rows;
        const std::uint64_t landed = _rule.coinsOn(spin) & ((std::uint64_t{1} << (index + 1) * rows) - 1);
        coins += static_cast<std::size_t>(std::popcount(landed));
        if (landed >> index * rows == 0 || coins < static_cast<std::size_t>(_rule.Options.From)) return;
        game().Landing->greetCoins(reel, _rule.coins().Coin).setPitch(pitchOf(static_cast<int>(index)));
    }

    // What collects coins takes jackpots first, the highest before the others.
    std::vector<std::size_t> inOrder(const std::vector<Symbol>& coins) const {
        std::vector<std::size_t> cells(coins.size());
        std::iota(cells.begin(), cells.end(), 0);
        if (_rule.Options.PaysColumns) std::ranges::stable_sort(cells, {}, [](std::size_t cell) { return cell % 3; });
        const auto jackpot = [&](std::size_t cell) {
            return coins[cell] && !coins[cell]->Title.empty() ? coins[cell]->factor() : 0;
        };
        if (!_rule.areCounted()) std::ranges::stable_sort(cells, std::greater(), jackpot);
        return cells;
    }

    // Coins that the reels haven't shown, or not yet with what they are worth.
    Routine greetNew(const std::vector<Symbol>& coins, Sound sound) {
        if (std::ranges::none_of(coins, std::identity())) co_return;
        game().play(sound);
        for (std::size_t cell = 0; cell < coins.size(); cell++) {
            if (!coins[cell]) continue;
            write(cell, coins[cell]);
            _frames.flash(cell);
        }
        co_await seconds(0.8);
    }

    // With the picture that the reels show. Coins of the board before it have been paid.
    void openBoard(const Spin& spin) {
        _frames.open();
        _unpaid.clear();
        const RespinsPlayed& played = *_rule.in(spin);
        std::size_t cell = 0, held = 0;
        for (const SpunReel& reel : spin.Reels) {
            for (std::size_t row = 0; row < reel.symbols().size(); row++, cell++) {
                const Symbol valued = played.Valued.empty() ? nullptr : played.Valued[cell];
                const Symbol added = played.Added.empty() ? nullptr : played.Added[cell];
                const int stop = reel.reel().shownAt(reel.stop())[row];
                const bool isPaid = _rule.isPlayed(spin) && _rule.isHeld(reel.symbols()[row]);
                const Symbol seen = isPaid ? _rule.besideCoins(reel.reel(), stop) : reel.symbols()[row];
                const Symbol symbol = valued ? valued : added ? added : seen;
                if (_cells != game().BaseReels) show(cell, reel.reel(), symbol, stop);
                if (valued && _rule.coins().isCoin(valued)) label(cell, _rule.coins().Coin);  // told after the pop-up
                if (_board) _board->fill(cell, false);
                const bool isHeld = _rule.isHeld(symbol);
                if (isHeld && _rule.areCounted()) hold(cell);
                held += isHeld;
            }
        }
        game().showReels(*_cells);
        if (_rule.areCounted()) {
            _counter->write(held < cell ? _rule.Options.Count : 0);  // on a full board nothing turns any more
            _counter->appear();
        }
        if (_board) tellFull(spin.Bet);
    }

    void tellEmpty(std::int64_t bet) {
        for (std::size_t cell = 0; cell < _board->coins.size(); cell++) _board->fill(cell, false);
        tellFull(bet);
    }
    void tellFull(std::int64_t bet) {
        const auto& playing = game().rules().part<HoldAndRespinRule>(_rule.Name);  // which may promise more
        const std::int64_t coins = inCoins(playing.worthWhenFull(), bet) + playing.gatheredWhenFull();
        _board->prize->setText(StringUtil::getAmount(coins, 7));
        _board->appear();
    }

    // What the board as a whole has won comes before its coins, which are added to it. Jackpots have been announced by
    // their meters.
    Routine tellPrize(const Combo& won, const Spin& spin) {
        const std::int64_t coins = spin.worth(won);
        game().count(coins);
        _collected += coins;
        if (won.RuleName != HoldAndRespinRule::FULL) co_return co_await game().pause(1);
        const bool isFull = _rule.in(spin)->IsFull;
        co_await game().PopUp->tell(coins, {.Title = isFull ? "FULL BOARD" : "WINNING PATTERN",
                                            .Tune = isFull ? "jackpot_grand" : "jackpot_major"});
    }

    // All coins at once, before the board opens.
    Routine collectWindow(const Spin& spin) {
        std::int64_t sum = 0;
        const std::vector<const Combo*> wins = winsOfCells(spin);
        for (std::size_t cell : inOrder(_rule.in(spin)->Paid)) {
            if (!wins[cell]) continue;
            co_await game().tellHidden(*wins[cell]);
            sum += inCoins(wins[cell]->Factor, spin.Bet) + wins[cell]->Coins;
        }
        game().play("coin_value_collect");
        const Tween flight = flyPrizes(game().object(), game().reels(), game().winMeter());
        if (!game().isHurried()) co_await flight;
        game().count(sum);
        _wonByWindow = sum;
        _havePaid = true;
        co_await game().pause(0.6);
    }

    // The light goes out on coins that have waited in vain for what would have paid them.
    Routine lose() {
        co_await game().pause(0.6);
        game().play("multiplier_reset");
        for (std::size_t cell : std::exchange(_unpaid, {})) _frames.release(cell);
        _frames.rest();
        co_await game().pause(1);
    }

    // What a full board makes of its coins is seen on all of them.
    Routine multiply(const std::vector<Symbol>& coins) {
        game().play("jackpot_minor");  // greater ones would still sound when the coins are counted
        co_await game().PopUp->announce("EVERY PRIZE PAYS",
                                        std::to_string(static_cast<int>(_rule.Options.FullTimes)) + "X");
        for (std::size_t cell = 0; cell < coins.size(); cell++) write(cell, coins[cell]);
        co_await game().pause(0.8);
    }

    void show(std::size_t cell, const SlotReel& reel, Symbol symbol, int stop) {
        std::vector<Symbol> strip(reel.strip().begin(), reel.strip().end());
        strip[static_cast<std::size_t>(reel.wrap(stop))] = symbol;
        ReelView& view = *_cells->ReelControllers[cell]->View;
        view.modifyStrip(strip, true);
        rewrite(view);
        view.showSymbolsByStopIndex(stop);
    }
    // Coins may still say what the last respins have made of them, or what they were worth at another bet.
    static void rewrite(const ReelView& view) {
        for (const ReelSymbol& known : view.strip()) {
            if (known->hasView()) view.symbolsPool->write(known->view(), *known->Symbol);
        }
    }

    void hold(std::size_t cell) {
        _frames.hold(cell);
        _unpaid.insert(cell);
        if (_board) _board->fill(cell, true);
    }

    void finish() {
        const Spin& opening = *std::exchange(_opening, nullptr);
        _counter->disappear();
        _sum->disappear();
        if (_board) _rule.Options.TellsPrize ? tellEmpty(opening.Bet) : _board->disappear();  // free spins may follow
        _frames.close();
        _passing.clear();
        if (_cells == game().BaseReels) showAgain(opening);
        game().showReels(*game().BaseReels);
        _isTense = _havePaid = false;
        _fullRows = 0;
        for (; _musics > 0; _musics--) game().Music->end();
    }

    // Cells that are the machine's own reels may be left blank by the respins. They show again what has begun these, as
    // reels do that a board has covered.
    void showAgain(const Spin& opening) {
        for (std::size_t cell = 0; cell < opening.Reels.size(); cell++) {
            ReelView& view = *_cells->ReelControllers[cell]->View;
            view.modifyStrip(game().rules().stripOf(opening, cell, _random), true);
            rewrite(view);
            view.showSymbolsByStopIndex(opening.Reels[cell].stop());
        }
    }

    void addPopUp() {
        SceneObject& popUp = addBanner(game(), "RespinsPopUp");
        Skin::addText(popUp, "HOLD AND RESPIN", {0, 40}, {640, 90}, Skin::golden(66));
        _promise = Skin::addText(popUp, "", {0, -50}, {620, 40}, Skin::plain(28));
        _popUp = popUp.add<GameWidget>();
    }
    std::string_view promised(const Spin& opening) const {
        if (!_rule.areCounted()) return "COLLECT PAYS, BUT A FULL BOARD DOESN'T";
        if (std::popcount(_rule.coinsOn(opening)) == std::ssize(_cells->ReelControllers))
            return "EVERY CELL IS FULL ALREADY";
        if (_rule.Options.PaysLandings) return "EVERY NEW PRIZE MAKES THE OTHERS PAY";
        return _rule.Options.AreRenewed ? "EVERY NEW PRIZE BRINGS THE RESPINS BACK" : "PRIZES STAY UNTIL THE END";
    }

    const HoldAndRespinRule& _rule;
    const std::vector<std::string_view> _music;  // by full rows
    const Ref<SlotReelsGroupController> _cells;
    CellFrames _frames;
    std::vector<std::size_t> _passing;  // cells lit until the next respin for what does something there, but isn't held
    std::set<std::size_t> _unpaid;      // cells on which coins are held
    Ref<RespinsCounter> _counter;
    Ref<FullBoardPlate> _board;  // if a full one wins anything
    Ref<SumPlate> _sum;
    Ref<GameWidget> _popUp;
    Ref<Label> _promise;
    const Spin* _opening = nullptr;  // the spin that has begun the respins, while these go on
    engine::Random _random;          // for symbols that only rush past
    std::int64_t _wonBefore = 0;
    std::int64_t _wonByWindow = 0;  // by the coins that begin respins, which belongs to these
    std::int64_t _collected = 0;    // by coins, since the respins began
    bool _havePaid = false;         // any coins
    int _musics = 0;                // that have begun
    std::size_t _fullRows = 0;      // of which they tell
    bool _isTense = false;
    bool _isForetold = false;  // all reels turn longer before respins that these coins will begin
    bool _isHurried = false;   // also after a wheel, when a press skips nothing else
};

}  // namespace

Part* HoldAndRespin::make(Rules& rules) const {
    return new Shown<HoldAndRespinRule, HoldAndRespinShow>(rules, *this);
}

}  // namespace pyxa
