#pragma once
#include <map>

#include "engine/animation/Particles.h"
#include "engine/ui/Graphic.h"

namespace engine {

// Shows the particles that its object throws. They fly over the scene, wherever the object goes.
class ParticlesView : public Graphic {
public:
    ParticlesView() { takesPointer = false; }
    void draw(DrawList& list, const Look& look) const override;

private:
    mutable PicturePtr _picture;
};

// Throws the named effect from this object and shows it.
Particles& addParticles(SceneObject& object, std::string_view effect);

}  // namespace engine
