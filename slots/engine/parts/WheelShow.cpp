#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetParts.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/WheelPlace.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/FreeSpinsRule.h"
#include "slots/engine/parts/JackpotsRule.h"
#include "slots/engine/parts/WheelRule.h"
#include "slots/engine/win/ProgressiveJackpotCounter.h"

namespace pyxa {
namespace {

constexpr float ringPart = 0.62F;  // of the ring around it

// The player looks up to the wheel and presses it. It stops where the rule has drawn.
class WheelShow : public Show {
public:
    WheelShow(SlotGameController& game, WheelRule& rule) : Show(game, rule), _rule(rule) { addPlace(); }

    Routine begin(const Spin& spin) override {
        _wheel->forget();  // it may be seen within another one before its turn comes
        const WheelTurned* turned = _rule.in(spin);
        const bool hasOwnPlace = _rule.Look.Within.empty() && _rule.Look.Same.empty();
        if (turned && hasOwnPlace) prepare(*turned);  // another one may give way to it
        co_return;
    }

    Routine play(const Spin& spin) override {
        const WheelTurned* turned = _rule.in(spin);
        if (!turned) co_return;
        co_await game().showTrigger(_rule.When.in(spin), std::string(_rule.Look.Fanfare));
        co_await game().clearWins();
        _won = _rule.wonBefore(spin) + turned->Found;
        co_await lookUp(*turned);
        for (std::size_t turn = 0; turn < turned->Wedges.size(); turn++) {
            co_await turnOnce(*turned, turn);
            const bool isLast = turn + 1 == turned->Wedges.size();
            co_await (isLast ? tellAll(spin) : tellPrize(spin, turn));
            if (_rule.Look.TurnsOn) strike(turned->Wedges[turn]);
            if (!isLast && turned->Times[turn + 1] > turned->Times[turn]) raiseTimes(turned->Times[turn + 1]);
        }
        if (!turned->Besides.empty()) takeNeighbours(*turned);
        co_await seconds(_rule.Look.Stays);
        if (_rule.leadsInwards(spin)) co_return restWithin();
        const WheelRule* next = _rule.next(spin);
        if (WheelPlace* place = next ? placeOf(next->Name) : nullptr) co_return co_await giveWayTo(*place, turned->Win);
        co_await _place->lookDown();
        reset();
        if (turned->Win > 0 && !turned->IsPaidLater) game().count(turned->Win);  // its board has told it
        game().Music->end();
    }

    void breakOff() override { reset(); }

private:
    // One within another stands at its place.
    void addPlace() {
        const Wheel& look = _rule.Look;
        const std::string other(look.Within.empty() ? look.Same : look.Within);
        if (other.empty()) {
            _place = addWheelPlace(game().object(), game().Look, lookOf(greatWheel));
            _wheel = _place->Wheel;
        } else {
            _place = placeOf(other);
            _wheel = game().object().find(other)->get<WheelController>();
        }
        if (!look.Within.empty()) {
            const bool turnsBack = !_wheel->turnsBack;  // against the ring around it
            _wheel = addWheel(_place->object(), lookOf(_wheel->object().place.size.x * ringPart));
            _wheel->turnsBack = turnsBack;
        }
        if (look.Same.empty()) _wheel->object().name = _rule.Name;
        if (look.TurnsOn) _place->TurnsTitle->setText("SPIN");
        _sign = Skin::addObject(_place->object(), "Title", {0, -452}, {820, 84});  // before the foot of the wheel
        addPicture(*_sign, "meter", {{"main", game().Look.Main}});
        _title = Skin::addText(*_sign, look.Title, {}, {740, 70}, Skin::golden(46));
        reset();
    }

    // Who comes from another wheel is there already.
    Routine lookUp(const WheelTurned& turned) {
        const bool isThere = !_rule.Look.Within.empty() || _place->isSeen();
        if (!isThere) game().Music->begin("wheel_music");
        prepare(turned);
        _wheel->pointer->setActive(true);
        _place->tell(turnsTold(turned, 0), _won);  // and no longer what was won the last time
        _place->ask(*_wheel);
        if (!isThere) co_await _place->lookUp();
    }

    // Those that are left; but nobody knows how many these are where it turns on.
    int turnsTold(const WheelTurned& turned, std::size_t turn) const {
        return _rule.Look.TurnsOn ? static_cast<int>(turn) + 1 : _rule.turnsLeft(turned, turn);
    }

    Routine turnOnce(const WheelTurned& turned, std::size_t turn) {
        const Wheel& look = _rule.Look;
        tellTimes(turned.Times[turn]);
        _place->tell(turnsTold(turned, turn), _won);
        if (turn == 0 || !look.TurnsOn) co_await _place->awaitPress(*_wheel);
        if (!look.TurnsOn) _place->tell(turnsTold(turned, turn) - 1, _won);
        if (look.DrawsNear) _place->drawNear();
        co_await _place->spin(*_wheel, turned.Wedges[turn], game());
        if (look.DrawsNear) _place->stepBack(1);
    }

    // A great prize has its own moment, though the wheel turns again.
    Routine tellPrize(const Spin& spin, std::size_t turn) {
        const WheelTurned& turned = *_rule.in(spin);
        const Prizes::Prize& prize = prizeOf(turned, turn);
        const double bets = prize.isPlain() ? prize.Factor * turned.Times[turn] : 0;
        std::int64_t won = _won + inCoins(bets, turned.Bet) + (prize.isPlain() ? prize.Coins : 0);
        if (const Combo* jackpot = jackpotOf(spin, turn)) {
            co_await tellJackpot(prize, spin.worth(*jackpot));
            won += spin.worth(*jackpot);
        }
        _wheel->tell(textOf(prize));
        const bool isGreat = bets >= 50;
        if (isGreat) _place->celebrate(bets);
        co_await count(won);
        if (isGreat) co_await seconds(2.5);  // until the last chord
        if (opensGames(prize)) _place->Won->setText(textOf(prize));
    }

    // The last turn brings the sum of all.
    Routine tellAll(const Spin& spin) {
        const WheelTurned& turned = *_rule.in(spin);
        const std::size_t last = turned.Wedges.size() - 1;
        const Prizes::Prize& prize = prizeOf(turned, last);
        const std::int64_t won = _rule.wonBefore(spin) + turned.Before + _rule.wonWithJackpots(spin);
        _wheel->tell(_rule.endsWith(turned, last) ? "END" : textOf(prize));
        const double bets = static_cast<double>(won) / static_cast<double>(std::max<std::int64_t>(1, turned.Bet));
        const bool isGolden = opensGames(prize) && turned.Wedges.back() == greatest();
        const double asMuch = isGolden ? 50 : 10;  // as jackpots and free spins seem to be worth
        _place->celebrate(prize.isPlain() ? bets : asMuch);
        raiseSign(sumOf(turned));
        co_await count(won);
        if (opensGames(prize)) _place->Won->setText(textOf(prize));
        if (isGolden) co_await seconds(1);  // its tune takes longer
    }

    const Prizes::Prize& prizeOf(const WheelTurned& turned, std::size_t turn) const {
        return _rule.Wedges[static_cast<std::size_t>(turned.Wedges[turn])];
    }
    static bool opensGames(const Prizes::Prize& prize) { return !prize.isPaid() && prize.Count > 1; }
    Routine count(std::int64_t won) { return _place->count(std::exchange(_won, won), won); }

    // Where it turns on, it tells its jackpots itself, one for each turn that has won any.
    const Combo* jackpotOf(const Spin& spin, std::size_t turn) const {
        const WheelTurned& turned = *_rule.in(spin);
        const auto isJackpot = [&](int wedge) { return !_rule.Wedges[static_cast<std::size_t>(wedge)].Name.empty(); };
        const auto before =
            static_cast<std::size_t>(std::ranges::count_if(std::span(turned.Wedges).first(turn), isJackpot));
        const bool isTold = isJackpot(turned.Wedges[turn]) && before < turned.Jackpots.size();
        return isTold ? &spin.allCombos()[turned.Jackpots[before]] : nullptr;
    }
    Routine tellJackpot(const Prizes::Prize& prize, std::int64_t coins) {
        return game().PopUp->tell(coins, {.Title = std::string(prize.Name) + " JACKPOT",
                                          .Tune = prize.Factor < 100 ? "jackpot_minor" : "jackpot_grand",
                                          .Counts = 3,
                                          .At = _place->object().place.position.xy()});
    }

    void strike(int wedge) {  // it ends the next time
        _wheel->coverWedge(wedge);
        _wheel->markWedge(wedge);
    }
    void raiseTimes(double times) {
        game().play("multiplier_up");
        raiseSign(paidTimes(times));
    }

    void restWithin() {  // the wheel within turns now
        _wheel->pointer->setActive(false);
        _sign->setActive(false);
    }
    Routine giveWayTo(WheelPlace& next, std::int64_t win) {  // to the same music
        game().count(win);
        game().play("multiplier_up");
        next.tell(1, _won);
        co_await _place->giveWayTo(next);
        reset();
    }

    // What is told around it.
    void prepare(const WheelTurned& turned) {
        if (_jackpots.empty()) addJackpots();
        coverWedges();
        tellTimes(turned.Times.front());
    }

    // The one where that wheel stands.
    WheelPlace* placeOf(const std::string& wheel) const {
        const SceneObject* found = game().object().find(wheel);
        return found ? found->parent()->get<WheelPlace>() : nullptr;
    }

    // Those that it can win, since nobody sees their own meters from up here. They show the same.
    void addJackpots() {
        constexpr Vec2 size{310, 84};
        for (const auto& part : game().rules().parts()) {
            const auto* jackpots = dynamic_cast<const JackpotsRule*>(part.get());
            if (!jackpots) continue;
            for (std::size_t tier = jackpots->tiers().size(); tier-- > 0;) {
                const std::string& name = jackpots->tiers()[tier].Name;
                if (std::ranges::find(_rule.Wedges, name, &Prizes::Prize::Name) == _rule.Wedges.end()) continue;
                const Vec2 at{-745, 330 - (size.y + 6) * static_cast<float>(_jackpots.size())};
                SceneObject& plate = Skin::addObject(*_place->Boards, "Jackpot", at, size);
                addPicture(plate, "meter", {{"main", game().Look.Main}});
                Skin::addText(plate, name, {0, 20}, {size.x - 40, 30}, Skin::plain(26));
                ProgressiveJackpotCounter& meter = meterOf(game().object(), name);
                meter.valueTexts.emplace_back(
                    Skin::addText(plate, meter.text(), {0, -14}, {size.x - 40, 44}, Skin::golden(40)));
                _jackpots.emplace_back(plate);
            }
        }
    }

    WheelLook lookOf(float size) const {
        WheelLook its = wheelLook(game().Look, _rule.Name);
        its.golden = greatest();
        for (const Prizes::Prize& prize : _rule.Wedges) its.wedges.push_back(textOf(prize));
        its.size = size;
        for (const auto& part : game().rules().parts()) {
            const auto* inner = dynamic_cast<const WheelRule*>(part.get());
            if (inner && inner->Look.Within == _rule.Name) its.inner = ringPart;
        }
        return its;
    }

    // The prize that pays most, or else gives most free games.
    int greatest() const {
        int found = -1;
        double most = 0;
        const bool pays = std::ranges::any_of(_rule.Wedges, &Prizes::Prize::isPlain);
        for (std::size_t i = 0; i < _rule.Wedges.size(); i++) {
            const Prizes::Prize& prize = _rule.Wedges[i];
            const double worth = pays ? prize.Factor + static_cast<double>(prize.Coins) : prize.Count;
            if ((pays && !prize.isPlain()) || worth <= most) continue;
            most = worth;
            found = static_cast<int>(i);
        }
        return found;
    }

    void reset() {
        _wheel->clearMarks();
        _sign->setActive(false);
        if (!_rule.Look.Within.empty()) _wheel->pointer->setActive(false);
    }

    // The rules of this bet may know no way to win some of them.
    void coverWedges() {
        _wheel->clearMarks();
        const Prizes& wedges = game().rules().part<WheelRule>(_rule.Name).Wedges;
        for (std::size_t wedge = 0; wedge < wedges.size(); wedge++) {
            if (!wedges.isPossible(wedge)) _wheel->coverWedge(static_cast<int>(wedge));
        }
    }

    void tellTimes(double times) {
        const std::string text = times == 1 ? std::string(_rule.Look.Title) : paidTimes(times);
        _title->setText(text);
        _sign->setActive(!text.empty());
    }
    static std::string paidTimes(double times) { return "PRIZES ARE PAID " + numberText(times) + "X"; }

    void raiseSign(const std::string& text) {
        if (text.empty()) return;
        _title->setText(text);
        _sign->setActive(true);
        _sign->place.scale = {0.6F, 0.6F, 1};
        world().tweens().scale(*_sign, {1, 1, 1}, 0.35F).ease(Ease::OutBack);
    }

    // The wheel tells how many spins they give together.
    void takeNeighbours(const WheelTurned& turned) {
        const auto spinsOn = [this](int wedge) { return _rule.Wedges[static_cast<std::size_t>(wedge)].Count; };
        int spins = spinsOn(turned.Wedges.back());
        for (int wedge : turned.Besides) {
            spins += spinsOn(wedge);
            _wheel->markWedge(wedge);
        }
        _wheel->tell(std::to_string(spins) + " FREE");
        _place->Won->setText(std::to_string(spins) + " FREE");
    }

    // How all that it has won comes about, if that can be told: "9 X 500", or "3 X 8,500" of what was there before.
    std::string sumOf(const WheelTurned& turned) const {
        const bool multiplies = turned.Found > 0;
        const double times =
            multiplies ? _rule.Wedges[static_cast<std::size_t>(turned.Wedges.back())].Factor : turned.Bets;
        const std::int64_t unit = multiplies ? turned.Found : turned.Bet;
        const bool isAll = times > 0 && turned.Jackpots.empty() && inCoins(times, unit) == turned.Before + turned.Win;
        return isAll ? timesBet(times, unit) : "";
    }

    static std::string textOf(const Prizes::Prize& prize) {
        if (prize.Coins > 0) return StringUtil::getAmount(prize.Coins, 4);
        if (prize.isPaid() && prize.Factor == 0)
            return std::string(prize.Name.empty() ? prize.Text : prize.Name);  // AGAIN
        if (prize.isPaid()) return prize.Name.empty() ? std::string(prize.Text) + "X" : std::string(prize.Name);
        if (prize.Count == 1) return "NEXT";
        const auto* spins = dynamic_cast<const FreeSpinsRule*>(prize.Opens);  // such as GOLD SPINS
        return std::to_string(prize.Count) + " " + std::string(spins ? split(spins->Options.Title).front() : "FREE");
    }

    const WheelRule& _rule;
    Ref<WheelPlace> _place;
    Ref<WheelController> _wheel;  // at that place
    Ref<Label> _title;
    Ref<SceneObject> _sign;
    std::vector<Ref<SceneObject>> _jackpots;  // that it can win
    std::int64_t _won = 0;                    // by this one and those that have led to it
};

}  // namespace

Part* Wheel::make(Rules& rules) const {
    return new Shown<WheelRule, WheelShow>(rules, *this);
}

}  // namespace pyxa
