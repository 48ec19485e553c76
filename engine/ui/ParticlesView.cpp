/*
 * Draws every particle as the same picture on a unit square around its position, scaled by its
 * size and tinted by its own colour. The picture is asked for at the first draw that has particles
 * and kept from then on.
 */
#include "engine/ui/ParticlesView.h"

#include "engine/ui/Pictures.h"

namespace engine {

void ParticlesView::draw(DrawList& list, const Look& look) const {
    const auto* particles = object().get<Particles>();
    if (!particles || particles->count() == 0) return;
    constexpr float detail = 64;  // pixels; most particles are smaller
    const std::string& name = particles->effect.picture;
    if (!_picture) _picture = drawPicture(name.find('/') != name.npos ? name : "particle/" + name, {detail, detail});
    // The look's place contains the object's own; taking that out leaves the view alone, so
    // positions count in the world.
    const Affine scene = look.place * object().toWorld().inverse();
    const Blend blend = particles->effect.isAdditive ? Blend::Add : Blend::Over;
    for (std::size_t i = 0; i < particles->count(); i++) {
        const Particles::Particle one = (*particles)[i];
        // A flipping particle gets narrower as if it turned about its upright axis: at 60 degrees
        // it has half its width and leans by only 9 degrees. It keeps 0.15 of its width, so it
        // doesn't vanish edge on.
        const float width = particles->effect.flips ? std::max(0.15F, std::abs(std::cos(radians(one.turn)))) : 1;
        const float turn = particles->effect.flips ? one.turn * 0.15F : one.turn;
        const Affine place = scene * Affine::place(one.position, turn, {one.size * width, one.size});
        list.picture(_picture, {-0.5F, -0.5F, 1, 1}, place, look.tint * one.color, blend);
    }
}

Particles& addParticles(SceneObject& object, std::string_view effect) {
    object.add<ParticlesView>();
    return object.add<Particles>(effect);
}

}  // namespace engine
