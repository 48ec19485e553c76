/*
 * Runs the win panel as coroutines that a caller can await. Both tell and announce switch the
 * object on, bring it up, hold it and switch it off again after hiding. Between them, tell plays a
 * sound, counts the amount up or shows it at once, and waits on the scene's clock, while a shared
 * flag lets the player cut that short.
 */
#include "slots/engine/dress/WinPopUp.h"

#include <algorithm>

#include "core/audio/ISoundService.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"
#include "slots/engine/game/MachineMusic.h"

namespace pyxa {

using StringUtil::getPriceFormat;

namespace {

constexpr std::int64_t greatWin = 15;  // bets: the game celebrates it at its end, and counts it there

}  // namespace

Routine WinPopUp::tell(std::int64_t win, SlotGameController& game, Sound sound) {
    // With a bet of 100, a win of 1500 stands there in full from the start, while 1499 is counted
    // up from 0.
    const bool isCountedLater = win >= greatWin * game.bet();
    // The flag outlives a call, so a press during an earlier telling would otherwise hurry this
    // one too.
    _isHurried = false;
    game.OnSceneHurried.add<&WinPopUp::hurry>(*this);
    Text->setText(isCountedLater ? getPriceFormat(win) : "0");
    object().setActive(true);
    // Started without waiting for it, so that sound and counting run while the panel still comes
    // up.
    start(show());
    constexpr double rings = 1, moment = 1;  // seconds
    // Another one may still be on its way up.
    game.Music->fadeTune();
    AudioHandler tune = game.play(sound);
    const double heard = world().time().now + tune.climax() + rings;
    if (!isCountedLater) co_await countUp(win, game);
    // The later of two ends counts: if the sound is heard out at 4.5 and the counting ends at 3,
    // the panel stays until 5.
    const double told = world().time().now, end = std::max(heard, told + (isCountedLater ? 1.7 : 2));
    // Asked anew each time, so a press in the middle of the wait shortens it to one second after
    // the telling, whatever the sound still has to play.
    co_await until([&] { return world().time().now >= (isHurried(game) ? told + moment : end); });
    // What comes next may have a fanfare of its own, to which the last chord gives way.
    tune.fadeOut(isHurried(game) ? 0.25F : 1, ActionType::Kill);
    co_await hide();
    object().setActive(false);
}

Routine WinPopUp::countUp(std::int64_t win, const SlotGameController& game) {
    const auto hush = [counting = game.play("coin_count", true)]() mutable {
        counting.fadeOut(0.15F, ActionType::Kill);
    };
    const auto write = [this](double now) { Text->setText(getPriceFormat(static_cast<std::int64_t>(now))); };
    Tween counting = world().tweens().value<double>(0, static_cast<double>(win), CountingDuration, write);
    counting.ease(Ease::Linear).with(*Text).onKill(hush);
    co_await until([&] { return !counting.isActive() || isHurried(game); });
    // After a hurry the tween is still under way; completing it takes the text to the full win.
    counting.complete();
}

Routine WinPopUp::announce(std::string text, const SlotGameController& game) {
    Text->setText(text);
    object().setActive(true);
    game.play("window_open");
    co_await show();
    co_await seconds(1.2);
    co_await hide();
    object().setActive(false);
}

std::string timesBet(double bets, std::int64_t bet) {
    return groupThousands(numberText(bets)) + " X " + getPriceFormat(bet);
}

WinPopUp& addWinPopUp(SceneObject& machine, Vec2 position, std::string_view color) {
    SceneObject& object = Skin::addObject(machine, "WinPopUp", position, {700, 350});
    object.add<Canvas>(200);
    addPicture(object, "banner", {{"main", std::string(color)}});
    auto& popUp = object.add<WinPopUp>();
    popUp.Title = Skin::addText(object, "YOU WIN", {0, 84}, {570, 76}, Skin::golden(60));
    popUp.Title->shrinksTo = 36;
    popUp.Text = Skin::addText(object, "", {0, -34}, {570, 140}, Skin::golden(110));
    popUp.Text->shrinksTo = 40;
    object.setActive(false);
    return popUp;
}

}  // namespace pyxa
