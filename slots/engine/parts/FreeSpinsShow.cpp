#include <map>

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/dress/FreeSpinsCounter.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/dress/MultiplierSign.h"
#include "slots/engine/dress/PressSign.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/dress/RisingSound.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/FreeSpinsRule.h"

namespace pyxa {
namespace {

constexpr Vec2 screen{1280, 720};
constexpr Color dusk{0.78F, 0.7F, 0.9F, 1};  // over the place where free spins are played
constexpr float freeSpinsAnnounced = 1.5F;   // seconds
constexpr double brisk = 0.3;                // from one free spin to the next, where they are counted up

// Announces free spins, counts them beside the reels, lets the machine stand in another light meanwhile, and tells what
// they have won together.
class FreeSpinsShow : public Show {
public:
    FreeSpinsShow(SlotGameController& game, FreeSpinsRule& rule) : Show(game, rule), _rule(rule) {
        SceneObject& machine = game.object();
        _place = addPlaceIn(game.Look.FreeGameMain, dusk, game);
        addCounter(machine);
        addPopUp(machine);
        if (rule.Options.AwaitsPress)
            _press = addPressSign(machine, reelsWindow.center() - Vec2{0, 218}, game.Look.Main);
        for (std::string_view word : split(rule.Options.Light.empty() ? game.Look.FreeGamePaper : rule.Options.Light)) {
            const auto [times, light] = divide(word, ':');
            const bool isForAll = light.empty();
            _grounds[isForAll ? 1 : realNumber(times)] = drawGrounds(game, std::string(isForAll ? word : light));
        }
        _times = addMultiplierSign(game);
    }

    Routine begin(const Spin& spin) override {
        const FreeSpinsPlayed* played = _rule.in(spin);
        if (!isPlayed(spin) || !played) co_return;
        if (_more > 0) {
            co_await countLate(played->Late);
            co_await tellMore();
        }
        _remains =
            played->Times > 1 ? "REMAINING @ " + std::to_string(static_cast<int>(played->Times)) + "x" : "REMAINING";
        tellLeft(_spins - 1 + _rule.Options.TellsAll);  // a win may end them or cost none, which is a secret yet
        _times->show(static_cast<int>(played->Times));
        // Wins are going to wait for it, or have raised it.
        if (_rule.Options.CountsPlainFirst || played->IsRaised) game().play("multiplier_up");
        game().Lights->only("times", static_cast<int>(played->Times));
        layGround(played->Times);
    }

    // What multiplies a win stirs when it does.
    Routine settle(const Spin& spin) override {
        const FreeSpinsPlayed* played = _rule.in(spin);
        const bool multiplies = isPlayed(spin) && played && played->Times > 1 && spin.lineWin() > 0;
        if (multiplies && !_rule.Options.CountsPlainFirst) _times->show(static_cast<int>(played->Times));
        if (isPlayed(spin) && played && played->Left - played->Won == _spins) tellLeft(_spins);  // it has cost none
        co_return;
    }

    std::int64_t countsLater(const Spin& spin) const override {
        const FreeSpinsPlayed* played = _rule.in(spin);
        if (!_rule.Options.CountsPlainFirst || !isPlayed(spin) || !played) return 0;
        return spin.lineWin() - inCoins(1 / played->Times, spin.lineWin());
    }

    Routine collect(const Spin& spin) override {
        const FreeSpinsPlayed* played = _rule.in(spin);
        if (countsLater(spin) > 0) co_await multiply(spin);
        if (played && played->Won > 0 && _rule.Options.ForEachLine) co_await showLines(spin);
    }

    // The symbols that have won them shine, if no other part has come between; more of them are told at once, unless
    // others are played first.
    Routine play(const Spin& spin) override {
        const FreeSpinsPlayed* played = _rule.in(spin);
        if (!played) co_return;
        _spins = played->Left;
        // The prizes of other parts aren't multiplied: none of them is told beside a sign that says so.
        if (isPlayed(spin) && spin.totalWin() > spin.lineWin()) _times->show(1);
        if (played->Won == 0) co_return;
        if (_rule.Options.MoreFly && isPlayed(spin)) co_return co_await flyMore(played->Left);
        if (_rule.Options.Chance > 0) game().Music->playFanfare("free_spins_trigger");  // nothing in sight has won them
        if (!_rule.Options.ForEachLine && _rule.areWonBySymbols(spin))
            co_await game().showTrigger(_rule.When.in(spin), "free_spins_trigger");
        if (!isPlayed(spin)) co_return;
        _all += played->Won;
        if (_counter->takeBrought() == played->Won) co_return tellLeft(played->Left);
        _more = played->Won;
        if (const Spin* next = game().nextSpin(); next && isPlayed(*next)) co_await tellMore();
    }

    // Maybe only now, since others were played first.
    Routine enter(const Spin& spin) override {
        const FreeSpinsPlayed* first = _rule.in(*game().nextSpin());
        co_await countLate(first ? first->Late : 0);
        _all = _spins;
        _wonBefore = game().counted();
        const FreeSpinsPlayed* won = _rule.in(spin);
        std::string music(won && !won->Music.empty() ? won->Music : _rule.Options.Music);
        if (music.empty()) music = game().Look.FreeGameMusic;
        const std::string opening = _press ? std::string(_rule.Options.WaitingMusic) : music;
        if (!opening.empty()) game().Music->begin(opening);
        tellLeft(_rule.Options.CountsUp ? 0 : _spins);
        _counter->appear();
        _place->appear();
        layGround(1);
        co_await (_rule.Options.CountsUp ? countUp() : announce(std::to_string(_spins), _press));
        if (!_press) co_return;
        if (!opening.empty()) game().Music->end();
        game().Music->begin(music);
    }

    Routine leave(const Spin&) override {
        tellLeft(0);  // whatever has ended them
        const std::int64_t won = game().counted() - _wonBefore;
        const std::string title = titleOf(_all) + " PAID";  // not what the spin that won them did
        const bool isWorthATune = won >= game().bet();
        if (won > 0)
            co_await game().PopUp->tell(won, {.Title = title, .Tune = isWorthATune ? "bonus_popup" : "window_open"});
        finish();
    }

    void breakOff() override {
        _onLine->setText("");
        _more = 0;
        finish();
    }

private:
    bool isPlayed(const Spin& spin) const { return spin.Modes.back().Part == Part; }

    // What the symbols pay that have won free spins, if it waits until the first of these.
    Routine countLate(std::int64_t coins) {
        if (coins == 0) co_return;
        game().count(coins);
        co_await game().pause(1);
    }

    Routine flyMore(int left) {
        const auto hasWon = [this](const SlotSymbol& symbol) { return symbol.isAnyOf(_rule.When.symbols()); };
        game().play("scatter_collect");
        const Tween flight = flyPrizes(game().object(), game().reels(), _counter->object(), hasWon);
        if (!game().isHurried()) co_await flight;
        game().play("reward_arrive");
        tellLeft(left);
        co_await seconds(0.5);
    }

    void layGround(double times) {
        const auto better = _grounds.upper_bound(times);
        if (better != _grounds.begin()) game().BaseReels->layGrounds(std::prev(better)->second);
    }

    // The plain win has been counted.
    Routine multiply(const Spin& spin) {
        co_await game().pause(0.5);
        game().play("multiplier_up");
        _times->show(static_cast<int>(_rule.in(spin)->Times));
        game().count(countsLater(spin));
        co_await game().pause(1);
    }

    // Each line tells what it wins. All at once need no words, which would hide their symbols: the spins are announced
    // right after them. A wheel that has won the spins has shown its own.
    Routine showLines(const Spin& spin) {
        std::vector<const Combo*> lines = _rule.When.lines(spin);
        std::erase_if(lines, [&](const Combo* line) { return _rule.wonOn(*line, spin) == 0; });
        if (!lines.empty()) game().Music->playFanfare("free_spins_trigger");
        int won = 0;
        const std::size_t together = _rule.Options.ShowsLinesAtOnce ? lines.size() : 1;
        for (std::size_t first = 0; first < lines.size() && !game().isHurried(); first += together) {
            const std::vector<const Combo*> shown(lines.begin() + first, lines.begin() + first + together);
            for (const Combo* line : shown) won += _rule.wonOn(*line, spin);
            if (!_rule.Options.ShowsLinesAtOnce) _onLine->setText(StringUtil::getCount(won, _rule.Options.Title));
            if (first > 0) playRising(game(), "meter_step", static_cast<int>(first / together) - 1);
            co_await game().showWins(shown);
            co_await game().clearWins();
        }
        _onLine->setText("");
    }

    void tellLeft(int spins) {
        _counter->write(spins);
        if (_rule.Options.TellsAll) _counted->setText(StringUtil::getNoun(spins, "SPINS") + "\n" + _remains);
        game().Lights->upTo("spins", spins);
    }

    void finish() {
        game().Lights->only("times", 0);
        game().Lights->only("spins", 0);
        _counter->disappear();
        _place->disappear();
        _times->show(0);
        _remains = "REMAINING";  // the next ones may pay less
        if (!_grounds.empty()) game().BaseReels->layGrounds({});
        game().Music->end();
    }

    Routine tellMore() {
        const int more = std::exchange(_more, 0);
        co_await announce("+" + std::to_string(more));
        for (int step = 0; _rule.Options.CountsUp && step < more; step++) {
            tellLeft(_spins - more + step + 1);
            playRising(game(), "meter_step", step);
            co_await seconds(brisk);
        }
        tellLeft(_spins);
        co_await seconds(0.5);  // or the next spin would take one away before anybody has read it
    }

    Routine announce(std::string spins, Ref<PressSign> press = {}) {
        game().play("window_open");
        writeWon(spins);
        const OnScreen popUp(_popUp->object());
        co_await _popUp->show();
        if (press) {
            co_await press->wait();
        } else {
            co_await seconds(freeSpinsAnnounced);
        }
        co_await _popUp->hide();
    }

    // Where luck decides how many there are, it takes its time, and after five of them everybody holds their breath.
    Routine countUp() {
        game().play("window_open");
        _popUp->appear();
        for (int spins = 1; spins <= _spins; spins++) {
            writeWon(std::to_string(spins));
            tellLeft(spins);
            playRising(game(), "meter_step", spins - 1);
            co_await seconds(_rule.Options.Drawn.empty() ? brisk : spins == 5 ? 1 : 0.5);
        }
        co_await seconds(1);
        _popUp->disappear();
    }

    void writeWon(const std::string& spins) {
        _title->setText(titleOf(spins == "1" || spins == "+1" ? 1 : 2));
        _won->setText(spins);
    }
    std::string titleOf(int spins) const { return StringUtil::getNoun(spins, _rule.Options.Title); }

    // Some machines have marked where it hides nothing.
    Vec2 placeOf(std::string_view mark, Vec2 usual) const {
        const auto art = MachineArt::of(game().Look.Art);
        const auto own = art ? art.mark(mark) : std::nullopt;
        return own ? own->center() : usual;
    }

    void addCounter(SceneObject& machine) {
        const float beside = (screen.x / 2 + reelsWindow.x + reelsWindow.width + 36) / 2;
        const Vec2 at = placeOf("free-spins", {beside, 150});
        SceneObject& counter = Skin::addObject(machine, "FreeSpinsCounter", at, {136, 132});
        addPicture(counter, "counter", {{"main", game().Look.Main}});
        const bool isLong = _rule.Options.Title.size() > 14;  // in one line it would be too small to read
        TextStyle title = Skin::plain(isLong || _rule.Options.TellsAll ? 17 : 20);
        if (isLong) title.width = 104;
        _counted = Skin::addText(counter, _rule.Options.Title, {0, 42}, {104, 44}, title);
        _counted->shrinksTo = 11;
        _counter = counter.add<FreeSpinsCounter>();
        _counter->Text = Skin::addText(counter, "", {0, -12}, {96, 73}, Skin::golden(56));
        _counter->Title = _counted;
        if (!_rule.Options.TellsAll) _counter->Things = _rule.Options.Title;
        counter.setActive(false);
    }

    void addPopUp(SceneObject& machine) {
        SceneObject& popUp = addBanner(game(), "FreeSpinsTriggerPopUp");
        Skin::addText(popUp, "YOU WIN", {0, 100}, {660, 57}, Skin::golden(44));
        SceneObject& onLine = Skin::addObject(machine, "SpinsOnLine", reelsWindow.center(), {700, 90});
        onLine.add<Canvas>(190);
        _onLine = Skin::addText(onLine, "", {}, {700, 90}, Skin::golden(64));
        _won = Skin::addText(popUp, "", {0, 14}, {660, 195}, Skin::golden(150));
        _title = Skin::addText(popUp, _rule.Options.Title, {0, -88}, {660, 86}, Skin::golden(66));
        _popUp = popUp.add<GameWidget>();
    }

    const FreeSpinsRule& _rule;
    Ref<GameWidget> _place, _popUp;
    Ref<FreeSpinsCounter> _counter;
    Ref<PressSign> _press;  // if they wait for the player
    Ref<MultiplierSign> _times;
    Ref<Label> _counted, _title, _won, _onLine;
    std::string _remains = "REMAINING";
    std::map<double, std::vector<PicturePtr>> _grounds;  // of the reels, from so many times on that wins are paid
    int _spins = 0, _all = 0;                            // left, and with those that are over
    int _more = 0;                                       // won in free spins, and not yet told
    std::int64_t _wonBefore = 0;
};

}  // namespace

Part* FreeSpins::make(Rules& rules) const {
    return new Shown<FreeSpinsRule, FreeSpinsShow>(rules, *this);
}

}  // namespace pyxa
