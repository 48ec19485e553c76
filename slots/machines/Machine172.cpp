#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// Reels that show a wild are lit until the next spin.
struct WildLights {
    std::string_view Name = "WildLights";
    std::string_view Wilds;

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// The game of Machine159 with another look, and lights for its wilds.
MACHINE(Machine172, "Sunken Dollar Bay") {
    look({.Main = "#0a3460",
          .Accent = "#ffe88a",
          .Buttons = "#e0405c",
          .InfoButton = "#1c90a8",
          .BackgroundMain = "#ffb83a",
          .Symbols = "* ink=#06233f metal=pearl gloss=.22; SEVEN3 red7; SEVEN2 violet7; SEVEN1 blue7; BAR2 bottle2; "
                     "BAR1 bottle1",
          .Music = "machine_music_sea"});
    LIKE(Machine159);
    add(WildLights{.Wilds = "WILD2X WILD5X"});
}

namespace pyxa {
namespace {

class WildLightsRule : public Part {
public:
    WildLightsRule(Rules& rules, const WildLights& options)
        : Part(rules, options.Name), _wilds(rules.Tables.symbols(options.Wilds)) {}

    bool isLit(const SpunReel& reel) const {
        return std::ranges::any_of(_wilds, [&](Symbol wild) { return reel.shows(wild); });
    }

    void join(Order&) override {}
    void show(SlotGameController& game) override;

private:
    const std::vector<Symbol> _wilds;
};

class WildLightsShow : public Show {
public:
    WildLightsShow(SlotGameController& game, const WildLightsRule& rule)
        : Show(game, rule), _rule(rule), _lights(addReelLights(game.object(), *game.BaseReels, game.Look.Accent)) {}

    Routine begin(const Spin&) override {
        breakOff();
        co_return;
    }
    Routine settle(const Spin& spin) override {
        for (std::size_t reel = 0; reel < _lights.size(); reel++)
            _lights[reel]->setActive(_rule.isLit(spin.Reels[reel]));
        co_return;
    }
    void breakOff() override {
        for (const auto& light : _lights) light->setActive(false);
    }

private:
    const WildLightsRule& _rule;
    const std::vector<Ref<SceneObject>> _lights;
};

void WildLightsRule::show(SlotGameController& game) {
    game.addShow<WildLightsShow>(*this);
}

Part* WildLights::make(Rules& rules) const {
    return new WildLightsRule(rules, *this);
}

}  // namespace
}  // namespace pyxa
