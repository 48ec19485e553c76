#pragma once
#include "core/ui/WheelController.h"
#include "engine/animation/Particles.h"
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/game/SlotThinConfigAsset.h"

namespace pyxa {

Color colorOf(const std::string& look);  // "#f0a818"

// Those around a wheel who answer when it turns and when it wins: sheep that hop, a lantern that swings, sparks. The
// machine's look names them, with their middle and size on the screen: "sheep hops 140 560 150; particle/spark flies".
class WheelGuests : public Component {
public:
    void invite(const SlotThinConfigAsset& look, const WheelController& wheel);  // what can't be read throws
    void onAnimate() override;

private:
    struct Guest {
        Ref<SceneObject> object;
        std::string_view way;
        Vec2 home;
        float size;
    };

    void addEmitter(const ParticleEffect& effect, Vec2 at);

    Ref<const WheelController> _wheel;
    std::vector<Guest> _guests;
    std::vector<Ref<Particles>> _emitters;
    float _liveliness = 0;  // 1 while it turns at full speed, or has won
    float _angle = 0;       // where it stands
    float _way = 0;         // that it has turned, in degrees; the wind adds a little
    float _time = 0;
};

}  // namespace pyxa
