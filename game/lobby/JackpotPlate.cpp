/*
 * Finds the greatest growing jackpot in a machine's rules and puts up a plate with what it would
 * pay at the player's next bet. While enabled, the plate holds a controller subscribed to that
 * jackpot's meters, and it adds the amount up anew when a meter reports a change or the bet
 * becomes another.
 */
#include "game/lobby/JackpotPlate.h"

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"

namespace pyxa {

JackpotPlate::JackpotPlate(Label& amount, ScalingProgressivesSubsystem& service, GreatestJackpot jackpot,
                           const ISlotServiceCommon& player, std::int64_t leastBet)
    : _amount(amount), _service(service), _jackpot(std::move(jackpot)), _player(player), _leastBet(leastBet) {}

void JackpotPlate::onEnable() {
    _meters = std::make_unique<ProgressiveJackpotController>(&_service, nullptr);
    _meters->JackpotUpdated.add<&JackpotPlate::onUpdated>(*this);
    _meters->subscribe(_jackpot.Meters);
    takeBet();
}

// A new world may raise it while the player passes by.
void JackpotPlate::onUpdate() {
    if (_bet != nextBet()) takeBet();
}

// In some worlds more is bet than the player has chosen.
std::int64_t JackpotPlate::nextBet() const {
    return std::max(_player.nextWager(), _leastBet);
}

void JackpotPlate::takeBet() {
    _bet = nextBet();
    // The controller gets the bet before show() asks it for the meters' contributions.
    _meters->setCurrentBet(_bet);
    show();
}

// As the machine's own meter does.
void JackpotPlate::show() {
    // The fixed part is reckoned for no less than the tier's From: with From 500 and a bet of 200,
    // the factor is applied to 500. What the meters have gathered comes on top.
    std::int64_t coins = inCoins(_jackpot.Tier.Factor, std::max(_bet, _jackpot.Tier.From));
    for (const ProgressiveJackpotData& meter : _jackpot.Meters) coins += _meters->getContribution(meter.Key);
    _amount->setText(StringUtil::getPriceFormat(coins));
}

std::optional<GreatestJackpot> greatestJackpot(const Rules& rules) {
    std::optional<GreatestJackpot> greatest;
    for (const auto& part : rules.parts()) {
        const auto* jackpots = dynamic_cast<const JackpotsRule*>(part.get());
        if (!jackpots) continue;
        for (const auto& tier : jackpots->tiers()) {
            // Tiers that no meter feeds are passed over. Of equal factors the first stays: 100,
            // 500, 500 gives the second tier.
            if (tier.Pays.empty() || (greatest && tier.Factor <= greatest->Tier.Factor)) continue;
            greatest = {tier, {}};
            for (const std::size_t place : tier.Pays) {
                // Pays holds places in the same rule's list of tiers, so {0, 2} gathers the meters
                // of its first and third.
                const auto& meter = jackpots->tiers()[place];
                greatest->Meters.push_back({meter.Key, meter.Factor, meter.From});
            }
        }
    }
    return greatest;
}

// The plate keeps references to the service and the player, so both must outlive it.
void addJackpotPlate(SceneObject& machine, Vec2 at, const Rules& rules, ScalingProgressivesSubsystem& service,
                     const ISlotServiceCommon& player, std::int64_t leastBet) {
    const auto greatest = greatestJackpot(rules);
    if (!greatest) return;
    constexpr Vec2 size{194, 36};
    SceneObject& plate = Skin::addImage(machine, "meter", at, size, {{"main", "#4a1c9a"}}).object();
    plate.name = "Jackpot";
    Skin::addText(plate, titleOfJackpot(greatest->Tier.Name), {-50, 0}, {70, 18},
                  Skin::plain(12.5F, 0xffffff, TextStyle::Align::Left));
    Label& text = Skin::addText(plate, "", {24, 1}, {124, 26}, Skin::golden(19, TextStyle::Align::Right));
    text.shrinksTo = 10;
    plate.add<JackpotPlate>(text, service, *greatest, player, leastBet);
}

}  // namespace pyxa
