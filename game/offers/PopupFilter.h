#pragma once
#include "core/injection/Inject.h"
#include "game/offers/Popup.h"
#include "game/ui/OfferTriggers.h"

namespace pyxa {

// Knows which popups suit a moment: they are meant for it, their time has come, and all that they promise can be had.
class PopupFilter : public Injectable {
public:
    std::vector<DynamicPopupModel*> choose(std::vector<DynamicPopupModel>& popups,
                                           const DynamicPopupTriggeringArgs& moment, std::int64_t now) const;
    bool suits(const DynamicPopupModel& popup, const DynamicPopupTriggeringArgs& moment, std::int64_t now) const;
    bool isSound(const DynamicPopupData& popup) const;  // it can be shown at all
    static bool isInTime(const DynamicPopupModel& popup, std::int64_t now) {
        return popup.StartAt < now && now <= popup.EndAt;
    }
    // Until one of them comes that has to wait now; none where there is no such.
    std::optional<std::int32_t> secondsUntilNext(const std::vector<DynamicPopupModel>& popups,
                                                 const DynamicPopupTriggeringArgs& moment, std::int64_t now) const;

private:
    bool leadsSomewhere(const DynamicPopupData& popup, const std::vector<DynamicPopupModel>& popups,
                        std::int64_t now) const;
    bool isMeantFor(const DynamicPopupTriggersData& trigger, const DynamicPopupTriggeringArgs& moment) const;

    Inject<class PlayerResources> _resources{this};
    Inject<class PopupActions> _actions{this};
    Inject<class StoreModel> _store{this};
};

}  // namespace pyxa
