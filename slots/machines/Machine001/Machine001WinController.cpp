/*
 * Lets the spread wilds take part in the show of wins: those on a reel that the win hits play, the
 * others darken, and a reset brings them back. Hidden ones are left alone.
 */
#include "slots/machines/Machine001/Machine001WinController.h"

namespace Kelvra::Pyxa::Slots::Machine001 {

Routine Machine001WinController::playWinLineImpl_co(WinData win) {
    for (const auto& [reel, wild] : ExpandedWilds) {
        if (wild->object().activeInHierarchy()) win.hitsReel(reel) ? wild->play() : wild->darken();
    }
    // Lines stay unseen whatever the win asks for; this must be set before win is moved on.
    win.ShowLines = false;
    return WinControllerMultiLine::playWinLineImpl_co(std::move(win));
}

Routine Machine001WinController::resetImpl_co() {
    for (const auto& [reel, wild] : ExpandedWilds) {
        if (wild->object().activeInHierarchy()) wild->reset();
    }
    return WinControllerMultiLine::resetImpl_co();
}

}  // namespace Kelvra::Pyxa::Slots::Machine001
