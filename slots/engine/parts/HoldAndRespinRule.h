#pragma once
#include <map>

#include "slots/engine/parts/FreeSpinsRule.h"
#include "slots/engine/parts/HoldAndRespin.h"
#include "slots/engine/parts/ValuedCoinsRule.h"
#include "slots/engine/parts/WheelRule.h"

namespace Kelvra::Pyxa::Slots {

struct RespinsPlayed : Decision {
    int Left = 0;         // after this spin
    bool HasNew = false;  // coins that joined the others
    bool IsFull = false;

    void members(engine::Members& m) override { m("Left", Left)("HasNew", HasNew)("IsFull", IsFull); }
};

class HoldAndRespinRule : public Deciding<RespinsPlayed> {
public:
    HoldAndRespinRule(Rules& rules, const HoldAndRespin& options);

    static constexpr std::string_view FULL = "JACKPOT";  // as its win is called

    const ValuedCoinsRule& coins() const { return *_coins; }
    bool isHeld(Symbol symbol) const { return _coins->isCoin(symbol) || (_wheelSymbol && *symbol == *_wheelSymbol); }

    // Whether coins that land in this spin are hoped for, or stay already.
    bool isHopedFor(const Spin& spin) const { return _after ? isGathering(spin) : spin.isBaseGame(); }
    bool isGathering(const Spin& spin) const { return _after && spin.Modes.back().Part == _after->Number; }

    void prepare() override;
    void join(Order& order) override;
    std::string_view bonusGame() const override { return "hold_&_respin"; }
    void show(SlotGameController& game) override;

private:
    struct Held {
        Symbol Coin = nullptr;  // or the wheel's symbol; none: the reel is open
        int Stop = 0;
    };

    void hold(Spin& spin);
    void holdReel(Spin& spin, std::size_t reel);
    bool begins(const Spin& spin);
    std::vector<std::size_t> drawNew();
    int drawStop(const SlotReel& reel, bool withCoin);
    void drawWeights();
    void decideNext(Spin& spin);
    bool holdNew(const Spin& spin);
    void end(Spin& spin);

    const std::string_view _coinsName;
    const int _from, _count;
    const double _fullPays;
    std::map<std::size_t, WeightList> _new;  // by the number of coins held
    const SlotReelsSet* const _reels;        // for the respins
    std::vector<const SlotReel*> _onOne;
    std::vector<const WeightList*> _weights;  // by reel, in these respins; empty: coins join by their number
    const Symbol _wheelSymbol;
    const ValuedCoinsRule* _coins = nullptr;
    std::optional<During> _in;  // none: everywhere
    const std::string_view _afterName;
    FreeSpinsRule* _after = nullptr;
    WheelRule* _wheel = nullptr;
    std::size_t _mode = 0;
    std::vector<Held> _held;  // by reel
    int _left = 0;
};

}  // namespace Kelvra::Pyxa::Slots
