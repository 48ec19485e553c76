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
#include "slots/engine/dress/OverheadPlace.h"
#include "slots/engine/dress/Question.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/rules/Trigger.h"
#include "slots/engine/symbols/CompoundSymbolAnimator.h"

namespace Kelvra::Pyxa::Slots {
namespace {

enum Answer { Take, TurnAgain };

struct OfferMade : Decision {
    std::vector<int> Faces;  // that the drums show, from the lowest up
    double Factor = 0;
    int Left = 0;  // offers that may follow

    void members(engine::Members& m) override { m("Faces", Faces)("Factor", Factor)("Left", Left); }
};

class DrumOffersRule : public Deciding<OfferMade> {
public:
    DrumOffersRule(Rules& rules, const DrumOffers& options)
        : Deciding(rules, options.Name),
          When(rules, options.When),
          Drums(*rules.Tables.reels(options.Drums)),
          _lastDrums(*rules.Tables.reels(options.LastDrums)),
          _offers(options.Offers),
          _worthTaking(rules.Tables.weightedNumbers(options.WorthTaking).Values) {
        rules.Tables.record(options.Drums, options.LastDrums, options.Offers);
    }

    const Trigger When;
    const SlotReelsSet& Drums;

    // Hardly anything better will follow.
    bool isWorthTaking(const OfferMade& offer) const {
        return offer.Left == 0 || offer.Factor >= _worthTaking.at(static_cast<std::size_t>(offer.Left - 1));
    }

    void join(Order& order) override { order.at<&DrumOffersRule::offer>(Step::Features, *this); }
    std::string_view bonusGame() const override { return "bonus_tower"; }
    void show(SlotGameController& game) override;

private:
    void offer(Spin& spin) {
        if (!When.in(spin)) return;
        OfferMade& offer = decide(spin);
        offer.Left = _offers;
        do {
            offer.Left--;
            turn(offer);
        } while (offer.Left > 0 && _rules.ask(spin, *this, Take, isWorthTaking(offer) ? Take : TurnAgain) == TurnAgain);
        spin.pay(Name, offer.Factor);
    }
    void turn(OfferMade& offer) {
        const SlotReelsSet& drums = offer.Left > 0 ? Drums : _lastDrums;
        offer.Faces.clear();
        offer.Factor = 0;
        for (const SlotReel& drum : drums.Reels) {
            offer.Faces.push_back(_rules.draw(drum.Weights));
            const double value = drum.Strip()[static_cast<std::size_t>(offer.Faces.back())]->Factor();
            offer.Factor = &drum == &drums.Reels.back() ? offer.Factor * value : offer.Factor + value;
        }
    }

    const SlotReelsSet& _lastDrums;
    const int _offers;
    const std::vector<double> _worthTaking;
};

// --- The show ------------------------------------------------------------------------------------------------------

constexpr Vec2 face{194, 94}, drumSize{face.x * 3, face.y};
constexpr float step = face.y + 6;

class DrumOffersShow : public Show {
public:
    DrumOffersShow(SlotGameController& game, DrumOffersRule& rule) : Show(game, rule), _rule(rule) {
        const std::vector<std::string> answers{"TAKE IT", "SPIN AGAIN"};
        const auto art = ::Pyxa::Slot::MachineArt::of(game.Look.Art);
        const bool isBeside = art && art.mark("drum1");
        const Vec2 at = isBeside ? ::Pyxa::Slot::reelsWindow.center() : Vec2{0, 720};
        SceneObject& place = Skin::addObject(game.object(), "BonusGame", at, {});
        if (isBeside) {
            _around = addDrumsAround(game, textsOf(rule.Drums));
            _question = addQuestion(place, {}, "THE DRUMS OFFER", answers, game.Look.Main);
            return;
        }
        _place = place.add<OverheadPlace>();
        addSky(place, game.Look);
        addTower(place);
        _question = addQuestion(place, {400, 0}, "THE TOWER OFFERS", answers, game.Look.Main);
        place.setActive(false);
    }

    Routine play(const Spin& spin) override {
        if (!_rule.in(spin)) co_return;
        co_await game().showTrigger(_rule.When.in(spin), "bonus_trigger");
        _isOn = true;
        game().startMusic("bonus_music");
        if (_place) co_await _place->LookUp();
        co_await turn(*_rule.in(game().spin()));
        // An answer decides the game anew, and this spin with it. An empty tower turns again by itself.
        while (isAsked()) {
            const OfferMade& offer = *_rule.in(game().spin());
            if (offer.Factor == 0) {
                game().answer(TurnAgain);
                co_await turn(*_rule.in(game().spin()));
                continue;
            }
            const std::string left = offer.Left == 1 ? "LAST OFFER" : std::to_string(offer.Left) + " MORE OFFERS";
            const int advised = _rule.isWorthTaking(offer) ? Take : TurnAgain;
            co_await _question->Ask(StringUtil::GetPriceFormat(game().spin().TotalWin()), left + " TO COME", advised);
            game().answer(_question->Answer);
            if (_question->Answer == Take) break;
            co_await turn(*_rule.in(game().spin()));
        }
        if (_place) co_await _place->LookDown();
        game().playWinSound(_rule.in(game().spin())->Factor);
        finish();
    }

    void breakOff() override {
        _question->object().setActive(false);
        if (_place) _place->Leave();
        if (_isOn) finish();
    }

private:
    bool isAsked() const {
        const auto& question = game().rules().openQuestion();
        return question && question->Part == Part;
    }

    void finish() {
        _isOn = false;
        if (_around) _around->Darken();
        game().endMusic();
    }

    // Some machines have their drums beside the reels.
    static std::vector<std::vector<std::string>> textsOf(const SlotReelsSet& drums) {
        std::vector<std::vector<std::string>> texts;
        for (const SlotReel& drum : drums.Reels) {
            const std::string unit = &drum == &drums.Reels.back() ? "X" : "";
            std::vector<std::string>& own = texts.emplace_back();
            for (Symbol face : drum.Strip()) own.push_back(face->Factor() > 0 ? numberText(face->Factor()) + unit : "");
        }
        return texts;
    }

    Routine turn(const OfferMade& offer) {
        if (_around) co_return co_await _around->Turn(offer.Faces, game());
        constexpr ReelsSpinData timing{.AccelerationDuration = 2,
                                       .StartEasing = Ease::Linear,
                                       .SpinningSpeed = 2400,
                                       .SpinningDuration = 1,
                                       .StoppingDistance = 200};
        game().play("wheel_spin");
        std::vector<OperationPtr> spins;
        for (const auto& drum : _tower->ReelControllers) {
            const int stop = offer.Faces[spins.size()];
            spins.push_back(_tower->processReelSpin(*drum, stop, timing, SpinDirection::RIGHT));
            co_await seconds(0.5);
        }
        for (const OperationPtr& spin : spins) co_await spin;
        co_await seconds(0.5);
        game().play("wheel_winning_wedge");
        for (const auto& drum : _tower->ReelControllers) drum->View->CurrentSymbol()->View().Animator->play();
        co_await seconds(1.5);
    }

    // Drums, one upon the other. What they show in the middle counts.
    void addTower(SceneObject& place) {
        const std::vector<SlotReel>& drums = _rule.Drums.Reels;
        const auto addFace = [multipliers = drums.back().Strip()](SceneObject& view, const SlotSymbol& symbol) {
            view.place.size = face;
            view.add<SymbolView>();
            const bool multiplies = std::ranges::find(multipliers, &symbol) != multipliers.end();
            const std::string text = numberText(symbol.Factor()) + (multiplies ? "X" : "");
            if (symbol.Factor() > 0) Skin::addText(view, text, {}, face, Skin::golden(70));
            view.add<CompoundSymbolAnimator>();
        };
        SceneObject& object = Skin::addObject(place, "Tower", {-400, -75}, {});
        Skin::addImage(object, "tower", {0, 115}, {700, 890}, {{"main", game().Look.Main}});
        _tower = object.add<SlotReelsGroupController>();
        auto& pool = object.addChild("Faces").add<SymbolsPool>(addFace);
        pool.object().setActive(false);
        const float height = step * static_cast<float>(drums.size());
        for (std::size_t i = 0; i < drums.size(); i++)
            addDrum(object, pool, step * (static_cast<float>(i) + 0.5F) - height / 2);
        ::Pyxa::Slot::addReelLight(object, "Middle", {-face.x / 2, -height / 2, face.x, height}, game().Look.Accent);
        _tower->initialize(_rule.Drums);
        _tower->showDefaultReelStops();
    }

    void addDrum(SceneObject& tower, SymbolsPool& pool, float y) {
        SceneObject& object = Skin::addObject(tower, "Drum", {0, y}, drumSize);
        auto& drum = object.add<SlotReelController>();
        auto& view = object.add<ReelView>();
        view.spinType = SpinType::Horizontal;
        view.symbolsPool = pool;
        view.reelBackground = Skin::addImage(object, "drum", {}, drumSize, {{"main", game().Look.Paper}});
        SceneObject& window = Skin::addObject(object, "Symbols", {}, drumSize);
        window.add<ClipArea>();
        view.symbolsContainer = window;
        drum.View = view;
        _tower->ReelControllers.emplace_back(drum);
    }

    const DrumOffersRule& _rule;
    Ref<DrumsAround> _around;  // or
    Ref<OverheadPlace> _place;
    Ref<SlotReelsGroupController> _tower;
    Ref<Question> _question;
    bool _isOn = false;
};

}  // namespace

void DrumOffersRule::show(SlotGameController& game) {
    game.addShow<DrumOffersShow>(*this);
}

Part* DrumOffers::make(Rules& rules) const {
    return new DrumOffersRule(rules, *this);
}

}  // namespace Kelvra::Pyxa::Slots
