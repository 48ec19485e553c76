#include "slots/cabinet/CabinetController.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/ui/Graphic.h"

namespace Pyxa::Slot {

void CabinetController::initialize() {
    switchAll(ReelFXSideLights, false);
    switchAll(ReelFXWinFrame, false);
    showWinlines(false);
}

void CabinetController::pullLever() {
    if (Lever) Lever->get<ClipPlayer>()->play();
}

void CabinetController::playFrameLights() {
    if (auto* lights = FrameLights ? FrameLights->get<ClipPlayer>() : nullptr) lights->play();
}

void CabinetController::stopFrameLights() {
    if (auto* lights = FrameLights ? FrameLights->get<ClipPlayer>() : nullptr) lights->stop();
}

void CabinetController::setPaylinesColor(Color color) {
    if (!Paylines) return;
    for (Graphic* graphic : Paylines->getAllBelow<Graphic>(true)) graphic->color = color;
}

void CabinetController::showWinline(int line, bool show) {
    if (!Winlines || line < 0 || line >= static_cast<int>(Winlines->children().size())) return;
    Winlines->children()[static_cast<std::size_t>(line)]->setActive(show);
}

void CabinetController::showWinline(int line, const std::vector<int>& multiLine, bool show) {
    showWinline(line, show);
    for (int merged : multiLine) showWinline(merged, show);
}

void CabinetController::showWinlines(bool show) {
    if (!Winlines) return;
    for (const auto& line : Winlines->children()) line->setActive(show);
}

void CabinetController::setLobbyReelCoverVisible(bool visible) {
    if (LobbyReelCover) LobbyReelCover->setActive(visible);
    if (FrontGlass) FrontGlass->setActive(!visible);
}

void CabinetController::switchAll(std::vector<Ref<SceneObject>>& objects, bool on) {
    for (int i = 0; i < static_cast<int>(objects.size()); i++) switchOne(objects, i, on);
}

void CabinetController::switchOne(std::vector<Ref<SceneObject>>& objects, int index, bool on) {
    if (index < 0 || index >= static_cast<int>(objects.size())) return;
    if (const auto& object = objects[static_cast<std::size_t>(index)]) object->setActive(on);
}

}  // namespace Pyxa::Slot
