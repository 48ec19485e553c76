#pragma once
#include "slots/engine/dress/PrizeDrum.h"
#include "slots/engine/game/SlotGameController.h"

namespace pyxa {

// Drums of prizes that stand around a machine's reels, where its art marks "drum1" …; otherwise at both sides. A
// machine may draw the faces itself: "drum-face".
class DrumsAround : public Component {
public:
    static constexpr int RESTS = -1;  // in place of a face: the drum doesn't turn

    Event<std::size_t, Sound&> Landed;  // that drum; and what is heard of its face

    // Start together and stop in their order. Those that stop on something shine.
    Routine turn(std::vector<int> faces, const SlotGameController& game);
    void darken();

private:
    friend DrumsAround& addDrumsAround(SlotGameController&, const std::vector<std::vector<std::string>>&);
    Routine land(std::size_t drum, int face, float duration, const SlotGameController& game);

    struct Drum {
        Ref<PrizeDrum> Prizes;
        Ref<SceneObject> Light;
        std::vector<std::string> Texts;  // of its faces
    };
    std::vector<Drum> _drums;
};

// What stands on the faces of each drum; some may be empty.
DrumsAround& addDrumsAround(SlotGameController& game, const std::vector<std::vector<std::string>>& texts);

}  // namespace pyxa
