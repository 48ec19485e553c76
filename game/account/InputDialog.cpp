/*
 * Asks for one line of text on behalf of whoever presents it. The caller's data brings the
 * wording, the check and the function to call; the controller fills the widget from it and passes
 * the trimmed text through the check before handing it over. Button and text field lead to the
 * same confirm, while cancelling closes the dialog without calling the caller back.
 */
#include "game/account/InputDialog.h"

#include "app/api/IAnalyticsProvider.h"
#include "core/ui/Skin.h"
#include "game/ui/Question.h"
#include "game/ui/WidgetName.h"

namespace pyxa {
namespace {

void buildInput(SceneObject& dialog) {
    auto& input = dialog.add<InputWidget>();
    SceneObject& panel = Skin::addPanel(input, " ", {700, 380});
    // The label that the panel made for its title, kept so that onCreated can write the caller's
    // title into it.
    input.Title = panel.getBelow<Label>(true);
    input.Name = Skin::addText(panel, "", {0, 74}, {560, 30}, Skin::plain(22, 0xd0b0ff));
    Skin::addImage(panel, "card", {0, 14}, {580, 76});
    input.Field = Skin::addObject(panel, "Field", {0, 14}, {540, 60}).add<TextField>("", Skin::plain(32));
    input.Field->shrinksTo = 14;
    input.Cancel = Skin::addButton(panel, "CANCEL", {-145, -104}, {250, 88}, Skin::RED);
    // Escape thus takes the same way as a press, report included.
    input.Cancel->object().getOrAdd<Button>().answersEscape = true;
    input.Confirm = Skin::addButton(panel, "CONFIRM", {145, -104}, {250, 88});
}

}  // namespace

void InputWidgetController::onCreated() {
    widget().Title->setText(widgetData().Title);
    widget().Name->setText(widgetData().Label);
    widget().Field->edited.add<&InputWidgetController::onEdited>(*this);
    widget().Field->submitted.add<&InputWidgetController::confirm>(*this);
    widget().Field->longest = widgetData().Longest;
    widget().Field->write(widgetData().StartValue);
    // Typing then replaces the start value.
    widget().Field->selectAll();
    widget().Cancel->OnClick.add<&InputWidgetController::cancel>(*this);
    widget().Confirm->OnClick.add<&InputWidgetController::confirm>(*this);
}

std::string InputWidgetController::written() const {
    const std::string& text = widget().Field->text();
    const std::size_t first = text.find_first_not_of(' ');
    // Cuts blanks at both ends and keeps those between words. For "  Ann " first is 2 and the last
    // letter is at 4, so 4 + 1 - 2 = 3 characters remain. Blanks alone give an empty text.
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of(' ') + 1 - first);
}

void InputWidgetController::onEdited() {
    // With a refusal to show, the button stays usable so that the player can be told what is
    // wrong. Without one it is usable only while the text is valid.
    widget().Confirm->setInteractable(!widgetData().Refusal.empty() || widgetData().IsValid(written()));
}

void InputWidgetController::confirm() {
    const std::string text = written();
    // Button and text field can both get here, and the caller must not be called twice.
    if (widget().isDismissed()) return;
    // Checked again, since submitting from the field doesn't pass through the button. IsValid and
    // Confirmed are called without a look whether they are set, so callers must provide both.
    if (!widgetData().IsValid(text)) return refuse();
    report(0);
    widget().dismiss(false);
    // Comes last, when this dialog is already dismissed, as the caller may go on to present
    // something else.
    widgetData().Confirmed(text);
}

// The player may try again.
void InputWidgetController::refuse() {
    if (widgetData().Refusal.empty()) return;
    using enum WidgetDisplayOptions;
    ask(*_uiManager,
        {.Message = widgetData().Refusal, .PositiveButtonText = "CLOSE", .DisplayOptions = Additive | Animated});
}

void InputWidgetController::cancel() {
    report(1);
    widget().dismiss(false);
}

void InputWidgetController::report(int pressed) const {
    // Callers that leave ReportedAs empty, such as the email prompt, send nothing.
    if (!_analytics || widgetData().ReportedAs.empty()) return;
    // The pressed value is a position in the list of buttons: 0 for confirm, 1 for cancel.
    _analytics->postPopUpEvent({.popup_id = widgetData().ReportedAs,
                                .popup_source = "settings",
                                .trigger_id = "edit_icon",
                                .buttons = {"confirm", "cancel"},
                                .pressed = pressed});
}

void registerInputDialog(WidgetPrefabs& widgets) {
    widgets.add<InputWidgetController>(enumName(WidgetName::InputDialog), buildInput);
}

}  // namespace pyxa
