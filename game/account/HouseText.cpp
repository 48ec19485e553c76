/*
 * Shows a text file of the house as a scrollable page. The read functions choose title and file
 * and present the dialog; the builder makes an empty page with a clipped view, and the controller
 * fills it line by line once the data is known. The height of the lines object is the running
 * total: a paragraph is placed below it and then adds its own height, so paragraphs must be added
 * in reading order.
 */
#include "game/account/HouseText.h"

#include <sstream>

#include "core/presentation/UIUtility.h"
#include "core/ui/Skin.h"
#include "engine/base/Content.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "game/ui/PyxaUISubsystem.h"

namespace pyxa {
namespace {

constexpr Vec2 page{860, 662}, column{760, 540};

void buildHouseText(SceneObject& dialog) {
    auto& text = dialog.add<HouseTextWidget>();
    Skin::addShroud(dialog);
    SceneObject& panel = Skin::addImage(dialog, "page", {}, page, {{"main", "#4a2a98"}}).object();
    text.Content = panel;
    SceneObject& view = Skin::addObject(panel, "View", {0, -32}, column);
    view.add<Panel>().color = {0, 0, 0, 0};  // can be taken hold of everywhere
    view.add<ClipArea>();
    SceneObject& lines = view.addChild("Lines");
    // Hangs from the top edge of the view with no height yet, and grows downwards as paragraphs
    // come in.
    lines.place = {.size = {column.x, 0}, .pivot = {0.5F, 1}, .anchorMin = {0.5F, 1}, .anchorMax = {0.5F, 1}};
    view.add<ScrollView>().content = lines;
    text.Text = lines;
    text.Close = Skin::addCloseButton(panel);
}

// Below what is there already.
void addParagraph(SceneObject& lines, std::string_view text, TextStyle style, float before) {
    style.align = TextStyle::Align::Left;
    // Leaves 10 free on either side of the column.
    style.width = column.x - 20;
    Label& paragraph = Skin::addText(lines, text, {}, {style.width, 0}, style);
    // The height follows from how the text wraps, so it can be measured only once style and width
    // are set.
    const float height = paragraph.textSize().y;
    SceneObject& place = paragraph.object();
    // Anchored to the top, so paragraphs already placed stay put when the lines object grows.
    place.place.anchorMin = place.place.anchorMax = {0.5F, 1};
    place.place.size.y = height;
    place.place.position.y = -lines.place.size.y - before - height / 2;
    lines.place.size.y += before + height;
}

void read(PyxaUISubsystem& uiManager, HouseTextData text) {
    using enum WidgetDisplayOptions;
    uiManager.present(WidgetName::HouseText, Additive | Animated, std::move(text));
}

}  // namespace

void HouseTextController::onCreated() {
    Skin::addText(*widget().Content, widgetData().Title, {0, 286}, {600, 60}, Skin::golden(36));
    std::istringstream file(readContent("texts/" + widgetData().File));
    for (std::string line; std::getline(file, line);) {
        // The blank belongs to the mark: "# Coins" becomes the heading "Coins", while "#Coins" is
        // shown as an ordinary line.
        const bool isHeading = line.starts_with("# ");
        if (isHeading) addParagraph(*widget().Text, line.substr(2), Skin::golden(25), 20);
        // Empty lines add no space; the gaps come from the last argument.
        if (!isHeading && !line.empty()) addParagraph(*widget().Text, line, Skin::plain(20), 8);
    }
    widget().Close->OnClick.add<&HouseTextController::close>(*this);
}

void readTerms(PyxaUISubsystem& uiManager) {
    read(uiManager, {"TERMS", "terms.txt"});
}

void readPrivacy(PyxaUISubsystem& uiManager) {
    read(uiManager, {"PRIVACY", "privacy.txt"});
}

void readHelp(PyxaUISubsystem& uiManager) {
    read(uiManager, {"HELP", "help.txt"});
}

void registerHouseText(WidgetPrefabs& widgets) {
    widgets.add<HouseTextController>(enumName(WidgetName::HouseText), buildHouseText, UIUtility::SYSTEM_DIALOGS_LAYER);
}

}  // namespace pyxa
