#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "game/lobby/Scene.h"
#include "game/navigation/Navigation.h"
#include "game/ui/Shapes.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace pyxa {

struct AchievementProgressUpdateArgs;
struct WorldData;
struct WorldLook;

// The road with all worlds beside it: where to play, and what comes next.
class MapScreen : public Screen {
public:
    std::shared_ptr<Operation<>> load() override;
    void fit() override;
    void enter() override;
    void onUpdate() override;

    Tween lookAt(std::string_view worldId, float seconds);
    SceneObject& worldPlace(std::string_view worldId) const { return *_places->find(worldId); }

    // All worlds as they will look one day, for as long as the result is held.
    Guard showAllOpen();

protected:
    void construct() override;

private:
    void lookAtPlayer(float seconds);
    Tween lookAt(int place, float seconds);
    void buildSky();
    void buildHills();
    void addHills(std::string_view picture, float top, float height, float speed);
    void buildLand();
    void buildRoad();
    void buildArrows();
    int places() const;
    const WorldLook& lookOf(int place) const;
    bool isLocked(const WorldData& world) const;
    bool isNext(const WorldData& world) const;
    void buildPlaces();
    Routine keepUntilDrawn(Ref<SceneObject> before, Ref<SceneObject> place);
    void buildSite();
    std::string stateOf(int index) const;
    std::string goalsText() const;
    SceneObject& buildPlace(int index);
    void addSign(SceneObject& place, int index);
    void addLock(SceneObject& place, bool isNext);
    void placeLayers(float offset);
    void showProgress();
    void onProgress(const AchievementProgressUpdateArgs&) { _isOutdated = true; }
    void onMapInitialized() { _isOutdated = true; }
    void onPlace(Button& place);
    void onArrow(Button& arrow);
    void onStrip(float place);

    Inject<Navigation> _navigation{this};
    Inject<class Painter> _painter{this};
    Inject<class CustomSkin> _skin{this};
    Inject<class WorldMapSubSystem> _worldMap{this};
    Inject<class AchievementSubsystem> _achievements{this};
    Inject<class IStatsService> _statsService{this};
    Inject<struct AchievementProgressUpdateSignal> _progressUpdateSignal{this};
    Inject<struct MapInitializedSignal> _mapInitializedSignal{this};
    Inject<struct ShowTargetPopupSignal> _showTargetPopupSignal{this};

    struct Layer {
        Ref<SceneObject> object;
        float speed;  // compared with the land's
    };
    Scene _scene{};
    Ref<SceneObject> _earlier, _later;  // the arrows on the road
    std::vector<Layer> _layers;
    std::vector<Ref<Graphic>> _hazy;  // take the sky's colour
    Ref<Sky> _sky;
    Ref<ScrollView> _view;
    Ref<class PlaceStrip> _strip;
    Ref<SceneObject> _balloon, _land, _places, _pin;
    Ref<Lamps> _lamps;
    Ref<Image> _halfLit[2];  // lamps
    Ref<Ring> _ring;         // around the next world's padlock
    Ref<Label> _goals;       // that are reached of that one's
    std::string _looksAt;    // the world that was opened last then
    bool _isOutdated = false;
    bool _areAllOpen = false;
};

}  // namespace pyxa
