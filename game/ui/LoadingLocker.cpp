/*
 * Puts one waiting screen before the game for all who lock it. The widget is presented once,
 * hidden, and onLock counts the holders: the first shows it and the last hides it.
 */
#include "game/ui/LoadingLocker.h"

#include "core/logging/LogMan.h"
#include "core/presentation/UIUtility.h"
#include "core/ui/Skin.h"
#include "game/ui/WidgetName.h"

namespace pyxa {

using enum WidgetDisplayOptions;

void LoadingLocker::construct() {
    _uiLockingOperationSignal->addListener<&LoadingLocker::onLock>(*this);
}

Routine LoadingLocker::initialize_co() {
    _widget = _uiManager->presentWidget(enumName(WidgetName::ViewLoadingLocker), Additive | StartDeactivated);
    co_return;
}

void LoadingLocker::onLock(const UILockingOperationArgs& args) {
    if (!_widget) return;  // the run ends, and whoever holds a lock lets go
    _uiLockerCount += args.IsShow ? 1 : -1;
    // One hide too many is logged and the count returns to 0. Left at -1, it would swallow the
    // next lock, which would reach 0 and hide the widget.
    if (_uiLockerCount < 0) {
        _uiLockerCount = 0;
        LogMan::getClassLogger<LoadingLocker>().e(
            "_UILockerCount Error! Seems like you are trying to hide UILocking widget twice");
    } else if (_uiLockerCount == 0) {
        _widget->deactivate();
    } else if (_uiLockerCount == 1 && args.IsShow) {
        // Reached on the step from 0 to 1 alone. With two holders the count runs 1, 2, 1, 0: the
        // second one's text and transparency are ignored, and its end changes nothing. The cast
        // relies on registerLoadingLocker having built this type under the name.
        auto& locker = static_cast<LoadingLockerWidget&>(*_widget);
        locker.Text->setText(args.Text);
        locker.activate(!args.IsTransparent);
        // A transparent lock is active all the same; it is just not seen.
        if (args.IsTransparent) locker.setVisible(false);
    }
}

void registerLoadingLocker(WidgetPrefabs& widgets) {
    const auto build = [](SceneObject& object) {
        auto& locker = object.add<LoadingLockerWidget>();
        locker.ActivationClip = "fade in";
        locker.DeactivationClip = "fade out";
        locker.PauseBeforeShowing = 0.5F;  // most worlds are there by then
        Skin::addShroud(object, 0.5F);
        auto& coin = Skin::addImage(object, "symbol", {0, 20}, {130, 130}, {{"role", "coin"}, {"main", "#f0a818"}});
        coin.object().add<ClipPlayer>("turn: flip loop").startingClip = "turn";
        Skin::addImage(object, "world/pill", {0, -86}, {300, 60}, {{"main", "#3a1480"}});
        Skin::addText(object, "ONE MOMENT", {0, -84}, {260, 50}, Skin::golden(30));
        // Left empty for onLock, which writes the text of the first holder.
        locker.Text = Skin::addText(object, "", {0, -140}, {560, 40}, Skin::plain(28));
    };
    // Guards::isCovered asks this same layer whether it locks those below.
    widgets.add<WidgetController<LoadingLockerWidget>>(enumName(WidgetName::ViewLoadingLocker), build,
                                                       UIUtility::SYSTEM_DIALOGS_LAYER);
}

}  // namespace pyxa
