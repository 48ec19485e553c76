#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Random.h"
#include "engine/scene/Component.h"

namespace engine {

// What an emitter throws, in pixels, seconds and degrees. Ranges are drawn from evenly.
struct ParticleEffect {
    struct Range {
        float from, to;
    };

    std::string picture = "spark";  // of content/pictures/particle, or of another folder: "Machine006/popcorn"
    int burst = 0;                  // at once
    float rate = 0;                 // and so many a second
    float seconds = 0;              // for this long; 0: until stopped
    Range life{1, 1};
    Range speed{0, 0};
    float direction = 90;  // upwards
    float spread = 180;    // to either side of it
    float gravity = 0;     // added to the speed downwards each second
    float drag = 0;        // the share of the speed that the air takes each second, roughly
    Range size{16, 16};
    float growth = 1;                       // factor of the size at the end
    float spin = 0;                         // degrees a second, at most, either way
    std::vector<Color> colors = {Color{}};  // each particle has one of them
    Color fade{1, 1, 1, 0};                 // multiplies it little by little towards the end
    bool isAdditive = false;                // light on light
    bool flips = false;                     // turns over and over like a coin, instead of round
    bool fillsArea = false;                 // they begin anywhere in the object's rectangle, not only at its pivot

    // "coin fountain", "sparkles", "confetti", "glow burst" or "stars": the one that shares a word with the name.
    static const ParticleEffect& named(std::string_view name);
};

// Throws particles from its object into the scene, where they go their own way: they don't follow the object.
class Particles : public Component {
public:
    struct Particle {
        Vec2 position;  // in the scene
        float size;
        float turn;
        Color color;
    };

    ParticleEffect effect;
    bool playsAtOnce = false;  // each time the object is switched on

    Particles() = default;  // an effect that fits the object's name
    explicit Particles(std::string_view name) : effect(ParticleEffect::named(name)), _name(name) {}
    explicit Particles(ParticleEffect own) : effect(std::move(own)), _name("own") {}
    void members(Members& m) override;

    // These go for all emitters below as well.
    void play();
    void stop();  // those that fly live on
    bool isPlaying() const;

    std::size_t count() const { return _age.size(); }
    Particle operator[](std::size_t index) const;
    void remove(std::size_t index);  // the last one takes its place

    void onCreate() override;
    void onEnable() override;
    void onAnimate() override;
    void onDisable() override;

private:
    void emit(int count);
    void fly(float seconds);

    std::string _name;  // of the effect
    bool _isPlaying = false;
    float _elapsed = 0;  // since it was told to play
    float _due = 0;      // parts of a particle that the rate has not filled yet
    Random _random;

    // One list for each property, so that thousands are moved in a few tight loops.
    using List = std::vector<float>;
    List _x, _y, _speedX, _speedY, _turn, _spin, _size, _age, _aging;  // the age runs from 0 to 1
    std::vector<Color> _color;
};

}  // namespace engine
