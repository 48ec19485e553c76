#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// It snows indoors: in paid spins a flake may fall on each reel, whatever that shows. One on every reel opens a board.
struct IndoorSnow {
    std::string_view Name = "IndoorSnow";
    std::string_view Chances;  // of each reel, in percent
    std::string_view Opens;

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// The digits of Last Pump to Plenty, and snowflakes that win jackpots.
MACHINE(Machine064, "Penguin Price Tags") {
    LIKE(Machine076);
    look({.Main = "#1a64b8",
          .Accent = "#e8fbff",
          .Buttons = "#f07a1c",
          .InfoButton = "#7a3ac8",
          .BackgroundMain = "#c0ecff",
          .FreeGameMain = "#c8b0ff",
          .Symbols = "* ink=#0c2450",
          .Music = "machine_music_snow",
          .DancesAwaited = 0});
    reels(R"(
          9 | BL:20 1:2 BL:15 2:1 BL:15 5:1 BL:17 1:2 BL:20 10:1 BL:15 1:1
          5 | BL:25 1:2 BL:25 2:1 BL:25 0:1 BL:25 1:3 BL:25 5:1 BL:25 2:2
          7 | BL:31 1:8 BL:31 2:5 BL:31 BONUS:2 BL:31 00:1 BL:31 5:1 BL:31 0:5
    )");
    add(IndoorSnow{.Chances = "22.5 22.5 15", .Opens = "PickBoard"});
    add(PickBoard{.Prizes = "MAXI:5000 SUPER:2000 MEGA:200 ULTRA:10",
                  .Alike = 3,
                  .Title = "FIND THREE OF A KIND",
                  .Cover = "snowball",
                  .Inside = "fish pearl diamond crown",
                  .Rows = "4 4 4",
                  .Reported = "machine064_pick_bonus"});
    add(Jackpots{.Tiers = "MAXI 2 0.005, SUPER 5 0.005, MEGA 50 0.0025, ULTRA 150 0.00025"});
    tell("BONUS",
         "Opens the till, which makes you five offers, one after the other. Take one, and its money is yours. And look "
         "out for snow: a flake on every reel wins a jackpot.");
    returns(0.9318, 0xa5203fe0d119d075);
}

namespace pyxa {
namespace {

struct SnowFallen : Decision {
    std::vector<int> Reels;

    void members(engine::Members& m) override { m("Reels", Reels); }
};

class IndoorSnowRule : public Deciding<SnowFallen> {
public:
    IndoorSnowRule(Rules& rules, const IndoorSnow& options) : Deciding(rules, options.Name), _opens(options.Opens) {
        for (std::string_view chance : split(options.Chances)) _chances.push_back(realNumber(chance) / 100);
        rules.Tables.record(options.Chances, options.Opens);
    }

    void join(Order& order) override {
        _board = &_rules.part(_opens);
        order.at<&IndoorSnowRule::fall>(Step::Features, *this);
    }
    std::vector<std::string> cheats() const override { return {"rnd", "everywhere"}; }
    void force(std::string_view text) override { _isEverywhere = text == "everywhere"; }
    void show(SlotGameController& game) override;

private:
    void fall(Spin& spin) {
        if (!spin.isBaseGame()) return;
        std::vector<int>& reels = decide(spin).Reels;
        for (std::size_t reel = 0; reel < _chances.size(); reel++) {
            const bool isDrawn = _rules.Randomizer.real() < _chances[reel];
            if (isDrawn || _isEverywhere) reels.push_back(static_cast<int>(reel));
        }
        if (reels.size() == _chances.size()) _board->award(spin, 1);
    }

    const std::string_view _opens;
    std::vector<double> _chances;
    Part* _board = nullptr;
    bool _isEverywhere = false;  // by testers
};

class IndoorSnowShow : public Show {
public:
    IndoorSnowShow(SlotGameController& game, IndoorSnowRule& rule) : Show(game, rule), _rule(rule) {
        const auto art = MachineArt::of(game.Look.Art);
        for (std::size_t reel = 1; reel <= game.BaseReels->ReelControllers.size(); reel++) {
            const Rect place = art.mark("flake" + std::to_string(reel)).value();
            SceneObject& flake = Skin::addObject(game.object(), "Flake", place.center(), {place.width, place.height});
            flake.add<Canvas>(60);
            addPicture(flake, art.name("part-flake"));
            flake.add<AnimationMachine>("Show: pop 0.4 then Idle; Idle: glow 1.6 loop; Win: cheer 1.2 then Idle");
            flake.setActive(false);
            _flakes.emplace_back(flake);
        }
    }

    Routine begin(const Spin&) override {
        breakOff();
        co_return;
    }
    bool holdsBack(const Spin& spin, std::size_t reel) const override {
        const SnowFallen* fallen = _rule.in(spin);
        const auto isEarlier = [=](int each) { return static_cast<std::size_t>(each) < reel; };
        return fallen && reel == 2 && std::ranges::count_if(fallen->Reels, isEarlier) == 2;
    }
    void land(const Spin& spin, SlotReelController& reel) override {
        const SnowFallen* fallen = _rule.in(spin);
        const int index = reel.reel().Index;
        if (!fallen || std::ranges::count(fallen->Reels, index) == 0) return;
        _flakes[static_cast<std::size_t>(index)]->setActive(true);
        game().play("scatter_landing_" + std::to_string(index + 1));
    }
    Routine play(const Spin& spin) override {
        const SnowFallen* fallen = _rule.in(spin);
        if (!fallen || fallen->Reels.size() < _flakes.size()) co_return;
        game().playFanfare("bonus_trigger");
        for (const auto& flake : _flakes) flake->get<AnimationMachine>()->trigger("Win");
        co_await seconds(1.5);
    }
    void breakOff() override {
        for (const auto& flake : _flakes) flake->setActive(false);
    }

private:
    const IndoorSnowRule& _rule;
    std::vector<Ref<SceneObject>> _flakes;  // by reel
};

void IndoorSnowRule::show(SlotGameController& game) {
    game.addShow<IndoorSnowShow>(*this);
}

Part* IndoorSnow::make(Rules& rules) const {
    return new IndoorSnowRule(rules, *this);
}

}  // namespace
}  // namespace pyxa
