#pragma once
#include "slots/engine/game/SlotGameController.h"

namespace pyxa {

// What reels bring besides their symbols, such as postmarks: it lies on one of them while they turn, and flies to where
// it is collected.
class SymbolMarks {
public:
    SymbolMarks(SlotGameController& game, PicturePtr picture) : _game(game), _picture(std::move(picture)) {}

    void lay(const Spin& spin, std::uint64_t onReels);  // before they turn; bit i: reel i
    TweenSequence flyTo(const SceneObject& target);
    void clear();

private:
    SlotGameController& _game;
    const PicturePtr _picture;
    std::vector<Ref<SceneObject>> _marks;
    Random _random;
};

}  // namespace pyxa
