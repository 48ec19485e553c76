/*
 * Emits particles and moves them until their life is over. Each particle is one index across
 * parallel lists, which emit() and remove() must keep equally long. Places and speeds are in world
 * space, so particles already flying don't follow the object when it moves. play() and stop() act
 * on all emitters that getAllBelow() finds, while each frame every emitter looks after its own.
 */
#include "engine/animation/Particles.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/World.h"

namespace engine {
void Particles::members(Members& m) {
    const std::string before = _name;
    m("effect", _name)("playsAtOnce", playsAtOnce);
    // Looked up only when the name has changed, so that an effect adjusted in code isn't
    // overwritten.
    if (_name != before) effect = ParticleEffect::named(_name);
}

void Particles::onCreate() {
    if (_name.empty()) effect = ParticleEffect::named(object().name);
}

void Particles::play() {
    for (Particles* emitter : object().getAllBelow<Particles>()) {
        if (!emitter->isActive()) continue;
        // An emitter that is already running keeps its fraction of a particle, and only its time
        // and burst begin again.
        if (!emitter->_isPlaying) emitter->_due = 0;
        emitter->_isPlaying = true;
        emitter->_elapsed = 0;
        emitter->emit(emitter->effect.burst);
    }
}

void Particles::stop() {
    // Ends only the emitting; what is in the air lives on until its age runs out.
    for (Particles* emitter : object().getAllBelow<Particles>()) emitter->_isPlaying = false;
}

bool Particles::isPlaying() const {
    return std::ranges::any_of(object().getAllBelow<Particles>(), &Particles::_isPlaying);
}

void Particles::onEnable() {
    if (playsAtOnce) play();
}

void Particles::onDisable() {
    _isPlaying = false;
    while (count() > 0) remove(count() - 1);
}

void Particles::onAnimate() {
    const float seconds = world().time().delta;
    // Comes before emitting, so new particles are first shown where they start.
    fly(seconds);
    if (!_isPlaying) return;
    _elapsed += seconds;
    _due += effect.rate * seconds;
    // Whole particles are emitted and the rest is carried over. At 26 a second and 60 frames a
    // second, 0.43 is due per frame: the third frame reaches 1.3, emits one and keeps 0.3.
    const float whole = std::floor(_due);
    _due -= whole;
    emit(static_cast<int>(whole));
    // Without a rate the burst was all there is. With a rate but no seconds it goes on until
    // stop().
    if (effect.rate <= 0 || (effect.seconds > 0 && _elapsed >= effect.seconds)) _isPlaying = false;
}

void Particles::emit(int number) {
    if (number <= 0) return;
    const auto between = [this](float from, float to) {
        return std::lerp(from, to, static_cast<float>(_random.real()));
    };
    const auto drawn = [&](ParticleEffect::Range range) { return between(range.from, range.to); };
    const Affine place = object().toWorld();
    const float scale = std::hypot(place.a, place.b);
    // An empty area puts every start at the object's origin.
    const Rect area = effect.fillsArea ? object().rect() : Rect{};
    for (int i = 0; i < number; i++) {
        const Vec2 start = place({between(area.x, area.x + area.width), between(area.y, area.y + area.height)});
        const float angle = radians(effect.direction + between(-effect.spread, effect.spread));
        const float speed = drawn(effect.speed) * scale;
        _x.push_back(start.x);
        _y.push_back(start.y);
        _speedX.push_back(speed * std::cos(angle));
        _speedY.push_back(speed * std::sin(angle));
        _turn.push_back(effect.spin != 0 ? between(0, 360) : 0);
        _spin.push_back(between(-effect.spin, effect.spin));
        _size.push_back(drawn(effect.size) * scale);
        _age.push_back(0);
        // Age runs from 0 to 1 whatever the life: 0.5 seconds of life means aging by 2 a second.
        _aging.push_back(1 / drawn(effect.life));
        // The effect needs at least one colour, as an index is drawn from the list.
        _color.push_back(effect.colors[_random.below(static_cast<std::uint32_t>(effect.colors.size()))]);
    }
}

void Particles::fly(float seconds) {
    const std::size_t flying = count();
    if (flying == 0) return;
    // The exponential makes drag independent of the frame rate: two half steps slow a particle as
    // much as one whole step.
    const float kept = std::exp(-effect.drag * seconds), fall = effect.gravity * seconds;
    const auto add = [flying](List& to, const List& each, float factor) {
        float* sums = to.data();
        const float* parts = each.data();
        for (std::size_t i = 0; i < flying; i++) sums[i] += parts[i] * factor;
    };
    for (float& speed : _speedX) speed *= kept;
    // Positive gravity lowers the upward speed, and the negative one of the sparkles lets them
    // rise.
    for (float& speed : _speedY) speed = speed * kept - fall;
    add(_x, _speedX, seconds);
    add(_y, _speedY, seconds);
    add(_turn, _spin, seconds);
    add(_age, _aging, seconds);
    // Runs backwards because remove() fills the gap with the last particle, which has been checked
    // by then.
    for (std::size_t i = flying; i-- > 0;) {
        if (_age[i] >= 1) remove(i);
    }
}

// Takes the same time however many are flying, but doesn't keep their order. A list added to the
// class has to be handled here and in emit().
void Particles::remove(std::size_t index) {
    for (List* list : {&_x, &_y, &_speedX, &_speedY, &_turn, &_spin, &_size, &_age, &_aging}) {
        (*list)[index] = list->back();
        list->pop_back();
    }
    _color[index] = _color.back();
    _color.pop_back();
}

// A particle starts at 0.2 of its size and has grown in by age 0.08, while growth is the share
// left at the end. Fading goes with the cube of age: halfway through life only an eighth of it has
// happened.
Particles::Particle Particles::operator[](std::size_t i) const {
    // They grow in quickly, and stay bright for most of their life.
    return {{_x[i], _y[i]},
            _size[i] * std::min(1.0F, 0.2F + _age[i] * 10) * std::lerp(1.0F, effect.growth, _age[i]),
            _turn[i],
            _color[i] * lerp(Color{}, effect.fade, _age[i] * _age[i] * _age[i])};
}

}  // namespace engine
