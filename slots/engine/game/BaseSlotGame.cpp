/*
 * Runs one slot machine from its body in the lobby to the game inside it. configure comes first,
 * then loadMinAssets builds cabinet and front panel and connects the buttons, loadFullGameAssets
 * creates the game from its template, and activate lets the player in. Presses end up in trySpin,
 * which hands them to the game or reports that the funds are short; auto spin is a routine that
 * calls trySpin again and again. The shared _game is null until the full load and again after
 * unloading, while _isActivated tells whether presses count.
 */
#include "slots/engine/game/BaseSlotGame.h"

#include <algorithm>

#include "app/api/IAnalyticsProvider.h"
#include "core/injection/Injector.h"
#include "core/operations/WaitUntil.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "engine/ui/Templates.h"
#include "slots/cabinet/CabinetParts.h"
#include "slots/cabinet/StandardFrontPanelController.h"
#include "slots/engine/game/MachineMusic.h"
#include "slots/engine/paytable/PayTable.h"
#include "slots/engine/paytable/PaytableWidget.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {
namespace {

// By which those who make the game tell its faults apart.
enum LoadingFault : std::int64_t { FullTemplate = 71, TimeOut = 72, InitialData = 75 };

}  // namespace

// Must run before loadMinAssets, which takes titles, colours and art from _thinConfig and the line
// pays from _pays.
void BaseSlotGame::configure(const MachineEntry& machine) {
    _machine = &machine;
    _slotId = machine.Name;
    const Rules rules(machine);
    _thinConfig = SlotThinConfigAsset::of(rules);
    _pays = PayTable(rules.Tables.context()).wholeLines();
}

std::shared_ptr<Operation<>> BaseSlotGame::loadMinAssets() {
    const CabinetLook look{_thinConfig.Title,      _thinConfig.Main, _thinConfig.Accent, _thinConfig.Buttons,
                           _thinConfig.InfoButton, _thinConfig.Art,  _thinConfig.Lights, _pays};
    _cabinet = buildCabinet(object(), look);
    addLobbyReelCover(*_cabinet, look);
    _frontPanel = buildFrontPanel(object(), look);
    StandardFrontPanelController& panel = *_frontPanel;
    _injector->inject(panel);
    panel.initialize(_slotServiceCommon->getSiteWideProgressives());
    panel.OnSpin.add<&BaseSlotGame::play>(*this);
    panel.OnSpinAux.add<&BaseSlotGame::handleSpinAux>(*this);
    panel.OnAutoSpin.add<&BaseSlotGame::handleAutoSpin>(*this);
    panel.OnInfo.add<&BaseSlotGame::handleSlotInfo>(*this);
    panel.OnBetUp.add<&BaseSlotGame::handleBetUp>(*this);
    panel.OnBetDown.add<&BaseSlotGame::handleBetDown>(*this);
    if (_cabinet->Lever) panel.addLever(*_cabinet->Lever);
    // The panel gets its bet levels before the default wager is set on the meter. It stays
    // disabled at the end, because nothing can be played until activate.
    updateFrontPanelBets();
    panel.setBetMeter(_slotServiceCommon->getDefaultWager());
    panel.disable();
    return Operation<>::getFinalizedOperation();
}

// While a load is running, a second caller gets the same operation, so two loads never run side by
// side. Once the game is there, the answer is an operation that is already finished. A load that
// failed has left _game null, and so the next call tries afresh.
std::shared_ptr<Operation<>> BaseSlotGame::loadFullGameAssets(float timeoutS) {
    if (_loadingOperation && !_loadingOperation->isDone()) return _loadingOperation;
    if (_game) return Operation<>::getFinalizedOperation();
    _loadingOperation = std::make_shared<Operation<>>();
    _loading = start(loadFullGameAssets_co(_loadingOperation));
    start(endLoadingInTime(_loadingOperation, timeoutS));
    return _loadingOperation;
}

// The value of fault follows the progress: whatever throws up to and including the call of
// initialize is reported as FullTemplate, and what goes wrong while its operation is awaited as
// InitialData. Thrown errors and an error of that operation meet in one text, and an empty text
// means success. The reel cover goes away before the operation is finalized, so whoever waits for
// it finds the reels in sight.
Routine BaseSlotGame::loadFullGameAssets_co(std::shared_ptr<Operation<>> operation) {
    LoadingFault fault = FullTemplate;
    std::string error;
    try {
        _fullObject = _templates->create(_slotId, object());
        _game = _fullObject->get<SlotGameController>();
        if (!_game) throw std::runtime_error("The template " + _slotId + " has no game controller");
        _game->OnBetChanged.add<&BaseSlotGame::onGameBetChanged>(*this);
        _injector->inject(*_game);
        _injector->inject(*_game->Music);
        auto initialized = _game->initialize(*_cabinet, *_frontPanel);
        fault = InitialData;
        co_await initialized;
        if (initialized->isError())
            error = "Could not load initial data for slot " + _slotId + ". Error: " + initialized->error();
    } catch (const std::exception& thrown) {
        error = thrown.what();
    }
    if (!error.empty()) {
        failLoading(*operation, fault, "Slot Error", error);
        co_return;
    }
    _cabinet->setLobbyReelCoverVisible(false);
    operation->finalize();
}

// Runs beside loadFullGameAssets_co and watches the operation it was given. The second look at
// isDone covers a load that ended just as the time ran out.
Routine BaseSlotGame::endLoadingInTime(std::shared_ptr<Operation<>> operation, float timeoutS) {
    WaitUntilWithTimeout loaded([&] { return operation->isDone(); }, timeoutS);
    co_await loaded;
    if (!loaded.isTimeout() || operation->isDone()) co_return;
    // The loading routine has to stop first, or it could go on with a game that failLoading has
    // destroyed.
    _loading.stop();
    failLoading(*operation, TimeOut, "Time out, could not load full game assets",
                format("Activating operation for slot '{0}' failed due to timeout {1}s", {_slotId, timeoutS}));
}

// The error is set and the half-built game removed before finalize, so whoever waits wakes to an
// error and a machine that can be loaded again. The text is moved into the operation last, after
// log and analytics have had their copies.
void BaseSlotGame::failLoading(Operation<>& operation, std::int64_t code, std::string title, std::string error) {
    console::write(console::Level::Error, error);
    if (_analytics) _analytics->postErrorEvent({EventErrorType::GameError, code, std::move(title), error, "", ""});
    operation.setError(std::move(error));
    unloadFullGameAssets();
    operation.finalize();
}

void BaseSlotGame::unloadFullGameAssets() {
    if (_fullObject) _fullObject->destroy();
    _fullObject = nullptr;
    _game = nullptr;
    if (_cabinet) _cabinet->setLobbyReelCoverVisible(true);
}

// Needs a full load that succeeded, since _game is used without a check. If the game comes back
// with a locked bet, the meter is held at that bet before the game itself is activated.
void BaseSlotGame::activate() {
    _slotServiceCommon->activateSlot(*this);
    _isActivated = true;
    _frontPanel->enable();
    _cabinet->stopFrameLights();
    updateFrontPanelBets();
    if (const auto locked = _game->lockedBet()) _frontPanel->holdBetMeter(*locked);
    _game->activate();
}

// Does nothing on a machine that is not active, so unload and onDestroy may both call it. The
// order matters: the paytable points into the rules of the game and the auto spin routine uses
// _game, so both end before unloadFullGameAssets destroys it.
void BaseSlotGame::deactivate() {
    if (!_isActivated) return;
    if (_paytable) _paytable->dismiss(false);
    _autoSpin.stop();
    _isAutoSpin = false;
    _game->deactivate();
    _slotServiceCommon->deactivateSlot(*this);
    _isActivated = false;
    _frontPanel->disable();
    _frontPanel->setWinMeter(0);
    _cabinet->playFrameLights();
    unloadFullGameAssets();
}

void BaseSlotGame::unload() {
    deactivate();
    object().destroy();
}

// Neither auto spin nor the loading goes on.
void BaseSlotGame::onDisable() {
    _isAutoSpin = false;
    if (!_loadingOperation || _loadingOperation->isDone()) return;
    unloadFullGameAssets();
    // Whoever waits for the load is released with an error instead of waiting for a game that is
    // gone.
    _loadingOperation->setError("Slot '" + _slotId + "' was left while it was loading");
    _loadingOperation->finalize();
}

// Whether more than lines is paid: coins, jackpots, even if lines have won them, and what no press cuts short.
bool BaseSlotGame::isScene() const {
    // Outside a win this gives false, and in PostWin it gives what isWin says. In between, amounts
    // decide: a total of 500 with 300 from lines is a scene, because 200 came from elsewhere. With
    // equal amounts, a combo whose rule has a worth still makes it one.
    if (!isWin() || state() == GamePhase::PostWin) return isWin();
    const Spin& spin = _game->spin();
    const auto isJackpot = [this](const Combo& won) { return _game->rules().worth(won.RuleName).has_value(); };
    return spin.totalWin() > spin.lineWin() || std::ranges::any_of(spin.allCombos(), isJackpot);
}

// Whether something is kept for this bet alone, or still flies to what is.
bool BaseSlotGame::isBetHeld() const {
    return _game->isBetLocked() || _game->isCollecting();
}

// The buttons show what they would do; whether they do it is decided when they are pressed.
void BaseSlotGame::onUpdate() {
    if (!_isActivated) return;
    if (_game->isBusy() || _isAutoSpin) world().keepScreenAwake();
    using enum FrontPanelButtonType;
    // At rest all buttons are enabled, and if the bet is held, the two bet buttons are disabled
    // again below. Otherwise Spin is held, and Info and both bet buttons are disabled.
    if (!_game->isBonusGame() && !_isAutoSpin && !isPlaying() && !isScene()) {
        _frontPanel->enable();
        if (!isBetHeld()) return;
    } else {
        _frontPanel->hold(Spin);
        _frontPanel->disable(Info);
    }
    for (auto type : {BetPlus, BetMinus}) _frontPanel->disable(type);
}

void BaseSlotGame::updateFrontPanelBets() {
    _frontPanel->setBetLevels(_slotServiceCommon->getBetsSteps(_slotId));
}

void BaseSlotGame::setCurrentWager(std::int64_t wager) {
    if (_game && _game->isBetLocked()) return;
    _frontPanel->setBetMeter(wager);
    // Read back from the panel, so that the bet agrees with the level the meter has settled on.
    _currentBet = _frontPanel->currentBetLevel();
}

// The new bet is stored even if it equals the old one, but the paytable is dismissed and the
// signal sent just for a real change: from 100 to 100 nobody is told.
void BaseSlotGame::onGameBetChanged(std::int64_t oldBet, std::int64_t newBet) {
    _currentBet = newBet;
    if (oldBet == newBet) return;
    if (_paytable && !_paytable->isDismissed()) _paytable->dismiss();  // its pays are those of the bet before
    if (_betChanged) _betChanged->dispatch({oldBet, newBet});
}

void BaseSlotGame::stepBet(int direction) {
    const bool mayBet = isWin() || (isIdle() && !_game->isBusy());  // and no game is just about to take its bet
    if (!mayBet || isScene() || isBetHeld() || _game->isBonusGame() || _isAutoSpin) return;
    _frontPanel->stepBetMeter(direction);
    _slotServiceCommon->chooseWager(_currentBet);
}

// Opens the paytable for the current bet while the machine rests, and not while _paytable still
// holds one. The widget gets a pointer to the tables of the game's rules, so it must not outlive
// the game.
void BaseSlotGame::handleSlotInfo() {
    const bool isResting = (isIdle() || isWin()) && !isScene() && !_game->isBonusGame() && !_isAutoSpin;
    if (!isResting || _paytable || !_uiManager) return;
    using enum WidgetDisplayOptions;
    const Rules& rules = _game->rulesOf(_currentBet);
    _paytable = _uiManager->presentWidget(
        "Paytable", Additive | Animated,
        PaytableWidgetData{_currentBet, &rules.Tables, _thinConfig.Title, _thinConfig.Main, _thinConfig.Symbols,
                           rules.told(), rules.cutsWins(), rules.isOldTimer()});
}

void BaseSlotGame::handleSpinAux() {
    play();
}

// A press ends auto spin, and the game that runs goes on as if the player had begun it. It begins no other.
void BaseSlotGame::play() {
    if (!_isActivated) return;  // somebody presses the buttons of the machine next to theirs
    // Worked out before stopAutoSpin clears the flag. In the pause between two games the press
    // just ends auto spin; while a game is busy it also reaches that game, as a press by hand.
    const bool isEnd = _isAutoSpin && !_game->isBusy();
    if (_isAutoSpin) stopAutoSpin();
    if (!isEnd) trySpin();
}

// Funds are checked just for a new game. While reels spin or a win is shown, the press belongs to
// a game already under way and goes through whatever the balance. Short funds clear _isAutoSpin,
// by which processAutoSpin knows to end.
void BaseSlotGame::trySpin() {
    if (isPlaying() || isWin() || _slotServiceCommon->canWager(_currentBet)) {
        _game->pressSpin(_isAutoSpin);
    } else {
        _isAutoSpin = false;
        _slotServiceCommon->insufficientFundsProcess();
    }
}

void BaseSlotGame::handleAutoSpin() {
    if (!_isActivated || _isAutoSpin) return;
    _isAutoSpin = true;
    _slotServiceCommon->startAutospinMode();
    _autoSpin.stop();  // which may not have noticed yet that it was over
    _autoSpin = start(processAutoSpin());
}

// Waits for leave to spin, spins, waits until the game is no longer busy, pauses half a second and
// starts over. The flag is looked at again after both waits, since a press, onDisable or short
// funds may have cleared it meanwhile.
Routine BaseSlotGame::processAutoSpin() {
    constexpr float pause = 0.5F;
    for (;;) {
        co_await until(
            [this] { return _slotServiceCommon->canAutoSpinNow() || _slotServiceCommon->isAutoSpinCanceled(); });
        if (!_isAutoSpin) co_return;
        if (_slotServiceCommon->isAutoSpinCanceled()) {
            stopAutoSpin();
            co_return;
        }
        trySpin();
        co_await until([this] { return !_game->isBusy(); });
        if (!_isAutoSpin) co_return;
        co_await seconds(pause);
    }
}

void BaseSlotGame::stopAutoSpin() {
    _isAutoSpin = false;
    _frontPanel->stopWinMeterBang();
}

void BaseSlotGame::stop() {
    if (_game) _game->stop();
}

// Keeps the buttons that are, or lie at any depth below, an object named "BonusGame". The walk
// goes up through the parents, and a button that reaches the top without meeting that name is
// dropped.
std::vector<Button*> BaseSlotGame::bonusButtons() const {
    std::vector<Button*> buttons = object().getAllBelow<Button>();
    std::erase_if(buttons, [](const Button* button) {
        const SceneObject* place = &button->object();
        while (place && place->name != "BonusGame") place = place->parent();
        return place == nullptr;
    });
    return buttons;
}

std::vector<std::string> BaseSlotGame::getGaffs() const {
    return _game->rules().presets();
}

std::vector<std::string> BaseSlotGame::getFeatureGaffs() const {
    std::vector<std::string> all = _game->rules().presets(true);
    std::ranges::copy(_game->cheats(), std::back_inserter(all));
    return all;
}

// The result is forced before the spin is asked for, so that the spin can use it. playGameGaff, in
// contrast, starts no spin.
void BaseSlotGame::playGaff(std::string_view name) {
    _game->rules().force(name);
    trySpin();
}

void BaseSlotGame::playGameGaff(std::string_view name) {
    // Both kinds of names come in one list from getFeatureGaffs. A name found among the presets is
    // forced on the rules; any other goes to the game as a cheat.
    const bool isPreset = std::ranges::count(_game->rules().presets(true), name) > 0;  // of reels that turn later
    isPreset ? _game->rules().force(name) : _game->cheat(name);
}

void BaseSlotGame::playScriptedSession(WinType winType) {
    _game->rules().script(winType);
}
void BaseSlotGame::clearScriptedSession() {
    _game->rules().clearScript();
}
void BaseSlotGame::playScriptedWin() {
    _game->rules().scriptWin();
}
bool BaseSlotGame::setAlternativeMathConfigV1() {
    return _game->setVariant(1);
}
bool BaseSlotGame::setAlternativeMathConfigV2() {
    return _game->setVariant(2);
}
bool BaseSlotGame::setAlternativeMathConfigV3() {
    return _game->setVariant(3);
}

}  // namespace pyxa
