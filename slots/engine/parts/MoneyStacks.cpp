/*
 * Plays a bonus in which groups of money stacks light up as offers, and the player takes one or
 * waits for the next. The rule draws offer after offer within a single decision, asks at each but
 * the last, and pays the sum of the one it ends with. The show puts the same question on screen
 * and passes the answer to the game, which decides the spin anew; that is why it reads the offer
 * afresh from the game's spin after each answer. Where the amounts lie is shuffled by the show
 * alone and has no bearing on the pay.
 */
#include "slots/engine/parts/MoneyStacks.h"

#include <algorithm>

#include "core/ui/Skin.h"
#include "core/utility/RandUtil.h"
#include "core/utility/StringUtil.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/base/Format.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/dress/OverheadPlace.h"
#include "slots/engine/dress/Question.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/rules/Trigger.h"

namespace pyxa {
namespace {

// In the order of the two buttons of the question, whose answer is compared with these values.
enum StacksAnswer { TakeStack, Wait };

// Holds one offer at a time: each new one overwrites the last, so what remains is the offer the
// game stopped at.
struct StacksLit : Decision {
    std::vector<double> Values;  // in bets
    int Left = 0;                // offers that may follow

    double factor() const {
        double factor = 0;
        for (double value : Values) factor += value;
        return factor;
    }
    void members(engine::Members& m) override { m("Values", Values)("Left", Left); }
};

class MoneyStacksRule : public Deciding<StacksLit> {
public:
    MoneyStacksRule(Rules& rules, const MoneyStacks& options)
        : Deciding(rules, options.Name),
          When(rules, options.When),
          Stacks(rules.Tables.weightedNumbers(options.Stacks).Values),
          _worthTaking(rules.Tables.weightedNumbers(options.WorthTaking).Values) {
        // The order of the rows is the order of the offers, and their number is how many there can
        // be.
        for (std::string_view row : split(options.Offers, "\n")) _offers.push_back(rules.Tables.weightedWords(row));
    }

    const Trigger When;
    const std::vector<double> Stacks;

    // Hardly anything better will follow.
    bool isWorthTaking(const StacksLit& offer) const {
        // The place comes from the offers left: of 4 offers the first has 3 left and takes number
        // 0. The last offer is never judged, as both callers stop before it, so one number fewer
        // than offers is enough; with still fewer, at throws. An offer equal to its number isn't
        // worth taking.
        return offer.factor() > _worthTaking.at(_offers.size() - 1 - static_cast<std::size_t>(offer.Left));
    }

    std::string numberOf(const StacksLit& offer) const {
        const int count = static_cast<int>(_offers.size());
        return format("{0} OF {1} OFFERS", {count - offer.Left, count});
    }

    void join(Order& order) override { order.at<&MoneyStacksRule::offer>(Step::Features, *this); }
    std::string_view bonusGame() const override { return "pick_bonus"; }
    std::vector<std::string> cheats() const override { return {"rnd", "50+25+10", "1.5+1+0.5 50+25+10"}; }
    void force(std::string_view offers) override {
        _fixed.clear();
        // Each word is an offer. "rnd" names no stack and leaves an empty one, for which the drawn
        // offer stands. Amounts that aren't among the stacks are passed over, and the values
        // follow the order of the stacks, not of the text.
        for (std::string_view text : split(offers)) {
            std::vector<double>& values = _fixed.emplace_back();
            for (double stack : Stacks) {
                const std::vector<std::string_view> names = split(text, "+");
                if (std::ranges::count(names, engine::numberText(stack)) > 0) values.push_back(stack);
            }
        }
        // The last one holds for all that follow.
        if (!_fixed.empty()) _fixed.resize(_offers.size(), std::vector(_fixed.back()));
    }

private:
    void offer(Spin& spin) {
        if (!When.in(spin)) return;
        StacksLit& offer = decide(spin);
        for (std::size_t i = 0; i < _offers.size(); i++) {
            offer.Left = static_cast<int>(_offers.size() - 1 - i);
            offer.Values.clear();
            // An offer is drawn even if a forced one then takes its place, so forcing doesn't
            // change how many draws are made.
            for (std::string_view value : split(_rules.draw(_offers[i]), "+"))
                offer.Values.push_back(realNumber(value));
            if (i < _fixed.size() && !_fixed[i].empty()) offer.Values = _fixed[i];
            // The last offer is settled without asking. Otherwise isWorthTaking supplies the
            // advice that goes along with the question.
            if (offer.Left == 0 ||
                _rules.ask(spin, *this, TakeStack, isWorthTaking(offer) ? TakeStack : Wait) == TakeStack)
                break;
        }
        // Whichever way the loop ended, the decision holds the offer to be paid.
        spin.pay(Name, offer.factor());
    }

    std::vector<WeightedValues<std::string_view>> _offers;
    const std::vector<double> _worthTaking;
    std::vector<std::vector<double>> _fixed;  // by testers, one offer after the other
};

class MoneyStacksShow : public Show {
public:
    MoneyStacksShow(SlotGameController& game, MoneyStacksRule& rule)
        : Show(game, rule), _rule(rule), _values(rule.Stacks) {
        SceneObject& place = Skin::addObject(game.object(), "BonusGame", {0, 720}, {});
        _place = place.add<OverheadPlace>();
        addSky(place, game.Look);
        for (std::size_t i = 0; i < rule.Stacks.size(); i++) addStack(place, i);
        _number = Skin::addText(place, "", {-320, 296}, {500, 60}, Skin::golden(46));
        _question = addQuestion(place, {360, 0}, "YOUR OFFER", {"TAKE IT", "NEXT OFFER"}, game.Look.Main);
        place.setActive(false);
    }

    void refresh() override {
        for (std::size_t i = 0; i < _stacks.size(); i++)
            _stacks[i].text->setText(StringUtil::getAmount(inCoins(_values[i], game().bet()), 6));
    }

    Routine play(const Spin& spin) override {
        if (!_rule.in(spin)) co_return;
        co_await game().showTrigger(_rule.When.in(spin), "bonus_trigger");
        co_await game().clearWins();
        // Shuffled before refresh, which writes the amount at each place onto the stack there.
        RandUtil::shuffle(_values);
        refresh();
        for (const Stack& stack : _stacks) stack.lit->setActive(false);  // the last offer of another game
        _number->setText(_rule.numberOf(*_rule.in(spin)));
        game().Music->begin("bonus_music");
        co_await _place->lookUp();
        // An answer decides the game anew, and this spin with it.
        int answer = Wait;
        while (answer == Wait) {
            // Read from the game's present spin, because the answer given below may have replaced
            // the decision this routine began with. For the same reason the offer isn't used again
            // after answering.
            const StacksLit& offer = *_rule.in(game().spin());
            _number->setText(_rule.numberOf(offer));
            co_await light(offer);
            // Nothing is left to choose: the stacks stay lit and the sum is told.
            if (offer.Left == 0) break;
            const std::string left = offer.Left == 1 ? "THE LAST OFFER" : std::to_string(offer.Left) + " MORE OFFERS";
            const int advised = _rule.isWorthTaking(offer) ? TakeStack : Wait;
            co_await _question->ask(coinsOf(offer.factor()), left + " MAY FOLLOW", advised);
            answer = _question->Answer;
            game().answer(answer);
        }
        co_await seconds(1);
        co_await _place->lookDown();
        // Looked up once more, as the last answer has decided the spin again.
        const double factor = _rule.in(game().spin())->factor();
        co_await game().PopUp->tell(inCoins(factor, game().bet()));
        game().Music->playTune(factor);
        game().count(inCoins(factor, game().bet()));
        game().Music->end();
    }

private:
    struct Stack {
        Ref<SceneObject> lit;
        Ref<Label> text;
    };
    void addStack(SceneObject& place, std::size_t index) {
        constexpr Vec2 size{150, 150}, step{180, 190};
        // Three in a row, from the top left: the stack with index 4 is in the second column and
        // second row, at x = -500 + 180 and y = 0.
        const Vec2 at{-500 + step.x * static_cast<float>(index % 3), step.y * (1 - static_cast<float>(index / 3))};
        SceneObject& stack = Skin::addObject(place, "Stack", at, size);
        // The dimmed picture is there all the time; the bright one is a child on top of it, so
        // lighting a stack means switching that child on.
        addPicture(stack, "symbol", {{"role", "dollar"}}).color = {0.45F, 0.45F, 0.55F, 1};
        SceneObject& lit = Skin::addObject(stack, "Lit", {}, size);
        addPicture(lit, "symbol", {{"role", "dollar"}});
        lit.add<AnimationMachine>("Show: pop 0.4 then Idle; Idle: glow 1.6 loop");
        lit.setActive(false);
        Label& text = Skin::addText(stack, "", {0, -70}, {170, 44}, Skin::golden(38));
        text.shrinksTo = 16;
        _stacks.push_back({lit, text});
    }

    // Takes its own copy of the offer, which holds through the waits.
    Routine light(StacksLit offer) {
        game().play("offer");
        co_await search(offer.Values.size());
        for (double value : offer.Values) {
            // A value finds its stack by its place among the shuffled ones, so offers may name
            // only amounts that are among the stacks. An amount named twice would light the same
            // stack again.
            const auto at = std::ranges::find(_values, value) - _values.begin();
            _stacks[static_cast<std::size_t>(at)].lit->setActive(true);
            game().play("money_stack");
            co_await seconds(0.4);
        }
    }

    // Lights jump from stack to stack, and grow tired.
    Routine search(std::size_t lights) {
        // A copy is shuffled, because the order of the real list ties each stack to its amount.
        std::vector<Stack> stacks = _stacks;
        for (int jump = 0; jump < 14; jump++) {
            RandUtil::shuffle(stacks);
            // As many are lit as the offer will have, but which ones means nothing yet.
            for (std::size_t i = 0; i < stacks.size(); i++) stacks[i].lit->setActive(i < lights);
            game().play("wheel_tick");
            // The waits grow from 0.08 to 0.236 seconds, about 2.2 seconds for the 14 jumps.
            co_await seconds(0.08 + 0.012 * jump);
        }
        // Dark again, so that light can switch on the offered stacks one by one.
        for (const Stack& stack : stacks) stack.lit->setActive(false);
        co_await seconds(0.3);
    }

    std::string coinsOf(double bets) const { return StringUtil::getPriceFormat(inCoins(bets, game().bet())); }

    const MoneyStacksRule& _rule;
    Ref<OverheadPlace> _place;
    Ref<Label> _number;  // of the offer
    Ref<Question> _question;
    std::vector<Stack> _stacks;
    std::vector<double> _values;  // of the stacks, which lie elsewhere each time
};

}  // namespace

Part* MoneyStacks::make(Rules& rules) const {
    return new Shown<MoneyStacksRule, MoneyStacksShow>(rules, *this);
}

}  // namespace pyxa
