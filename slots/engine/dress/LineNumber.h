#pragma once
#include "engine/ui/Image.h"
#include "slots/engine/win/LinesGroupController.h"

namespace pyxa {

// Names the pay line that is shown alone, where it begins beside the reels. Old-timers have the frame of their window
// there, and name it in words.
class LineNumber : public Component {
public:
    void onUpdate() override;

private:
    void show(int number, const LineView* view);

    int _shown = 0;  // no line
    Ref<Image> _sign;
};

}  // namespace pyxa
