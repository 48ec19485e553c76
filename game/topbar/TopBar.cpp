#include "game/topbar/TopBar.h"

#include "core/presentation/RollingMeter.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/services/ILevelConfigSubsystem.h"

namespace Kelvra::Pyxa {

TopBar& TopBar::build() {
    SceneObject& bar = World::current().addRoot("TopBar");
    bar.place.size = {1280, 56};
    bar.place.position = {0, 332, 0};
    return bar.add<TopBar>();
}

void TopBar::onCreate() {
    object().add<Canvas>(300);
    SceneObject& purse = Skin::addImage(object(), "panel", {-516, 0}, {230, 52}, {{"main", "#16052b"}}).object();
    _credits = Skin::addText(purse, "", {16, 3}, {168, 40}, Skin::golden(24));
    _coin = Skin::addImage(purse, "symbol", {-91, 2}, {42, 42}, {{"role", "coin"}, {"main", "#f0a818"}}).object();

    _level = Skin::addImage(object(), "panel", {-324, 0}, {144, 52}, {{"main", "#16052b"}}).object();
    _progress = Skin::addImage(*_level, "bar", {12, 2}, {102, 26}, {{"main", "#2a8ae0"}});
    Skin::addImage(*_level, "symbol", {-50, 2}, {44, 44}, {{"role", "star"}, {"main", "#2a8ae0"}});
    _levelText = Skin::addText(*_level, "", {18, 3}, {80, 30}, Skin::plain(16));
    _level->setActive(false);

    _back = Skin::addObject(object(), "Back", {560, 0}, {130, 52});
    Skin::paintButton(*_back, "MENU", Skin::BLUE);
    _back->getOrAdd<Button>().clicked.add<&TopBar::onBack>(*this);
    _back->setActive(false);
}

void TopBar::Construct() {
    _creditsChangedSignal->addListener<&TopBar::onCreditsChanged>(*this);
    _navigationMoveFinishedSignal->addListener<&TopBar::onMoved>(*this);
    _screenPositions->SetPosition(ScreenPositionKey::TOP_BAR_CREDITS_COIN, *_coin);
}

void TopBar::onMoved(const WFNavigationMoveArgs& place) {
    _back->setActive(place.Destination != NavigationState::Map);
}

void TopBar::onCreditsChanged(const CreditsChangeArgs& args) {
    _rolling.stop();
    const bool isRolling = args.ChangeType == ChangeType::Rolling || args.ChangeType == ChangeType::RollingSilent;
    if (isRolling) {
        _rolling = start(RollingMeter::doRoll(_credits)
                             .fromValue(args.PrevCreditsValue)
                             .toValue(args.NewCreditsValue)
                             .toCoroutine());
    } else {
        _credits->setText(StringUtil::GetPriceFormat(args.NewCreditsValue));
    }
}

void TopBar::onUpdate() {
    const int level = _levelConfig ? _levelConfig->CurrentLevel() : 0;
    if (level == 0) return;
    _level->setActive(true);
    _levelText->setText("LEVEL " + std::to_string(level));
    _progress->fill = _levelConfig->LevelProgress();
}

}  // namespace Kelvra::Pyxa
