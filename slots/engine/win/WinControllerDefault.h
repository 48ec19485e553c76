#pragma once
#include "slots/engine/reels/SlotReelsGroupController.h"
#include "slots/engine/win/LinesGroupController.h"
#include "slots/engine/win/SlotPlayParams.h"
#include "slots/engine/win/WinData.h"
#include "slots/engine/win/WinMarks.h"

namespace pyxa {

// Shows wins on the reels: the winning symbols play, the others darken, and the pay lines are drawn. This one shows all
// wins of a spin together and nothing after that.
class WinControllerDefault : public Component {
public:
    Ref<SlotReelsGroupController> reelsGroupController;  // the one in play
    Ref<LinesGroupController> linesGroupController;      // may be missing
    Ref<WinMarks> winMarks;                              // may be missing
    bool enableSymbolsDarkening = true;
    std::size_t mostLinesAtOnce = 5;  // more of them only cross each other, and each is shown alone later

    Event<const WinData&> onPlayWinLineBefore, onPlayWinLineAfter;
    Event<> onReset;

    OperationPtr playWinLines(const std::vector<WinData>& wins);  // together
    OperationPtr playWinLine(const WinData& win);
    // One after another, until the play parameters say that it is enough. Nobody waits for that.
    virtual void playWinLinesOneByOne(std::vector<WinData> wins, SlotPlayParams& params);
    OperationPtr reset();  // all symbols and lines
    OperationPtr stop();

    void members(Members& m) override { m("enableSymbolsDarkening", enableSymbolsDarkening); }

protected:
    virtual Routine playWinLineImpl_co(WinData win);
    virtual Routine resetImpl_co();
    virtual Routine stopImpl_co();

private:
    Routine playWinLine_co(WinData win);
    Routine forAllSymbols(OperationPtr (SymbolAnimatorAbstract::*call)());
};

// Shows the wins one by one while the machine waits for the next spin.
class WinControllerMultiLine : public WinControllerDefault {
public:
    float DelayTime = 2;  // from one win to the next

    void playWinLinesOneByOne(std::vector<WinData> wins, SlotPlayParams& params) override;
    void members(Members& m) override;

protected:
    Routine resetImpl_co() override;
    Routine stopImpl_co() override;

private:
    Routine playWinLinesUntilNewRound_co(std::vector<WinData> wins, SlotPlayParams& params);

    SlotPlayParams* _slotPlayParams = nullptr;  // of the last round of wins
    RoutineHandle _cycle;
};

// For machines that pay ways: each way is shown on its own.
class WaysWinController : public WinControllerMultiLine {
public:
    void playWinLinesOneByOne(std::vector<WinData> wins, SlotPlayParams& params) override;

    // Every choice of one hit on each reel, the last reel changing fastest. A win that begins on no first reel, such as
    // that of scatters, stays whole.
    static std::vector<WinData> splitWinDataIntoWays(const WinData& win);
};

}  // namespace pyxa
