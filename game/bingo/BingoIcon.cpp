/*
 * Runs the bingo place on the top bar. construct() builds it and connects the signals; from then
 * on clicks lead to the hall or to a bubble that says why it is closed. Changes in the number of
 * balls pass through onBallsChanged() to the counter, and from there, as after a move that doesn't
 * end at a slot, to tellOfBalls(). That picks a tip, which tellLater() holds back until the lobby
 * is quiet. A newer roll or tip stops the one before.
 */
#include "game/bingo/BingoIcon.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/session/PlayerDataModel.h"
#include "app/session/PlayerResources.h"
#include "app/session/PlayerSignals.h"
#include "core/operations/WaitUntil.h"
#include "core/presentation/RollingMeter.h"
#include "core/ui/ScreenPositionsModel.h"
#include "core/ui/Skin.h"
#include "core/ui/UISubsystem.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"
#include "game/bingo/BingoLook.h"
#include "game/bingo/BingoSubsystem.h"
#include "game/bonuses/Bubble.h"
#include "game/progress/BenefitsSubsystem.h"
#include "game/topbar/TopBar.h"
#include "game/ui/DialogsSignals.h"
#include "game/ui/Guards.h"
#include "game/ui/PyxaUISubsystem.h"
#include "game/ui/Told.h"

namespace pyxa {
namespace {

constexpr double patience = 8, betweenTips = 60;  // seconds
constexpr Vec2 size{44, 47}, besideIcon{-96, -86};

}  // namespace

void BingoIcon::construct() {
    _place = _topBar->addPlace("Bingo", TopBar::AtBingo, size, "BINGO");
    _button = _place->add<Image>();
    // The blank word keeps addBall() from writing 61 on the ball, as it does when the word is
    // empty; the count goes there instead.
    addBall(*_place, 61, {0, 2}, 33, " ");
    TextStyle style = Skin::plain(14, 0x24103a);
    style.shadow = {};
    _count = Skin::addText(*_place, "", {0, 2}, {21, 18}, style);
    _place->add<Button>().clicked.add<&BingoIcon::onClicked>(*this);
    _screenPositions->setPosition(ScreenPositionKey::TOP_BAR_BINGO_BALLS, *_place);
    _bingoBallsChangedSignal->addListener<&BingoIcon::onBallsChanged>(*this);
    _featureSettingsUpdateSignal->addListener<&BingoIcon::show>(*this);
    _navigationMoveFinishedSignal->addListener<&BingoIcon::onMoved>(*this);
    show();
}

void BingoIcon::show() {
    if (std::exchange(_isOpen, _bingo->isOpen()) == _isOpen && _button->picture) return;
    _button->setPicture(drawPicture("button", size, {{"main", _isOpen ? "#e08a10" : "#3a2070"}}));
    // The button's image sits on the place itself and isn't among its children. The ball and the
    // count are, so they are dimmed here.
    for (const auto& child : _place->children()) child->get<Graphic>()->light = _isOpen ? 1 : 0.55F;
}

void BingoIcon::onClicked(Button&) {
    // An unlock level this high stands for no level at all: 25 gives "Reach level 25 to play
    // Bingo", 1'000'000 gives "Coming soon!".
    constexpr std::int32_t never = 1'000'000;
    const std::int32_t level = _playerData->BingoUnlockLvl;
    if (_analytics) _analytics->postClickTrackEvent(_bingo->isOpen() ? "bingo_feature" : "non_eligible_bingo_feature");
    if (_bingo->isOpen()) {
        start(openHall());
    } else {
        showBubble(*_place, besideIcon,
                   level < never ? format("Reach level {0} to play Bingo", {level}) : "Coming soon!");
    }
}

Routine BingoIcon::openHall() {
    // Holds the screen while the card loads, so that further clicks don't start this again. It is
    // released before the hall or the alert appears.
    Guard screen = _guards->lockScreen();
    const auto card = _bingo->load();
    // The error is looked at only when the card came within the eight seconds; an operation that
    // still runs has no outcome to ask for.
    const bool isThere = co_await within(patience, card) && !card->isError();
    screen.release();
    if (isThere) {
        _uiManager->present(WidgetName::BingoGame, WidgetDisplayOptions::Stack | WidgetDisplayOptions::Animated);
    } else {
        _showAlertSignal->dispatch(
            {.Message = "The bingo hall is closed for a moment. Please come back a little later.",
             .Title = "ONE MOMENT",
             .Symbol = "lantern"});
    }
}

void BingoIcon::onBallsChanged(const BingoBallsChangeArgs& args) {
    // A roll still under way would go on writing older numbers over the new one.
    _rolling.stop();
    const bool isRolling = args.ChangeType == ChangeType::Rolling || args.ChangeType == ChangeType::RollingSilent;
    if (isRolling) {
        _rolling = start(
            RollingMeter::doRoll(_count).fromValue(args.PreviousBingoBalls).toValue(args.NewBingoBalls).toCoroutine());
        if (args.BingoBallsDelta > 0) showGain(args.BingoBallsDelta);
    } else {
        _count->setText(std::to_string(args.NewBingoBalls));
    }
    // The first update only fills in the counter. Later ones bring a tip, whether balls were won
    // or spent.
    if (args.ChangeType != ChangeType::FirstUpdate) tellOfBalls(args.BingoBallsDelta > 0);
}

// Rises below the ball and fades.
void BingoIcon::showGain(std::int64_t gain) {
    TextStyle style = Skin::golden(24);
    style.color = style.bottom = Color::hex(0xb6ff7a);
    style.outlineColor = Color::hex(0x0a3a10);
    Label& text = Skin::addText(*_place, "+" + std::to_string(gain), {0, -58}, {90, 34}, style);
    SceneObject& object = text.object();
    Tweens& tweens = world().tweens();
    tweens.moveBy(object, {0, 20, 0}, 1.4F);
    // Starts above 1 and is capped, so the text stays opaque for about 0.5 of its 1.4 seconds and
    // only then fades.
    tweens.value<float>(1.6F, 0, 1.4F, [&text](float alpha) { text.color.a = std::min(1.0F, alpha); })
        .ease(Ease::Linear)
        .with(text)
        .onComplete([&object] { object.destroy(); });
}

void BingoIcon::onMoved(const WorldNavigationMoveArgs& place) {
    if (place.Destination != NavigationState::Slot) tellOfBalls(false);
}

void BingoIcon::tellOfBalls(bool isGain) {
    if (!_bingo->isOpen()) return;
    const std::int64_t balls = _resources->getBingoBalls(), most = _playerData->MaxBingoBall;
    // The order matters: with no balls the tip asks for more, and a full store is reported even
    // when the change was a gain.
    if (balls < 1) {
        tell({"Want to play more Bingo? Earn and collect more bingo balls"});
    } else if (balls >= most) {
        tell({"You have reached the maximum amount of bingo balls, click here to play"});
    } else if (isGain) {
        tell({"{0} of {1} bingo balls.\nClick here to play", balls, most});
    } else {
        tell({balls == 1 ? "You have one bingo ball.\nClick here to play!"
                         : "You have {0} bingo balls.\nClick here to play!",
              balls});
    }
}

// The latest takes the place of one that still waits for its turn, until the player sees the ball again.
void BingoIcon::tell(Tip tip) {
    _tip.stop();
    _tip = start(tellLater(tip));
}

Routine BingoIcon::tellLater(Tip tip) {
    co_await until([this] { return _guards->isInLobby() && !_guards->popups().isLocked() && _guards->isQuiet(); });
    // Looked up by the text before its numbers are filled in, so "5 of 20" and "6 of 20" count as
    // the same tip.
    const auto told = _toldAt.find(tip.text);
    const double now = world().time().now;
    // A repeat within a minute is dropped, not put off: told at second 100, the same tip is passed
    // over until 160.
    if (told != _toldAt.end() && now < told->second + betweenTips) co_return;
    _toldAt[tip.text] = now;
    Label& words = showBubble(*_place, besideIcon, format(tip.text, {tip.number, tip.most}));
    // The count is read again, as it may have changed during the wait. Without balls the bubble
    // doesn't become a button.
    if (_resources->getBingoBalls() < 1) co_return;
    words.takesPointer = true;  // they say "Click here"
    words.object().add<Button>().clicked.add<&BingoIcon::onClicked>(*this);
}

}  // namespace pyxa
