/*
 * Builds, fills and plays the dialog for a new level. buildLevelUp makes the fixed parts,
 * onCreated() writes the number and adds the hidden prizes, and show() pops the parts up one by
 * one, sends coins flying to the top bar and closes the dialog after a while. ShowLevelUpCmd
 * presents it and runs until it is dismissed.
 */
#include "game/lobby/LevelUpDialog.h"

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/ParticlesView.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Stage.h"
#include "game/progress/AchievementSubsystem.h"
#include "game/topbar/TopBar.h"
#include "game/ui/DialogsSignals.h"
#include "game/ui/Ground.h"
#include "game/ui/PyxaUISubsystem.h"

namespace pyxa {
namespace {

// Counted from the last prize. With three prizes, show() closes the dialog after 0.25 + 3 * 0.2 +
// 3 = 3.85 seconds.
constexpr float stay = 3;  // seconds

void buildLevelUp(SceneObject& dialog) {
    auto& popup = dialog.add<LevelUpWidget>();
    popup.ActivationClip.clear();                            // its parts come one after another
    SceneObject& ground = addGround(addBelowPurse(dialog));  // into which the coins fly
    Skin::addShroud(ground, 0.6F);
    Skin::addImage(ground, "world/rays", {}, {1280, 720});
    SceneObject& content = Skin::addObject(dialog, "Content", {}, {1280, 720});
    // The controller reaches the parts through these fields, so each must be set before
    // onCreated() runs.
    popup.Content = content;
    popup.Star = Skin::addImage(content, "world/level", {0, 51}, {540, 470}).object();
    TextStyle number = Skin::golden(138);
    number.outline = 12;
    number.outlineColor = Color::hex(0x14104a);
    popup.LevelText = Skin::addText(*popup.Star, "", {0, 22}, {230, 150}, number);
    popup.Ribbon = Skin::addImage(content, "ribbon", {0, -78}, {628, 113}, {{"main", "#d3124a"}}).object();
    Skin::addText(*popup.Ribbon, "LEVEL UP!", {0, 11}, {440, 70}, Skin::golden(52));
    Skin::addText(content, "CLICK TO GO ON", {0, -312}, {400, 24}, Skin::plain(15, 0xe8d0ff));
    popup.TapArea = Skin::addTapArea(dialog);
}

}  // namespace

void LevelUpController::onCreated() {
    widget().LevelText->setText(std::to_string(widgetData().Level));
    widget().TapArea->OnClick.add<&LevelUpController::closeUnlessNew>(*this);
    _spaceBarSignal->addListener<&LevelUpController::onSpaceBar>(*this);
    const auto total = _achievements->currentAchievements().size();
    const bool hasPoints = widgetData().Vip > 0, hasGoals = total > 0;  // none once all worlds are open
    // Centres the row, whose places are one apart: a single prize stands at 0, two at -0.5 and
    // 0.5, three at -1, 0 and 1. Each further prize takes ++place.
    float place = (hasPoints ? -0.5F : 0) - (hasGoals ? 0.5F : 0);
    // The coins are added first and in any case: show() lets the trail start from the first prize
    // and relies on there being one.
    SceneObject& coins = addPrize(place, "#7a20f0", "+" + StringUtil::getPriceFormat(widgetData().Credits), "COINS");
    Skin::addImage(coins, "symbol", {-92, 3}, {78, 78}, {{"role", "coin"}, {"main", "#f6a010"}});
    if (hasPoints) {
        SceneObject& points = addPrize(++place, "#d81068", "+" + std::to_string(widgetData().Vip),
                                       StringUtil::getNoun(widgetData().Vip, "VIP POINTS"));
        Skin::addImage(points, "symbol", {-92, 3}, {72, 72}, {{"role", "ruby"}});
    }
    if (!hasGoals) return;
    SceneObject& goals =
        addPrize(++place, "#08986a",
                 std::to_string(_achievements->completedAchievements()) + " OF " + std::to_string(total), "GOALS");
    Skin::addImage(goals, "symbol", {-92, 3}, {72, 72}, {{"role", "trophy"}, {"main", "#f0a818"}});
}

SceneObject& LevelUpController::addPrize(float place, std::string_view color, std::string_view text,
                                         std::string_view title) {
    // Neighbours are 304 apart and 286 wide, which leaves a gap of 18.
    SceneObject& prize = Skin::addImage(*widget().Content, "world/prize", {304 * place, -218}, {286, 100},
                                        {{"main", std::string(color)}})
                             .object();
    Skin::addText(prize, text, {36, 14}, {180, 40}, Skin::golden(28));
    Skin::addText(prize, title, {36, -18}, {180, 24}, Skin::plain(14.5F));
    // Hidden until its turn in show(), which goes through _prizes in the order of the calls.
    prize.setActive(false);
    return *_prizes.emplace_back(prize);
}

Routine LevelUpController::show() {
    // The part is switched on and set small in the same step, so it isn't seen at full size before
    // it grows. OutBack carries it a little beyond its size and back.
    const auto pop = [this](SceneObject& part) {
        part.setActive(true);
        part.place.scale = {0.4F, 0.4F, 1};
        world().tweens().scale(part, {1, 1, 1}, 0.25F).ease(Ease::OutBack);
    };
    pop(*widget().Star);
    co_await seconds(0.25F);
    for (const char* effect : {"glow burst", "confetti"}) {
        SceneObject& source = Skin::addObject(*widget().Content, effect, {0, 60}, {});
        source.place.scale = {1.7F, 1.7F, 1};
        // First among the siblings, so the particles come behind the star, the ribbon and the
        // prizes.
        source.setSiblingIndex(0);
        addParticles(source, effect).play();
    }
    pop(*widget().Ribbon);
    for (const Ref<SceneObject>& prize : _prizes) {
        co_await seconds(0.2F);
        pop(*prize);
    }
    // Sent once all prizes are up. The start is worked out here, as the signal takes positions on
    // the screen.
    _showCoinsTrailSignal->dispatch(
        {.StartScreenPosition = Stage::current().toScreen(*_prizes.front()),
         .EndScreenPosition = _screenPositions->getPosition(ScreenPositionKey::TOP_BAR_CREDITS_COIN)});
    co_await seconds(stay);
    close();
}

// When it comes up: on its way down it would begin the next game as well.
void LevelUpController::onSpaceBar(const SpaceBarSignalArgs& args) {
    if (!args.IsDown) closeUnlessNew();
}

Routine ShowLevelUpCmd::startExecutionNotInSpinMode() {
    using enum WidgetDisplayOptions;
    // The first wait is for the dialog to be presented, since only then is there a result to ask
    // for. The second lasts until it is gone.
    const auto dialog = _uiManager->present(WidgetName::DialogLevelUp, Queue | Animated, *_level);
    co_await dialog;
    co_await waitForWidgetDismissed(dialog->result());
}

void registerLevelUpDialog(WidgetPrefabs& widgets) {
    // The same enum value gives the name here and in ShowLevelUpCmd, so the two must change
    // together.
    widgets.add<LevelUpController>(enumName(WidgetName::DialogLevelUp), buildLevelUp);
}

}  // namespace pyxa
