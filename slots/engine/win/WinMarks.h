#pragma once
#include "slots/engine/reels/SymbolView.h"

namespace pyxa {

// What tells the winners from the others: light behind each of their pictures, and a frame where a blank wins. It lies
// between the reels' ground and their symbols, and shows only inside the reels.
class WinMarks : public Component {
public:
    std::string color = "#ffb52a";

    void show(const std::vector<SymbolView*>& winners);  // and no others
    void hide();

private:
    void add(std::string_view picture, const Rect& area);
};

}  // namespace pyxa
