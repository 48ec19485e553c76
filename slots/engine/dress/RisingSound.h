#pragma once
#include "slots/engine/game/SlotGameController.h"

namespace pyxa {

// One of several equal sounds in a row. Each is a step higher than the last, on the tones c d e g a c; at the top it
// goes on between the last two.
inline void playRising(const SlotGameController& game, const Sound& sound, int step) {
    constexpr float tones[] = {1, 1.1225F, 1.2599F, 1.4983F, 1.6818F, 2};
    game.play(sound).setPitch(tones[step < 6 ? step : 4 + step % 2]);
}

}  // namespace pyxa
