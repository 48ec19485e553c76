#pragma once

namespace pyxa {

// How the current game is played. The game controller and the presentation of wins share it.
struct SlotPlayParams {
    bool AutoSpin = false;
    bool IsMiniChallengeActive = false;
    bool SkipHighlightingWin = false;  // the wins must not be shown one by one again
    bool IsHighlightingWin = false;    // they are shown one by one; clearing it ends that
    int Rounds = 0;                    // of them; 0: until the next game
};

}  // namespace pyxa
