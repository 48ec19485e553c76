#include "game/topbar/TopBar.h"

#include "app/api/records/Progression.h"
#include "app/api/records/Slots.h"
#include "app/session/IPlayerResources.h"
#include "app/session/VipTierConfig.h"
#include "core/presentation/RollingMeter.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Stage.h"
#include "game/topbar/SignRow.h"
#include "game/topbar/VipLook.h"
#include "game/ui/Shapes.h"
#include "slots/services/ILevelConfigSubsystem.h"
#include "slots/services/IProgressivesService.h"

namespace Kelvra::Pyxa {
namespace {

constexpr int order = 260, orderOfScreens = 280, orderOfPurse = 300;
constexpr float slide = 0.3F;  // seconds
constexpr Vec3 machineLevel{-314, 16, 0};

// Drawn for a screen 1280 wide. In a narrow one the sign hangs below the others, which close up.
float onBar(float x) {
    const float width = Stage::current().size.x;
    return (x > 836 ? x - 1280 + width : x) - width / 2;
}
constexpr const char* opener = "STARLIGHT STRIP";  // the world that opens them; the casino knows
constexpr double jackpotTurn = 6;  // seconds for each

struct Jackpot {
    const char *key, *title;
};
constexpr Jackpot JACKPOTS[] = {
    {"diamond_jackpot", "DIAMOND JACKPOT"}, {"gold_jackpot", "GOLD JACKPOT"}, {"silver_jackpot", "SILVER JACKPOT"}};

// With which it may be won.
std::string betsText(const ProgressiveData& jackpot) {
    const std::string least = StringUtil::GetPriceFormat(jackpot.MinBet);
    const std::string most = StringUtil::GetPriceFormat(jackpot.MaxBet);
    if (jackpot.MaxBet < 1) return jackpot.MinBet > 0 ? "BETS FROM " + least : "ANY BET";
    if (jackpot.MinBet == jackpot.MaxBet) return "BETS OF " + least;
    return jackpot.MinBet > 0 ? "BETS FROM " + least + " TO " + most : "BETS UP TO " + most;
}

}  // namespace

// All other layers of the screen lie before the top bar.
SceneObject& addBelowPurse(SceneObject& screen) {
    SceneObject& ground = Skin::addObject(screen, "Ground", {}, {1280, 720});
    ground.layer = 0;
    ground.add<Canvas>(orderOfScreens);
    return ground;
}

TopBar& TopBar::build() {
    SceneObject& bar = World::current().addRoot("TopBar");
    const Vec2 stage = Stage::current().size;
    bar.place.size = {stage.x, 84};
    bar.place.position = {0, stage.y / 2 - 42, 0};
    return bar.add<TopBar>();
}

SceneObject& TopBar::addPlace(std::string name, float x, Vec2 size) {
    return Skin::addObject(*_board, std::move(name), {onBar(x), 16}, size);
}

void TopBar::onCreate() {
    object().add<Canvas>(order);
    _board = Skin::addObject(object(), "Board", {}, {1280, 84});
    Skin::addImage(*_board, "world/board", {}, {1280, 84}).takesPointer = false;
    buildSign();
    buildTier();
    buildPurse();
    buildLevel();
    _back = Skin::addObject(object(), "Back", {559, 14}, {126, 48});
    Skin::paintButton(*_back, "MENU", Skin::BLUE);
    _back->getOrAdd<Button>().clicked.add<&TopBar::onMenu>(*this);
    _back->get<Button>()->answersEscape = true;
    _back->setActive(false);
}

void TopBar::buildPurse() {
    SceneObject& purse = Skin::addImage(object(), "meter", {onBar(129), 16}, {214, 42}, {{"main", "#4a1c9a"}}).object();
    purse.add<Canvas>(orderOfPurse);
    TextStyle style = Skin::golden(25);
    style.outline = 2;
    _credits = Skin::addText(purse, "", {12, 1}, {160, 36}, style);
    _coin = Skin::addImage(purse, "symbol", {-100, 0}, {50, 50}, {{"role", "coin"}, {"main", "#f6a010"}}).object();
}

void TopBar::buildLevel() {
    _level = Skin::addImage(object(), "meter", {onBar(948), 16}, {172, 42}, {{"main", "#4a1c9a"}}).object();
    _level->add<Canvas>(orderOfPurse);
    _progress = Skin::addImage(*_level, "bar", {0, 1}, {152, 26}, {{"main", "#2a8cf0"}});
    _levelText = Skin::addText(*_level, "", {10, 1}, {110, 30}, Skin::plain(17));
    Skin::addImage(*_level, "symbol", {-80, 1}, {56, 56}, {{"role", "star"}, {"main", "#1c6fe8"}}).object().name =
        "Star";
    _level->setActive(false);
}

void TopBar::buildSign() {
    SceneObject& sign = Skin::addImage(*_board, "topper", {0, Stage::current().size.x < 1280 ? -68.0F : -2.0F}, {392, 88}, {{"main", "#7a1fd0"}}).object();
    sign.name = "Sign";
    TextStyle title = Skin::plain(13.5F);
    title.color = Color::hex(0xffe9b0);
    _signTitle = Skin::addText(sign, "", {0, 12}, {280, 20}, title);
    _signTitle->shrinksTo = 9;
    _signText = Skin::addText(sign, "PYXA SLOTS", {0, 1}, {280, 44}, Skin::golden(31));
}

void TopBar::buildTier() {
    _tier = addPlace("Tier", 1061, {44, 46});
    _tier->setActive(false);
}

void TopBar::Construct() {
    _creditsChangedSignal->addListener<&TopBar::onCreditsChanged>(*this);
    _navigationMoveFinishedSignal->addListener<&TopBar::onMoved>(*this);
    _screenPositions->SetPosition(ScreenPositionKey::TOP_BAR_CREDITS_COIN, *_coin);
}

// Inside a machine the board is out of sight. Its buttons are found here, and the way out.
void TopBar::onMenu(Button&) {
    struct Way {
        const char *title, *icon, *color, *button;
    };
    constexpr Way ways[] = {{"LOBBY", "home", Skin::BLUE, ""},        {"STORE", "cart", Skin::GREEN, "STORE"},
                            {"MACHINES", "grid", "#c02080", "AllMachines"}, {"GOALS", "star", "#8a2ae0", "Goals"},
                            {"SETTINGS", "settings", Skin::BLUE, "Settings"}, {"SOUND", "sound", Skin::BLUE, "SoundSwitch"}};
    _menu = Skin::addObject(object(), "Menu", {0, -318}, {1280, 720});
    _menu->add<Canvas>(orderOfPurse + 100);
    auto& ground = Skin::addShroud(*_menu, 0.35F).getOrAdd<Button>();
    ground.clicked.add<&TopBar::closeMenu>(*this);
    ground.answersEscape = true;
    SceneObject& panel = Skin::addImage(*_menu, "street/menu", {455, 158}, {354, 290}).object();
    for (int i = 0; i < 6; i++) {
        const Way& way = ways[i];
        const Vec2 at{static_cast<float>(i % 3 - 1) * 106, i < 3 ? 48.0F : -66.0F};
        SceneObject& tile = Skin::addObject(panel, std::string("Way ") + (*way.button ? way.button : "Lobby"), at, {100, 116});
        Skin::addImage(tile, "button", {0, 10}, {72, 76}, {{"main", way.color}});
        SceneObject* source = world().find(way.button);
        const bool isSound = std::string_view(way.icon) == "sound";
        if (isSound && source) {
            Skin::addObject(tile, "Icon", {0, 13}, {38, 38}).add<Image>().setPicture(source->find("Icon")->get<Image>()->picture);
        } else {
            Skin::addImage(tile, "icon", {0, 13}, {38, 38}, {{"role", way.icon}});
        }
        Skin::addText(tile, way.title, {0, -40}, {104, 22}, Skin::plain(15));
        tile.add<Button>().clicked.add<&TopBar::onWay>(*this);
    }
}

void TopBar::onWay(Button& way) {
    const std::string name = way.object().name.substr(4);
    _menu->destroy();
    if (name == "Lobby") {
        _navigation->goBack();
    } else if (SceneObject* button = world().find(name)) {
        button->get<Button>()->click();
    }
}

// Inside a machine the middle belongs to its sign.
void TopBar::onMoved(const WFNavigationMoveArgs& place) {
    const bool isInMachine = place.Destination == NavigationState::Slot;
    world().tweens().killAll(*_board);
    world().tweens().move(*_board, {0, isInMachine ? 96.0F : 0, 0}, slide);
    world().tweens().move(*_level, isInMachine ? machineLevel : Vec3{onBar(948), 16, 0}, slide);
    world().tweens().scale(*_level, isInMachine ? Vec3{0.8F, 0.8F, 1} : Vec3{1, 1, 1}, slide);
    _back->setActive(isInMachine);
    SignRow::in(world()).object().setActive(!isInMachine);
}

void TopBar::onCreditsChanged(const CreditsChangeArgs& args) {
    _rolling.stop();
    if (args.ChangeType != ChangeType::Rolling && args.ChangeType != ChangeType::RollingSilent) {
        _credits->setText(StringUtil::GetPriceFormat(args.NewCreditsValue));
        return;
    }
    if (args.CreditsDelta > 0) showGain(args.CreditsDelta);
    _rolling = start(
        RollingMeter::doRoll(_credits).fromValue(args.PrevCreditsValue).toValue(args.NewCreditsValue).toCoroutine());
}

// Rises below the purse and fades. What comes meanwhile is added to it.
void TopBar::showGain(std::int64_t gain) {
    _gained = (_gain ? _gained : 0) + gain;
    if (_gain) _gain->object().destroy();
    TextStyle style = Skin::golden(26);
    style.color = style.bottom = Color::hex(0xb6ff7a);
    style.outlineColor = Color::hex(0x0a3a10);
    Label& text = Skin::addText(object(), "+" + StringUtil::GetPriceFormat(_gained), {-500, -46}, {220, 36}, style);
    SceneObject& object = text.object();
    object.add<Canvas>(orderOfPurse);
    world().tweens().moveBy(object, {0, 24, 0}, 1.4F);
    world()
        .tweens()
        .value<float>(1.6F, 0, 1.4F, [&text](float alpha) { text.color.a = std::min(1.0F, alpha); })
        .ease(Ease::Linear)
        .with(text)
        .onComplete([&object] { object.destroy(); });
    _gain = text;
}

void TopBar::onUpdate() {
    if (_levelConfig) showLevel();
    if (_vipTiers && _vipTiers->IsInitialized()) showTier();
    if (_progressives && _shownLevel > 0) showJackpot();
}

void TopBar::showLevel() {
    const int level = _levelConfig->CurrentLevel();
    if (level == 0) return;
    _progress->fill = _levelConfig->LevelProgress();
    if (std::exchange(_shownLevel, level) == level) return;
    _level->setActive(true);
    _levelText->setText("LEVEL " + std::to_string(level));
    SceneObject& star = *_level->find("Star");
    star.place.scale = {1.6F, 1.6F, 1};
    world().tweens().scale(star, {1, 1, 1}, 0.5F).ease(Ease::OutBounce);
}

// The gem of the player's tier, in a ring that closes towards the next.
void TopBar::showTier() {
    const std::int64_t points = _resources->GetVIPPoints();
    const VipTier tier = _vipTiers->VipTierFromPoints(points);
    if (std::exchange(_shownTier, static_cast<int>(tier)) != static_cast<int>(tier)) {
        for (const auto& child : _tier->children()) child->destroy();
        _tierRing = addTierMedal(*_tier, tier, {}, 44);
        _tier->setActive(true);
    }
    _tierRing->share = shareOfTier(*_vipTiers, points);
}

// They take turns on the sign.
void TopBar::showJackpot() {
    if (_subscriptions.empty()) {
        for (const Jackpot& each : JACKPOTS) {
            _subscriptions.push_back(_progressives->Subscribe(each.key, ProgSubscriptionPriority::Low));
        }
    }
    const int turn = static_cast<int>(world().time().now / jackpotTurn) % static_cast<int>(std::size(JACKPOTS));
    const Jackpot& jackpot = JACKPOTS[turn];
    const std::int64_t* value = _progressives->Meters().find(jackpot.key);
    const ProgressiveData* data = _progressives->Progressives().find(jackpot.key);
    if (!value || !data) return;
    if (std::exchange(_shownJackpot, turn) != turn) {
        const bool isOpen = _benefits->SiteWideProgressives;
        _signTitle->setText(std::string(jackpot.title) + " · " + (isOpen ? betsText(*data) : opener));
        if (!isOpen && !_signLock) {
            _signLock = Skin::addImage(*_signText->object().parent(), "icon", {-112, -9}, {24, 24}, {{"role", "lock"}, {"main", "#ffd860"}}).object();
        }
        if (_signLock) _signLock->setActive(!isOpen);
        _signText->object().place.position.y = -9;
    }
    _signText->setText(StringUtil::GetPriceFormat(*value));
}

}  // namespace Kelvra::Pyxa
