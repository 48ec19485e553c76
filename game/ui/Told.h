#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/Button.h"

namespace pyxa {

using namespace engine;

// A few words that appear beside a button and go by themselves, or by a press. There is only one such thing on the
// screen at a time: an answer to a press takes the place of the one before, all else waits until that has been read.
//
//   co_await until([this] { return !Told::isAny(world()); });
//   words.add<Told>(4);
class Told : public Component {
public:
    explicit Told(float reading) : _reading(reading) {}  // seconds

    static bool isAny(const World& world);
    static void end(const World& world);  // by itself each new one does so
    void onCreate() override;
    void onDisable() override;

private:
    Routine appear();
    void onClicked(Button&);

    const float _reading;
};

}  // namespace pyxa
