#pragma once
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/UILayer.h"
#include "core/ui/WidgetController.h"
#include "core/ui/WidgetPrefabs.h"

namespace pyxa {

class PyxaUISubsystem;

// Something of the house to read: a file of content/texts, whose headings begin with "# ".
struct HouseTextData {
    std::string Title;
    std::string File;
};

class HouseTextWidget : public BasicCanvasWidget, public ISystemDialog {
public:
    Ref<SceneObject> Text;
    Ref<ButtonWidget> Close;
};

class HouseTextController : public WidgetController<HouseTextWidget, HouseTextData> {
    void onCreated() override;
};

void readTerms(PyxaUISubsystem& uiManager);
void readPrivacy(PyxaUISubsystem& uiManager);
void readHelp(PyxaUISubsystem& uiManager);

void registerHouseText(WidgetPrefabs& widgets);

}  // namespace pyxa
