#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetParts.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/PrizeDrum.h"
#include "slots/engine/dress/WheelPlace.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/FreeSpinsRule.h"
#include "slots/engine/parts/JackpotsRule.h"
#include "slots/engine/parts/WheelRule.h"
#include "slots/engine/win/ProgressiveJackpotCounter.h"

namespace pyxa {
namespace {

constexpr float ringPart = 0.62F;  // of the ring around it

// The player looks up to the wheel and presses it. It stops where the rule has drawn. Some machines have a drum beside
// their reels instead.
class WheelShow : public Show {
public:
    WheelShow(SlotGameController& game, WheelRule& rule) : Show(game, rule), _rule(rule) {
        std::vector<std::string> wedges;
        for (const Prizes::Prize& prize : rule.Wedges) wedges.push_back(textOf(prize));
        const auto art = MachineArt::of(game.Look.Art);
        if (const auto window = art ? art.mark("drum") : std::nullopt) {
            _drum = addPrizeDrum(game.object(), *window, wedges);
            _drum->show(static_cast<float>(greatest()));
            _drumLight = addReelLight(game.object(), "DrumLight", *window, game.Look.Accent);
            _drumLight->add<Canvas>(50);
            _drumShade = addReelShade(_drum->object());
            light(false);
        } else {
            addPlace(std::move(wedges));
        }
    }

    // Nobody should raise the bet for what the drum has paid.
    void refresh() override {
        if (game().hasNewBet()) light(false);
    }
    Routine begin(const Spin& spin) override {
        light(false);
        if (_wheel) _wheel->forget();  // it may be seen within another one before its turn comes
        const WheelTurned* turned = _rule.in(spin);
        const bool hasOwnPlace = _place && _rule.Look.Within.empty() && _rule.Look.Same.empty();
        if (turned && hasOwnPlace) prepare(*turned);  // another one may give way to it
        co_return;
    }

    Routine play(const Spin& spin) override {
        const WheelTurned* turned = _rule.in(spin);
        if (!turned) co_return;
        const bool isWithin = !_rule.Look.Within.empty();
        co_await game().showTrigger(_rule.When.in(spin), std::string(_rule.Look.Fanfare));
        co_await game().clearWins();
        const std::int64_t wonBefore = _rule.wonBefore(spin);
        std::int64_t won = wonBefore + turned->Found;
        // Those that are left; but nobody knows how many these are where it turns on.
        const auto told = [&](std::size_t turn) {
            return _rule.Look.TurnsOn ? static_cast<int>(turn) + 1 : _rule.turnsLeft(*turned, turn);
        };
        const bool isLedTo = _place && _place->isSeen();
        if (!isWithin && !isLedTo) game().Music->begin("wheel_music");
        if (_place) {
            prepare(*turned);
            _wheel->pointer->setActive(true);
            _place->tell(told(0), won);  // and no longer what was won the last time
            _place->ask(*_wheel);
            if (!isWithin && !isLedTo) co_await _place->lookUp();
        }
        auto jackpot = turned->Jackpots.begin();
        for (std::size_t turn = 0; turn < turned->Wedges.size(); turn++) {
            const int wedge = turned->Wedges[turn];
            if (_place) tellTimes(turned->Times[turn]);
            if (_place) _place->tell(told(turn), won);
            if (_place && (turn == 0 || !_rule.Look.TurnsOn)) co_await _place->awaitPress(*_wheel);
            if (_place && !_rule.Look.TurnsOn) _place->tell(told(turn) - 1, won);
            if (_rule.Look.DrawsNear) _place->drawNear();
            co_await (_place ? _place->spin(*_wheel, wedge, game()) : turnDrum(wedge));
            if (_rule.Look.DrawsNear) _place->stepBack(1);
            if (_place && _place->Boards) {
                const Prizes::Prize& prize = _rule.Wedges[static_cast<std::size_t>(wedge)];
                const bool isLast = turn + 1 == turned->Wedges.size();
                std::int64_t to = isLast ? wonBefore + turned->Before + _rule.wonWithJackpots(spin) : won;
                if (!isLast && prize.isPlain())
                    to += inCoins(prize.Factor * turned->Times[turn], turned->Bet) + prize.Coins;
                if (jackpot != turned->Jackpots.end() && !prize.Name.empty()) {
                    const std::int64_t coins = spin.worth(spin.allCombos()[*jackpot++]);
                    co_await game().PopUp->tell(coins, {.Title = std::string(prize.Name) + " JACKPOT",
                                                        .Tune = prize.Factor < 100 ? "jackpot_minor" : "jackpot_grand",
                                                        .Counts = 3,
                                                        .At = _place->object().place.position.xy()});
                    to += coins;
                }
                _wheel->tell(_rule.endsWith(*turned, turn) ? "END" : textOf(prize));
                const double bets =
                    static_cast<double>(to) / static_cast<double>(std::max<std::int64_t>(1, turned->Bet));
                const bool isGolden = !prize.isPaid() && prize.Count > 1 && wedge == greatest();
                const double asMuch = isGolden ? 50 : 10;  // as jackpots and free spins seem to be worth
                if (isLast) _place->celebrate(prize.isPlain() ? bets : asMuch);
                if (isLast) raiseSign(sumOf(*turned));
                // A great prize has its own moment, though the wheel turns again.
                const double own = prize.isPlain() ? prize.Factor * turned->Times[turn] : 0;
                const bool isGreat = !isLast && own >= 50;
                if (isGreat) _place->celebrate(own);
                co_await _place->count(won, to);
                if (isGreat) co_await seconds(2.5);  // until the last chord
                if (!prize.isPaid() && prize.Count > 1) _place->Won->setText(textOf(prize));
                if (isLast && isGolden) co_await seconds(1);  // its tune takes longer
                won = to;
            }
            if (_place && _rule.Look.TurnsOn) {
                _wheel->coverWedge(wedge);
                _wheel->markWedge(wedge);
            }
            if (_place && turn + 1 < turned->Times.size() && turned->Times[turn + 1] > turned->Times[turn]) {
                game().play("multiplier_up");
                raiseSign(paidTimes(turned->Times[turn + 1]));
            }
        }
        if (!turned->Besides.empty()) takeNeighbours(*turned);
        co_await seconds(_rule.Look.Stays);
        if (_rule.leadsInwards(spin)) {
            _wheel->pointer->setActive(false);
            _sign->setActive(false);
            co_return;
        }
        const WheelRule* next = _rule.next(spin);
        WheelPlace* nextPlace = _place && next ? placeOf(next->Name) : nullptr;
        if (nextPlace) {
            game().count(turned->Win);
            game().play("multiplier_up");
            nextPlace->tell(1, won);
            co_await _place->giveWayTo(*nextPlace);  // to the same music
            co_return reset();
        }
        if (_place) {
            co_await _place->lookDown();
            reset();
        }
        if (turned->Win > 0 && !turned->IsPaidLater) {
            const std::string sum = sumOf(*turned);
            if (_drum)  // else its board has told it
                co_await game().PopUp->tell(turned->Win, {.Title = sum.empty() || turned->Before > 0 ? "YOU WIN" : sum,
                                                          .Tune = tuneOf(turned->Bets)});
            game().count(turned->Win);
        }
        game().Music->end();
    }

    void breakOff() override {
        if (_place) reset();
    }

private:
    // One within another stands at its place.
    void addPlace(std::vector<std::string> wedges) {
        const Wheel& look = _rule.Look;
        const std::string other(look.Within.empty() ? look.Same : look.Within);
        if (other.empty()) {
            WheelLook its = lookOf(std::move(wedges));
            its.size = greatWheel;
            for (const auto& part : game().rules().parts()) {
                const auto* inner = dynamic_cast<const WheelRule*>(part.get());
                if (inner && inner->Look.Within == _rule.Name) its.inner = ringPart;
            }
            _place = addWheelPlace(game().object(), game().Look, std::move(its));
            _wheel = _place->Wheel;
        } else {
            _place = placeOf(other);
            _wheel = game().object().find(other)->get<WheelController>();
        }
        if (!look.Within.empty()) {
            const bool turnsBack = !_wheel->turnsBack;  // against the ring around it
            WheelLook its = lookOf(std::move(wedges));
            its.size = _wheel->object().place.size.x * ringPart;
            for (const auto& part : game().rules().parts()) {
                const auto* inner = dynamic_cast<const WheelRule*>(part.get());
                if (inner && inner->Look.Within == _rule.Name) its.inner = ringPart;
            }
            _wheel = addWheel(_place->object(), its);
            _wheel->turnsBack = turnsBack;
        }
        if (look.Same.empty()) _wheel->object().name = _rule.Name;
        if (look.TurnsOn && _place->Boards) _place->TurnsTitle->setText("SPIN");
        _sign = Skin::addObject(_place->object(), "Title", {0, -452}, {820, 84});  // before the foot of the wheel
        addPicture(*_sign, "meter", {{"main", game().Look.Main}});
        _title = Skin::addText(*_sign, look.Title, {}, {740, 70}, Skin::golden(46));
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
        const auto meters = game().object().getAllBelow<ProgressiveJackpotCounter>();
        for (const auto& part : game().rules().parts()) {
            const auto* jackpots = dynamic_cast<const JackpotsRule*>(part.get());
            if (!jackpots || !_place->Boards) continue;
            for (std::size_t tier = jackpots->tiers().size(); tier-- > 0;) {
                const std::string& name = jackpots->tiers()[tier].Name;
                if (std::ranges::find(_rule.Wedges, name, &Prizes::Prize::Name) == _rule.Wedges.end()) continue;
                const Vec2 at{-745, 330 - (size.y + 6) * static_cast<float>(_jackpots.size())};
                SceneObject& plate = Skin::addObject(*_place->Boards, "Jackpot", at, size);
                addPicture(plate, "meter", {{"main", game().Look.Main}});
                Skin::addText(plate, name, {0, 20}, {size.x - 40, 30}, Skin::plain(26));
                Label& amount = Skin::addText(plate, meters[tier]->valueTexts.front()->text(), {0, -14},
                                              {size.x - 40, 44}, Skin::golden(40));
                meters[tier]->valueTexts.emplace_back(amount);
                _jackpots.emplace_back(plate);
            }
        }
    }

    WheelLook lookOf(std::vector<std::string> wedges) const {
        WheelLook its = wheelLook(game().Look, _rule.Name);
        its.golden = greatest();
        its.wedges = std::move(wedges);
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

    // It stays lit until the next game, or another bet.
    Routine turnDrum(int prize) {
        light(true);
        game().play("wheel_spin");
        co_await _drum->spin(prize);
        game().play("wheel_winning_wedge");
        co_await _drum->win(prize);
    }
    void light(bool isOn) {
        if (!_drum) return;
        _drumLight->setActive(isOn);
        _drumShade->setActive(!isOn);
    }
    static Sound tuneOf(double bets) {
        return bets < 50 ? "wheel_win_small" : bets < 500 ? "wheel_win_medium" : "wheel_win_big";
    }

    static std::string textOf(const Prizes::Prize& prize) {
        if (prize.Coins > 0) return StringUtil::getAmount(prize.Coins, 4);
        if (prize.isPaid() && prize.Factor == 0)
            return std::string(prize.Name.empty() ? prize.Text : prize.Name);  // AGAIN
        if (prize.isPaid()) return prize.Name.empty() ? std::string(prize.Text) + "X" : std::string(prize.Name);
        if (prize.Count == 1) return "NEXT";
        const auto* spins = dynamic_cast<const FreeSpinsRule*>(prize.Opens);  // such as GOLD SPINS
        return std::to_string(prize.Count) + " " + std::string(spins ? split(spins->Title).front() : "FREE");
    }

    const WheelRule& _rule;
    Ref<WheelPlace> _place;  // or
    Ref<PrizeDrum> _drum;
    Ref<SceneObject> _drumLight, _drumShade;
    Ref<WheelController> _wheel;  // at that place
    Ref<Label> _title;
    Ref<SceneObject> _sign;
    std::vector<Ref<SceneObject>> _jackpots;  // that it can win
};

}  // namespace

Part* Wheel::make(Rules& rules) const {
    return new Shown<WheelRule, WheelShow>(rules, *this);
}

}  // namespace pyxa
