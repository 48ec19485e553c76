/*
 * Sets up a five-line machine whose star meter leads to gifts, and adds a part of its own that
 * gives each free spin one favour. The setup needs only the options and their make function, so
 * the rule and the show behind them are defined after it. The rule draws the favour as the spin
 * begins and keeps its index as the spin's decision; the later steps and the show read it back
 * from there. The outcome is therefore settled before the player touches a bag, and the show
 * merely reveals it.
 */
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/PickItem.h"
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/During.h"
#include "slots/engine/rules/Prizes.h"

namespace pyxa {
namespace {

// Each free spin has something of its own: reels that are covered with wilds, wins that are paid more often, or bets
// that come on top.
struct Favours {
    std::string_view Name = "Favours";
    std::string_view In;
    std::string_view Of;  // "X5:2 10:2 WildReels*1:1"

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Five lines of a cycling club. Stars on the symbols fill a meter with three gifts, the last of which may be free
// spins.
MACHINE(Machine014, "Twin Tandem Club") {
    look({.Main = "#1c4a8a",
          .Accent = "#ffe890",
          .Buttons = "#d8402c",
          .InfoButton = "#2a8a5a",
          .Paper = "#f2f2ea",
          .BackgroundMain = "#a8dcf0",
          .FreeGameMain = "#f0a03a",
          .Symbols =
              "WILD twins; WILD_WM twinsstar; H7 seven color=#d8342c; H7_WM redstar; L7 seven color=#1c5aa8; L7_WM "
              "bluestar; BAR3 color=#1c3a6a; BAR3_WM bar3star; BAR2 color=#1c3a6a; BAR2_WM bar2star; BAR1 "
              "color=#1c3a6a; BAR1_WM bar1star",
          .Wheel = "silver #1c4a8a #d8402c; Wheel2 silver #d8402c #1c4a8a",
          .WheelGuests = "tandem rides 200 640 140",
          .Music = "machine_music_fiesta",
          .Tunes = "5 >15"});
    oldTimer();
    // The strips below hold only the plain symbols. The _WM ones come in through Twins, which is
    // given the same suffix.
    symbols("WILD WILD_WM H7 H7_WM L7 L7_WM BAR3 BAR3_WM BAR2 BAR2_WM BAR1 BAR1_WM");
    // Each group joins a symbol with its _WM form, so a star never changes what a line wins: the
    // row RED 7 takes H7 and H7_WM alike.
    group("WILDS", "WILD WILD_WM");
    group("RED", "H7 H7_WM");
    group("BLUE", "L7 L7_WM");
    group("THREE", "BAR3 BAR3_WM");
    group("TWO", "BAR2 BAR2_WM");
    group("ONE", "BAR1 BAR1_WM");
    // The number before each bar is a stop counted from 0, here the place of WILD: 4, 11 and 7.
    // Inserting or moving symbols shifts these numbers and those in the presets.
    reels(R"(
          4 | BAR1:10 H7:10? L7:10 BAR1:10 WILD:10 BAR3:10 BAR1:10 H7:10? BAR2:10 BAR1:10 L7:10 BAR3:10 H7:10?
              BAR1:10 BAR2:10 BAR3:10 BAR1:10 BAR2:10 WILD:10 L7:10 BAR2:10 BAR1:10 L7:10 BAR3:10 BAR2:10
              BAR1:10 BAR3:10 L7:10 BAR2:10
          11 | BAR2:10 H7:10? BAR1:10 BAR2:10 BAR3:10 BAR1:10 BAR2:10 H7:10? BAR1:10 BAR2:10 L7:10 WILD:10
              BAR1:10 BAR2:10 BAR3:10 BAR1:10 H7:10? BAR2:10 BAR1:10 BAR3:10 BAR2:10 L7:10 BAR3:10 BAR1:10 L7:10
              BAR3:10 BAR1:10 L7:10
          7 | L7:10 BAR2:10 BAR1:10 BAR3:10 H7:10? BAR1:10 BAR2:10 WILD:10 BAR1:10 BAR3:10 BAR2:10 BAR1:10
              H7:10? BAR3:10 BAR1:10 L7:10 BAR2:10 BAR1:10 L7:10 BAR2:10 BAR1:10 BAR3:10 L7:10 BAR2:10 BAR1:10
              BAR3:10 BAR2:10 BAR1:10
    )");
    reels("club", R"(
          9 | BAR3:10 L7:10 H7:10? BAR2:10 BAR1:10 BAR3:10 L7:10 BAR1:10 BAR3:10 WILD:10 BAR1:10 BAR2:10 L7:10
              BAR3:10 H7:10? BAR1:10 BAR2:10 L7:10 BAR1:10 BAR2:10 H7:10? BAR1:10 BAR2:10 BAR3:10 BAR1:10
              BAR2:10 L7:10 BAR1:10
          3 | H7:10? BAR3:10 BAR2:10 WILD:10 BAR1:10 L7:10 H7:10? BAR1:10 BAR2:10 BAR3:10 BAR1:10 BAR2:10 L7:10
              BAR1:10 BAR3:10 BAR2:10 BAR1:10 L7:10 BAR3:10 BAR2:10 BAR1:10 L7:10 H7:10? BAR2:10 BAR1:10 BAR3:10
              BAR2:10 BAR1:10
          16 | H7:10? BAR2:10 BAR3:10 BAR1:10 BAR2:10 BAR3:10 BAR1:10 L7:10 BAR3:10 BAR1:10 L7:10 BAR2:10
              BAR1:10 BAR3:10 L7:10 BAR1:10 WILD:10 BAR2:10 BAR1:10 H7:10? BAR2:10 BAR1:10 L7:10 BAR2:10 BAR1:10
              BAR3:10 BAR2:10 BAR1:10
    )");
    lines(5, R"(
        WILD     250  all  WILDS
        RED 7    40   all  RED WILDS
        BLUE 7   20   all  BLUE WILDS
        3 BARS   8    all  THREE WILDS
        2 BARS   5    all  TWO WILDS
        1 BAR    2    all  ONE WILDS
    )")
        .inLineBets();
    add(Twins{.Of = "WILD H7 L7 BAR3 BAR2 BAR1", .Suffix = "_WM", .Hits = 17, .Among = 271});
    // The goals count one after another: 30, then 30 + 45 = 75, then 75 + 75 = 150, the totals the
    // player is told. Goals, the texts in Gifts and the steps of the Gifts part below belong
    // together by position, so a fourth goal needs a fourth of each.
    add(Meter{.Counts = "WILD_WM H7_WM L7_WM BAR3_WM BAR2_WM BAR1_WM",
              .Goals = "30 45 75",
              .AreInTurn = true,
              .Gifts = "A PRIZE | A WHEEL OR SADDLEBAGS | FREE SPINS, A WHEEL OR SADDLEBAGS",
              .EndsEmpty = true,
              .Opens = "AtAverageBet",
              .In = "base"});
    // The parts find each other by name: the meter opens AtAverageBet, that opens Gifts, and its
    // steps open the wheels, the board or the free spins. A renamed part must be renamed in these
    // texts too.
    add(AtAverageBet{.Opens = "Gifts"});
    add(Gifts{.Steps = "10:4 15:4 25:4 50:3 | Wheel PickBoard | FreeSpins*7 PickBoard Wheel2"});
    // The counts add up to 2 + 2 + 1 + 1 = 6, one prize for each bag in two rows of three. Two
    // bags thus bring at least 5 + 5 = 10 and at most 50 + 25 = 75.
    add(PickBoard{.Picks = 2,
                  .Prizes = "5:2 10:2 25:1 50:1",
                  .AreDealt = true,
                  .Title = "OPEN TWO SADDLEBAGS",
                  .Cover = "saddlebag",
                  .Rows = "3 3",
                  .TellsCoins = true});
    add(Wheel{.Wedges = "1776:1 10:25 25:15 50:10 15:15 10:45 1776:1 15:20 10:25 100:5 25:20 15:30"});
    add(Wheel{.Name = "Wheel2",
              .Wedges = "1776:1 10:20 25:15 50:25 15:15 10:20 1776:1 15:20 10:20 100:15 25:20 15:20"});
    add(FreeSpins{.Reels = "club"});
    add(Favours{.In = "FreeSpins", .Of = "WildReels*1:1 WildReels*2:1 X5:2 X10:2 5:2 10:2"});
    // The count is 0 here because the favours bring their own: WildReels*1 or WildReels*2. The
    // name must match the one in those texts.
    add(SpreadingWilds{
        .Name = "WildReels", .Wild = "WILD", .Reels = "1 2 3", .GrowsEarly = true, .Count = "0", .In = "FreeSpins"});
    // Stops counted from 0 on the base strips, one for each reel: 1, 1 and 4 are places of H7.
    presets("WILD: 4 11 7 mega_win, RED 7: 1 1 4 super_win, BLUE 7: 2 10 0 big_win");
    tell("WILD", "The twins stand for any symbol on a line.");
    tell("WILD_WM H7_WM BAR1_WM",
         "Stars fill the meter. It holds three gifts: a prize at 30 stars, a wheel or saddlebags at 75, and free "
         "spins, a wheel or saddlebags at 150. Each is played at the average of your bets since the last gift.");
    returns(0.9360, 0xaa17d4f516ef8635);
}

namespace pyxa {
namespace {

// Holds just a position in the favours' list, so it means the right favour only while that list
// keeps its order.
struct FavourDrawn : Decision {
    int Index = 0;  // among them

    void members(engine::Members& m) override { m("Index", Index); }
};

class FavoursRule : public Deciding<FavourDrawn> {
public:
    FavoursRule(Rules& rules, const Favours& options)
        : Deciding(rules, options.Name), Of(rules, options.Of), _in(rules, options.In) {
        testersFix(Of);
    }

    Prizes Of;
    // Tells coin favours from the others. The rule pays by this test and the show counts by it, so
    // the coins shown and the coins paid can't drift apart.
    static bool pays(const Prizes::Prize& favour) { return favour.isPlain() && favour.Factor > 0; }

    // The decision has to exist before multiply and pay look for it, hence the draw at the
    // beginning of the spin. X5 and X10 are named to connect because no part has these names;
    // multiply deals with them.
    void join(Order& order) override {
        _in.connect();
        Of.connect("X5 X10");
        order.at<&FavoursRule::draw>(Step::Begin, *this);
        order.at<&FavoursRule::multiply>(Step::Factors, *this);
        order.at<&FavoursRule::pay>(Step::Features, *this);
    }

private:
    // Null when the spin has no favour, as in the base game, which the callers take as nothing to
    // do.
    const Prizes::Prize* favourOf(const Spin& spin) const {
        return in(spin) ? &Of[static_cast<std::size_t>(in(spin)->Index)] : nullptr;
    }
    void draw(Spin& spin) {
        if (!_in(spin)) return;
        const std::size_t drawn = Of.draw();
        decide(spin).Index = static_cast<int>(drawn);
        // Only favours that open a part are handed on here. The others wait for multiply or pay.
        if (Of[drawn].Opens) Of.give(spin, Of[drawn], Name);
    }
    // Goes by the text of the favour: X5 multiplies each win of the reels by 5, any other text
    // with an X in front by 10. A further multiplier needs its own case here and its name in join.
    void multiply(Spin& spin) {
        const Prizes::Prize* favour = favourOf(spin);
        if (!favour || favour->Text.front() != 'X') return;
        for (Combo& win : spin.reelsCombos()) win.Factor *= favour->Text == "X5" ? 5 : 10;
    }
    void pay(Spin& spin) {
        const Prizes::Prize* favour = favourOf(spin);
        if (favour && pays(*favour)) spin.pay(Name, favour->Factor);
    }

    During _in;
};

// Before each free spin the player opens one of five saddlebags, and whichever it is, the favour is in it. Coins are
// counted at once. A board below the meter tells the favour as long as the spin lasts.
class FavoursShow : public Show {
public:
    FavoursShow(SlotGameController& game, const FavoursRule& rule) : Show(game, rule), _rule(rule) {
        addRow();
        _board = Skin::addObject(game.object(), "Favour", {-556, -44}, {160, 56});
        addPicture(*_board, "meter", {{"main", game.Look.Main}});
        _text = Skin::addText(*_board, "", {0, 1}, {132, 40}, Skin::golden(26));
        _text->shrinksTo = 12;
        _board->setActive(false);
    }

    // Plays the favour before the reels are seen to turn for it. The board is hidden while the
    // player chooses, since it would give the favour away, and only then gets the same text as the
    // opened bag. Wild reels and multipliers end here; coins are also counted, with a tune chosen
    // by their factor.
    Routine begin(const Spin& spin) override {
        const FavourDrawn* drawn = _rule.in(spin);
        _board->setActive(drawn != nullptr);
        if (!drawn) co_return;
        const Prizes::Prize& favour = _rule.Of[static_cast<std::size_t>(drawn->Index)];
        const PickPrize look = lookOf(favour, spin.Bet);
        _board->setActive(false);
        co_await pick(look);
        _text->setText(look.Text);
        _board->setActive(true);
        if (!FavoursRule::pays(favour)) co_return;
        game().Music->playTune(favour.Factor);
        game().count(inCoins(favour.Factor, spin.Bet));
        co_await game().pause(1);
    }
    // Between free spins the board may stay, as begin renews it. After the last one nothing else
    // would take it away.
    void rest(const Spin& spin) override {
        if (!spin.HasNext) breakOff();
    }
    void breakOff() override {
        _board->setActive(false);
        _row->disappear(0);
    }

private:
    // Builds the row once and leaves it hidden; pick uses it again for each spin. Bags 184 wide
    // stand 212 apart, which leaves gaps of 28, and the outer ones reach to 2 * 212 + 92 = 516,
    // inside the 640 on either side of the middle.
    void addRow() {
        constexpr float step = 212, size = 184;
        SceneObject& row = Skin::addObject(game().object(), "BonusGame", {}, {1280, 720});
        row.add<Canvas>(150);
        Skin::addShroud(row, 0.6F);
        Skin::addText(row, "OPEN ONE FOR THIS SPIN", {0, 154}, {1000, 70}, Skin::golden(52));
        const PicturePtr bag = drawPicture(MachineArt::of(game().Look.Art).name("saddlebag"), {size, size});
        for (const float place : {-2, -1, 0, 1, 2}) {
            PickItem& item = addPickItem(row, {place * step, 20}, {size, size}, bag, nullptr, game().Look.Buttons);
            item.Picked.add<&FavoursShow::choose>(*this);
            _bags.emplace_back(item);
        }
        _row = row.add<GameWidget>();
        row.setActive(false);
    }

    // The order of the tests matters: favours that open a part come first, then those with an X,
    // and what is left is taken for coins. X10 becomes WINS 10X, and a factor of 5 becomes the
    // coins it is worth at this bet.
    PickPrize lookOf(const Prizes::Prize& favour, std::int64_t bet) const {
        constexpr Vec2 size{184, 184};
        const std::string number(favour.Text);
        if (favour.Opens)
            return {drawPicture(MachineArt::of(game().Look.Art).name("twins"), size),
                    favour.Count > 1 ? "2 WILD REELS" : "1 WILD REEL"};
        if (number.front() == 'X')
            return {drawPicture("symbol", size, {{"role", "star"}}), "WINS " + number.substr(1) + "X"};
        return {drawPicture("symbol", size, {{"role", "coin"}}),
                "+" + StringUtil::getUSFormat4Symbols(inCoins(favour.Factor, bet))};
    }

    // Waits for a click, then shows the given favour in whichever bag was chosen. The favour comes
    // by value, so it lasts through all the pauses of the routine.
    Routine pick(PickPrize favour) {
        constexpr Color shade{0.5F, 0.5F, 0.5F, 1};
        for (const auto& bag : _bags) {
            bag->initialize();
            // Undoes the shade that the last pick left on the other bags.
            bag->Cover->object().get<Image>()->color = {};
        }
        // Must be cleared before the wait, or the bag of the last spin would end it at once.
        _picked = {};
        _row->appear();
        co_await until([this] { return bool(_picked); });
        game().play("symbol_pick_click");
        for (const auto& bag : _bags) {
            // All bags are disabled, the chosen one too, so no second click can change the pick
            // while it shakes and opens.
            bag->disable();
            if (bag.get() != _picked.get()) bag->Cover->object().get<Image>()->color = shade;
        }
        co_await world().tweens().shake(_picked->object(), {15, 1.5F, 0}, 32, 45, 0.8F);
        game().play("symbol_reveal_coin");
        _picked->showIcon(0, favour);
        co_await seconds(1.4);
        _row->disappear();
    }
    // Only notes the bag. The routine waiting in pick sees it and goes on.
    void choose(PickItem& bag) { _picked = bag; }

    const FavoursRule& _rule;
    Ref<GameWidget> _row;
    std::vector<Ref<PickItem>> _bags;
    Ref<PickItem> _picked;
    Ref<SceneObject> _board;
    Ref<Label> _text;
};

// Pairs the rule with its show, and stands here because both types must be complete.
Part* Favours::make(Rules& rules) const {
    return new Shown<FavoursRule, FavoursShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
