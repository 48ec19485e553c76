/*
 * Queues what is to be shown and keeps each request in one list from present() until its widget
 * has gone. Additive requests are shown at once; the others wait for onUpdate(), which shows at
 * most one a frame, the first that mayCome() lets through. show() hands the request to the
 * UISubsystem and finishes its operation with the widget or an error. onWidgetDismissed() takes
 * the request out again, which frees its layer for the next. Where there are Rewards, those still
 * on their way hold back what would follow.
 */
#include "game/ui/PyxaUISubsystem.h"

#include <algorithm>

#include "app/api/IAnalyticsProvider.h"
#include "core/commands/CmdErrorCodes.h"
#include "engine/scene/World.h"
#include "game/ui/Rewards.h"
#include "game/ui/Told.h"

namespace pyxa {

using enum WidgetDisplayOptions;

void PyxaUISubsystem::construct() {
    _uiManager->OnPrepared.add<&PyxaUISubsystem::onWidgetPrepared>(*this);
    if (_navigationMoveFinishedSignal) _navigationMoveFinishedSignal->addListener<&PyxaUISubsystem::onMoved>(*this);
}

std::shared_ptr<PresentWidgetOperation> PyxaUISubsystem::present(WidgetName name, WidgetDisplayOptions displayMode,
                                                                 std::any data, std::function<void()> closeCallback) {
    const std::string asset = enumName(name);
    const auto* prefab = _prefabs->find(asset);
    // Stacked requests go before all that wait, so onUpdate() finds them first.
    const auto place = has(displayMode, Stack) ? _requests.begin() : _requests.end();
    // A name without a prefab is queued too, with no layer; its failure is reported from show()
    // like any other.
    const auto request = _requests.insert(
        place, {asset, prefab ? prefab->Layer : "", displayMode, std::move(data), std::move(closeCallback)});
    // Taken before show(), which may erase the request.
    const auto operation = request->Operation;
    if (has(displayMode, Additive)) show(request);
    return operation;
}

// One a frame, so that the game doesn't stumble when several come together.
void PyxaUISubsystem::onUpdate() {
    const auto next = std::ranges::find_if(_requests, [this](const auto& request) { return mayCome(request); });
    if (next != _requests.end()) show(next);
}

// While one fades the next of its layer comes, or the player would see past both. What they are still to get flies into
// their purse first.
bool PyxaUISubsystem::mayCome(const UIPresentRequest& request) const {
    // Done but still in the list means that it is open already.
    if (request.Operation->isDone()) return false;
    const bool mayOverlap = !_rewards || _rewards->areAllThere();
    // A stacked one waits for nobody. Any other is held back by an open one of its layer that
    // isn't additive. If that one is fading it no longer counts, unless rewards are still
    // expected: then its request has to leave the list first.
    return has(request.DisplayMode, Stack) || std::ranges::none_of(_requests, [&](const UIPresentRequest& other) {
               return other.Operation->isDone() && other.Layer == request.Layer && !has(other.DisplayMode, Additive) &&
                      !(mayOverlap && other.Operation->result()->isDismissed());
           });
}

void PyxaUISubsystem::show(Requests::iterator request) {
    // Held here because the request, and its hold on the operation, may be erased below.
    const auto operation = request->Operation;
    const bool isScreen =
        request->Layer == UIUtility::GAME_DIALOGUES_LAYER || request->Layer == UIUtility::PAYTABLES_LAYER;
    if (isScreen) Told::end(World::current());  // which would lie before it
    try {
        const auto widget = _uiManager->presentWidget(request->Name, request->DisplayMode, std::move(request->Data));
        // The result is set before the operation is finalized, so whoever sees it done finds the
        // widget. onWidgetDismissed() also knows the request by it.
        operation->setResultDataTyped(widget);
        operation->finalize();
        if (widget->object().isDoomed()) {  // it has gone as soon as it came
            onWidgetDismissed(*widget);
        } else {
            widget->OnDismissed.add<&PyxaUISubsystem::onWidgetDismissed>(*this);
        }
    } catch (const std::exception& error) {
        // Copies the name, which the request takes with it when it is erased.
        const BaseGameUIWidgetErrorArgs fault{request->Name, error.what()};
        // An unknown name is told first, then a prefab that couldn't be built; whatever else was
        // thrown counts as a failure to present.
        const bool isKnown = _prefabs->find(fault.WidgetName) != nullptr;
        const bool isBuilt = dynamic_cast<const WidgetBuildError*>(&error) == nullptr;
        // Erased before anybody hears of the error, so that it no longer stands in the way of its
        // layer. Its close callback isn't called, as nothing was open.
        _requests.erase(request);
        operation->setError(fault.Error);
        operation->finalize();
        _baseGameUIWidgetErrorSignal->dispatch(fault);
        if (!_analytics) return;
        _analytics->postErrorEvent({.ErrorType = EventErrorType::GameError,
                                    .ErrorCode = !isKnown   ? CmdErrorCodes::WIDGET_NOT_IN_MAP
                                                 : !isBuilt ? CmdErrorCodes::LOAD_ASSET_FOR_WIDGET_ERROR
                                                            : CmdErrorCodes::PRESENT_WIDGET_ERROR,
                                    .ErrorTitle = "Widget Error",
                                    .ErrorMessage = fault.Error});
    }
}

// Coins that fly to the player's purse are counted before something covers it.
void PyxaUISubsystem::onWidgetPrepared(Widget& widget) {
    // With nothing left to count untilCounted() is 0, and NotBefore is simply now.
    if (widget.CoversPurse && _rewards) widget.NotBefore = world().time().now + _rewards->untilCounted();
}

// Whoever was led elsewhere by a link or an offer sees where they are: what they had opened to look round is closed.
void PyxaUISubsystem::onMoved(const WorldNavigationMoveArgs&) {
    using enum WidgetName;
    static constexpr WidgetName lookedInto[] = {
        DialogStore,           DialogSettings, DialogInbox,        DialogWorldsNavigation,
        DialogVIPBenefits,     UpliftingDeals, BingoGame,          TargetPopup,
        DialogAvatarSelection, HouseText,      FTUEBingoInfoWidget};
    // Collected first, since a dismissal may erase requests from the list that is being walked.
    std::vector<WidgetMonitor> open;
    for (const UIPresentRequest& request : _requests) {
        const auto isIt = [&](WidgetName name) { return enumName(name) == request.Name; };
        if (request.Operation->isDone() && std::ranges::any_of(lookedInto, isIt))
            open.push_back(request.Operation->result());
    }
    for (const WidgetMonitor& widget : open) {
        // Asked only now, as closing one widget may have ended another.
        if (widget && !widget->isDismissed()) widget->dismiss();
    }
}

void PyxaUISubsystem::onWidgetDismissed(Widget& widget) {
    const auto request =
        std::ranges::find_if(_requests, [&](const auto& open) { return open.Operation->result() == &widget; });
    if (request == _requests.end()) return;
    // The callback is moved out and the request erased before the call, so that a callback which
    // presents the next dialog finds the layer free and may change the list.
    const auto closeCallback = std::move(request->CloseCallback);
    _requests.erase(request);
    if (closeCallback) closeCallback();
}

}  // namespace pyxa
