#pragma once

namespace Kelvra::Zimbre::MathUtility {

// The place of any number on a ring of so many: -1 is the last one.
inline int wrapIndex(int index, int count) {
    return (index % count + count) % count;
}

// The same for a length; the ring's end stays where it is.
inline float wrapFloat(float value, float max) {
    while (value < 0) value += max;
    while (value > max) value -= max;
    return value;
}

}  // namespace Kelvra::Zimbre::MathUtility
