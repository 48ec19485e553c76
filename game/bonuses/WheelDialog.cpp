/*
 * Builds and runs the dialog in which a wheel turns to a prize. The builder makes the fixed parts,
 * onCreated() fills them from the dialog's data, and play() leads through the rest: wait for a
 * press, get the prize from Turn, turn the wheel, count the prize out, wait for COLLECT and
 * answer. The prize is known before the wheel moves, so the turn just leads to it. _prize is
 * shared by these steps and by onUpdate(), which stops showing the live jackpot once one is won.
 */
#include "game/bonuses/WheelDialog.h"

#include "core/presentation/RollingMeter.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/ParticlesView.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Stage.h"
#include "game/ui/Ground.h"
#include "game/ui/Shapes.h"
#include "game/ui/WinDialog.h"
#include "slots/services/IProgressivesService.h"

namespace pyxa {
namespace {

// The text is also a mark: wedgesOf() writes it for a jackpot, and onCreated() and hang() find the
// wedge by comparing with it.
constexpr const char *jackpotKey = "bonus_wheel", *jackpotText = "JACKPOT";
constexpr Vec2 wheelPlace{-278, -56}, boardSize{540, 290};
// The wheel reaches from x -561 to 5 and the board, 540 wide around column, from 58 to 598, so
// they stay apart.
constexpr float wheelSize = 566, column = 328;  // where the middle of all that stands beside the wheel is
constexpr float turning = 6;                    // seconds
constexpr int cards = 5;                        // days in sight
constexpr std::int64_t longest = 9'999'999;     // amount that wedges and days have room for; others are "12M"

void buildWheelDialog(SceneObject& dialog) {
    auto& view = dialog.add<WheelDialogWidget>();
    view.CoversPurse = true;
    view.ActivationClip = "fade in";
    view.DeactivationClip = "fade out";
    Skin::addImage(addGround(dialog), "bonus/ground", {}, {1280, 720});
    SceneObject& rays = Skin::addObject(dialog, "Rays", wheelPlace, {1900, 1900});
    rays.add<Image>(drawPicture("loading/rays", {760, 760})).color.a = 0.6F;  // soft light needs few pixels
    rays.add<ClipPlayer>("turn: roll 120 loop").startingClip = "turn";
    // Each entry is x, y, size and tilt. The first one sets the tuple type that the braces after
    // it take.
    for (const auto& [x, y, size, turn] : {std::tuple(-556.0F, 248.0F, 62.0F, 10.0F),
                                           {-604.0F, 146.0F, 42.0F, -20.0F},
                                           {30.0F, 206.0F, 46.0F, 16.0F},
                                           {62.0F, -282.0F, 54.0F, -12.0F},
                                           {-600.0F, -284.0F, 60.0F, 18.0F},
                                           {590.0F, -304.0F, 44.0F, 24.0F}}) {
        SceneObject& coin = Skin::addImage(dialog, "loading/coin", {x, y}, {size, size}).object();
        coin.place.rotation.z = turn;
        coin.add<ClipPlayer>("move: float 2.6 loop").startingClip = "move";
    }
    view.Board = Skin::addObject(dialog, "Board", {column, -79}, boardSize);
    Skin::paintPanel(*view.Board, "#4a18a8");
    TextStyle offer = Skin::plain(26);
    offer.width = 420;
    view.OfferText = Skin::addText(*view.Board, "", {0, 4}, {430, 200}, offer);
    view.Button = Skin::addButton(dialog, "COLLECT", {column, -281}, {330, 98});
    view.CloseButton = Skin::addIconButton(dialog, "close", {604, 322}, 54, Skin::RED);
    // Escape belongs to this button until play() hides it and gives the key to COLLECT.
    view.CloseButton->object().getOrAdd<Button>().answersEscape = true;
}

// Brings more than the days beside it.
bool isLargeDay(const std::vector<std::int64_t>& streak, int day) {
    // The ends count as higher than the neighbour they lack, and are tested first so that nothing
    // outside the list is read. Of 100, 300, 200, 200, 500 the second and the last are large;
    // equal neighbours rule each other out. The day must lie within the list.
    const auto today = streak.begin() + day;
    return (today == streak.begin() || *today > today[-1]) && (today + 1 == streak.end() || *today > today[1]);
}

void popUp(SceneObject& part) {
    // Serves new parts and also the main button, which is hidden during the turn. OutBack goes a
    // little past full size before it settles.
    part.setActive(true);
    part.place.scale = {0.5F, 0.5F, 1};
    part.world().tweens().scale(part, {1, 1, 1}, 0.25F).ease(Ease::OutBack);
}

}  // namespace

void WheelDialogController::onCreated() {
    const WheelDialogData& data = widgetData();
    SceneObject& dialog = widget().object();
    // An empty streak counts as none, because showStreak() clamps to days - 1 and needs at least
    // one day.
    const bool hasStreak = data.Streak && !data.Streak->Values.empty();
    Skin::addText(dialog, data.Title, {column, hasStreak ? 310.0F : 190.0F}, {500, 80},
                  Skin::golden(hasStreak ? 44 : 58));
    if (hasStreak) showStreak(*data.Streak);
    hang(data.Wedges);
    // Without a jackpot wedge there is no sign, JackpotText stays unset and onUpdate() returns at
    // once.
    if (std::ranges::count(data.Wedges, jackpotText) > 0) {
        SceneObject& sign = Skin::addImage(dialog, "topper", {wheelPlace.x, 313}, {424, 92}).object();
        Skin::addText(sign, "WHEEL JACKPOT", {0, 15}, {300, 20}, Skin::plain(14.5F, 0xffe9b0));
        widget().JackpotText = Skin::addText(sign, "", {0, -7}, {320, 44}, Skin::golden(30));
        if (_progressives) _jackpot = _progressives->subscribe(jackpotKey, ProgSubscriptionPriority::High);
    }
    widget().OfferText->setText(data.Offer);
    widget().Button->setTitle(data.Button);
    // An empty button text means that the wheel turns without being asked. Then there is nothing
    // to press or to decline, and play() goes straight on.
    widget().Button->object().setActive(!data.Button.empty());
    widget().Button->OnClick.add<&WheelDialogController::press>(*this);
    widget().CloseButton->object().setActive(!data.Button.empty());
    widget().CloseButton->OnClick.add<&WheelDialogController::leave>(*this);
    _music = playMusic(*_musicService, "wheel_music");
}

// In the place of the one that hung there.
void WheelDialogController::hang(const std::vector<std::string>& wedges) {
    const auto jackpot = std::ranges::find(wedges, jackpotText);
    // Kept aside because Wheel is overwritten next. On the call from onCreated() there is none;
    // play() calls again if the prize brings other wedges.
    const Ref<WheelController> former = widget().Wheel;
    widget().Wheel = addWheel(widget().object(),
                              {.wedges = wedges,
                               .position = wheelPlace,
                               .size = wheelSize,
                               .main = "#6a1ad0",
                               .golden = jackpot == wedges.end() ? -1 : static_cast<int>(jackpot - wedges.begin()),
                               .emblem = drawPicture("symbol", {150, 150}, {{"role", "star"}, {"main", "#ffb010"}})});
    widget().Wheel->ticked.add<&WheelDialogController::onTicked>(*this);
    if (!former) return;
    // The new wheel was added last among its siblings. It takes the old one's place in that order,
    // or it would come after parts that were made later.
    widget().Wheel->object().setSiblingIndex(former->object().siblingIndex());
    former->object().destroy();
}

void WheelDialogController::onWidgetSeen(Widget&) {
    if (!widgetData().Offer.empty()) playSound("offer");
}

// Some days around today, and all of them as lamps.
void WheelDialogController::showStreak(const DailyStreakData& streak) {
    const int days = static_cast<int>(streak.Values.size()), shown = std::min(days, cards);
    const int today = std::clamp(streak.Day, 0, days - 1);
    // Centres today where it can and stops at the ends. With 21 days and today 10, counted from 0,
    // the cards are 8 to 12; with 7 days and today 5 they are 2 to 6, and today stands right of
    // the middle.
    const int first = std::clamp(today - shown / 2, 0, days - shown);
    const float middle = static_cast<float>(first) + static_cast<float>(shown - 1) / 2;
    const auto show = [&](int day) { showDay(streak, day, column + 104 * (static_cast<float>(day) - middle)); };
    // Cards stand 104 apart, but today's and a neighbour's halves take 59 + 49 = 108. They overlap
    // by 4, which is why today is left for last.
    for (int day = first; day < first + shown; day++) {
        if (day != today) show(day);
    }
    show(today);  // before its neighbours
    showLamps(streak.Values, today);
    if (streak.Hours < 1) return;
    const std::string missed = streak.IsAnew ? "YOU MISSED A DAY, SO YOUR STREAK BEGINS ANEW. " : "";
    const char* next = today < days - 1 ? " TO GO ON" : ", AND THE BEST WEEK BEGINS ONCE MORE";  // no day 22
    Skin::addText(widget().object(), missed + "COME AGAIN WITHIN " + StringUtil::getCount(streak.Hours, "HOURS") + next,
                  {column, -345}, {600, 20}, Skin::plain(14.5F));
}

void WheelDialogController::showLamps(const std::vector<std::int64_t>& streak, int today) {
    constexpr float width = 500, y = 98;
    const int days = static_cast<int>(streak.size());
    SceneObject& strip =
        Skin::addImage(widget().object(), "world/pill", {column, y}, {width + 40, 30}, {{"main", "#1c0c44"}}).object();
    Lamps& lamps = Skin::addObject(strip, "Lamps", {}, strip.place.size).add<Lamps>(48.0F);
    for (int day = 0; day < days; day++) {
        // Spreads the days evenly from -250 to 250: of seven days the fourth is at 0. The max
        // keeps a single day from dividing by zero.
        const Vec2 at{width * (static_cast<float>(day) / static_cast<float>(std::max(1, days - 1)) - 0.5F), 0};
        if (isLargeDay(streak, day)) {
            SceneObject& medal =
                Skin::addImage(strip, "world/medal", at, {38, 40}, {{"main", day <= today ? "#18a050" : "#3a2090"}})
                    .object();
            if (day <= today) {
                Skin::addImage(medal, "icon", {0, 1}, {18, 18}, {{"role", "check"}});
            } else {
                Skin::addText(medal, std::to_string(day + 1), {0, 1}, {30, 24}, Skin::plain(14.5F));
            }
        } else if (day <= today) {
            // Common days up to today are gathered as places in the one Lamps component; later
            // ones get a dark dot of their own.
            lamps.places.push_back(at);
        } else {
            auto& dark = Skin::addObject(strip, "Dark", at, {9, 9}).add<Ring>();
            // Half of the 9 that the ring measures, so it closes to a full dot.
            dark.width = 4.5F;
            dark.share = 1;
            dark.color = Color::hex(0x5a3a70);
        }
    }
}

void WheelDialogController::showDay(const DailyStreakData& streak, int day, float x) {
    const bool isToday = day == streak.Day, isPast = day < streak.Day, isLarge = isLargeDay(streak.Values, day);
    const Vec2 size = isToday ? Vec2{118, 156} : Vec2{98, 128};
    SceneObject& card = Skin::addImage(widget().object(), "world/prize", {x, 203}, size,
                                       {{"main", isToday  ? "#e0204a"
                                                 : isPast ? "#17805a"
                                                          : "#3a2090"}})
                            .object();
    const float top = size.y / 2;
    Skin::addText(card, "DAY " + std::to_string(day + 1), {0, top - 28}, {size.x - 22, 26},
                  isToday ? Skin::golden(20) : Skin::plain(16.5F));
    const float symbol = isToday ? 64 : isLarge ? 52 : 48;
    Skin::addImage(card, "symbol", {0, 2}, {symbol, symbol},
                   {{"role", isLarge ? "chest" : "coin"}, {"main", isLarge ? "#b0601c" : "#f6a010"}});
    // The last day's amount chooses the format for every card, so that they look alike: if it is
    // 12,000,000, a day of 50,000 goes through the short format too.
    const std::int64_t credits = streak.Values[static_cast<std::size_t>(day)];
    Skin::addText(
        card,
        streak.Values.back() > longest ? StringUtil::getUSFormat5Symbols(credits) : StringUtil::getPriceFormat(credits),
        {0, 28 - top}, {size.x - 20, 24}, Skin::plain(isToday ? 17 : 14.5F));
    // Today's card and those after it are complete here; the check mark is for past days.
    if (!isPast) return;
    // On a past day's card, 98 by 128, this is (35, 52), near the top right corner.
    SceneObject& check =
        Skin::addImage(card, "button", Vec2{-14, -12} + size * 0.5F, {34, 36}, {{"main", Skin::GREEN}}).object();
    Skin::addImage(check, "icon", {0, 2}, {18, 18}, {{"role", "check"}});
}

Routine WheelDialogController::play() {
    for (;;) {
        const bool isOffered = !widgetData().Button.empty();
        // Without a button the flag starts as true and the wait below ends at once.
        _isPressed = !isOffered;
        co_await until([this] { return _isPressed; });
        // Stays off while Turn runs, so that a second press can't ask for a second spin.
        widget().Button->setInteractable(false);
        const auto prize = widgetData().Turn();
        co_await prize;
        if (!prize->isError()) {
            _prize = prize->result();
            break;
        }
        // An unpaid offer goes back to waiting, and the player may try again. A wheel that nobody
        // had to press for, or that has been paid by now, leaves instead. IsPaid may be null, in
        // which case the offer counts as unpaid.
        if (!isOffered || (widgetData().IsPaid && *widgetData().IsPaid)) co_return leave();
        widget().Button->setInteractable(true);
    }
    // Has to come before turn(), because the prize's wedge is an index into the new list. An empty
    // list keeps the wheel that hangs there.
    if (!_prize.Wedges.empty() && _prize.Wedges != widgetData().Wedges) hang(_prize.Wedges);
    widget().Button->object().setActive(false);
    widget().CloseButton->object().setActive(false);
    widget().OfferText->setText("GOOD LUCK!");
    co_await turn();
    widget().OfferText->object().setActive(false);
    co_await tell();
    widget().Button->setTitle("COLLECT");
    widget().Button->object().get<engine::Button>()->answersEscape = true;
    widget().Button->setInteractable(true);
    popUp(widget().Button->object());
    // Still true from the press that started the turn; without this the wait would end at once and
    // COLLECT would not be waited for.
    _isPressed = false;
    co_await until([this] { return _isPressed; });
    // The place of the total on the screen is the dialog's result. SuperWheel::offer() hands it on
    // with the reward.
    answer(Stage::current().toScreen(widget().TotalText->object()));
}

// A jackpot that was drawn holds nothing any more, but the player sees what they play for.
Routine WheelDialogController::turn() {
    WheelController& wheel = *widget().Wheel;
    // The amount won stays on the sign, as onUpdate() no longer writes there once Jackpot isn't 0.
    if (_prize.Jackpot > 0) widget().JackpotText->setText(StringUtil::getPriceFormat(_prize.Jackpot));
    co_await wheel.spin(_prize.Wedge, turning);
    playSound(_prize.Jackpot > 0 ? "wheel_win_big" : "wheel_winning_wedge");
    // About 204 above the wheel's middle, inside its radius of 283.
    addParticles(Skin::addObject(wheel.object(), "Burst", {0, wheelSize * 0.36F}, {}), "glow burst").play();
    co_await wheel.showWinningWedge();
    if (_prize.Jackpot == 0) co_return;
    using enum WidgetDisplayOptions;
    // The first wait gives the widget of the win dialog, the second lasts until it is dismissed.
    // So the lines of the prize don't start to appear behind it.
    const auto win =
        _uiManager->present(WidgetName::DialogWinDailyWheelJackpot, Additive, WinDialogData{.Number = _prize.Jackpot});
    co_await win;
    co_await waitForWidgetDismissed(win->result());
}

Routine WheelDialogController::tell() {
    // The lines come one by one, 0.35 seconds apart, and the total follows when the last has had
    // its time.
    for (std::size_t i = 0; i < _prize.Lines.size(); i++) {
        addLine(_prize.Lines[i], static_cast<int>(i));
        playSound("coin");
        co_await seconds(0.35F);
    }
    SceneObject& plate = Skin::addImage(*widget().Board, "meter", {0, -74}, {452, 68}, {{"main", "#1c0640"}}).object();
    Skin::addText(plate, "TOTAL", {-130, 1}, {140, 40}, Skin::plain(22, 0xffe9b0, TextStyle::Align::Left));
    widget().TotalText = Skin::addText(plate, "", {60, 1}, {300, 56}, Skin::golden(42, TextStyle::Align::Right));
    popUp(plate);
    AudioHandler counting = _soundService->play("wheel_win_counting");
    // Waited for, so that the counting sound fades when the number has arrived and COLLECT doesn't
    // appear before that.
    co_await RollingMeter::doRoll(widget().TotalText).toValue(_prize.Total).toCoroutine();
    counting.fadeOut(0.25F, ActionType::Kill);
    addParticles(Skin::addObject(plate, "Sparkles", {60, 0}, {280, 40}), "sparkles").play();
}

void WheelDialogController::addLine(const WheelPrize::Line& line, int place) {
    // The lines stand at 86, 43 and 0. The plate of the total begins at -40, so there is room for
    // three.
    SceneObject& row =
        Skin::addObject(*widget().Board, "Line", {0, 86 - 43 * static_cast<float>(place)}, {boardSize.x - 100, 40});
    Skin::addImage(row, "symbol", {-192, 0}, {40, 40}, {{"role", line.Symbol}, {"main", line.Color}});
    Skin::addText(row, line.Title, {-40, 0}, {240, 36}, Skin::plain(21, 0xffffff, TextStyle::Align::Left));
    Skin::addText(row, line.Amount, {110, 0}, {200, 36}, Skin::golden(26, TextStyle::Align::Right));
    popUp(row);
}

void WheelDialogController::onUpdate() {
    if (!widget().JackpotText || !_progressives) return;
    const std::int64_t* value = _progressives->meters().find(jackpotKey);
    // The pointer is null while no value for this jackpot is there, and the sign then keeps the
    // text it has.
    if (value && _prize.Jackpot == 0) widget().JackpotText->setText(StringUtil::getPriceFormat(*value));
}

std::vector<std::string> wedgesOf(const std::vector<WheelSlice>& slices) {
    // One amount above the limit shortens them all, so that the wedges match. Slices of 0, 5,000
    // and 12,000,000 give JACKPOT and two amounts in the short format.
    const bool isShort = std::ranges::any_of(slices, [](const WheelSlice& slice) { return slice.Value > longest; });
    std::vector<std::string> wedges;
    for (const WheelSlice& slice : slices) {
        wedges.push_back(slice.Value == 0 ? jackpotText
                         : isShort        ? StringUtil::getUSFormat5Symbols(slice.Value)
                                          : StringUtil::getPriceFormat(slice.Value));
    }
    return wedges;
}

std::shared_ptr<Operation<Vec2>> showWheel(PyxaUISubsystem& uiManager, WheelDialogData wheel) {
    using enum WidgetDisplayOptions;
    // The operation ends with the place that play() answers with, or with an error, which callers
    // have to test for before they read it.
    return ask<Vec2>(uiManager, WidgetName::DialogBonusWheelsJackpot, Stack | Animated, std::move(wheel));
}

void registerWheelDialog(WidgetPrefabs& widgets) {
    // showWheel() asks for the dialog by this same name, so the two must be changed together.
    widgets.add<WheelDialogController>(enumName(WidgetName::DialogBonusWheelsJackpot), buildWheelDialog);
}

}  // namespace pyxa
