#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/audio/Instrument.h"

namespace engine {

// A sound or tune as it is written in content/sounds, whose README explains the notation.
struct Score {
    struct Note {
        const Instrument* instrument;
        double start;  // in beats from the beginning
        double length;
        float pitch;
        float lastPitch;  // another one than the first for a glide
        float loudness;
        float force = 0.75F;  // with which it is struck: softly 0.5, hard 1
        float place = 0;      // -1 left to 1 right
    };

    double tempo = 120;
    double beats = 0;  // the length of it all
    bool loop = false;
    float loudness = -20;  // in LUFS
    float volume = 0;      // of its loudest moment, where that is written instead
    double length = 0;     // in seconds, if it isn't to end by itself
    bool varies = false;
    bool hushes = false;
    float room = 0.15F;  // how much of the room is heard
    float echo = 0;
    double echoBeats = 0.75;
    std::vector<Note> notes;
};

// The result is an error text that names the line, or empty.
std::string readScore(std::string_view text, Score& score);

}  // namespace engine
