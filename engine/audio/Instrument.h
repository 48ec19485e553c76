#pragma once
#include <string_view>
#include <vector>

namespace engine {

// One of the pure tones that a note is made of.
struct Partial {
    float ratio;     // to the note's own pitch
    float loudness;  // at the beginning
    float ring = 0;  // seconds until it has died away; 0 lasts as long as the note is held
};

// How the notes of one instrument sound. Times are in seconds, pitches in semitones with 60 as c4.
struct Instrument {
    std::string_view name;
    std::vector<Partial> partials;  // at most eight
    float attack = 0.003F;
    float release = 0.3F;  // from the note's end until silence
    float noise = 0;       // loudness of the breath, hiss or rattle in it
    float noiseRatio = 1;  // where that noise is loudest, to the note's own pitch
    float noiseWidth = 1;
    float noiseRing = 0;
    // The highest partial that is let through: at the beginning, and where it moves to within so many seconds. A
    // louder note begins brighter. 0 lets everything through.
    float open = 0;
    float settled = 1;
    float settling = 1;
    float bend = 0;  // begins so many semitones higher, as a drum skin does
    float vibrato = 0;
    float ownPitch = 60;  // of a hit for which no pitch is written

    static const Instrument* find(std::string_view name);

    // One note that glides from the first pitch to the second while it is held, struck softly (0.5) to hard (1). Each
    // take has noise of its own.
    std::vector<float> play(float from, float to, double seconds, float force = 0.75F, unsigned take = 0) const;
};

}  // namespace engine
