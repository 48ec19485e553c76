#pragma once
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetController.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/ui/TextField.h"

namespace Kelvra::Pyxa {

// Asks the player for one line.
struct InputWidgetData {
    std::string Title;
    std::string Label;
    std::string StartValue;
    std::function<bool(std::string_view)> IsValid;
    std::function<void(const std::string&)> Confirmed;
};

class InputWidget : public BasicCanvasWidget {
public:
    Ref<Label> Title, Name;
    Ref<TextField> Field;
    Ref<ButtonWidget> Cancel, Confirm;
};

class InputWidgetController : public WidgetController<InputWidget, InputWidgetData> {
    void onCreated() override;
    void onEdited() { widget().Confirm->SetInteractiable(widgetData().IsValid(widget().Field->text())); }
    void confirm();
    void cancel() { widget().dismiss(false); }
};

void registerInputDialog(WidgetPrefabs& widgets);

}  // namespace Kelvra::Pyxa
