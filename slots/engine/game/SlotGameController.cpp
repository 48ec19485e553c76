/*
 * Runs the games of one slot machine. The rules decide a game as a whole when it starts, and the
 * coroutines here then show it spin by spin on reels, meter, lamps and music. pressSpin() starts
 * playGameSafely() or, by the phase in _state, hurries what is already under way; playGame() takes
 * the bet, awaits playSpin() for each spin and closes with endGame(). A game that fails or is left
 * goes through breakOff(), which still pays it, and becomeIdle() follows in either case.
 * initialize() must come first, since it sets the cabinet and the front panel that the rest uses
 * unchecked.
 */
#include "slots/engine/game/SlotGameController.h"

#include <bit>
#include <cmath>
#include <numeric>

#include "app/session/IStatsService.h"
#include "core/audio/ISoundService.h"
#include "core/ui/ScreenPositionsModel.h"
#include "engine/base/Console.h"
#include "engine/scene/World.h"
#include "slots/cabinet/CabinetController.h"
#include "slots/cabinet/StandardFrontPanelController.h"
#include "slots/engine/game/FormerProgress.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/rules/Trigger.h"
#include "slots/services/IMiniChallengeSubsystem.h"
#include "slots/services/ISlotProgressService.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/IWagerRequestsSender.h"
#include "slots/services/ProgressiveJackpotController.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {
namespace {

constexpr int everybody = 10;  // who looks on from the machine

// Listeners outside know fewer phases: Win, WinSkipping and PostWin all reach them as Win, and
// only a spin tells a bonus from the base game.
SlotGameState sharedState(GamePhase state, bool isBonusGame) {
    switch (state) {
        case GamePhase::Idle:
            return SlotGameState::Idle;
        case GamePhase::Evaluate:
            return SlotGameState::Evaluate;
        case GamePhase::Spinning:
            return isBonusGame ? SlotGameState::Bonus : SlotGameState::BaseGame;
        default:
            return SlotGameState::Win;
    }
}

// For what has to be tried whatever else fails.
template <class Step>
void attempt(std::string_view what, const Step& step) {
    // A failure is written to the console and goes no further, so whatever follows the call still
    // runs.
    try {
        step();
    } catch (...) {
        console::writeCurrentException(what);
    }
}

// Neither a reel nor the whole window is a line to be drawn.
bool isDrawn(const Combo& win, const Rules& rules) {
    // A win with no line, on the whole field, on a single cell or with its first two cells on the
    // same reel has no line to draw. The size is checked before the second cell is read.
    const SlotLine* line = win.Line;
    return line && line != rules.field().get() && line->Cells.size() > 1 && line->Cells[0].Reel != line->Cells[1].Reel;
}

// Then each way is a win of its own.
bool paysWays(const Combo& win, const Rules& rules) {
    // Looks through all contexts for the win's rule set and lets the first rule in it speak for
    // the set. An id that is found nowhere counts as not paying ways.
    for (const EvaluationContext& mode : rules.Tables.contexts()) {
        const auto set = std::ranges::find(mode.Rules, win.RuleSetId, &RuleSet::Id);
        if (set != mode.Rules.end()) return (*set)->Rules.front().paysWays();
    }
    return false;
}

// Two hits on one reel count once: hits on reels 0, 0, 1 and 2 give 3.
std::size_t reelsIn(const Combo& win) {
    std::set<std::size_t> reels;
    for (Cell cell : win.Line->Cells) {
        if (win.hits(cell)) reels.insert(cell.Reel);
    }
    return reels.size();
}

// Rules share no symbols, so a strip that has none of theirs is that of another bet.
bool isOfOthers(const ReelView& shown, const SlotReel& usual) {
    std::vector<int> stops(usual.strip().size());
    std::iota(stops.begin(), stops.end(), 0);
    // With not_equal_to as the comparison this is true only if the symbols differ at every stop.
    // One symbol in common at the same stop is enough to take the strip for the usual one.
    return std::ranges::equal(shown.getTargetSymbolsByOffsets(0, stops), usual.strip(), std::ranges::not_equal_to(),
                              [](const ReelSymbol& symbol) { return symbol->Symbol; });
}

// Free spins and games at other bets may have left strips on which a stop shows other symbols than in the next game.
void showUsualStrips(const Rules& rules, const SlotReelsGroupController& reels) {
    const std::vector<SlotReel>& usual = rules.Tables.reels("")->Reels;
    const Rules::Game last = rules.game();
    // Without a last game, or with one on another number of reels, there is nothing to compare
    // reel by reel; the check also guards the access to last.back() below.
    const bool isKnown = !last.empty() && last.back()->Reels.size() == usual.size();
    for (std::size_t reel = 0; reel < reels.ReelControllers.size(); reel++) {
        ReelView& view = *reels.ReelControllers[reel]->View;
        // Compares addresses, not contents: a reel is the usual one only if it is the very object
        // in the tables.
        const bool isOfFreeSpins = isKnown && &last.back()->Reels[reel].reel() != &usual[reel];
        if (isOfFreeSpins || isOfOthers(view, usual[reel])) view.modifyStrip(usual[reel].strip(), true);
    }
}

}  // namespace

// Each of these is made from the one before it, so _levels, _rules and Look have to be declared in
// this order. The rules of level 0 serve until load() or refresh() picks those of the current bet.
SlotGameController::SlotGameController(const MachineEntry& machine)
    : _machine(machine), _levels(machine), _rules(&_levels.at(0)), Look(SlotThinConfigAsset::of(*_rules)) {}

SlotGameController::~SlotGameController() = default;

std::string SlotGameController::slotId() const {
    return std::string(_machine.Name);
}

std::shared_ptr<Operation<>> SlotGameController::initialize(CabinetController& cabinet,
                                                            StandardFrontPanelController& frontPanel) {
    _cabinet = &cabinet;
    _frontPanel = &frontPanel;
    // Locked only if there is a signal to wait for; without one nothing would call
    // onSlotGameEntered() to unlock it.
    _isInteractionLocked = _enteredSignal.get();
    if (_enteredSignal) _enteredSignal->addOnce<&SlotGameController::onSlotGameEntered>(*this);
    BaseReels->initialize(*rules().Tables.reels(Look.FirstReels));
    BaseReels->showDefaultReelStops();
    std::vector<int> firstStops;
    for (std::string_view stop : split(Look.FirstStops)) firstStops.push_back(wholeNumber(stop));
    BaseReels->setInitialSymbols(firstStops);
    showReels(*BaseReels);
    _frontPanel->addSpinArea(BaseReels->object());
    // No spin has ended yet, so the first position is set by hand.
    onReelsComplete();
    auto operation = std::make_shared<Operation<>>();
    start(load(operation));
    return operation;
}

// What the player left here the last time.
Routine SlotGameController::load(std::shared_ptr<Operation<>> operation) {
    // Machines may share their progress under a common name; an empty one means that this machine
    // keeps its own, under its slot id.
    const std::string_view shared = rules().progressOf();
    auto document = _progress->getJsonData(shared.empty() ? slotId() : std::string(shared));
    co_await document;
    // An empty document means that nothing is stored, and only then is the former progress asked
    // for. It takes the place of the first document, so the checks below hold for whichever was
    // read last.
    if (!document->isError() && document->result() == "{}") {
        document = readFormerProgress(*_stats, slotId(), _common->getBetsSteps(slotId()));
        co_await document;
    }
    // After an error _isProgressLoaded is not set, and result() then sends no progress along. The
    // operation is finalized below all the same, so that whoever waits for it goes on.
    if (document->isError()) {
        operation->setError("Could not get the progress. Error: " + document->error());
    } else {
        attempt("The progress of " + slotId() + " is lost", [&] { _levels.restore(document->result()); });
        _isProgressLoaded = true;
    }
    // The bet may call for other rules than those of level 0, which the constructor chose.
    _rules = &_levels.at(_frontPanel->currentBetLevel());
    operation->finalize();
}

void SlotGameController::onSlotGameEntered(const SlotGameEnterStartArgs&) {
    _isInteractionLocked = false;
}

void SlotGameController::activate() {
    _isActivated = true;
    BaseReels->GaffingEnabled = true;
    // Called by hand, as no change of bet announces the one that is already set; the old wager is
    // given as 0.
    onWagerChanged(0, _frontPanel->currentBetLevel());
    _frontPanel->OnBetChanged.add<&SlotGameController::onWagerChanged>(*this);
    Music->arrive();
    for (const auto& show : _shows) show->arrive();
}

void SlotGameController::deactivate() {
    // Has to go first: for a game under way it ends in becomeIdle(), which turns gaffing on again
    // and may start the resting music. The lines below must have the last word.
    leaveGame();
    _isActivated = false;
    BaseReels->GaffingEnabled = false;
    _sounds->stopAll(0.25F);  // nobody hears a jackpot's fanfare in the lobby
    Music->leave();
    _frontPanel->OnBetChanged.remove<&SlotGameController::onWagerChanged>(*this);
}

void SlotGameController::leaveGame() {
    // The coroutine is stopped before breakOff() pays and clears, or it could go on showing spins
    // on a screen that has been cleared.
    if (!isBusy() && !_isBetTaken) return;
    _playing.stop();
    breakOff();
    becomeIdle();
}

// The rules of a bet may differ, and so may what the player has collected at it. The last game may still be shown.
void SlotGameController::onWagerChanged(std::int64_t oldWager, std::int64_t newWager) {
    OnBetChanged(oldWager, newWager);
    // During a game the rules must stay as they are; becomeIdle() calls refresh() when it is over.
    if (!isBusy()) refresh();
}

void SlotGameController::refresh() {
    const std::int64_t bet = _frontPanel->currentBetLevel();
    // True only while this method runs, for the shows to ask about. _bet still holds the wager of
    // the last game, so a bet changed from 100 to 200 in the middle of a game is noticed here at
    // its end.
    _hasNewBet = std::exchange(_bet, bet) != bet;
    Rules* before = std::exchange(_rules, &_levels.at(_bet));
    // Stops forced by a tester belong to the next spin, whichever rules play it, so they move over
    // to the new ones.
    if (before != _rules) _rules->takeForced(*before);
    if (before != _rules && _params.IsHighlightingWin) start(clearWins());  // which these rules know nothing of
    obeyTesters();
    for (const auto& show : _shows) show->refresh();
    _hasNewBet = false;
}

// The next game is played by the other rules, which must know the jackpots and what testers want by then.
bool SlotGameController::setVariant(int variant) {
    const bool isThere = _levels.setVariant(variant);
    if (isThere && !isBusy()) refresh();
    return isThere;
}

void SlotGameController::setState(GamePhase state) {
    // Setting the same phase again tells nobody. A step from Win to PostWin does send a signal,
    // though both of its states read Win.
    if (state == _state) return;
    const SlotGameState before = sharedState(_state, _isBonusGame);
    // Stored before the signal goes out, so that listeners find the new phase, and so that it
    // holds even if one of them throws.
    _state = state;
    if (_stateChanged) _stateChanged->dispatch({_common->currentSlotGame(), before, sharedState(state, _isBonusGame)});
}

void SlotGameController::pressSpin(bool isAutoSpin) {
    if (reels().isGaffing()) return;
    // The last press decides whether auto spin is on. What it was before decides below whether
    // this press also acts on the game: a press that ends auto spin leaves the current win alone.
    const bool wasAutoSpin = std::exchange(_params.AutoSpin, isAutoSpin);
    _params.IsMiniChallengeActive = _miniChallenges && _miniChallenges->isMiniChallengeActive();
    if (!wasAutoSpin && _state != GamePhase::PostWin) Music->fadeTune();
    const GamePhase state = _state;  // a game that begins here is spinning at once, and must not be stopped by that
    // A game that still waits for clearWins() at its beginning is in the Idle phase too, so the
    // phase alone can't tell whether another may start.
    if (state == GamePhase::Idle && !isBusy()) _playing = start(playGameSafely());
    // While auto spin was on, only machines with old timer rules let a press stop the reels.
    if (state == GamePhase::Spinning && (!wasAutoSpin || rules().isOldTimer())) stop();
    if (state == GamePhase::Win && !wasAutoSpin) start(skipWin());
    if (state == GamePhase::PostWin && !wasAutoSpin) OnSceneHurried();
}

bool SlotGameController::canPay(std::int64_t price) const {
    return _common->canWager(price);
}

AudioHandler SlotGameController::play(const Sound& sound, bool loop) const {
    return _sounds->play(sound, loop);
}

std::int64_t SlotGameController::credits() const {
    return _common->credits();
}

bool SlotGameController::isAutoSpin() const {
    // Asks the slot game itself, while _params.AutoSpin holds what the last press said. With no
    // current game the answer is no.
    const ISlotGame* game = _common->currentSlotGame();
    return game && game->isAutoPlay();
}

bool SlotGameController::buyGame(std::int64_t surcharge) {
    // Bet and surcharge must be covered together: at a bet of 100 a surcharge of 5000 needs 5100.
    if (isBusy() || isAutoSpin() || !canPay(_frontPanel->currentBetLevel() + surcharge)) return false;
    // Kept before the press, because the game that it starts reports the surcharge through
    // result(). becomeIdle() sets it back to 0.
    _surcharge = surcharge;
    pressSpin(false);
    return true;
}

void SlotGameController::stop() {
    reels().forceStop();
    _frontPanel->stopWinMeterBang();
}

Routine SlotGameController::playGameSafely() {
    bool hasFailed = false;
    try {
        co_await playGame();
    } catch (...) {
        console::writeCurrentException("A game on " + slotId() + " failed");
        hasFailed = true;
    }
    // A catch block can't contain co_await, so the failure is only noted there and dealt with
    // here.
    if (hasFailed) {
        breakOff();
        co_await present(*this, "clearWins", clearWins());
    }
    becomeIdle();
}

void SlotGameController::becomeIdle() {
    _isBonusGame = false;
    _surcharge = 0;
    // Spins may have shown bets of their own; the panel goes back to the one that the player has
    // chosen.
    _frontPanel->showBet(_frontPanel->currentBetLevel());
    BaseReels->GaffingEnabled = true;
    setState(GamePhase::Idle);
    // Makes up for changes of bet, variant or testers' choices that were put off while the game
    // ran.
    refresh();
    if (Look.MusicRests && _isActivated) Music->rest();
}

Routine SlotGameController::playGame() {
    _frontPanel->setWinMeter(0);
    co_await clearWins();  // the last game's may still be shown
    // Read after the wait above, so that the bet, its rules and all that follows belong together.
    _bet = _frontPanel->currentBetLevel();
    _rules = &_levels.at(_bet);
    _isBonusGame = isBetLocked();  // what the reels hold belongs to a bonus
    _counted = _won = 0;
    _at = 0;
    _entered.clear();
    setState(GamePhase::Evaluate);  // whoever scripts games does it now
    BaseReels->GaffingEnabled = false;
    // What the rules keep for this bet is compared before and after play(): if it differs, this
    // game has collected something that the player has yet to see arrive.
    const std::string keptForBet = rules().kept(true);
    // From here on the game is decided, and the loop below only shows it. An answer of the
    // player's can still change it through answer().
    rules().play(_bet);
    if (!_common->isWagerLowered()) _levels.rememberBet();
    _isCollecting = rules().kept(true) != keptForBet;  // from when it is won until it has arrived
    // Set before the delegate hears of the game, so that breakOff() closes the game with endGame()
    // if anything fails from here on.
    _isBetTaken = true;
    if (_delegate) _delegate->beginGame(result());
    _cabinet->pullLever();
    if (rules().isOldTimer()) play("lever_pull");

    for (bool hasNext = true; hasNext; _at++) {
        co_await playSpin();
        hasNext = spin().HasNext;
        // Leaves before _at is raised, so that _at still stands at the last spin when endGame()
        // looks at it.
        if (!hasNext) break;
    }
    co_await endGame();
}

Routine SlotGameController::playSpin() {
    _params.SkipHighlightingWin = false;
    setState(GamePhase::Spinning);
    _frontPanel->showBet(spin().Bet);
    // The strips have to be in place before the reels turn, since the stops are positions on them.
    showStrips();
    for (const auto& show : _shows) co_await show->begin(spin());
    lightWins({});
    Lights->upTo("loss", 0);
    Music->fadeTune();
    std::vector<ReelStop> turning = stops();
    // Says whether this spin may be heard to turn: at least one reel must move, and spins outside
    // the base game count only if the look doesn't want them quiet.
    Landing->begin(!turning.empty() && (spin().isBaseGame() || !Look.FeaturesTurnQuietly));
    co_await reels().spin(std::move(turning));
    co_await Landing->finish();
    for (const auto& show : _shows) co_await show->settle(spin());

    setState(GamePhase::Win);
    // Once true it stays so for the rest of the game, so that the later spins of a bonus and its
    // end are treated as part of it.
    _isBonusGame = _isBonusGame || spin().HasNext || std::ranges::any_of(spin().allCombos(), &Combo::IsHidden) ||
                   rules().bonusGameOf(spin()) != "base_game";
    co_await showLineWins();
    _isCollecting = true;
    for (const auto& show : _shows) co_await show->collect(spin());
    _isCollecting = false;
    // endGame() then doesn't go through the lines again. The flag is cleared at the start of each
    // spin, so only the last one matters there.
    if (isHurried() || spin().HasNext) _params.SkipHighlightingWin = true;
    setState(GamePhase::PostWin);
    for (std::size_t i = 0; i < _shows.size(); i++) co_await _shows[i]->play(spin());
    // Comes after the shows have played, since they may have counted parts of the win themselves.
    finishSpin();
    co_await awaitMeter();
    if (spin().HasNext) {
        co_await clearWins();
        if (spin().totalWin() == 0) co_await pause(0.3);  // a breath; wins bring their own
    }
    co_await changeModes();
}

// A press counts to the end at once.
Routine SlotGameController::awaitMeter() {
    if (!_frontPanel->isBanging()) co_return;
    // In PostWin a press only raises OnSceneHurried; in Win it leads to skipWin(), which stops the
    // meter.
    setState(GamePhase::Win);
    co_await until([this] { return !_frontPanel->isBanging(); });
    setState(GamePhase::PostWin);
}

void SlotGameController::finishSpin() {
    // _won is what the spins so far have brought, _counted what the meter has been told. If a spin
    // wins 50 and 30 of it have been counted, the remaining 20 follow here.
    _won += spin().totalWin();
    if (_counted != _won) count(_won - _counted);
    for (const auto& show : _shows) show->rest(spin());
}

// What is over takes its leave, the latest first; what comes on top is announced. Modes below wait, and go on without a
// word.
Routine SlotGameController::changeModes() {
    static const std::vector<RunningMode> none;
    const std::vector<RunningMode>& next = nextSpin() ? nextSpin()->Modes : none;
    const auto showOf = [this](std::size_t part) -> Show* {
        for (const auto& show : _shows) {
            if (show->Part == part) return show.get();
        }
        return nullptr;
    };
    // Runs from the last mode down to index 1: with three modes it visits 2 and 1. The mode at
    // index 0 lies beneath the others and never takes its leave.
    for (std::size_t i = spin().Modes.size(); i-- > 1;) {
        const RunningMode& mode = spin().Modes[i];
        // A mode leaves only if the next spin lacks it and it was announced before. std::erase
        // both checks that and forgets it.
        if (std::ranges::find(next, mode) != next.end() || std::erase(_entered, mode.Number) == 0) continue;
        if (Show* show = showOf(mode.Part)) co_await show->leave(spin());
    }
    // With fewer than two modes nothing lies on top. If modes 1 and 2 are running and 2 ends, 1 is
    // on top again but still in _entered, so it isn't announced twice.
    if (next.size() < 2 || std::ranges::find(_entered, next.back().Number) != _entered.end()) co_return;
    _entered.push_back(next.back().Number);
    if (Show* show = showOf(next.back().Part)) co_await show->enter(spin());
}

Routine SlotGameController::endGame() {
    // The exchange sees to it that the delegate hears of the end once, even if the game breaks off
    // later in this method.
    if (std::exchange(_isBetTaken, false) && _delegate) _delegate->endGame();
    co_await awaitMeter();
    const bool isOld = rules().isOldTimer();
    // Auto spin waits for the lines of a paid spin, but not for those of the last free spin or respin.
    const bool highlights = spin().totalWin() >= 1 && (!_isBonusGame || isOld) && !_params.SkipHighlightingWin &&
                            (!_params.AutoSpin || (isOld && spin().isBaseGame()));
    auto wins = highlights ? winsOf(spin().reelsCombos()) : std::vector<WinData>();
    if (wins.empty()) co_return co_await clearWins();
    // By hand the lines go round without end, which 0 stands for. On auto spin a single win is
    // shown once and several are gone through twice.
    _params.Rounds = !_params.AutoSpin ? 0 : wins.size() == 1 ? 1 : 2;
    WinController->playWinLinesOneByOne(std::move(wins), _params);
    if (_params.Rounds == 0) co_return;
    // Ends when the rounds are done or when the player leaves auto spin, whichever comes first.
    co_await until([this] { return !_params.IsHighlightingWin || !_params.AutoSpin; });
    if (!_params.IsHighlightingWin) co_return co_await clearWins();
    _params.Rounds = 0;  // the player has ended auto spin, and may look as long as they like
}

// Pays a game that can't be shown any more as it was decided, and clears the screen.
void SlotGameController::breakOff() {
    _isCollecting = false;
    if (std::exchange(_isBetTaken, false)) {
        // The total of the whole game, with the spins that were never shown; _won would hold only
        // those that were finished.
        _frontPanel->setWinMeter(result()->TotalWin);
        if (_delegate) _delegate->endGame();
    }
    attempt("The remains of a game can't be cleared away", [&] {
        Landing->breakOff();
        // Widgets that aren't active have nothing to leave.
        for (GameWidget* widget : object().getAllBelow<GameWidget>(true)) {
            if (widget->object().active()) widget->leave();
        }
        for (const auto& show : _shows) show->breakOff();
        Music->endScenes();
        showReels(*BaseReels);
    });
    // On its own, so that it happens even if the clearing above has failed halfway.
    attempt("Somebody fails at the end of a game", [&] { setState(GamePhase::Idle); });
}

void SlotGameController::answer(int option) {
    rules().answer(option);
    // The answer may have changed the win, so the delegate gets a freshly made result.
    if (_delegate) _delegate->changeGame(result());
}

// --- The reels -----------------------------------------------------------------------------------------------------

void SlotGameController::showReels(SlotReelsGroupController& reels) {
    // Showing the same group again must not bind its events a second time.
    if (_reels == &reels) return;
    if (_reels) {
        // Only the group in sight is listened to, or reels that are put away could still report
        // stops.
        listen(*_reels, false);
        _reels->object().setActive(false);
    }
    _reels = reels;
    listen(reels, true);
    reels.object().setActive(true);
    WinController->reelsGroupController = reels;
}

void SlotGameController::listen(SlotReelsGroupController& reels, bool isListening) {
    // One list serves for adding and removing, so the two can't drift apart. The method is a
    // template argument that can't be deduced, hence the calls by operator().
    const auto bind = [=]<auto Method>(auto& event, auto& listener) {
        isListening ? event.template add<Method>(listener) : event.template remove<Method>(listener);
    };
    bind.operator()<&SlotGameController::onReelsComplete>(reels.onReelsSpinComplete, *this);
    bind.operator()<&SlotGameController::land>(reels.onReelSpinStop, *this);
    bind.operator()<&ReelLanding::startAnticipation>(reels.onAnticipationStart, *Landing);
    bind.operator()<&ReelLanding::endAnticipation>(reels.onAnticipationFinish, *Landing);
    bind.operator()<&SlotGameController::onGaffingUpdated>(reels.onGaffingUpdated, *this);
    bind.operator()<&SlotGameController::onGaffingStart>(reels.onGaffingStart, *this);
}

// Free spins may be played on other strips, and placeholders look like what they may stand for. What is in sight stays
// until it scrolls away.
void SlotGameController::showStrips() {
    for (std::size_t reel = 0; reel < spin().Reels.size(); reel++) {
        // A held reel doesn't turn, so a new strip would never scroll into sight.
        if (spin().Reels[reel].IsHeld) continue;
        reels().ReelControllers[reel]->View->modifyStrip(rules().stripOf(spin(), reel, _random), false);
    }
}

std::vector<ReelStop> SlotGameController::stops() const {
    std::vector<ReelStop> stops;
    for (std::size_t reel = 0; reel < spin().Reels.size(); reel++) {
        const SpunReel& spun = spin().Reels[reel];
        if (spun.IsHeld) continue;
        int stop = spun.stop();
        // Each show may move the stop, and the last one that names a stop wins: if the rules say
        // 12, one show 7 and the next nothing, the reel lands at 7.
        for (const auto& show : _shows) stop = show->landsAt(spin(), reel).value_or(stop);
        // The reel's number goes along because held reels are left out: with reel 1 of three held,
        // the entries are for reels 0 and 2.
        stops.push_back({static_cast<int>(reel), stop, isHeldBack(reel)});
    }
    return stops;
}

// Respins may end as they began, and still be hoped for: their shows know it.
bool SlotGameController::isHeldBack(std::size_t reel) const {
    // Asked before the check for repeated stops, which would otherwise rule out the respins that a
    // show still hopes for.
    if (std::ranges::any_of(_shows, [&](const Ref<Show>& show) { return show->holdsBack(spin(), reel); })) return true;
    const auto stops = [](const Spin& spin) { return spin.Reels | std::views::transform(&SpunReel::stop); };
    // The first spin of a game has none before it to be compared with.
    const bool isKnown = _at > 0 && std::ranges::equal(stops(spin()), stops(*rules().game()[_at - 1]));
    if (isKnown) return false;  // a win that is only repeated
    if (std::ranges::any_of(rules().triggers(), [&](const Trigger* each) { return each->isAwaited(spin(), reel); }))
        return true;
    const auto covers = [this](const Ref<Show>& show) {  // hope would give away what lies beneath
        for (std::size_t each = 0; each < spin().Reels.size(); each++) {
            if (show->covers(spin(), each)) return true;
        }
        return false;
    };
    return rules().awaitsGreatWin(spin(), reel) && std::ranges::none_of(_shows, covers);
}

// Between games testers step the reels: there is no spin then whose symbols could make a show.
void SlotGameController::land(SlotReelController& reel) {
    const auto index = static_cast<std::size_t>(reel.reel().Index);
    const auto hides = [=](const auto& show) { return show->hides(index); };
    // A reel that a show hides stops without a sound, in and between games.
    if (std::ranges::none_of(_shows, hides)) Landing->playStop(reel);
    if (_state != GamePhase::Spinning) return;
    const auto covers = [&](const auto& show) { return show->covers(spin(), index); };
    // One show that covers the reel silences all of them, since a greeting would tell what is
    // beneath.
    if (std::ranges::any_of(_shows, covers)) return;
    Landing->greetTriggers(reel);
    for (const auto& show : _shows) show->land(spin(), reel);
}

// The mini game's sign appears over another reel after each spin.
void SlotGameController::onReelsComplete() {
    if (!_screenPositions) return;
    const auto& controllers = reels().ReelControllers;
    const auto& reel = controllers[_random.below(static_cast<std::uint32_t>(controllers.size()))];
    _screenPositions->setPosition(ScreenPositionKey::REEL_CENTER_SYMBOL_POSITION, *reel->View->symbolsContainer);
}

void SlotGameController::onGaffingStart() {
    // Wins of the last game would be highlighted over symbols that the tester is about to move.
    if (_params.IsHighlightingWin) start(clearWins());
    showUsualStrips(rules(), *BaseReels);
}

// The stops that a tester has set by hand are those of the next spin.
void SlotGameController::onGaffingUpdated() {
    std::vector<int> stops;
    for (const auto& reel : reels().ReelControllers) stops.push_back(reel->View->currentSymbol()->Stop);
    rules().force({{std::move(stops)}});
}

void SlotGameController::setReelGaffingEnabled(bool enabled) {
    BaseReels->setGaffingButtons(enabled);
}

// --- Wins ----------------------------------------------------------------------------------------------------------

Routine SlotGameController::showLineWins() {
    const std::int64_t win = spin().lineWin();
    // Lost means that the whole game has brought nothing and no spin is left; a losing spin before
    // a further one doesn't count.
    const bool isLost = _won + spin().totalWin() == 0 && !spin().HasNext;
    Lights->upTo("loss", isLost && !_params.AutoSpin ? everybody : 0);
    if (win == 0) co_return;
    // The tune goes by the win as a multiple of the bet: 250 at a bet of 100 gives 2.5.
    Music->playTune(static_cast<double>(win) / static_cast<double>(spin().Bet), ownTune());
    std::int64_t later = 0;
    // Shows may keep back a part of the line win to count it in their own scene. If 20 of 50 are
    // kept back, the meter gets 30 now, and finishSpin() adds whatever is still uncounted by then.
    for (const auto& show : _shows) later += show->countsLater(spin());
    count(win - later);
    lightWins(spin().reelsCombos());
    _cabinet->playFrameLights();
    reels().darkenReelsBackground();
    std::vector<WinData> wins = winsOf(spin().reelsCombos());
    // Lines can only be switched off here, so wins that have none to draw stay without.
    for (WinData& each : wins) each.ShowLines = each.ShowLines && !Look.LinesComeLater;
    if (!wins.empty()) co_await WinController->playWinLines(wins);
    _cabinet->stopFrameLights();
}

Sound SlotGameController::ownTune() const {
    for (std::size_t i = 0; i < Look.OwnTunes.size(); i++) {
        // The first entry that fits decides, so their order in the look matters. The word
        // "features" stands for no symbol and fits any spin outside the base game.
        const auto& [picture, count] = Look.OwnTunes[i];
        const Symbol symbol = picture == "features" ? nullptr : rules().Tables.symbol(picture);
        const auto shows = [&](const Combo& win) {
            const std::size_t symbols = win.Factor > 0 ? spin().countInWin(symbol, win) : 0;
            // Where ways are paid, reels count instead of symbols: four symbols spread over three
            // reels are a three.
            return (symbols > 0 && paysWays(win, rules()) ? reelsIn(win) : symbols) >= count;
        };
        // Tunes are numbered from 1, so the entry at index 0 plays win_picture_1.
        if (symbol ? std::ranges::any_of(spin().reelsCombos(), shows) : !spin().isBaseGame())
            return "win_picture_" + std::to_string(i + 1);
    }
    return {};
}

// Lamps tell which lines have won, how often symbols have multiplied a win there, and how many have won beside them.
// Whoever looks on from the machine is glad.
void SlotGameController::lightWins(std::span<const Combo> wins) {
    int factor = 0, scattered = 0;
    std::set<int> lines;
    for (const Combo& win : wins) {
        if (win.Factor <= 0 || !win.Line) continue;
        if (!isDrawn(win, rules())) {
            // Hits has a bit for each cell that has won: with three bits set, three symbols are
            // scattered. The largest of such wins is shown.
            scattered = std::max(scattered, std::popcount(win.Hits));
            continue;
        }
        const auto isIt = [&](const Line& line) { return line->Name == win.Line->Name; };
        // Lamps count lines from 1, so the line at index 0 lights number 1.
        lines.insert(static_cast<int>(std::ranges::find_if(rules().lines(), isIt) - rules().lines().begin()) + 1);
        double sum = 0;
        for (Cell cell : win.Line->Cells) {
            const double times = spin().Reels[cell.Reel].symbols()[cell.Row]->factor();
            // Factors on a line are added up, not multiplied: 2 and 3 give 5. Cells that aren't
            // part of the win are left out, and the line with the highest sum is shown.
            if (win.hits(cell) && times > 1) sum += times;
        }
        factor = std::max(factor, static_cast<int>(sum));
    }
    Lights->upTo("joy", wins.empty() ? 0 : everybody);
    Lights->all("line", lines);
    Lights->only("factor", factor);
    Lights->only("scatter", scattered);
}

// The highest win first. Combinations that pay nothing only begin features.
std::vector<WinData> SlotGameController::winsOf(std::span<const Combo> combos) const {
    std::vector<const Combo*> paid;
    for (const Combo& combo : combos) {
        if (combo.Factor > 0) paid.push_back(&combo);
    }
    // Stable, so wins that pay the same keep the order in which the rules found them.
    std::ranges::stable_sort(paid, std::greater(), &Combo::Factor);
    std::vector<WinData> wins;
    for (const Combo* combo : paid) {
        const WinData win = WinData::of(*combo, isDrawn(*combo, rules()));
        // A win by ways becomes several entries, one for each way, and the other kind stays a
        // single one. The cast gives both branches the same type.
        paysWays(*combo, rules()) ? void(std::ranges::move(splitIntoWays(win), std::back_inserter(wins)))
                                  : wins.push_back(win);
    }
    return wins;
}

// Taken by value, because a coroutine may outlive the list its caller made. Unlike winsOf() it
// neither sorts nor drops wins that pay nothing, so triggers can be shown by it.
Routine SlotGameController::showWins(std::vector<const Combo*> wins) {
    std::vector<WinData> shown;
    for (const Combo* win : wins) shown.push_back(WinData::of(*win, isDrawn(*win, rules())));
    reels().darkenReelsBackground();
    co_await WinController->playWinLines(shown);
}

Routine SlotGameController::tellHidden(const Combo& win) {
    for (const auto& show : _shows) co_await show->tellHidden(spin(), win);
}

std::unique_ptr<ProgressiveJackpotController> SlotGameController::jackpotMeters() const {
    return std::make_unique<ProgressiveJackpotController>(_jackpots.get(), _wagerClaimed.get(), _games.get());
}

// On each line where it has come about: more of them may win more.
Routine SlotGameController::showTrigger(const Combo* trigger, Sound fanfare) {
    if (!trigger) co_return;
    Music->playFanfare(fanfare);
    std::vector<const Combo*> lines{trigger};
    for (const Combo& other : spin().reelsCombos()) {
        // Compared by address, so that the trigger itself, already first in the list, isn't added
        // twice.
        if (&other != trigger && other.RuleSetId == trigger->RuleSetId) lines.push_back(&other);
    }
    co_await showWins(std::move(lines));
    co_await clearWins();
}

Routine SlotGameController::skipWin() {
    if (_state == GamePhase::WinSkipping) co_return;
    // Set before the wait, so that a further press finds the phase changed and doesn't skip again.
    setState(GamePhase::WinSkipping);
    co_await clearWins();
    _frontPanel->stopWinMeterBang();
}

Routine SlotGameController::clearWins() {
    reels().resetReelsBackgroundColor();
    co_await WinController->reset();
}

Routine SlotGameController::pause(double duration) {
    // A hurried player doesn't wait at all.
    if (!isHurried()) co_await seconds(duration);
}

void SlotGameController::count(std::int64_t coins) {
    constexpr float duration = 1;
    _frontPanel->stopWinMeterBang();
    // Starts where the last count was heading, even if that was cut short: with 30 counted, 20
    // more run from 30 to 50.
    const std::int64_t from = std::exchange(_counted, _counted + coins);
    _frontPanel->bangMeter(from, _counted, duration);
}

const SceneObject& SlotGameController::winMeter() const {
    return _frontPanel->winMeter();
}

std::shared_ptr<ISlotGameResult> SlotGameController::result() {
    auto result = std::make_shared<ISlotGameResult>();
    result->Game = slotId();
    result->Wager = _bet;
    result->Surcharge = _surcharge;
    // Takes in spins that haven't been shown yet, so the total is complete from the start of the
    // game.
    for (const auto& played : rules().game()) {
        result->TotalWin += played->totalWin();
        result->GiftBet = std::max(result->GiftBet, played->GiftBet);
    }
    // A threshold of 0 switches this off; otherwise it is a multiple of the bet, turned into coins
    // before it is compared.
    result->IsCelebrated = Look.CelebratesFrom > 0 && result->TotalWin >= inCoins(Look.CelebratesFrom, _bet);
    result->IsScriptedSpin = rules().isScripted();
    result->BonusGameType = rules().bonusGames();
    result->MinWager = _common->minWager();
    result->MaxWager = _common->maxWager();
    result->IsMiniChallengeActive = _params.IsMiniChallengeActive;
    if (_isProgressLoaded) result->Progress.text = _levels.progress();
    result->ProgressOf = rules().progressOf();
    for (const auto& show : _shows) show->report(*result);
    // Comes last, to put its mark before whatever type stands there after the shows have reported:
    // x becomes buy_now_feature+x.
    if (_surcharge > 0) result->BonusGameType = "buy_now_feature+" + result->BonusGameType;
    return result;
}

// --- Testers -------------------------------------------------------------------------------------------------------

std::vector<std::string> SlotGameController::cheats() const {
    std::vector<std::string> all;
    for (const auto& part : rules().parts()) {
        for (const std::string& cheat : part->cheats()) all.push_back(part->Name + ": " + cheat);
    }
    return all;
}

// The game that is still shown knows nothing of it: an answer of the player's decides that one anew, and what they have
// seen of it must stay as it was.
void SlotGameController::cheat(std::string_view text) {
    // Choices are only added, never removed, because obeyTesters() counts by their position.
    _wanted.emplace_back(text);
    if (!isBusy()) refresh();
}

// Other rules may hold at other bets. They hear of a choice when the player comes to them.
void SlotGameController::obeyTesters() {
    // Each set of rules has its own count of choices heard, and a new one starts at 0. After three
    // choices, rules that have heard two get the third, and rules new to the player get all three
    // in order. One that fails is logged and not tried again.
    for (std::size_t& obeyed = _obeyed[_rules]; obeyed < _wanted.size(); obeyed++) {
        const std::string& text = _wanted[obeyed];
        attempt("There is no choice '" + text + "'", [&] { rules().obey(text); });
    }
}

}  // namespace pyxa
