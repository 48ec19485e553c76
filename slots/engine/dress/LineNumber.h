#pragma once
#include "engine/ui/Image.h"
#include "slots/engine/win/WinControllerDefault.h"

namespace pyxa {

// Names the pay line that is shown alone, where it begins beside the reels. Old-timers have the frame of their window
// there, and name it in words.
class LineNumber : public Component {
public:
    explicit LineNumber(const WinControllerDefault& wins) : _wins(wins) {}
    void onUpdate() override;

private:
    void show(int number, const SceneObject* view);

    const WinControllerDefault& _wins;
    int _shown = 0;  // no line
    Ref<Image> _sign;
};

}  // namespace pyxa
