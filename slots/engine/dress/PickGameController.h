#pragma once
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/dress/PickItem.h"
#include "slots/engine/dress/WinPopUp.h"
#include "slots/engine/evaluation/PickBonus.h"

namespace Kelvra::Pyxa {
class WorldCameraController;
}

namespace Kelvra::Pyxa::Slots {

// Looks up to a board of closed things above the machine when its bonus is won. The player opens some of them, which
// show what the evaluation has drawn: the first pick shows the first prize, wherever it is made.
class PickGameController : public FreeSpinsGameController {
public:
    // What the machine's template sets. Boards that tell no amounts have no texts and no pop-up.
    int BonusRuleSet = 1;        // whose win is shown before the board
    Symbol OuterWild = nullptr;  // wins the bonus on both outer reels, and lands there with a show
    Ref<GameWidget> BonusGame;
    Ref<WinPopUp> BonusWinPopUp;
    std::vector<Ref<PickItem>> BonusSymbols;
    std::vector<PickPrize> Prizes;
    Ref<Label> PicksCounter, PicksWinText;
    bool IsWinShownOnBoard = false;  // before the player looks at the reels again
    float ShakeInterval = 1.2F;
    float HoldTime = 3;  // after the last pick
    Sound SoundBonusTrigger = "bonus_trigger";
    Sound SoundSymbolPick = "symbol_pick_click";
    Sound SoundSymbolRevealing = "symbol_reveal_coin";
    Sound SoundSymbolHighlight = "symbol_highlight_win";
    Sound MusicBonusGame = "bonus_music";

    using FreeSpinsGameController::FreeSpinsGameController;

    void SelectSymbol(PickItem& item);

protected:
    const PickBonusEvaluationData& spin() const {
        return static_cast<const PickBonusEvaluationData&>(*CurrentEvaluationData());
    }
    // What the picks show, one after another.
    virtual std::vector<int> PrizesToShow() { return spin().BonusIndexes; }
    virtual void ShowWinners();  // after the last pick
    virtual Routine ShakeBonusSymbols();
    Random ShowRandom;

    std::vector<bool> GetFGLandingSoundMask() const override;
    void onReelSpinStop(SlotReelController& reel) override;
    bool isLandingWaitedFor() const override { return hasAnyLanded(); }
    bool DetermineShowLineIsNeeded(const Combo& combo) override {
        return combo.RuleSetId != BonusRuleSet && FreeSpinsGameController::DetermineShowLineIsNeeded(combo);
    }
    bool IsBonusSpin() const override { return spin().IsBonusTriggered || FreeSpinsGameController::IsBonusSpin(); }
    Routine handlePostWinAnimation() override;
    void HandleGameBrokenOff() override;

private:
    bool landsWithOuterWild(std::size_t reel) const;
    Routine HighlightBonusCombo();
    Routine StartBonusGame();
    void Initialize();
    void ShowPicks();
    Routine HighlightSelectedBonusSymbols();
    Routine FinishBonusGame();
    Routine PlaySymbolMatchSound();
    Routine ShowBonusPopUp();
    void PayBonus();
    void LeaveBoard();
    void ShowTopper(bool isShown);

    std::vector<int> _indexes;  // of the prizes to show
    std::size_t _openedSymbolsCount = 0;
    RoutineHandle _shaking, _highlighting;
    Ref<WorldCameraController> _camera;  // while the player looks at the board
};

// The board and its things, in rows from the top.
struct PickBoardLook {
    std::string title;
    std::string cover;  // the role of the symbol that all of them look like while they are closed
    std::vector<int> rows{6, 6};
    float itemSize = 150;
    bool tellsWin = true;
};
void addPickBoard(PickGameController& controller, const SlotThinConfigAsset& look, const PickBoardLook& board);

// What testers may fix each pick to.
std::vector<std::string> pickCheats(const WeightedValues<double>& prizes, int picks);

}  // namespace Kelvra::Pyxa::Slots
