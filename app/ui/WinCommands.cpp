/*
 * Celebrates a win in a dialog that waits its turn in the queue and, ahead of that, gets the
 * sounds of three win dialogs ready.
 */
#include "app/ui/WinCommands.h"

#include "app/ui/WinDialog.h"

namespace Kelvra::Pyxa {

using enum WidgetDisplayOptions;

Routine ShowWinCommand::startExecutionNotInSpinMode() {
    const auto dialog = _uiManager->Present(_name, Queue | Animated, WinDialogData{.Number = Args->Number});
    co_await dialog;
    // CloseDelegate has to wait for this, as it tells the sender of the win that the celebration
    // is over.
    co_await WaitForWidgetDismissed(dialog->Result());
    if (Args->CloseDelegate) Args->CloseDelegate();
}

Routine PrepareWinDialogsCommand::exec_co() {
    IsNeedless = true;  // once is enough
    for (const WidgetName name : {WidgetName::DialogWinBig, WidgetName::DialogWinSuper, WidgetName::DialogWinMega}) {
        const WidgetPrefabs::Prefab& prefab = *_prefabs->find(enumName(name));
        SceneObject& dialog =
            Templates::create(enumName(name), _uiManager->GetLayer(prefab.Layer).object(), prefab.Build);
        const auto& win = *dialog.get<WinDialogWidget>();
        for (const Sound& sound : {win.PreviewClips[0], win.Clap, win.AudioClip, win.RollingSound}) {
            // The length itself is dropped: asking for it makes the audio service fetch the clip.
            _soundService->Length(sound);
        }
        // Only now, as win lies inside the dialog.
        dialog.destroy();
        // One dialog a frame, so the work is spread out.
        co_await nextFrame();
    }
}

}  // namespace Kelvra::Pyxa
