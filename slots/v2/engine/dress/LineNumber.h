#pragma once
#include "engine/ui/Image.h"
#include "slots/v2/engine/win/LinesGroupControllerV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// Names the pay line that is shown alone, where it begins beside the reels.
class LineNumber : public Component {
public:
    void onUpdate() override;

private:
    void show(int number, const LineViewV2* view);

    int _shown = 0;  // no line
    Ref<Image> _sign;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
