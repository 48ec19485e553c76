/*
 * Builds the bingo hall and runs it as one endless routine: play() deals a card, teaches if
 * needed, draws balls until the card is won or its time is over, then ends it and starts again.
 * The button and the routine meet in _presses: onPlay() counts a press up, drawBalls() counts it
 * down when its ball is done, and dealNext() takes one as a wish to try again. The state of the
 * card is read from BingoSubsystem, whose current game changes in playBall() and endGame(), so
 * anything needed from the old game must be taken before those calls.
 */
#include "game/bingo/BingoWidget.h"

#include "app/session/PlayerResources.h"
#include "app/session/PlayerSignals.h"
#include "core/audio/HushedMusic.h"
#include "core/ui/ScreenPositionsModel.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "core/utility/TimeUtil.h"
#include "engine/base/Random.h"
#include "engine/scene/World.h"
#include "engine/ui/ParticlesView.h"
#include "engine/ui/Pictures.h"
#include "game/bingo/BingoSubsystem.h"
#include "game/bingo/BingoTutorial.h"
#include "game/bonuses/Bubble.h"
#include "game/bonuses/GiftDialog.h"
#include "game/lobby/WorldParts.h"
#include "game/topbar/TopBar.h"
#include "game/ui/Ground.h"
#include "game/ui/OfferTriggers.h"
#include "game/ui/PyxaUISubsystem.h"

namespace pyxa {
namespace {

using enum WidgetDisplayOptions;

constexpr Vec2 cardPlace{0, -66}, stackPlace{-500, -207};
// Factor on the speed of run(): a flight of 1.35 seconds then takes about 0.5.
constexpr float hurry = 2.7182817F;
constexpr float flight = 1.35F, landing = 0.35F, miss = 1.4F;  // seconds
// lock and blink don't go through run(), so a hurried player doesn't shorten them.
constexpr float cardComes = 0.8F, cardStays = 0.4F, cardLeaves = 0.9F, lock = 0.5F, blink = 0.135F;
constexpr const char* noBalls = "No balls left! Hourly bonuses, challenges and gift boxes bring more";
constexpr const char* noAnswer = "The casino takes longer than usual. Please try again.";

// The stage is 1280 by 720 with its origin in the middle and y pointing up, so at(184, 241) gives
// {-456, 119}.
Vec2 at(float x, float y) {  // on the screen, from its upper left corner
    return {x - 640, 360 - y};
}

TextStyle pale(float size) {
    return Skin::plain(size, 0xd8e8ff);
}

void buildHall(SceneObject& screen) {
    auto& view = screen.add<BingoWidget>();
    view.ActivationClip = "fade in";
    view.DeactivationClip = "fade out";
    SceneObject& stage = addBelowPurse(screen);
    stage.get<Canvas>()->sortingOrder++;  // before the boxes, which take no press while it is open
    view.Stage = stage;
    view.Hall = addGround(stage).add<Image>();
    view.Prize = Skin::addObject(stage, "Prize", at(184, 241), {334, 341});
    SceneObject& time = Skin::addImage(stage, "bingo/frame", at(184, 470), {334, 99}, {{"main", "#14186a"}}).object();
    Skin::addImage(time, "icon", {-120, 3}, {42, 42}, {{"role", "clock"}, {"main", "#8ad0ff"}});
    TextStyle title = pale(14), hours = Skin::plain(36);
    title.align = hours.align = TextStyle::Align::Left;
    Skin::addText(time, "TIME LEFT", {26, 23}, {220, 22}, title);
    view.TimeText = Skin::addText(time, "", {26, -6}, {220, 44}, hours);
    view.Next = Skin::addObject(stage, "Next", at(184, 569), {282, 86});
    view.BallMachine = BallMachineView::build(stage);
    view.Card = GameCardView::build(stage, cardPlace);
    // Hidden until deal() brings it, though onCreated() already fills it.
    view.Card->object().setActive(false);
    view.InfoButton = Skin::addIconButton(stage, "info", at(1186, 28), 52, Skin::BLUE);
    view.CloseButton = Skin::addIconButton(stage, "close", at(1242, 28), 52, Skin::RED);
    view.CloseButton->object().getOrAdd<Button>().answersEscape = true;
}

}  // namespace

void BingoWidgetController::onCreated() {
    _popups = _guards->holdPopups("Bingo");
    _bingoBallsChangedSignal->addListener<&BingoWidgetController::onBallsChanged>(*this);
    _screenPositions->setPosition(ScreenPositionKey::TOP_BAR_BINGO_BALLS, widget().BallMachine->Count->object());
    widget().BallMachine->PlayButton->OnClick.add<&BingoWidgetController::onPlay>(*this);
    // Stays off until the tutorial or drawBalls() allows a press; before that no card is on the
    // table.
    widget().BallMachine->PlayButton->setInteractable(false);
    countBalls();
    widget().InfoButton->OnClick.add<&BingoWidgetController::onInfo>(*this);
    widget().CloseButton->OnClick.add<&BingoWidgetController::close>(*this);
    showHall();
    widget().Card->show(_bingo->currentGame());  // so that its pictures are there when it comes
    _music = playMusic(*_musicService, "bingo_music");
}

// The first card comes while the player is greeted.
Routine BingoWidgetController::play() {
    const RoutineHandle greeting = start(greet());
    // The greeting runs once, beside the first deal; for later cards its handle has long stopped
    // and the wait ends at once.
    for (;;) {
        co_await deal();
        co_await until([greeting] { return !greeting.isRunning(); });
        if (_tutorial->isNeeded()) {
            widget().InfoButton->setInteractable(false);  // Glim would speak on before the rules
            co_await _tutorial->teach(widget());
            widget().InfoButton->setInteractable(true);
        }
        // Counted again because a skipped lesson leaves the counter blank, as nothing rolled it
        // up.
        countBalls();
        // Only for a card already begun: a player who returns to it without balls is told at once,
        // not after a press in vain.
        if (_bingo->isInProgress() && _bingo->currentGame().Step > 0) missBalls();
        co_await drawBalls();
        co_await end();
    }
}

Routine BingoWidgetController::greet() {
    const auto greeting = _uiManager->present(WidgetName::BingoStartGame, Additive | Animated);
    co_await greeting;
    co_await waitForWidgetDismissed(greeting->result());
}

// A new card flies from the stack onto the table; one that the player knows lies there already.
Routine BingoWidgetController::deal() {
    const BingoGameResponseData& game = _bingo->currentGame();
    SceneObject& card = widget().Card->object();
    card.setActive(true);
    // Comes before showHall(), since showPatterns() in there may ask the card for its hint and
    // must get that of this game.
    widget().Card->show(game);
    showHall();
    _isCardThere = true;
    // No ball drawn yet means that the player hasn't played on this card.
    const bool isNew = game.Step == 0;
    if (isNew) playSound("bingo_card_up");
    // A new card grows from a tenth of its size and turns from 30 to 0 on its way; a known one
    // keeps its place and swells from 0.94 to 1. Either is fully opaque after a third of the time,
    // as alpha is 3 * t.
    co_await run(isNew ? cardComes : cardStays, [&card, isNew](float t) {
        const float eased = engine::eased(isNew ? Ease::OutBack : Ease::OutQuad, t, 1.1F);
        const Vec2 place = lerp(isNew ? stackPlace : cardPlace, cardPlace, eased);
        card.place.position = {place.x, place.y, 0};
        card.place.scale = Vec3{1, 1, 1} * std::lerp(isNew ? 0.1F : 0.94F, 1.0F, eased);
        card.place.rotation.z = isNew ? 30 * (1 - eased) : 0;
        card.get<CanvasGroup>()->alpha = std::min(1.0F, 3 * t);
    });
}

// Until the card is won or its time is over.
Routine BingoWidgetController::drawBalls() {
    // Off if the tutorial has already pressed it: that press waits in _presses, and openPlay()
    // switches the button on again once its ball is drawn.
    widget().BallMachine->PlayButton->setInteractable(_presses == 0);
    while (_bingo->isInProgress()) {
        co_await until([this] { return _presses > 0 || !_bingo->isInProgress(); });
        // Woken without a press, so the card has ended by itself.
        if (_presses == 0) break;
        co_await drawBall();
        // Taken off only after the ball has landed, so during a draw _presses counts the current
        // ball too: 1 is this ball alone, 2 means that another is wanted.
        _presses--;
    }
    // A press left over from the ended card would otherwise be taken in dealNext() for a wish to
    // ask again.
    _presses = 0;
    widget().BallMachine->PlayButton->setInteractable(false);
}

Routine BingoWidgetController::drawBall() {
    // Without balls the casino isn't asked at all; the button goes on again so that the player can
    // press once they have some.
    if (_resources->getBingoBalls() < 1) {
        missBalls();
        _triggeredSignal->dispatch({TriggerType::out_of_bingo_balls});
        widget().BallMachine->PlayButton->setInteractable(true);
        co_return;
    }
    BallMachineView& machine = *widget().BallMachine;
    // Whirls during the request too, which hides the wait for the answer; both ways out below must
    // stop it.
    machine.isWhirling = true;
    const auto drawn = _bingo->playBall();
    co_await drawn;
    if (drawn->isError()) {
        machine.isWhirling = false;
        machine.PlayButton->setInteractable(true);
        co_return say(noAnswer);
    }
    // Whoever draws a ball needs no more lessons, even if some steps were never shown.
    _tutorial->setDone();
    const std::int32_t ball = drawn->result().DroppedBall, cell = widget().Card->cellOf(ball);
    // Started but not awaited: it counts down beside the flight, so the next press can come before
    // this ball has landed.
    start(openPlay());
    playSound("bingo_ball_drop");
    if (cell < 0) {
        co_await rollAway(ball);
    } else {
        co_await land(ball, cell);
    }
    // The subsystem knows of the ball since playBall(), but the card is covered only now, so that
    // the cell doesn't change before the ball is there.
    widget().Card->cover(_bingo->currentGame().coveredCells());
    showPatterns();
    machine.isWhirling = false;
    machine.add(ball);
    // Below 2 means that no further press is waiting. If one is, the next drawBall() reports the
    // missing balls itself, and the player doesn't hear it twice.
    if (_bingo->isInProgress() && _presses < 2) missBalls();
}

// While it flies the next one may be asked for.
Routine BingoWidgetController::openPlay() {
    co_await seconds(lock);
    // A ball that ends the card leaves the button off.
    if (_bingo->isInProgress()) widget().BallMachine->PlayButton->setInteractable(true);
}

SceneObject& BingoWidgetController::addFlyingBall(std::int32_t ball) {
    SceneObject& flying = Skin::addObject(*widget().Stage, "FlyingBall", BallMachineView::mouth(), {});
    // The same scale with which land() and rollAway() begin, so that the ball doesn't jump in size
    // on its first frame.
    flying.place.scale = {0.4F, 0.4F, 1};
    addParticles(flying, "comet").play();
    addBall(flying, ball, {}, 108);
    return flying;
}

// On a bend to its cell, where a ring turns until it is there.
Routine BingoWidgetController::land(std::int32_t ball, std::int32_t cell) {
    const Vec2 from = BallMachineView::mouth(), to = cardPlace + GameCardView::placeOf(cell);
    // Not a point that the ball touches but one that pulls its path upwards: halfway, the ball is
    // at a quarter of from, half of bend and a quarter of to.
    const Vec2 bend{(from.x + to.x) / 2, 250};
    SceneObject& ring = Skin::addImage(*widget().Stage, "bingo/target", to, {112, 112}).object();
    SceneObject& flying = addFlyingBall(ball);
    playSound("bingo_ball_fly");
    // The references stay good because the ball and the ring are destroyed only after both runs
    // are over. The ball reaches full size at t = 0.5, where 0.4 + 1.2 * t is 1.
    co_await run(flight, [=, &flying, &ring](float t) {
        const float way = eased(Ease::InOutQuad, t);
        const Vec2 place = lerp(lerp(from, bend, way), lerp(bend, to, way), way);
        flying.place.position = {place.x, place.y, 0};
        flying.place.scale = Vec3{1, 1, 1} * std::min(1.0F, 0.4F + 1.2F * t);
        ring.place.rotation.z = -220 * t;
    });
    // Shrinks to 0.65 as if it dropped onto the cell; cover() then marks the cell in drawBall().
    co_await run(landing, [&flying](float t) {
        flying.place.scale = Vec3{1, 1, 1} * std::lerp(1.0F, 0.65F, eased(Ease::InQuad, t));
    });
    flying.destroy();
    ring.destroy();
    playSound("bingo_ball_land");
    playSound("bingo_call_" + std::to_string(1 + Random().below(3)));
}

// Over the card and down beside it.
Routine BingoWidgetController::rollAway(std::int32_t ball) {
    const Vec2 from = BallMachineView::mouth();
    // The height is fixed at -66 + 160 = 94, the place across varies from ball to ball.
    const Vec2 bounce = cardPlace + Vec2{static_cast<float>(Random().real()) * 240 - 60, 160};
    SceneObject& flying = addFlyingBall(ball);
    playSound("bingo_ball_fly");
    bool hasBounced = false;
    co_await run(miss, [=, &flying, &hasBounced, this](float t) {
        // The share of the time until it touches the card: 0.45 of 1.4 seconds is 0.63, the rest
        // is the fall.
        constexpr float touches = 0.45F;
        Vec2 place;
        if (t < touches) {
            const float way = eased(Ease::InQuad, t / touches);
            place = lerp(from, bounce, way) + Vec2{0, 90 * std::sin(way * std::numbers::pi_v<float>)};
        } else {
            // This branch runs on each frame after the touch; the exchange lets the sound play on
            // the first of them alone.
            if (!std::exchange(hasBounced, true)) playSound("bingo_ball_miss");
            const float way = (t - touches) / (1 - touches);
            // Rises a little, then falls: at the end it is 260 - 1000 = -740 below the bounce, at
            // y = -646, well under the lower edge of the stage at -360.
            place = bounce + Vec2{-150 * way, 260 * way - 1000 * way * way};
        }
        flying.place.position = {place.x, place.y, 0};
        flying.place.scale = Vec3{1, 1, 1} * std::min(1.0F, 0.4F + 1.6F * t);
        flying.place.rotation.z = 300 * t;
    });
    flying.destroy();
}

Routine BingoWidgetController::end() {
    co_await until([this] { return !_rules.isRunning(); });  // behind which nobody would see it go
    // Kept now, because dealNext() replaces the game and isWon() would then speak of the next
    // card.
    const bool isWon = _bingo->isWon();
    SceneObject& card = widget().Card->object();
    // From here on the current game can be another than the one on the table, so onUpdate() must
    // leave the patterns alone until deal() sets this again.
    _isCardThere = false;
    if (isWon) {
        co_await celebrate();
    } else {
        say("The time for this card is over. Here comes a new one!");
        playSound("bingo_lose");
        co_await seconds(1);
    }
    // The old card stays in view until the next is there, and still shows its own numbers, since
    // only deal() gives it new ones.
    co_await dealNext();
    const PicturePtr hall = drawHall();  // of the next card: while it isn't there, the lobby would shine through
    playSound(isWon ? "bingo_card_up" : "bingo_card_down");
    // A won card leaves upwards, to y = -66 + 760 = 694, beyond the upper edge at 360; a lost one
    // shrinks back to the stack, the way it came.
    co_await run(cardLeaves, [&card, isWon](float t) {
        const Vec2 place = isWon ? cardPlace + Vec2{0, 760} * eased(Ease::InBack, t)
                                 : lerp(cardPlace, stackPlace, eased(Ease::InQuad, t));
        card.place.position = {place.x, place.y, 0};
        if (!isWon) card.place.scale = Vec3{1, 1, 1} * std::lerp(1.0F, 0.1F, t);
    });
    co_await until([hall] { return hall->isThere(); });
}

Routine BingoWidgetController::celebrate() {
    const BingoGameResponseData& game = _bingo->currentGame();
    std::vector<std::int32_t> patterns;
    for (const std::int32_t index : game.MatchedTemplatesID) {
        // The matches are positions in WinTemplates, not patterns themselves: a match of 1 flashes
        // the second pattern. Positions outside the list are passed over.
        if (index >= 0 && index < std::ssize(game.WinTemplates)) {
            patterns.push_back(game.WinTemplates[static_cast<std::size_t>(index)]);
        }
    }
    // Lives until the routine ends, and so covers both the flash and the dialog.
    const HushedMusic hush(*_musicService);
    playSound("bingo_line");
    co_await widget().Card->flash(std::move(patterns));
    const auto praise = _uiManager->present(WidgetName::BingoGameComplete, Additive | Animated);
    co_await praise;
    co_await waitForWidgetDismissed(praise->result());
}

// A casino that doesn't answer is asked again, after a while only when the player wants it.
Routine BingoWidgetController::dealNext() {
    // The first failure is followed by a second try after 2 seconds; from the second failure on,
    // each further try waits for a press. If the next card is already there, nothing is asked.
    for (int tries = 1; !_bingo->isInProgress(); tries++) {
        co_await _bingo->endGame();
        if (_bingo->isInProgress()) break;
        if (tries == 1) {
            co_await seconds(2);
            continue;
        }
        say(noAnswer);
        widget().BallMachine->PlayButton->setInteractable(true);
        co_await until([this] { return _presses > 0; });
        // This press meant another try, not a ball; left in place, it would make drawBalls() draw
        // one from the new card.
        _presses = 0;
    }
}

// Shows something for so long, but faster while the player is in a hurry.
Routine BingoWidgetController::run(float seconds, std::function<void(float)> show) {
    // t goes from 0 to 1 whatever the length, and the minimum makes the last call exactly 1, so
    // animations end on their final values. _speed is read on each frame, so a press in mid-flight
    // hastens what is left: with 1.35 seconds and a frame of 0.0135, t grows by 0.01, in a hurry
    // by about 0.027.
    for (float t = 0; t < 1; co_await nextFrame()) {
        t = std::min(1.0F, t + world().time().delta * _speed / seconds);
        show(t);
    }
}

// The picture may still be in the making when this returns; end() waits for isThere() before the
// next card is dealt.
PicturePtr BingoWidgetController::drawHall() const {
    const CardLook& look = CardLook::of(_bingo->currentGame().Level);
    return drawPicture("bingo/hall", {1280, 720},
                       {{"light", look.hall}, {"main", look.walls}, {"low", look.corners}, {"dark", look.night}});
}

void BingoWidgetController::showHall() {
    const BingoGameResponseData& game = _bingo->currentGame();
    widget().Hall->setPicture(drawHall());
    const auto drawn = static_cast<std::ptrdiff_t>(game.Step);
    // Step counts the balls drawn, and the sequence holds them in order: at 3 the machine gets the
    // first three. Step must not exceed the length of the sequence.
    widget().BallMachine->fill({game.BallsSequence.begin(), game.BallsSequence.begin() + drawn});
    showPrize();
    showNext();
}

void BingoWidgetController::showPrize() {
    const BingoGameResponseData& game = _bingo->currentGame();
    const CardLook& look = CardLook::of(game.Level);
    SceneObject& board = *widget().Prize;
    for (const auto& child : board.children()) child->destroy();
    Skin::addImage(board, "bingo/frame", {}, board.place.size, {{"main", look.corners}});
    Skin::addImage(board, "bingo/head", {0, 134}, {314, 56}, {{"main", look.bottom}});
    Skin::addText(board, upperCase(look.name), {0, 134}, {280, 44}, Skin::golden(30));  // as it was announced
    Skin::addText(board, upperCase(game.Name), {0, 94}, {280, 20}, pale(15));
    // The old place has just been destroyed with the other children, so the new one must be set
    // before showPatterns() draws into it.
    _patterns = Skin::addObject(board, "Patterns", {0, 33}, {});
    showPatterns();
    auto& line = Skin::addObject(board, "Line", {0, -24}, {268, 2}).add<Panel>();
    line.color = Color::hex(0x8ab4ff, 0.4F);
    const GiftLook& gift = GiftLook::of(game.Gift);
    Skin::addImage(board, "symbol", {-86, -88}, {104, 104},
                   {{"role", std::string(gift.role)}, {"main", std::string(gift.color)}});
    std::string name = upperCase(game.Gift);
    // The gift's key serves as its name: "gift_box" is shown as "GIFT BOX".
    std::ranges::replace(name, '_', ' ');
    TextStyle prize = Skin::golden(30);
    prize.width = 160;
    Skin::addText(board, "YOUR PRIZE", {56, -54}, {180, 22}, pale(15));
    Skin::addText(board, name, {56, -100}, {170, 74}, prize);
}

// Two patterns are shown beside each other, of more the one that shines on the card.
void BingoWidgetController::showPatterns() {
    const BingoGameResponseData& game = _bingo->currentGame();
    const CardLook& look = CardLook::of(game.Level);
    const std::int32_t covered = game.coveredCells();
    SceneObject& place = *_patterns;
    for (const auto& child : place.children()) child->destroy();
    if (game.WinTemplates.size() == 2) {
        addPattern(place, look, game.WinTemplates[0], covered, {-66, 0}, 98);
        addPattern(place, look, game.WinTemplates[1], covered, {66, 0}, 98);
        Skin::addText(place, "OR", {0, -2}, {40, 26}, Skin::plain(18));
    } else {
        // Remembered so that onUpdate() can tell when the card has moved on to another hint and
        // the pattern must be drawn again.
        _shownHint = widget().Card->hint();
        addPattern(place, look, _shownHint, covered, {}, 98);
    }
}

void BingoWidgetController::showNext() {
    const std::int32_t next = std::min(_bingo->currentGame().NextLevel, CardLook::levels);  // later ones look like it
    SceneObject& plate = *widget().Next;
    for (const auto& child : plate.children()) child->destroy();
    Skin::addImage(plate, "bingo/frame", {}, plate.place.size, {{"main", "#201c48"}});
    // From the last level down to the next one, so that the next card is drawn last and lies on
    // top. Each one behind it is 5 further right and 3 higher: with two behind, the rearmost is at
    // {-90, 9} and the front one at {-100, 3}.
    for (std::int32_t level = CardLook::levels; level >= next; level--) {
        const auto depth = static_cast<float>(level - next);
        addPattern(plate, CardLook::of(level), 0, 0, {-100 + 5 * depth, 3 + 3 * depth}, 50);
    }
    TextStyle title = pale(12.5F), name = Skin::golden(18);
    title.align = name.align = TextStyle::Align::Left;
    Skin::addText(plate, "NEXT CARD", {42, 15}, {180, 20}, title);
    Skin::addText(plate, upperCase(CardLook::of(next).name), {42, -7}, {172, 26}, name);
}

void BingoWidgetController::onUpdate() {
    // The clock keeps its last time while a win is celebrated.
    if (_bingo->isWon()) return;
    widget().TimeText->setText(TimeUtil::toTimerFormat(std::chrono::seconds(_bingo->secondsLeft())));
    if (_isCardThere && widget().Card->hint() != _shownHint) showPatterns();
}

void BingoWidgetController::onPlay() {
    widget().BallMachine->PlayButton->setInteractable(false);
    // The first press runs at normal speed. One made while a ball is still under way brings
    // _presses to 2 and speeds up the rest of that flight and the ball after it, until a press
    // finds none waiting.
    _speed = ++_presses < 2 ? 1 : hurry;
}

void BingoWidgetController::onInfo() {
    // The handle is kept because end() waits until the rules are closed.
    _rules = start(_tutorial->showRules());
}

// New players see them come.
void BingoWidgetController::countBalls() {
    // Blank rather than 0 for those who haven't seen the balls come; the tutorial then rolls the
    // number up.
    const std::string balls = StringUtil::getPriceFormat(_resources->getBingoBalls());
    widget().BallMachine->Count->setText(_tutorial->areBallsKnown() ? balls : "");
}

// Whoever has none hears it, and sees their counter blink twice.
void BingoWidgetController::missBalls() {
    // Checked here, so that callers needn't ask whether any balls are left.
    if (_resources->getBingoBalls() > 0) return;
    playSound("error");
    say(noBalls);
    const Ref<Label> count = widget().BallMachine->Count;
    const auto show = [count](float alpha) { count->color.a = alpha; };
    // Four passes of 0.135 seconds, 1 to 0, back, and the same again: two blinks in 0.54 seconds,
    // with the counter visible at the end.
    world().tweens().value<float>(1, 0, blink, show).loops(4, Tween::Loop::BackAndForth).with(*count);
}

void BingoWidgetController::say(std::string_view text) {
    showBubble(*widget().Stage, at(1086, 350), text);
}

// Joins the objects from buildHall() with the controller that runs them, under the name of
// WidgetName::BingoGame.
void registerBingoHall(WidgetPrefabs& widgets) {
    widgets.add<BingoWidgetController>(enumName(WidgetName::BingoGame), buildHall);
}

}  // namespace pyxa
