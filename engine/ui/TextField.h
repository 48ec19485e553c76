#pragma once
#include "engine/base/Event.h"
#include "engine/base/InputEvent.h"
#include "engine/ui/Label.h"

namespace engine {

// A line that the player writes. What is typed goes to it for as long as it is on the screen, in place of all that is
// selected.
class TextField : public Label {
public:
    std::size_t longest = 50;  // characters
    Event<> edited;
    Event<> submitted;  // by the return key

    using Label::Label;

    void write(std::string_view text);  // in place of what there is
    void selectAll() { _isSelected = !text().empty(); }

    void onCreate() override;
    void onUpdate() override;
    void draw(DrawList& list, const Look& look) const override;

private:
    void onInput(const InputEvent& event);
    void erase();

    double _eraseAgain = 0;  // while the key is held; 0: it isn't
    bool _isSelected = false, _isControlHeld = false;
};

}  // namespace engine
