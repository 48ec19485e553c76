#pragma once
#include "engine/base/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Pointer.h"

namespace pyxa {

using namespace engine;

// One bulb for each place beside which the player can stand, and a golden frame around those in sight. A press or a
// drag leads elsewhere.
class PlaceStrip : public Component, public PointerTarget {
public:
    Event<float> chosen;  // the place that is to stand in the middle

    // At the foot of a screen that shows so many of its places at once.
    static PlaceStrip& build(SceneObject& screen, int places, float inSight);

    void light(int places) { _lit = places; }  // the first ones; the others are still dark
    void show(float middle);                   // 0 for the first place, and what lies between two of them

    bool wants(PointerEvent::Kind kind) const override;
    void onPointer(const PointerEvent& event) override;

private:
    float xOf(float place) const { return (place - static_cast<float>(_bulbs.size() - 1) / 2) * _gap; }

    std::vector<Ref<SceneObject>> _bulbs;
    Ref<SceneObject> _frame;
    float _gap = 0, _inSight = 0;
    int _lit = 0;
};

}  // namespace pyxa
