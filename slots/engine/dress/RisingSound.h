#pragma once
#include "slots/engine/game/SlotGameController.h"

namespace pyxa {

// Of several equal sounds in a row each is a step higher than the last, on the tones c d e g a c; at the top it goes on
// between the last two.
inline float pitchOf(int step) {
    constexpr float tones[] = {1, 1.1225F, 1.2599F, 1.4983F, 1.6818F, 2};
    return tones[step < 6 ? step : 4 + step % 2];
}
inline void playRising(const SlotGameController& game, const Sound& sound, int step) {
    game.play(sound).setPitch(pitchOf(step));
}

}  // namespace pyxa
