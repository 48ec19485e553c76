/*
 * Builds the dialogs of the great wins out of one table. Each row names a widget, its words,
 * colours, tune and amounts, and one function turns a row into a scene: light, coins, plate,
 * texts, fireworks and an area for presses. Registration ties a row's builder to the name under
 * which the dialog is later presented, and picks the controller by whether the win is a prize that
 * has to fly to the player's other coins.
 */
#include "core/ui/Headline.h"
#include "core/ui/Skin.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/ui/ParticlesView.h"
#include "game/ui/WidgetName.h"
#include "game/ui/WinDialog.h"

namespace pyxa {
namespace {

// How the celebrations differ: the greater the win, the more there is to see.
struct WinLook {
    WidgetName name;
    const char* title;
    const char* sides;  // colours
    const char* light;
    const char* panel;
    Sound tune;
    float seconds;  // from its first note to its last chord
    // The two fountains share it and the rain brings as many again: with 80 there are 40 from each
    // side and 80 from above.
    float coins;    // a second
    bool rains;
    bool isSkippable = true;
};

// Builders keep references to these rows, so the array has to live as long as the prefabs do. A
// row that leaves out its last value can be skipped.
const WinLook looks[] = {
    {WidgetName::DialogWinBig, "BIG WIN", "#1f5fe0", "#4aa0ff", "#1a50d8", "win_big", 3.5F, 30, false},
    {WidgetName::DialogWinSuper, "SUPER WIN", "#c01fd0", "#ff5ad8", "#a51fd0", "win_super", 4.5F, 50, false},
    {WidgetName::DialogWinMega, "MEGA WIN", "#d3122e", "#ffb830", "#d01030", "win_mega", 6, 80, true},
    {WidgetName::DialogWinProgressive, "JACKPOT", "#0c9a5a", "#ffd24d", "#0a9a60", "jackpot_grand", 6, 80, true},
    {WidgetName::DialogWinDailyWheelJackpot, "JACKPOT", "#d3122e", "#ffd24d", "#a51fd0", "jackpot_grand", 6, 80, true,
     false},
    {WidgetName::DialogWinTournament, "YOU WIN", "#1f5fe0", "#ffd24d", "#1a50d8", "win_super", 4.5F, 50, false},
};

// Coins that fly until they have left the screen.
Ref<Particles> addCoins(SceneObject& parent, Vec2 at, Vec2 area, float rate, Vec2 speed, float direction) {
    SceneObject& source = Skin::addObject(parent, "Coins", at, area);
    Particles& coins = addParticles(source, "coin");
    coins.effect.rate = rate;
    coins.effect.seconds = 0;
    coins.effect.life = {2.5F, 2.5F};
    // The vector serves as a range here: {900, 1400} means the slowest and the fastest, not a way
    // to go.
    coins.effect.speed = {speed.x, speed.y};
    coins.effect.direction = direction;
    coins.effect.spread = 12;
    coins.effect.size = {34, 62};
    coins.effect.fade = {};
    coins.effect.fillsArea = true;
    return coins;
}

void build(SceneObject& dialog, const WinLook& look) {
    auto& win = dialog.add<WinDialogWidget>();
    win.ActivationClip = "fade in";
    win.DeactivationClip = "fade out";
    win.CoversPurse = true;
    win.IsSkippable = look.isSkippable;
    win.PreviewClips = {"win_preview"};
    win.Clap = "win_burst";
    win.AudioClip = look.tune;
    win.TimeToShow = look.seconds;

    Skin::addShroud(dialog);
    SceneObject& rays = Skin::addImage(dialog, "win/rays", {0, 60}, {500, 500}, {{"main", look.light}}).object();
    rays.get<Image>()->blend = Blend::Add;
    rays.place.size = {1200, 1200};  // light needs no detail
    auto& turning = rays.add<ClipPlayer>("turn: roll loop");
    turning.startingClip = "turn";
    // At 0.04 of its speed a turn takes 25 times as long as the clip.
    turning.speed = 0.04F;

    // The sides mirror each other: the left one stands at -470 and aims at 76 degrees, the right
    // one at 470 and aims at 104, so both lean towards the middle.
    for (const float side : {-1.0F, 1.0F}) {
        win.ShowerOfCoins.push_back(
            addCoins(dialog, {side * 470, -400}, {60, 0}, look.coins / 2, {900, 1400}, 90 + side * 14));
    }
    if (look.rains) win.ShowerOfCoins.push_back(addCoins(dialog, {0, 420}, {1280, 0}, look.coins, {0, 300}, -90));

    SceneObject& plate = Skin::addObject(dialog, "Plate", {0, -110}, {800, 190});
    Skin::paintPanel(plate, look.panel);
    win.NumberText = Skin::addText(plate, "0", {0, 2}, {600, 130}, Skin::golden(112));  // it grows as it cheers
    win.ReasonText = Skin::addText(dialog, "", {0, -236}, {700, 44}, Skin::plain(34));
    addHeadline(dialog, look.title, {0, 105}, {1000, 250}, look.sides);
    win.Fireworks.push_back(addParticles(Skin::addObject(dialog, "Confetti", {}, {}), "confetti"));
    win.Fireworks.back()->object().place.scale = {1.7F, 1.7F, 1};
    win.Fireworks.push_back(addParticles(Skin::addObject(dialog, "Burst", {0, -110}, {}), "glow burst"));
    win.alternativeCloseButton = Skin::addTapArea(dialog);
}

}  // namespace

void registerWinDialogs(WidgetPrefabs& widgets) {
    for (const WinLook& look : looks) {
        // look refers to a row of the array, not to a copy in the loop, so the builder may run
        // long after this function has returned.
        const auto buildDialog = [&look](SceneObject& dialog) { build(dialog, look); };
        if (look.name == WidgetName::DialogWinTournament || look.name == WidgetName::DialogWinProgressive) {
            widgets.add<PrizeDialogController>(enumName(look.name), buildDialog);
        } else {
            widgets.add<WinDialogController>(enumName(look.name), buildDialog);
        }
    }
}

}  // namespace pyxa
