#include "game/lobby/JackpotPlate.h"

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"

namespace pyxa {

JackpotPlate::JackpotPlate(Label& amount, IScalingProgressiveService& service, const JackpotsRule::Tier& jackpot,
                           const ISlotServiceCommon& player)
    : _amount(amount), _service(service), _jackpot{jackpot.Key, jackpot.Factor, jackpot.From}, _player(player) {}

void JackpotPlate::onEnable() {
    _meter = std::make_unique<ProgressiveJackpotController>(&_service, nullptr);
    _meter->JackpotUpdated.add<&JackpotPlate::onUpdated>(*this);
    _meter->subscribe({_jackpot});
    takeBet();
}

// A new world may raise it while the player passes by.
void JackpotPlate::onUpdate() {
    if (_bet != _player.nextWager()) takeBet();
}

void JackpotPlate::takeBet() {
    _bet = _player.nextWager();
    _meter->setCurrentBet(_bet);
    onUpdated(_jackpot.Key, _meter->getJackpotValue(_jackpot.Key));
}

void JackpotPlate::onUpdated(const std::string&, std::int64_t coins) {
    _amount->setText(StringUtil::getPriceFormat(coins));
}

const JackpotsRule::Tier* greatestJackpot(const Rules& rules) {
    const JackpotsRule::Tier* greatest = nullptr;
    for (const auto& part : rules.parts()) {
        const auto* jackpots = dynamic_cast<const JackpotsRule*>(part.get());
        if (!jackpots) continue;
        for (const auto& tier : jackpots->tiers()) {
            if (tier.Share > 0 && (!greatest || tier.Factor > greatest->Factor)) greatest = &tier;
        }
    }
    return greatest;
}

void addJackpotPlate(SceneObject& machine, Vec2 at, const Rules& rules, IScalingProgressiveService& service,
                     const ISlotServiceCommon& player) {
    const auto* greatest = greatestJackpot(rules);
    if (!greatest) return;
    constexpr Vec2 size{194, 36};
    SceneObject& plate = Skin::addImage(machine, "meter", at, size, {{"main", "#4a1c9a"}}).object();
    plate.name = "Jackpot";
    TextStyle title = Skin::plain(12.5F);
    title.align = TextStyle::Align::Left;
    Skin::addText(plate, titleOfJackpot(greatest->Name), {-50, 0}, {70, 18}, title);
    TextStyle amount = Skin::golden(19);
    amount.align = TextStyle::Align::Right;
    Label& text = Skin::addText(plate, "", {24, 1}, {124, 26}, amount);
    text.shrinksTo = 10;
    plate.add<JackpotPlate>(text, service, *greatest, player);
}

}  // namespace pyxa
