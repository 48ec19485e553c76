/*
 * Decides a bonus in which drums stop on prizes, and shows it. The rule opens when its trigger is
 * met, draws every stop at once, pays the result and leaves it as a decision of turns. The show
 * later replays that decision and draws nothing itself: it hands each turn to the drums, and as
 * they land it adds up bets and multipliers again for the labels. The drums turn in one of two
 * ways: once or one after another, or, where a filling table is given, as respins in which stopped
 * drums stay and each new prize renews the count of turns.
 */
#include "slots/engine/parts/PrizeDrums.h"

#include <algorithm>
#include <numeric>

#include "core/ui/Skin.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/CabinetSign.h"
#include "slots/engine/dress/DrumsAround.h"
#include "slots/engine/dress/RespinPlates.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/WheelRule.h"
#include "slots/engine/rules/FixedDraw.h"

namespace pyxa {
namespace {

constexpr int resting = -2, between = -1;  // a drum that doesn't turn, or stops between two prizes

// The whole outcome, complete before the show starts. Faces hold indexes into the values of each
// drum, so they have a meaning only together with the rule that drew them.
struct DrumsTurned : Decision {
    struct Turn {
        std::vector<int> Faces;  // by drum
        int Left = 0;            // turns after this one
        // Both special values, resting and between, are negative, so any index from 0 up is a
        // prize.
        bool hasPrize() const {
            return std::ranges::any_of(Faces, [](int face) { return face >= 0; });
        }
        void members(engine::Members& m) { m("Faces", Faces)("Left", Left); }
    };
    std::vector<Turn> Turns;
    double Bets = 0;   // that they show together
    double Times = 1;  // that these are paid, or the wins of the reels
    double Pays = 0;
    bool IsFull = false;

    void members(engine::Members& m) override {
        m("Turns", Turns)("Bets", Bets)("Times", Times)("Pays", Pays)("IsFull", IsFull);
    }
};

// One text on a drum with its worth: bets, a multiplier, or neither. Text is only a view, so the
// characters it came from must outlive the face.
struct Face {
    // The text must not be empty, as its first character is read unchecked. "100" gives 100 bets,
    // "5X" gives 5 times, and a text that doesn't begin with a digit leaves both at 0.
    explicit Face(std::string_view text) : Text(text) {
        if (std::isdigit(static_cast<unsigned char>(text.front())) == 0) return;
        // The X is cut off before the number is read: of "5X" only "5" goes to realNumber.
        const bool multiplies = text.ends_with('X');
        (multiplies ? Times : Bets) = realNumber(text.substr(0, text.size() - (multiplies ? 1 : 0)));
    }
    operator std::string_view() const { return Text; }
    std::string_view Text;
    double Bets = 0, Times = 0;
    // A face without any worth sends the game on to the next drum; see turn.
    bool leadsOn() const { return Bets == 0 && Times == 0; }
};

class PrizeDrumsRule : public Deciding<DrumsTurned> {
public:
    PrizeDrumsRule(Rules& rules, const PrizeDrums& options)
        : Deciding(rules, options.Name), Look(options), When(rules, options.When) {
        // Each line of the text is one drum, in the order in which turn stops them.
        for (std::string_view text : split(options.Drums, "\n")) {
            const auto [words, weights] = rules.Tables.weightedWords(text);
            Drums.emplace_back(rules, WeightedValues<Face>{{words.begin(), words.end()}, weights});
            // The size is taken after the drum is added, so the prefixes count from 1: "1: ", "2:
            // ". A deque doesn't move its elements when it grows at the end, so references to
            // earlier drums stay valid.
            testersFix(Drums.back(), std::to_string(Drums.size()) + ": ");
        }
        // Row n is used while n drums are filled, so there must be a row for every number from 0
        // to one less than the drums.
        for (std::string_view text : split(options.Filling, "\n")) {
            std::vector<int> weights;
            for (std::string_view weight : split(text)) weights.push_back(wholeNumber(weight));
            _filling.emplace_back(std::move(weights));
        }
        // An entry such as "4:2" lets 4 symbols begin with 2 times.
        for (std::string_view text : split(options.TimesFor)) {
            const auto [symbols, times] = divide(text, ':');
            _timesFor[wholeNumber(symbols)] = wholeNumber(times);
        }
        if (!options.Doubles.empty()) _doubles = rules.Tables.symbols(options.Doubles);
        std::tie(_seldomAfter, _seldom) = divide(options.SeldomAfter, ':');
        rules.Tables.record(options.Filling, options.TimesFor, options.Doubles, options.SeldomAfter, options.Wheel);
        rules.Tables.record(options.AreForSymbols, options.MultiplyWins, options.Turns, options.FullPays);
    }

    const PrizeDrums Look;
    const Trigger When;
    // The index of a drum here is also its index in Turn::Faces and in the show.
    std::deque<FixedDraw<Face>> Drums;
    bool areFilled() const { return !_filling.empty(); }

    void join(Order& order) override {
        if (!Look.Wheel.empty()) _wheel = &_rules.part<WheelRule>(Look.Wheel);
        order.at<&PrizeDrumsRule::open>(Step::Features, *this);
    }
    std::vector<std::string> cheats() const override {
        std::vector<std::string> all = Part::cheats();
        if (areFilled()) all.insert(all.end(), {"rnd", "all filled"});
        return all;
    }
    // A text with a colon, like the prefixes of the drums, goes on to the base. Of the rest, "all
    // filled" sets the flag and "rnd" clears it; it holds until the next such text.
    void force(std::string_view text) override {
        text.find(':') != text.npos ? Part::force(text) : void(_isFilled = text.starts_with("all"));
    }
    std::string_view bonusGame() const override { return "bonus_tower"; }

private:
    // Every check comes before decide, so a spin that doesn't open the bonus leaves no decision,
    // and play then ends at once.
    void open(Spin& spin) {
        const Combo* opener = When.in(spin);
        if (!opener) return;
        int symbols = When.count(spin);
        // These symbols count once more on top of the trigger: 3 counted with 1 of them in the win
        // make 4.
        for (Symbol symbol : _doubles) symbols += static_cast<int>(spin.countInWin(symbol, *opener));
        // The number must match exactly. With entries for 3 and 4 only, 5 symbols open nothing;
        // without entries, any number opens. The chance in isDrawn is taken last, so no random
        // number is used up for a spin that fails here.
        const auto begins = _timesFor.find(symbols);
        if ((!_timesFor.empty() && begins == _timesFor.end()) || !isDrawn(spin)) return;

        DrumsTurned& turned = decide(spin);
        // The start is 0 and not 1 because the drums add to it: 2X and 3X shall make 5, not 6.
        // From an entry of 3, a 2X makes 5 too.
        turned.Times = begins == _timesFor.end() ? 0 : begins->second;
        // With a wheel, one symbol fewer counts for the drums: 3 symbols turn 2, if the drums go
        // by symbols at all.
        areFilled() ? fill(turned) : turn(turned, static_cast<std::size_t>(symbols - (_wheel ? 1 : 0)));
        // No multiplier came, so the bets are paid once. This has to wait until the drums have
        // stopped and come before pay, which would multiply by 0.
        if (turned.Times == 0) turned.Times = 1;
        pay(spin, turned);
    }
    // The chance applies only if the named combo is in the spin too; otherwise the bonus always
    // opens. With 4 it opens in one of 4 such cases.
    bool isDrawn(const Spin& spin) {
        return _seldomAfter.empty() || !spin.getCombo(_seldomAfter) ||
               _rules.Randomizer.below(static_cast<std::uint32_t>(wholeNumber(trim(_seldom)))) == 0;
    }

    // Once, or one by one as long as they lead on.
    void turn(DrumsTurned& turned, std::size_t symbols) {
        const std::size_t count = Look.AreForSymbols ? std::min(symbols, Drums.size()) : Drums.size();
        turned.Turns.push_back({std::vector(Drums.size(), resting), 0});
        for (std::size_t drum = 0; drum < count; drum++) {
            // A drum with leading faces ends the bonus when it stops on any other face. Drums
            // without such faces all stop within the same turn.
            const bool mayLeadOn = std::ranges::any_of(Drums[drum].values(), &Face::leadsOn);
            const bool leadsOn = stop(turned, drum).leadsOn();
            if (mayLeadOn && !leadsOn) return;
            // The next drum gets a turn of its own, with all others at rest, so the show can wait
            // for this one first.
            if (leadsOn) turned.Turns.push_back({std::vector(Drums.size(), resting), 0});
        }
    }
    // Writes into the last turn, so the caller must have added one. The worth is added here for
    // both ways of turning.
    const Face& stop(DrumsTurned& turned, std::size_t drum) {
        const std::size_t drawn = Drums[drum].next();
        const Face& face = Drums[drum].values()[drawn];
        turned.Turns.back().Faces[drum] = static_cast<int>(drawn);
        turned.Bets += face.Bets;
        turned.Times += face.Times;
        return face;
    }

    void fill(DrumsTurned& turned) {
        // The drums still without a prize. Those already filled keep resting in later turns.
        std::vector<std::size_t> open(Drums.size());
        std::iota(open.begin(), open.end(), 0);
        // With 3 turns, the first is stored with Left 2. If it brings a prize, left goes back to 3
        // and the next turn has Left 2 again; three turns in a row without one end the loop, as
        // does the last drum filled.
        for (int left = Look.Turns; left > 0 && !open.empty();) {
            auto& faces = turned.Turns.emplace_back(std::vector(Drums.size(), resting), --left).Faces;
            // Open drums turn but show nothing unless a prize replaces this value below.
            for (std::size_t drum : open) faces[drum] = between;
            // The row goes by the drums filled before this turn. It must not yield more than are
            // still open, since the loop below doesn't check.
            const int drawn = _rules.draw(_filling.at(Drums.size() - open.size()));
            const std::size_t count = _isFilled ? open.size() : static_cast<std::size_t>(drawn);
            for (std::size_t i = 0; i < count; i++) {
                const auto drum = open.begin() + _rules.Randomizer.below(static_cast<std::uint32_t>(open.size()));
                stop(turned, *drum);
                // Taken out at once, so the same drum can't be picked twice.
                open.erase(drum);
            }
            if (count > 0) left = Look.Turns;
        }
        turned.IsFull = open.empty();
    }

    void pay(Spin& spin, DrumsTurned& turned) {
        // The multiplier goes either to the bets of the drums or to the wins of the reels, never
        // to both: 20 bets at 2 times pay 40, or stay 20 if it is for the wins.
        turned.Pays = turned.Bets * (Look.MultiplyWins ? 1 : turned.Times);
        if (Look.MultiplyWins) {
            // The reels pay their wins once on their own, so only the rest is added: a factor of 5
            // at 3 times adds 10.
            for (const Combo& win : spin.reelsCombos()) turned.Pays += win.Factor * (turned.Times - 1);
        }
        // Added after the multiplication, so it is never multiplied by the drums.
        if (turned.IsFull) turned.Pays += Look.FullPays;
        _wheel ? _wheel->multiplyBets(spin, turned.Pays) : spin.pay(Name, turned.Pays);
    }

    std::vector<WeightList> _filling;  // by the number of drums that show a prize
    std::map<int, int> _timesFor;      // by the number of symbols
    std::vector<Symbol> _doubles;
    std::string_view _seldomAfter, _seldom;
    WheelRule* _wheel = nullptr;
    bool _isFilled = false;  // by testers
};

// --- The show ------------------------------------------------------------------------------------------------------

constexpr Vec2 underLever{416, -175};  // where neither drums nor reels are

class PrizeDrumsShow : public Show {
public:
    PrizeDrumsShow(SlotGameController& game, PrizeDrumsRule& rule) : Show(game, rule) {
        _drums = addDrumsAround(game, textsOf(rule));
        _drums->Landed.add<&PrizeDrumsShow::add>(*this);
        // Stays null without respins, as does the sign without a text, hence the checks before
        // their use.
        if (rule.areFilled()) _left = addRespinsCounter(game.object(), underLever, game.Look.Main, rule.Look.Turns);
        if (!rule.Look.Sign.empty()) _sign = addCabinetSign(game);
        addVeil();
    }

    // Drums that have paid stay lit until the next game, or another bet: nobody should raise it for them.
    void refresh() override {
        // Also puts back the usual text after add has written the prizes there, which is why play
        // calls this at its end.
        if (_sign) _sign->setText(rule().Look.Sign);
        if (game().hasNewBet()) _drums->darken();
    }
    Routine begin(const Spin&) override {
        _drums->darken();
        co_return;
    }

    Routine play(const Spin& spin) override {
        const DrumsTurned* turned = rule().in(spin);
        if (!turned) co_return;
        co_await game().showTrigger(rule().When.in(spin), "bonus_trigger");
        game().Music->begin("bonus_music");
        if (_left) _left->appear();
        _bets = 0;
        // What the multiplier was before any drum stopped. A total of 5 with a 2X among the faces
        // starts at 3; a total of 1 without multipliers starts at 1.
        _times = turned->Times - timesOf(*turned);
        _sum->setText("");
        tellTimes();
        _veil->appear();
        for (const DrumsTurned::Turn& turn : turned->Turns) {
            const int left = turn.Left + (rule().Look.CountsThis ? 1 : 0);
            if (_left) _left->write(left);
            // Must be set before the drums turn, because add reads it when they land.
            _turn = &turn;
            co_await _drums->turn(facesOf(turn), game());
            // Renewed only if the counter shows less than the full number. With 3 turns and this
            // one counted, the first shows 3 already and needs no reset.
            if (_left && left < rule().Look.Turns && turn.hasPrize()) renew();
        }
        co_await seconds(_times > 1 ? 1.5 : _bets > 0 ? 0.9 : 0.6);
        _veil->disappear();
        if (_left) _left->disappear();
        if (turned->IsFull && rule().Look.FullPays > 0)
            co_await game().PopUp->tell(inCoins(rule().Look.FullPays, spin.Bet),
                                        {.Title = "JACKPOT", .Tune = "jackpot_grand", .Counts = 3});
        // With a wheel the prize went to multiplyBets, so there is no sum of the drums' own to
        // announce.
        if (rule().Look.Wheel.empty()) co_await tell(*turned, spin);
        refresh();
        game().Music->end();
    }

    void breakOff() override { _drums->darken(); }

private:
    // The cast is unchecked and relies on make, which pairs this show with this rule.
    PrizeDrumsRule& rule() const { return static_cast<PrizeDrumsRule&>(*game().rules().parts()[Part]); }

    // Drums that may stop between their prizes have an empty face behind each.
    static std::vector<std::vector<std::string>> textsOf(const PrizeDrumsRule& rule) {
        std::vector<std::vector<std::string>> texts;
        for (const FixedDraw<Face>& drum : rule.Drums) {
            std::vector<std::string>& own = texts.emplace_back();
            for (const Face& face : drum.values()) {
                own.emplace_back(face.Text);
                if (rule.areFilled()) own.emplace_back();
            }
        }
        return texts;
    }
    // Translates indexes of the rule into those of textsOf. With empty faces between, prize 3 is
    // at 6, and a drum without a prize stops at 1, the empty face behind its first prize.
    std::vector<int> facesOf(const DrumsTurned::Turn& turn) const {
        std::vector<int> faces = turn.Faces;
        for (int& face : faces) {
            if (face == between)
                face = 1;
            else if (face == resting)
                face = DrumsAround::RESTS;
            else if (rule().areFilled())
                face *= 2;
        }
        return faces;
    }

    // On which a drum has stopped; none between its prizes.
    const Face* faceOf(const DrumsTurned::Turn& turn, std::size_t drum) const {
        const int face = turn.Faces[drum];
        return face < 0 ? nullptr : &rule().Drums[drum].values()[static_cast<std::size_t>(face)];
    }
    // Sums the same faces that stop has added, so the difference to the total is the starting
    // value.
    double timesOf(const DrumsTurned& turned) const {
        double times = 0;
        for (const DrumsTurned::Turn& turn : turned.Turns) {
            for (std::size_t drum = 0; drum < turn.Faces.size(); drum++)
                if (const Face* face = faceOf(turn, drum)) times += face->Times;
        }
        return times;
    }

    // Each drum adds what it brings as soon as it rests. Only the best of it is heard: all together would be louder
    // than the fanfare that follows.
    void add(std::size_t drum, Sound& heard) {
        const Face* face = faceOf(*_turn, drum);
        if (!face) return;
        _bets += face->Bets;
        _times += face->Times;
        if (face->leadsOn() || (face->Times > 0 && _times > 1)) heard = "multiplier_up";
        constexpr double greatBets = 100;  // on any machine
        const auto great = split(rule().Look.Great);
        // Comes after the multiplier's sound and replaces it if the same face earns both.
        if (face->Bets >= greatBets || std::ranges::find(great, face->Text) != great.end()) heard = "money_stack";
        if (face->Bets > 0) {
            _sum->setText(numberText(_bets) + " BETS");
            pop(*_sum);
            if (_sign) _sign->setText("YOUR PRIZES: " + numberText(_bets) + " BETS");
        }
        if (face->Times == 0) return;
        tellTimes();
        pop(*_paid);
    }
    void tellTimes() {
        const std::string what = rule().Look.MultiplyWins ? "YOUR WIN IS PAID " : "PAID ";
        _paid->setText(_times > 1 ? what + numberText(_times) + " TIMES" : "");
    }
    void pop(Label& text) {
        text.object().place.scale = {0.4F, 0.4F, 1};
        world().tweens().scale(text.object(), {1, 1, 1}, 0.35F).ease(Ease::OutBack);
    }

    // With lines worth 5 and drums worth 10, the message says 15 but the meter counts 10.
    Routine tell(const DrumsTurned& turned, const Spin& spin) {
        if (turned.Pays == 0) co_return;  // no drum has stopped on a prize
        const std::int64_t win = inCoins(turned.Pays, spin.Bet);
        const bool isWhole = rule().Look.MultiplyWins;  // with the lines, which are on the meter already
        co_await game().PopUp->tell(win + (isWhole ? spin.lineWin() : 0),
                                    {.Title = isWhole ? "YOU WIN" : timesBet(turned.Pays, spin.Bet), .Counts = 3});
        game().Music->playTune(turned.Pays);
        game().count(win);
    }
    void renew() {
        game().play("respins_reset");
        _left->write(rule().Look.Turns);
    }

    // Over the reels, which have done their part: the eye goes to the drums, and their sum is told in the middle.
    void addVeil() {
        // Without art for the machine, the common window of the reels is used.
        const auto art = MachineArt::of(game().Look.Art);
        const Rect window = art ? art.Window : reelsWindow;
        SceneObject& veil = Skin::addObject(game().object(), "Veil", window.center(), {window.width, window.height});
        veil.add<Canvas>(44);
        auto& night = veil.add<Panel>();
        night.color = Color::hex(0x140824).withAlpha(0.68F);
        night.bottom = {};
        night.takesPointer = false;
        // Both labels are children of the veil, so they come and go with it.
        _sum = Skin::addText(veil, "", {0, 20}, {window.width * 0.9F, 170}, Skin::golden(150));
        _paid = Skin::addText(veil, "", {0, -90}, {window.width * 0.9F, 60}, Skin::golden(50));
        _veil = veil.add<GameWidget>();
        veil.setActive(false);
    }

    Ref<DrumsAround> _drums;
    Ref<GameWidget> _veil;
    Ref<Label> _sum, _paid;
    Ref<RespinsCounter> _left;
    Ref<Label> _sign;
    const DrumsTurned::Turn* _turn = nullptr;  // that is shown
    // Running sums for the labels only; what is paid comes from the decision.
    double _bets = 0, _times = 0;              // that its drums and those before have brought
};

}  // namespace

Part* PrizeDrums::make(Rules& rules) const {
    return new Shown<PrizeDrumsRule, PrizeDrumsShow>(rules, *this);
}

}  // namespace pyxa
