#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

constexpr std::string_view snowBoard = "machine064_pick_bonus";  // where games are reported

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
    const auto stacks = added<MoneyStacks>();
    without(stacks.Name);  // and again after the snow
    add(PickBoard{.Prizes = "MAXI:5000 SUPER:2000 MEGA:200 ULTRA:10",
                  .Alike = 3,
                  .Chances = "1 1 1 1",  // the first snowball doesn't give away which jackpot it will be
                  .Title = "FIND THREE OF A KIND",
                  .Cover = "snowball",
                  .Inside = "fish pearl diamond crown",
                  .Rows = "4 4 4",
                  .Reported = snowBoard});
    add(Jackpots{.Tiers = "MAXI 2 0.005, SUPER 5 0.005, MEGA 50 0.0025, ULTRA 150 0.00025"});
    add(IndoorSnow{.Chances = "22.5 22.5 15", .Opens = "PickBoard"});
    add(stacks);
    add(Tips{.Says = R"(
        SNOW ON ALL THREE REELS AT ONCE WINS A JACKPOT
        A BONUS ON THE LINE MAKES YOU FIVE OFFERS
    )"});
    tell("BONUS",
         "On the line it opens the till, which makes you five offers, one after the other. Take one, and its money is "
         "yours. And look out for snow: a flake on every reel wins a jackpot.");
    returns(0.9315, 0xa5a91632a203af89);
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

// Snow falls over the turning reels and hides what they bring. It stays while every reel has some, from the first one
// on: else it moves to the corners.
class IndoorSnowShow : public Show {
public:
    IndoorSnowShow(SlotGameController& game, IndoorSnowRule& rule) : Show(game, rule), _rule(rule) {
        const auto art = MachineArt::of(game.Look.Art);
        for (const auto& reel : game.BaseReels->ReelControllers) {
            const Rect place = rectIn(game.object(), *reel->View->symbolsContainer);
            const Rect corner = art.mark("flake" + std::to_string(_flakes.size() + 1)).value();
            SceneObject& flake = Skin::addObject(game.object(), "Flake", {}, {place.width, place.width});
            flake.add<Canvas>(60);
            addPicture(flake, art.name("snowball"));
            flake.add<AnimationMachine>("Show: drop 0.6 then Idle; Idle: glow 1.6 loop; Win: cheer 1.2 then Idle");
            flake.setActive(false);
            _flakes.push_back({flake, place.center(), corner.center(), corner.width / place.width});
        }
    }

    Routine begin(const Spin& spin) override {
        breakOff();
        if (const SnowFallen* fallen = _rule.in(spin)) _falling = start(fall(*fallen));
        co_return;
    }
    bool holdsBack(const Spin& spin, std::size_t reel) const override { return reel == 2 && isFull(spin, reel); }

    void land(const Spin& spin, SlotReelController& reel) override {
        const SnowFallen* fallen = _rule.in(spin);
        if (!fallen) return;
        const auto index = static_cast<std::size_t>(reel.reel().Index);
        if (!isFull(spin, index + 1)) return moveAside(index + 1);
        _flakes[index].object->setActive(true);  // also if the player has stopped the reels before it fell
        game().play("scatter_landing_" + std::to_string(index + 1));
    }

    // Now what lies beneath counts.
    Routine settle(const Spin& spin) override {
        if (!_rule.in(spin)) co_return;
        if (isFull(spin, _flakes.size())) {
            cheer();
            co_await seconds(1.5);
            moveAside(_flakes.size());
        }
        co_await _moving;
    }
    // Before the board opens, if a win has drawn the eyes away from them.
    Routine collect(const Spin& spin) override {
        if (!_rule.in(spin) || !isFull(spin, _flakes.size()) || spin.lineWin() == 0) co_return;
        cheer();
        co_await seconds(1.5);
    }
    // The board comes first, with the jackpot that it has won, and then what else that spin has begun.
    void report(ISlotGameResult& result) override {
        const std::string& reported = result.BonusGameType;
        if (!isFull(*game().rules().game().front(), _flakes.size()) || reported.starts_with(snowBoard)) return;
        const std::size_t jackpot = reported.rfind("+jackpot_");
        result.BonusGameType = std::string(snowBoard) + reported.substr(jackpot) + "+" + reported.substr(0, jackpot);
    }

    void breakOff() override {
        _falling.stop();
        _moving.kill();
        for (const Flake& flake : _flakes) {
            flake.object->setActive(false);
            flake.object->place.position = {flake.over.x, flake.over.y, 0};
            flake.object->place.scale = {1, 1, 1};
        }
    }

private:
    struct Flake {
        Ref<SceneObject> object;
        Vec2 over, corner;
        float small;  // in the corner
    };

    // So many reels, from the first one on.
    bool isFull(const Spin& spin, std::size_t reels) const {
        const SnowFallen* fallen = _rule.in(spin);
        const auto isAmong = [=](int reel) { return static_cast<std::size_t>(reel) < reels; };
        return fallen && static_cast<std::size_t>(std::ranges::count_if(fallen->Reels, isAmong)) == reels;
    }

    Routine fall(SnowFallen fallen) {
        co_await seconds(0.5);
        for (int reel : fallen.Reels) _flakes[static_cast<std::size_t>(reel)].object->setActive(true);
    }

    void moveAside(std::size_t reels) {
        constexpr float duration = 0.5F;
        Tweens& tweens = World::current().tweens();
        TweenSequence moving = tweens.sequence();
        for (const Flake& flake : std::span(_flakes).first(reels)) {
            moving.join(tweens.move(*flake.object, {flake.corner.x, flake.corner.y, 0}, duration));
            moving.join(tweens.scale(*flake.object, {flake.small, flake.small, 1}, duration));
        }
        _moving = moving.with(*this);
    }

    void cheer() {
        game().Music->playFanfare("bonus_trigger");
        for (const Flake& flake : _flakes) flake.object->get<AnimationMachine>()->trigger("Win");
    }

    const IndoorSnowRule& _rule;
    std::vector<Flake> _flakes;  // by reel
    RoutineHandle _falling;
    Tween _moving;
};

Part* IndoorSnow::make(Rules& rules) const {
    return new Shown<IndoorSnowRule, IndoorSnowShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
