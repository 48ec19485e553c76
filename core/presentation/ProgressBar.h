#pragma once
#include "core/operations/Namespaces.h"
#include "engine/ui/Image.h"

namespace Kelvra::Zimbre {

// A bar whose image grows with a progress from 0 to 1.
class ProgressBar : public Component {
public:
    void setProgressValue(float progress);
    float getProgressValue() const { return _progress; }

    void members(Members& m) override;
    void onCreate() override;

private:
    Ref<Image> _stretchedImage;
    float _minStrechSize = 0;  // its width at 0 and at 1
    float _maxStrechSize = 0;  // 0: as wide as the bar's own object
    float _progress = 0;
};

}  // namespace Kelvra::Zimbre
