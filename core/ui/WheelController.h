#pragma once
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Event.h"
#include "engine/scene/RefField.h"

namespace Kelvra::Zimbre {

using namespace engine;

// A wheel of fortune under a pointer, which shows what was drawn before: by a machine's rules, or by the server.
//
//   WheelController& wheel = addWheel(machine, {.wedges = {"3X", "5X", "2X"}, .position = {0, 700}});
//   co_await wheel.Spin(data.WheelIndex);
//   co_await wheel.ShowWinningWedge();
class WheelController : public Component {
public:
    Ref<SceneObject> rotor;
    Ref<SceneObject> pointer;      // gives way to each pin that passes
    Ref<ClipPlayer> winningWedge;  // a light on the one below the pointer
    int wedgeCount = 1;
    Event<> ticked;  // a pin has passed

    void PointAtWedge(int wedge);
    Routine Spin(int toWedge, float duration = 3.5F, int minSpins = 5);  // against the clock
    Routine ShowWinningWedge();
    void MarkWedge(int wedge);   // as won
    void CoverWedge(int wedge);  // as it can't be won now
    void ClearMarks();           // and covers
    void HideWinningWedge() { winningWedge->object().setActive(false); }

    void members(Members& m) override;
    void onAnimate() override;

private:
    float angleOf(int wedge) const { return 360.0F * static_cast<float>(wedge) / static_cast<float>(wedgeCount); }

    std::vector<Ref<SceneObject>> _marks;
    int _pins = 0;  // that have passed so far
};

struct WheelLook {
    std::vector<std::string> wedges;  // their texts, clockwise
    Vec2 position;
    float size = 700;  // with its rim
    std::string main = "#b01070";
    std::string picture = {};  // of the whole wheel with these wedges, the first one on top; open: it is put together
    int golden = -1;           // the wedge that is worth more than all others, if there is one
};
WheelController& addWheel(SceneObject& parent, const WheelLook& look);

}  // namespace Kelvra::Zimbre
