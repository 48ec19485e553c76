/*
 * Draws the bar with coins, level, VIP tier and sign, and keeps it in step with window, credits
 * and navigation. onCreate has to build the parts before construct connects the signals, which
 * already needs the coin. Board and sign slide out of sight in a machine, while purse and level
 * hang on the bar itself and stay. Each item remembers its x on the drawn width, from which fit
 * places it when the window changes. Credits arrive by signal; level and tier are asked for in
 * each update.
 */
#include "game/topbar/TopBar.h"

#include "app/session/PlayerResources.h"
#include "app/session/VipTierConfig.h"
#include "core/presentation/RollingMeter.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Stage.h"
#include "game/topbar/Caption.h"
#include "game/topbar/SignRow.h"
#include "game/topbar/VipLook.h"
#include "game/ui/PyxaUISubsystem.h"
#include "game/ui/Shapes.h"
#include "game/ui/Told.h"
#include "slots/services/LevelConfigSubsystem.h"

namespace pyxa {
namespace {

// Screens from addBelowPurse lie over the bar at 260 but under purse and level at 300, which
// therefore stay in sight.
constexpr int order = 260, orderOfScreens = 280, orderOfPurse = 300;
constexpr float height = 84, slide = 0.3F;           // seconds
constexpr float signHeight = 88, signBelowBar = 66;  // in a narrow window
constexpr float rightHalf = 836;                     // begins behind the sign
constexpr float level = 948, levelAtMachine = 326;
constexpr const char* club = "VIP CLUB";

// In a narrow window the sign hangs below the others, which close up.
float onBar(float x) {
    // Items on the left keep their distance from the left edge, those beyond the sign theirs from
    // the right. In a window 1000 wide, 287 gives -213 and 1252 gives 472, still 28 from the right
    // edge.
    const float width = Stage::current().size.x;
    return (x > rightHalf ? x - Stage::drawn.x + width : x) - width / 2;
}

}  // namespace

// All other layers of the screen lie before the top bar.
SceneObject& addBelowPurse(SceneObject& screen) {
    SceneObject& ground = Skin::addObject(screen, "Ground", {}, Stage::drawn);
    ground.layer = 0;
    ground.add<Canvas>(orderOfScreens);
    return ground;
}

float TopBar::signFoot() {
    return SignRow::isNarrow() ? signHeight + signBelowBar : signHeight;
}

TopBar& TopBar::build() {
    return World::current().addRoot("TopBar").add<TopBar>();
}

// Sets x alone; the caller chooses y. The item stays listed for good, and place and fit use its
// object without asking, so it must live as long as the bar.
SceneObject& TopBar::put(SceneObject& object, float x, bool isAtMachines) {
    object.place.position.x = onBar(x);
    _items.push_back({object, x, isAtMachines});
    return object;
}

SceneObject& TopBar::addPlace(std::string name, Spot spot, Vec2 size, std::string caption) {
    SceneObject& place = put(Skin::addObject(*_board, std::move(name), {0, 16}, size), spot);
    if (!caption.empty()) place.add<Caption>(std::move(caption));
    return place;
}

// Hangs on the bar itself, since a child of the board would slide away with it. It stays hidden
// until onMoved reports a machine.
SceneObject& TopBar::addAtMachines(std::string name, MachineSpot spot, Vec2 size) {
    SceneObject& place = put(Skin::addObject(object(), std::move(name), {0, 15}, size), spot, true);
    place.setActive(false);
    return place;
}

// The first item of that name wins, so names have to differ. An unknown name gives null.
SceneObject* TopBar::place(std::string_view name) const {
    const auto item = std::ranges::find_if(_items, [&](const Item& each) { return each.object->name == name; });
    return item == _items.end() ? nullptr : item->object.get();
}

void TopBar::onCreate() {
    object().add<Canvas>(order);
    _board = Skin::addObject(object(), "Board", {}, {Stage::drawn.x, height});
    Skin::addImage(*_board, "world/board", {}, {Stage::drawn.x, height}).takesPointer = false;
    buildSign();
    buildTier();
    buildPurse();
    buildLevel();
    fit();
}

// To the shape of the window.
void TopBar::fit() {
    const Vec2 screen = Stage::current().size;
    if (std::exchange(_fitted, screen) == screen) return;
    object().place.size = {screen.x, height};
    object().place.position = {0, (screen.y - height) / 2, 0};
    // The bar's upper edge is 42 above its middle. In a wide window y is 86 - 88 = -2, so the
    // sign, reaching 44 down from there, ends at -46: 88 below that edge.
    _sign->place.position.y = (height + signHeight) / 2 - signFoot();
    for (const Item& item : _items) item.object->place.position.x = onBar(item.x);
    // The item holds the level's x outside machines, and the loop has just put it there.
    if (_isAtMachine) _level->place.position.x = onBar(levelAtMachine);
}

void TopBar::buildPurse() {
    SceneObject& purse =
        put(Skin::addImage(object(), "meter", {0, 16}, {214, 42}, {{"main", "#4a1c9a"}}).object(), 129);
    purse.add<Canvas>(orderOfPurse);
    TextStyle style = Skin::golden(25);
    style.outline = 2;
    _credits = Skin::addText(purse, "", {12, 1}, {160, 36}, style);
    _coin = Skin::addImage(purse, "symbol", {-100, 0}, {50, 50}, {{"role", "coin"}, {"main", "#f6a010"}}).object();
}

// The new label starts with the present text and follows it in onUpdate until it is destroyed. Its
// coin is set under the key that construct used for the bar's own.
void TopBar::addPurse(SceneObject& screen, Vec2 at) {
    SceneObject& purse = Skin::addImage(screen, "meter", at, {262, 54}, {{"main", "#4a1c9a"}}).object();
    SceneObject& coin =
        Skin::addImage(purse, "symbol", {-119, 0}, {60, 60}, {{"role", "coin"}, {"main", "#f6a010"}}).object();
    _otherPurses.emplace_back(Skin::addText(purse, _credits->text(), {14, 1}, {180, 40}, Skin::golden(27)));
    _screenPositions->setPosition(ScreenPositionKey::TOP_BAR_CREDITS_COIN, coin);
}

void TopBar::buildLevel() {
    _level = put(Skin::addImage(object(), "meter", {0, 16}, {172, 42}, {{"main", "#4a1c9a"}}).object(), level);
    _level->add<Canvas>(orderOfPurse);
    _level->add<Button>().clicked.add<&TopBar::onVip>(*this);
    _level->add<Caption>(club);
    _progress = Skin::addImage(*_level, "bar", {0, 1}, {152, 26}, {{"main", "#2a8cf0"}});
    _levelText = Skin::addText(*_level, "", {10, 1}, {110, 30}, Skin::plain(17));
    Skin::addImage(*_level, "symbol", {-80, 1}, {56, 56}, {{"role", "star"}, {"main", "#1c6fe8"}}).object().name =
        "Star";
    _level->setActive(false);
}

void TopBar::buildSign() {
    _sign = Skin::addImage(*_board, "topper", {}, {392, signHeight}, {{"main", "#7a1fd0"}}).object();
    _sign->name = "Sign";
}

// The wire hangs in bows from both ends to the sign.
void TopBar::hangLamps(const std::vector<std::string>& colors) {
    // colors must hold at least the wire's. With two more the step is 2: the first lights lamps 0,
    // 2 and so on to 14 on each side, the second 1, 3 to 15. With the wire alone the loop isn't
    // entered.
    constexpr int bows = 4, lamps = 4;  // on each side, on each bow
    constexpr float bow = 109, depth = 15, top = -14;
    SceneObject& garland = Skin::addObject(*_board, "Garland", {}, _board->place.size);
    garland.setSiblingIndex(1);  // in front of the board alone
    Skin::addImage(garland, "world/garland", {0, top - 12}, {Stage::drawn.x, 24}, {{"main", colors[0]}}).takesPointer =
        false;
    for (std::size_t color = 1; color < colors.size(); color++) {
        auto& lit = Skin::addObject(garland, "Lamps", {}, {}).add<Lamps>(40.0F, colors[color]);
        for (std::size_t i = color - 1; i < bows * lamps; i += colors.size() - 1) {
            // The whole part of place counts bows, the rest is the way along one. Lamp 5 has
            // 1.375: x is 640 - 149.875 = 490.125, and y hangs 14.06 below -18, close to the full
            // 15 halfway along a bow.
            const float place = (static_cast<float>(i) + 0.5F) / lamps, along = place - std::floor(place);
            const float x = Stage::drawn.x / 2 - place * bow, y = top - 4 - 4 * depth * along * (1 - along);
            lit.places.insert(lit.places.end(), {{-x, y}, {x, y}});
        }
    }
}

void TopBar::buildTier() {
    _tier = addPlace("Tier", AtTier, {44, 46}, club);
    _tier->add<Button>().clicked.add<&TopBar::onVip>(*this);
    _tier->setActive(false);
}

void TopBar::construct() {
    _creditsChangedSignal->addListener<&TopBar::onCreditsChanged>(*this);
    _navigationMoveFinishedSignal->addListener<&TopBar::onMoved>(*this);
    _screenPositions->setPosition(ScreenPositionKey::TOP_BAR_CREDITS_COIN, *_coin);
}

void TopBar::onVip(Button&) {
    using enum WidgetDisplayOptions;
    if (_uiManager) _uiManager->present(WidgetName::DialogVIPBenefits, Additive | Animated);
}

// Inside a machine the middle belongs to its sign.
void TopBar::onMoved(const WorldNavigationMoveArgs& place) {
    _isAtMachine = place.Destination == NavigationState::Slot;
    if (_isAtMachine) {  // high windows would still show the words below it
        for (Told* words : _board->getAllBelow<Told>()) words->object().destroy();
    }
    // An earlier slide of the board would pull against the new one. Going up by 160 clears the
    // sign as well, which ends 154 below the screen's edge in a narrow window.
    world().tweens().killAll(*_board);
    world().tweens().move(*_board, {0, _isAtMachine ? 160.0F : 0, 0}, slide);
    world().tweens().move(*_level, {onBar(_isAtMachine ? levelAtMachine : level), 16, 0}, slide);
    world().tweens().scale(*_level, Vec3{1, 1, 1} * (_isAtMachine ? 0.8F : 1), slide);
    for (const Item& item : _items) {
        if (item.isAtMachines) item.object->setActive(_isAtMachine);
    }
    SignRow::in(world()).object().setActive(!_isAtMachine);
}

void TopBar::onCreditsChanged(const CreditsChangeArgs& args) {
    // An earlier roll would go on writing over the new amount. A new one begins at
    // PrevCreditsValue, whatever number the old one had reached.
    _rolling.stop();
    _counting.stop();
    if (args.ChangeType != ChangeType::Rolling && args.ChangeType != ChangeType::RollingSilent) {
        _credits->setText(StringUtil::getPriceFormat(args.NewCreditsValue));
        return;
    }
    if (args.CreditsDelta > 0) showGain(args.CreditsDelta);
    if (args.ChangeType == ChangeType::Rolling) _counting = _soundService->play("coin_count", true);
    _rolling = start(RollingMeter::doRoll(_credits)
                         .fromValue(args.PrevCreditsValue)
                         .toValue(args.NewCreditsValue)
                         .withCompleteCallback([this] { finishCounting(); })
                         .toCoroutine());
}

void TopBar::finishCounting() {
    if (!_counting) return;
    _counting.fadeOut(0.15F, ActionType::Kill);
    _soundService->play("coin");
}

// Rises below the purse's end and fades, beside the tournament's panel and above whatever machines have to be read
// there. One that still rises takes in what comes meanwhile.
void TopBar::showGain(std::int64_t gain) {
    // A gain of 300 while +500 still rises shows +800 and starts the rise anew. Once the label is
    // gone, the sum starts over.
    _gained = _gain ? _gained + gain : gain;
    if (_gain) _gain->object().destroy();
    TextStyle style = Skin::golden(22);
    style.color = style.bottom = Color::hex(0xb6ff7a);
    style.outlineColor = Color::hex(0x0a3a10);
    style.align = TextStyle::Align::Left;
    Label& text =
        Skin::addText(object(), "+" + StringUtil::getPriceFormat(_gained), {onBar(292), -23}, {160, 30}, style);
    SceneObject& object = text.object();
    object.add<Canvas>(orderOfPurse);
    world().tweens().moveBy(object, {0, 8, 0}, 1.4F);
    // Alpha runs from 1.6 to 0 and is capped at 1, so the text stays full for 0.525 of the 1.4
    // seconds, then fades. The lambdas hold references to label and object, so the tween must not
    // outlive them when a further gain destroys the label.
    world()
        .tweens()
        .value<float>(1.6F, 0, 1.4F, [&text](float alpha) { text.color.a = std::min(1.0F, alpha); })
        .ease(Ease::Linear)
        .with(text)
        .onComplete([&object] { object.destroy(); });
    _gain = text;
}

void TopBar::onUpdate() {
    fit();
    // Purses of closed screens have to go before the loop uses the rest. Copying the text in each
    // update lets those roll along with the bar's.
    std::erase_if(_otherPurses, [](const Ref<Label>& purse) { return !purse; });
    for (const Ref<Label>& purse : _otherPurses) purse->setText(_credits->text());
    if (_levelConfig) showLevel();
    if (_vipTiers && _vipTiers->isInitialized()) showTier();
}

void TopBar::showLevel() {
    const int reached = _levelConfig->currentLevel();
    // Level 0 changes nothing, so the meter stays hidden, as buildLevel left it, until there is a
    // level to show.
    if (reached == 0) return;
    _progress->fill = _levelConfig->levelProgress();
    if (std::exchange(_shownLevel, reached) == reached) return;
    _level->setActive(true);
    _levelText->setText("LEVEL " + std::to_string(reached));
    SceneObject& star = *_level->find("Star");
    star.place.scale = {1.6F, 1.6F, 1};
    world().tweens().scale(star, {1, 1, 1}, 0.5F).ease(Ease::OutBounce);
}

// The gem of the player's tier, in a ring that closes towards the next.
void TopBar::showTier() {
    const std::int64_t points = _resources->getVIPPoints();
    const VipTier tier = _vipTiers->vipTierFromPoints(points);
    // _shownTier starts at -1, so the first tier builds its medal, too. The old ring goes with the
    // children, and _tierRing has to hold the new one before its share is set below.
    if (std::exchange(_shownTier, static_cast<int>(tier)) != static_cast<int>(tier)) {
        for (const auto& child : _tier->children()) child->destroy();
        _tierRing = addTierMedal(*_tier, tier, {}, 44);
        _tier->setActive(true);
    }
    _tierRing->share = shareOfTier(*_vipTiers, points);
}

}  // namespace pyxa
