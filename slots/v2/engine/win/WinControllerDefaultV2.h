#pragma once
#include "slots/v2/engine/reels/SlotReelsGroupControllerV2.h"
#include "slots/v2/engine/win/LinesGroupControllerV2.h"
#include "slots/v2/engine/win/SlotPlayParamsV2.h"
#include "slots/v2/engine/win/WinDataV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// Shows wins on the reels: the winning symbols play, the others darken, and the pay lines are drawn. This one shows all
// wins of a spin together and nothing after that.
class WinControllerDefaultV2 : public Component {
public:
    Ref<SlotReelsGroupControllerV2> reelsGroupController;  // the one in play
    Ref<LinesGroupControllerV2> linesGroupController;      // may be missing
    bool enableSymbolsDarkening = true;

    Event<const WinDataV2&> onPlayWinLineBefore, onPlayWinLineAfter;

    OperationPtr playWinLines(const std::vector<WinDataV2>& wins);  // together
    OperationPtr playWinLine(const WinDataV2& win);
    // One after another, until the play parameters say that it is enough. Nobody waits for that.
    virtual void playWinLinesOneByOne(std::vector<WinDataV2> wins, SlotPlayParamsV2& params);
    OperationPtr reset();  // all symbols and lines
    OperationPtr stop();

    void members(Members& m) override { m("enableSymbolsDarkening", enableSymbolsDarkening); }

protected:
    virtual Routine playWinLineImpl_co(WinDataV2 win);
    virtual Routine resetImpl_co();
    virtual Routine stopImpl_co();

private:
    Routine playWinLine_co(WinDataV2 win);
    Routine forAllSymbols(OperationPtr (SymbolAnimatorAbstractV2::*call)());
};

// Shows the wins one by one while the machine waits for the next spin.
class WinControllerMultiLineV2 : public WinControllerDefaultV2 {
public:
    float DelayTime = 2;  // from one win to the next

    void playWinLinesOneByOne(std::vector<WinDataV2> wins, SlotPlayParamsV2& params) override;
    void members(Members& m) override;

protected:
    Routine resetImpl_co() override;
    Routine stopImpl_co() override;

private:
    Routine playWinLinesUntilNewRound_co(std::vector<WinDataV2> wins, SlotPlayParamsV2& params);

    SlotPlayParamsV2* _slotPlayParams = nullptr;  // of the last round of wins
    RoutineHandle _cycle;
};

// For machines that pay ways: each way is shown on its own.
class WaysWinControllerV2 : public WinControllerMultiLineV2 {
public:
    void playWinLinesOneByOne(std::vector<WinDataV2> wins, SlotPlayParamsV2& params) override;

    // Every choice of one hit on each reel, the last reel changing fastest. A win that begins on no first reel, such as
    // that of scatters, stays whole.
    static std::vector<WinDataV2> SplitWinDataIntoWays(const WinDataV2& win);
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
