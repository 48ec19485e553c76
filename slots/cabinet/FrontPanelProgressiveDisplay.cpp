/*
 * Picks the jackpot for the current wager and refreshes its name and amount on each update. The
 * service and benefits given to initialize must outlive this object, which keeps pointers to them.
 */
#include "slots/cabinet/FrontPanelProgressiveDisplay.h"

#include "app/api/records/Progression.h"
#include "core/utility/StringUtil.h"
#include "slots/services/IProgressivesService.h"

namespace pyxa {

void FrontPanelProgressiveDisplay::initialize(std::vector<ProgressiveInfo> progressives, IProgressivesService& service,
                                              const GlobalBenefitsData& benefits) {
    _progressives = std::move(progressives);
    _service = &service;
    _benefits = &benefits;
}

void FrontPanelProgressiveDisplay::updateWager(std::int64_t wager) {
    const ProgressiveInfo* greatest = nullptr;
    for (const ProgressiveInfo& each : _progressives) {
        // With minimum wagers of 100 and 500, a bet that both include picks the 500; of equals the
        // first stays.
        if (each.includes(wager) && (!greatest || each.MinWager > greatest->MinWager)) greatest = &each;
    }
    const std::string key = greatest ? greatest->Key : "";
    // For a new key, onUpdate then subscribes afresh.
    if (std::exchange(_key, key) != key) _subscription.reset();
}

// They may be won only after a world has opened that brings them.
void FrontPanelProgressiveDisplay::onUpdate() {
    // A key comes only from what initialize was given, so _benefits is set once there is one.
    const bool isOffered = !_key.empty() && _benefits->SiteWideProgressives;
    plate->object().setActive(isOffered);
    if (!isOffered) return text->setText("");
    if (!_subscription) _subscription = _service->subscribe(_key, ProgSubscriptionPriority::Low);
    const std::int64_t* amount = _service->meters().find(_key);
    text->setText(StringUtil::getTitle(_key) + (amount ? "  " + StringUtil::getPriceFormat(*amount) : ""));
}

}  // namespace pyxa
