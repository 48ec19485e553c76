#pragma once
#include <functional>

#include "engine/ui/Templates.h"
#include "slots/engine/symbols/Presentation.h"

namespace Kelvra::Pyxa::Slots {

// Flies something from a symbol to a meter: a coin that is collected, a charge for a feature. It shrinks and fades on
// its way. A flight is Reset, Move and then Disable.
class BaseParticleController : public Component {
public:
    Templates::Build trailTemplate;  // what flies; a light unless something is set
    Ref<SceneObject> target;
    float duration = 0.3F;
    float scaleEndValue = 0.1F;
    float fadeEndValue = 0.2F;

    virtual void Reset(const SceneObject& start);
    virtual OperationPtr Move();
    virtual OperationPtr MoveParabolic();  // sets off sideways and falls or rises ever faster
    virtual void Disable();
    virtual void DestroyParticle();

    void members(Members& m) override;

protected:
    using Path = std::function<Vec2(float progress)>;  // below this component's object
    Routine fly(Path path);
    Vec2 targetPosition() const;

    Ref<SceneObject> _particle;
    Vec3 _particleDefaultScale;
};

}  // namespace Kelvra::Pyxa::Slots
