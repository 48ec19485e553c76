#include "tools/qa/loader/CheatBase.h"

#include "core/presentation/UIUtility.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "tools/qa/console/Console.h"

namespace pyxa {
namespace {

constexpr Vec2 buttonSize{190, 36};
constexpr float column = 540;  // at the right side of the screen, below the open MENU

}  // namespace

void CheatBase::onCreate() {
    _machine.setReelGaffingEnabled(true);
    object().add<Canvas>(1001);  // before the arrows of the reels
    Button& holdButton = addTesterButton(object(), "FG hold", {column, -10}, buttonSize);
    holdButton.clicked.add<&CheatBase::onHoldClicked>(*this);
    _holdTitle = holdButton.object().getBelow<Label>();
    Button& releaseButton = addTesterButton(object(), "Release", {column, -50}, buttonSize);
    releaseButton.clicked.add<&CheatBase::onReleaseClicked>(*this);
    _release = releaseButton.object();
    _release->setActive(false);
}

void CheatBase::construct() {
    _gameStateChangedSignal->addListener<&CheatBase::onGameStateChanged>(*this);
}

// A dialog takes time to appear. Until then it would lie unseen before all buttons, the one that releases included.
void CheatBase::onUpdate() {
    const bool isOpen = _uiManager->isAnyGameDialogsActive() ||
                        _uiManager->getLayer(UIUtility::SYSTEM_DIALOGS_LAYER).shouldLockLowerLayers();
    if (_isSpinHold && isOpen) hold(false);
}

void CheatBase::onGameStateChanged(const GameStateChangedArgs& args) {
    if (_isHoldEnabled && args.CurrentState == SlotGameState::Bonus) hold(true);
}

void CheatBase::onHoldClicked(Button&) {
    _isHoldEnabled = !_isHoldEnabled;
    _holdTitle->setText(_isHoldEnabled ? "FG unhold" : "FG hold");
    _release->setActive(_isHoldEnabled);
    if (!_isHoldEnabled) hold(false);
}

// The game's time stands still, and with it all that is to be seen.
void CheatBase::hold(bool isHeld) {
    if (isHeld == _isSpinHold) return;
    _isSpinHold = isHeld;
    world().setTimeScale(isHeld ? 0 : 1);
}

}  // namespace pyxa
