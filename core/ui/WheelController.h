#pragma once
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Event.h"
#include "engine/base/Random.h"
#include "engine/draw/Svg.h"
#include "engine/scene/RefField.h"
#include "engine/ui/Label.h"

namespace pyxa {

using namespace engine;

// A wheel of fortune under a pointer, which shows what was drawn before: by a machine's rules, or by the server.
//
//   WheelController& wheel = addWheel(machine, {.wedges = {"3X", "5X", "2X"}, .position = {0, 700}});
//   co_await wheel.spin(data.WheelIndex);
//   co_await wheel.showWinningWedge();
struct WheelLook;
class WheelController : public Component {
public:
    enum class Mode { Waiting, Turning, Won } mode = Mode::Waiting;
    Ref<SceneObject> rotor;
    Ref<SceneObject> pointer;      // gives way to each pin that passes
    Ref<ClipPlayer> winningWedge;  // a light on the one below the pointer
    Ref<SceneObject> hub;          // sinks when it is pressed
    int wedgeCount = 1;
    bool turnsBack = false;  // the other way
    Event<> ticked;          // a pin has passed that can be told from the last one: at full speed only some of them

    void forget();  // what it has won
    void ask();     // the hub is a button: PRESS
    bool isAsking() const { return _press && _press->active(); }
    void tell(std::string_view prize);                                   // in the hub; nothing: its emblem
    Routine spin(int toWedge, float duration = 4.6F, int minSpins = 4);  // against the clock
    float left() const;                                                  // seconds until it rests
    Routine showWinningWedge();
    void markWedge(int wedge);   // as won
    void coverWedge(int wedge);  // as it can't be won now
    void clearMarks();           // and covers
    void hideWinningWedge() { winningWedge->object().setActive(false); }

    void members(Members& m) override;
    void onAnimate() override;

private:
    friend WheelController& addWheel(SceneObject& parent, const WheelLook& look);
    void paintHub(SceneObject& hub, const WheelLook& look);

    void addFields(const WheelLook& look);
    void hang(const WheelLook& look);  // cabins on its rim
    void shade(float light);           // on all fields but the one that has won
    void light(int wedge, float light);

    std::vector<Ref<SceneObject>> _fields, _letters, _hanging;
    int _won = -1;
    Ref<SceneObject> _emblem, _press;
    Ref<Label> _told;
    Random _luck;
    float angleOf(int wedge) const { return 360.0F * static_cast<float>(wedge) / static_cast<float>(wedgeCount); }

    std::vector<Ref<SceneObject>> _marks;
    int _pins = 0;  // that have passed so far
    double _lastTick = 0, _rests = 0;
};

// How a wheel turns to its field: it is wound up, let go, slows down, and may hang on a pin before it falls to rest.
// Angles in degrees, from where it stood; time in seconds.
struct WheelRun {
    float way = 0;         // to the middle of the field
    float field = 30;      // how wide that is
    float seconds = 4.6F;  // until it hangs, or rests
    enum class End { Plain, Before, Beyond } end = End::Plain;

    float length() const;
    float at(float time) const;
};

// Lamps on a rim: a light runs through them, faster while the wheel turns, and all of them answer a win.
class RimLamps : public Graphic {
public:
    Ref<WheelController> wheel;
    PicturePtr picture;
    float radius = 0;
    int count = 32;

    RimLamps() { takesPointer = false; }
    void draw(DrawList& list, const Look& look) const override;
};

struct WheelLook {
    static constexpr float withRim = 1.24F;  // of its size is a rim of its own

    std::vector<std::string> wedges;  // their texts, clockwise
    Vec2 position;
    float size = 700;  // with its rim
    std::string main = "#b01070";
    std::string picture = {};  // of the whole wheel with these wedges, the first one on top; open: it is put together
    int golden = -1;           // the wedge that is worth more than all others, if there is one
    std::string art = {};      // whose "rim" and "hub" it has, "Machine027"; open: those of wheel/…
    SvgValues metal = {};      // what they and the pointer are made of; see wheel/rim
    std::vector<std::string> colors = {"#f01848", "#1a7cff", "#9020f0", "#10b058", "#ff7a10", "#08a8d0"};  // in turn
    bool hasLamps = true;
    PicturePtr emblem = {};  // on its hub
    float inner = 0;         // the part of it that another wheel hides

    SvgValues values() const;  // for its pictures
};
WheelController& addWheel(SceneObject& parent, const WheelLook& look);

}  // namespace pyxa
