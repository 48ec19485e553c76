/*
 * Describes a slot machine of nine lines and brings two parts of its own, each made of a rule and
 * a show. Three BONUS lead to FuseRule, which asks the player, draws with the powder as the chance
 * and awards plain or super spins. FuseShow puts the question, passes on the answer and turns a
 * wheel to the outcome already settled. WildsPanelRule tells WildsPanelShow when super spins run
 * and what multiplied red sevens pay. Both rules look up the parts they need by name in join.
 */
#include <cmath>
#include <numbers>

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/ExpandedWild.h"
#include "slots/engine/dress/ProgressMeter.h"
#include "slots/engine/dress/Question.h"
#include "slots/engine/dress/WheelPlace.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/parts/MeterRule.h"
#include "slots/engine/rules/Trigger.h"

namespace pyxa {
namespace {

// Whoever wins free spins may stake the powder in the keg on better ones. The fuller it is, the likelier they come; it
// is empty afterwards, won or lost.
struct Fuse {
    std::string_view Name = "Fuse";
    std::string_view When;  // see Trigger
    // The tip, the text for BONUS and the title of the question all spell out this 7.
    int Spins = 7;

    Part* make(Rules& rules) const;
};

// A panel tells what a line of red sevens is worth with each multiplying wild. Wilds grow over the reels before super
// spins.
struct WildsPanel {
    std::string_view Name = "WildsPanel";
    std::string_view Wild;
    std::string_view Multipliers;
    double Pays = 0;  // the line without them, in bets

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Nine lines of sevens and bars. Two cannons are held while the other reel turns again, and three win free spins. What
// has gathered in the powder keg can turn these into super spins, which are full of wilds.
MACHINE(Machine130, "Cannonball Clara") {
    look({.Main = "#c81e3a",
          .Accent = "#ffe9a8",
          .Buttons = "#1c5ac8",
          .InfoButton = "#e8901a",
          .BackgroundMain = "#ffc0a0",
          .FreeGameMain = "#9ab8ff",
          .FreeGamePaper = "url(#calm) 5:url(#warm) 8:url(#hot) 10:url(#gold)",
          .Symbols = "* ink=#380a1c; WILD2 wildx name=2X; WILD5 wildx name=5X; WILD10 wildx name=10X; "
                     "WILD100 wildx name=100X",
          .Music = "machine_music_carnival",
          .FreeGameMusic = "gold_free_spins_music"});
    symbols("BLANK BAR1 BAR2 BAR3 H7 M7 B7 WILD WILD2=2* WILD5=5* WILD10=10* WILD100=100* BONUS*");
    group("WILDS", "WILD WILD2 WILD5 WILD10 WILD100");
    symbolsMultiply();
    // WILD2 to WILD100 stand on the middle reel only, here and in the super reels, so a line never
    // holds two of them.
    reels(R"(
        10 | WILD:20 BLANK:20 BAR3:20 BLANK:6 BAR2:6 BLANK:20 H7:20 BLANK:15 BAR3:15 BLANK:15 WILD:20 BLANK:15 B7:20
             BLANK:25 BONUS:30 BLANK:25 BAR1:25 BLANK:15 WILD:15 BLANK:15 M7:10 BLANK:20
         0 | WILD100:3 BLANK:3 BAR3:40 BLANK:8 WILD10:8 BLANK:8 H7:30 BLANK:20 BONUS:30 BLANK:20 WILD2:10 BLANK:20 B7:60
             BLANK:10 BAR2:75 BLANK:10 BAR1:75 BLANK:20 WILD5:20 BLANK:20 M7:55 BLANK:20
         0 | WILD:20 BLANK:5 BAR3:2 BLANK:5 BAR2:5 BLANK:25 H7:25 BLANK:15 BAR3:7 BLANK:15 WILD:15 BLANK:10 B7:35
             BLANK:25 BONUS:25 BLANK:20 BAR1:20 BLANK:15 WILD:15 BLANK:15 M7:8 BLANK:25
    )");
    reels("super", R"(
         0 | BAR1:25 WILD:10 WILD:10 WILD:10 M7:10 WILD:25 WILD:25 WILD:25 BAR3:20 BLANK:6 BAR2:6 BLANK:20 H7:20
             BLANK:15 BAR3:15 WILD:10 WILD:10 WILD:10 B7:20 BLANK:10 BONUS:10 BLANK:10
         0 | BAR1:75 WILD5:8 WILD5:8 WILD5:8 M7:55 WILD100:2 WILD100:2 WILD100:2 BAR3:40 WILD10:10 WILD10:10 WILD10:10
             H7:30 BLANK:20 BONUS:30 WILD2:30 WILD2:30 WILD2:30 B7:60 BLANK:10 BAR2:75 BLANK:10
         0 | BAR1:20 WILD:15 WILD:10 WILD:15 M7:8 WILD:5 WILD:10 WILD:5 BAR3:2 BLANK:5 BAR2:5 BLANK:25 H7:25 BLANK:15
             BAR3:7 WILD:15 WILD:15 WILD:15 B7:35 BLANK:10 BONUS:20 BLANK:10
    )");
    // B7 counts as a seven and as a bar, so B7 with two BAR1 fits ANY_BAR. WildsPanel gets the 0.4
    // of H7 again as Pays; if only one of them changes, the panel shows wrong amounts.
    lines(9, R"(
        H7       0.4   all  H7 WILDS
        M7       0.24  all  M7 WILDS
        B7       0.2   all  B7 WILDS
        BAR3     0.16  all  BAR3 WILDS
        BAR2     0.1   all  BAR2 WILDS
        BAR1     0.06  all  BAR1 WILDS
        ANY_7    0.04  all  H7 M7 B7 WILDS
        ANY_BAR  0.02  all  BAR3 BAR2 BAR1 B7 WILDS
    )");
    // FuseRule looks this part up as "Meter" and takes its goal as a full keg: 100 powder out of
    // 400 make a chance of 25%.
    add(Meter{.Chances = "0.136364 0.136364 0.272727",
              .Goals = "400",
              .IsPerBet = true,
              .In = "base",
              .HidesIn = "FreeSpins SuperSpins"});
    add(Respin{.When = "any=2 BONUS", .Holds = "BONUS"});
    add(Fuse{.When = "any=3 BONUS"});
    // Count is none, as FuseRule awards the first spins. More then adds 2 for two BONUS and 7 for
    // three. TimesDrawn lists factor:weight, so 3 comes in 400 of 952 draws.
    add(FreeSpins{.When = "any>=2 BONUS",
                  .Count = "none",
                  .More = "2:2 3:7",
                  .TimesDrawn = "2:100 3:400 4:200 5:100 6:90 7:25 8:15 9:12 10:10",
                  .CountsPlainFirst = true});
    // The name must stay as it is, since FuseRule and WildsPanelRule look the part up by it.
    add(FreeSpins{.Name = "SuperSpins",
                  .When = "any>=2 BONUS",
                  .Count = "none",
                  .More = "2:2 3:7",
                  .Reels = "super",
                  .TimesDrawn = "2:100 3:400 4:200 5:100 6:90 7:25 8:15 9:12 10:10",
                  .Title = "SUPER SPINS",
                  .CountsPlainFirst = true,
                  .Reported = "bonus"});
    add(WildsPanel{.Wild = "WILD", .Multipliers = "WILD2 WILD5 WILD10 WILD100", .Pays = 0.4});
    add(WelcomeSpins{.Stops = "25: 14 8 14"});
    add(Tips{.Says = "THREE BONUS SYMBOLS IN FULL VIEW WIN 7 FREE SPINS"});
    add(Greeting{.Symbols = "*"});
    presets(R"(
        BONUS: 14 8 14, H7: 6 6 6, M7: 20 20 20, B7: 12 12 12, BAR3: 2 2 2, BAR2: 4 14 4, BAR1: 16 16 16
        ANY_7: 6 12 20, ANY_BAR: 8 14 16, 2xBONUS: 14 8 0
    )");
    tell("WILD", "Stands for any seven or bar on a line.");
    tell("WILD2 WILD5 WILD10 WILD100", "Stand for any seven or bar on a line and multiply the win.");
    tell("BONUS",
         "Three in full view win 7 free spins, which multiply all wins by 2 to 10. If there are two, they stay, and "
         "the other reel turns again. In free spins two win 2 more and three win 7 more.");
    tell("",
         "Each bet has a powder keg, which the reels fill. When you win free spins, you may light the fuse: the more "
         "powder, the "
         "likelier you win super spins. They are full of wilds.");
    returns(0.9301, 0xa78f632847358eec);
}

namespace pyxa {
namespace {

// The values follow the order of the buttons in FuseShow, TAKE A BOW first, so both lists must
// change together.
enum Answer { TakeBow, LightFuse };

struct FuseLit : Decision {
    int Powder = 0;  // before
    bool IsLit = false;
    // Can be true only when IsLit is.
    bool IsSuper = false;

    void members(engine::Members& m) override { m("Powder", Powder)("IsLit", IsLit)("IsSuper", IsSuper); }
};

// Settles which kind of spins are won. Its pointers to other parts are null until join has run, so
// most, chance and offer must not be called before.
class FuseRule : public Deciding<FuseLit> {
public:
    FuseRule(Rules& rules, const Fuse& options)
        : Deciding(rules, options.Name), When(rules, options.When), _in(rules, "base Respin"), _spins(options.Spins) {
        rules.Tables.record(_spins);
    }

    const Trigger When;
    int most() const { return _keg->goal(); }  // powder that the keg holds
    // Grows evenly with the powder. Without the cast whole numbers would be divided, giving 0 for
    // all but a full keg.
    double chance(int powder) const { return static_cast<double>(powder) / most(); }

    // The machine adds FreeSpins and SuperSpins after Fuse, so they are looked up here and not in
    // the constructor.
    void join(Order& order) override {
        _in.connect();
        _keg = &_rules.part<MeterRule>("Meter");
        _freeSpins = &_rules.part("FreeSpins");
        _superSpins = &_rules.part("SuperSpins");
        order.at<&FuseRule::offer>(Step::Features, *this);
    }
    std::vector<std::string> cheats() const override { return {"rnd", "super", "plain"}; }
    // "rnd" leaves it to the draw again, "super" forces a win and any other text a loss. This
    // holds until the next call and matters only when the fuse is lit.
    void force(std::string_view text) override {
        _fixed.reset();
        if (text != "rnd") _fixed = text == "super";
    }

private:
    // Past the first check each way ends in an award of _spins, plain or super. An empty keg
    // brings no question and goes straight to plain spins.
    void offer(Spin& spin) {
        if (!When.in(spin) || !_in(spin)) return;
        FuseLit& fuse = decide(spin);
        // Noted before the question, as FuseShow reads it while the question is open and the keg
        // is emptied later.
        fuse.Powder = _keg->count();
        fuse.IsLit = fuse.Powder > 0 && _rules.ask(spin, *this, TakeBow, LightFuse) == LightFuse;
        if (fuse.IsLit) {
            // Drawn even if _fixed overrules it, so a cheat uses up the same random numbers as a
            // real draw.
            const bool isDrawn = _rules.Randomizer.real() < chance(fuse.Powder);
            fuse.IsSuper = _fixed.value_or(isDrawn);
            _keg->empty();
        }
        (fuse.IsSuper ? _superSpins : _freeSpins)->award(spin, _spins);
    }

    During _in;
    const int _spins;
    MeterRule* _keg = nullptr;
    Part *_freeSpins = nullptr, *_superSpins = nullptr;
    std::optional<bool> _fixed;
};

// Asks, and turns a wheel whose golden sector is as wide as the chance.
class FuseShow : public Show {
public:
    FuseShow(SlotGameController& game, FuseRule& rule)
        : Show(game, rule), _rule(rule), _picture(MachineArt::of(game.Look.Art).name("wheel")) {
        SceneObject& bonus = Skin::addObject(game.object(), "BonusGame", {}, {1280, 720});
        _question =
            addQuestion(bonus, {}, "YOU HAVE WON 7 FREE SPINS", {"TAKE A BOW", "LIGHT THE FUSE"}, game.Look.Main);
        _place = addWheelPlace(game.object(), std::vector<std::string>(fields), game.Look, _picture);
        addWheelSign(*_place, "GOLD WINS SUPER SPINS", game.Look);
    }

    // A spin without a decision shows nothing, and one without an open question only the trigger.
    // Otherwise the percentage rises while the question stands, the answer goes to the game, and
    // the wheel follows if the fuse was lit.
    Routine play(const Spin& spin) override {
        if (!_rule.in(spin)) co_return;
        co_await game().showTrigger(_rule.When.in(spin), "free_spins_trigger");
        if (!isAsked()) co_return;
        game().play("bonus_popup");
        game().Music->begin("bonus_music");
        const double chance = _rule.chance(_rule.in(spin)->Powder);
        const auto write = [this](double chance) {
            _question->write(numberText(std::round(1000 * chance) / 10) + "%");  // little powder is no 0%
        };
        AudioHandler rising = game().play("coin_count", true);
        // Started before the question, because ask holds this routine until the player has
        // answered.
        Tween filling = world().tweens().value<double>(0, chance, 1.5F, write).ease(Ease::OutQuad).with(*_question);
        filling.onKill([=]() mutable { rising.fadeOut(0.15F, ActionType::Kill); });
        co_await _question->ask("0%", "CHANCE OF SUPER SPINS, FOR ALL YOUR POWDER");
        filling.kill();
        game().answer(_question->Answer);
        if (_question->Answer == LightFuse) {
            game().object().getBelow<ProgressMeter>()->show(0, _rule.most());  // its powder burns
            // The outcome is settled only after the answer, so it is read from the game's present
            // spin and not from the one passed in.
            co_await turn(chance, _rule.in(game().spin())->IsSuper);
        }
        game().Music->end();
    }

private:
    static constexpr int fields = 72;  // on which the wheel may stop

    bool isAsked() const {
        const auto& question = game().rules().openQuestion();
        return question && question->Part == Part;
    }

    Routine turn(double chance, bool isSuper) {
        _place->Wheel->rotor->getBelow<Image>(true)->picture = drawWheel(chance);
        co_await _place->lookUp();
        co_await _place->spin(fieldFor(chance, isSuper), game());
        game().play(isSuper ? "wheel_win_big" : "wheel_win_small");
        co_await seconds(1.5);
        co_await _place->lookDown();
    }

    // The sector lies around the top.
    PicturePtr drawWheel(double chance) const {
        constexpr double radius = 182;
        // Half the sector's angle: a chance of 0.25 gives 45 degrees, with corners 128.7 to either
        // side and 128.7 up. The cap keeps the ends of the arc apart at a chance of 1, as SVG
        // leaves out an arc between equal points.
        const double half = std::min(chance, 0.9999) * std::numbers::pi;
        const std::string x = numberText(radius * std::sin(half)), y = numberText(-radius * std::cos(half));
        // Beyond one half the flag must ask for the larger arc. x is never negative, so the minus
        // before it cannot double.
        const std::string sector =
            "M0 0L-" + x + " " + y + "A182 182 0 " + (chance > 0.5 ? "1" : "0") + " 1 " + x + " " + y + "Z";
        return drawPicture(_picture, {740, 740}, {{"sector", sector}});
    }

    // Never on the sector's edge, where nobody could tell.
    int fieldFor(double chance, bool isSuper) {
        // Field 0 is the top, and the sector reaches edge fields to either side. A chance of 0.25
        // gives edge 9, within 8 and beyond 10, which leaves out field 9. For 0.255 edge is 9.18,
        // within 9 and beyond 10, as the edge falls between two fields.
        const double edge = chance * fields / 2;
        const int within = static_cast<int>(std::ceil(edge)) - 1, beyond = static_cast<int>(edge) + 1;
        if (isSuper) return (_random.between(-within, within + 1) + fields) % fields;
        return std::min(_random.between(beyond, fields + 1 - beyond), fields - 1);
    }

    const FuseRule& _rule;
    const std::string _picture;
    Ref<Question> _question;
    Ref<WheelPlace> _place;
    // Picks only the field to rest on; the win itself is drawn by the Randomizer of the rules.
    Random _random;
};

Part* Fuse::make(Rules& rules) const {
    return new Shown<FuseRule, FuseShow>(rules, *this);
}

// --- The wilds -----------------------------------------------------------------------------------------------------

class WildsPanelRule : public Part {
public:
    WildsPanelRule(Rules& rules, const WildsPanel& options)
        : Part(rules, options.Name),
          Wild(rules.Tables.symbol(options.Wild)),
          Multipliers(rules.Tables.symbols(options.Multipliers)),
          Pays(options.Pays) {}

    const Symbol Wild;
    const std::vector<Symbol> Multipliers;
    const double Pays;
    bool isSuper(const Spin& spin) const { return spin.Modes.back().Part == _superSpins->Number; }

    void join(Order&) override { _superSpins = &_rules.part("SuperSpins"); }

private:
    const Part* _superSpins = nullptr;
};

class WildsPanelShow : public Show {
public:
    WildsPanelShow(SlotGameController& game, const WildsPanelRule& rule) : Show(game, rule), _rule(rule) {
        addPanel();
        for (int reel = 0; reel < static_cast<int>(game.BaseReels->ReelControllers.size()); reel++) {
            _wilds.emplace_back(addExpandedWild(game.object(), *game.BaseReels, reel,
                                                SymbolLook(*rule.Wild, game.Look.Symbols), game.Look.Main));
        }
    }

    // Follows the bet: WILD5 at a bet of 100 gives 5 x 0.4 x 100 = 200 coins, with fractions cut
    // off. _amounts has the order of Multipliers, as addPanel fills it from them.
    void refresh() override {
        for (std::size_t i = 0; i < _amounts.size(); i++) {
            const auto coins = static_cast<std::int64_t>(_rule.Multipliers[i]->factor() * _rule.Pays *
                                                         static_cast<double>(game().bet()));
            _amounts[i]->setText(StringUtil::getAmount(coins, 8));
        }
    }

    Routine begin(const Spin& spin) override {
        // exchange hands back the old state and stores the new one, so only the first of several
        // super spins in a row gets past this line.
        if (std::exchange(_isSuper, _rule.isSuper(spin)) || !_isSuper) co_return;
        game().play("expanding_wild");
        for (const auto& wild : _wilds) wild->object().setActive(true);
        co_await seconds(1.5);
        breakOff();
        // breakOff has just cleared this; left false, the next super spin would show the wilds
        // again.
        _isSuper = true;
    }
    Routine settle(const Spin& spin) override {
        // Any line win sets this off, not only red sevens. "Win" must match the state named in
        // addPanel.
        if (spin.lineWin() > 0) _panel->get<AnimationMachine>()->trigger("Win");
        co_return;
    }
    void breakOff() override {
        _isSuper = false;
        for (const auto& wild : _wilds) wild->object().setActive(false);
    }

private:
    void addPanel() {
        constexpr float row = 46, width = 126, title = 18;
        const auto count = static_cast<float>(_rule.Multipliers.size());
        const float height = row * count + title + 44;
        _panel = Skin::addObject(game().object(), "WildsPanel", {354, -64}, {width, height});
        _panel->add<Canvas>(55);
        _panel->add<AnimationMachine>("Idle loop; Win: glow 1 then Idle");
        addPicture(*_panel, "panel", {{"main", game().Look.Main}});
        Skin::addText(*_panel, "RED SEVENS", {0, height / 2 - 29}, {width - 24, 20}, Skin::plain(15));
        // The first row's place above the panel's middle: (46 x 3 - 18) / 2 = 60 for four wilds,
        // then 14, -32 and -78. The name stands 10 above that and the amount 10 below.
        float y = (row * (count - 1) - title) / 2;
        for (Symbol wild : _rule.Multipliers) {
            Skin::addText(*_panel, "+ " + numberText(wild->factor()) + "X WILD", {0, y + 10}, {width - 24, 20},
                          Skin::plain(15));
            _amounts.emplace_back(Skin::addText(*_panel, "", {0, y - 10}, {width - 34, 24}, Skin::golden(21)));
            _amounts.back()->shrinksTo = 10;
            y -= row;
        }
    }

    const WildsPanelRule& _rule;
    Ref<SceneObject> _panel;
    std::vector<Ref<Label>> _amounts;
    std::vector<Ref<OverlayingSymbolAnimator>> _wilds;  // by reel
    bool _isSuper = false;
};

Part* WildsPanel::make(Rules& rules) const {
    return new Shown<WildsPanelRule, WildsPanelShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
