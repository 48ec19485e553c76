/*
 * Builds the screen on which the player picks boxes and plays each pick from the click to the
 * payment. The controller draws from the level held by MiniGamePickABox and the game held by
 * MiniGameSubsystem, and redraws the parts that a pick changes. A click starts pick, which opens
 * the box, shows its prize, says where it lies and waits until it has been paid. When the last box
 * is open, celebrateLevel brings in the next level on the same screen. showBoxes presents the
 * screen and ends when it is closed, which is what the subsystem waits for.
 */
#include "game/boxes/PickABoxScreen.h"

#include "app/session/PlayerResources.h"
#include "core/ui/ScreenPositionsModel.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "core/utility/TimeUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/ParticlesView.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Stage.h"
#include "game/boxes/MiniGamePickABox.h"
#include "game/boxes/MiniGameSubsystem.h"
#include "game/store/CasinoPictures.h"
#include "game/topbar/TopBar.h"
#include "game/ui/Ground.h"
#include "game/ui/PyxaUISubsystem.h"
#include "game/ui/Shapes.h"

namespace pyxa {
namespace {

constexpr const char *GROUND = "#0a4a5c", *SIGN = "#c01860";
constexpr int longestRow = 5;

// The stage is 1280 by 720 with its origin in the middle and y pointing up. So (640, 360) becomes
// (0, 0), and (117, 310) becomes (-523, 50).
Vec2 at(float x, float y) {  // on the screen, from its upper left corner
    return {x - 640, 360 - y};
}

TextStyle small(float size) {
    return Skin::plain(size, 0xa8f0e8);
}

SceneObject& addPlate(SceneObject& stage, std::string name, float y, std::string_view title) {
    SceneObject& plate = Skin::addImage(stage, "world/prize", at(1163, y), {186, 82}, {{"main", GROUND}}).object();
    plate.name = std::move(name);
    Skin::addText(plate, title, {0, 18}, {160, 20}, small(14));
    return plate;
}

void buildScreen(SceneObject& screen) {
    auto& view = screen.add<PickABoxWidget>();
    view.ActivationClip = "fade in";
    view.DeactivationClip = "fade out";
    SceneObject& window = addBelowPurse(screen);
    window.place = {.anchorMin = {0, 0}, .anchorMax = {1, 1}};
    SceneObject& ground = addGround(window);
    Skin::addImage(ground, "background/casino", at(640, 340), {1280, 760}, {{"main", "#08988c"}});
    Skin::addImage(ground, "boxes/light", {}, {1280, 720}).takesPointer = false;
    SceneObject& stage = Skin::addObject(window, "Stage", {}, Stage::drawn);  // at the foot of a high window
    // Pivot and anchors share the middle of the lower edge, so extra height of the window appears
    // above the stage.
    stage.place.pivot = stage.place.anchorMin = stage.place.anchorMax = {0.5F, 0};
    view.Stage = stage;
    Skin::addImage(stage, "boxes/steps", {}, {1280, 720}).takesPointer = false;
    // Stays empty here, since the picture depends on the game and is hung in onCreated.
    view.Background = Skin::addObject(stage, "Background", {}, {1280, 720});
    SceneObject& sign = Skin::addImage(stage, "topper", at(640, 52), {432, 104}, {{"main", SIGN}}).object();
    Skin::addText(sign, "PICK A BOX", {0, 1}, {340, 64}, Skin::golden(44));

    view.Picks = Skin::addImage(stage, "world/prize", at(117, 172), {186, 180}, {{"main", GROUND}}).object();
    view.TimeText = Skin::addText(addPlate(stage, "Time", 123, "TIME LEFT"), "", {0, -10}, {160, 36}, Skin::plain(27));
    // The title is left blank because showPicks writes it together with the level's number.
    view.Level = addPlate(stage, "Level", 217, "");
    view.Hidden = Skin::addImage(stage, "world/pill", at(640, 677), {976, 68}, {{"main", "#2a0836"}}).object();
    TextStyle title = small(14.5F);
    title.color = Color::hex(0xffd0e8);
    title.width = 80;
    Skin::addText(*view.Hidden, "STILL HIDDEN", {-424, 1}, {90, 44}, title);
    view.SpinButton = Skin::addButton(stage, "GO SPIN", at(117, 310), {190, 72});
    // One group holds all boxes, so that pick can switch them off and on together.
    view.Field = Skin::addObject(stage, "Field", {}, {1280, 720}).add<CanvasGroup>();
    SceneObject& balls = Skin::addImage(stage, "meter", at(1136, 26), {140, 42}, {{"main", "#4a1c9a"}}).object();
    view.Ball = Skin::addImage(balls, "bingo/ball", {-62, 0}, {46, 46}, {{"name", "B"}, {"size", "48"}}).object();
    view.BallsText = Skin::addText(balls, "", {12, 1}, {90, 36}, Skin::golden(25));
    view.CloseButton = Skin::addIconButton(stage, "close", at(1242, 28), 52, Skin::RED);
    view.CloseButton->object().getOrAdd<Button>().answersEscape = true;
}

// Removes what an earlier drawing has left under this name, so that redrawing doesn't pile up
// copies. On the first drawing there is nothing to remove.
void clear(SceneObject& parent, std::string_view name) {
    for (const auto& child : parent.children()) {
        if (child->name == name) child->destroy();
    }
}

}  // namespace

void PickABoxController::onCreated() {
    widget().CloseButton->OnClick.add<&PickABoxController::close>(*this);
    widget().SpinButton->OnClick.add<&PickABoxController::close>(*this);
    // Balls that are won should head for this screen's own counter, so its ball is registered as
    // their place.
    _screenPositions->setPosition(ScreenPositionKey::TOP_BAR_BINGO_BALLS, *widget().Ball);
    _pictures->hang(*widget().Background, _game->model()->game().Background);
    showLevel();
    const auto explain = [](SceneObject& parent, const std::string& text, Vec2 place, float width) {
        TextStyle style = small(15);
        style.width = width;
        Skin::addText(parent, text, place, {width + 10, 48}, style);
    };
    // The hint about tokens hangs on the button, so it comes and goes with it and is seen when no
    // picks are left.
    SceneObject& spin = widget().SpinButton->object();
    SceneObject& token = Skin::addObject(spin, "Token", {-72, -64}, {44, 46});
    const std::string& icon = _game->model()->game().Icon;
    if (icon.empty()) Skin::addImage(token, "boxes/token", {}, token.place.size).takesPointer = false;
    _pictures->hang(token, icon);
    explain(spin, "Tokens on the reels bring new picks", {24, -64}, 140);
    // A least bet of 0 means that any bet takes part, and then there is nothing to explain.
    if (const std::int64_t bet = _game->eligibleBet(); bet > 0)
        explain(*widget().Stage, "Bet over " + StringUtil::getPriceFormat(bet) + " to participate", at(1163, 290), 170);
}

void PickABoxController::onUpdate() {
    const int seconds = _game->secondsLeft();
    // The screen stays open when the time is up, since picks that are left may still be used.
    widget().TimeText->setText(seconds > 0 ? TimeUtil::toTimerFormat(std::chrono::seconds(seconds)) : "TIME'S UP");
    widget().BallsText->setText(std::to_string(_resources->getBingoBalls()));
}

void PickABoxController::showLevel() {
    showBoxes();
    showPicks();
    showHidden();
}

// In rows of at most five, the last one in front.
void PickABoxController::showBoxes() {
    // The old boxes are destroyed and their references dropped, so nobody may go on using a box
    // from before this call.
    for (const Ref<GiftBox>& box : widget().Boxes) box->object().destroy();
    widget().Boxes.clear();
    const PickABoxResponseData& level = _boxes->level();
    // Rounded up, 11 boxes need (11 + 4) / 5 = 3 rows. There are at least two, which also keeps
    // the depth below from dividing by zero.
    const int count = static_cast<int>(level.Boxes.size()), rows = std::max(2, (count + longestRow - 1) / longestRow);
    for (int row = 0, index = 0; row < rows; row++) {
        // Spreads the boxes evenly without losing any to rounding: 11 in three rows give 3, 4 and
        // 4.
        const int length = (count * (row + 1)) / rows - (count * row) / rows;
        const float depth = static_cast<float>(row) / static_cast<float>(rows - 1);
        // The rows grow from 0.87 at the back to 1.1 in front. Three rows are also shrunk by 2.6 /
        // 3, about 0.87, to fit, while two keep their size.
        const float scale = std::lerp(0.87F, 1.1F, depth) * std::min(1.0F, 2.6F / static_cast<float>(rows));
        for (int i = 0; i < length; i++, index++) {
            // Centres the row: four boxes at the back lie at -300, -100, 100 and 300.
            const float x =
                (static_cast<float>(i) - static_cast<float>(length - 1) / 2) * std::lerp(200.0F, 225.0F, depth);
            // The last number depends on the box's place and the level alone, so a box gets the
            // same one whenever the level is redrawn.
            GiftBox& box = GiftBox::build(widget().Field->object(), at(640 + x, std::lerp(344.0F, 602.0F, depth)),
                                          scale, index * 3 + _game->model()->game().Level);
            box.clicked.add<&PickABoxController::onBoxClicked>(*this);
            if (!level.Boxes[static_cast<std::size_t>(index)].empty())
                box.show(level.Prizes[static_cast<std::size_t>(index)]);
            // The order has to be that of level.Boxes, because pick takes the position in this
            // list as the index for the server.
            widget().Boxes.emplace_back(box);
        }
    }
}

void PickABoxController::showPicks() {
    const PickABoxResponseData& level = _boxes->level();
    clear(*widget().Picks, "Count");
    SceneObject& count = Skin::addObject(*widget().Picks, "Count", {}, {});
    Skin::addText(count, StringUtil::getNoun(level.AvailablePicks, "PICKS") + " LEFT", {0, 58}, {150, 26},
                  Skin::plain(18));
    Skin::addText(count, std::to_string(level.AvailablePicks), {0, 2}, {150, 96}, Skin::golden(84));
    const int picks = _boxes->picksOfRound();
    for (int i = 0; i < picks; i++) {
        // The bulbs are 24 apart around the middle, so three lie at -24, 0 and 24.
        const Vec2 place{24 * (static_cast<float>(i) - static_cast<float>(picks - 1) / 2), -54};
        Image& bulb = Skin::addImage(count, "world/bulb", place, {30, 30});
        // The picks that are left shine and the used ones are dim. With one of three left, the
        // first bulb is lit.
        if (i >= level.AvailablePicks) bulb.light = 0.3F;
    }
    widget().SpinButton->object().setActive(level.AvailablePicks == 0);

    const auto opened = std::ssize(level.Boxes) - std::ranges::count(level.Boxes, "");
    clear(*widget().Level, "Boxes");
    SceneObject& boxes = Skin::addObject(*widget().Level, "Boxes", {}, {});
    const auto& game = _game->model()->game();
    Skin::addText(boxes, "LEVEL " + std::to_string(game.Level), {0, 18}, {160, 20}, small(14));
    for (int i = 0; i < std::ssize(level.Boxes); i++) {
        const float width = 150 / static_cast<float>(level.Boxes.size());
        // The cells share a width of 150. Five boxes get 30 each, with centres from -60 to 60 and
        // a gap of 4 between cells.
        Panel& cell =
            Skin::addObject(boxes, "Cell", {width * (static_cast<float>(i) + 0.5F) - 75, -10}, {width - 4, 18})
                .add<Panel>();
        // The bar fills from the left by the number of open boxes and doesn't tell which ones they
        // are.
        cell.color = Color::hex(i < opened ? 0xffd24d : 0x04202c);
    }
}

// What there is still to win, but not where.
void PickABoxController::showHidden() {
    // The pill reaches from -488 to 488. The row begins right of the heading and may end at 462,
    // so a margin of 26 remains.
    constexpr float left = -364, width = 826;
    clear(*widget().Hidden, "Prizes");
    SceneObject& row = Skin::addObject(*widget().Hidden, "Prizes", {left, 1}, {});
    const auto& hidden = _boxes->level().Hidden;
    float x = 0;
    // Neighbours with the same words become one entry with a count, so A, A, B gives two entries,
    // the first with "2 ×". Equal prizes that don't stand side by side remain separate.
    for (std::size_t i = 0, same = 1; i < hidden.size(); i += same, same = 1) {
        while (i + same < hidden.size() && prizeWords(hidden[i + same]) == prizeWords(hidden[i])) same++;
        for (const PrizeIcon& icon : prizeIcons(hidden[i])) {
            icon.add(row, {x + 18, 0}, 38);
            x += 34;
        }
        TextStyle style = Skin::golden(i == 0 ? 25 : 20, TextStyle::Align::Left);
        const std::string text = prizeWords(hidden[i]).front();
        Label& label =
            Skin::addText(row, same > 1 ? std::to_string(same) + " × " + text : text, {x + 106, 0}, {200, 36}, style);
        // Moves on by the measured width of the text, not by the label's 200, so that short prizes
        // stand close together.
        x += label.textSize().x + 30;
    }
    // A row of 1000 is scaled to 0.826 to fit, and a shorter one is never enlarged. The inner
    // maximum keeps an empty row from dividing by zero.
    row.place.scale = Vec3{1, 1, 1} * std::min(1.0F, width / std::max(1.0F, x));
}

void PickABoxController::onBoxClicked(GiftBox& box) {
    // One pick at a time: the routine runs until the prize is paid, and any celebration with it.
    if (_picking.isRunning()) return;
    if (_boxes->level().AvailablePicks > 0) {
        _picking = start(pick(box));
    } else {
        playSound("error");
        widget().SpinButton->highlight(true);
    }
}

Routine PickABoxController::pick(GiftBox& box) {
    const auto index = std::ranges::find(widget().Boxes, &box) - widget().Boxes.begin();
    widget().Field->interactable = false;
    const auto opened = _boxes->openBox(static_cast<std::int32_t>(index));
    co_await opened;
    if (opened->isError()) {  // the server may have opened it all the same
        // openBox has already asked for the level again. The redraw destroys the clicked box, so
        // the routine must not touch it afterwards.
        widget().Field->interactable = true;
        co_return showLevel();
    }
    // While this routine holds the prize, pay waits for From. If the routine ends early, its hold
    // is gone and the prize is paid without the show.
    const std::shared_ptr<BoxPrize> prize = opened->result();
    // The picks change at once, but the hidden prizes wait until after the payment, since a
    // missing entry would give away what is in the box.
    showPicks();
    playSound("box_open");
    co_await box.open(prize->Content);
    playSound("box_prize");
    co_await seconds(1);
    // This is the sign for pay to begin, with the prize flying from where the player sees it.
    prize->From = box.prizePlace();
    co_await until([prize] { return prize->IsPaid; });
    box.show(prize->Content);
    showHidden();
    // When the time is up there is no next level to celebrate. Once the player has closed the
    // screen, leaveBoxes looks for a new game.
    if (_boxes->isLevelCompleted() && !_game->isExpired()) co_await celebrateLevel();
    widget().Field->interactable = true;
}

Routine PickABoxController::celebrateLevel() {
    co_await seconds(0.5F);
    for (const Ref<GiftBox>& box : widget().Boxes) box->leave();
    co_await seconds(0.4F);
    playSound("level_up");
    SceneObject& sign = Skin::addImage(*widget().Stage, "ribbon", {0, 40}, {744, 134}, {{"main", "#d3124a"}}).object();
    Skin::addText(sign, "LEVEL COMPLETE!", {0, 13}, {540, 80}, Skin::golden(56));
    addParticles(Skin::addObject(sign, "Confetti", {0, 120}, {}), "confetti").play();
    sign.add<ClipPlayer>("come: pop in").play("come", false);
    // Requested before the pause, so that the sign stays for at least 2.3 seconds and longer only
    // if the answer does.
    const auto next = _game->startNextLevel();
    co_await seconds(2.3F);
    co_await next;
    sign.destroy();
    // No model means that the game has ended, either because no level follows or because it could
    // not be loaded.
    if (!_game->model()) co_return close();
    showLevel();
    float delay = 0;
    // The delay grows with each box, 0.05, 0.10, 0.15 and so on, so they arrive one after another.
    for (const Ref<GiftBox>& box : widget().Boxes) box->come(delay += 0.05F);
}

// Each second another closed box hops, as long as there is something to pick.
Routine PickABoxController::entice() {
    for (std::size_t i = 0;; i++) {
        co_await seconds(1);
        if (_picking.isRunning() || _boxes->level().AvailablePicks == 0) continue;
        const auto& boxes = widget().Boxes;
        // Skips open boxes and goes round at most once. If boxes 0 and 2 of four are open, 1 hops
        // first and then 3. As i keeps counting, the next turn starts behind the last hop.
        for (std::size_t tries = 0; tries < boxes.size() && boxes[i % boxes.size()]->isOpen(); tries++) i++;
        if (!boxes[i % boxes.size()]->isOpen()) co_await boxes[i % boxes.size()]->hop();
    }
}

std::shared_ptr<Operation<>> showBoxes(PyxaUISubsystem& uiManager) {
    using enum WidgetDisplayOptions;
    // Shared, since the callback that sets it and the condition that reads it each keep their own
    // copy of the pointer.
    const auto isClosed = std::make_shared<bool>(false);
    const auto screen =
        uiManager.present(WidgetName::MGPickABoxWidget, Additive | Animated, {}, [=] { *isClosed = true; });
    // A screen that failed to appear may never report that it was closed. Without the second
    // condition the caller would wait on and keep its guards.
    co_await until([=] { return *isClosed || (screen->isDone() && screen->isError()); });
    co_return Success{};
}

// Behind all dialogs, so that gifts are opened before it.
void registerPickABox(WidgetPrefabs& widgets) {
    widgets.add<PickABoxController>(enumName(WidgetName::MGPickABoxWidget), buildScreen, UIUtility::PAYTABLES_LAYER);
}

}  // namespace pyxa
