/*
 * Turns a progress into the width of an image by blending between two widths.
 */
#include "core/presentation/ProgressBar.h"

#include "engine/scene/RefField.h"

namespace Kelvra::Zimbre {

void ProgressBar::members(Members& m) {
    m("_stretchedImage", _stretchedImage)("_minStrechSize", _minStrechSize)("_maxStrechSize", _maxStrechSize);
    m("_progress", _progress);
}

void ProgressBar::onCreate() {
    // Has to come before the first width is set, or a maximum of 0 would be used as it is.
    if (_maxStrechSize == 0) _maxStrechSize = object().rectSize().x;
    setProgressValue(_progress);
}

void ProgressBar::setProgressValue(float progress) {
    _progress = std::clamp(progress, 0.0F, 1.0F);
    if (_stretchedImage) {
        _stretchedImage->object().place.size.x = std::lerp(_minStrechSize, _maxStrechSize, _progress);
    }
}

}  // namespace Kelvra::Zimbre
