/*
 * Plays out a bonus in which drums make one offer after another until the player takes one or the
 * last has come. The rule decides the whole run of offers within one spin, following the advice
 * where no answer is there yet, but records the offer that is still open. The show turns the drums
 * to the recorded offer, asks, and passes the answer to the game, which decides the spin anew; so
 * it has to read the decision afresh after each answer. Faces are stops on the drums, and they
 * link the two.
 */
#include "slots/engine/parts/DrumOffers.h"

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetParts.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/DrumsAround.h"
#include "slots/engine/dress/Question.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/rules/FixedDraw.h"
#include "slots/engine/rules/Trigger.h"
#include "slots/engine/symbols/CompoundSymbolAnimator.h"

namespace pyxa {
namespace {

enum Answer { Take, TurnAgain };

struct OfferMade : Decision {
    std::vector<int> Faces;  // that the drums show, from the lowest up
    double Factor = 0;
    int Left = 0;  // offers that may follow

    void members(engine::Members& m) override { m("Faces", Faces)("Factor", Factor)("Left", Left); }
};

// Both sets of drums must match face by face, as the show displays the stops of the last offer on
// the strips of Drums too. Their weights may differ.
class DrumOffersRule : public Deciding<OfferMade> {
public:
    DrumOffersRule(Rules& rules, const DrumOffers& options)
        : Deciding(rules, options.Name),
          When(rules, options.When),
          Drums(*rules.Tables.reels(options.Drums)),
          AdvisesAfter(options.AdvisesAfter),
          IsForSomething(options.IsForSomething),
          _lastDrums(*rules.Tables.reels(options.LastDrums)),
          _offers(options.Offers),
          _worthTaking(rules.Tables.weightedNumbers(options.WorthTaking).Values) {
        rules.Tables.record(options.Drums, options.LastDrums, options.Offers);
        for (const SlotReel& drum : Drums.Reels) {
            std::vector<double> faces;
            for (Symbol face : drum.strip()) faces.push_back(face->factor());
            // There is one draw for each drum of Drums, and turn() uses them for LastDrums as
            // well, which therefore may not have more drums.
            _draws.emplace_back(rules, WeightedValues<double>{std::move(faces), drum.Weights});
            testersFix(_draws.back(), std::to_string(_draws.size()) + ": ");
        }
    }

    const Trigger When;
    // Refers to reels that belong to the tables, which must outlive the rule and the show.
    const SlotReelsSet& Drums;
    const float AdvisesAfter;
    const bool IsForSomething;

    // Hardly anything better will follow.
    bool isWorthTaking(const OfferMade& offer) const {
        return offer.Left == 0 || offer.Factor >= _worthTaking.at(static_cast<std::size_t>(offer.Left - 1));
    }

    void join(Order& order) override { order.at<&DrumOffersRule::offer>(Step::Features, *this); }
    std::string_view bonusGame() const override { return "bonus_tower"; }

private:
    // Pays the offer at which the run ends, even if the player has yet to answer. With three
    // offers and "24 37 46", a first offer of 20 is advised against and a second of 30 is advised:
    // the spin pays 30 for now, while the decision shows 20 with two left.
    void offer(Spin& spin) {
        if (!When.in(spin)) return;
        OfferMade& offer = decide(spin);
        std::optional<OfferMade> asked;  // what the player sees; who leaves goes on as advised
        offer.Left = _offers;
        do {
            offer.Left--;
            turn(offer);
        } while (offer.Left > 0 && ask(spin, offer, asked) == TurnAgain);
        spin.pay(Name, offer.Factor);
        // Must come after the payment, which needs the factor of the offer that was reached and
        // not of the one on show.
        if (asked) offer = *asked;
    }
    // Compares the open question before and after asking, so that only the offer that opened it is
    // kept. Later ones in the same run are decided as advised and leave the copy alone.
    int ask(const Spin& spin, const OfferMade& offer, std::optional<OfferMade>& asked) {
        const int advised = isWorthTaking(offer) ? Take : TurnAgain;
        const bool wasAsked = _rules.openQuestion().has_value();
        const int answer = _rules.ask(spin, *this, advised, advised);
        if (!wasAsked && _rules.openQuestion()) asked = offer;
        return answer;
    }
    // Adds up all drums but the last and multiplies the sum by it: 5 and 10 below a 3 make 45. A
    // zero on the last drum makes the offer worth nothing.
    void turn(OfferMade& offer) {
        const SlotReelsSet& drums = offer.Left > 0 ? Drums : _lastDrums;
        offer.Faces.clear();
        offer.Factor = 0;
        for (const SlotReel& drum : drums.Reels) {
            // The number of faces so far is the index of the drum, so the list has to be empty at
            // the start. The draw gives a position on the strip, not a value.
            offer.Faces.push_back(static_cast<int>(_draws[offer.Faces.size()].next(drum.Weights)));
            const double value = drum.strip()[static_cast<std::size_t>(offer.Faces.back())]->factor();
            offer.Factor = &drum == &drums.Reels.back() ? offer.Factor * value : offer.Factor + value;
        }
    }

    const SlotReelsSet& _lastDrums;
    const int _offers;
    const std::vector<double> _worthTaking;
    // A deque keeps its elements in place as it grows, so the draws already passed to testersFix()
    // don't move.
    std::deque<FixedDraw<double>> _draws;  // by drum
};

// --- The show ------------------------------------------------------------------------------------------------------

// The drums stand in a tower beside the reels if the machine's frame has one, "tower"; otherwise around the reels.
class DrumOffersShow : public Show {
public:
    DrumOffersShow(SlotGameController& game, DrumOffersRule& rule) : Show(game, rule), _rule(rule) {
        const auto art = MachineArt::of(game.Look.Art);
        const auto tower = art ? art.mark("tower") : std::nullopt;
        if (tower)
            addTower(*tower);
        else
            _around = addDrumsAround(game, textsOf(rule.Drums));
        const Vec2 reels = art ? art.Window.center() : reelsWindow.center();
        SceneObject& place = Skin::addObject(game.object(), "BonusGame", reels, {});
        const std::string_view title = tower ? "THE TOWER OFFERS" : "THE DRUMS OFFER";
        _question = addQuestion(place, {}, title, {"TAKE IT", "SPIN AGAIN"}, game.Look.Main);
    }

    // What the drums have paid stays lit until the next game, or another bet: nobody should raise it for that.
    void refresh() override {
        if (game().hasNewBet()) darken();
    }
    Routine begin(const Spin&) override {
        darken();
        co_return;
    }

    // Shows the first offer before the loop. Each further round ends with the turn for the next
    // offer, so the last one is also shown, although no question follows it.
    Routine play(const Spin& spin) override {
        if (!_rule.in(spin)) co_return;
        co_await game().showTrigger(_rule.When.in(spin), "bonus_trigger");
        game().Music->begin("bonus_music");
        if (_middle) _middle->setActive(true);
        co_await turn(*_rule.in(game().spin()));
        // An answer decides the game anew, and this spin with it.
        while (isAsked()) {
            // This reference is good only until answer() is called, after which the decision is
            // fetched again.
            const OfferMade& offer = *_rule.in(game().spin());
            const int advised = _rule.isWorthTaking(offer) ? Take : TurnAgain;
            game().play("offer");
            // With IsForSomething, an offer of nothing leaves the player only another turn.
            _question->allow(Take, offer.Factor > 0 || !_rule.IsForSomething);
            countUp(inCoins(offer.Factor, game().bet()));
            co_await _question->ask("0", remaining(offer.Left - 1), advised, _rule.AdvisesAfter);
            game().answer(_question->Answer);
            if (_question->Answer == Take) {
                game().play("offer_taken");
                co_await game().pause(0.5);  // then the tune of the win
                break;
            }
            co_await turn(*_rule.in(game().spin()));
        }
        // Reads the factor of the final decision, whether that offer was taken or simply was the
        // last.
        game().Music->playTune(_rule.in(game().spin())->Factor);
        game().Music->end();
    }

    void breakOff() override { darken(); }

private:
    // A question may also have been opened by another part, and that one is not for this show to
    // ask.
    bool isAsked() const {
        const auto& question = game().rules().openQuestion();
        return question && question->Part == Part;
    }

    // The player may answer before it has come to its end.
    void countUp(std::int64_t coins) {
        const auto write = [this](double now) {
            _question->write(StringUtil::getPriceFormat(static_cast<std::int64_t>(now)));
        };
        // An earlier count may still be running if the player was quick, and both would write to
        // the same text.
        _counting.kill();
        _counting = world().tweens().value<double>(0, static_cast<double>(coins), 1, write);
        _counting.ease(Ease::Linear).with(*_question);
    }

    // That the player will be asked about; the tower's last one is taken as it comes.
    static std::string remaining(int offers) {
        // With three offers, the first question has two left and speaks of one remaining; the
        // second has one left and is called the last.
        if (offers == 0) return "LAST OFFER";
        return StringUtil::getCount(offers, "OFFERS") + " REMAINING";
    }

    void darken() {
        if (_around) _around->darken();
        if (_middle) _middle->setActive(false);
    }

    // Only faces of the last drum get an X, as they multiply. Those worth nothing stay blank.
    static std::vector<std::vector<std::string>> textsOf(const SlotReelsSet& drums) {
        std::vector<std::vector<std::string>> texts;
        for (const SlotReel& drum : drums.Reels) {
            const std::string unit = &drum == &drums.Reels.back() ? "X" : "";
            std::vector<std::string>& own = texts.emplace_back();
            for (Symbol face : drum.strip()) own.push_back(face->factor() > 0 ? numberText(face->factor()) + unit : "");
        }
        return texts;
    }

    // Starts the drums one after the other and then waits for them in the same order, so that each
    // stop has its own sound. The number of spins started so far is the index of the next drum's
    // face.
    Routine turn(const OfferMade& offer) {
        if (_around) co_return co_await _around->turn(offer.Faces, game());
        const ReelsSpinData timing{.StartEasing = Ease::Linear, .SpinningSpeed = 1200, .StoppingDistance = 120};
        game().play("wheel_spin");
        std::vector<OperationPtr> spins;
        for (const auto& drum : _tower->ReelControllers) {
            const int stop = offer.Faces[spins.size()];
            spins.push_back(_tower->processReelSpin(*drum, stop, timing, SpinDirection::RIGHT));
            co_await seconds(0.35);
        }
        for (const OperationPtr& spin : spins) {
            co_await spin;
            game().play("side_reel_stop");
        }
        // An offer of nothing takes as long as another but lights up no faces.
        if (offer.Factor == 0) co_return co_await seconds(1.2);
        game().play("wheel_winning_wedge");
        for (const auto& drum : _tower->ReelControllers) drum->View->currentSymbol()->view().Animator->play();
        co_await seconds(1.2);
    }

    // Drums, one upon the other, each with three faces in sight. What they show in the middle counts.
    void addTower(const Rect& room) {
        const std::vector<SlotReel>& drums = _rule.Drums.Reels;
        const Vec2 face{room.width / 3, room.height / static_cast<float>(drums.size())};
        TextStyle ink = Skin::plain(face.y / 2);
        ink.color = Color::hex(0x3a3f58);
        ink.shadow = {};
        // Captures by value, so the function doesn't depend on the locals of addTower() when the
        // pool calls it later.
        const auto addFace = [=, multipliers = drums.back().strip()](SceneObject& view, const SlotSymbol& symbol) {
            view.place.size = face;
            view.add<SymbolView>();
            // A face is told by its symbol alone, not by its drum. The last drum therefore needs
            // symbols of its own, or a lower drum that shares one would show the X as well.
            const bool multiplies = std::ranges::find(multipliers, &symbol) != multipliers.end();
            const std::string text = numberText(symbol.factor()) + (multiplies ? "X" : "");
            if (symbol.factor() > 0) Skin::addText(view, text, {}, face, ink);
            view.add<CompoundSymbolAnimator>();
        };
        SceneObject& tower = Skin::addObject(game().object(), "Tower", room.center(), {room.width, room.height});
        tower.add<Canvas>(45);
        _tower = tower.add<SlotReelsGroupController>();
        auto& pool = tower.addChild("Faces").add<SymbolsPool>(addFace);
        pool.object().setActive(false);
        // Centres drum i in its share of the height: three drums in a room of 300 lie at -100, 0
        // and 100.
        for (std::size_t i = 0; i < drums.size(); i++)
            addDrum(tower, pool, {room.width, face.y}, face.y * (static_cast<float>(i) + 0.5F) - room.height / 2);
        // One face wide and as high as the tower, so the light goes round the middle faces of all
        // drums at once.
        const Rect middle{-face.x / 2, -room.height / 2, face.x, room.height};
        _middle = addReelLight(tower, "Middle", middle, game().Look.Accent);
        _middle->setActive(false);
        // Comes after the loop, since addDrum() is what fills the list of reel controllers.
        _tower->initialize(_rule.Drums);
        _tower->showDefaultReelStops();
    }

    // Expects _tower to be set. Drums must be added from the lowest up, because turn() matches
    // controllers and faces by their position.
    void addDrum(SceneObject& tower, SymbolsPool& pool, Vec2 size, float y) {
        SceneObject& object = Skin::addObject(tower, "Drum", {0, y}, size);
        object.add<ClipArea>();
        auto& drum = object.add<SlotReelController>();
        auto& view = object.add<ReelView>();
        view.spinType = SpinType::Horizontal;
        view.symbolsPool = pool;
        view.symbolsContainer = object;
        drum.View = view;
        _tower->ReelControllers.emplace_back(drum);
    }

    const DrumOffersRule& _rule;
    Ref<DrumsAround> _around;  // or
    Ref<SlotReelsGroupController> _tower;
    Ref<SceneObject> _middle;  // the light round it
    Ref<Question> _question;
    Tween _counting;  // of what is offered
};

}  // namespace

Part* DrumOffers::make(Rules& rules) const {
    return new Shown<DrumOffersRule, DrumOffersShow>(rules, *this);
}

}  // namespace pyxa
