/*
 * Builds the badge of the current mini challenge, a ring round a sign with pills for count and
 * time, and keeps it in step with MiniChallengeSubsystem. Two signals drive it: one on progress
 * decides whether it is seen, which sign it bears and how far the ring closes; one at the end of a
 * move puts it beside the reels or in the lobby. What depends on the moment, free room and time
 * left, is looked up in onUpdate.
 */
#include "game/challenges/MiniChallengeIcon.h"

#include "app/session/ShellSignals.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "core/utility/TimeUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "game/challenges/MiniChallengeSubsystem.h"
#include "game/challenges/MiniChallengeUtility.h"
#include "game/lobby/MachineFace.h"
#include "game/machine/MachineSides.h"
#include "game/topbar/SignRow.h"
#include "game/ui/Shapes.h"

namespace pyxa {
namespace {

constexpr Vec3 atMachine{0, 4, 0}, inCorner{6, 250, 0};
constexpr int orderInLobby = 200, orderAtMachine = 140;
constexpr Vec2 signSize{66, 66};
constexpr float closingTime = 0.3F;

}  // namespace

void MiniChallengeIcon::construct() {
    // Bears no picture: it marks the space the full-size icon needs, and onUpdate asks whether
    // that is taken.
    _room = Skin::addObject(_sides->right(), "Room", {0, -18}, {116, 160});
    _icon = world().addRoot("MCIcon");
    _icon->place.size = {116, 116};
    _icon->add<Canvas>(orderInLobby);
    _medal = Skin::addObject(*_icon, "Medal", {}, {112, 112});
    Skin::addImage(*_medal, "world/medal", {0, -2}, {100, 104}, {{"main", "#b01870"}});
    _sign = Skin::addObject(*_medal, "Sign", {0, 0}, signSize).add<Image>();
    _sign->takesPointer = false;
    _ring = Skin::addObject(*_medal, "Ring", {}, {112, 112}).add<Ring>();
    _ring->width = 12;
    _ring->color = Color::hex(0x5ae060);
    SceneObject& count = Skin::addImage(*_icon, "world/pill", {0, -56}, {104, 34}, {{"main", "#7a1058"}}).object();
    _count = Skin::addText(count, "", {0, 1}, {90, 24}, Skin::plain(17.5F));
    SceneObject& plate = Skin::addImage(*_icon, "world/pill", {0, -86}, {88, 28}, {{"main", "#2a1060"}}).object();
    _time = Skin::addText(plate, "", {0, 1}, {76, 20}, Skin::plain(16));
    _icon->add<Button>().clicked.add<&MiniChallengeIcon::onClicked>(*this);
    _icon->setActive(false);
    SignRow::in(world()).add(*_icon, Sign::Challenge);
    _progressChangedSignal->addListener<&MiniChallengeIcon::onProgressChanged>(*this);
    _navigationMoveFinishedSignal->addListener<&MiniChallengeIcon::onMoved>(*this);
}

void MiniChallengeIcon::onMoved(const WorldNavigationMoveArgs& place) {
    // Set first, because place() reads it. Any smallness is dropped here too; the next onUpdate
    // shrinks the icon again if its room is taken.
    _isAtMachine = place.Destination == NavigationState::Slot;
    _icon->setParent(_isAtMachine ? &_sides->right() : nullptr);
    _icon->get<Canvas>()->sortingOrder = _isAtMachine ? orderAtMachine : orderInLobby;
    this->place(false);
}

// Small, it has only its sign and its ring. In the lobby's row there is one line for all that it has to tell.
void MiniChallengeIcon::place(bool isSmall) {
    _isSmall = isSmall;
    if (_isAtMachine) _icon->place.position = isSmall ? inCorner : atMachine;
    _icon->place.scale = Vec3{1, 1, 1} * (isSmall ? 0.5F : 1);
    _medal->place.position.y = _isAtMachine ? 0 : 10;
    // In the lobby the medal is 112 * 0.68, about 76 wide, and the count's pill 104 * 0.76, about
    // 79, so the two stay matched.
    _medal->place.scale = Vec3{1, 1, 1} * (_isAtMachine ? 1 : 0.68F);
    SceneObject& count = *_count->object().parent();
    count.setActive(!isSmall);
    count.place.position.y = _isAtMachine ? -56 : -32;
    count.place.scale = Vec3{1, 1, 1} * (_isAtMachine ? 1 : 0.76F);
    _time->object().parent()->setActive(!isSmall && _isAtMachine);
}

void MiniChallengeIcon::onProgressChanged() {
    const MiniChallengeResponseData& challenge = _challenges->challenge();
    // MiniChallengeSubsystem::onTimeOver dispatches this signal as well, so the time left is
    // checked again when it runs out.
    _icon->setActive(_challenges->isMiniChallengeActive() && _challenges->secondsLeft() > 0);
    // Another challenge fills its ring from nothing, not from where the last one stood.
    if (std::exchange(_shownId, challenge.ID) != challenge.ID) {
        _ring->share = 0;
        showSign();
    }
    _done = StringUtil::getUSFormat4Symbols(challenge.Progress) + " / " +
            StringUtil::getUSFormat4Symbols(_challenges->goal());
    _closing.stop();
    // Starts from the share the ring shows now: stopped at 0.3 on its way to 0.4, it goes on from
    // 0.3.
    if (_ring->share != _challenges->progress()) _closing = start(close(_ring->share));
}

// The machine where it counts, or what there is to do.
void MiniChallengeIcon::showSign() {
    const std::string machine = _challenges->slotId();
    const std::string role(MiniChallengeUtility::symbolOf(_challenges->type()));
    // The strings are captured by value, so the drawing doesn't depend on this call still running.
    _painter->paint(*_sign, [machine, role] {
        if (!machine.empty()) return MachineFace(machine).draw(signSize, signSize.x).back();
        return drawPicture("symbol", signSize, {{"role", role}, {"main", "#f0a010"}});
    });
}

Routine MiniChallengeIcon::close(float from) {
    const float to = _challenges->progress();
    co_await world()
        .tweens()
        .value<float>(from, to, closingTime, [this](float share) { _ring->share = share; })
        .with(*_ring);
    // Progress is capped at the goal, so a full ring is exactly 1, and only that one cheers.
    if (to < 1) co_return;
    _icon->getOrAdd<ClipPlayer>().play("cheer", false);
}

void MiniChallengeIcon::onUpdate() {
    if (!_icon->active()) return;
    const bool isSmall = _isAtMachine && _sides->isTaken(*_room);
    if (isSmall != _isSmall) place(isSmall);
    const std::int32_t left = _challenges->secondsLeft();
    MiniChallengeUtility::showTime(*_time, left);
    // The time's pill is hidden in the lobby, so there the count's label shows time and count by
    // turns.
    const bool isTimesTurn = !_isAtMachine && SignRow::isTimesTurn(world());
    _count->setText(isTimesTurn ? TimeUtil::toTimerFormat(std::chrono::seconds(left)) : _done);
}

void MiniChallengeIcon::onClicked(Button&) {
    // Nothing opens while another showing is still running, or once the goal is reached.
    _challenges->showCurrentInfoPopUp("MANUAL");
}

}  // namespace pyxa
