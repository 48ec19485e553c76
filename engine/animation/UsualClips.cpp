#include "engine/animation/AnimationClip.h"

namespace engine {

// The movements that machines, popups and buttons share. Those that begin and end at rest may be repeated.
const char* const AnimationClip::usual = R"(
pulse 0.6: scale 1 1.18 0.97 1.07 1; glow 0 0.5 0 0.2 0
pop 0.35: scale 1 1.22@0.3 0.95@0.7 1; glow 0 0.4@0.3 0
heartbeat 1: scale 1 1.12@0.12 1@0.26 1.17@0.4 1@0.64 1; glow 0 0.25@0.12 0@0.26 0.4@0.4 0
bounce 0.45: y 0 -0.07@0.2 0.08@0.5 -0.02@0.8 0; tall 1 0.84@0.2 1.09@0.5 0.97@0.8 1; wide 1 1.1@0.2 0.95@0.5 1.02@0.8 1
jump 0.7: y 0 0.32 0 0.08 0 hop; tall 1 1.06@0.25 0.88@0.5 1.03@0.75 1; wide 1 0.97@0.25 1.08@0.5 1
jelly 0.8: wide 1 1.24 0.82 1.12 0.94 1.03 1; tall 1 0.78 1.2 0.9 1.06 0.98 1
shake 0.5: x 0 -0.05 0.05 -0.045 0.04 -0.03 0.015 0; turn 0 -2.5 2.5 -2 2 -1 0.5 0
swing 1.2: turn 0 11 -9 6 -3 0
cheer 1: scale 1 0.9@0.12 1.16@0.3 1.16@0.8 1; turn 0 -4@0.12 5@0.3 -5@0.42 5@0.54 -4@0.66 0@0.8 0; glow 0 0.45@0.3 0.2@0.8 0
spin 0.8: turn 0 -360
flip 0.8: wide 1 -1 1; glow 0 0.3 0
roll 1: turn 0 -360 linear
lever 0.7: tall 1 -0.45@0.4 -0.5@0.5 1.04@0.85 1
knob 0.7: y 0 -4@0.4 -4.14@0.5 0.11@0.85 0; scale 1 1.15@0.2 1.08@0.5 1
glow 1: glow 0 0.8 0; scale 1 1.04 1
flash 0.4: glow 0 1@0.15 0 out
blink 0.5: opacity 1 0.15 1
shine 0.9: shine 0 1 linear; glow 0 0.2 0
rainbow 1.6: color #ff9a9a #ffe99a #9affb0 #9adcff #e3a8ff #ff9a9a
breathe 2.4: scale 1 1.03 1
float 3: y 0 0.04 0 -0.04 0; turn 0 1 0 -1 0
sway 4: turn 0 3 0 -3 0
mill 40: turn 0 -360 linear
flicker 1.7: opacity 0.85 1@0.15 0.8@0.3 0.95@0.5 0.75@0.7 1@0.85 0.85
pop in 0.4: scale 0.3 1 back; opacity 0 1@0.35
pop out 0.3: scale 1 0.3 recoil; opacity 1@0.4 0
slam 0.5: scale 2.6 0.93@0.5 1.04@0.75 1; opacity 0 1@0.3; glow 0 0@0.45 0.8@0.52 0
drop 0.6: y 2.5 0 bounce; opacity 0 1@0.15
rise 0.9: y 0 1.1 out; opacity 1@0.5 0
unfold 0.6: tall 0.1 1 back; glow 0 0.7@0.5 0
slide in 0.45: x -1.6 0 back; opacity 0 1@0.3
slide out 0.35: x 0 1.6 recoil; opacity 1@0.6 0
fade in 0.3: opacity 0 1
fade out 0.3: opacity 1 0
dim 0.3: color #ffffff #75757f out
dark 1: color #75757f
gone 1: opacity 0
)";

}  // namespace engine
