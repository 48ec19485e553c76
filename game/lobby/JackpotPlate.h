#pragma once
#include "engine/ui/Label.h"
#include "slots/engine/parts/JackpotsRule.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/ProgressiveJackpotController.h"

namespace pyxa {

// The greatest of a machine's jackpots that grow.
struct GreatestJackpot {
    JackpotsRule::Tier Tier;
    std::vector<ProgressiveJackpotData> Meters;  // that gather for it: its own, or those that it consists of
};

// What a machine's greatest jackpot has grown to, for whoever passes by.
class JackpotPlate : public Component {
public:
    JackpotPlate(Label& amount, ScalingProgressivesSubsystem& service, GreatestJackpot jackpot,
                 const ISlotServiceCommon& player, std::int64_t leastBet);

    void onEnable() override;
    void onUpdate() override;
    void onDisable() override { _meters.reset(); }  // the server is asked only for what is in sight

private:
    std::int64_t nextBet() const;
    void takeBet();
    void onUpdated(const std::string&, std::int64_t) { show(); }
    void show();

    const Ref<Label> _amount;
    ScalingProgressivesSubsystem& _service;
    const GreatestJackpot _jackpot;
    const ISlotServiceCommon& _player;  // whose bet it is for
    const std::int64_t _leastBet;       // in the machine's world
    std::unique_ptr<ProgressiveJackpotController> _meters;
    std::int64_t _bet = 0;
};

// None, if none of the machine's jackpots grows.
std::optional<GreatestJackpot> greatestJackpot(const Rules& rules);

// Puts the plate of the machine's greatest jackpot there, if it has one that grows.
void addJackpotPlate(SceneObject& machine, Vec2 at, const Rules& rules, ScalingProgressivesSubsystem& service,
                     const ISlotServiceCommon& player, std::int64_t leastBet);

}  // namespace pyxa
