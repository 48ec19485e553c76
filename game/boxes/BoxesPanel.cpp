/*
 * Shows how far the player has come in the mini-game, as a board or a small medal beside the reels
 * and as a medal in the lobby. The state belongs to the MiniGameSubsystem: its changes arrive in
 * onStateChanged(), which either lets a token fly or goes straight to light(), where lamps, rings,
 * texts and gifts are set. onUpdate() renews the clock and, at a machine, lets fit() choose the
 * form that has room. Moves and bets lead to explain(), which decides whether a hint is due, and
 * say() shows it.
 */
#include "game/boxes/BoxesPanel.h"

#include "app/api/IAnalyticsProvider.h"
#include "core/audio/ISoundService.h"
#include "core/ui/ScreenPositionsModel.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "core/utility/TimeUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Stage.h"
#include "game/boxes/GiftBox.h"
#include "game/boxes/MiniGameSubsystem.h"
#include "game/machine/MachineSides.h"
#include "game/progress/FirstSteps.h"
#include "game/store/CasinoPictures.h"
#include "game/topbar/SignRow.h"
#include "game/ui/Guards.h"
#include "game/ui/Room.h"
#include "game/ui/Shapes.h"
#include "game/ui/Told.h"

namespace pyxa {
namespace {

constexpr Vec2 full{194, 182};
constexpr float narrow = 0.78F;  // of it
// They name the cool-downs and are compared by address further down, so explain() must be given
// these very constants.
constexpr const char *eligibleHint = "tokens", *betHint = "bet";
constexpr float betweenHints = 240, reading = 5;  // seconds
constexpr float showing = 0.73F, flight = 0.37F;  // seconds

PicturePtr lamp(bool isLit) {
    // A lit lamp keeps the colours of the drawing, a dark one replaces them.
    return drawPicture("boxes/lamp", {28, 28},
                       isLit ? SvgValues{} : SvgValues{{"main", "#3a2274"}, {"star", "#1c0a4a"}});
}

}  // namespace

void BoxesPanel::construct() {
    // Comes before the listeners, since these use the objects that it makes.
    build();
    _game->OnStateChanged.add<&BoxesPanel::onStateChanged>(*this);
    _betChangedSignal->addListener<&BoxesPanel::onBetChanged>(*this);
    _navigationMoveFinishedSignal->addListener<&BoxesPanel::onMoved>(*this);
    for (const char* hint : {eligibleHint, betHint}) _hints.add(hint, betweenHints);
}

void BoxesPanel::build() {
    _panel = Skin::addObject(_sides->right(), "BoxesPanel", {0, 174}, full);
    _board = Skin::addImage(*_panel, "world/prize", {}, full, {{"main", "#3a1494"}}).object();
    _board->add<ClipPlayer>();
    _board->add<Button>().clicked.add<&BoxesPanel::onClicked>(*this);
    addGift(*_board, {-45, -27}, 0.5F);
    _countText = Skin::addText(*_board, "", {43, 26}, {80, 64}, Skin::golden(46));
    _hintText = Skin::addText(*_board, "TOKENS", {44, -12}, {96, 20}, Skin::plain(13.5F, 0xe0d0ff));
    _lampRow = Skin::addObject(*_board, "Lamps", {0, -50}, {});
    SceneObject& time = Skin::addImage(*_board, "world/pill", {0, -89}, {96, 28}, {{"main", "#4a1ca8"}}).object();
    _timeText = Skin::addText(time, "", {0, 1}, {84, 22}, Skin::plain(13.5F));
    // _narrow and _below show nothing and only mark areas for isTaken(). The narrow one is moved
    // by 11% of the full size, so that it ends at the same edge: 194 * 0.11 + 194 * 0.78 / 2 = 97,
    // half the full width.
    _narrow = Skin::addObject(*_panel, "Narrow", full * ((1 - narrow) / 2), full * narrow);
    _below = Skin::addObject(*_panel, "Below", {0, -192}, {116, 160});
    buildSmall();
    // Hidden until onStateChanged() finds a game.
    _panel->setActive(false);
}

// Two medals: one in the panel, for machines without room for the board, and one in the lobby,
// which is a root with a Canvas of its own because the panel belongs to the machine's side. Both
// add their gift and ring to the same lists as the board, so light() needs no distinction.
void BoxesPanel::buildSmall() {
    _medal = addMedal(*_panel, {70, 76}, 54);
    _medal->setActive(false);
    _lobbyMedal = world().addRoot("BoxesMedal");
    SignRow::in(world()).add(*_lobbyMedal, Sign::Boxes);
    _lobbyMedal->add<Canvas>(200);
    SceneObject& medal = addMedal(*_lobbyMedal, {0, 10}, 68);
    SceneObject& count = Skin::addImage(medal, "world/pill", {0, -42}, {74, 27}, {{"main", "#4a1ca8"}}).object();
    _lobbyCount = Skin::addText(count, "", {0, 1}, {62, 20}, Skin::plain(14));
    _lobbyMedal->setActive(false);
}

// Its heart beats when there are boxes to open.
void BoxesPanel::addGift(SceneObject& parent, Vec2 at, float scale) {
    SceneObject& gift = GiftBox::build(parent, at, scale, 0).object();
    // The gift lies on top of a button, and the click has to go through to it.
    gift.add<CanvasGroup>().blocksInput = false;
    _gifts.emplace_back(gift.add<ClipPlayer>("ready: heartbeat loop"));
}

// Where there is no room for lamps, a ring closes.
SceneObject& BoxesPanel::addMedal(SceneObject& parent, Vec2 at, float size) {
    SceneObject& medal =
        Skin::addImage(parent, "world/medal", at, {size, size * 1.04F}, {{"main", "#3a1494"}}).object();
    medal.add<Button>().clicked.add<&BoxesPanel::onClicked>(*this);
    addGift(medal, {0, size * -0.26F}, size * 0.0035F);
    auto& ring = Skin::addObject(medal, "Ring", {0, 1}, Vec2{1, 1} * (size + 5)).add<Ring>();
    ring.width = size * 0.11F;
    ring.color = Color::hex(0xffd24d);
    _rings.emplace_back(ring);
    return medal;
}

// Called when the target has changed. The row is at most 160 wide and centred: 5 lamps stand 32
// apart, from -64 to 64, while 10 stand 16 apart and shrink to 16. They have no picture until
// light() gives them one.
void BoxesPanel::buildLamps(int count) {
    for (const Ref<Image>& each : _lamps) each->object().destroy();
    _lamps.clear();
    const float gap = std::min(32.0F, 160 / static_cast<float>(count));
    for (int i = 0; i < count; i++) {
        const float x = gap * (static_cast<float>(i) - static_cast<float>(count - 1) / 2);
        Image& image = Skin::addObject(*_lampRow, "Lamp", {x, 0}, Vec2{1, 1} * std::min(28.0F, gap)).add<Image>();
        // So that a click on a lamp reaches the board.
        image.takesPointer = false;
        _lamps.emplace_back(image);
    }
}

void BoxesPanel::onStateChanged() {
    const MiniGameModel* model = _game->model();
    _panel->setActive(model != nullptr);
    _lobbyMedal->setActive(model && !_isAtMachine);
    if (!model) return;
    // Must come before the flight and before light(), which both go through the lamps.
    if (std::ssize(_lamps) != model->game().Target) buildLamps(model->game().Target);
    if (!model->game().Icon.empty()) _pictures->fetch(model->game().Icon);
    // The token in the air lights the lamps when it lands, with the progress of that moment, so
    // nothing is lost by leaving here.
    if (_flying.isRunning()) return;
    // Just one token more is worth a flight, and only where it can be seen. From 2 to 3 it flies,
    // from 2 to 5 or back to 0 the lamps change at once.
    if (model->progress() == _lit + 1 && _panel->activeInHierarchy()) {
        _flying = start(fly());
    } else {
        light(model->progress());
    }
}

// A token appears where the reels have left it, and flies to its lamp.
Routine BoxesPanel::fly() {
    const MiniGameModel* model = _game->model();
    const auto here = [this](Vec2 screen) { return Stage::current().toObject(*_panel, screen); };
    const Vec2 from = here(_screenPositions->getPosition(ScreenPositionKey::REEL_CENTER_SYMBOL_POSITION));
    // The lamp that is next, so with two lit it is the third, at index 2. Beyond the last one it
    // stays with the last.
    const SceneObject& lamp =
        _lamps[static_cast<std::size_t>(std::min(_lit, static_cast<int>(std::ssize(_lamps)) - 1))]->object();
    const Vec2 to = here(Stage::current().toScreen(_size == Size::Medal ? *_medal : lamp));
    const std::string& icon = model->game().Icon;
    SceneObject& token = Skin::addObject(*_panel, "Token", from, {56, 58});
    // The built-in token is drawn only where the game names no icon of its own.
    if (icon.empty()) Skin::addImage(token, "boxes/token", {}, {56, 58}).takesPointer = false;
    _pictures->hang(token, icon);
    Tweens& tweens = world().tweens();
    token.place.scale = {0.2F, 0.2F, 1};
    // Grows for 60% of the showing time and rests for the other 40%, 0.73 seconds together.
    co_await tweens.scale(token, {1.5F, 1.5F, 1}, showing * 0.6F).ease(Ease::OutBack);
    co_await seconds(showing * 0.4F);
    // Not awaited, so that it shrinks while it moves.
    tweens.scale(token, {0.5F, 0.5F, 1}, flight);
    co_await tweens.move(token, {to.x, to.y, 0}, flight).ease(Ease::InQuad);
    token.destroy();
    // The game may have ended or changed during the flight, so the old pointer is no longer used.
    model = _game->model();
    _soundService->play(model && model->isClaimState() ? "meter_full" : "token_land");
    if (model) light(model->progress());
}

// Brings everything to the given count, on the board and on both medals. There must be a model,
// which the callers check.
void BoxesPanel::light(int count) {
    const MiniGameModel& model = *_game->model();
    for (int i = 0; i < std::ssize(_lamps); i++) {
        Image& image = *_lamps[static_cast<std::size_t>(i)];
        image.setPicture(lamp(i < count));
        // Only lamps that are newly lit jump. With 2 lit and 4 to come, these are the ones at 2
        // and 3, so _lit may change only after the loop.
        if (i >= _lit && i < count) {
            image.object().place.scale = {1.8F, 1.8F, 1};
            world().tweens().scale(image.object(), {1, 1, 1}, 0.4F).ease(Ease::OutBack);
        }
    }
    _lit = count;
    const bool isReady = model.isClaimState();
    _countText->setText(isReady ? "PICK!" : std::to_string(count) + "/" + std::to_string(model.game().Target));
    _hintText->setText(isReady ? "OPEN NOW" : "TOKENS");
    for (const Ref<ClipPlayer>& gift : _gifts) {
        if (!isReady) gift->stop();
        // Also called when nothing has changed for the gift, whose beat mustn't start afresh then.
        if (isReady && !gift->isPlaying()) gift->play("ready", true);
    }
    // Greyed while the bet is too low to find tokens.
    _board->get<Image>()->color = _game->isEligible() ? Color{} : Color{0.55F, 0.55F, 0.65F, 1};
    for (const Ref<Ring>& ring : _rings)
        ring->share = static_cast<float>(count) / static_cast<float>(model.game().Target);
}

void BoxesPanel::onUpdate() {
    if (!_game->model()) return;
    const std::string time = TimeUtil::toTimerFormat(std::chrono::seconds(_game->secondsLeft()));
    // In the lobby time and count take turns on one small sign. When boxes are ready it keeps
    // saying so.
    const bool isTimesTurn = SignRow::isTimesTurn(world()) && !_game->model()->isClaimState();
    _timeText->setText(time);
    _lobbyCount->setText(isTimesTurn ? time : _countText->text());
    if (_isAtMachine) fit();
}

bool BoxesPanel::isAboveAnother() const {
    // An object without any Graphic below it shows nothing and doesn't count as a neighbour.
    return std::ranges::any_of(_sides->right().children(), [this](const auto& panel) {
        return _panel != panel.get() && panel->template getBelow<Graphic>();
    });
}

// Where the panel below has to fold, its medal comes up here.
bool BoxesPanel::isCornerNeeded() const {
    return _sides->isTaken(*_below) && isAboveAnother();
}

// Beside a lever there is still room for a narrow one.
void BoxesPanel::fit() {
    // Tries the forms from the largest to the smallest. The medal goes first if the panel below
    // needs this corner, even where the board itself would fit.
    const Size size = isCornerNeeded()             ? Size::Medal
                      : !_sides->isTaken(*_panel)  ? Size::Full
                      : !_sides->isTaken(*_narrow) ? Size::Narrow
                                                   : Size::Medal;
    // This runs in each frame, and without the early return the tween below would start anew each
    // time.
    if (std::exchange(_size, size) == size) return;
    _board->setActive(size != Size::Medal);
    _medal->setActive(size == Size::Medal);
    _board->place.position = size == Size::Narrow ? _narrow->place.position : Vec3();
    const float scale = size == Size::Narrow ? narrow : 1;
    SceneObject& coming = size == Size::Medal ? *_medal : *_board;
    // Starts at 0.4 of the size that it grows to: the narrow board goes from 0.312 to 0.78.
    coming.place.scale = Vec3{1, 1, 1} * (0.4F * scale);
    world().tweens().scale(coming, Vec3{1, 1, 1} * scale, 0.25F).ease(Ease::OutBack);
}

void BoxesPanel::onClicked(Button&) {
    const MiniGameModel* model = _game->model();
    if (!model) return;
    const char* click = _game->isEligible() ? "available_counter_intro" : "unavailable_counter_increase_bet";
    if (_analytics) _analytics->postClickTrackEvent(click);
    // Full lamps open the boxes from anywhere. Otherwise the lobby opens the game, while at a
    // machine the player is told what to do there.
    if (model->isClaimState()) {
        _game->showGame("mini_game_ready");
    } else if (!_isAtMachine) {
        _game->showGame("manual");
    } else {
        explain(currentHint(), true);
    }
}

// --- Hints -----------------------------------------------------------------------------------------------------------

void BoxesPanel::onMoved(const WorldNavigationMoveArgs& place) {
    _isAtMachine = place.Destination == NavigationState::Slot;
    if (_hint) _hint->destroy();
    // Whether the lobby's medal is shown depends on _isAtMachine, so it has to be set anew after
    // each move.
    onStateChanged();
    if (_isAtMachine && _game->model() && !_game->model()->isClaimState()) _explaining = start(explainSoon());
}

// Once the others that are told of the player's move stand in their places. Whoever bets too little hears first what it
// is about.
Routine BoxesPanel::explainSoon() {
    co_await seconds(0.5F);
    const auto isQuiet = [this] { return _guards->isQuiet(); };
    co_await until(isQuiet);
    // During the waits the player may have left the machine or the game may have ended. The same
    // is asked again after the next wait.
    if (!_isAtMachine || !_game->model()) co_return;
    // before is a copy and not a reference, as the & belongs to now alone. It holds the game that
    // was explained last, so the longer explanation comes once for each new game.
    const std::string &now = _game->model()->game().UID, before = std::exchange(_explained, now);
    if (before != now && !_game->isEligible()) {
        explain(eligibleHint, false);
        co_await until(isQuiet);
    }
    if (_isAtMachine && _game->model()) explain(currentHint(), false);
}

// Higher bets find more tokens.
void BoxesPanel::onBetChanged(const BetChangedArgs& bet) {
    const MiniGameModel* model = _game->model();
    // A bet of 0 on either side is no change that the player has made.
    if (!model || bet.OldBet == 0 || bet.NewBet == 0) return;
    if (_betHint && model->isEligible(bet.NewBet)) _betHint->destroy();  // they have done so
    // Whoever has just dropped below the needed bet hears of it at once, as if they had asked.
    // With full lamps the bet doesn't matter.
    if (model->isEligible(bet.OldBet) && !model->isEligible(bet.NewBet) && !model->isClaimState())
        explain(currentHint(), true);
    // The board moves only if the change makes tokens more or less frequent.
    if (model->oddsOf(bet.OldBet) == model->oddsOf(bet.NewBet)) return;
    _board->get<ClipPlayer>()->play(bet.NewBet > bet.OldBet ? "pop" : "shake", false);
}

const char* BoxesPanel::currentHint() const {
    return _game->isEligible() ? eligibleHint : betHint;
}

// Unasked, each is told only now and then, and not to those who still learn where everything is.
void BoxesPanel::explain(const char* hint, bool isAsked) {
    // Nothing is said over another hint or an open game, nor about a bet that isn't too low. The
    // cool-down and the first steps hold back only what nobody has asked for.
    if (_hint || _game->isShown() || (hint == betHint && !_game->isBetTooLow()) ||
        (!isAsked && (_hints.hasCoolDown(hint) || (_firstSteps && _firstSteps->areLeft()))))
        return;
    // Also after a click, so that the same isn't told again unasked within the next 240 seconds.
    _hints.updateCooldown(hint);
    if (hint == betHint) {
        say("Bet over " + StringUtil::getPriceFormat(_game->eligibleBet()) + " to participate", "");
        // Kept apart, so that onBetChanged() can take this hint away once the bet is high enough.
        _betHint = _hint;
        return;
    }
    say("Spins leave tokens on the reels. " + std::to_string(_game->model()->game().Target) +
            " of them open gift boxes!",
        "LOOK INSIDE");
}

void BoxesPanel::onLookInside() {
    _game->showGame("counter_intro");
}

// Below the panels and as narrow as they are: beside them the reels turn.
void BoxesPanel::say(const std::string& text, const char* button) {
    constexpr float width = 194;
    // An empty button text means no button and a lower box. The place is its middle: alone and
    // without a button it stands at -106 - 84 / 2 = -148.
    const float height = *button ? 142 : 84, top = isAboveAnother() ? -278 : -106;
    Stage& stage = Stage::current();
    // The hint is a Told itself, so those still standing end before it comes.
    Told::end(world());
    const std::vector<Rect> buttons = stage.buttons();  // before it covers any
    _hint =
        Skin::addImage(*_panel, "world/prize", {0, top - height / 2}, {width, height}, {{"main", "#3a1c90"}}).object();
    // The wished place is measured on the stage, moved to where no button is covered, and turned
    // back into the panel's own measure.
    const Rect area = stage.areaOf(*_hint);
    const Vec2 room = stage.toObject(*_panel, findRoom(area.center(), {area.width, area.height}, buttons));
    _hint->place.position = {room.x, room.y, 0};
    TextStyle style = Skin::plain(15);
    style.width = width - 30;
    Skin::addText(*_hint, text, {0, *button ? 24.0F : 3.0F}, {width - 24, 80}, style);
    if (*button) {
        Skin::addButton(*_hint, button, {0, -44}, {156, 40}).OnClick.add<&BoxesPanel::onLookInside>(*this);
    }
    _hint->add<Told>(reading);
}

}  // namespace pyxa
