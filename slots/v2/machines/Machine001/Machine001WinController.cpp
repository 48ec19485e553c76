/*
 * Plays or darkens the visible expanded wilds along with each win and resets them with the rest,
 * then leaves the ordinary symbols to the multi-line base.
 */
#include "slots/v2/machines/Machine001/Machine001WinController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine001 {

Routine Machine001WinController::playWinLineImpl_co(WinDataV2 win) {
    for (const auto& [reel, wild] : ExpandedWilds) {
        if (wild->object().activeInHierarchy()) win.hitsReel(reel) ? wild->play() : wild->darken();
    }
    // The win came by value, so the caller's data keeps its setting.
    win.ShowLines = false;
    return WinControllerMultiLineV2::playWinLineImpl_co(std::move(win));
}

Routine Machine001WinController::resetImpl_co() {
    for (const auto& [reel, wild] : ExpandedWilds) {
        if (wild->object().activeInHierarchy()) wild->reset();
    }
    return WinControllerMultiLineV2::resetImpl_co();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine001
