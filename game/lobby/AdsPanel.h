#pragma once
#include <functional>

#include "app/api/records/Lobby.h"
#include "app/session/ShellSignals.h"
#include "core/injection/Inject.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Button;
}

namespace pyxa {

enum class StoreOffer : std::int32_t;

// A board between the machines of a world. It tells what the house has for the player, one thing after the other, and
// leads there.
class AdsPanel : public Component, public Injectable {
public:
    void play(const PanelDynamicConfigData& panel);
    void onEnable() override { start(rotate()); }  // also when the player is back from a machine
    void press(Button&);                           // leads to what it shows at this moment

    // Testers see also what isn't due, until the board turns to the next.
    std::vector<std::string> titles() const;
    void show(std::string_view title);

private:
    struct Ad {
        std::function<bool()> isDue;
        std::function<void()> open;
        float duration = 5;  // seconds
        std::string title;
        Ref<SceneObject> face;
    };

    SceneObject& add(Ad ad, std::string_view text);
    void addNotice(Ad ad, std::string_view symbol, std::string_view color, std::string_view text);
    void addSale(StoreOffer offer, const char* origin, std::string_view symbol, std::string_view text);
    void addPoster(const BannerData& banner);
    Routine rotate();
    void show(std::size_t ad);

    Inject<class InboxModel> _inbox{this};
    Inject<class Navigation> _navigation{this};
    Inject<class Painter> _painter{this};
    Inject<class StoreModel> _store{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class WorldMapSubSystem> _worldMap{this};
    Inject<ShowStoreSignal> _showStoreSignal{this};
    Inject<class IAdsSubsystem> _films{this, InjectionObligationType::Optional};
    Inject<class OutsideAccount> _account{this, InjectionObligationType::Optional};

    std::vector<Ad> _ads;
};

}  // namespace pyxa
