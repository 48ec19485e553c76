/*
 * Puts complete slot machines into another one: a toy in the middle of a reel plays the machine
 * with that reel's number and adds its win to the spin. SmallMachinesRule owns separate Rules for
 * each of them, plays them while the spin is worked out and notes stops and wins in SmallGames.
 * SmallMachinesShow acts out these notes later and decides nothing, so the money is settled before
 * the view moves. Rule, notes and show share one numbering, the order of the titles, which is also
 * that of the reels.
 */
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "slots/cabinet/CabinetParts.h"
#include "slots/engine/dress/OverheadPlace.h"
#include "slots/engine/dress/RisingSound.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/kit/ReelsKit.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/Trigger.h"
#include "slots/machines/Titles.h"

namespace pyxa {
namespace {

// Small machines above the reels. Each reel that stops on a toy lets the small machine of its number play a whole game
// at the same bet.
struct SmallMachines {
    std::string_view Name = "SmallMachines";
    std::string_view When;  // see Trigger
    // From the left reel to the right. There may not be more titles than reels, since the place in
    // this list also picks the reel.
    std::string_view Titles;

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// One line over a box of toys, with three small machines in its lid.
MACHINE(Machine013, "Three in a Toybox") {
    look({.Main = "#1c4a8a",
          .Accent = "#ffe27a",
          .Buttons = "#d8342c",
          .InfoButton = "#2a9a5a",
          .Paper = "#fff2d8",
          .BackgroundMain = "#ffd070",
          .Symbols = "TOY toy; WILD wild color=#d8342c; TOP top; BALL ball; BLOCK block; SEVEN color=#d8342c; BAR3 "
                     "color=#1c4a8a; BAR2 color=#1c4a8a; BAR1 color=#1c4a8a",
          .Music = "machine_music_carnival",
          .Tunes = "15 25"});
    oldTimer();
    symbols("WILD TOY* SEVEN TOP BALL BLOCK BAR3 BAR2 BAR1 BLANK");
    reels(R"(
         11 | BLANK:35? / BAR1:277+ WILD:50 BAR2:160 TOP:90 BAR1:277+ TOY:150 BAR3:150 BALL:130 SEVEN:70 BLOCK:140
              BALL:110
         11 | BLANK:35? / BAR2:180 WILD:44 BLOCK:150 SEVEN:60 BAR3:160 TOY:150 BALL:130 BAR1:281+ TOP:80 BAR2:170
              BAR1:253+
         11 | BLANK:35? / BLOCK:140 WILD:40 BAR3:170 BALL:110 BAR1:277+ TOY:150 BAR2:200 TOP:70 BAR1:277+ SEVEN:50
              BALL:100
    )");
    lines(1, R"(
        WILD     1000  all  WILD
        SEVEN    250   all  SEVEN WILD
        TOP      100   all  TOP WILD
        BALL     50   all  BALL WILD
        BLOCK    40   all  BLOCK WILD
        BAR3     30   all  BAR3 WILD
        BAR2     18    all  BAR2 WILD
        BAR1     6.5   all  BAR1 WILD
        ANY BAR  3.3  all  BAR3 BAR2 BAR1 WILD
    )");
    add(SmallMachines{.When = "any>=1 TOY on line", .Titles = "Machine083 Machine068 Machine012"});
    // On each reel stop 11 is the toy and stop 0 a blank, so 11 0 0 winds up the first small
    // machine alone.
    presets("TOY: 11 0 0, 3 TOYS: 11 11 11, SEVEN: 17 7 19 super_win");
    tell("WILD", "Stands for any symbol on the line but toys.");
    tell("TOY",
         "On the line it winds up the small machine of its reel in the lid, which plays a whole game for you at your "
         "bet. Three toys wind up all of them.");
    returns(0.9291, 0xb62b69ea01429cf2);
}

namespace pyxa {
namespace {

// The games that small machines have played, as far as they are shown.
struct SmallGames : Decision {
    // One turn of a small machine. A game has several when it wins free spins or respins.
    struct SmallSpin {
        std::vector<ReelStop> stops;  // of the reels that turn
        std::vector<WinData> wins;
        std::int64_t win = 0;
    };
    // A machine whose reel shows no toy has no entry. The map is sorted, so the games are shown
    // from left to right.
    std::map<std::size_t, std::vector<SmallSpin>> Played;  // by the number of the machine

    void members(engine::Members& m) override {
        // Passes on just how many machines have played, in a local copy; the stops and wins aren't
        // listed.
        std::int64_t count = std::ssize(Played);
        m("Played", count);
    }
};

class SmallMachinesRule : public Deciding<SmallGames> {
public:
    SmallMachinesRule(Rules& rules, const SmallMachines& options)
        : Deciding(rules, options.Name), When(rules, options.When) {
        for (std::string_view title : split(options.Titles)) {
            const MachineEntry* machine = findTitle(title);
            // A mistyped title fails when the machine is set up, not in the first game with a toy.
            if (!machine) throw std::invalid_argument("There is no machine '" + std::string(title) + "'");
            Machines.push_back(std::make_unique<Rules>(*machine));
            Machines.back()->IsSimulation = true;  // nobody is asked anything there
            // What this machine returns depends on the tables of the small ones, so their
            // checksums are recorded with its own.
            rules.Tables.record(std::to_string(Machines.back()->Tables.checksum()));
        }
    }

    const Trigger When;
    std::vector<std::unique_ptr<Rules>> Machines;

    void join(Order& order) override { order.at<&SmallMachinesRule::windUp>(Step::Features, *this); }
    std::string_view bonusGame() const override { return "small_machines"; }
    // What the small machines show when they are wound up next.
    std::vector<std::string> cheats() const override {
        std::vector<std::string> all;
        for (const auto& machine : Machines) {
            for (const std::string& preset : machine->presets()) all.push_back(nameOf(*machine, preset));
        }
        return all;
    }
    void force(std::string_view text) override {
        for (const auto& machine : Machines) {
            for (const std::string& preset : machine->presets()) {
                // Compares with the same text that cheats() lists, so both have to go through
                // nameOf(). The preset is forced on the small machine and shows only when a toy
                // lets it play.
                if (nameOf(*machine, preset) == text) return machine->force(preset);
            }
        }
        throw std::invalid_argument("No small machine has that");
    }

private:
    static std::string nameOf(const Rules& machine, const std::string& preset) {
        return std::string(machine.entry().Title) + ", " + preset;
    }
    void windUp(Spin& spin) {
        for (std::size_t i = 0; i < Machines.size(); i++) {
            // Looks at the middle row, where the line runs. decide() is called only for a reel
            // with a toy, so a spin without one leaves no games behind for the show.
            if (spin.Reels[i].symbols()[1]->is(When.symbols().front()))
                play(*Machines[i], decide(spin).Played[i], spin);
        }
    }
    void play(Rules& machine, std::vector<SmallGames::SmallSpin>& played, Spin& spin) {
        // The seed comes from the great machine's random numbers, so the same sequence there leads
        // to the same small games.
        machine.Randomizer = engine::Random(_rules.Randomizer.next());
        std::int64_t won = 0;
        // Gives the first spin and all that it wins, each played at the full bet of the great
        // machine.
        for (const auto& small : machine.play(spin.Bet)) {
            SmallGames::SmallSpin& shown = played.emplace_back();
            shown.win = small->totalWin();
            won += shown.win;
            for (const SpunReel& reel : small->Reels) {
                // A held reel is left out, so the show doesn't turn it. In the respins of
                // Machine012 that is the reel with the bell.
                if (!reel.IsHeld) shown.stops.push_back({reel.reel().Index, reel.stop()});
            }
            for (const Combo& combo : small->reelsCombos()) {
                if (combo.Factor > 0) shown.wins.push_back(WinData::of(combo));
            }
        }
        // The whole game is paid as one amount under the small machine's title. A game without a
        // win pays nothing but stays in the notes and is still shown.
        if (won > 0) spin.pay(machine.entry().Title, 0, won);
    }
};

// --- The show ------------------------------------------------------------------------------------------------------

class SmallMachinesShow : public Show {
public:
    SmallMachinesShow(SlotGameController& game, SmallMachinesRule& rule) : Show(game, rule), _rule(rule) {
        SceneObject& place = Skin::addObject(game.object(), "BonusGame", {0, 900}, {});
        _place = place.add<OverheadPlace>();
        addSky(place, game.Look);
        // Added in the rule's order, so that a number in Played finds the same machine in
        // _machines.
        for (const auto& machine : rule.Machines) add(place, *machine);
        place.setActive(false);
        game.OnSceneHurried.add<&SmallMachinesShow::hurry>(*this);
    }

    Routine play(const Spin& spin) override {
        const SmallGames* games = _rule.in(spin);
        if (!games) co_return;
        // A press from before this feature doesn't count; one during it lasts to the end.
        _isHurried = false;
        const RoutineHandle trigger = start(game().showTrigger(_rule.When.in(spin), "bonus_trigger"));
        // A press ends the waiting, not only the end of the trigger's show.
        co_await until([&] { return _isHurried || !trigger.isRunning(); });
        co_await game().clearWins();
        game().Music->begin("bonus_music");
        for (const SmallMachine& machine : _machines) {  // what they have won the last time
            machine.light->setActive(false);
            machine.more->setText("");
        }
        co_await _place->lookUp(travel());
        for (const auto& [machine, spins] : games->Played) co_await play(_machines[machine], spins);
        if (!_isHurried) co_await seconds(0.5);
        co_await _place->lookDown(travel());
        game().Music->end();
    }

private:
    // The parts of one small machine that the show has to reach after add() has built it.
    struct SmallMachine {
        Ref<SlotReelsGroupController> reels;
        Ref<WinControllerDefault> wins;
        Ref<SceneObject> light;  // while it plays
        Ref<Label> more;         // the spins that it has won
    };

    // It comes in every sixth game, and mostly for nothing: whoever presses needn't wait for the view.
    float travel() const { return _isHurried ? 0.6F : 1.5F; }

    // Both are taken by value, so the routine keeps its own copies while it is suspended.
    Routine play(SmallMachine machine, std::vector<SmallGames::SmallSpin> spins) {
        co_await windUp(*machine.light);
        std::int64_t won = 0;
        for (std::size_t i = 0; i < spins.size(); i++) {
            const SmallGames::SmallSpin& spin = spins[i];
            // The first spin is the one that the toy paid for; the others were won by it. With 5
            // respins there are 6 spins: the label counts up to 5, then shows 4 LEFT as the next
            // one starts and 0 LEFT at the last.
            if (i == 1) co_await countUp(*machine.more, spins.size() - 1);
            if (i > 0) tellLeft(*machine.more, spins.size() - 1 - i);
            AudioHandler turning = game().play("drum_spin");
            const OperationPtr spun = machine.reels->spin(spin.stops);
            // A press only reaches reels that are turning, so those started after it are stopped
            // here.
            if (_isHurried) machine.reels->forceStop();
            co_await spun;
            turning.fadeOut(0.25F, ActionType::Kill);
            if (spin.win > 0) {
                game().Music->playTune(static_cast<double>(spin.win) / static_cast<double>(game().bet()));
                game().count(spin.win);
                // Also adds to the total, which the label needs after the last spin. The next spin
                // writes its count of spins left over it.
                machine.more->setText("WON " + StringUtil::getPriceFormat(won += spin.win));
                co_await machine.wins->playWinLines(spin.wins);
            }
            // Someone in a hurry still gets time to see a win.
            if (!_isHurried || spin.win > 0) co_await seconds(0.4);
            co_await machine.wins->reset();
        }
        machine.light->setActive(false);
        machine.more->setText(won > 0 ? "WON " + StringUtil::getPriceFormat(won) : "");  // until all have played
    }
    Routine windUp(Ref<SceneObject> light) {
        // The light flickers seven times, on at even turns, for 0.84 seconds in all. It ends lit,
        // whether or not a press cuts this short.
        for (int turn = 0; turn < 7 && !_isHurried; turn++) {
            light->setActive(turn % 2 == 0);
            game().play("wheel_tick");
            co_await seconds(0.12);
        }
        light->setActive(true);
        if (!_isHurried) co_await seconds(0.3);
    }
    Routine countUp(Ref<Label> more, std::size_t won) {
        for (std::size_t spins = 1; spins <= won; spins++) {
            tellLeft(*more, spins);
            // The step starts at 0 and grows with the count, so the sound rises with each spin.
            playRising(game(), "meter_step", static_cast<int>(spins) - 1);
            co_await seconds(0.3);
        }
        co_await seconds(0.5);
    }
    // Every fourth game winds one up: whoever is in a hurry stops its drums as they stop the great ones. From up here
    // SPIN can't be seen, so a press before counts for all of them.
    void hurry() {
        // Stays set after the reels have stopped: it shortens the way back, too, and stops the
        // machines still to come.
        _isHurried = true;
        for (const SmallMachine& machine : _machines) machine.reels->forceStop();
    }
    // There are five stopping sounds; a reel with index 5 starts again at the first.
    void stop(SlotReelController& reel) { game().play("drum_stop_" + std::to_string(reel.reel().Index % 5 + 1)); }
    static void tellLeft(Label& more, std::size_t spins) {
        more.setText(StringUtil::getCount(static_cast<std::int64_t>(spins), "SPINS") + " LEFT");
    }

    // Side by side, each with its name.
    void add(SceneObject& place, const Rules& machine) {
        constexpr Vec2 size{520, 430};
        // Counts the machines added so far, so it must come before push_back(). Three of them
        // stand at -596, 0 and 596; with cabinets 576 wide that leaves a gap of 20. Another number
        // of machines would not be centred.
        const float x = (static_cast<float>(_machines.size()) - 1) * 596;
        const SlotThinConfigAsset look = SlotThinConfigAsset::of(machine);
        SceneObject& object = Skin::addObject(place, std::string(machine.entry().Name), {x, -20}, size);
        Skin::addImage(object, "cabinet", {}, size + Vec2{56, 66}, {{"main", look.Main}, {"light", look.Accent}});
        Skin::addText(object, machine.entry().Title, {0, 284}, {560, 60}, Skin::golden(44)).shrinksTo = 16;
        ReelsLook reelsLook{.symbols = look.Symbols, .area = size};
        reelsLook.paper = look.Paper;
        reelsLook.areDrums = machine.isOldTimer();
        const SlotReelsSet& set = *machine.Tables.context().Reels;
        SlotReelsGroupController& reels = addReels(object, set, reelsLook);
        // The reels need their set before they can show its default stops.
        reels.initialize(set);
        reels.showDefaultReelStops();
        reels.onReelSpinStop.add<&SmallMachinesShow::stop>(*this);
        auto& wins = object.add<WinControllerDefault>();
        connectWins(wins, reels, machine.Tables, look.Accent);
        SceneObject& light =
            addReelLight(object, "Light", {-size.x / 2, -size.y / 2, size.x, size.y}, game().Look.Accent);
        light.setActive(false);
        Label& more = Skin::addText(object, "", {0, -284}, {560, 60}, Skin::golden(40));
        // The references are kept for the show; the place above the reels holds the objects
        // themselves.
        _machines.push_back({reels, wins, light, more});
    }

    const SmallMachinesRule& _rule;
    Ref<OverheadPlace> _place;
    std::vector<SmallMachine> _machines;
    bool _isHurried = false;
};

Part* SmallMachines::make(Rules& rules) const {
    return new Shown<SmallMachinesRule, SmallMachinesShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
