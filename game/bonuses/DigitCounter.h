#pragma once
#include <vector>

#include "engine/scene/Task.h"
#include "engine/ui/Label.h"

namespace pyxa {

using namespace engine;

// A number on reels of digits. All that change begin to roll together; the higher ones take longer to settle.
class DigitCounter : public Component {
public:
    static DigitCounter& build(SceneObject& parent, Vec2 at, int digits, Vec2 cell);

    std::int64_t value() const { return _value; }
    void show(std::int64_t value);  // at once
    void rollTo(std::int64_t value, float duration);

private:
    struct Reel {
        Ref<Label> shown, next;
        float place = 0;  // of the digit in the window; between two of them, too
    };

    std::int64_t limited(std::int64_t value) const;
    void hideZeros();
    void turn(std::size_t reel, float to);

    std::vector<Reel> _reels;  // the units first
    std::int64_t _value = 0;
};

}  // namespace pyxa
