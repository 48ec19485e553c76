/*
 * Lays out the three bingo dialogs and brings them to life. Each build function draws what is
 * fixed, and registerBingoDialogs() ties it under a widget name to a controller, which adds the
 * rest: growing letters, sound and particles, or the player's card and the pages. The lesson is a
 * routine, tell(), that calls show() for page after page and moves on when press() sets a flag or
 * the time is up.
 */
#include "game/bingo/BingoDialogs.h"

#include "core/operations/WaitUntil.h"
#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/ParticlesView.h"
#include "game/bingo/BingoSubsystem.h"
#include "game/bingo/GameCardView.h"
#include "game/ui/WidgetName.h"

namespace pyxa {
namespace {

constexpr double reading = 6;  // seconds for a page
constexpr float betweenBalls = 0.12F, betweenPieces = 0.25F;
// The number of texts is the number of pages, for tell() and show() alike. paintPage() treats
// every number above 1 as the last page, so a fourth text would need a drawing of its own there.
constexpr const char* TEXTS[] = {"Balls come with hourly bonuses, challenges and gift boxes.",
                                 "PLAY draws a ball. Is its number on your card? Marked!",
                                 "Complete a glowing pattern in time and win a gift!"};

// The first ball of each column's colour, with a letter.
void addLetters(SceneObject& parent, Vec2 middle, float size) {
    constexpr std::string_view word = "BINGO";
    for (std::size_t i = 0; i < word.size(); i++) {
        const auto column = static_cast<std::int32_t>(i);
        // Taking 2 from the index centres the five letters: at size 180 they stand 190.8 apart,
        // from -381.6 to 381.6 around the middle.
        const Vec2 place = middle + Vec2{size * 1.06F * (static_cast<float>(i) - 2), 0};
        // Gives balls 1, 16, 31, 46 and 61, one from each group of fifteen that addBall() colours
        // alike.
        SceneObject& ball = addBall(parent, 15 * column + 1, place, size, word.substr(i, 1)).object();
        // StartGameWidgetController finds the balls by this name among the dialog's other
        // children.
        ball.name = "Letter";
    }
}

void buildStart(SceneObject& dialog) {
    auto& view = dialog.add<SelfDismissingWidget>();
    view.ActivationClip = "fade in";
    view.DeactivationClip = "fade out";
    view.loopInterval = 2.4F;
    Skin::addShroud(dialog, 0.55F);
    addLetters(dialog, {0, 20}, 180);
    view.alternativeCloseButton = Skin::addTapArea(dialog);
}

void buildComplete(SceneObject& dialog) {
    auto& view = dialog.add<SelfDismissingWidget>();
    view.loopInterval = 4.4F;
    Skin::addShroud(dialog, 0.6F);
    SceneObject& rays = Skin::addImage(dialog, "loading/rays", {0, 40}, {1500, 1500}).object();
    rays.add<ClipPlayer>("turn: roll 90 loop").startingClip = "turn";
    addLetters(dialog, {0, 60}, 190);
    view.alternativeCloseButton = Skin::addTapArea(dialog);
}

void buildInfo(SceneObject& dialog) {
    auto& view = dialog.add<BingoInfoWidget>();
    view.ActivationClip = "fade in";
    view.DeactivationClip = "fade out";
    Skin::addShroud(dialog, 0.8F);
    SceneObject& panel = Skin::addObject(dialog, "Panel", {290, 0}, {600, 540});
    Skin::paintPanel(panel, "#1c4ac8");
    Skin::addText(panel, "HOW TO PLAY", {0, 196}, {480, 60}, Skin::golden(44));
    view.Page = Skin::addObject(panel, "Page", {0, 20}, {500, 300});
    view.TapArea = Skin::addTapArea(dialog);  // before the pages, on which a button is drawn
    // Made after the tap area, so that it lies over it and gets its own presses.
    view.NextButton = Skin::addButton(dialog, "NEXT", {290, -186}, {230, 84});
}

// Where balls come from, what they do, and what that brings.
void paintPage(SceneObject& page, int number) {
    const auto symbol = [&page](const char* role, const char* color, Vec2 at, float size) {
        Skin::addImage(page, "symbol", at, {size, size}, {{"role", role}, {"main", color}});
    };
    const auto arrow = [&page](Vec2 at) { Skin::addImage(page, "icon", at, {44, 44}, {{"role", "next"}}); };
    if (number == 0) {
        symbol("bag", "#f0a818", {-160, 64}, 122);
        symbol("gift", "#e0186a", {0, 64}, 122);
        symbol("trophy", "#f0a818", {160, 64}, 122);
        // Each ball sits 42 to the right of its symbol's middle and 42 below it: -160 becomes
        // -118, and 64 becomes 22.
        for (const auto& [x, ball] : {std::pair(-118.0F, 7), {42.0F, 23}, {202.0F, 66}})
            addBall(page, ball, {x, 22}, 58);
    } else if (number == 1) {
        SceneObject& button = Skin::addObject(page, "Play", {-140, 60}, {190, 76});
        Skin::paintButton(button, "PLAY");
        arrow({2, 60});
        Skin::addImage(page, "bingo/socket", {110, 60}, {124, 124});
        addBall(page, 55, {110, 60}, 104);
    } else {
        // Bits 0, 4, 6, 8, 12, 16, 18, 20 and 24: both diagonals of a card of five by five. It is
        // passed as the cells and as the covered ones, so the whole pattern is lit.
        constexpr std::int32_t cross = 18157905;
        addPattern(page, CardLook::of(4), cross, cross, {-120, 62}, 132);
        arrow({2, 60});
        symbol("gift", "#f0a818", {120, 64}, 140);
    }
}

}  // namespace

void StartGameWidgetController::onWidgetSeen(Widget&) {
    float delay = 0;
    for (const auto& child : widget().object().children()) {
        if (child->name != "Letter") continue;
        SceneObject& ball = *child;
        // Shrunk right away, since the tween waits: the first letter starts after 0.12 seconds,
        // the fifth after 0.6.
        ball.place.scale = {0, 0, 1};
        world().tweens().scale(ball, {1, 1, 1}, 0.5F).ease(Ease::OutBack).delay(delay += betweenBalls);
    }
}

void BingoGameCompleteWidgetController::onCreated() {
    playSound("bingo_win");
    SceneObject& dialog = widget().object();
    SceneObject& ribbon = Skin::addImage(dialog, "ribbon", {0, -110}, {720, 130}, {{"main", "#d01860"}}).object();
    Skin::addText(ribbon, "YOUR CARD IS COMPLETE!", {0, 12}, {540, 60}, Skin::golden(46));
    addParticles(Skin::addObject(dialog, "Confetti", {0, -40}, {}), "confetti").play();
    addParticles(Skin::addObject(dialog, "Sparkles", {0, 60}, {900, 200}), "sparkles").play();
    // The tap area dates from buildComplete(), so the ribbon and the particles added above would
    // otherwise lie over it.
    widget().alternativeCloseButton->object().setSiblingIndex(-1);  // before the ribbon
}

void BingoInfoWidgetController::onCreated() {
    GameCardView& card = GameCardView::build(widget().object(), {-320, -10});
    card.object().place.scale = {0.86F, 0.86F, 1};
    card.show(_bingo->currentGame());
    widget().NextButton->OnClick.add<&BingoInfoWidgetController::press>(*this);
    widget().TapArea->OnClick.add<&BingoInfoWidgetController::press>(*this);
    // The first page is built here, before the dialog is activated; tell() therefore skips show()
    // for page 0.
    show(0);
}

// Left alone, the three pages last about 18 seconds, and then the dialog closes itself.
Routine BingoInfoWidgetController::tell() {
    for (int page = 0; page < std::ssize(TEXTS); page++) {
        if (page > 0) show(page);
        // Cleared just before the wait, so that one press turns one page and an earlier press
        // doesn't skip the new one.
        _isPressed = false;
        co_await WaitUntilWithTimeout([this] { return _isPressed; }, reading);
    }
    close();
}

// What it says first, then what it shows, and the way on.
void BingoInfoWidgetController::show(int number) {
    SceneObject& pages = *widget().Page;
    for (const auto& child : pages.children()) child->destroy();
    SceneObject& page = Skin::addObject(pages, "Content", {}, pages.place.size);
    TextStyle text = Skin::plain(27);
    text.width = 460;
    Skin::addText(page, TEXTS[number], {0, -72}, {480, 100}, text);
    paintPage(page, number);
    widget().NextButton->setTitle(number + 1 < std::ssize(TEXTS) ? "NEXT" : "PLAY");
    float delay = 0;
    // The delay is shared by all calls, so the pieces follow each other in the order they were
    // added, text first. On page 0 the button comes eighth, after a text, three symbols and three
    // balls, and starts at 2 seconds.
    const auto grow = [&](SceneObject& piece) {
        piece.place.scale = {0, 0, 1};
        world().tweens().scale(piece, {1, 1, 1}, 0.3F).ease(Ease::OutBack).delay(delay += betweenPieces);
    };
    for (const auto& piece : page.children()) grow(*piece);
    // The button outlives the pages, so it is shrunk and grown anew with each of them.
    grow(widget().NextButton->object());
}

void registerBingoDialogs(WidgetPrefabs& widgets) {
    widgets.add<StartGameWidgetController>(enumName(WidgetName::BingoStartGame), buildStart);
    widgets.add<BingoGameCompleteWidgetController>(enumName(WidgetName::BingoGameComplete), buildComplete);
    widgets.add<BingoInfoWidgetController>(enumName(WidgetName::FTUEBingoInfoWidget), buildInfo);
}

}  // namespace pyxa
