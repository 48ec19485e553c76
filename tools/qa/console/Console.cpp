/*
 * Builds the testers' menu and runs what is chosen in it. Pages and lines are registered as
 * functions, and open() calls each page anew, so the menu shows how things stand at that moment.
 * An open menu isn't updated in place: a press destroys it, and it is built again if it is to
 * stay. Handlers therefore take what they need from its widgets before they call toggle().
 */
#include "tools/qa/console/Console.h"

#include "app/session/PlayerDataModel.h"
#include "core/presentation/UIUtility.h"
#include "core/ui/Skin.h"
#include "core/ui/UISubsystem.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/ui/ErrorHandleService.h"

namespace pyxa {
namespace {

constexpr Vec2 screen{1280, 720}, pageSize{200, 40}, entrySize{336, 40}, viewSize{1028, 660};
constexpr std::size_t longestInColumn = 40;  // characters
constexpr double betweenLooks = 0.5;         // seconds

}  // namespace

Button& addTesterButton(SceneObject& parent, std::string_view title, Vec2 at, Vec2 size) {
    // The object is named after the title, and Console::onPage reads that name to learn which page
    // was pressed.
    SceneObject& object = Skin::addObject(parent, std::string(title), at, size);
    object.add<Panel>().color = {0.1F, 0.1F, 0.12F, 0.85F};
    Skin::addText(object, title, {}, size - Vec2{12, 4}, Skin::plain(16));
    return object.add<Button>();
}

void Console::construct() {
    _errors->IsForTesters = true;
    _root = Skin::addObject(_uiManager->getLayer(UIUtility::SYSTEM_DIALOGS_LAYER).object(), "Console", {}, screen);
    _root->add<Canvas>(2000);
    // Places count from the middle of the screen: -596 - 44 = -640 is its left edge, and -350 - 10
    // = -360 its bottom.
    addTesterButton(*_root, "console", {-596, -350}, {88, 20}).clicked.add<&Console::onButton>(*this);
    TextStyle style = Skin::plain(15);
    style.align = TextStyle::Align::Left;
    _text = Skin::addText(*_root, "", {50, -350}, {1180, 20}, style);
}

void Console::addPage(std::string title, Page page) {
    if (_pages.empty()) _page = title;
    _pages.emplace_back(std::move(title), std::move(page));
}

void Console::addLine(std::string title, Line text, bool isShown) {
    // The page of switches comes with the first line, so it stands in the menu behind the pages
    // that were added before.
    if (_lines.empty()) addPage("Display", [this] { return lineSwitches(); });
    _lines.push_back({std::move(title), std::move(text), isShown});
}

std::vector<ConsoleEntry> Console::lineSwitches() {
    std::vector<ConsoleEntry> switches;
    for (ShownLine& line : _lines) {
        // Each switch points into _lines, so no line may be added while the switches are listed.
        switches.push_back({(line.isShown ? "Hide " : "Show ") + line.title, [&] { line.isShown = !line.isShown; }});
    }
    return switches;
}

void Console::onUpdate() {
    const bool isKnown = _player && _player->NumericID != 0;
    // Checked in each frame, ahead of the pause below. Until the player is known, or where there
    // is none, the button stays as it is.
    if (isKnown) _root->setActive(_player->TestUser);
    // Unscaled time, so the lines are renewed every half second at whatever speed the game runs.
    if (world().time().unscaledNow < _nextLook) return;
    _nextLook = world().time().unscaledNow + betweenLooks;
    std::string text;
    for (const ShownLine& line : _lines) {
        const std::string shown = line.isShown ? line.text() : "";
        if (!shown.empty()) text += shown + "     ";
    }
    _text->setText(text);
}

void Console::toggle() {
    if (!_menu) return open();
    _menu->destroy();
    _menu = nullptr;
}

void Console::addMenu() {
    _menu = Skin::addObject(*_root, "Menu", {}, screen);
    auto& ground = Skin::addShroud(*_menu, 0.4F).add<Button>();
    ground.answersEscape = true;
    ground.clicked.add<&Console::onButton>(*this);
}

void Console::open() {
    addMenu();
    float y = 330;
    for (const auto& [title, page] : _pages) {
        auto entries = page();
        // An empty page leaves no gap, and if it was the chosen one it stays so for when it has
        // entries again.
        if (entries.empty()) continue;
        Button& button = addTesterButton(*_menu, title, {-530, y}, pageSize);
        button.clicked.add<&Console::onPage>(*this);
        y -= pageSize.y + 4;
        if (title != _page) continue;
        button.object().get<Panel>()->color = Color::hex(0x5a1fb4);
        _entries = std::move(entries);
        addEntries();
    }
}

// Three beside each other; a long one has a row for itself.
void Console::addEntries() {
    SceneObject& view = Skin::addObject(*_menu, "Entries", {108, 20}, viewSize);
    view.add<Panel>().color = {0, 0, 0, 0};
    view.add<ClipArea>();
    SceneObject& content = view.addChild("Content");
    content.place = {.pivot = {0.5F, 1}, .anchorMin = {0.5F, 1}, .anchorMax = {0.5F, 1}};
    _view = view.add<ScrollView>();
    _view->content = content;
    const Vec2 step = entrySize + Vec2{4, 4};
    int column = 0;
    float y = -entrySize.y / 2;
    for (const ConsoleEntry& entry : _entries) {
        const bool isLong = entry.Title.size() > longestInColumn;
        // Column 3 means a full row, and a long entry sets it too. Two short entries, a long one
        // and a short one thus take three rows.
        if (column == 3 || (isLong && column > 0)) {
            column = 0;
            y -= step.y;
        }
        const Vec2 size{isLong ? viewSize.x - 8 : entrySize.x, entrySize.y};
        Button& button =
            addTesterButton(content, entry.Title, {isLong ? 0 : step.x * static_cast<float>(column - 1), y}, size);
        button.object().place.anchorMin = button.object().place.anchorMax = {0.5F, 1};
        button.clicked.add<&Console::onEntry>(*this);
        column = isLong ? 3 : column + 1;
    }
    // y is the middle of the last row: -20 for one row makes a height of 40, and -64 for two makes
    // 84.
    content.place.size = {viewSize.x, entrySize.y / 2 - y};
}

void Console::onPage(Button& button) {
    _page = button.object().name;
    toggle();
    open();
}

void Console::onEntry(Button& button) {
    // The buttons are the only children of the content and stand in the order of _entries, so the
    // index fits. The entry is copied, since open() replaces _entries.
    const ConsoleEntry entry = _entries[static_cast<std::size_t>(button.object().siblingIndex())];
    const float offset = _view->offset();
    toggle();
    if (entry.Write) {
        _asking = entry;
        return ask();
    }
    entry.Run();
    if (!entry.KeepsMenu) return;
    // Built anew, so a title that names a value shows the new one.
    open();
    _view->scrollTo(offset, 0);
}

void Console::ask() {
    constexpr Vec2 size{1000, 50};
    addMenu();
    addTesterButton(*_menu, _asking.Title, {0, 54}, size).interactable = false;
    SceneObject& ground = Skin::addObject(*_menu, "Line", {}, size);
    ground.add<Panel>().color = {0.1F, 0.1F, 0.12F, 0.95F};
    _line = Skin::addObject(ground, "Text", {}, size - Vec2{20, 10}).add<TextField>("", Skin::plain(24));
    _line->longest = 500;
    _line->shrinksTo = 8;
    _line->submitted.add<&Console::onWritten>(*this);
}

void Console::onWritten() {
    // Read first, as toggle() destroys the field together with the menu.
    const std::string line = _line->text();
    toggle();
    _asking.Write(line);
}

}  // namespace pyxa
