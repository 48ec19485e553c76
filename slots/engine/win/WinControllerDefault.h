#pragma once
#include "slots/engine/math/SlotLine.h"
#include "slots/engine/reels/SlotReelsGroupController.h"
#include "slots/engine/symbols/Presentation.h"
#include "slots/engine/win/SlotPlayParams.h"
#include "slots/engine/win/WinData.h"
#include "slots/engine/win/WinMarks.h"

namespace pyxa {

// Shows wins on the reels: the winning symbols play, the others darken, and the pay lines are drawn. This one shows all
// wins of a spin together and nothing after that.
class WinControllerDefault : public Component {
public:
    Ref<SlotReelsGroupController> reelsGroupController;  // the one in play
    OrderedMap<std::string, Ref<SceneObject>> Lines;     // that can be drawn, by their names
    Ref<WinMarks> winMarks;                              // may be missing
    bool enableSymbolsDarkening = true;
    std::size_t mostLinesAtOnce = 5;  // more of them only cross each other, and each is shown alone later

    Event<const WinData&> onPlayWinLineBefore;
    Event<> onReset;

    OperationPtr playWinLines(const std::vector<WinData>& wins);  // together
    OperationPtr playWinLine(const WinData& win);
    // One after another, until the play parameters say that it is enough. Nobody waits for that.
    virtual void playWinLinesOneByOne(std::vector<WinData> wins, SlotPlayParams& params);
    OperationPtr reset();  // all symbols and lines

protected:
    virtual Routine playWinLineImpl_co(WinData win);
    virtual Routine resetImpl_co();

private:
    void hideLines();
};

// Shows the wins one by one while the machine waits for the next spin.
class WinControllerMultiLine : public WinControllerDefault {
public:
    float DelayTime = 2;  // from one win to the next

    void playWinLinesOneByOne(std::vector<WinData> wins, SlotPlayParams& params) override;

protected:
    Routine resetImpl_co() override;

private:
    Routine playWinLinesUntilNewRound_co(std::vector<WinData> wins, SlotPlayParams& params);

    SlotPlayParams* _slotPlayParams = nullptr;  // of the last round of wins
    RoutineHandle _cycle;
};

// Every choice of one hit on each reel, the last reel changing fastest. A win that begins on no first reel, such as
// that of scatters, stays whole.
std::vector<WinData> splitIntoWays(const WinData& win);

}  // namespace pyxa
