/*
 * Builds the alert and the dialog for a lost connection, and handles what the player does with
 * them. The build functions lay out the panel and store references to its parts in the widget; the
 * controller's onCreated() then fills these from widgetData() and connects the presses. Presses on
 * an alert end in answer(), while the other dialog closes through retry(), whether the player or
 * the restored connection sets it off.
 */
#include "game/ui/SystemDialogs.h"

#include "core/presentation/UIUtility.h"
#include "core/ui/Skin.h"
#include "engine/ui/Pictures.h"
#include "game/ui/WidgetName.h"

namespace pyxa {
namespace {

// Places are measured from the panel's middle: at x = -145 and 145, buttons 250 wide reach from 20
// to 270 on either side, which leaves a gap of 40.
constexpr Vec2 buttonSize{250, 88};
constexpr Vec2 symbolSize{180, 180};

Label& addMessage(SceneObject& panel, std::string_view text) {
    TextStyle style = Skin::plain(31);
    style.width = 430;
    return Skin::addText(panel, text, {94, 28}, {430, 190}, style);
}

PicturePtr drawSymbol(const std::string& role) {
    return drawPicture("symbol", symbolSize, {{"role", role}, {"main", "#f0a010"}});
}

Image& imageOf(const ButtonWidget& button) {
    return *button.object().get<Image>();
}

Image& addSymbol(SceneObject& panel, PicturePtr picture) {
    SceneObject& symbol = Skin::addObject(panel, "Symbol", {-234, 28}, symbolSize);
    symbol.add<ClipPlayer>("move: float 3 loop").startingClip = "move";
    return symbol.add<Image>(std::move(picture));
}

// All around the panel.
ButtonWidget& addShroudButton(SceneObject& dialog, const SceneObject& panel) {
    // It takes over the panel's index among the siblings, so it comes before the panel and doesn't
    // cover it.
    ButtonWidget& shroud = Skin::addTapArea(dialog);
    shroud.object().setSiblingIndex(panel.siblingIndex());
    return shroud;
}

void buildAlert(SceneObject& dialog) {
    auto& alert = dialog.add<AlertWidget>();
    SceneObject& panel = Skin::addPanel(alert, "PYXA SLOTS", {740, 420});
    // Fetched before addMessage() adds another label to the panel, so that the search meets the
    // title.
    alert.TitleText = panel.getBelow<Label>(true);
    alert.ShroudButton = addShroudButton(dialog, panel);
    alert.MessageText = addMessage(panel, "");
    alert.Symbol = addSymbol(panel, nullptr);
    alert.NegativeButton = Skin::addButton(panel, "", {-145, -124}, buttonSize, Skin::RED);
    alert.PositiveButton = Skin::addButton(panel, "", {145, -124}, buttonSize);
}

void buildNoConnection(SceneObject& dialog) {
    auto& message = dialog.add<NoConnectionWidget>();
    SceneObject& panel = Skin::addPanel(message, "NO CONNECTION", {740, 420}, "#205a9c");
    message.ShroudButton = addShroudButton(dialog, panel);
    addMessage(panel, "The casino can't be reached. Your coins are safe; the game goes on as soon as it is back.");
    addSymbol(panel, drawSymbol("bolt"));
    message.ReconnectButton = Skin::addButton(panel, "TRY AGAIN", {0, -124}, {290, 88});
}

}  // namespace

void AlertWidgetController::onCreated() {
    const ShowAlertArgs& alert = widgetData();
    // An empty title leaves the panel's own, PYXA SLOTS.
    if (!alert.Title.empty()) widget().TitleText->setText(alert.Title);
    widget().MessageText->setText(alert.Message);
    widget().Symbol->setPicture(drawSymbol(alert.Symbol));
    widget().PositiveButton->setTitle(alert.PositiveButtonText);
    widget().NegativeButton->setTitle(alert.NegativeButtonText);
    // A grave alert shows the red on the button that accepts; places and handlers stay as they
    // are.
    if (alert.IsGrave) std::swap(imageOf(*widget().PositiveButton).picture, imageOf(*widget().NegativeButton).picture);
    widget().PositiveButton->OnClick.add<&AlertWidgetController::accept>(*this);
    widget().NegativeButton->OnClick.add<&AlertWidgetController::refuse>(*this);
    widget().ShroudButton->OnClick.add<&AlertWidgetController::onShroudClicked>(*this);
    // Escape goes to the button that silence() answers for. With Positive, that button alone
    // remains and moves to the middle; with PositiveNegative both stay; with any other type only
    // the negative one remains, in the middle.
    const bool isPositive = alert.Type == AlertDialogType::Positive;
    (isPositive ? widget().PositiveButton : widget().NegativeButton)->object().get<Button>()->answersEscape = true;
    if (alert.Type == AlertDialogType::PositiveNegative) return;
    (isPositive ? widget().NegativeButton : widget().PositiveButton)->showOrHide(false);
    (isPositive ? widget().PositiveButton : widget().NegativeButton)->object().place.position.x = 0;
}

void AlertWidgetController::onShroudClicked() {
    // A press beside the panel counts as silence(), so a question with two buttons is refused by
    // it, not accepted.
    if (!widgetData().IgnoreOutsideClick && !widget().isTooNewToClose()) answer(silence());
}

AlertActionType AlertWidgetController::silence() const {
    return widgetData().Type == AlertDialogType::Positive ? AlertActionType::Positive : AlertActionType::Negative;
}

void NoConnectionWidgetController::onCreated() {
    // The restored connection goes straight to retry(), so the dialog closes then even if manual
    // retries are not allowed.
    _connectionRestoredSignal->addListener<&NoConnectionWidgetController::retry>(*this);
    widget().ReconnectButton->OnClick.add<&NoConnectionWidgetController::onReconnectClicked>(*this);
    widget().ShroudButton->OnClick.add<&NoConnectionWidgetController::onShroudClicked>(*this);
    widget().ReconnectButton->showOrHide(widgetData().ManualRetryAllowed);
    _machine = _guards->holdAutoSpin();
}

void NoConnectionWidgetController::onReconnectClicked() {
    // Without OnManualRetry a press does nothing, and the dialog stays until the connection is
    // restored.
    if (widgetData().OnManualRetry) retry();
}

void NoConnectionWidgetController::onShroudClicked() {
    if (widgetData().ManualRetryAllowed && !widget().isTooNewToClose()) onReconnectClicked();
}

void NoConnectionWidgetController::retry() {
    // A press and the signal may both come before the dialog has gone; the second ends here, so
    // that OnManualRetry is not called twice.
    if (widget().isDismissed()) return;
    widget().dismiss();
    if (widgetData().OnManualRetry) widgetData().OnManualRetry();
}

void registerSystemDialogs(WidgetPrefabs& widgets) {
    widgets.add<AlertWidgetController>(enumName(WidgetName::DialogAlert), buildAlert, UIUtility::SYSTEM_DIALOGS_LAYER);
    widgets.add<NoConnectionWidgetController>(enumName(WidgetName::DialogNoConnection), buildNoConnection,
                                              UIUtility::SYSTEM_DIALOGS_LAYER);
}

}  // namespace pyxa
