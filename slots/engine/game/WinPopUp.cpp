/*
 * Shows a machine's wins and announcements on one plate over the reels. addWinPopUp builds the
 * plate and its two labels; tell writes the win, counts it up unless the game does so later, and
 * waits for the tune and the reader before it hides the plate. SPIN, noted by hurry, cuts both
 * waits short.
 */
#include "slots/engine/game/WinPopUp.h"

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

Routine WinPopUp::tell(std::int64_t win, Telling how) {
    // At a bet of 200, a win of 3000 or more stands there in full at once; a smaller one counts up
    // from 0.
    const bool isCountedLater = win >= greatWin * _game.bet();
    // Left over from an earlier pop-up, it would cut this one short.
    _isHurried = false;
    write(how.Title, isCountedLater ? getPriceFormat(win) : "0");
    object().place.position = {how.At.x, how.At.y, 0};
    const OnScreen popUp(object());
    start(show());
    constexpr double rings = 1, moment = 1;  // seconds
    // Another one may still be on its way up.
    _game.Music->fadeTune();
    AudioHandler tune = _game.play(how.Tune);
    const double heard = world().time().now + tune.climax() + rings;
    if (!isCountedLater) co_await countUp(win, how.Counts);
    // With the climax at 2.5 seconds and 1 second of counting, the plate stays until 3.5, as told
    // + 2 is only 3. If SPIN is pressed at 0.4, counting ends there and the plate goes at about
    // 1.4.
    const double told = world().time().now, end = std::max(heard, told + (isCountedLater ? 1.7 : 2));
    co_await until([&] { return world().time().now >= (isHurried() ? told + moment : end); });
    // What comes next may have a fanfare of its own, to which the last chord gives way.
    tune.fadeOut(isHurried() ? 0.25F : 1, ActionType::Kill);
    co_await hide();
}

Routine WinPopUp::countUp(std::int64_t win, float duration) {
    const auto hush = [counting = _game.play("coin_count", true)]() mutable {
        counting.fadeOut(0.15F, ActionType::Kill);
    };
    const auto write = [this](double now) { _text->setText(getPriceFormat(static_cast<std::int64_t>(now))); };
    Tween counting = world().tweens().value<double>(0, static_cast<double>(win), duration, write);
    counting.ease(Ease::Linear).with(*_text).onKill(hush);
    co_await until([&] { return !counting.isActive() || isHurried(); });
    // After SPIN, this takes the text from a partial amount to the whole win.
    counting.complete();
}

Routine WinPopUp::announce(std::string title, std::string text) {
    write(title, text);
    object().place.position = {reelsWindow.center().x, reelsWindow.center().y, 0};
    _game.play("window_open");
    co_await showFor(1.2);
}

void WinPopUp::write(std::string_view title, std::string_view text) {
    _title->setText(title);
    _text->setText(text);
    _text->object().place.position.y = title.empty() ? 0 : -34;
}

std::string timesBet(double bets, std::int64_t bet) {
    return groupThousands(numberText(bets)) + " X " + getPriceFormat(bet);
}

SceneObject& addBanner(const SlotGameController& game, std::string name) {
    SceneObject& banner = Skin::addObject(game.object(), std::move(name), reelsWindow.center(), {700, 350});
    banner.add<Canvas>(200);
    addPicture(banner, "banner", {{"main", game.Look.Main}});
    banner.setActive(false);
    return banner;
}

// The constructor leaves both labels unset, so nothing may be written before this has run. Around
// their centres the title reaches from 46 to 122 and the text from -104 to 36, so they don't
// overlap.
WinPopUp& addWinPopUp(SlotGameController& game) {
    SceneObject& object = addBanner(game, "WinPopUp");
    auto& popUp = object.add<WinPopUp>(game);
    popUp._title = Skin::addText(object, "", {0, 84}, {570, 76}, Skin::golden(60));
    popUp._title->shrinksTo = 36;
    popUp._text = Skin::addText(object, "", {0, -34}, {570, 140}, Skin::golden(110));
    popUp._text->shrinksTo = 40;
    return popUp;
}

}  // namespace pyxa
