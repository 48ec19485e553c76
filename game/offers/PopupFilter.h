#pragma once
#include "core/injection/Inject.h"
#include "game/offers/Popup.h"
#include "game/ui/OfferTriggers.h"

namespace Kelvra::Pyxa {

class IPlayerResources;
class PopupActions;
class StoreModel;

// Knows which popups suit a moment: they are meant for it, their time has come, and all that they promise can be had.
class PopupFilter : public Injectable {
public:
    std::vector<DPModel*> choose(std::vector<DPModel>& popups, const DPTriggeringArgs& moment, std::int64_t now) const;
    bool suits(const DPModel& popup, const DPTriggeringArgs& moment, std::int64_t now) const;
    bool isSound(const DPData& popup) const;  // it can be shown at all
    static bool isInTime(const DPModel& popup, std::int64_t now) { return popup.StartAt < now && now <= popup.EndAt; }

private:
    bool isMeantFor(const DPTriggersData& trigger, const DPTriggeringArgs& moment) const;

    Inject<IPlayerResources> _resources{this};
    Inject<PopupActions> _actions{this};
    Inject<StoreModel> _store{this};
};

}  // namespace Kelvra::Pyxa
