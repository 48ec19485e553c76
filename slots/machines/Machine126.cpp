/*
 * Runs a slot machine of three reels and the field of moles that its balls fill from spin to spin.
 * For each spin MoleFieldRule notes in a FieldChanged what happened, and MoleFieldShow repeats
 * those steps on its own copy of the field, which may therefore lag behind the rule's. A base spin
 * drops balls, perhaps bombs too, and looks for full lines. The cells of these form a queue, and
 * each free spin takes the next one as its multiplier. As many free spins must be awarded as cells
 * are queued, or a spin would read past the end.
 */
#include <set>

#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/scene/World.h"
#include "engine/ui/ParticlesView.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetParts.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/dress/RisingSound.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/FreeSpinsRule.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// A field of five rows of five molehills. Balls from the reels wake moles, who multiply, and each further ball on one
// makes it stronger. A full row, column or diagonal wins a free spin for each mole in it, which multiplies what that
// spin pays. Now and then a bomb helps a whole row or column.
struct MoleField {
    std::string_view Name = "Field";
    std::string_view Balls;  // the symbols of one, two and three
    double Bomb = 0;         // the chance of one, where nothing else fills a line
    std::string_view Bombs;  // how many fall then

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Five lines of sevens and bars, and a game of bingo beside them.
MACHINE(Machine126, "Molehill Bingo") {
    look({.Main = "#3a6a24",
          .Accent = "#fff0a0",
          .Buttons = "#d84a2a",
          .InfoButton = "#7a4ac0",
          .BackgroundMain = "#c8f0a8",
          .FreeGameMain = "#ffd080",
          .Symbols = "* ink=#1c2c0e; WILD3 wildx name=3X; WILD5 wildx name=5X",
          .Music = "machine_music_meadow",
          .FreeGameMusic = "free_spins_music",
          .FeaturesTurnQuietly = true});
    symbols("BLANK WILD WILD3=3 WILD5=5 SEVEN3 SEVEN2 SEVEN1 BAR3 BAR2 BAR1 BINGO_1* BINGO_2* BINGO_3*");
    group("WILDS", "WILD WILD3 WILD5");
    group("BALLS", "BINGO_1 BINGO_2 BINGO_3");
    symbolsMultiply();
    // Only BINGO_1 lies on the strips, once on each; the symbols of two and three balls come from
    // DrawnSymbols below.
    reels(R"(
        15 | BLANK:12 BAR1:20 BLANK:4 WILD:8 BLANK:6 SEVEN3:24 BLANK:10 BAR3:16 BLANK:12 BAR2:20 BLANK:10 BAR1:24
             BLANK:10 SEVEN1:24 BLANK:5 BINGO_1:2 BLANK:5 SEVEN2:16 BLANK:4 WILD3:3 BLANK:4 BAR2:20
        11 | BLANK:8 WILD:5 BLANK:8 BAR1:24 BLANK:12 SEVEN3:8 BLANK:12 BAR3:16 BLANK:30 BAR2:20 BLANK:5 BINGO_1:2
             BLANK:5 BAR1:24 BLANK:8 WILD5:1 BLANK:8 SEVEN1:16 BLANK:6 SEVEN2:10 BLANK:6 BAR2:20
         5 | BLANK:6 SEVEN3:14 BLANK:6 BAR1:30 BLANK:5 BINGO_1:2 BLANK:5 SEVEN1:10 BLANK:6 BAR2:24 BLANK:12 SEVEN2:16
             BLANK:12 BAR3:20 BLANK:4 WILD:10 BLANK:4 BAR1:30 BLANK:4 WILD3:2 BLANK:4 BAR2:24
    )");
    // These are the base strips stop by stop, with the same numbers, but the blanks on both sides
    // of each wild are now that wild, and the balls are bars. So wilds lie three high, as
    // growWilds needs, and no ball can wake a mole during free spins.
    reels("free", R"(
         0 | BLANK:12 BAR1:20 WILD:4 WILD:8 WILD:6 SEVEN3:24 BLANK:10 BAR3:16 BLANK:12 BAR2:20 BLANK:10 BAR1:24 BLANK:10
             SEVEN1:24 BLANK:5 BAR1:2 BLANK:5 SEVEN2:16 WILD3:4 WILD3:3 WILD3:4 BAR2:20
         0 | WILD:8 WILD:5 WILD:8 BAR1:24 BLANK:12 SEVEN3:8 BLANK:12 BAR3:16 BLANK:30 BAR2:20 BLANK:5 BAR1:2 BLANK:5
             BAR1:24 WILD5:8 WILD5:1 WILD5:8 SEVEN1:16 BLANK:6 SEVEN2:10 BLANK:6 BAR2:20
         0 | BLANK:6 SEVEN3:14 BLANK:6 BAR1:30 BLANK:5 BAR2:2 BLANK:5 SEVEN1:10 BLANK:6 BAR2:24 BLANK:12 SEVEN2:16
             BLANK:12 BAR3:20 WILD:4 WILD:10 WILD:4 BAR1:30 WILD3:4 WILD3:2 WILD3:4 BAR2:24
    )");
    lines(5, R"(
        WILD       5     all  WILDS
        SEVEN3     5     all  SEVEN3 WILDS
        SEVEN2     2.5   all  SEVEN2 WILDS
        SEVEN1     2     all  SEVEN1 WILDS
        BAR3       1.5   all  BAR3 WILDS
        BAR2       1.25  all  BAR2 WILDS
        BAR1       1     all  BAR1 WILDS
        ANY_SEVEN  1     all  SEVEN3 SEVEN2 SEVEN1 WILDS
        ANY_BAR    0.5   all  BAR3 BAR2 BAR1 WILDS
    )");
    add(DrawnSymbols{.Name = "Balls", .Places = "BINGO_1", .Draws = "BINGO_1:100 BINGO_2:30 BINGO_3:10"});
    // No symbols are named that start these spins; MoleFieldRule awards them, one for each cell in
    // its queue. More spins on top would run past the end of that queue.
    add(FreeSpins{.More = "none", .Reels = "free", .AwaitsPress = true});
    add(MoleField{.Balls = "BALLS", .Bomb = 1 / 67.0, .Bombs = "1:60 2:36 3:4"});
    add(Tips{.Says = "BALLS IN FULL VIEW WAKE MOLES"});
    add(Greeting{.Symbols = "*", .IsBeforeMusic = true});
    // The numbers are stops counted from 0, one for each reel: 19 15 19 are WILD3, WILD5 and
    // WILD3. A symbol added to a strip shifts the presets that lie behind it.
    presets(R"(
        WILD_3-5-3x: 19 15 19, WILD_3x: 3 1 15, SEVEN_3x3: 5 5 1, SEVEN_2x3: 17 19 11, SEVEN_1x3: 13 17 7
        BAR3x3: 7 7 13, BAR2x3: 9 9 9, BAR1x3: 1 3 3, ANY SEVEN: 5 19 7, ANY BAR: 7 9 3, Bingo x3: 15 11 5
    )");
    presets("free", R"(
        WILD_3-5-3x: 19 15 19, WILD_3x: 3 1 15, SEVEN_3x3: 5 5 1, SEVEN_2x3: 17 19 11, SEVEN_1x3: 13 17 7
        BAR3x3: 7 7 13, BAR2x3: 9 9 9, BAR1x3: 1 3 3, ANY SEVEN: 5 19 7, ANY BAR: 7 9 3
    )");
    tell("WILD", "Stands for any symbol on a line.");
    tell("WILD3 WILD5", "Stand for any symbol on a line and multiply the win.");
    tell("BINGO_1 BINGO_2 BINGO_3",
         "Each ball in full view wakes a mole of your bet or makes it stronger, and now and then a bomb helps. A full "
         "row, column or diagonal wins a free spin for each of its moles, whose wins it multiplies. Then the field is "
         "empty again.");
    returns(0.9304, 0xeff1848d147cc95e);
}

namespace pyxa {
namespace {

// Cells count from 0, row by row, as do rows and columns: row 2, column 3 is cell 2 * 5 + 3 = 13.
constexpr int width = 5, cells = width * width;

// A row, column or diagonal.
struct FieldLine {
    int First, Step;
    int cell(int number) const { return First + number * Step; }
};
constexpr int fieldLines = 2 * width + 2;
constexpr FieldLine fieldLine(int number) {
    if (number < width) return {number * width, 1};
    if (number < 2 * width) return {number - width, width};
    return number == 2 * width ? FieldLine{0, width + 1} : FieldLine{width - 1, width - 1};
}

// What one spin did to the field, in the order in which it happened. The show replays balls and
// bombs from here, so a new way to change moles has to be noted here too.
struct FieldChanged : Decision {
    struct Ball {
        int Reel = 0, Cell = 0;
    };
    struct Bomb {
        int Cell = 0;
        bool IsAlongRow = false;
    };
    std::vector<Ball> Balls;
    std::vector<Bomb> Bombs;
    std::vector<int> Full;  // cells that have won free spins, in their order
    // A base spin leaves it at -1, and that is how the show tells the two kinds apart.
    int Played = -1;        // the cell that multiplies this free spin
};

class MoleFieldRule : public Deciding<FieldChanged> {
public:
    MoleFieldRule(Rules& rules, const MoleField& options)
        : Deciding(rules, options.Name),
          Balls(rules.Tables.symbols(options.Balls)),
          _bomb(options.Bomb),
          _bombs(rules.Tables.weightedNumbers(options.Bombs)) {
        rules.Tables.record(_bomb);
    }

    const std::vector<Symbol> Balls;
    const std::vector<int>& moles() const { return _moles; }
    // Of rows, then columns, then diagonals, each cell once.
    static std::vector<int> fullCells(const std::vector<int>& moles);
    static int awakeOn(FieldLine line, const std::vector<int>& moles) {
        int awake = 0;
        for (int i = 0; i < width; i++) awake += moles[line.cell(i)] > 0;
        return awake;
    }

    // Cells that another ball makes stronger: those of a bomb that have a mole, and its own.
    static void grow(std::vector<int>& moles, int cell) { moles[cell] += moles[cell] == 0 ? 2 : 1; }
    // The cell that is hit wakes or grows, while sleepers in the rest of its line sleep on, so one
    // bomb wakes one mole at most.
    static void explode(std::vector<int>& moles, FieldChanged::Bomb bomb) {
        grow(moles, bomb.Cell);
        for (int i = 0; i < width; i++) {
            // For cell 12 a row starts at 12 / 5 * 5 = 10 and holds 10 to 14; a column starts at
            // 12 % 5 = 2 and holds 2, 7, 12, 17 and 22.
            const int cell = bomb.IsAlongRow ? bomb.Cell / width * width + i : bomb.Cell % width + i * width;
            // The bomb's own cell has grown already and would otherwise grow twice.
            if (cell != bomb.Cell && moles[cell] > 0) grow(moles, cell);
        }
    }

    // Ties the rule into the course of a spin. In a free spin, end has to come after multiply, or
    // the last one would find its mole asleep.
    void join(Order& order) override {
        _freeSpins = &_rules.part<FreeSpinsRule>("FreeSpins");
        order.at<&MoleFieldRule::multiply>(Step::Factors, *this);
        order.at<&MoleFieldRule::collect>(Step::Collect, *this);
        order.at<&MoleFieldRule::end>(Step::Modes, *this);
    }
    // Each bet has a field of its own, so moles woken at a small bet can't multiply wins at a
    // large one.
    void keptPerBet(engine::Members& m) override { m("Field", _moles); }
    void check() override {
        constexpr int strongest = 99;
        // The other methods index the field without asking for its size, so an empty or ill-sized
        // one becomes 25 sleepers.
        if (_moles.size() != cells) _moles.assign(cells, 0);
        // A mole is 0 or at least 2, as grow makes it; a 1 or a number out of range goes to sleep.
        for (int& mole : _moles) mole = mole < 2 || mole > strongest ? 0 : mole;
    }
    // Cells are counted from 1 on, row by row: "balls 8 13" are those that the first two balls of each spin hit.
    std::vector<std::string> cheats() const override {
        return {"rnd", "nearly full", "balls 8 13", "bomb", "bomb 13 row", "bomb 13 column", "no bomb"};
    }
    void force(std::string_view text) override;

private:
    void multiply(Spin& spin) {
        if (spin.isBaseGame()) return;
        FieldChanged& played = decide(spin);
        // Moves on even if the spin wins nothing, so each free spin has its own cell and the queue
        // ends with the last of them.
        played.Played = _full[_next++];
        for (Combo& combo : spin.reelsCombos()) combo.Factor *= _moles[played.Played];
    }

    void collect(Spin& spin);
    int hit(std::size_t ball, std::uint32_t room);
    void dropBombs(FieldChanged& changed);

    void end(Spin& spin) {
        // Free spins read the moles until the last one is over, so the field may only be emptied
        // when none is left.
        if (spin.isBaseGame() || _freeSpins->in(spin)->Left > 0) return;
        _moles.assign(cells, 0);
    }

    const double _bomb;
    const WeightedValues<double> _bombs;
    FreeSpinsRule* _freeSpins = nullptr;
    std::vector<int> _moles;  // how many times each multiplies; 0: it sleeps
    std::vector<int> _full;   // cells that are played
    std::size_t _next = 0;    // of them
    // By testers: whether bombs fall, and where, and the cells of balls.
    std::optional<bool> _fixed;
    std::optional<FieldChanged::Bomb> _fixedBomb;
    std::vector<int> _fixedBalls;
};

// Balls and bombs are set apart from each other: a word on balls leaves the bombs as they are, and
// a word on bombs leaves the balls. Only "rnd" lets go of both.
void MoleFieldRule::force(std::string_view text) {
    if (text == "nearly full") {
        // The diagonal 0, 6, 12, 18, 24 sleeps, so each row, each column and the other diagonal
        // lack one mole. A ball on cell 12 then fills three lines at once and wins 5 + 4 + 4 = 13
        // spins.
        for (int cell = 0; cell < cells; cell++) _moles[cell] = cell % (width + 1) == 0 ? 0 : 2;
        return;
    }
    // Testers count from 1 and the field from 0, so "balls 8 13" gives cells 7 and 12. A number
    // out of range becomes the first or the last cell.
    const auto cellOf = [](std::string_view word) { return std::clamp(wholeNumber(word), 1, cells) - 1; };
    const std::vector<std::string_view> words = split(text);
    if (words.at(0) == "balls") {
        _fixedBalls.clear();
        for (std::string_view word : std::span(words).subspan(1)) _fixedBalls.push_back(cellOf(word));
        return;
    }
    _fixed.reset();
    _fixedBomb.reset();
    if (text == "rnd") return _fixedBalls.clear();
    _fixed = words[0] == "bomb";
    if (words.size() == 3) _fixedBomb = {cellOf(words[1]), words[2] == "row"};
}

// The last cells are hit by the first ball of a reel alone.
int MoleFieldRule::hit(std::size_t ball, std::uint32_t room) {
    // Draws even where a tester has fixed the cell, so the draws that follow keep their place in
    // the sequence.
    const int drawn = static_cast<int>(_rules.Randomizer.below(room));
    return ball < _fixedBalls.size() && _rules.obeysTesters() ? _fixedBalls[ball] : drawn;
}

// Gathers the balls first, then lets them all land, and looks for full lines only after that, so
// lines that several balls of one spin fill are won together.
void MoleFieldRule::collect(Spin& spin) {
    if (!spin.isBaseGame()) return;
    FieldChanged& changed = decide(spin);
    for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
        for (Symbol symbol : spin.Reels[reel].symbols()) {
            const auto found = std::ranges::find(Balls, symbol);
            // BINGO_3 stands at place 2, so the loop runs for 0, 1 and 2, and three balls fall.
            // They are drawn from 25, 24 and 23 cells; a cell may be hit again and then grows
            // further.
            for (std::uint32_t ball = 0; found != Balls.end() && ball <= found - Balls.begin(); ball++)
                changed.Balls.push_back({static_cast<int>(reel), hit(changed.Balls.size(), cells - ball)});
        }
    }
    for (const FieldChanged::Ball& ball : changed.Balls) grow(_moles, ball.Cell);
    _full = fullCells(_moles);
    // Bombs are for spins whose balls have filled nothing; a line that is full already keeps them
    // away.
    if (_full.empty()) dropBombs(changed);
    if (_full.empty()) return;
    changed.Full = _full;
    _next = 0;
    _freeSpins->award(spin, static_cast<int>(_full.size()));
}

void MoleFieldRule::dropBombs(FieldChanged& changed) {
    const bool isDrawn = _rules.Randomizer.real() < _bomb;
    if (!_fixed.value_or(isDrawn)) return;
    // Bombs go off one after the other, so a later one also strengthens a mole that an earlier one
    // has woken.
    for (int left = static_cast<int>(_rules.draw(_bombs)); left > 0; left--) {
        const FieldChanged::Bomb drawn{static_cast<int>(_rules.Randomizer.below(cells)),
                                       _rules.Randomizer.below(2) == 0};
        changed.Bombs.push_back(_fixedBomb.value_or(drawn));
        explode(_moles, changed.Bombs.back());
    }
    _full = fullCells(_moles);
}

std::vector<int> MoleFieldRule::fullCells(const std::vector<int>& moles) {
    std::vector<int> full;
    for (int number = 0; number < fieldLines; number++) {
        const FieldLine line = fieldLine(number);
        if (awakeOn(line, moles) < width) continue;
        for (int i = 0; i < width; i++) {
            // A cell where full lines cross counts once: a full row and a full column give 9 free
            // spins, not 10.
            if (std::ranges::find(full, line.cell(i)) == full.end()) full.push_back(line.cell(i));
        }
    }
    return full;
}

// Moles look out of the hills beside the reels, each with its number.
class MoleFieldShow : public Show {
public:
    MoleFieldShow(SlotGameController& game, MoleFieldRule& rule) : Show(game, rule), _rule(rule) {
        const auto art = MachineArt::of(game.Look.Art);
        _ball = drawPicture(art.name("bingo_1"), {90, 90});
        for (int cell = 0; cell < cells; cell++) {
            const Rect place = art.mark("hole" + std::to_string(cell + 1)).value_or(Rect{});
            SceneObject& hole = Skin::addObject(game.object(), "Hole", place.center(), {place.width, place.height});
            hole.add<Canvas>(50);
            SceneObject& mole = Skin::addObject(hole, "Mole", {}, {place.width, place.height});
            addPicture(mole, art.name("part-hole"));
            Label& times = Skin::addText(mole, "", {0, -place.height * 0.28F}, {place.width, 30}, Skin::golden(26));
            mole.add<AnimationMachine>(
                "Show: pop 0.4 then Idle; Idle loop; Grow: pop 0.4 then Idle; Play: pulse 0.8 loop");
            mole.add<CanvasGroup>();
            mole.setActive(false);
            SceneObject& hope = Skin::addObject(hole, "Hope", {}, {place.width - 2, place.height - 2});
            addPicture(hope, "cell", {{"look", "missing"}}).takesPointer = false;
            hope.add<AnimationMachine>("Idle: glow 1 loop");
            hope.setActive(false);
            _holes.push_back({hole, mole, hope, times});
        }
        _sign = addReelLight(game.object(), "Sign", art.mark("bingo").value_or(Rect{}), game.Look.Accent);
        _sign->add<Canvas>(50);
        _sign->setActive(false);
        const Rect window = art.Window;
        SceneObject& sky = Skin::addObject(game.object(), "Sky", {window.center().x, 400}, {window.width, 10});
        sky.add<Canvas>(70);
        sky.add<ParticlesView>();
        _rain = sky.add<Particles>(ParticleEffect{
            .picture = art.name("bingo_1"),
            .rate = 22,
            .seconds = 2.5F,
            .life = {1.5F, 1.9F},
            .speed = {120, 260},
            .direction = -90,
            .spread = 6,
            .gravity = 420,
            .size = {50, 76},
            .spin = 200,
            .fade = {1, 1, 1, 1},
            .fillsArea = true,
        });
        // Has no place or size yet; blast sets both before each burst.
        _blast = Skin::addObject(game.object(), "Blast", {}, {});
        _blast->add<Canvas>(70);
        _blast->add<ParticlesView>();
        _blast->add<Particles>(ParticleEffect{
            .picture = "star",
            .burst = 60,
            .life = {0.5F, 1},
            .speed = {40, 260},
            .gravity = 380,
            .size = {14, 40},
            .spin = 240,
            .colors = {Color::hex(0xffd24d), Color::hex(0xff8a3a), Color::hex(0x9a6a3a)},
            .fillsArea = true,
        });
    }

    // Moles that free spins have sent to sleep don't wake before these are paid, when all of them leave.
    void refresh() override {
        awake();
        write(_rule.moles());
        // Lines that are nearly full already count as told, or the next spin would announce them
        // as new.
        _told = nearlyFull();
    }

    // The field's sign knows of balls that come. Half of the time three of them are announced by a cloudburst of
    // others. The reels take their time then, and where a strong mole multiplies a win.
    Routine begin(const Spin& spin) override {
        _sign->setActive(std::ranges::any_of(spin.Reels, [this](const SpunReel& reel) { return hasBall(reel); }));
        // The coin is tossed with the show's own generator and not the rule's, so suspense can't
        // change what the game draws.
        _isTense = std::ranges::all_of(spin.Reels, [this](const SpunReel& reel) { return hasBall(reel); }) &&
                   _random.below(2) == 0;
        if (_isTense) _rain->play();
        const FieldChanged* played = _rule.in(spin);
        if (!played || played->Played < 0) co_return;
        // The exchange makes this happen once in a series; collect sets the flag when the series
        // is won.
        if (std::exchange(_isFirst, false)) co_await growWilds();
        // Only a mole of 4X or more slows the reels, and only if the spin wins something, so a
        // long wait never ends in nothing.
        _isTense = _shown[played->Played] >= 4 && spin.totalFactor() > 0;
        // Taken out before the moles are lit, so that each fades once its own spin is over. The
        // one at play and those still to come stay bright.
        std::erase(_ahead, played->Played);
        for (int cell = 0; cell < cells; cell++) {
            const bool isPlayed = cell == played->Played, isAhead = std::ranges::count(_ahead, cell) > 0;
            _holes[cell].Mole->get<CanvasGroup>()->alpha = isPlayed || isAhead ? 1 : 0.4F;
            if (_holes[cell].Mole->activeInHierarchy()) animate(cell, isPlayed ? "Play" : "Idle");
        }
        game().play("multiplier_up");
    }

    bool holdsBack(const Spin&, std::size_t) const override { return _isTense; }
    void land(const Spin& spin, SlotReelController& reel) override {
        if (hasBall(spin.Reels[static_cast<std::size_t>(reel.reel().Index)])) game().Landing->greet(reel, _rule.Balls);
    }

    // A mole's number comes on top of the plain win.
    std::int64_t countsLater(const Spin& spin) const override {
        const FieldChanged* played = _rule.in(spin);
        if (!played || played->Played < 0) return 0;
        // With a line win of 60 and a mole of 3X the plain part is 20, and the other 40 come
        // later. The shown number is used because the rule's field is already empty after the last
        // free spin.
        return spin.lineWin() - inCoins(1.0 / _shown[played->Played], spin.lineWin());
    }

    Routine collect(const Spin& spin) override {
        const FieldChanged* changed = _rule.in(spin);
        if (!changed) co_return;
        if (countsLater(spin) > 0) co_return co_await multiply(spin, changed->Played);
        for (const FieldChanged::Ball& ball : changed->Balls) {
            game().play("bingo_ball_fly");
            const Tween flight = flyFrom(game().object(), {&ballOn(ball.Reel)}, *_holes[ball.Cell].Object, _ball);
            if (!game().isHurried()) co_await flight;
            game().play("bingo_ball_land");
            // Works on a copy, since write compares the new numbers with those still shown to see
            // which cells have changed.
            std::vector<int> moles = _shown;
            MoleFieldRule::grow(moles, ball.Cell);
            write(moles);
            co_await game().pause(0.25);
        }
        for (const FieldChanged::Bomb& bomb : changed->Bombs) co_await drop(bomb);
        co_await tellHopes();
        if (changed->Full.empty()) co_return;
        game().play("bingo_line");
        for (int cell : changed->Full) {
            animate(cell, "Play");
            co_await game().pause(0.2);
        }
        _ahead = changed->Full;
        _isFirst = true;
        co_await game().pause(0.75);
    }

    void breakOff() override { awake(); }

private:
    struct Hole {
        Ref<SceneObject> Object, Mole, Hope;
        Ref<Label> Times;
    };

    // In free spins wilds lie three high: one on each reel shows it.
    Routine growWilds() {
        const Symbol wild = game().rules().Tables.symbol("WILD");
        const auto isWild = [&](const ReelSymbol& each) { return each->Symbol->is(wild); };
        game().play("expanding_wild");
        for (const auto& reel : game().reels().ReelControllers) {
            const std::vector<ReelSymbol>& strip = reel->View->strip();
            // Looks for three plain wilds in a row and stops on the second, so that the whole
            // stack is in view. On the free strips these runs start at 2, 0 and 14, which gives
            // the stops 3, 1 and 15. Each strip needs such a run, or the stop would lie behind its
            // end.
            const auto first = std::search_n(strip.begin(), strip.end(), 3, true,
                                             [&](const ReelSymbol& each, bool) { return isWild(each); });
            reel->showSymbolsByStopIndex(static_cast<int>(first - strip.begin()) + 1);
            for (const ReelSymbol& shown : reel->getCurrentDisplayedSymbols()) shown->view().Animator->playLanding();
        }
        co_await game().pause(2);
    }

    // Its number grows before everybody's eyes and dives into the win meter.
    Routine multiply(const Spin& spin, int cell) {
        co_await game().pause(0.5);
        game().play("bingo_ball_fly");
        SceneObject& times = Skin::addObject(game().object(), "Times", {}, {160, 90});
        times.add<Canvas>(70);
        Skin::addText(times, _holes[cell].Times->text(), {}, {160, 90}, Skin::golden(70));
        times.setWorldPosition(_holes[cell].Object->worldPosition());
        times.place.scale = {0.3F, 0.3F, 1};
        world().tweens().scale(times, {1, 1, 1}, 0.35F).ease(Ease::OutBack);
        // The number moves in the coordinates of the game object, so the meter's place in the
        // world has to be turned into these.
        const Vec2 to = game().object().toWorld().inverse()(game().winMeter().worldPosition().xy());
        Tween dive = world().tweens().move(times, {to.x, to.y, 0}, 0.5F).delay(0.5F).ease(Ease::InQuad).with(times);
        dive.onComplete([&times] { times.destroy(); });
        if (!game().isHurried()) co_await dive;
        game().play("multiplier_up");
        game().count(countsLater(spin));
        co_await game().pause(1);
    }

    // It falls from the sky, and its whole row or column shakes.
    Routine drop(FieldChanged::Bomb bomb) {
        const Vec3 hole = _holes[bomb.Cell].Object->place.position;
        SceneObject& falling = Skin::addObject(game().object(), "Bomb", {hole.x, 420}, {84, 91});
        falling.add<Canvas>(70);
        addPicture(falling, MachineArt::of(game().Look.Art).name("bomb"));
        game().play("bingo_ball_drop");
        Tween fall = world().tweens().move(falling, hole, 0.8F).ease(Ease::InQuad).with(falling);
        fall.onComplete([&falling] { falling.destroy(); });
        if (!game().isHurried()) co_await fall;
        game().play("win_burst");
        // For cell 12 the blast goes from 10 to 14 along a row, or from 2 to 2 + 4 * 5 = 22 along
        // a column.
        const int first = bomb.IsAlongRow ? bomb.Cell / width * width : bomb.Cell % width;
        blast(*_holes[first].Object, *_holes[first + (width - 1) * (bomb.IsAlongRow ? 1 : width)].Object);
        std::vector<int> moles = _shown;
        MoleFieldRule::explode(moles, bomb);
        write(moles);
        co_await game().pause(1);
    }

    // Over all holes from the first to the last.
    void blast(const SceneObject& first, const SceneObject& last) {
        const Vec3 from = first.place.position, to = last.place.position;
        _blast->place.position = (from + to) * 0.5F;
        // The centres of the outer holes lie only four steps apart, so the size of one hole is
        // added to cover their outer halves. The first hole is the upper or left one, hence from.y
        // - to.y, as y grows upwards.
        _blast->place.size = Vec2{to.x - from.x, from.y - to.y} + first.place.size;
        _blast->get<Particles>()->play();
    }

    // That has landed there.
    const SceneObject& ballOn(int reel) const {
        for (const ReelSymbol& symbol :
             game().reels().ReelControllers[static_cast<std::size_t>(reel)]->getCurrentDisplayedSymbols()) {
            if (symbol->Symbol->isAnyOf(_rule.Balls)) return symbol->view().object();
        }
        return game().object();
    }

    std::set<int> nearlyFull() const {
        std::set<int> lines;
        for (int line = 0; line < fieldLines; line++) {
            if (MoleFieldRule::awakeOn(fieldLine(line), _shown) >= width - 1) lines.insert(line);
        }
        return lines;
    }

    // The first time that a line lacks but one mole, those on it hop one after the other.
    Routine tellHopes() {
        // Remembers the new lines before any mole hops, so those that a hurried player skips don't
        // come up again next time.
        const std::set<int> before = std::exchange(_told, nearlyFull());
        for (int number : _told) {
            const FieldLine line = fieldLine(number);
            if (before.contains(number) || MoleFieldRule::awakeOn(line, _shown) == width) continue;
            for (int i = 0; i < width && !game().isHurried(); i++) {
                if (_shown[line.cell(i)] == 0) continue;
                animate(line.cell(i), "Grow");
                playRising(game(), "meter_step", i);
                co_await game().pause(0.12);
            }
        }
    }

    bool hasBall(const SpunReel& reel) const {
        return std::ranges::any_of(_rule.Balls, [&](Symbol ball) { return reel.shows(ball); });
    }

    void animate(int cell, AnimationName name) { _holes[cell].Mole->get<AnimationMachine>()->trigger(name); }

    void write(const std::vector<int>& moles) {
        for (int cell = 0; cell < cells; cell++) {
            // On the first call nothing is shown yet, so each cell is written.
            const bool isNew = _shown.empty() || _shown[cell] != moles[cell];
            if (!isNew) continue;
            _holes[cell].Times->setText(std::to_string(moles[cell]) + "X");
            // Asked before the mole is switched on: one that has just woken gets no Grow, which is
            // for those that were up already.
            const bool wasAwake = _holes[cell].Mole->activeInHierarchy();
            _holes[cell].Mole->setActive(moles[cell] > 0);
            if (wasAwake && moles[cell] > 0) animate(cell, "Grow");
        }
        _shown = moles;
        markHopes();
    }

    // Where one more mole would fill a line.
    void markHopes() {
        // Once a line is full, no hole glows until the field is empty again.
        const bool isWon = !MoleFieldRule::fullCells(_shown).empty();
        for (int cell = 0; cell < cells; cell++) {
            std::vector<int> moles = _shown;
            moles[cell] = 2;
            _holes[cell].Hope->setActive(!isWon && _shown[cell] == 0 && !MoleFieldRule::fullCells(moles).empty());
        }
    }

    // Undoes what begin and collect leave behind: dimmed moles, the endless Play and the lit sign.
    void awake() {
        _sign->setActive(false);
        for (int cell = 0; cell < cells; cell++) {
            _holes[cell].Mole->get<CanvasGroup>()->alpha = 1;
            if (_holes[cell].Mole->activeInHierarchy()) animate(cell, "Idle");
        }
    }

    const MoleFieldRule& _rule;
    std::vector<Hole> _holes;  // by cell
    std::vector<int> _shown;   // their numbers
    std::vector<int> _ahead;   // cells that free spins have yet to play
    std::set<int> _told;       // lines that lack one mole at most, since these have been seen
    PicturePtr _ball;
    Ref<Particles> _rain;
    Ref<SceneObject> _blast, _sign;
    Random _random;
    bool _isTense = false;
    bool _isFirst = false;  // the next free spin
};

Part* MoleField::make(Rules& rules) const {
    return new Shown<MoleFieldRule, MoleFieldShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
