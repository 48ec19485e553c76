/*
 * Describes a machine of five reels and 30 lines, and adds two parts that work with its free
 * spins. CoinsForSpinsRule offers coins in the Modes step, draws their amount, and on consent pays
 * them and gives the spins up. Its show puts the question, passes the answer to the game and then
 * reveals the coins that the spin has won. The gong changes no win: its rule only leads its show
 * to the free spins, whose number is struck line by line. Both parts look up FreeSpins by name, so
 * the machine has to have it.
 */
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/dress/Question.h"
#include "slots/engine/dress/RisingSound.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/FreeSpinsRule.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/Prizes.h"

namespace pyxa {
namespace {

// Whoever wins free spins may take coins in their place, also later while many are left.
struct CoinsForSpins {
    std::string_view Name = "CoinsForSpins";
    int Many = 20;
    // Has to rise from left to right, as the first and the last value are shown as the least and
    // the most that one can get.
    std::string_view Values;  // for each free spin, in line bets

    Part* make(Rules& rules) const;
};

// A great one hangs from the roof while lines are shown that win free spins. It is struck for each, and tells how many.
struct MasterGong {
    std::string_view Name = "MasterGong";

    Part* make(Rules& rules) const;
};

// Turns line bets into bets, so it has to match the number given to lines().
constexpr double betLines = 30;

}  // namespace
}  // namespace pyxa

// 30 lines over five reels. Stacks of mystery symbols all turn out to be the same. Gongs on a line win free spins, or
// coins for those who like these better.
MACHINE(Machine097, "Moon Hare Dojo") {
    look({.Main = "#7a1c2a",
          .Accent = "#ffe6c0",
          .Buttons = "#2a7a6a",
          .InfoButton = "#3a4cae",
          .BackgroundMain = "#a0b0e0",
          .FreeGameMain = "#ffb080",
          .Symbols = "* ink=#28101a; PANDA wild; BALL gong; INNER gong",
          .Music = "machine_music_blossom",
          .FreeGameMusic = "free_spins_music_night"});
    symbols("PANDA PIC_A PIC_B PIC_C PIC_D A K Q J TEN NINE BALL* INNER");
    reels(R"(
          7 | J PIC_B Q K INNER INNER INNER INNER INNER INNER INNER PIC_B Q A BALL K Q J BALL Q A PIC_D J Q PIC_C J Q
              PIC_C TEN K NINE BALL K PIC_D TEN J PIC_A Q K TEN BALL J Q PIC_D NINE PIC_A K
         20 | TEN A PIC_D Q TEN PIC_A Q A PIC_B INNER INNER INNER INNER INNER INNER INNER INNER K J PIC_A A PIC_D NINE
              A BALL Q J PIC_D A Q BALL J PANDA Q A PIC_B Q TEN PIC_A K PIC_C A NINE PIC_C K PIC_A J NINE
         18 | PANDA Q PIC_C K BALL TEN PIC_C Q K PIC_D A TEN PIC_B NINE PIC_C INNER INNER INNER INNER INNER INNER
              INNER PIC_B J PIC_A Q PIC_C TEN PIC_B A PIC_D Q PIC_B A PIC_D Q PIC_C TEN PIC_B A PIC_C Q PIC_B A K
              PIC_D A
         41 | K PIC_B Q PIC_D TEN PIC_C NINE PIC_D J PIC_C A TEN BALL J PIC_A K NINE PIC_D PIC_C TEN PIC_A J PIC_B
              INNER INNER INNER INNER INNER INNER INNER INNER INNER PIC_B K PIC_C TEN PIC_D J PANDA NINE PIC_A A PIC_C
              BALL
         27 | J A PIC_C TEN A PIC_D J PIC_A Q A PIC_B J K PIC_C J PANDA K PIC_D NINE PIC_B J PIC_D PIC_B INNER INNER
              INNER INNER INNER INNER INNER INNER INNER PIC_B K PIC_A TEN NINE BALL PIC_D TEN NINE A PIC_B BALL
    )");
    lines(30, R"(
        run with PANDA  5     4    3   2
        BALL            100   20   5   2
        PIC_A           1000  100  25  2
        PIC_B           500   100  20  -
        PIC_C           250   50   15  -
        PIC_D           250   50   15  -
        A               150   25   5   -
        K               150   25   5   -
        Q               100   20   5   -
        J               100   20   5   -
        TEN             100   20   5   -
        NINE            100   20   5   -
    )")
        .onOtherLines()
        .inLineBets();
    cutsGamesAsAWhole();
    // One draw decides for all places of INNER. The weights add up to 50, so they turn into BALL
    // in 3 of 50 draws and may then win free spins themselves.
    add(DrawnSymbols{.Places = "INNER",
                     .Draws = "PIC_A:3 PIC_B:5 PIC_C:5 PIC_D:5 A:5 K:5 Q:6 J:5 TEN:6 NINE:2 BALL:3",
                     .IsShared = true});
    add(MasterGong{});  // before the free spins, which show those lines
    // Each line counts by itself: two lines of four gongs and one of three win 10 + 10 + 8 = 28
    // spins.
    add(FreeSpins{.When = "run>=3 BALL PANDA on lines", .Count = "3:8 4:10 5:15", .ForEachLine = true, .Times = 2});
    // Line bets and weights. A draw gives 46.4 line bets for each spin on average, which is about
    // 1.55 bets.
    add(CoinsForSpins{.Values = "5:3004 23:4594 46:10679 93:2480 139:1300"});
    add(Tips{.Says = "THREE GONGS ON A LINE FROM THE FIRST REEL WIN FREE SPINS"});
    add(Greeting{.Symbols = "BALL PANDA INNER"});
    presets(R"(
        ALL INNER - 2: 7 12 8 1 1, ALL INNER - 3: 7 12 18 1 1, ALL INNER - 4: 7 12 18 27 1, ALL INNER - 5: 7 12 18 27 27
        Free Games x8: 14 24 4 14 7, Free Games x10: 14 24 4 12 7, Free Games x15: 14 24 4 12 37
        Free Games x16: 14 31 5 14 7, Free Games x24: 14 31 4 14 7, Free Games x28: 14 31 4 39 7
        Free Games x31: 14 31 4 37 43, Free Games x38: 14 31 4 39 43
    )");
    tell("PANDA", "Stands for any symbol on a line.");
    tell("BALL",
         "Three, four or five from the first reel on win 8, 10 or 15 free spins for each line that they lie on. All "
         "lines pay double in these. Or take coins at once!");
    returns(0.9397, 0xd9bb6e823d1c98a1);
}

namespace pyxa {
namespace {

struct CoinsOffered : Decision {
    int Spins = 0;    // that may be given up
    double Pays = 0;  // in bets
    bool IsTaken = false;

    void members(engine::Members& m) override { m("Spins", Spins)("Pays", Pays)("IsTaken", IsTaken); }
};

class CoinsForSpinsRule : public Deciding<CoinsOffered> {
public:
    // In the order of the answers that the show gives to addQuestion: the answer is passed on as a
    // number.
    enum Answer { Spins, Coins };

    CoinsForSpinsRule(Rules& rules, const CoinsForSpins& options)
        : Deciding(rules, options.Name), _many(options.Many), _values(rules, options.Values) {
        testersFix(_values);
    }

    // Eight spins bring at least 5 * 8 / 30 = 1.33 bets and at most 139 * 8 / 30 = 37.1.
    double least(int spins) const { return _values[0].Factor * spins / betLines; }
    double most(int spins) const { return _values[_values.size() - 1].Factor * spins / betLines; }

    void join(Order& order) override {
        _freeSpins = &_rules.part<FreeSpinsRule>("FreeSpins");
        order.at<&CoinsForSpinsRule::offer>(Step::Modes, *this);
    }
    std::string_view bonusGame() const override { return "bonus"; }
    bool isBonusGame(const Spin& spin) const override { return in(spin)->IsTaken; }

private:
    // What a free spin wins doesn't count yet: the button is seen before its reels turn.
    void offer(Spin& spin) {
        const FreeSpinsPlayed* played = _freeSpins->in(spin);
        if (!played) return;
        // With 28 left, 10 of them just won, only 18 count and there is no offer. With 30 left and
        // 8 just won, 22 are enough.
        const bool areEnough = spin.isBaseGame() ? played->Left > 0 : played->Left - played->Won >= _many;
        if (!areEnough) return;
        CoinsOffered& offered = decide(spin);
        // The offer covers all that are left, also those just won, since giveUp takes them all.
        offered.Spins = played->Left;
        // Drawn before the question is asked, so the answer can't influence the amount.
        offered.Pays = _values[_values.draw()].Factor * played->Left / betLines;
        const int either = spin.isBaseGame() ? static_cast<int>(_rules.Randomizer.below(2)) : Spins;
        offered.IsTaken = _rules.ask(spin, *this, Spins, either) == Coins;
        if (!offered.IsTaken) return;
        // The coins are paid in place of the spins, so both calls belong together: without giveUp
        // one would have the coins and the spins.
        spin.pay(Name, offered.Pays);
        _freeSpins->giveUp(spin);
    }

    const int _many;
    Prizes _values;
    FreeSpinsRule* _freeSpins = nullptr;
};

// Asks when free spins are won. Later there is a button beside the reels that asks again after the spin.
class CoinsForSpinsShow : public Show {
public:
    CoinsForSpinsShow(SlotGameController& game, CoinsForSpinsRule& rule) : Show(game, rule), _rule(rule) {
        _question = addQuestion(game, "THE MASTER ASKS", {"FREE SPINS", "COINS"});
        _button = Skin::addButton(game.object(), "COINS", {568, 20}, {136, 80}).object();
        _button->add<Canvas>(60);
        _button->getOrAdd<Button>().clicked.add<&CoinsForSpinsShow::press>(*this);
        _button->setActive(false);
        game.OnSceneHurried.add<&CoinsForSpinsShow::hurry>(*this);
    }

    Routine begin(const Spin& spin) override {
        // Only a base game clears a press. In free games one made between two spins has to last
        // until play asks the question.
        if (spin.isBaseGame()) release();
        _button->setActive(!spin.isBaseGame() && _rule.in(spin));
        co_return;
    }

    Routine play(const Spin& spin) override {
        const CoinsOffered* offered = _rule.in(spin);
        if (!offered) co_return;
        if (spin.isBaseGame() || _isPressed)
            co_await ask(*offered);
        else
            game().answer(CoinsForSpinsRule::Spins);
        const Spin* next = game().nextSpin();
        if (!next || !_rule.in(*next)) _button->setActive(false);  // or it stays, to be pressed between spins, too
        // Looked up again in the game's spin, because the answer decides how that spin ends and
        // what was read before it may be out of date.
        const CoinsOffered& answered = *_rule.in(game().spin());
        if (!answered.IsTaken) co_return;
        game().object().find("MultiplierSign")->setActive(false);  // only wins on lines are doubled
        // What the lines win is left out, so that only the coins are revealed and counted here.
        const std::int64_t win = game().spin().totalWin() - game().spin().lineWin();
        co_await reveal(win, inWholeCoins(_rule.most(answered.Spins)));
        game().Music->playTune(answered.Pays);
        game().count(win);
    }

    // Leaves neither the button, nor the rolling sound, nor any digits behind when the show is cut
    // short.
    void breakOff() override {
        _button->setActive(false);
        _rolling.fadeOut(0.15F, ActionType::Kill);
        showDigits(0);
    }

private:
    // One digit more than the best offer has rolls. They come to rest one by one, the last one first, and nobody knows
    // how much it is before the first one does. SPIN shows all at once.
    Routine reveal(std::int64_t win, std::int64_t most) {
        constexpr std::size_t thrilling = 4;  // of the first digits, which take as long as the last one
        std::string digits = std::to_string(win);
        // Zeros fill up the front: if the most is 45678 and the win 1234, six digits roll for
        // 001234. The win may have one digit more than the most, but not two, as the number of
        // zeros can't be negative.
        digits.insert(0, std::to_string(most).size() + 1 - digits.size(), '0');
        constexpr std::string_view title = "COINS FOR YOU";
        // An earlier press of SPIN, meant for the reels, must not skip the reveal.
        _isHurried = false;
        game().PopUp->write(title, "");
        showDigits(digits.size());
        game().PopUp->appear();
        game().play("bonus_popup");
        _rolling = game().play("coin_count", true);
        for (std::size_t rolling = digits.size(); rolling > 0 && !_isHurried; rolling--) {
            // Six digits take 2 + 0.5 + 4 * 2 = 10.5 seconds: the wait is long before the last
            // digit rests and again for the first four.
            const bool isSlow = rolling == digits.size() || rolling <= thrilling;
            co_await roll(digits, rolling, isSlow ? 2 : 0.5);
            playRising(game(), "meter_step", static_cast<int>(digits.size() - rolling));
        }
        _rolling.fadeOut(0.15F, ActionType::Kill);
        // The first digit never comes to rest by itself. The row is taken away and the whole win
        // written in its place.
        showDigits(0);
        game().PopUp->write(title, StringUtil::getPriceFormat(win));
        game().play("win_burst");
        co_await seconds(2);
        game().PopUp->disappear();
    }
    // Gets its own copy of the digits and scrambles only the first ones in it. The others are
    // right already, and the caller's digits stay whole for the next round.
    Routine roll(std::string digits, std::size_t rolling, double duration) {
        const double due = world().time().now + duration;
        // Looks for a hurry every 0.05 seconds, so SPIN takes effect almost at once.
        while (world().time().now < due && !_isHurried) {
            for (char& digit : std::span(digits).first(rolling)) digit = static_cast<char>('0' + _random.below(10));
            for (std::size_t i = 0; i < digits.size(); i++) _digits[i]->setText(digits.substr(i, 1));
            co_await seconds(0.05);
        }
    }
    // Each has its own place, so that narrow ones don't move the others.
    void showDigits(std::size_t count) {
        for (const auto& digit : _digits) digit->object().destroy();
        _digits.clear();
        // Up to eight digits are 70 wide, nine share the 570 and get 63 each. The 1 avoids a
        // division by zero when the digits are only cleared.
        const float step = std::min(70.0F, 570 / static_cast<float>(std::max<std::size_t>(count, 1)));
        for (std::size_t i = 0; i < count; i++) {
            // Centres the row: six digits of 70 start at -2.5 * 70 = -175.
            const float x = (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * step;
            _digits.emplace_back(
                Skin::addText(game().PopUp->object(), "", {x, -34}, {step, 140}, Skin::golden(step * 1.5F)));
        }
    }

    Routine ask(CoinsOffered offered) {
        const std::string spins = std::to_string(offered.Spins) + " FREE SPINS";
        const std::string coins = "OR " + coinsOf(_rule.least(offered.Spins)) + " TO " +
                                  coinsOf(_rule.most(offered.Spins)) + " COINS AT ONCE?";
        game().play("offer");
        game().Music->begin("bonus_music");
        co_await _question->ask(spins, coins);
        game().Music->end();
        game().answer(_question->Answer);
        // Only after the answer, so that the button can be pressed again for a later offer.
        release();
    }

    // Only notes the wish, which play fulfils when it comes to an offer. The button is locked
    // until then, so that one wish isn't made twice.
    void press(Button& button) {
        _isPressed = true;
        button.interactable = false;
    }
    void release() {
        _isPressed = false;
        _button->getOrAdd<Button>().interactable = true;
    }
    void hurry() { _isHurried = true; }
    std::int64_t inWholeCoins(double bets) const {
        // The cast cuts off decimals. The small addition keeps a product such as 367.9999999,
        // which should be 368, from losing a coin.
        return static_cast<std::int64_t>(bets * static_cast<double>(game().bet()) + 0.001);
    }
    std::string coinsOf(double bets) const { return StringUtil::getUSFormat4Symbols(inWholeCoins(bets)); }

    const CoinsForSpinsRule& _rule;
    Ref<SceneObject> _button;
    Ref<Question> _question;
    std::vector<Ref<Label>> _digits;  // while they roll
    AudioHandler _rolling;
    bool _isPressed = false;  // the button beside the reels
    bool _isHurried = false;
    Random _random;
};

Part* CoinsForSpins::make(Rules& rules) const {
    // Joins the rule, which decides what is won, with the show that presents it.
    return new Shown<CoinsForSpinsRule, CoinsForSpinsShow>(rules, *this);
}

// --- The gong --------------------------------------------------------------------------------------------------------

class MasterGongRule : public Part {
public:
    MasterGongRule(Rules& rules, const MasterGong& options) : Part(rules, options.Name) {}

    // Looked up when the show asks for it and not in the constructor, as the machine adds the gong
    // before the free spins.
    const FreeSpinsRule& freeSpins() const { return _rules.part<FreeSpinsRule>("FreeSpins"); }
    void join(Order&) override {}
};

class MasterGongShow : public Show {
public:
    MasterGongShow(SlotGameController& game, const MasterGongRule& rule) : Show(game, rule), _spins(rule.freeSpins()) {
        SceneObject& gong = Skin::addObject(game.object(), "Gong", {0, 191}, {184, 202});
        gong.add<Canvas>(185);
        addPicture(gong, "Machine097/part-gong");
        gong.add<AnimationMachine>("Idle loop; Strike: shake 0.5 then Idle");
        _won = Skin::addText(gong, "", {0, -9}, {130, 84}, Skin::golden(62));
        _gong = gong.add<GameWidget>();
        gong.setActive(false);
        // Called before a winning line is shown, so the gong sounds together with its line.
        game.WinController->onPlayWinLineBefore.add<&MasterGongShow::strike>(*this);
    }

    Routine collect(const Spin& spin) override {
        const FreeSpinsPlayed* played = _spins.in(spin);
        // In a hurry the gong doesn't appear at all, and strike then does nothing, as it checks
        // whether the gong is visible.
        if (!played || played->Won == 0 || game().isHurried()) co_return;
        // Clears the number of the last win, which would otherwise hang there until the first
        // strike.
        _won->setText("");
        _gong->appear();
        co_await game().pause(0.5);
    }
    Routine play(const Spin&) override {
        _gong->disappear();
        co_return;
    }

private:
    void strike(const WinData& shown) {
        // A win shown with several lines at once has no single number to tell.
        if (!_gong->object().activeInHierarchy() || shown.Lines.size() != 1) return;
        // Finds the free spins' own combo on the shown line. Lines that win only coins match none
        // and leave the gong still, while three gongs strike it with +8.
        for (const Combo* line : _spins.When.lines(game().spin())) {
            if (line->Line != shown.Lines.front()) continue;
            _won->setText("+" + std::to_string(_spins.wonOn(*line, game().spin())));
            _gong->object().get<AnimationMachine>()->trigger("Strike");
            game().play("gong");
        }
    }

    const FreeSpinsRule& _spins;
    Ref<GameWidget> _gong;
    Ref<Label> _won;
};

Part* MasterGong::make(Rules& rules) const {
    return new Shown<MasterGongRule, MasterGongShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
