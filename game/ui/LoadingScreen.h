#pragma once
#include "app/session/LoadingMonitor.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/UISubsystem.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace pyxa {

struct LoadingScreenData {
    std::shared_ptr<LoadingState> State;
    std::string Title;  // of the machine or world that loads; none: the game itself
};

// Covers everything until the game, a world or a machine is there.
class LoadingScreenWidget : public BasicCanvasWidget, public ISystemDialog {
public:
    Ref<Label> TitleText, LoadingText, PercentText;
    Ref<Image> Bar;
    Ref<SceneObject> Logo, Coin;  // the coin rolls at the bar's end
};

class LoadingScreenController : public WidgetController<LoadingScreenWidget, LoadingScreenData> {
public:
    void onUpdate() override;

private:
    void onCreated() override;
    void onProgress(float progress) { _progress = std::max(_progress, std::min(1.0F, progress)); }
    void onCompleted();
    void show(float progress);
    Routine speak();
    Routine glint();

    float _progress = 0;  // never goes back
};

void registerLoadingScreens(WidgetPrefabs& widgets);

}  // namespace pyxa
