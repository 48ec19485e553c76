/*
 * Draws one card of the strip and replaces its whole face as the task behind it goes from locked
 * to current to collected. These three faces start with begin, which clears the card and puts up a
 * new body with an empty window for the caller to fill. Only the current face has a Play button, a
 * bar and a count, so setProgress and initRewardState need initProgressState to have run before
 * them. The current and the collected face share the helper that lays out the amounts.
 */
#include "game/challenges/Challenge.h"

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ParticlesView.h"
#include "game/challenges/MiniChallengeUtility.h"
#include "game/lobby/MachineFace.h"
#include "game/lobby/WorldParts.h"

namespace pyxa {
namespace {

// The first is for the task to do now, the second for its neighbours. Half of each makes 212 + 146
// = 358, which leaves a gap of 27 at the 385 from card to card.
constexpr Vec2 large{424, 436}, small{292, 376};
constexpr float window = 154;  // high

struct GiftLook {
    std::string_view key, color, title;
};
constexpr GiftLook GIFTS[] = {{"minor_gift", "#d08a4a", "MINOR GIFT"},
                              {"major_gift", "#c4d0e8", "MAJOR GIFT"},
                              {"grand_gift", "#f0a818", "GRAND GIFT"},
                              {"huge_gift", "#b070ff", "HUGE GIFT"}};

// The symbol lets the pointer through to what lies beneath it. The image is returned so that
// callers can dim it or reach its object.
Image& addSymbol(SceneObject& parent, std::string_view role, Vec2 at, float size, std::string_view color = "#f0a818") {
    Image& symbol =
        Skin::addImage(parent, "symbol", at, {size, size}, {{"role", std::string(role)}, {"main", std::string(color)}});
    symbol.takesPointer = false;
    return symbol;
}

}  // namespace

// An unknown or empty gift gives an empty color. The view stays valid, as it points into the
// constant table.
std::string_view colorOfGift(std::string_view gift) {
    const auto* look = std::ranges::find(GIFTS, gift, &GiftLook::key);
    return look == std::end(GIFTS) ? "" : look->color;
}

std::string titleOfGift(std::string_view gift) {
    const auto* look = std::ranges::find(GIFTS, gift, &GiftLook::key);
    return look == std::end(GIFTS) ? "" : std::string(look->title);
}

Challenge& Challenge::build(SceneObject& strip, int place, std::string gift) {
    // The card has no face yet: one of the state methods has to follow. Its object keeps the large
    // size, whichever face it gets later.
    auto& card = Skin::addObject(strip, "Challenge" + std::to_string(place), {}, large).add<Challenge>();
    card._place = place;
    card._gift = std::move(gift);
    return card;
}

// A new face, whose window shows what the task is about.
SceneObject& Challenge::begin(Vec2 size, std::string_view color) {
    // The old button, bar and count go with the old face, so nothing may write to them after this
    // until a new face has set them again.
    for (const auto& child : object().children()) child->destroy();
    SceneObject& card = Skin::addObject(object(), "Card", {}, size);
    // The window hangs 6 below the upper edge. On a large card its middle is at 218 - 77 - 6 =
    // 135, so its top is at 212 of 218.
    _window = Skin::addObject(card, "Window", {0, size.y / 2 - window / 2 - 6}, {size.x - 14, window});
    // Pictures may be larger than the window, such as the neon background, which is 239 high in a
    // window of 154; what sticks out is cut off.
    _window->add<ClipArea>();
    Skin::addImage(card, "challenge/card", {}, size, {{"main", std::string(color)}});
    return card;
}

// Without a task the card falls back to a star and its number, which counts from 1, and COLLECTED
// moves up to where the amounts would have been.
void Challenge::collectedState(const ChallengeModel* task) {
    SceneObject& card = begin(small, "#0c5a48");
    Skin::addImage(*_window, "challenge/ground", {}, _window->place.size, {{"main", "#0e8a58"}});
    addSymbol(*_window, task ? MiniChallengeUtility::symbolOf(task->Type) : "star", {0, 0}, 138).light = 0.85F;
    SceneObject& medal = Skin::addImage(card, "world/medal", {78, 30}, {74, 77}, {{"main", "#18b048"}}).object();
    Skin::addImage(medal, "icon", {0, 2}, {42, 42}, {{"role", "check"}});
    Skin::addText(card, task ? task->Description : "TASK " + std::to_string(_place + 1), {0, -44}, {256, 34},
                  Skin::plain(24));
    // At this scale the pill is about 265 wide and fits the small card of 292.
    if (task) addAmounts(card, *task, {0, -100}, 0.72F);
    Skin::addText(card, "COLLECTED", {0, task ? -150.0F : -92}, {240, 24}, Skin::plain(18, 0x8af0b0));
}

void Challenge::initLockState(bool isNext) {
    SceneObject& card = begin(small, "#1e1248");
    Skin::addImage(*_window, "challenge/ground", {}, _window->place.size, {{"main", "#2c1c62"}});
    addSymbol(*_window, "trophy", {0, 0}, 138).light = 0.3F;
    SceneObject& medal = Skin::addImage(card, "world/medal", {0, 106}, {72, 75}, {{"main", "#3a2274"}}).object();
    medal.name = "Lock";
    medal.add<Button>().clicked.add<&Challenge::shake>(*this);
    Skin::addImage(medal, "icon", {0, 2}, {40, 40}, {{"role", "lock"}, {"main", "#ffd860"}});
    Skin::addText(card, "TASK " + std::to_string(_place + 1), {0, -44}, {256, 34}, Skin::plain(24, 0xb8a4e0));
    Skin::addText(card, isNext ? "OPENS NEXT" : "LOCKED", {0, -76}, {240, 22}, Skin::plain(15, 0x9a86c8));
    // The gift is announced only where the batch has one at this place.
    if (_gift.empty()) return;
    addSymbol(card, "gift", {-74, -132}, 46, colorOfGift(_gift));
    Skin::addText(card, titleOfGift(_gift), {32, -133}, {150, 28}, Skin::golden(19, TextStyle::Align::Left));
}

void Challenge::shake(Button& lock) {
    auto& clips = lock.object().getOrAdd<ClipPlayer>();
    // Further presses during the shake do nothing, so neither the clip nor the sound starts over.
    if (clips.isPlaying()) return;
    clips.play("shake", false);
    playSound("lock_shake");
}

void Challenge::initProgressState(const ChallengeModel& task, Painter& painter) {
    SceneObject& card = begin(large, "#b01870");
    // A task that counts everywhere has no machine to show, so it gets a neutral scene with its
    // symbol in the middle.
    if (task.SlotId.empty()) {
        Skin::addImage(*_window, "background/neon", {}, {large.x, 239}, {{"main", "#ff3ca0"}});
        addSymbol(*_window, "crown", {-114, 2}, 112);
        addSymbol(*_window, "seven", {114, 2}, 112, "#e0182d");
        addSymbol(*_window, MiniChallengeUtility::symbolOf(task.Type), {0, -2}, 148);
    } else {
        addMachineFace(painter, *_window, task.SlotId);
    }
    const SvgValues gap{{"gap", "17.095"}, {"lit", "34.19"}};
    Skin::addImage(card, "store/frame", {0, 2}, large + Vec2{16, 16}, gap).takesPointer = false;
    Skin::addLamps(card, "store/lamps", {0, 2}, large + Vec2{16, 16}, gap);

    // This field lies exactly over the window and makes the picture of the machine a button.
    // Without a machine there is none, so callers have to check Face before they use it.
    if (!task.SlotId.empty()) {
        SceneObject& face = Skin::addObject(card, "Face", _window->place.position.xy(), _window->place.size);
        face.add<Panel>().color.a = 0;  // feels the pointer
        Face = face.add<ButtonWidget>();
    }

    // "WIN 15 TIMES" has 12 characters and stays on one line in the large type.
    const bool isLong = task.Description.size() > 26;  // and takes two lines
    TextStyle description = Skin::golden(isLong ? 23 : 37);
    if (isLong) description.width = 350;
    Skin::addText(card, task.Description, {0, isLong ? 28.0F : 20}, {380, 56}, description);
    Skin::addText(card, task.Remark, {0, -10}, {380, 22}, Skin::plain(16.5F, 0xffd8ee));
    SceneObject& meter = Skin::addImage(card, "meter", {0, -48}, {368, 46}, {{"main", "#5a0c48"}}).object();
    _bar = Skin::addImage(meter, "bar", {0, 1}, {346, 28}, {{"main", "#ffb010"}});
    TextStyle count = Skin::plain(24);
    count.outline = 3;
    count.outlineColor = Color::hex(0x2b0d05);
    _count = Skin::addText(meter, "", {0, 1}, {330, 34}, count);
    addAmounts(card, task, {0, -106}, 1);
    const char* play = task.Type == ChallengeType::Hourly_bonus_count ? "GOT IT" : "SPIN";
    Play = Skin::addButton(card, task.SlotId.empty() ? play : "GO TO SLOT", {0, -176}, {324, 82});
}

void Challenge::setProgress(std::int64_t value, std::int64_t goal) {
    // A goal of 0 leaves the bar empty instead of dividing by it; 5 of 20 fills a quarter.
    _bar->fill = goal == 0 ? 0 : static_cast<float>(value) / static_cast<float>(goal);
    _count->setText(StringUtil::getUSFormat5Symbols(value) + " / " + StringUtil::getUSFormat5Symbols(goal));
}

// What it brings, and the gift that lies in the batch at this place.
void Challenge::addAmounts(SceneObject& card, const ChallengeModel& task, Vec2 at, float scale) {
    // Kept for the dialog, which takes from it the place on the screen where the collected reward
    // sets out.
    Reward = Skin::addImage(card, "world/pill", at, Vec2{368, 58} * scale, {{"main", "#2a0a3c"}}).object();
    // Runs from left to right, unscaled, and is scaled only when something is placed. An amount of
    // three or more characters takes 150, so the next picture stands at -154 + 62 + 150 = 58; a
    // shorter one takes 40 and puts it at -52.
    float x = -154;
    const auto add = [&](Image& picture, const std::string& amount) {
        picture.object().place.position = {x * scale, 0, 0};
        const float width = amount.size() > 2 ? 150 : 40;
        Skin::addText(*Reward, amount, Vec2{x + 32 + width / 2, -1} * scale, Vec2{width, 40} * scale,
                      Skin::golden(29 * scale, TextStyle::Align::Left));
        x += 62 + width;
    };
    if (task.Credits > 0)
        add(addSymbol(*Reward, "coin", {}, 50 * scale), StringUtil::getUSFormat5Symbols(task.Credits));
    if (task.BingoBalls > 0) {
        add(Skin::addImage(*Reward, "bingo/ball", {}, Vec2{44, 44} * scale, {{"name", "B"}, {"size", "48"}}),
            std::to_string(task.BingoBalls));
    }
    if (!_gift.empty()) addSymbol(*Reward, "gift", {148 * scale, 0}, 54 * scale, colorOfGift(_gift));
}

// A chest opens in the window, and the button waits for whoever takes it out.
void Challenge::initRewardState() {
    // Only the window is emptied; the rest of the current face stays, with the button that
    // collects.
    for (const auto& child : _window->children()) child->destroy();
    Skin::addImage(*_window, "challenge/ground", {}, _window->place.size, {{"main", "#f0a010"}});
    SceneObject& chest = addSymbol(*_window, "chest", {0, 0}, 150, "#a8551c").object();
    chest.add<ClipPlayer>("open: slam").play("open", false);
    // Hangs on the card's object and not in the window, whose clip area would cut the confetti
    // off.
    addParticles(Skin::addObject(object(), "Confetti", {0, 130}, {}), "confetti").play();
    Play->highlight(true);
}

}  // namespace pyxa
