#pragma once
#include "core/injection/Inject.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetController.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/ui/TextField.h"

namespace pyxa {

// Asks the player for one line.
struct InputWidgetData {
    std::string Title;
    std::string Label;
    std::string StartValue;
    std::string ReportedAs;                         // "edit_name"
    std::size_t Longest = 50;                       // characters
    std::function<bool(std::string_view)> IsValid;  // blanks around it, as they come with what is pasted, don't count
    std::string Refusal;                            // told when something else is confirmed; none: nobody can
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
    std::string written() const;
    void onEdited();
    void confirm();
    void refuse();
    void cancel();
    void report(int pressed) const;

    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
};

void registerInputDialog(WidgetPrefabs& widgets);

}  // namespace pyxa
