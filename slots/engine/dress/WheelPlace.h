#pragma once
#include "core/audio/AudioHandler.h"
#include "core/ui/WheelController.h"
#include "engine/base/InputEvent.h"
#include "engine/base/Sound.h"
#include "engine/ui/Label.h"
#include "slots/engine/dress/OverheadPlace.h"
#include "slots/engine/dress/WheelGuests.h"

namespace pyxa {

// Where a machine's wheel stands.
class WheelPlace : public OverheadPlace {
public:
    Ref<WheelController> Wheel;

    Ref<SceneObject> Boards;  // left and right of the wheel
    Ref<Label> TurnsTitle, Turns, Won;
    Ref<SceneObject> Hint;  // to press it, where it has no hub
    Ref<WheelGuests> Guests;
    std::vector<Color> Lights;  // of its rockets

    void tell(int turns, std::int64_t win);  // on its boards
    Routine count(std::int64_t from, std::int64_t to);
    void celebrate(double bets);                 // that it has won
    void ask(WheelController& wheel);            // to be pressed, before the player looks up to it
    Routine awaitPress(WheelController& wheel);  // or a few seconds, then it turns by itself
    Routine spin(int toWedge, const SlotGameController& game) { return spin(*Wheel, toWedge, game); }
    Routine spin(WheelController& wheel, int toWedge, const SlotGameController& game);  // of several
    void leave() override;

private:
    void press(Button&);
    void onInput(const InputEvent& event);
    void tick() { _game->play("wheel_tick"); }

    double _pressed = 0;  // when it was, the last time
    RoutineHandle _turning;
    AudioHandler _slowing;
    const SlotGameController* _game = nullptr;  // in which a wheel turns
};

// Room for more is left and right of the wheel.
WheelPlace& addWheelPlace(SceneObject& machine, std::vector<std::string> wedges, const SlotThinConfigAsset& look,
                          std::string picture = {}, Vec2 position = {}, float size = 740);
WheelPlace& addWheelPlace(SceneObject& machine, const SlotThinConfigAsset& look, WheelLook wheel);

// As the machine's file has it: "wood @compass #c8202c #0e2e50". What can't be read throws.
WheelLook wheelLook(const SlotThinConfigAsset& look, std::string_view wheel);

// All its wheels by all cores, before they are put together: each takes as long as the machine's frame.
constexpr float greatWheel = 880;
void drawWheels(const SlotThinConfigAsset& look);

// Below the wheel, on a plate.
SceneObject& addWheelSign(WheelPlace& place, std::string_view text, const SlotThinConfigAsset& look);

}  // namespace pyxa
