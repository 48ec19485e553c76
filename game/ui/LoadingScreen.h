#pragma once
#include "app/session/LoadingMonitor.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/IUIManager.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Kelvra::Pyxa {

struct LoadingScreenData {
    std::shared_ptr<LoadingState> State;
    std::string Title;                   // of the machine or world that loads; none: the game itself
    std::vector<std::string> Sentences;  // one after another, in any order
};

// Covers everything until the game, a world or a machine is there.
class LoadingScreenWidget : public BasicCanvasWidget, public ISystemDialog {
public:
    Ref<Label> TitleText, LoadingText;
    Ref<Image> Bar;
    Ref<SceneObject> Logo;
};

class LoadingScreenController : public WidgetController<LoadingScreenWidget, LoadingScreenData> {
    void onCreated() override;
    void onProgress(float progress);
    void onCompleted();
    Routine speak();

    float _progress = 0;  // never goes back
};

void registerLoadingScreens(WidgetPrefabs& widgets);

}  // namespace Kelvra::Pyxa
