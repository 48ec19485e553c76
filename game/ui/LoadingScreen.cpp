/*
 * Builds the loading screen out of pictures and then keeps its bar, coin and sentences moving.
 * buildScreen() lays out the objects and leaves in LoadingScreenWidget the ones that change later;
 * the controller fills them in once the data is there. Reported progress only moves a target,
 * _progress, and onUpdate() brings the bar towards it frame by frame through show(), which keeps
 * bar, coin and percentage in step. Completion jumps to the end and dismisses the screen. Two
 * routines run beside this, one for the sentences and one for the shine on the logo.
 */
#include "game/ui/LoadingScreen.h"

#include "core/presentation/UIUtility.h"
#include "core/ui/Skin.h"
#include "core/utility/RandUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Stage.h"
#include "game/ui/Ground.h"
#include "game/ui/WidgetName.h"

namespace pyxa {
namespace {

constexpr float SWITCH_SENTENCE_DELAY = 4;  // seconds
constexpr float pauseBetweenGlints = 2.1F;
constexpr float fastest = 2.5F;  // of the bar, in its lengths a second
// Shared by buildScreen() and show(): the coin's path and its turning are worked out from the same
// sizes that are drawn.
constexpr Vec2 barSize{538, 35}, coinSize{66, 66};

// What is seen beside the game's name, from back to front. In a high window the sky grows, and the street lies below.
enum class Part { Sky, Street, Air };
// Filled by position in the helpers and the list below, so a field put in the middle would shift
// what they pass.
struct Piece {
    const char* picture;
    Vec2 at;
    Vec2 size;
    SvgValues values = {};
    // Null for what stands still: it gets no ClipPlayer.
    const char* clip = nullptr;  // how it moves
    float turn = 0;              // degrees
    Part part = Part::Air;
};

Piece landmark(const char* world, float x, float y, float scale) {
    // The offset grows with the picture, so that the same point of it lies at y at any scale. With
    // y -200 and scale 0.62 the place is -200 + 89.9 = -110.1 and the size 248 by 241.8.
    return {world, {x, y + 145 * scale}, Vec2{400, 390} * scale, {}, nullptr, 0, Part::Street};
}

Piece symbol(const char* role, Vec2 at, float size, float turn, const char* color = "#f0a010") {
    return {"symbol", at, {size, size}, {{"role", role}, {"main", color}}, "float 3 loop", turn};
}

Piece coin(Vec2 at, float scale) {
    return {"loading/coin", at, Vec2{68, 68} * scale, {}, "float 2.6 loop"};
}

std::vector<Piece> pieces() {
    return {{"loading/sky", {}, {1280, 720}, {}, nullptr, 0, Part::Sky},
            {"loading/rays", {0, 70}, {1520, 1520}, {}, "roll 90 loop", 0, Part::Sky},
            landmark("world/fountain", -220, -200, 0.62F),
            landmark("world/china_town", 228, -200, 0.62F),
            landmark("world/red_rock", -94, -206, 0.5F),
            landmark("world/wedding_chapel", 98, -206, 0.5F),
            landmark("world/airport", 370, -230, 0.78F),
            landmark("world/vegas_shows", -368, -230, 0.78F),
            landmark("world/downtown", 532, -262, 0.98F),
            landmark("world/the_strip", -534, -262, 0.98F),
            {"loading/coins", {}, {1280, 720}, {}, nullptr, 0, Part::Street},
            symbol("seven", {-318, 164}, 150, 16, "#e0182d"),
            symbol("diamond", {328, 174}, 138, -14),
            symbol("cherry", {-334, 8}, 124, 10),
            symbol("bell", {340, 8}, 128, -12),
            symbol("clover", {-220, 268}, 104, 20),
            symbol("star", {226, 268}, 108, -18, "#1c8af0"),
            coin({-444, 240}, 1),
            coin({450, 250}, 1),
            coin({-398, 98}, 0.8F),
            coin({404, 92}, 0.8F),
            coin({-80, 320}, 0.6F),
            coin({84, 326}, 0.6F)};
}

void addPieces(SceneObject& screen, SceneObject& sky, SceneObject& street) {
    // In the order of Part, whose value is the index here; a new part needs its place in both.
    SceneObject* const parts[] = {&sky, &street, &Skin::addObject(screen, "Air", {}, {})};
    for (const Piece& piece : pieces()) {
        SceneObject& object =
            Skin::addObject(*parts[static_cast<std::size_t>(piece.part)], piece.picture, piece.at, piece.size);
        object.place.rotation.z = piece.turn;
        // The rays, 1520 wide, are drawn at 760 and stretched over their full size. The sky is
        // exactly 1280 wide and keeps all its pixels.
        const float fineness = piece.size.x > 1280 ? 0.5F : 1;  // soft light needs few pixels
        object.add<Image>(drawPicture(piece.picture, piece.size * fineness, piece.values));
        if (piece.clip) object.add<ClipPlayer>("move: " + std::string(piece.clip)).startingClip = "move";
    }
}

Label& addLine(SceneObject& screen, std::string_view text, Vec2 at, Vec2 size, float letters) {
    // The strip comes first so that the text lies on it, and the text is 30 narrower to keep off
    // its ends.
    Skin::addImage(screen, "loading/strip", at, size);
    return Skin::addText(screen, text, at, size - Vec2{30, 0}, Skin::plain(letters));
}

void buildScreen(SceneObject& object) {
    auto& screen = object.add<LoadingScreenWidget>();
    screen.ActivationClip = "";
    screen.DeactivationClip = "fade out";
    SceneObject &sky = addGround(object), &street = Skin::addObject(object, "Street", {}, Stage::drawn);
    // Tied to the middle of the lower edge, the street keeps its drawn size in a higher window.
    // The meter and both lines of text are its children and stay with it.
    street.place.pivot = street.place.anchorMin = street.place.anchorMax = {0.5F, 0};
    addPieces(object, sky, street);
    screen.Logo = Skin::addImage(object, "logo", {0, 106}, {700, 420}).object();
    // No starting clip is named here: glint() plays this one from time to time.
    screen.Logo->add<ClipPlayer>("glint: shine");
    screen.TitleText = Skin::addText(object, "", {0, 90}, {1100, 160}, Skin::golden(110));

    SceneObject& frame = Skin::addImage(street, "meter", {0, -269}, {560, 58}, {{"main", "#4a1c9a"}}).object();
    screen.Bar = Skin::addImage(frame, "bar", {0, 0}, barSize, {{"main", "#ffb010"}});
    screen.Coin = Skin::addImage(frame, "symbol", {}, coinSize, {{"role", "coin"}, {"main", "#f6a010"}}).object();
    screen.PercentText = Skin::addText(frame, "", {}, {120, 40}, Skin::plain(24));
    screen.LoadingText = addLine(street, "Loading...", {0, -218}, {440, 36}, 20);
    addLine(street, "FOR FUN ONLY. NO REAL MONEY IS EVER TAKEN OR PAID.", {0, -331}, {460, 27}, 13);
}

}  // namespace

void LoadingScreenController::onCreated() {
    // Either the title or the logo is seen. Without a title the label stays empty, and only then
    // is there a logo to shine.
    const bool hasTitle = !widgetData().Title.empty();
    widget().Logo->setActive(!hasTitle);
    widget().TitleText->setText(widgetData().Title);
    show(0);
    widgetData().State->progressChanged.add<&LoadingScreenController::onProgress>(*this);
    widgetData().State->completed.add<&LoadingScreenController::onCompleted>(*this);
    start(speak());
    if (!hasTitle) start(glint());
}

// The sentences come while the player reads the first words, if they come at all.
Routine LoadingScreenController::speak() {
    // A reference into the shared state, so that the wait below sees sentences that are filled in
    // later.
    const std::vector<std::string>& all = widgetData().State->Sentences;
    co_await until([&] { return !all.empty(); });
    // A copy is shuffled: the state keeps its order, and what happens to its list later can't
    // upset the index. The wait has made sure that it isn't empty, which the remainder below
    // relies on.
    std::vector<std::string> sentences = all;
    RandUtil::shuffle(sentences);
    for (std::size_t i = 0;; i = (i + 1) % sentences.size()) {
        widget().LoadingText->setText(sentences[i]);
        co_await seconds(SWITCH_SENTENCE_DELAY);
    }
}

Routine LoadingScreenController::glint() {
    for (;;) {
        co_await seconds(pauseBetweenGlints);
        widget().Logo->get<ClipPlayer>()->play("glint");
        // Together with the pause the shine comes about every three seconds.
        co_await seconds(0.9);
    }
}

// Loading goes in leaps, but the bar runs.
void LoadingScreenController::onUpdate() {
    world().keepScreenAwake();
    // The fill itself remembers how far the bar has been shown; there is no second record of it.
    const float shown = widget().Bar->fill;
    // At 2.5 lengths a second a leap from 0 to 1 takes 0.4 seconds, and a frame of 0.02 seconds
    // adds at most 0.05. The unscaled time keeps the bar running at its pace when the game's time
    // is slowed.
    if (shown < _progress) show(std::min(_progress, shown + fastest * world().time().unscaledDelta));
}

void LoadingScreenController::show(float progress) {
    const float way = barSize.x * progress;
    widget().Bar->fill = progress;
    // The frame counts from its middle, so the way along the bar is moved back by half a length:
    // progress 0.5 gives 269 - 269 = 0.
    widget().Coin->place.position.x = way - barSize.x / 2;
    // The coin rolls without slipping: the way divided by its radius is the angle in radians. Half
    // the bar is 269 / 33 = 8.15, about 467 degrees, negative to turn clockwise as it goes right.
    widget().Coin->place.rotation.z = -way / (coinSize.x / 2) * 180 / std::numbers::pi_v<float>;
    widget().PercentText->setText(std::to_string(std::lround(progress * 100)) + "%");
}

void LoadingScreenController::onCompleted() {
    // Straight to the end, without the run of onUpdate(), which finds nothing left to catch up
    // with afterwards.
    show(1);
    _progress = 1;
    if (!widget().isDismissed()) widget().dismiss();
}

void registerLoadingScreens(WidgetPrefabs& widgets) {
    // Both names share builder and controller; only the data they are presented with makes them
    // differ.
    widgets.add<LoadingScreenController>(enumName(WidgetName::DialogStartAppLoading), buildScreen,
                                         UIUtility::SYSTEM_DIALOGS_LAYER);
    widgets.add<LoadingScreenController>(enumName(WidgetName::WorldLoadingScreen), buildScreen,
                                         UIUtility::SYSTEM_DIALOGS_LAYER);
}

}  // namespace pyxa
