/*
 * Runs a five-reel machine whose coins are held for respins, and lays frames over three or more
 * neighbouring columns, each tied to a jackpot. On every spin that belongs to the respins, the
 * rule compares the held coins with each frame and notes which frames are full and which lack one
 * coin; on the last spin it pays the best full one. The show reads these notes and turns them into
 * lights, signs, meters and music. Rule and show name a frame by its index in one list that runs
 * from best to worst, so a lower index is a better prize.
 */
#include <bit>

#include "core/ui/Skin.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetParts.h"
#include "slots/engine/dress/LitCells.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/HoldAndRespinRule.h"
#include "slots/engine/parts/JackpotsRule.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// Frames around whole columns of the board on which coins are held. When the respins are over, the best frame that is
// full of coins wins the jackpot of its name.
struct JackpotFrames {
    std::string_view Name = "JackpotFrames";
    // Columns count from 1. The order matters beyond the display: it decides which of several full
    // frames pays.
    std::string_view Frames;  // the best one first: "GRAND 12345, MAJOR 1234, MINOR 123"

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// Pays each way over five reels. Six coins are held while every other cell spins again; three full columns side by side
// fill the frame of a jackpot.
MACHINE(Machine119, "Raccoon at the Gallery") {
    look({.Main = "#123c36",
          .Accent = "#ffd98a",
          .Buttons = "#b8283c",
          .InfoButton = "#3a5ac0",
          .BackgroundMain = "#a8d8e0",
          .FreeGameMain = "#d0a0ff",
          .Symbols = "* ink=#0c201e; FG scatter; SCAT_1 prize",
          .Music = "machine_music_classic",
          .FreeGameMusic = "free_spins_music_night"});
    symbols("WILD PIC1 PIC2 PIC3 PIC4 PIC5 K Q J TEN NINE FG SCAT_1*");
    // Each strip has a single run of three coins, so a reel is full of them at one stop alone. The
    // first strip has no WILD.
    reels(R"(
         37 | K PIC5 Q K PIC1 TEN J FG Q PIC3 PIC4 NINE K TEN SCAT_1 SCAT_1 SCAT_1 NINE PIC2 J K TEN PIC1 K PIC4 J PIC5
              TEN Q PIC1 PIC2 J TEN K PIC3 NINE Q FG K TEN PIC1 K PIC4 NINE PIC5 TEN K PIC5 TEN K PIC3 PIC2
         30 | NINE Q PIC4 NINE PIC5 J K PIC4 TEN PIC3 FG NINE Q K NINE PIC1 TEN J Q WILD PIC4 J SCAT_1 SCAT_1 SCAT_1 K
              PIC5 Q J PIC2 Q WILD TEN PIC5 NINE PIC2 PIC5 Q PIC4 NINE PIC5 TEN NINE PIC3 PIC4 Q J K FG Q PIC4 PIC5 TEN
         17 | PIC3 J PIC2 K NINE J PIC3 TEN FG J Q WILD NINE PIC1 J NINE SCAT_1 SCAT_1 SCAT_1 PIC2 K J WILD PIC5 TEN J Q
              FG PIC3 NINE J PIC2 TEN J NINE TEN PIC1 Q PIC4 NINE J PIC5 K TEN NINE PIC4 J TEN PIC4 PIC2 NINE PIC3 TEN
              NINE
         40 | TEN PIC4 Q K PIC1 PIC3 J PIC2 TEN NINE PIC5 Q WILD TEN K PIC4 FG NINE Q K PIC5 NINE PIC3 PIC4 TEN J SCAT_1
              SCAT_1 SCAT_1 Q PIC2 WILD NINE PIC5 K NINE PIC4 TEN J PIC4 TEN PIC1 NINE PIC5 TEN Q NINE PIC5 K TEN Q K
         15 | Q J WILD TEN K NINE PIC4 PIC2 Q WILD K TEN K PIC1 NINE FG Q PIC5 J PIC3 K TEN PIC5 WILD NINE J PIC4 TEN
              PIC5 K SCAT_1 SCAT_1 SCAT_1 PIC4 NINE PIC1 PIC5 Q FG K WILD TEN PIC4 Q PIC5 TEN K PIC3 WILD J Q PIC5 K J
              PIC2 PIC5 TEN PIC4 NINE J PIC4 PIC3 TEN PIC1 J PIC3 NINE PIC2 NINE PIC4
    )");
    // There is no PIC2 or PIC3 on these strips but more of PIC1, which pays 25 instead of 10 for
    // five. Each strip has two or three runs of coins instead of one, so six in view come more
    // easily.
    reels("free", R"(
          7 | K PIC5 Q K PIC1 TEN J FG Q PIC1 PIC4 NINE K TEN SCAT_1 SCAT_1 SCAT_1 NINE PIC1 J K TEN PIC1 K PIC4 J PIC5
              TEN Q PIC1 PIC1 J SCAT_1 SCAT_1 SCAT_1 TEN K PIC1 NINE Q FG K TEN PIC1 K PIC4 NINE PIC5 TEN
         23 | NINE Q PIC4 NINE PIC5 J K PIC4 TEN PIC1 FG NINE Q SCAT_1 SCAT_1 SCAT_1 K WILD PIC1 TEN J Q WILD PIC4 J
              SCAT_1 SCAT_1 SCAT_1 K PIC5 Q J PIC1 Q WILD TEN PIC5 NINE PIC1 PIC5 Q PIC4 NINE PIC5 TEN NINE PIC1 PIC4 Q
              J K FG Q PIC4 PIC5
         17 | PIC1 J PIC1 K NINE J PIC1 TEN FG J Q WILD NINE PIC1 J NINE SCAT_1 SCAT_1 SCAT_1 PIC1 K J WILD PIC5 TEN J Q
              FG PIC1 NINE J PIC1 TEN J WILD TEN PIC1 Q PIC4 NINE J PIC5 K TEN NINE SCAT_1 SCAT_1 SCAT_1 PIC4 J WILD
              PIC4
         27 | TEN PIC4 Q K PIC1 PIC1 J PIC1 TEN SCAT_1 SCAT_1 SCAT_1 NINE PIC5 Q WILD TEN K PIC4 FG NINE Q K PIC5 NINE
              PIC1 PIC4 TEN J SCAT_1 SCAT_1 SCAT_1 Q PIC1 WILD NINE PIC5 K NINE PIC4 TEN J PIC4 WILD PIC1 NINE PIC5 TEN
              SCAT_1 SCAT_1 SCAT_1 Q NINE PIC5 K WILD Q K
         15 | Q J WILD TEN K SCAT_1 SCAT_1 SCAT_1 NINE PIC4 PIC1 Q WILD K TEN K PIC1 NINE FG Q PIC5 J PIC1 K TEN PIC5
              WILD NINE J PIC4 TEN PIC5 K SCAT_1 SCAT_1 SCAT_1 PIC4 NINE PIC1 PIC5 Q FG K WILD TEN PIC4 Q PIC5 TEN K
              PIC1 WILD J Q PIC5 K J PIC1 PIC5 TEN PIC4 SCAT_1 SCAT_1 SCAT_1 NINE J PIC4 PIC1 TEN PIC1 J PIC1 NINE PIC1
              NINE PIC4
    )");
    anywhere(R"(
        ways with WILD  5    4     3
        PIC1            25   5     2.5
        PIC2            10   2.5   1.25
        PIC3            10   2.5   1.25
        PIC4            5    1.5   0.5
        PIC5            5    1.5   0.5
        K               2    0.5   0.25
        Q               2    0.5   0.25
        J               2    0.5   0.25
        TEN             1    0.25  0.1
        NINE            1    0.25  0.1
    )");
    anywhere(R"(
        any  5    4   3
        FG   100  10  2
    )");
    // The names have to match those in the frames, which find their tier by name. Four columns
    // hold two runs of three: 1234 contains 123 and 234, hence MAJOR_A is made of MINOR_A and
    // MINOR_B.
    add(Jackpots{.Tiers = "MINOR_A 50 0.007, MINOR_B 50 0.007, MINOR_C 50 0.007, MAJOR_A 250 of MINOR_A MINOR_B, "
                          "MAJOR_B 250 of MINOR_B MINOR_C, GRAND 1475 of MINOR_A MINOR_B MINOR_C"});
    // Each pair is a value and its weight. The weights add up to 4735, so about 36 of 100 coins
    // say 1, about 6 of 1000 say 50, and the mean is near 4.3.
    add(ValuedCoins{.Coin = "SCAT_1", .Values = "1:1700 2:1000 3:525 4:500 5:400 10:180 15:155 20:150 25:95 50:30"});
    // The six is told to players in the tips and in the text on SCAT_1, which have to follow when
    // it changes.
    add(HoldAndRespin{
        .From = 6, .Chance = "1 in 10", .HardCell = "1 in 3001", .HardCellIn = "2 5 6 5 2", .FreeReels = "free"});
    // Longer frames stand before the shorter ones that they contain. With columns 1 to 4 full,
    // MAJOR_A, MINOR_A and MINOR_B are all full, and MAJOR_A alone pays because it comes first.
    add(JackpotFrames{.Frames = "GRAND 12345, MAJOR_A 1234, MAJOR_B 2345, MINOR_A 123, MINOR_B 234, MINOR_C 345"});
    add(Tips{.Says = "THREE FULL COLUMNS SIDE BY SIDE WIN A MINOR, FOUR A MAJOR, ALL FIVE THE GRAND. A LIES ON THE "
                     "LEFT, THEN B, THEN C\nSIX PRIZES START RESPINS, AND THEN THEY PAY",
             .AskedAt = "rung"});
    add(Greeting{.Symbols = "SCAT_1 FG", .After = 1, .IsBeforeMusic = true});
    add(FreeSpins{.When = "any>=3 FG", .Count = "8", .Reels = "free"});
    // The five numbers are stops, counted from 0, that put a symbol in the middle row. The coins
    // of the first strip are at 14, 15 and 16, so stop 15 shows all three. SCATx10 takes 15 22 16
    // 4 31 and gets 3 + 2 + 2 + 0 + 3 coins. Whoever moves symbols on the strips has to count
    // these again.
    presets(R"(
        FREE GAMEx3: 7 8 8 8 15, FREE GAMEx4: 7 10 8 16 12, FREE GAMEx5: 7 10 8 16 15, FGx3+SCATx6: 7 23 8 27 15,
        Base+FGx3+SCATx6: 7 48 27 27 31, SCATx6: 15 4 4 4 31, SCATx7: 15 21 4 4 31, SCATx8: 15 22 4 4 31,
        SCATx9: 15 4 17 4 31, SCATx10: 15 22 16 4 31, SCATx11: 15 22 16 25 31, SCATx12: 15 22 16 26 31,
        SCATx13: 15 23 15 27 31, SCATx14: 15 23 16 27 31, SCATx15: 15 23 17 27 31, MinorA: 15 23 17 4 4,
        MinorB: 4 23 17 27 4, MinorC: 4 4 17 27 31, MajorA: 15 23 17 27 4, MajorB: 4 23 17 27 31,
        Mega Win: 4 15 12 5 10 scripted_win, Mega Win2: 23 16 12 3 36 scripted_win, Mega Win3: 5 14 12 4 35 scripted_win
    )");
    // These stops are counted on the free strips. SCATx15 sets the middle coin of a run on each of
    // them: 15, 14, 17, 10 and 6.
    presets("free", R"(
        FREE GAMEx3: 7 8 8 8 18, FREE GAMEx4: 7 10 8 19 14, FREE GAMEx5: 7 10 8 19 18, FGx3+SCATx6: 7 10 8 10 6,
        Base+FGx3+SCATx6: 40 51 27 10 6, SCATx6: 1 4 4 10 6, SCATx7: 13 4 4 10 6, SCATx8: 14 4 4 10 6,
        SCATx9: 15 4 4 10 6, SCATx10: 15 12 4 10 6, SCATx11: 15 13 4 10 6, SCATx12: 15 14 4 10 6,
        SCATx13: 15 14 15 10 6, SCATx14: 15 14 16 10 6, SCATx15: 15 14 17 10 6, MinorA: 15 14 17 1 1,
        MinorB: 1 14 17 10 1, MinorC: 1 1 17 10 6, MajorA: 15 14 17 10 1, MajorB: 1 14 17 10 6
    )");
    tell("WILD", "Stands for any symbol but the special ones.");
    tell("SCAT_1",
         "Six or more are held, and every other cell spins again: three times, and three times anew after each new "
         "one. Then all of them pay what is written there. Three full columns side by side win a MINOR besides, four a "
         "MAJOR and all five the GRAND: A from the left, then B, then C.");
    tell("FG",
         "Three, four or five of them, wherever they land, pay 2, 10 or 100 times your bet and win 8 free spins. In "
         "respins they don't count.");
    returns(0.9200, 0x9cd5bde4723b72e8);

    // After this call only the base strips and the return are given anew; symbols, pays, parts and
    // free strips are not repeated.
    forOthers(1);
    // The symbols keep the order of the base strips, so a stop from the presets shows the same
    // picture. The number after each is its weight. The middle coin of the first and of the third
    // strip has 25 against the usual 10, which favours a full column there, and two WILDs of the
    // fifth strip have 20.
    reels(R"(
         37 | K:10 PIC5:10 Q:10 K:10 PIC1:10 TEN:10 J:10 FG:10 Q:10 PIC3:10 PIC4:10 NINE:10 K:10 TEN:10 SCAT_1:10
              SCAT_1:25 SCAT_1:10 NINE:10 PIC2:10 J:10 K:10 TEN:10 PIC1:10 K:10 PIC4:10 J:10 PIC5:10 TEN:10 Q:10 PIC1:10
              PIC2:10 J:10 TEN:10 K:10 PIC3:10 NINE:10 Q:10 FG:10 K:10 TEN:10 PIC1:10 K:10 PIC4:10 NINE:10 PIC5:10
              TEN:10 K:10 PIC5:10 TEN:10 K:10 PIC3:10 PIC2:10
         30 | NINE:10 Q:10 PIC4:10 NINE:10 PIC5:10 J:10 K:10 PIC4:10 TEN:10 PIC3:10 FG:10 NINE:10 Q:10 K:10 NINE:10
              PIC1:10 TEN:10 J:10 Q:10 WILD:10 PIC4:10 J:10 SCAT_1:10 SCAT_1:10 SCAT_1:10 K:10 PIC5:10 Q:10 J:10 PIC2:10
              Q:10 WILD:10 TEN:10 PIC5:10 NINE:10 PIC2:10 PIC5:10 Q:10 PIC4:10 NINE:10 PIC5:10 TEN:10 NINE:10 PIC3:10
              PIC4:10 Q:10 J:10 K:10 FG:10 Q:10 PIC4:10 PIC5:10 TEN:10
         17 | PIC3:10 J:10 PIC2:10 K:10 NINE:10 J:10 PIC3:10 TEN:10 FG:10 J:10 Q:10 WILD:10 NINE:10 PIC1:10 J:10 NINE:10
              SCAT_1:10 SCAT_1:25 SCAT_1:10 PIC2:10 K:10 J:10 WILD:10 PIC5:10 TEN:10 J:10 Q:10 FG:10 PIC3:10 NINE:10
              J:10 PIC2:10 TEN:10 J:10 NINE:10 TEN:10 PIC1:10 Q:10 PIC4:10 NINE:10 J:10 PIC5:10 K:10 TEN:10 NINE:10
              PIC4:10 J:10 TEN:10 PIC4:10 PIC2:10 NINE:10 PIC3:10 TEN:10 NINE:10
         40 | TEN:10 PIC4:10 Q:10 K:10 PIC1:10 PIC3:10 J:10 PIC2:10 TEN:10 NINE:10 PIC5:10 Q:10 WILD:10 TEN:10 K:10
              PIC4:10 FG:10 NINE:10 Q:10 K:10 PIC5:10 NINE:10 PIC3:10 PIC4:10 TEN:10 J:10 SCAT_1:10 SCAT_1:10 SCAT_1:10
              Q:10 PIC2:10 WILD:10 NINE:10 PIC5:10 K:10 NINE:10 PIC4:10 TEN:10 J:10 PIC4:10 TEN:10 PIC1:10 NINE:10
              PIC5:10 TEN:10 Q:10 NINE:10 PIC5:10 K:10 TEN:10 Q:10 K:10
         15 | Q:10 J:10 WILD:20 TEN:10 K:10 NINE:10 PIC4:10 PIC2:10 Q:10 WILD:20 K:10 TEN:10 K:10 PIC1:10 NINE:10 FG:10
              Q:10 PIC5:10 J:10 PIC3:10 K:10 TEN:10 PIC5:10 WILD:10 NINE:10 J:10 PIC4:10 TEN:10 PIC5:10 K:10 SCAT_1:10
              SCAT_1:10 SCAT_1:10 PIC4:10 NINE:10 PIC1:10 PIC5:10 Q:10 FG:10 K:10 WILD:10 TEN:10 PIC4:10 Q:10 PIC5:10
              TEN:10 K:10 PIC3:10 WILD:10 J:10 Q:10 PIC5:10 K:10 J:10 PIC2:10 PIC5:10 TEN:10 PIC4:10 NINE:10 J:10
              PIC4:10 PIC3:10 TEN:10 PIC1:10 J:10 PIC3:10 NINE:10 PIC2:10 NINE:10 PIC4:10
    )");
    returns(1.1854, 0x1693e7b02e5d0417);
}

namespace pyxa {
namespace {

// What one spin of the respins has done to the frames. Both members hold indexes into the rule's
// list of frames, so they mean nothing without it.
struct FramesFilled : Decision {
    std::vector<std::size_t> Full;  // the frames, the best one first
    // Others lack a single coin, in these cells: with the best frame that it would fill.
    std::map<std::size_t, std::size_t> Close;

    void members(engine::Members& m) override { m("Full", Full); }
};

// Works out the frames anew from the coins on each spin instead of carrying a state along, so the
// only things it keeps are the frames and the respins.
class JackpotFramesRule : public Deciding<FramesFilled> {
public:
    JackpotFramesRule(Rules& rules, const JackpotFrames& options) : Deciding(rules, options.Name) {
        for (std::string_view text : split(options.Frames, ",")) {
            // "MAJOR_A 1234" is divided at the blank. The first and last digit less '1' give
            // columns 0 and 3; the digits between are not read, so a frame is always an unbroken
            // run.
            const auto [jackpot, columns] = divide(trim(text), ' ');
            _frames.push_back({jackpot, static_cast<std::size_t>(columns.front() - '1'),
                               static_cast<std::size_t>(columns.back() - '1')});
        }
        rules.Tables.record(options.Frames);
    }

    struct Frame {
        // A view, not a copy: the text it was cut from has to outlive the rule. Here that is a
        // literal in the machine.
        std::string_view Jackpot;
        // Counted from 0, and both belong to the frame.
        std::size_t First = 0, Last = 0;  // columns
        std::size_t Tier = 0;             // of the jackpots
        double Worth = 0;
    };
    const std::vector<Frame>& frames() const { return _frames; }
    const HoldAndRespinRule& respins() const { return *_respins; }

    // Finds the other parts by name and copies the index and the factor of each tier into its
    // frame, so that nothing has to be searched for by name during play.
    void join(Order& order) override {
        _respins = &_rules.part<HoldAndRespinRule>("Respins");
        const auto& jackpots = _rules.part<JackpotsRule>("Jackpots");
        for (Frame& frame : _frames) {
            frame.Tier = jackpots.find(frame.Jackpot);
            frame.Worth = jackpots.tiers()[frame.Tier].Factor;
        }
        order.at<&JackpotFramesRule::fill>(Step::Board, *this);
    }

private:
    // Leaves a decision on each spin of the respins, even if no frame is full. The show counts on
    // that when it reads the last one.
    void fill(Spin& spin) {
        if (!_respins->in(spin)) return;
        // One bit for each cell, column after column: row r of column c is bit c * rows + r.
        const std::uint64_t coins = _respins->coinsOn(spin);
        const auto rows = static_cast<std::size_t>(_rules.rowsInSight());
        FramesFilled& filled = decide(spin);
        for (std::size_t i = 0; i < _frames.size(); i++) {
            // MINOR_B with three rows covers columns 1 to 3 counted from 0: first is 3 and cells
            // is 12 - 3 = 9.
            const std::size_t first = _frames[i].First * rows, cells = (_frames[i].Last + 1) * rows - first;
            // The bits of the frame's cells that have no coin, moved down so that its first cell
            // is bit 0. The mask drops the cells behind the frame, which would otherwise count as
            // open.
            const std::uint64_t open = ~(coins >> first) & ((std::uint64_t{1} << cells) - 1);
            if (open == 0) filled.Full.push_back(i);
            // A single open bit is turned back into a cell of the board: for MINOR_B, bit 4 is
            // cell 3 + 4 = 7. After the last respin no coin can follow, so no hope is noted.
            // try_emplace keeps the first frame that asks for a cell, which is the best: if cell 0
            // alone is missing on the board, GRAND stays and MAJOR_A and MINOR_A don't replace it.
            if (std::popcount(open) == 1 && !_respins->isLast(spin))
                filled.Close.try_emplace(first + std::countr_zero(open), i);
        }
        // Only the last respin pays, and only one frame, however many are full.
        if (!_respins->isLast(spin) || filled.Full.empty()) return;
        const Frame& best = _frames[filled.Full.front()];
        _respins->payBoard(spin, best.Jackpot, best.Worth);
    }

    // Set by join. fill and respins() use it unchecked, so join has to come first.
    HoldAndRespinRule* _respins = nullptr;
    std::vector<Frame> _frames;
};

// Lights the best frame that is full of coins. While others lack a single coin, their cells tell what it would win. The
// meters of all these jackpots shine.
class JackpotFramesShow : public Show {
public:
    JackpotFramesShow(SlotGameController& game, JackpotFramesRule& rule) : Show(game, rule), _rule(rule), _hoped(game) {
        // Built in the order of the rule's frames, so that the same index fits both lists.
        for (const JackpotFramesRule::Frame& frame : rule.frames()) addFrame(frame);
    }

    // The coins that begin the respins may fill one, which is seen as soon as these have been announced.
    Routine begin(const Spin& spin) override {
        // The exchange empties _atFirst, so that later respins don't light the same frames again.
        if (_atFirst && _rule.respins().isPlayed(spin)) co_await light(*std::exchange(_atFirst, {}));
    }

    // A sign makes way for the coin that was hoped for, and after the last respin for what has been won instead.
    void land(const Spin& spin, SlotReelController& reel) override {
        const HoldAndRespinRule& respins = _rule.respins();
        // In the respins each reel stands for one cell with one symbol, and its index is the
        // number of the cell that fill uses too.
        const auto cell = static_cast<std::size_t>(reel.reel().Index);
        const bool isOver = respins.isLast(spin);
        // While respins go on, a sign goes only when a coin has landed in its cell. On the last
        // one it goes whatever lands.
        if (!respins.isPlayed(spin) || (!isOver && !respins.isHeld(spin.Reels[cell].symbols()[0]))) return;
        // Cells without a sign have nothing to change.
        if (_hopes.erase(cell) == 0) return;
        _hoped.light(_hopes);
        // No coin can be hoped for any more, so the meters of the hopes go dark and the best full
        // frame keeps its own.
        if (isOver) lightMeters(bestOf(*_rule.in(spin)));
    }

    // Covers the respins themselves. The spin that starts them is left to play and begin, so that
    // nothing shines before they are announced.
    Routine settle(const Spin& spin) override {
        const FramesFilled* filled = _rule.in(spin);
        if (filled && _rule.respins().isPlayed(spin)) co_await light(*filled);
    }
    Routine play(const Spin& spin) override {
        const FramesFilled* filled = _rule.in(spin);
        // Kept as a copy, since it is needed again when another spin is under way.
        if (filled && !_rule.respins().isPlayed(spin)) _atFirst = *filled;
        co_return;
    }

    void rest(const Spin& spin) override {
        if (_rule.respins().isLast(spin)) finish();
    }
    void breakOff() override { finish(); }

private:
    void addFrame(const JackpotFramesRule::Frame& frame) {
        const Rect window = windowOf(game().object(), *game().BaseReels, frame.First, frame.Last);
        // The window spans the columns from First to Last, so each frame has a light of its own
        // size.
        SceneObject& light = addReelLight(game().object(), "JackpotFrame", window, game().Look.Accent);
        light.add<Canvas>(50);
        SceneObject& sign = Skin::addObject(light, "Sign", {0, window.height / 2 - 12}, {230, 44});
        addPicture(sign, "ribbon", {{"main", game().Look.Main}});
        Skin::addText(sign, titleOfJackpot(frame.Jackpot), {0, 5}, {160, 26}, Skin::plain(20));
        // Dark until light picks it as the best.
        light.setActive(false);
        _frames.emplace_back(light);
    }

    // Brings signs, meters, music and frame up to date with one decision. It takes a copy because
    // it pauses at its end, and begin hands it a temporary.
    Routine light(FramesFilled filled) {
        _hopes.clear();
        // Meters shine for the best full frame and for each one that a single coin would fill.
        std::set<std::size_t> near = bestOf(filled);
        for (const auto& [cell, frame] : filled.Close) {
            _hopes[cell] = titleOfJackpot(_rule.frames()[frame].Jackpot);
            near.insert(frame);
        }
        _hoped.light(_hopes);
        lightMeters(near);
        // The first hope starts the music. Later ones find _isTense set and let it play on.
        if (!_hopes.empty() && !std::exchange(_isTense, true)) game().Music->begin("bonus_music");
        // A frame is lit only if it beats the one that shines. If MINOR_A at index 3 shines and
        // MAJOR_A at 1 fills up, 1 < 3 and the light moves; if nothing better is full, there is
        // neither sound nor pause.
        if (filled.Full.empty() || filled.Full.front() >= _best) co_return;
        _best = filled.Full.front();
        for (std::size_t i = 0; i < _frames.size(); i++) _frames[i]->setActive(i == _best);
        game().play("gold_reel");
        co_await seconds(0.8);
    }

    static std::set<std::size_t> bestOf(const FramesFilled& filled) {  // or none
        // Adding the bool moves the end by 0 or 1, so the set has the first index or nothing, and
        // an empty list is not read.
        return {filled.Full.begin(), filled.Full.begin() + !filled.Full.empty()};
    }
    void lightMeters(const std::set<std::size_t>& frames) {
        // The lights are made at first use and kept for the later calls.
        if (_meters.empty()) _meters = addMeterLights(game());
        // The meters are ordered by tier and the frames by rank, so the index has to be
        // translated: GRAND is frame 0 but the last tier.
        for (std::size_t i = 0; i < _frames.size(); i++) _meters[_rule.frames()[i].Tier]->setActive(frames.contains(i));
    }

    // Puts everything back for the next respins. It also runs when play is broken off, perhaps
    // with nothing lit, so each step has to work on a dark board too.
    void finish() {
        // Higher than each index, so the next full frame counts as better.
        _best = _frames.size();
        lightMeters({});
        for (const auto& frame : _frames) frame->setActive(false);
        _hopes.clear();
        _hoped.clear();
        // Ends the music only if light has begun it, which keeps begin and end in pairs.
        if (std::exchange(_isTense, false)) game().Music->end();
    }

    const JackpotFramesRule& _rule;
    std::vector<Ref<SceneObject>> _frames;
    std::vector<Ref<SceneObject>> _meters;  // lights around them, by jackpot
    std::size_t _best = ~std::size_t{0};    // of those that are full
    LitCells _hoped;
    LitCells::Texts _hopes;  // what a coin would win in the cells that lack a single one
    std::optional<FramesFilled> _atFirst;
    bool _isTense = false;
};

// Binds rule and show into one part, so that a machine adds both with a single call.
Part* JackpotFrames::make(Rules& rules) const {
    return new Shown<JackpotFramesRule, JackpotFramesShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
