/*
 * Defines a slot machine by its strips, its pay table and a meter that opens a wheel, and adds a
 * tour through towns. WorldTourRule reads the towns from a text table, keeps the player's place,
 * and in award decides a whole turn at once: steps, fields with prizes, coins and whether the town
 * is done. WorldTourShow then plays that TownTravelled back without a draw of its own, so what is
 * seen follows what was paid. Fields count from 0 throughout, so the number of fields behind the
 * player is also the index of the next one.
 */
#include <cmath>
#include <numeric>

#include "core/ui/ButtonWidget.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/RisingSound.h"
#include "slots/engine/dress/WheelPlace.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/AverageBet.h"

namespace pyxa {
namespace {

// A tour through ten towns. A wheel tells how many fields the player moves on, and some fields have prizes: those on
// which they land, milestones also when they only pass them, and the last one. Since the tour takes many games, all of
// it is paid at the average of their bets.
struct WorldTour {
    // The meter opens the tour by this word, so it has to match Opens there. Prizes are paid under
    // it too.
    std::string_view Name = "Tour";
    // In each row a town, its fields, those with a prize for landing and what these pay, its milestones and what they
    // pay, and what the last field pays.
    std::string_view Towns;

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Five lines of sevens and bars, and a jackpot that takes no wilds. Postmarks lead the player round the world.
MACHINE(Machine117, "Penny Farthing Passport") {
    look({.Main = "#7a2a1c",
          .Accent = "#ffe6b0",
          .Buttons = "#1f7a7a",
          .InfoButton = "#c8861c",
          .BackgroundMain = "#ffe4c0",
          .FreeGameMain = "#c0d8ff",
          .Symbols = "* ink=#30120c; JACKPOT jackpot",
          .Music = "machine_music_classic",
          .Tunes = "8 25 >100"});
    symbols("BLANK JACKPOT* WILD H7 M7 L7 BAR3 BAR2 BAR1");
    reels(R"(
         7 | BLANK:15 BAR3:10 BLANK:10 BAR2:15 BLANK:10 L7:15 BLANK:10 JACKPOT:10 BLANK:10 H7:15 BLANK:10 M7:10 BLANK:10
             BAR1:10 BLANK:10 WILD:15 BLANK:10 M7:10 BLANK:10 BAR3:10 BLANK:15 L7:15
         7 | BLANK:10 BAR3:10 BLANK:15 BAR2:15 BLANK:15 L7:15 BLANK:5 JACKPOT:5 BLANK:5 H7:10 BLANK:5 M7:5 BLANK:5
             BAR1:10 BLANK:10 WILD:15 BLANK:10 M7:10 BLANK:10 L7:10 BLANK:10 BAR1:10
         7 | BLANK:20 BAR3:15 BLANK:15 BAR2:15 BLANK:20 L7:10 BLANK:5 JACKPOT:3 BLANK:5 H7:5 BLANK:5 M7:10 BLANK:10
             BAR1:10 BLANK:10 WILD:15 BLANK:10 M7:10 BLANK:20 BAR2:10 BLANK:15 BAR1:15
    )");
    // No other row takes JACKPOT, so two of them and a WILD pay nothing. BAR3 BAR2 WILD fits
    // ANY_BAR alone and pays 1.
    lines(5, R"(
        JACKPOT  1000  all  JACKPOT
        WILD     100   all  WILD
        H7       25    all  H7 WILD
        M7       15    all  M7 WILD
        L7       10    all  L7 WILD
        ANY_7    4     all  H7 M7 L7 WILD
        BAR3     8     all  BAR3 WILD
        BAR2     4     all  BAR2 WILD
        BAR1     2     all  BAR1 WILD
        ANY_BAR  1     all  BAR1 BAR2 BAR3 WILD
    )");
    awaits("all JACKPOT on lines");
    // Three chances of 1/12 come to a quarter of a postmark a spin on average, so 50 of them take
    // about 200 spins.
    add(Meter{.Chances = "0.0833333333333333 0.0833333333333333 0.0833333333333333", .Goals = "50", .Opens = "Tour"});
    // A prize is drawn evenly from its list, so a value that stands there twice comes twice as
    // often: 20 25 25 50 pays 25 in half of the cases. Fields count from 0, so the last of
    // BRIGHTON is 17.
    add(WorldTour{.Towns = R"(
        BRIGHTON | 18 | 3 7 11 15                | 20 25 25 50 | 13          | 15 20 25 | 20 25
        BRUGES   | 20 | 2 7 12 17                | 15 20 20 50 | 14          | 15 20 25 | 25 25
        LYON     | 20 | 3 8 13 18                | 25 25 25 50 | 14          | 20 25 25 | 25 30
        TURIN    | 25 | 4 9 14 19 22             | 20 25 25 25 | 17          | 20 20 25 | 30 30
        VIENNA   | 25 | 4 9 14 19 22             | 20 25 25 25 | 11 22       | 20 20 20 | 30 40
        ATHENS   | 30 | 4 9 14 19 24 27          | 20 25 25 25 | 14 25       | 20 20 25 | 40 40
        CAIRO    | 35 | 3 8 13 18 23 28          | 25 25 50 50 | 15 25       | 20 20 25 | 40 50
        BOMBAY   | 40 | 4 9 14 19 24 29 34       | 25 25 50 50 | 12 26 36    | 20 20 20 | 40 50
        KYOTO    | 40 | 3 8 13 18 23 28 36       | 25 25 50 50 | 11 24 32    | 20 20 20 | 50 50
        HONOLULU | 50 | 3 8 13 18 22 27 32 40 44 | 25 25 50 50 | 11 22 36 45 | 20 25 25 | 50 100
    )"});
    // Counted from 0, place 7 of each strip is JACKPOT, 9 is H7 and 15 is WILD. These numbers have
    // to follow when symbols are added to the strips or moved.
    add(NearMisses{.Chance = 0.01, .Stops = "7 7 6, 7 7 8, 7 7 5, 7 7 9, 7 7 15, 9 7 7, 15 7 7, 15 15 7"});
    add(Tips{.Says = "FIFTY POSTMARKS TURN THE WHEEL THAT TAKES YOU ON ROUND THE WORLD"});
    tell("WILD", "Stands for any symbol on a line but the jackpot.");
    tell("JACKPOT", "Three on a line pay 1,000 times your bet.");
    tell("",
         "Any reel may bring a postmark. Fifty of them turn the wheel that takes you on round the world, where prizes "
         "wait in ten towns. They are paid at the average of your bets since you set out.");
    returns(0.9381, 0x9fde69f94bce2569);
}

namespace pyxa {
namespace {

// The draw, the labels of the wheel and the list for testers all use this, so that they agree.
constexpr int mostSteps = 10;  // on the wheel

// The members stand in the order of the cells in a row, since the rule fills them by position.
struct Town {
    // A view and no copy, so the text it is cut from has to outlive the rule. Here that is a
    // literal.
    std::string_view Name;
    int Fields = 0;
    std::vector<int> Landings, LandingPrizes, Milestones, MilestonePrizes, LastPrizes;
};

struct TownTravelled : Decision {
    int Town = 0;
    int From = 0, Steps = 0;  // fields that were behind the player before, and those that follow
    // Runs in step with Coins. A field can stand here twice: 22 in VIENNA is a milestone and also
    // pays for landing.
    std::vector<int> Fields;  // with prizes, as they are reached
    std::vector<std::int64_t> Coins;
    bool IsOver = false;  // the town

    void members(engine::Members& m) override {
        m("Town", Town)("From", From)("Steps", Steps)("Fields", Fields)("Coins", Coins)("IsOver", IsOver);
    }
};

class WorldTourRule : public Deciding<TownTravelled> {
public:
    WorldTourRule(Rules& rules, const WorldTour& options) : Deciding(rules, options.Name) {
        for (std::string_view row : split(options.Towns, "\n")) {
            const std::vector<std::string_view> cells = split(row, "|");
            // Passes over whatever is no full row, such as the blank ends of the raw text.
            if (cells.size() != 7) continue;
            std::vector<std::vector<int>> numbers;
            for (std::string_view cell : cells) {
                // The name gets a list as well, though its words are not read as numbers, so that
                // numbers and cells share their indexes.
                numbers.emplace_back();
                for (std::string_view word : split(numbers.size() > 1 ? cell : ""))
                    numbers.back().push_back(wholeNumber(word));
            }
            // An empty cell for the number of fields throws here, while an empty list of prizes
            // would go unnoticed until it is drawn from.
            Towns.push_back(
                {trim(cells[0]), numbers[1].at(0), numbers[2], numbers[3], numbers[4], numbers[5], numbers[6]});
        }
        rules.Tables.record(options.Towns);
    }

    std::vector<Town> Towns;
    int present() const { return _town; }  // the town in which the player is
    int behind() const { return _behind; }

    // Counted as the game begins, so that the bet of the game that turns the wheel is part of the
    // average.
    void join(Order& order) override { order.at<&WorldTourRule::countBet>(Step::Begin, *this); }
    void award(Spin& spin, int) override;
    void kept(engine::Members& m) override {
        m("MapIndex", _town)("StepCount", _behind);
        _averageBet.members(m);
    }
    // Brings a kept place that does not fit the table back to a start. The town comes first, as it
    // sets the limit for the fields. A player with all fields behind them is out of range too,
    // because award moves on to the next town at once. At least one town is needed.
    void check() override {
        if (_town < 0 || _town >= static_cast<int>(Towns.size())) _town = 0;
        if (_behind < 0 || _behind >= Towns[static_cast<std::size_t>(_town)].Fields) _behind = 0;
        _averageBet.check();
    }
    std::vector<std::string> cheats() const override {
        std::vector<std::string> steps{"rnd"};
        for (int i = 1; i <= mostSteps; i++) steps.push_back(std::to_string(i));
        for (const Town& town : Towns) steps.emplace_back(town.Name);
        return steps;
    }
    // Takes the words that cheats lists. A town puts the player at its start and leaves the fixed
    // steps and the average bet as they are.
    void force(std::string_view text) override {
        const auto town = std::ranges::find(Towns, text, &Town::Name);
        // No town has this name, so it is a number of steps, or "rnd", which stores 0 and gives
        // the turn back to the draw.
        if (town == Towns.end()) return void(_fixed = text == "rnd" ? 0 : wholeNumber(text));
        _town = static_cast<int>(town - Towns.begin());
        _behind = 0;
    }
    std::string_view bonusGame() const override { return "wheel_bonus"; }

private:
    void countBet(Spin& spin) { _averageBet.count(spin.Bet); }
    // The list must not be empty, since an index into it is drawn.
    int any(const std::vector<int>& prizes) {
        return prizes[_rules.Randomizer.below(static_cast<std::uint32_t>(prizes.size()))];
    }

    int _town = 0;
    int _behind = 0;         // fields
    AverageBet _averageBet;  // since the tour began
    // Holds for every later turn until force changes it; 0 means that the draw counts.
    int _fixed = 0;          // steps, by testers, who may also go to any town
};

void WorldTourRule::award(Spin& spin, int) {
    const Town& town = Towns[static_cast<std::size_t>(_town)];
    // Drawn even when testers have fixed the steps, so that a fixed turn uses up the same random
    // number here as a free one.
    const int drawn = _rules.Randomizer.between(1, mostSteps + 1);
    TownTravelled& travelled = decide(spin);
    travelled.Town = _town;
    travelled.From = _behind;
    travelled.Steps = _fixed > 0 ? _fixed : drawn;
    // Rounded once for the whole turn. The rounding uses the randomizer, and a second call could
    // give the prizes of one turn different bets.
    const std::int64_t bet = spin.GiftBet = _averageBet.rounded(_rules.Randomizer);
    // The field on which the player lands. With 15 fields behind them in BRIGHTON and 6 steps,
    // min(21, 18) - 1 is 17, the last one, and the steps left over are lost.
    const int at = std::min(_behind + travelled.Steps, town.Fields) - 1;
    // Notes a prize for the show and pays it in one go, so that the coins shown add up to the
    // coins paid.
    const auto reach = [&](int field, const std::vector<int>& prizes) {
        travelled.Fields.push_back(field);
        travelled.Coins.push_back(any(prizes) * bet);
        spin.pay(Name, 0, travelled.Coins.back());
    };
    for (int milestone : town.Milestones) {
        // Starts at the first field of this turn, so a milestone passed earlier is not paid again.
        // With 10 fields behind and 5 steps the turn covers 10 to 14, and the milestone 13 of
        // BRIGHTON pays.
        if (milestone >= _behind && milestone <= at) reach(milestone, town.MilestonePrizes);
    }
    if (std::ranges::find(town.Landings, at) != town.Landings.end()) reach(at, town.LandingPrizes);
    _behind = at + 1;
    travelled.IsOver = _behind == town.Fields;
    if (!travelled.IsOver) return;
    // Comes on top of any prize for a milestone or for landing on the same field.
    reach(at, town.LastPrizes);
    _behind = 0;
    _town = (_town + 1) % static_cast<int>(Towns.size());
    // A new tour begins with a new average. This has to come after the prizes, which are still
    // paid at the old one.
    if (_town == 0) _averageBet = {};
}

// Beside the wheel lies a page of the passport, with a stamp for each field that has been passed. The towns that are
// done are marked below the reels.
class WorldTourShow : public Show {
public:
    WorldTourShow(SlotGameController& game, WorldTourRule& rule) : Show(game, rule), _rule(rule) {
        std::vector<std::string> steps;
        // The label for i steps has the index i - 1, which is why play spins the wheel to Steps -
        // 1.
        for (int i = 1; i <= mostSteps; i++) steps.push_back(std::to_string(i));
        const std::string picture = MachineArt::of(game.Look.Art).name("wheel");
        _place = addWheelPlace(game.object(), std::move(steps), game.Look, picture, {-330, 0});
        // The panels on that side make room for what has such a name.
        SceneObject& passport = Skin::addObject(_place->object(), "Passport/right", {500, -20}, page);
        addPage(passport);
        _close = Skin::addCloseButton(passport).object();
        _close->add<Canvas>(270);               // before the top bar, whose MENU would hear of Escape first
        _close->place.scale = {1.5F, 1.5F, 1};  // it is seen from afar
        _close->getOrAdd<Button>().clicked.add<&WorldTourShow::pressClose>(*this);
        // Whether this button is active also tells openMap and closeMap whether the map is open.
        _close->setActive(false);
        SceneObject& map = Skin::addObject(game.object(), "Map", {-568, -26}, {128, 52});
        map.add<Canvas>(60);
        _button = Skin::addButton(map, "MAP", {}, {128, 52}, game.Look.Buttons);
        _button->object().getOrAdd<Button>().clicked.add<&WorldTourShow::openMap>(*this);
    }

    void onUpdate() override { _button->setInteractable(!game().isBusy() && !game().isAutoSpin()); }
    void refresh() override { game().Lights->upTo("place", _rule.present()); }
    Routine begin(const Spin&) override {
        // The map uses the same wheel and page as the bonus, so it has to be gone before the game
        // goes on.
        closeMap();
        co_return;
    }

    Routine play(const Spin& spin) override {
        const TownTravelled* travelled = _rule.in(spin);
        if (!travelled) co_return;
        const Town& present = town(travelled->Town);
        game().Music->playFanfare("bonus_trigger");
        co_await game().clearWins();
        co_await seconds(1.5);  // nobody should miss that the meter is full
        openPage(present, travelled->From);
        game().Music->begin("wheel_music");
        co_await _place->lookUp();
        co_await _place->spin(travelled->Steps - 1, game());
        const std::int64_t win = std::accumulate(travelled->Coins.begin(), travelled->Coins.end(), std::int64_t{0});
        // The same limit as in award, but as the end of a range: the field before it is the one
        // landed on.
        co_await travel(*travelled, std::min(travelled->From + travelled->Steps, present.Fields));
        co_await seconds(1.5);
        // While the wheel is still in view, since the page lies beside it and would be gone after
        // lookDown.
        if (travelled->IsOver) co_await turnPage(travelled->Town + 1);
        co_await _place->lookDown();
        game().Music->end();
        // A turn may meet no prize at all, and then there is nothing to announce or count.
        if (win == 0) co_return;
        co_await game().PopUp->tell(win, {.Title = std::string(present.Name)});
        // Measured by the bet of this game, though the prizes are multiples of the average bet.
        game().Music->playTune(static_cast<double>(win) / static_cast<double>(spin.Bet));
        game().count(win);
    }

    void rest(const Spin& spin) override {
        // After HONOLULU turnPage has lit all towns, while the rule is back at the first. This
        // sets the lights by the rule again.
        if (_rule.in(spin)) refresh();
    }

private:
    static constexpr Vec2 page{860, 700};

    const Town& town(int number) const { return _rule.Towns[static_cast<std::size_t>(number)]; }

    // Where the player is, until they close it or play on.
    void openMap(Button&) {
        // A second press while the map is open must not start another lookUp beside the first.
        if (game().isBusy() || game().isAutoSpin() || _close->active()) return;
        openPage(town(_rule.present()), _rule.behind());
        _close->setActive(true);
        // Not awaited but kept, so that closeMap can stop it when the player closes the map early.
        _lookingUp = start(_place->lookUp());
    }
    void pressClose(Button&) { closeMap(); }
    void closeMap() {
        if (!_close->active()) return;
        _close->setActive(false);
        // Stopped before the wheel leaves, or the routine could go on bringing it up.
        _lookingUp.stop();
        _place->leave();
    }

    struct Field {
        Ref<SceneObject> Object, Stamp;
        Ref<Label> Prize;
    };

    void addPage(SceneObject& object) {
        const std::string art = game().Look.Art;
        addPicture(object, art + "/passport");
        _town = Skin::addText(object, "", {0, 302}, {700, 62}, Skin::golden(46));
        _foot = Skin::addText(object, "", {0, -299}, {780, 44}, Skin::golden(26));
        int most = 0;
        // The page gets as many fields as the largest town has, 50 for HONOLULU. Smaller towns
        // hide the rest, so nothing is built when the town changes.
        for (const Town& town : _rule.Towns) most = std::max(most, town.Fields);
        for (int i = 0; i < most; i++) {
            SceneObject& field = Skin::addObject(object, "Field", {}, {70, 70});
            addPicture(field, art + "/field");
            SceneObject& stamp = Skin::addObject(field, "Stamp", {}, {66, 66});
            addPicture(stamp, art + "/part-meter");
            Label& prize = Skin::addText(field, "", {0, 2}, {62, 44}, Skin::golden(34));
            prize.shrinksTo = 12;
            _fields.push_back({field, stamp, prize});
        }
    }

    // Sets every field anew, whatever the page showed before, so it serves the map, the start of a
    // turn and the next town alike.
    void openPage(const Town& town, int behind) {
        _place->Wheel->forget();  // the steps of the last turn
        _town->setText(town.Name);
        _foot->setText("?  PAYS IF YOU STOP THERE      ★  PAYS AS YOU PASS");
        arrange(town.Fields);
        for (int i = 0; i < static_cast<int>(_fields.size()); i++) {
            const auto has = [i](const std::vector<int>& fields) {
                return std::ranges::find(fields, i) != fields.end();
            };
            // Pays however the steps fall. Such a field keeps its star even if landing on it pays
            // as well, like 22 in VIENNA.
            const bool isSure = has(town.Milestones) || i + 1 == town.Fields;
            Field& field = _fields[static_cast<std::size_t>(i)];
            field.Object->setActive(i < town.Fields);
            field.Stamp->setActive(i < behind);
            field.Prize->setText(i < behind ? "" : isSure ? "★" : has(town.Landings) ? "?" : "");
        }
    }

    // The town is done, and the next one waits. After the last one the tour begins anew.
    Routine turnPage(int done) {
        const bool isWholeTour = done == static_cast<int>(_rule.Towns.size());
        game().Lights->upTo("place", done);
        game().play(isWholeTour ? "jackpot_grand" : "goal_reached");
        _town->setText(isWholeTour ? "ROUND THE WORLD!" : std::string(town(done - 1).Name) + " IS DONE!");
        co_await seconds(isWholeTour ? 7 : 2);  // the great fanfare takes six to its last chord
        // As towns count from 0, the number of those done is also the index of the next one. After
        // the last there is none, so the first is opened.
        openPage(town(isWholeTour ? 0 : done), 0);
        game().play("window_open");
        co_await seconds(2);
    }

    // As large as they fit onto the page.
    void arrange(int fields) {
        constexpr Vec2 room{760, 510};
        int columns = 1;
        float step = 0;
        // Tries each number of columns and keeps the one with the largest square cells. For 18
        // fields, 5 columns need 4 rows and give min(152, 127.5) = 127.5, while 6 columns give
        // only 126.7. In a tie the fewer columns stay.
        for (int inRow = 1; inRow <= fields; inRow++) {
            const int rows = (fields + inRow - 1) / inRow;
            const float fits = std::min(room.x / static_cast<float>(inRow), room.y / static_cast<float>(rows));
            if (fits > step) step = fits, columns = inRow;
        }
        for (int i = 0; i < fields; i++) {
            Placement& place = _fields[static_cast<std::size_t>(i)].Object->place;
            const float x = static_cast<float>(i % columns) - static_cast<float>(columns - 1) / 2;
            // Columns are centred on the page and rows go down from 258. The last row may be short
            // and then begins at the left like the others.
            place.position = {x * step, 258 - (static_cast<float>(i / columns) + 0.5F) * step, 0};
            // A field is 70 wide and has its own size at a step of 80, so the gap grows and
            // shrinks with it.
            place.scale = {step / 80, step / 80, 1};
        }
    }

    Routine travel(TownTravelled travelled, int to) {
        int paid = 0;
        std::int64_t sum = 0;
        for (int i = travelled.From; i < to; i++) {
            Field& field = _fields[static_cast<std::size_t>(i)];
            field.Stamp->setActive(true);
            field.Prize->setText("");
            game().play("meter_step");
            std::int64_t coins = 0;
            // Adds up all prizes of this field, so one that pays twice shows a single amount.
            for (std::size_t prize = 0; prize < travelled.Fields.size(); prize++)
                coins += travelled.Fields[prize] == i ? travelled.Coins[prize] : 0;
            if (coins > 0) {
                field.Stamp->setActive(false);  // it would stand behind the prize
                field.Prize->setText(StringUtil::getAmount(coins, 6));
                // Counts the prizes and not the fields, so the sound rises from one prize to the
                // next.
                playRising(game(), "coin_value_collect", paid++);
                _foot->setText("YOU WIN " + StringUtil::getPriceFormat(sum += coins));
                co_await seconds(0.6);
            }
            co_await seconds(0.3);
        }
    }

    const WorldTourRule& _rule;
    Ref<ButtonWidget> _button;
    Ref<WheelPlace> _place;
    Ref<Label> _town, _foot;
    std::vector<Field> _fields;
    Ref<SceneObject> _close;  // for the map
    // Started by openMap. During a bonus play awaits lookUp itself and leaves this alone.
    RoutineHandle _lookingUp;
};

Part* WorldTour::make(Rules& rules) const {
    return new Shown<WorldTourRule, WorldTourShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
