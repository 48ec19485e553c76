/*
 * Builds the popup in two stages: buildWorldOpened lays out what is the same for any world, then
 * onCreated adds the landmark, the name and the benefits of the one named in the widget data. The
 * benefit tiles stay hidden until the widget is activated, when a routine brings them in one by
 * one. Either button ends the popup with an answer, true for the tour and false for closing.
 */
#include "game/lobby/WorldOpenedPopup.h"

#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"
#include "game/lobby/WorldLook.h"
#include "game/lobby/WorldParts.h"
#include "game/ui/Ground.h"
#include "game/ui/WidgetName.h"
#include "game/worlds/WorldMapSubSystem.h"

namespace pyxa {
namespace {

constexpr float betweenBenefits = 0.5F;  // seconds

void buildWorldOpened(SceneObject& dialog) {
    auto& popup = dialog.add<WorldOpenedWidget>();
    popup.CoversPurse = true;
    Skin::addShroud(dialog, 0.6F);
    Skin::addImage(addGround(dialog), "world/rays", {}, {1280, 720});
    SceneObject& content = Skin::addObject(dialog, "Content", {}, {1280, 720});
    popup.Content = content;
    popup.TakeTourButton = Skin::addButton(content, "TAKE TOUR", {0, -296}, {330, 98});
    popup.CloseButton = Skin::addIconButton(content, "close", {580, 290}, 66, Skin::RED);
    popup.CloseButton->object().getOrAdd<Button>().answersEscape = true;
}

}  // namespace

void WorldOpenedController::onCreated() {
    SceneObject& content = *widget().Content;
    const WorldLook& look = WorldLook::of(widgetData().WorldId);
    Skin::addImage(content, look.landmark(), {0, 132}, {440, 429}, {{"stage", "inline"}});
    SceneObject& ribbon = Skin::addImage(content, "ribbon", {0, -64}, {620, 112}, {{"main", "#d3124a"}}).object();
    Skin::addText(ribbon, upperCase(look.name) + " IS OPEN!", {0, 11}, {450, 70}, Skin::golden(40));

    const auto benefits = benefitsOf(*_worldMap->getWorldData(widgetData().WorldId), *_player);
    for (std::size_t i = 0; i < benefits.size(); i++) {
        // Centres the row whatever its length: three tiles stand at -146, 0 and 146, two at -73
        // and 73. As a tile is 132 wide, 14 remain between neighbours.
        const float x = 146 * (static_cast<float>(i) - static_cast<float>(benefits.size() - 1) / 2);
        SceneObject& tile = addBenefit(content, benefits[i], {x, -180});
        tile.setActive(false);
        _benefits.emplace_back(tile);
    }
    widget().TakeTourButton->OnClick.add<&WorldOpenedController::takeTour>(*this);
    widget().TakeTourButton->highlight(true);
    widget().CloseButton->OnClick.add<&WorldOpenedController::close>(*this);
}

void WorldOpenedController::onWidgetActivated(Widget&) {
    start(showBenefits());
}

Routine WorldOpenedController::showBenefits() {
    for (const Ref<SceneObject>& tile : _benefits) {
        tile->setActive(true);
        playSound("reward_arrive");
        // Shrinks the tile first, so that the tween has something to grow. It takes 0.3 of the 0.5
        // seconds, so a tile has settled before the next one comes.
        tile->place.scale = {0.3F, 0.3F, 1};
        world().tweens().scale(*tile, {1, 1, 1}, 0.3F).ease(Ease::OutBack);
        co_await seconds(betweenBenefits);
    }
}

void registerWorldOpenedPopup(WidgetPrefabs& widgets) {
    widgets.add<WorldOpenedController>(enumName(WidgetName::WorldOpenedPopup), buildWorldOpened);
}

}  // namespace pyxa
