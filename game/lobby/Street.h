#pragma once
#include <vector>

#include "engine/draw/Svg.h"
#include "engine/scene/SceneObject.h"

namespace pyxa {

using namespace engine;

class Painter;
struct Mover;
struct StreetLook;

// What a world looks like from inside: its sky, what is far, its street and its ground, and two things that move there.
// The nearer something is, the further it shifts when the player goes from machine to machine.
class Street : public Component {
public:
    // Its own rain or petals stay away while a season lets something else fall.
    static Street& build(Painter& painter, SceneObject& screen, std::string_view worldId, float above,
                         bool hasOtherWeather = false);

    void goTo(float machine) { _machine = machine; }  // or between two of them
    void onUpdate() override;

private:
    void addLayer(Painter& painter, std::string_view name, float top, float height, float speed,
                  const SvgValues& area = {});
    void addMovers(Painter& painter, bool areFar);
    float passed(float speed) const;
    void move(SceneObject& object, const Mover& mover) const;

    struct Layer {
        Ref<SceneObject> object;
        float speed;  // pixels for each machine
    };
    const StreetLook* _look = nullptr;
    bool _hasOtherWeather = false;
    std::vector<Layer> _layers;
    struct Moving {
        Ref<SceneObject> object;
        const Mover* mover;
    };
    std::vector<Moving> _movers;
    float _machine = 0;
};

}  // namespace pyxa
