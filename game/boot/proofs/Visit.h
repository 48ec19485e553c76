#pragma once
#include <algorithm>
#include <array>

#include "app/session/ResourceParametersModel.h"
#include "engine/ui/Button.h"
#include "game/boot/Game.h"
#include "game/offers/DynamicPopupSubsystem.h"
#include "game/progress/FirstSteps.h"

namespace pyxa {

constexpr double patience = 1800;  // seconds of the game after which a player waits for ever

// Who comes: newcomers are led through the game, others know it and are told nothing unasked.
struct Visit {
    bool isNewcomer = false;
    bool seesOffers = false;  // and the question for stars: they come by themselves, at other moments on each computer
    std::string link = {};    // that they came by
};

// Whether the pointer reaches it; otherwise something lies above.
inline bool isOnTop(const SceneObject& object, Run& run) {
    const SceneObject* seen = run.stage.at(run.stage.toScreen(object));
    while (seen && seen != &object) seen = seen->parent();
    return seen != nullptr;
}

// What can be pressed there.
inline std::vector<Button*> buttonsIn(const SceneObject& place, Run& run) {
    std::vector<Button*> found = place.getAllBelow<Button>();
    std::erase_if(found, [&](const Button* button) {
        return !button->isActive() || !button->interactable || !isOnTop(button->object(), run);
    });
    return found;
}

// Keeps whatever would interrupt the player.
class Hush {
public:
    Hush(const Game& game, const Visit& visit) : _offers(game.get<DynamicPopupSubsystem>()) {
        if (!visit.isNewcomer) game.get<FirstSteps>().hush();
        if (!visit.seesOffers) _offers.Configured.add<&Hush::keepOffers>(*this);
        game.get<ResourceParametersModel>().mergeParameters(
            {{"custom_rate_me.enabled", visit.seesOffers ? "true" : "false"}});
    }
    Hush(const Hush&) = delete;

private:
    void keepOffers() {
        constexpr std::array asked{"out_of_coins", "cashier_open", "out_of_bingo_balls", "offer_button"};
        for (DynamicPopupModel& popup : _offers.popUps()) {
            std::erase_if(popup.Triggers, [&](const auto& trigger) { return !std::ranges::count(asked, trigger.ID); });
        }
    }

    DynamicPopupSubsystem& _offers;
};

}  // namespace pyxa
