/*
 * Sets up the layers of the interface, each with its own camera, and builds widgets into them from
 * prefabs. A widget is built, given its controller, injected and initialized before its layer gets
 * to present it. Changes on a layer come back through updateBlockingLayers, which works out anew
 * which layers are locked. Each update compares the window's size with the one last fitted and
 * adjusts the root and the cameras only when it differs.
 */
#include "core/ui/UISubsystem.h"

#include <algorithm>

#include "core/presentation/UIUtility.h"
#include "engine/scene/World.h"
#include "engine/ui/Stage.h"

namespace pyxa {
namespace {

constexpr int frontLayer = 31;
constexpr int frontDepth = 100;  // before whatever the game's own cameras see

// The order matters: it sets the object layers from 31 down to 26, the camera depths from 100 down
// to 95 and the way in which locks pass to the back.
const UILayerSettings layersFromTheFront[] = {
    {.Name = UIUtility::SYSTEM_DIALOGS_LAYER, .IsForSystemDialogs = true},
    {.Name = "UI/Trails", .IsBlockingBottomLayers = false},
    {.Name = UIUtility::GAME_DIALOGUES_LAYER},
    {.Name = UIUtility::PAYTABLES_LAYER},
    {.Name = UIUtility::HUD_LAYER, .IsBlockingBottomLayers = false},
    {.Name = "UI/Map", .IsBlockingBottomLayers = false},
};

void fillParent(SceneObject& object) {
    object.place.anchorMin = {0, 0};
    object.place.anchorMax = {1, 1};
}

}  // namespace

void UISubsystem::onCreate() {
    Stage::current().setInputEnabled(true);  // however the run before this one has ended
    _root = world().addRoot("UI");
    _root->layer = frontLayer;
    for (const UILayerSettings& settings : layersFromTheFront) {
        const int index = static_cast<int>(_layers.size());
        SceneObject& object = _root->addChild(settings.Name);
        object.layer = frontLayer - index;
        fillParent(object);
        auto& layer = object.add<UILayer>(settings);
        layer.OnWidgetsChanged.add<&UISubsystem::updateBlockingLayers>(*this);
        _layers.push_back(&layer);

        SceneObject& eye = object.addChild("Camera");
        eye.setActive(false);  // a camera takes its place when it opens
        auto& camera = eye.add<Camera>();
        // A mask with a single bit, so that each camera draws just its own layer: the third has 29
        // and gets 1U << 29.
        camera.layers = 1U << object.layer;
        camera.depth = frontDepth - index;
        eye.setActive(true);
    }
    // The cameras have to exist by now, because their zoom is set only when the size has changed.
    onUpdate();
}

// Dialogs are drawn for one width. They stand in the middle of any window, and what darkens the game fills it.
void UISubsystem::onUpdate() {
    const Stage& stage = Stage::current();
    // Without a root the exchange isn't reached, so the size doesn't count as fitted yet.
    if (!_root || std::exchange(_fitted, stage.size) == stage.size) return;
    // At a scale of 0.5 a window 1000 wide gets a root of 2000, which the same zoom brings back to
    // 1000.
    _root->place.size = stage.size * (1 / stage.scale());
    for (Camera* camera : _root->getAllBelow<Camera>()) camera->zoom = stage.scale();
}

WidgetMonitor UISubsystem::presentWidget(std::string_view widgetPrefab, WidgetDisplayOptions displayMode,
                                         std::any widgetData, std::string_view layer) {
    const WidgetPrefabs::Prefab* prefab = _prefabs->find(widgetPrefab);
    if (!prefab) throw std::runtime_error("There is no widget " + std::string(widgetPrefab));
    // An unknown layer throws here, before there is an object to clean up.
    UILayer& shownOn = getLayer(layer.empty() ? prefab->Layer : layer);
    SceneObject& object = Templates::create(widgetPrefab, shownOn.object(), [&](SceneObject& made) {
        fillParent(made);
        try {
            prefab->Build(made);
        } catch (const std::exception& fault) {
            // Only faults in building get this type, so a caller can tell them from a missing
            // prefab, layer or component.
            throw WidgetBuildError(fault.what());
        }
    });
    // From here on the object exists, so any failure destroys it before it is passed on, even a
    // refusal by the layer in present.
    try {
        auto* widget = object.get<Widget>();
        if (!widget) throw std::runtime_error("Object " + object.name + " does not have Widget component attached");
        WidgetControllerBase& controller = prefab->AddController(object);
        _injector->inject(controller);
        controller.initialize(*widget, std::move(widgetData));
        if (widget->isDismissed()) throw std::runtime_error(object.name + " was dismissed before it could be shown");
        OnPrepared(*widget);
        shownOn.present(*widget, displayMode);
        return *widget;
    } catch (...) {
        object.destroy();
        throw;
    }
}

// An open widget keeps the player from everything behind its own layer.
void UISubsystem::updateBlockingLayers() {
    bool isBlocked = false;
    for (UILayer* layer : _layers) {
        // Each layer gets the flag before its own widgets are added to it, so it can't lock
        // itself. With a game dialog open, the first three layers stay free and the three behind
        // it are locked.
        layer->blockLayer(isBlocked);
        isBlocked = isBlocked || layer->shouldLockLowerLayers();
    }
}

UILayer& UISubsystem::getLayer(std::string_view layerName) const {
    const auto layer = std::ranges::find(_layers, layerName, [](UILayer* each) { return each->Settings.Name; });
    if (layer == _layers.end()) throw std::runtime_error("Can't find layer: '" + std::string(layerName) + "'");
    return **layer;
}

bool UISubsystem::isAnyGameDialogsActive() const {
    // A widget that still waits in the queue is deactivated and doesn't count.
    return std::ranges::any_of(getLayer(UIUtility::GAME_DIALOGUES_LAYER).widgetsOnLayer(),
                               [](Widget* widget) { return widget->state() != WidgetState::Deactivated; });
}

void UISubsystem::dispose() {
    if (_root) _root->destroy();
}

}  // namespace pyxa
