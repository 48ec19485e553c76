#pragma once
#include "engine/scene/RefField.h"

namespace Pyxa::Slot {

using namespace engine;

// The body of a machine around its reels: frame, topper, glass, lights, frames and lines. Whoever shows wins or
// anticipation switches its effects here. Parts that a cabinet doesn't have are simply missing.
class CabinetController : public Component {
public:
    Ref<SceneObject> Frame, ReelCover, Topper, TopGlass, FrontGlass, FrameLights, Paylines, Winlines, LobbyReelCover;
    Ref<SceneObject> Lever;                                                      // of old-timers
    std::vector<Ref<SceneObject>> ReelFrames, ReelFXSideLights, ReelFXWinFrame;  // one for each reel

    void initialize();  // every effect off

    void playAllReelFX() { switchAll(ReelFXWinFrame, true); }
    void stopAllReelFX() { switchAll(ReelFXWinFrame, false); }
    void playReelFX(int index) { switchOne(ReelFXWinFrame, index, true); }
    void stopReelFX(int index) { switchOne(ReelFXWinFrame, index, false); }
    void playReelSideFX(int index) { switchOne(ReelFXSideLights, index, true); }
    void stopReelSideFX(int index) { switchOne(ReelFXSideLights, index, false); }

    void pullLever();
    void playFrameLights();  // a chase around the frame, while nobody plays
    void stopFrameLights();
    void setPaylinesColor(Color color);
    void showWinline(int line, bool show);
    void showWinline(int line, const std::vector<int>& multiLine, bool show);  // with those that were merged into it
    void showWinlines(bool show);
    void setLobbyReelCoverVisible(bool visible);  // instead of the glass before the reels

private:
    static void switchAll(std::vector<Ref<SceneObject>>& objects, bool on);
    static void switchOne(std::vector<Ref<SceneObject>>& objects, int index, bool on);
};

}  // namespace Pyxa::Slot
