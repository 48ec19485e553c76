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
#include "game/topbar/VipLook.h"
#include "game/ui/Shapes.h"
#include "slots/services/ILevelConfigSubsystem.h"
#include "slots/services/IProgressivesService.h"

namespace Kelvra::Pyxa {
namespace {

constexpr int order = 260, orderOfScreens = 280, orderOfPurse = 300;
constexpr float slide = 0.3F;  // seconds
constexpr Vec3 lobbyLevel{308, 16, 0}, machineLevel{-314, 16, 0};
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
    bar.place.size = {1280, 84};
    bar.place.position = {0, 318, 0};
    return bar.add<TopBar>();
}

SceneObject& TopBar::addPlace(std::string name, float x, Vec2 size) {
    return Skin::addObject(*_board, std::move(name), {x - 640, 16}, size);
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
    _back->getOrAdd<Button>().clicked.add<&TopBar::onBack>(*this);
    _back->get<Button>()->answersEscape = true;
    _back->setActive(false);
}

void TopBar::buildPurse() {
    SceneObject& purse = Skin::addImage(object(), "meter", {-511, 16}, {214, 42}, {{"main", "#4a1c9a"}}).object();
    purse.add<Canvas>(orderOfPurse);
    TextStyle style = Skin::golden(25);
    style.outline = 2;
    _credits = Skin::addText(purse, "", {12, 1}, {160, 36}, style);
    _coin = Skin::addImage(purse, "symbol", {-100, 0}, {50, 50}, {{"role", "coin"}, {"main", "#f6a010"}}).object();
}

void TopBar::buildLevel() {
    _level = Skin::addImage(object(), "meter", lobbyLevel.xy(), {172, 42}, {{"main", "#4a1c9a"}}).object();
    _level->add<Canvas>(orderOfPurse);
    _progress = Skin::addImage(*_level, "bar", {0, 1}, {152, 26}, {{"main", "#2a8cf0"}});
    _levelText = Skin::addText(*_level, "", {10, 1}, {110, 30}, Skin::plain(17));
    Skin::addImage(*_level, "symbol", {-80, 1}, {56, 56}, {{"role", "star"}, {"main", "#1c6fe8"}}).object().name =
        "Star";
    _level->setActive(false);
}

void TopBar::buildSign() {
    SceneObject& sign = Skin::addImage(*_board, "topper", {0, -2}, {392, 88}, {{"main", "#7a1fd0"}}).object();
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

// Inside a machine the middle belongs to its sign.
void TopBar::onMoved(const WFNavigationMoveArgs& place) {
    const bool isInMachine = place.Destination == NavigationState::Slot;
    world().tweens().killAll(*_board);
    world().tweens().move(*_board, {0, isInMachine ? 96.0F : 0, 0}, slide);
    world().tweens().move(*_level, isInMachine ? machineLevel : lobbyLevel, slide);
    world().tweens().scale(*_level, isInMachine ? Vec3{0.8F, 0.8F, 1} : Vec3{1, 1, 1}, slide);
    _back->setActive(isInMachine);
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

// Rises below the purse and fades.
void TopBar::showGain(std::int64_t gain) {
    TextStyle style = Skin::golden(26);
    style.color = style.bottom = Color::hex(0xb6ff7a);
    style.outlineColor = Color::hex(0x0a3a10);
    Label& text = Skin::addText(object(), "+" + StringUtil::GetPriceFormat(gain), {-500, -46}, {220, 36}, style);
    SceneObject& object = text.object();
    object.add<Canvas>(orderOfPurse);
    world().tweens().moveBy(object, {0, 24, 0}, 1.4F);
    world()
        .tweens()
        .value<float>(1.6F, 0, 1.4F, [&text](float alpha) { text.color.a = std::min(1.0F, alpha); })
        .ease(Ease::Linear)
        .with(text)
        .onComplete([&object] { object.destroy(); });
}

void TopBar::onUpdate() {
    if (_levelConfig) showLevel();
    if (_vipTiers && _vipTiers->IsInitialized()) showTier();
    if (_progressives && _benefits->SiteWideProgressives) showJackpot();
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
        _signTitle->setText(std::string(jackpot.title) + " · " + betsText(*data));
        _signText->object().place.position.y = -9;
    }
    _signText->setText(StringUtil::GetPriceFormat(*value));
}

}  // namespace Kelvra::Pyxa
