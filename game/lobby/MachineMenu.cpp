/*
 * Sets out one card for each title in a centred grid inside a clipped view that scrolls, then
 * sends the click of every button below the content to onCard, which goes to the slot named by the
 * card's object.
 */
#include "game/lobby/MachineMenu.h"

#include "core/ui/Skin.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/ScrollView.h"
#include "game/lobby/MachineCard.h"
#include "slots/machines/Titles.h"

namespace pyxa {
namespace {

constexpr int cardsInRow = 4;
const Vec2 cardPlace = MachineCard::size + Vec2{12, 12};

}  // namespace

void MachineMenu::onCreate() {
    addPicture(object(), "background");
    SceneObject& view = Skin::addObject(object(), "View", {0, -36}, {1240, 640});
    view.add<Panel>().color = {0, 0, 0, 0};
    view.add<ClipArea>();
    const auto titles = pyxa::titles();
    // Rounded up, so that a last row with few cards counts: 9 titles give (9 + 3) / 4 = 3 rows.
    const int rows = (static_cast<int>(titles.size()) + cardsInRow - 1) / cardsInRow;
    SceneObject& content = view.addChild("Content");
    content.place = {.size = {1240, static_cast<float>(rows) * cardPlace.y + 20},
                     .pivot = {0.5F, 1},
                     .anchorMin = {0.5F, 1},
                     .anchorMax = {0.5F, 1}};
    view.add<ScrollView>().content = content;
    for (int i = 0; i < static_cast<int>(titles.size()); i++) {
        // Columns count from the middle: -1.5, -0.5, 0.5 and 1.5 card places.
        const float column = static_cast<float>(i % cardsInRow) - (cardsInRow - 1) / 2.0F,
                    row = static_cast<float>(i / cardsInRow);
        const Vec2 at{column * cardPlace.x, content.place.size.y / 2 - 10 - (row + 0.5F) * cardPlace.y};
        addMachineCard(content, titles[static_cast<std::size_t>(i)]->Name, at);
    }
    for (Button* card : content.getAllBelow<Button>()) card->clicked.add<&MachineMenu::onCard>(*this);
}

}  // namespace pyxa
