#include "game/topbar/GameMenu.h"

#include "core/ui/Skin.h"
#include "core/ui/UISubsystem.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Stage.h"
#include "game/navigation/Navigation.h"
#include "game/topbar/TopBar.h"
#include "slots/services/ISlotServiceCommon.h"

namespace pyxa {
namespace {

constexpr int menuOrder = 400;   // before all of the top bar
constexpr float growing = 0.2F;  // seconds
constexpr Vec2 iconSize{38, 38};

struct Way {
    const char *title, *icon, *color;
    const char* place;  // on the bar, whose button is pressed
};
constexpr Way ways[] = {{"LOBBY", "home", Skin::BLUE, ""},
                        {"STORE", "cart", Skin::GREEN, "STORE"},
                        {"MACHINES", "grid", "#c02080", "AllMachines"},
                        {"GOALS", "star", "#8a2ae0", "Goals"},
                        {"SETTINGS", "settings", Skin::BLUE, "Settings"},
                        {"SOUND", "sound", Skin::BLUE, ""}};
constexpr int lobby = 0, sound = 5;

}  // namespace

void GameMenu::construct() {
    _button = _topBar->addAtMachines("MENU", TopBar::AtMenu, {126, 48});
    Skin::paintButton(*_button, "MENU", Skin::BLUE);
    _button->getOrAdd<Button>().clicked.add<&GameMenu::open>(*this);
    _navigationMoveFinishedSignal->addListener<&GameMenu::onMoved>(*this);
    if (_spaceBarSignal) _spaceBarSignal->addListener<&GameMenu::onSpaceBar>(*this);
}

// Escape is there for what is open. A game in play isn't left by it. The menu makes way for dialogs: it would lie
// before the ground of a new level's celebration.
void GameMenu::onUpdate() {
    _button->get<Button>()->answersEscape = !(_slotService && _slotService->isInPlay());
    if (_menu) _menu->setActive(!_layers->isAnyGameDialogsActive());
    if (_menu && _menu->place.size != Stage::current().size) close();  // its button stands elsewhere now
}

void GameMenu::onMoved(const WorldNavigationMoveArgs&) {
    close();
}

// It grows out of its button. What the bar doesn't show isn't there either.
void GameMenu::open(Button& button) {
    close();
    SceneObject& menu = world().addRoot("Menu");
    menu.place.size = Stage::current().size;
    menu.add<Canvas>(menuOrder);
    auto& ground = Skin::addShroud(menu, 0.35F).getOrAdd<Button>();
    ground.clicked.add<&GameMenu::onGround>(*this);
    ground.answersEscape = true;
    const Vec2 corner = Stage::current().toScreen(button.object()) - Stage::current().size * 0.5F;
    SceneObject& panel = Skin::addImage(menu, "street/menu", corner + Vec2{-7, -28}, {354, 290}).object();
    panel.place.pivot = {274 / 354.0F, 1};  // where its point is

    std::vector<int> shown;
    for (int i = 0; i < std::ssize(ways); i++) {
        const SceneObject* place = *ways[i].place ? _topBar->place(ways[i].place) : nullptr;
        if (!*ways[i].place || (place && place->active())) shown.push_back(i);
    }
    const int above = (static_cast<int>(shown.size()) + 1) / 2;
    for (int i = 0; i < std::ssize(shown); i++) {
        const int column = i < above ? i : i - above,
                  columns = i < above ? above : static_cast<int>(shown.size()) - above;
        const float x = 106 * (static_cast<float>(column) - static_cast<float>(columns - 1) / 2);
        addTile(panel, shown[static_cast<std::size_t>(i)], {x, i < above ? 48.0F : -66.0F});
    }
    panel.place.scale = {0.2F, 0.2F, 1};
    world().tweens().scale(panel, {1, 1, 1}, growing).ease(Ease::OutBack);
    _menu = menu;
    start(holdMachine());
}

// Nor does anything come unasked, such as boxes, which would lie behind it.
Routine GameMenu::holdMachine() {
    const Guard machine = _guards->holdAutoSpin(), unasked = _guards->holdInterruptions();
    co_await until([this] { return !_menu; });
}

void GameMenu::close() {
    if (_menu) _menu->destroy();
}

void GameMenu::addTile(SceneObject& panel, int way, Vec2 at) {
    SceneObject& tile = Skin::addObject(panel, ways[way].title, at, {100, 116});
    Skin::addImage(tile, "button", {0, 10}, {72, 76}, {{"main", ways[way].color}});
    Image& icon =
        Skin::addImage(tile, "icon", {0, 13}, iconSize, {{"role", way == sound ? soundIcon() : ways[way].icon}});
    if (way == sound) _sound = icon;
    Skin::addText(tile, ways[way].title, {0, -40}, {104, 22}, Skin::plain(15)).takesPointer = true;
    tile.add<Button>().clicked.add<&GameMenu::onWay>(*this);
}

void GameMenu::onWay(Button& tile) {
    const auto way = std::ranges::find(ways, tile.object().name, &Way::title) - ways;
    if (way == sound) return switchSound();
    close();
    if (way == lobby) {
        _navigation->goBack();
    } else {
        _topBar->place(ways[way].place)->get<Button>()->click();
    }
}

// From everything to sounds without music, to silence and back.
void GameMenu::switchSound() {
    const bool hadMusic = _options->music(), hadSound = _options->sound();
    _options->setMusic(!hadMusic && !hadSound);
    _options->setSound(hadMusic || !hadSound);
    _sound->setPicture(drawPicture("icon", iconSize, {{"role", soundIcon()}}));
}

const char* GameMenu::soundIcon() const {
    return !_options->sound() ? "mute" : !_options->music() ? "speaker" : "sound";
}

}  // namespace pyxa
