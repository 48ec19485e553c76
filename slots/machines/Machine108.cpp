/*
 * Runs a three-reel slot game with two rules of its own beside the engine's parts. BonusKindsRule
 * turns bonus symbols into one of three kinds of free spins. SuperBonusRule follows those free
 * spins, counts them for each kind and awards the super spins once both counts are full and the
 * running bonus has ended. Each rule has a show that reads it and the finished spin but decides
 * nothing. The parts find one another by name, so a name given in the machine has to match the
 * strings in the rules.
 */
#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/FreeSpinsRule.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// Three bonus symbols of either kind win free spins of that kind, both together those that have the best of both.
struct BonusKinds {
    std::string_view Name = "BonusKinds";
    std::string_view Nudges, Credits;  // see Trigger

    // The machine below needs only these option structs. The bodies of make come last, where the
    // rule and show classes are complete.
    Part* make(Rules& rules) const;
};

// So many bonuses of each kind at the same bet win the super bonus, which follows the last of them.
struct SuperBonus {
    std::string_view Name = "SuperBonus";
    int Goal = 10;

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Five lines of sevens and bars. Two kinds of bonus symbols win two kinds of free spins, and both of them together.
MACHINE(Machine108, "Coral Reef Credits") {
    look({.Main = "#08306c",
          .Accent = "#8ff0ff",
          .Buttons = "#12a08c",
          .InfoButton = "#8a34d0",
          .BackgroundMain = "#3ee0d8",
          .FreeGameMain = "#9a7aff",
          .Symbols = "H7 coral7; L7 weed7; N_BONUS crab; C_BONUS sand-dollar",
          .Music = "machine_music_sea",
          .Tunes = "5 15"});
    symbols("BLANK WILD H7 L7 BAR1 BAR2 BAR3 N_BONUS* C_BONUS*");
    // On each strip a single BLANK parts C_BONUS from N_BONUS, so one reel can show both. Stops
    // 10, 4 and 12, counted from zero, give three of each at once and win the combo bonus.
    reels(R"(
         10 | BLANK:7 H7:10 BLANK:5 L7:12 BLANK:7 BAR3:11 BLANK:9 BAR1:15 BLANK:12 C_BONUS:9 BLANK:24 N_BONUS:9
              BLANK:12 H7:9 BLANK:8 BAR1:15 BLANK:12 WILD:10 WILD:6 WILD:10 BLANK:12 BAR2:20
         16 | BLANK:10 BAR2:12 BLANK:12 C_BONUS:8 BLANK:22 N_BONUS:9 BLANK:11 BAR3:10 BLANK:9 H7:9 BLANK:9 BAR1:20
              BLANK:20 BAR2:15 BLANK:15 WILD:10 WILD:4 WILD:10 BLANK:14 L7:14 BLANK:14 BAR3:10
         12 | BLANK:8 H7:10 BLANK:9 BAR3:12 BLANK:10 WILD:9 WILD:4 WILD:8 BLANK:11 BAR1:20 BLANK:16 C_BONUS:10
              BLANK:20 N_BONUS:10 BLANK:16 L7:10 BLANK:11 BAR2:13 BLANK:14 BAR3:12 BLANK:11 L7:12
    )");
    // These strips have no bonus symbols, so no further bonus can be won during free spins and the
    // counts can't rise there.
    reels("bonus", R"(
         10 | BLANK:7 H7:10 BLANK:5 L7:12 BLANK:10 BAR3:11 BLANK:11 BAR1:15 BLANK:12 BAR3:9 BLANK:15 L7:9 BLANK:9
              H7:9 BLANK:8 BAR1:15 BLANK:12 WILD:11 WILD:8 WILD:10 BLANK:12 BAR2:20
         16 | BLANK:10 BAR2:12 BLANK:12 BAR3:8 BLANK:10 H7:9 BLANK:11 BAR3:10 BLANK:9 H7:9 BLANK:9 BAR1:20 BLANK:20
              BAR2:15 BLANK:15 WILD:11 WILD:6 WILD:10 BLANK:14 L7:14 BLANK:14 BAR3:10
         12 | BLANK:8 H7:10 BLANK:9 BAR3:12 BLANK:10 WILD:10 WILD:5 WILD:8 BLANK:11 BAR1:20 BLANK:10 H7:10 BLANK:10
              BAR2:10 BLANK:16 L7:10 BLANK:11 BAR2:13 BLANK:14 BAR3:12 BLANK:11 L7:12
    )");
    // Three wilds fit every row. The rows run from the highest pay to the lowest, so the first
    // that fits is also the best: H7 WILD H7 pays 15, not the 5 of ANY_7.
    lines(5, R"(
        WILD     20   all  WILD
        H7       15   all  WILD H7
        L7       10   all  WILD L7
        ANY_7    5    all  WILD H7 L7
        BAR3     3    all  WILD BAR3
        BAR2     2    all  WILD BAR2
        BAR1     1.5  all  WILD BAR1
        ANY_BAR  0.5  all  WILD BAR1 BAR2 BAR3
    )");
    add(BonusKinds{.Nudges = "any=3 N_BONUS", .Credits = "any=3 C_BONUS"});
    // No count is given for these four parts, because the rules below pass it to award.
    add(FreeSpins{.Name = "NudgeBonus", .Reels = "bonus", .Title = "NUDGE SPINS", .Light = "url(#nudge)"});
    add(FreeSpins{.Name = "CreditBonus", .Reels = "bonus", .Title = "CREDIT SPINS", .Light = "url(#credit)"});
    add(FreeSpins{.Name = "ComboBonus", .Reels = "bonus", .Title = "COMBO SPINS", .Light = "url(#combo)"});
    add(SuperBonus{.Goal = 10});
    add(FreeSpins{.Name = "SuperSpins", .Reels = "bonus", .Title = "SUPER SPINS", .Light = "url(#super)"});
    // ComboBonus and SuperSpins stand in this list and in the one for coins, which is how they get
    // both features.
    add(NudgedStacks{.Wild = "WILD", .In = "NudgeBonus ComboBonus SuperSpins"});
    // Read as value and weight, the weights sum to 1299 and the products to 2600, so a wild is
    // worth about 2 on average.
    add(ValuedCoins{.Coin = "WILD",
                    .Values = "0.5:320 1:450 2:200 3:150 4:100 5:50 10:10 15:8 20:6 25:4 50:1",
                    .In = "CreditBonus ComboBonus SuperSpins",
                    .Pays = true});
    add(Tips{.Says = R"(
        THREE CRABS IN FULL VIEW WIN NUDGE SPINS
        THREE SAND DOLLARS IN FULL VIEW WIN CREDIT SPINS
    )"});
    tell("WILD", "Stands for any seven or bar on a line.");
    tell("N_BONUS",
         "Three in full view win 8 free spins. In these every reel with a wild in full view moves on until it shows "
         "nothing else.");
    tell("C_BONUS", "Three in full view win 8 free spins. In these every wild in full view pays a prize of its own.");
    tell("N_BONUS C_BONUS",
         "Three of each at once win 8 free spins with both. Winning each kind ten times at the same bet brings 20 of "
         "these.");
    returns(0.9373, 0xc62716ef75cc0e6c);
}

namespace pyxa {
namespace {

// The tell texts above repeat both numbers, and the goal of ten, in words.
constexpr int spins = 8, superSpins = 20;

class BonusKindsRule : public Part {
public:
    BonusKindsRule(Rules& rules, const BonusKinds& options)
        : Part(rules, options.Name), Nudges(rules, options.Nudges), Credits(rules, options.Credits) {}

    // Public because the show asks the same triggers which symbols to light.
    const Trigger Nudges, Credits;

    void join(Order& order) override { order.at<&BonusKindsRule::choose>(Step::Features, *this); }

private:
    // Awards one bonus at most. Both kinds together give ComboBonus in place of the two single
    // ones, not on top of them.
    void choose(Spin& spin) {
        const bool nudges = Nudges.in(spin), credits = Credits.in(spin);
        if (!nudges && !credits) return;
        _rules.part(nudges && credits ? "ComboBonus" : nudges ? "NudgeBonus" : "CreditBonus").award(spin, spins);
    }
};

// The symbols that have won a bonus shine, those of both kinds together.
class BonusKindsShow : public Show {
public:
    BonusKindsShow(SlotGameController& game, const BonusKindsRule& rule) : Show(game, rule), _rule(rule) {}

    Routine play(const Spin& spin) override {
        // A trigger that hasn't fired gives null. Those are erased, so showWins gets one or two
        // combos and both kinds shine in the same call.
        std::vector<const Combo*> won{_rule.Nudges.in(spin), _rule.Credits.in(spin)};
        std::erase(won, nullptr);
        if (won.empty()) co_return;
        game().Music->playFanfare("bonus_trigger");
        co_await game().showWins(won);
        co_await game().clearWins();
    }

private:
    const BonusKindsRule& _rule;
};

// The counts as they stood after the spin, for the show. Both are zero only when the super bonus
// has just been won, because any bonus adds to at least one of them first.
struct BonusesCounted : Decision {
    int Nudges = 0, Credits = 0;

    void members(engine::Members& m) override { m("Nudges", Nudges)("Credits", Credits); }
};

// Counts up to Goal for each kind. Super spins are not in the list of bonuses, so they neither
// count nor lead to more of themselves.
class SuperBonusRule : public Deciding<BonusesCounted> {
public:
    SuperBonusRule(Rules& rules, const SuperBonus& options) : Deciding(rules, options.Name), Goal(options.Goal) {
        rules.Tables.record(Goal);
    }

    const int Goal;
    int nudges() const { return _nudges; }
    int credits() const { return _credits; }

    // Parts are looked up here and not in the constructor, since SuperSpins is added to the
    // machine after this one. A combo bonus counts for both kinds, so ten of them are enough.
    void join(Order& order) override {
        _bonuses = {{&_rules.part<FreeSpinsRule>("NudgeBonus"), 1, 0},
                    {&_rules.part<FreeSpinsRule>("CreditBonus"), 0, 1},
                    {&_rules.part<FreeSpinsRule>("ComboBonus"), 1, 1}};
        _superSpins = &_rules.part("SuperSpins");
        order.at<&SuperBonusRule::count>(Step::Modes, *this);
    }
    void keptPerBet(engine::Members& m) override { m("CreditBonus", _credits)("NudgeBonus", _nudges); }
    // Bonuses beyond the goal are lost: at 10 and 4, another nudge bonus leaves 10 and 4. The cap
    // also lets count test for equality with Goal.
    void check() override {
        _nudges = std::clamp(_nudges, 0, Goal);
        _credits = std::clamp(_credits, 0, Goal);
    }
    std::vector<std::string> cheats() const override { return {"nearly full"}; }
    // Full counts alone award nothing. The super bonus still waits for the last spin of the next
    // bonus.
    void force(std::string_view) override { _nudges = _credits = Goal; }

private:
    // A bonus counts when it is won, and the super bonus begins when it is over.
    void count(Spin& spin) {
        for (const Bonus& bonus : _bonuses) {
            // Null unless this spin belongs to that bonus. The name hides the constant spins
            // within the loop.
            const FreeSpinsPlayed* spins = bonus.rule->in(spin);
            if (!spins) continue;
            // The spin that wins a bonus only counts it. From 9 and 10, a nudge bonus makes 10 and
            // 10 at once, and its last spin, with none left, clears both and awards 20 super
            // spins.
            if (spins->Won > 0) {
                _nudges += bonus.nudges;
                _credits += bonus.credits;
                check();
            } else if (spins->Left == 0 && _nudges == Goal && _credits == Goal) {
                _nudges = _credits = 0;
                _superSpins->award(spin, superSpins);
            }
            // Noted on every spin of a bonus, even when nothing changed, so the show has to
            // compare before it moves.
            BonusesCounted& counted = decide(spin);
            counted.Nudges = _nudges;
            counted.Credits = _credits;
        }
    }

    struct Bonus {
        const FreeSpinsRule* rule;
        int nudges, credits;
    };
    std::vector<Bonus> _bonuses;
    Part* _superSpins = nullptr;
    int _nudges = 0, _credits = 0;
};

// The glasses beside the reels show how near the super bonus is, and the plates below them tell it.
class SuperBonusShow : public Show {
public:
    SuperBonusShow(SlotGameController& game, SuperBonusRule& rule)
        : Show(game, rule), _rule(rule), _nudges(addCount(-462)), _credits(addCount(462)) {}

    // Takes the rule's present counts, while play takes those noted with the spin it shows.
    void refresh() override { write(_rule.nudges(), _rule.credits()); }
    Routine play(const Spin& spin) override {
        const BonusesCounted* counted = _rule.in(spin);
        // Kept before write changes it, to tell below whether anything moved. The sum is enough,
        // because counts only rise until both are cleared together.
        const int before = _shown;
        // Zeros are not written, or the glasses would empty just when the super bonus is won.
        if (counted && counted->Nudges + counted->Credits > 0) write(counted->Nudges, counted->Credits);
        // Full ones stay so until the super bonus is over.
        const bool isWon = counted && counted->Nudges + counted->Credits == 0;
        if (!isWon && _shown == before) co_return;
        game().play(isWon ? "meter_full" : "meter_step");
        if (isWon) co_return co_await fillAgain();
        co_await seconds(0.7);
    }

private:
    // Both glasses run full once more: the super bonus is won.
    Routine fillAgain() {
        // The whole run takes one second whatever the goal: ten steps of 0.1 seconds for a goal of
        // 10.
        for (int bonuses = 1; bonuses <= _rule.Goal; bonuses++) {
            write(bonuses, bonuses);
            co_await seconds(1.0 / _rule.Goal);
        }
    }

    void write(int nudges, int credits) {
        game().Lights->upTo("nudge", nudges);
        game().Lights->upTo("credit", credits);
        write(*_nudges, nudges);
        write(*_credits, credits);
        _shown = nudges + credits;
    }
    void write(Label& count, int bonuses) {
        const std::string text = std::to_string(bonuses) + "/" + std::to_string(_rule.Goal);
        // Only a changed text makes the plate pop. The animation sits on the plate, the parent of
        // the text, as addCount builds it.
        if (count.text() != text) count.object().parent()->get<AnimationMachine>()->trigger("Step");
        count.setText(text);
    }
    Label& addCount(float x) {
        constexpr Vec2 plate{84, 34};
        SceneObject& object = Skin::addObject(game().object(), "Count", {x, -206}, plate);
        object.add<Canvas>(45);
        // The state name Step is what write triggers. After the pop it returns to Idle, ready for
        // the next one.
        object.add<AnimationMachine>("Idle loop; Step: pop 0.4 then Idle");
        return Skin::addText(object, "", {}, plate, {.size = 28, .bold = true, .color = Color::hex(0x06225c)});
    }

    const SuperBonusRule& _rule;
    Ref<Label> _nudges, _credits;
    int _shown = 0;  // of both
};

// Shown joins the rule and its show into the one part that the machine gets.
Part* BonusKinds::make(Rules& rules) const {
    return new Shown<BonusKindsRule, BonusKindsShow>(rules, *this);
}

Part* SuperBonus::make(Rules& rules) const {
    return new Shown<SuperBonusRule, SuperBonusShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
