#include "core/ui/ButtonWidget.h"
#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/parts/MeterRule.h"
#include "slots/engine/rules/Prizes.h"

namespace pyxa {
namespace {

// The road along the coast. Each village that is reached gives one of its prizes; after the last one it begins anew.
struct Road {
    std::string_view Name = "Road";
    std::string_view Villages;  // in each row a village and its prizes: "Limona | 3:600 2:300"

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Five lines. The scooter pays five times, and signposts lead it to five villages, each with greater prizes.
MACHINE(Machine099, "Lemon Coast Scooter") {
    look({.Main = "#1c8a9a",
          .Accent = "#fff27a",
          .Buttons = "#f0642a",
          .InfoButton = "#3a9a3a",
          .BackgroundMain = "#a8f0ff",
          .FreeGameMain = "#ffc080",
          .Symbols = "* ink=#0a343e; CH cherry; RT route; FG scatter",
          .Music = "machine_music_fiesta",
          .FreeGameMusic = "free_spins_music"});
    symbols("BL W5=5 R7 B3 B2 B1 CH FG RT*");
    symbolsMultiply();
    reels(R"(
        77 | BL W5 BL B1 BL B1 BL B1 BL B3 BL B1 BL B1 BL B2 BL B3 BL CH BL FG BL B3 BL B1 BL B1 BL FG BL B3 BL B1 BL CH
             BL B3 BL B1 BL B2 BL R7 BL B3 BL RT BL CH BL B3 BL B1 BL B1 BL FG BL B3 BL B1 BL B2 BL B3 BL B1 BL B1 BL FG
             BL B3 BL B1 BL RT BL B2
        77 | BL W5 BL B2 BL B1 BL B2 BL FG BL R7 BL B3 BL B2 BL B1 BL B2 BL R7 BL FG BL B2 BL B2 BL B1 BL FG BL R7 BL CH
             BL FG BL B2 BL B2 BL FG BL B3 BL RT BL CH BL FG BL B2 BL B1 BL R7 BL FG BL R7 BL B2 BL FG BL B2 BL B1 BL CH
             BL FG BL R7 BL RT BL B2
        77 | BL W5 BL B1 BL B1 BL B2 BL B3 BL B1 BL B1 BL B2 BL B3 BL B1 BL FG BL B3 BL B1 BL B1 BL FG BL B3 BL B1 BL CH
             BL B3 BL B1 BL B2 BL R7 BL B3 BL B2 BL CH BL B3 BL B1 BL B1 BL FG BL B3 BL B1 BL B2 BL B3 BL B1 BL B1 BL FG
             BL B3 BL B1 BL RT BL B2
    )");
    reels("free", R"(
        77 | W5 W5 W5 B1 BL B1 BL B2 BL B3 BL B1 BL B1 BL B2 BL B3 BL CH BL R7 BL B3 BL B1 BL B1 BL CH BL B3 BL B1 BL CH
             BL B3 BL B1 BL B2 BL R7 BL B3 BL B2 BL CH BL B3 BL B1 BL B1 BL R7 BL B3 BL B1 BL B2 BL B3 BL B1 BL B1 BL CH
             BL B3 BL B1 BL CH BL B2
        77 | W5 W5 W5 B2 BL B1 BL B2 BL B2 BL R7 BL B3 BL B2 BL B1 BL B1 BL R7 BL B3 BL B2 BL B2 BL CH BL B3 BL R7 BL CH
             BL B3 BL B2 BL B2 BL R7 BL B3 BL B2 BL CH BL B3 BL B2 BL B1 BL R7 BL B3 BL R7 BL B2 BL B3 BL B2 BL B1 BL CH
             BL B3 BL R7 BL CH BL B2
        77 | W5 W5 W5 B1 BL B1 BL B2 BL B3 BL B1 BL B1 BL B2 BL B3 BL B1 BL R7 BL B3 BL B1 BL B1 BL CH BL B3 BL B1 BL CH
             BL B3 BL B1 BL B2 BL R7 BL B3 BL B2 BL CH BL B3 BL B1 BL B1 BL R7 BL B3 BL B1 BL B2 BL B3 BL B1 BL B1 BL CH
             BL B3 BL B1 BL CH BL B2
    )");
    lines(5, R"(
        W5     2.4  all    W5
        R7     10   all    W5 R7
        B3     4    all    W5 B3
        B2     2    all    W5 B2
        B1     0.8  all    W5 B1
        ANY_B  0.4  all    W5 B3 B2 B1
        CH3    2    any=3  W5 CH
        CH2    0.6  any=2  W5 CH
        CH1    0.2  any=1  W5 CH
    )");
    add(Meter{.Counts = "RT",
              .Goals = "10 15 20 25 30",
              .AreInTurn = true,
              .Opens = "Road",
              .IsPerBet = true,
              .In = "base",
              .PalesIn = "FreeSpins"});
    add(Road{.Villages = R"(
        LIMONA        | 3:600 2:300 1:100
        PORTO GIALLO  | 6:600 5:300 4:100
        SANTA SCORZA  | 15:500 12:300 10:150 7:50
        MARE DOLCE    | 25:500 15:300 12:150 10:50
        CIMA DEL SOLE | 100:600 75:250 60:100 50:50
    )"});
    add(FreeSpins{.When = "any>=3 FG", .Count = "8", .More = "none", .Reels = "free"});
    add(WelcomeSpins{.Stops = "1: 47 47 43, 2: 69 67 75, 3: 78 77 76, 4: 46 45 44, 5: 48 76 77, 6: 77 13 2"});
    add(Landings{.When = "any>=1 RT"});
    add(Tips{.Says = R"(
        SIGNPOSTS LEAD YOUR SCOOTER TO THE NEXT VILLAGE. EACH BET HAS A JOURNEY OF ITS OWN
        THREE LIGHTHOUSES IN FULL VIEW WIN 8 FREE SPINS
    )",
             .AreForNewBets = true});
    add(Greeting{.Symbols = "RT", .After = 2, .IsBeforeMusic = true});
    presets("FG: 29 31 29, RT 3: 77 77 77, RT 2: 47 47 47, RT 1: 69 47 69, W5: 1 1 1");
    tell("W5", "Stands for any symbol on a line but lighthouses and signposts, and multiplies the win by 5.");
    tell("CH", "One on a line pays already.");
    tell("FG", "Three of them in full view win 8 free spins.");
    tell("RT",
         "In full view it shows your scooter the way. Each village that it reaches has a prize for you, and the last "
         "one pays up to 100 times your bet.");
    returns(0.9333, 0x4e7e94f2c2324215);
}

namespace pyxa {
namespace {

struct VillageReached : Decision {
    int Number = 0;  // from 1 on
    double Factor = 0;

    void members(engine::Members& m) override { m("Number", Number)("Factor", Factor); }
};

class RoadRule : public Deciding<VillageReached> {
public:
    RoadRule(Rules& rules, const Road& options) : Deciding(rules, options.Name) {
        for (std::string_view row : split(options.Villages, "\n")) {
            const auto [name, prizes] = divide(row, '|');
            if (!prizes.empty()) testersFix(_villages.emplace_back(trim(name), Prizes(rules, prizes)).Prizes);
        }
    }

    int count() const { return static_cast<int>(_villages.size()); }
    int signposts() const { return _meter->count(); }
    int needed() const { return _meter->goal(); }
    int neededIn(const Spin& spin) const { return _meter->in(spin)->Goal; }  // before a village was reached there
    std::string_view nameOf(int village) const { return _villages.at(static_cast<std::size_t>(village - 1)).Name; }
    // How many the scooter has behind it.
    int reached() const { return _meter->reached(); }

    void join(Order&) override { _meter = &_rules.part<MeterRule>("Meter"); }
    void award(Spin& spin, int village) override {
        Prizes& prizes = _villages.at(static_cast<std::size_t>(village - 1)).Prizes;
        VillageReached& reached = decide(spin);
        reached.Number = village;
        reached.Factor = prizes[prizes.draw()].Factor;
        spin.pay(Name, reached.Factor);
    }

private:
    struct Village {
        std::string_view Name;
        pyxa::Prizes Prizes;
    };
    std::deque<Village> _villages;
    const MeterRule* _meter = nullptr;
};

// The villages above the reels light up as the scooter reaches them. Then the map opens, too, and shows it arrive.
class RoadShow : public Show {
public:
    RoadShow(SlotGameController& game, RoadRule& rule) : Show(game, rule), _rule(rule) {
        SceneObject& button = Skin::addObject(game.object(), "Map", {-568, -26}, {128, 52});
        button.add<Canvas>(60);
        _button = Skin::addButton(button, "MAP", {}, {128, 52}, game.Look.Buttons);
        _button->object().getOrAdd<Button>().clicked.add<&RoadShow::press>(*this);
        addMap();
    }

    void onUpdate() override { _button->setInteractable(!game().isBusy() && !game().isAutoSpin()); }

    void refresh() override {
        game().Lights->upTo("place", _rule.reached());
        writeMap();
        if (game().hasNewBet()) _seen = whereNow();
    }

    Routine begin(const Spin&) override {
        if (_map->active()) closeMap();
        co_return;
    }

    Routine play(const Spin& spin) override {
        const VillageReached* reached = _rule.in(spin);
        if (!reached) co_return;
        game().play("meter_full");
        co_await game().clearWins();
        co_await seconds(1);
        co_await ride(spin, reached->Number);
        const std::int64_t win = inCoins(reached->Factor, spin.Bet);
        const bool isLast = reached->Number == _rule.count();
        co_await game().PopUp->tell(win, {.Title = std::string(_rule.nameOf(reached->Number)),
                                          .Tune = isLast ? "jackpot_grand" : "bonus_popup"});
        game().Music->playTune(reached->Factor);
        game().count(win);
        if (isLast) co_await beginAnew();
        writeMap();
        game().play("multiplier_up");
        co_await seconds(2);  // where does the road lead now?
        _seen = whereNow();
        closeMap();
    }

    void rest(const Spin& spin) override {
        if (_rule.in(spin)) refresh();
    }
    void breakOff() override {
        if (_map->active()) closeMap();
    }

private:
    static constexpr float row = 58, road = -250;

    // The map still shows the way as it was before this game, but its signposts are complete. Half of it is worth
    // seeing.
    Routine ride(const Spin& spin, int village) {
        const int needed = _rule.neededIn(spin);
        _ways[static_cast<std::size_t>(village - 1)]->setText(signposts(needed, needed));
        openMap();
        _scooter->place.position = {road, placeOf(village - 0.5), 0};
        co_await seconds(0.5);
        game().play("reel_nudge");
        co_await World::current().tweens().move(*_scooter, {road, placeOf(village), 0}, 1.2F).ease(Ease::InOutQuad);
        game().Lights->upTo("place", village);
        game().play("goal_reached");
        _ways[static_cast<std::size_t>(village - 1)]->setText("★");
        co_await seconds(1);
    }

    // The stars go out one after the other.
    Routine beginAnew() {
        for (const auto& way : _ways) {
            way->setText("");
            game().play("multiplier_reset");
            co_await seconds(0.3);
        }
        game().Lights->upTo("place", 0);
    }

    // It closes by itself when the scooter has reached a village.
    void openMap() {
        _map->setActive(true);
        _close->setActive(!game().isBusy());
        game().play("window_open");
        game().Music->begin("bonus_music");
    }
    void closeMap() {
        _riding.kill();
        _map->setActive(false);
        game().play("window_close");
        game().Music->end();
    }

    void addMap() {
        const Vec2 size{640, row * static_cast<float>(_rule.count()) + 170};
        _map = Skin::addObject(game().object(), "RouteMap", reelsWindow.center(), size);
        _map->add<Canvas>(190);  // below what the villages pay
        addPicture(*_map, "page", {{"main", game().Look.Main}});
        Skin::addText(*_map, "THE LEMON COAST", {0, size.y / 2 - 42}, {540, 50}, Skin::golden(34));
        TextStyle name = Skin::plain(28), way = Skin::golden(28);
        name.align = TextStyle::Align::Left;
        way.align = TextStyle::Align::Right;
        const float length = row * static_cast<float>(_rule.count());
        addPicture(Skin::addObject(*_map, "Road", {road, placeOf(0) - length / 2}, {44, length + 44}),
                   game().Look.Art + "/road");
        for (int i = 1; i <= _rule.count(); i++) {
            Skin::addText(*_map, _rule.nameOf(i), {-50, placeOf(i)}, {300, row}, name);
            _ways.emplace_back(Skin::addText(*_map, "", {160, placeOf(i)}, {240, row}, way));
        }
        _scooter = Skin::addObject(*_map, "Scooter", {}, {84, 70});
        addPicture(*_scooter, game().Look.Art + "/scooter");
        _close = Skin::addCloseButton(*_map).object();
        _close->add<Canvas>(270);  // before the top bar, whose MENU would hear of Escape first
        _close->getOrAdd<Button>().clicked.add<&RoadShow::press>(*this);
        _map->setActive(false);
    }

    // On the map: that of a village, or of whatever lies between two of them. The road begins at 0.
    float placeOf(double village) const {
        return row * (static_cast<float>(_rule.count()) / 2 - static_cast<float>(village)) - 25;
    }

    // Each bet has a journey of its own.
    void writeMap() {
        const int reached = _rule.reached();
        const std::string way = signposts(_rule.signposts(), _rule.needed());
        for (int i = 0; i < _rule.count(); i++)
            _ways[static_cast<std::size_t>(i)]->setText(i < reached ? "★" : i == reached ? way : "");
        _riding.kill();  // it may be on its way to where it was at another bet
        _scooter->place.position = {road, placeOf(whereNow()), 0};
    }
    static std::string signposts(int found, int needed) {
        return std::to_string(found) + "/" + std::to_string(needed) + " SIGNPOSTS";
    }
    double whereNow() const { return _rule.reached() + static_cast<double>(_rule.signposts()) / _rule.needed(); }

    // Between games it opens and closes. The scooter rides on from where the player saw it the last time.
    void press(Button&) {
        if (game().isBusy() || game().isAutoSpin()) return;  // also between its games
        if (_map->active()) return closeMap();
        writeMap();  // whoever closed it early has left the scooter on its way
        openMap();
        const double from = std::exchange(_seen, whereNow());
        if (from == _seen) return;
        game().play("reel_nudge");
        _scooter->place.position = {road, placeOf(from), 0};
        _riding = world().tweens().move(*_scooter, {road, placeOf(_seen), 0}, 1.2F).delay(0.3F).ease(Ease::InOutQuad);
    }

    const RoadRule& _rule;
    Ref<ButtonWidget> _button;
    Ref<SceneObject> _map, _scooter, _close;
    std::vector<Ref<Label>> _ways;  // on it, to each village
    Tween _riding;
    double _seen = 0;  // where the scooter was on the map
};

Part* Road::make(Rules& rules) const {
    return new Shown<RoadRule, RoadShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
