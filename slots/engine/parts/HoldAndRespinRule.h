#pragma once
#include <map>

#include "slots/engine/parts/FreeSpinsRule.h"
#include "slots/engine/parts/HoldAndRespin.h"
#include "slots/engine/parts/ValuedCoinsRule.h"
#include "slots/engine/parts/WheelRule.h"

namespace pyxa {

struct RespinsPlayed : Decision {
    int Left = 0;         // after this spin; the coins are paid when there are none
    bool HasNew = false;  // coins that joined the others
    bool IsFull = false;
    bool IsTense = false;            // from now on more is at stake, so that the music is another
    std::vector<Symbol> Added = {};  // by cell, coins that the board begins with besides those in sight
    std::vector<Symbol> Paid = {};   // if coins are: what is held on each cell, with all that they have gained
    std::vector<std::uint64_t> Together = {};  // the cells of coins that pay as one, as bits
    std::size_t FirstWin = 0;                  // of the spin, that is one of theirs
    std::optional<std::size_t> ByBoard = {};   // which one the coins have won together, by where they lie
    std::vector<Symbol> Valued = {};           // at the beginning: what is held on each cell, if it had no value before

    void members(engine::Members& m) override { m("Left", Left)("HasNew", HasNew)("IsFull", IsFull); }
};

// The cells of the board are reels of one symbol each, down the first column, then down the second one.
class HoldAndRespinRule : public Deciding<RespinsPlayed> {
public:
    HoldAndRespinRule(Rules& rules, const HoldAndRespin& options);

    static constexpr std::string_view FULL = "JACKPOT";  // as its win is called

    const SlotReelsSet& cells() const { return _boards.front().Cells; }
    const ValuedCoinsRule& coins() const { return *_coins; }
    const HoldAndRespin Options;
    const Trigger When;
    bool countsCoins() const { return When.symbols().empty(); }
    bool areCounted() const { return !_collector; }
    bool isCollector(Symbol symbol) const { return symbol->is(_collector); }
    bool isRenewing(Symbol symbol) const { return symbol->is(_renewing); }
    bool paysAtOnce(const Spin& spin, Symbol symbol) const;  // and isn't held
    double worthWhenFull() const { return Options.FullPays + _jackpot; }
    std::int64_t gatheredWhenFull() const { return _gathered; }  // by the jackpot that it wins, in coins
    // What the coins win together besides what each of them pays, such as a jackpot; or none.
    const Combo* wonByBoard(const Spin& spin) const;
    void payBoard(Spin& spin, std::string_view name, double factor);
    bool isHeld(Symbol symbol) const { return _coins->isKind(*symbol) || isWheel(symbol); }
    bool isWheel(Symbol symbol) const { return symbol->is(_wheelSymbol); }
    bool isPlayed(const Spin& spin) const { return spin.Modes.back().Part == Number; }
    bool turnsWheel(const Spin& spin) const;  // which then multiplies all coins
    std::string_view nameOf(Symbol coin) const { return coin->Title.empty() ? Name : coin->Title; }  // of its win
    std::uint64_t coinsOn(const Spin& spin) const;  // bit i: cell i of the board shows one, or of the window before it
    Symbol besideCoins(const SlotReel& reel, int stop) const;  // the nearest one there, in place of a coin that is paid
    // The spin in which the coins are paid, if nothing has collected them before.
    bool isLast(const Spin& spin) const {
        const RespinsPlayed* played = in(spin);
        return isPlayed(spin) && played && played->Left == 0;
    }

    // For parts that change what coins are worth, at the same step and after this one. It is paid at the end, and seen
    // from the next spin on, unless their show writes it on the coins before.
    Symbol held(std::size_t cell) const { return _held[cell].Coin; }  // or none
    void exchange(std::size_t cell, Symbol coin) { _held[cell].Coin = coin; }
    void becomeTense(Spin& spin) { decide(spin).IsTense = true; }
    void payTogether(Spin& spin, std::uint64_t cells) { decide(spin).Together.push_back(cells); }

    // Whether coins that land in this spin are hoped for, or stay already.
    bool isHopedFor(const Spin& spin) const { return _after ? isGathering(spin) : !_in || (*_in)(spin); }
    bool isGathering(const Spin& spin) const { return _after && spin.Modes.back().Part == _after->Number; }

    void prepare() override;
    void join(Order& order) override;
    void award(Spin&, int coins) override { _awarded = coins; }
    std::vector<std::string> cheats() const override;
    void force(std::string_view text) override;
    std::string_view bonusGame() const override { return "hold_&_respin"; }
    bool belongsTo(const Part& freeSpins) const override { return &freeSpins != _after; }

private:
    struct Held {
        Symbol Coin = nullptr;  // or the wheel's symbol; none: the cell is open
        int Stop = 0;
        bool IsNew = false;  // in this spin
    };
    struct Odds {  // "1 in 10"
        int Hits = 0, Of = 0;
    };
    struct Stops {  // of a cell's strip, as often as it has them
        WeightList Coins, Others;
    };
    struct Board {
        SlotReelsSet Cells;
        std::vector<Stops> CellStops = {};
        std::size_t Mode = 0;
    };

    // What lands there besides coins and does something, if anything does.
    Symbol special() const { return _collector ? _collector : _renewing ? _renewing : _wheelSymbol; }

    static Odds readOdds(std::string_view text);
    void readWeights(const HoldAndRespin& options);
    void checkNew() const;

    void hold(Spin& spin);
    void holdCell(Spin& spin, std::size_t cell);
    bool begins(const Spin& spin);
    bool areEnough(const Spin& spin) const;
    std::vector<std::size_t> openCells() const;
    std::vector<std::size_t> drawNew();
    std::optional<std::vector<std::size_t>> forcedNew() const;
    Symbol forcedOn(std::size_t cell) const;
    int stopAt(std::size_t cell, Symbol symbol) const;
    std::vector<std::size_t> drawTogether();
    bool lands(std::size_t cell, bool isLast);
    void drawPlaces();
    void drawHardCell();
    void drawWeights();
    void readStops(Board& board) const;
    void decideNext(Spin& spin);
    void addCoins(RespinsPlayed& played);
    void chooseBoard(const Spin& spin);
    void begin();
    bool holdNew(const Spin& spin);
    static bool isInSight(const Spin& board, Symbol symbol);
    bool arePaid(const Spin& spin) const;
    void pay(Spin& spin);
    void end(Spin& spin);

    const Trigger _unless;
    std::uint64_t _shape = 0;                // its cells
    std::map<std::size_t, WeightList> _new;  // by the number of coins held
    std::vector<Odds> _chances;              // by the cells' places
    std::vector<std::size_t> _places;        // by cell
    const Odds _lastChance, _hardChance;
    WeightList _hardColumns{{}};
    std::vector<Board> _boards;  // the usual one, and that of free spins on other reels
    std::size_t _board = 0;      // that is played
    std::vector<const SlotReel*> _onOne;
    std::vector<const WeightList*> _weights;  // by cell, in these respins; empty: the strips don't say what lands
    const Symbol _wheelSymbol, _renewing, _collector;
    ValuedCoinsRule* _coins = nullptr;
    std::optional<During> _in;  // none: everywhere
    FreeSpinsRule* _after = nullptr;
    WheelRule* _wheel = nullptr;
    double _jackpot = 0;         // what a full board wins begins at
    std::int64_t _gathered = 0;  // besides, when these respins began
    std::vector<Held> _held;     // by cell
    std::size_t _hardCell = 0;
    int _left = 0;
    bool _hasPaid = false;
    int _awarded = 0;  // coins that they begin with, if another part has won them
    // What testers want to land: on how many cells, or on which ones in each respin.
    std::string _forced;
    std::vector<std::map<std::size_t, Symbol>> _forcedCells;  // none: a coin
    std::size_t _played = 0;
};

}  // namespace pyxa
