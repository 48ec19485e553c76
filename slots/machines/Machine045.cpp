/*
 * Defines a five-reel machine with held coins, and a sign that follows its play. The machine is a
 * list of settings, while the sign is a part made of options, a rule and a show. The rule finds
 * the respin part, and the show listens to the win display and to the stages of a spin. One
 * optional count steers the resting text: with a value it tells the respins left, without one it
 * invites to play.
 */
#include "core/utility/StringUtil.h"
#include "engine/base/Format.h"
#include "slots/engine/dress/CabinetSign.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/HoldAndRespinRule.h"
#include "slots/engine/parts/Machine.h"

namespace pyxa {
namespace {

// A sign that tells what the line pays that is just shown, and how many respins are left.
struct LineSign {
    std::string_view Name = "LineSign";
    // Has to be the name of the respin part, because join looks it up by this.
    std::string_view Respins = "Respins";

    Part* make(Rules& rules) const;
};

}  // namespace
}  // namespace pyxa

// 30 lines over five reels, and wilds that stand three high. Six coins are held while every other cell spins again.
MACHINE(Machine045, "Tallneck Savanna") {
    look({.Main = "#8a4a12",
          .Accent = "#ffe59a",
          .Buttons = "#c03a1e",
          .InfoButton = "#2c8a60",
          .BackgroundMain = "#ffae60",
          .FreeGameMain = "#c080ff",
          .Symbols = "* ink=#34160a; SCAT_1 prize",
          .Music = "machine_music_temple",
          .Tunes = "1 5 15"});
    symbols("WILD1 WILD2 WILD3 PIC1 PIC2 PIC3 A K Q J SCAT_1*");
    group("WILDS", "WILD1 WILD2 WILD3");
    // Wilds and coins lie in threes, so a reel that stops on the middle one is filled with them.
    reels(R"(
          7 | PIC3:9 K:12 J:25 PIC2:25 A:25 Q:10 WILD1:3 WILD2:4 WILD3:3 J:8 A:10 PIC1:12 K:25 PIC3:15 Q:10 J:12
              SCAT_1:3 SCAT_1:6 SCAT_1:3 A:10 PIC1:10 Q:25
         11 | PIC2:12 J:10 WILD1:3 WILD2:4 WILD3:3 K:15 PIC3:14 J:14 PIC2:8 Q:20 SCAT_1:3 SCAT_1:6 SCAT_1:3 A:10 PIC1:12
              Q:15 PIC3:10 A:5 PIC2:8 K:20 J:30 A:20
          7 | J:6 A:5 PIC2:9 Q:25 PIC1:10 J:25 SCAT_1:3 SCAT_1:7 SCAT_1:3 A:25 Q:10 PIC2:30 K:25 J:25 PIC3:10 A:12
              WILD1:3 WILD2:3 WILD3:3 K:15 Q:25 PIC1:15
         11 | Q:12 PIC2:12 SCAT_1:4 SCAT_1:6 SCAT_1:4 A:10 PIC1:10 J:15 PIC2:9 Q:10 WILD1:3 WILD2:4 WILD3:3 K:10 A:15
              PIC1:12 Q:15 PIC3:12 J:12 PIC2:25 K:10 PIC3:15
         19 | K:10 J:25 Q:10 PIC1:25 J:9 K:20 PIC2:8 A:15 PIC1:10 K:13 WILD1:7 WILD2:7 WILD3:7 PIC3:13 J:10 A:12 PIC3:15
              Q:10 SCAT_1:5 SCAT_1:6 SCAT_1:5 PIC2:10
    )");
    // The columns are runs of five, four and three: PIC2 on four reels pays 1.5.
    lines(30, R"(
        run with WILDS  5    4    3
        WILDS           20   5    2
        PIC1            10   2    1
        PIC2            5    1.5  0.6
        PIC3            3    1    0.4
        A               1    0.5  0.2
        K               1    0.5  0.2
        Q               0.6  0.2  0.1
        J               0.6  0.2  0.1
    )");
    // The coins below draw MINI, MINOR and MAJOR by these names. MEGA isn't among their values and
    // comes from a full board.
    add(Jackpots{.Tiers = "MINI 10, MINOR 20, MAJOR 50, MEGA 500 0.001", .Announced = "MEGA"});
    // The weights add up to 1395, so about one coin in 140 carries MAJOR.
    add(ValuedCoins{.Coin = "SCAT_1",
                    .Values = "0.5:225 1:250 2:275 3:250 4:125 5:75 6:50 7:45 8:35 MINI:30 MINOR:25 MAJOR:10"});
    add(HoldAndRespin{.From = 6, .Chance = "1 in 9", .HardCell = "1 in 501", .FullWins = "MEGA"});
    add(LineSign{});
    add(Tips{.Says = "SIX COINS START RESPINS, AND THEN THEY PAY"});
    // Counted from 0, stop 17 on the first reel is the middle one of three coins. Two such reels
    // show six coins, three show nine, and all five fill the board with 15.
    presets(
        "SCATx6: 17 11 0 0 0, SCATx9: 17 11 7 0 0, SCATx15: 17 11 7 3 19, "
        "Mega win: 7 5 19 12 10 scripted_win, Mega win2: 8 5 17 10 10 scripted_win, "
        "Mega win3: 6 4 18 13 9 scripted_win");
    tell("WILD1 WILD2 WILD3", "The giraffe stands for any symbol but coins.");
    tell("SCAT_1",
         "Six or more are held, and every other cell spins again: three times, and three times anew after each coin "
         "that joins them. Then all coins pay what is written on them. A full board wins the MEGA jackpot.");
    returns(0.9361, 0x19b97ac463f87784);

    forOthers(1);
    // The symbols keep their order, so stop numbers mean the same as above. On the second reel a
    // weight of 33 moves from K, PIC3 and J to the wilds before them, which go from 10 to 43 while
    // the sum stays the same.
    reels(R"(
          7 | PIC3:9 K:12 J:25 PIC2:25 A:25 Q:9 WILD1:4 WILD2:6 WILD3:3 J:8 A:10 PIC1:12 K:25 PIC3:15 Q:10 J:12 SCAT_1:3
              SCAT_1:8 SCAT_1:3 A:10 PIC1:10 Q:25
         11 | PIC2:12 J:10 WILD1:15 WILD2:14 WILD3:14 K:3 PIC3:4 J:3 PIC2:8 Q:20 SCAT_1:3 SCAT_1:6 SCAT_1:3 A:10 PIC1:12
              Q:15 PIC3:10 A:5 PIC2:8 K:20 J:30 A:20
          7 | J:6 A:5 PIC2:9 Q:25 PIC1:10 J:25 SCAT_1:3 SCAT_1:7 SCAT_1:3 A:25 Q:10 PIC2:30 K:25 J:25 PIC3:10 A:12
              WILD1:3 WILD2:3 WILD3:3 K:15 Q:25 PIC1:15
         11 | Q:12 PIC2:12 SCAT_1:4 SCAT_1:6 SCAT_1:4 A:10 PIC1:10 J:15 PIC2:9 Q:10 WILD1:3 WILD2:5 WILD3:3 K:10 A:15
              PIC1:12 Q:15 PIC3:12 J:12 PIC2:25 K:10 PIC3:15
         19 | K:10 J:25 Q:10 PIC1:25 J:9 K:20 PIC2:8 A:15 PIC1:10 K:13 WILD1:7 WILD2:7 WILD3:7 PIC3:13 J:10 A:12 PIC3:15
              Q:10 SCAT_1:5 SCAT_1:6 SCAT_1:5 PIC2:10
    )");
    returns(1.2544, 0xaff216053f44993c);
}

namespace pyxa {
namespace {

class LineSignRule : public Part {
public:
    LineSignRule(Rules& rules, const LineSign& options) : Part(rules, options.Name), _name(options.Respins) {}

    const HoldAndRespinRule& respins() const { return *_respins; }

    // The pointer is null until this has run, so respins() can't be used before.
    void join(Order&) override { _respins = &_rules.part<HoldAndRespinRule>(_name); }

private:
    const std::string_view _name;
    const HoldAndRespinRule* _respins = nullptr;
};

class LineSignShow : public Show {
public:
    LineSignShow(SlotGameController& game, const LineSignRule& rule)
        : Show(game, rule), _rule(rule), _text(addCabinetSign(game)), _lines(game.rules().lines()) {
        game.WinController->onPlayWinLineBefore.add<&LineSignShow::tell>(*this);
        game.WinController->onReset.add<&LineSignShow::invite>(*this);
        invite();
    }

    Routine begin(const Spin&) override {
        // The spin that begins is taken off at once: with 3 left the sign shows 2 while the reels
        // turn.
        if (_respins) count(std::max(*_respins - 1, 0));
        co_return;
    }
    // Replaces the number from begin with the real one, which goes up again when a coin has
    // joined.
    Routine settle(const Spin& spin) override {
        if (_rule.respins().isPlayed(spin)) count(_rule.respins().in(spin)->Left);
        co_return;
    }
    // On a full board nothing turns any more.
    void rest(const Spin& spin) override {
        const RespinsPlayed* played = _rule.respins().in(spin);
        // Without a next spin the respins are over, and an empty count brings the invitation back.
        if (!played || !spin.HasNext) return count({});
        count(played->IsFull ? 0 : played->Left);
    }
    void breakOff() override { count({}); }

private:
    void count(std::optional<int> respins) {
        _respins = respins;
        invite();
    }
    void invite() {
        _text->setText(_respins ? StringUtil::getCount(*_respins, "SPINS") : format("PLAY {0} LINES", {_lines.size()}));
    }
    void tell(const WinData& shown) {
        // Several lines shown at once have no single number or pay to tell.
        if (shown.Lines.size() != 1) return invite();
        const auto isShown = [&](const Line& line) { return line->Name == shown.Lines.front()->Name; };
        // Players count lines from 1, so the line at index 0 is called 1.
        const auto number = std::ranges::find_if(_lines, isShown) - _lines.begin() + 1;
        for (const Combo& win : game().spin().reelsCombos()) {
            if (win.Line != shown.Lines.front()) continue;
            const std::string coins = StringUtil::getPriceFormat(game().spin().worth(win));
            _text->setText(format("{0} LINE PAYS {1}", {number, coins}));
        }
    }

    const LineSignRule& _rule;
    const Ref<Label> _text;
    const std::vector<Line> _lines;
    // Empty and 0 differ: 0 belongs to the last respin and is shown, empty means that none are
    // played.
    std::optional<int> _respins;  // left, while they are played
};

Part* LineSign::make(Rules& rules) const {
    return new Shown<LineSignRule, LineSignShow>(rules, *this);
}

}  // namespace
}  // namespace pyxa
