/*
 * Offers a choice when a paid spin triggers it, and gives only what was taken. The number of
 * winning lines selects a row of offers, each of them is drawn, and the answer picks one. The show
 * puts the question, hands the answer to the game and then reads the spin again, because the prize
 * follows from the answer.
 */
#include "slots/engine/parts/Choice.h"

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/ui/Canvas.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/dress/Question.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/FreeSpinsRule.h"

namespace pyxa {
namespace {

struct ChoiceOffered : Decision {
    int Row = 0;       // of the offers
    // Stays 0 where free spins were taken, by which the show knows that there is no prize to tell.
    double Prize = 0;  // in bets, if it was taken

    void members(engine::Members& m) override { m("Row", Row)("Prize", Prize); }
};

class ChoiceRule : public Deciding<ChoiceOffered> {
public:
    ChoiceRule(Rules& rules, const Choice& options)
        : Deciding(rules, options.Name), When(rules, options.When), Says(split(options.Says, "|")) {
        for (std::string_view row : split(options.Offers, "\n")) {
            if (trim(row).empty()) continue;
            _rows.emplace_back();
            for (std::string_view offer : split(row, "|")) _rows.back().emplace_back(rules, offer);
        }
    }

    const Trigger When;
    const std::vector<std::string_view> Says;
    // Throws if the row is outside the table.
    const std::deque<Prizes>& offers(const ChoiceOffered& offered) const {
        return _rows.at(static_cast<std::size_t>(offered.Row));
    }

    void join(Order& order) override {
        for (auto& row : _rows) {
            for (Prizes& offer : row) offer.connect();
        }
        order.at<&ChoiceRule::offer>(Step::Features, *this);
    }
    std::string_view bonusGame() const override { return "bonus"; }
    // To be asked only about a spin that holds an offer. One offer whose first prize is paid makes
    // the whole row count as a bonus game.
    bool isBonusGame(const Spin& spin) const override {  // and not only which free spins are played
        return std::ranges::any_of(offers(*in(spin)), [](const Prizes& offer) { return offer[0].isPaid(); });
    }

private:
    // The prize is drawn before the player chooses.
    void offer(Spin& spin) {
        const std::size_t lines = spin.isBaseGame() ? When.counts(spin).size() : 0;
        if (lines == 0) return;
        ChoiceOffered& offered = decide(spin);
        // More lines than rows get the last row: with two rows, one line gives row 0, and two or
        // three lines give row 1.
        offered.Row = static_cast<int>(std::min(lines, _rows.size())) - 1;
        std::deque<Prizes>& offers = _rows.at(static_cast<std::size_t>(offered.Row));
        std::vector<const Prizes::Prize*> drawn;
        // Every offer is drawn, even those that will be left, so the draws made here are the same
        // for every answer.
        for (Prizes& offer : offers) drawn.push_back(&offer[offer.draw()]);
        const auto taken = static_cast<std::size_t>(_rules.ask(spin, *this, 0, 0));
        offers.at(taken).give(spin, *drawn.at(taken), Name);
        if (drawn[taken]->isPaid()) offered.Prize = drawn[taken]->Factor;
    }

    // A deque doesn't move its elements when it grows at the end, so each Prizes stays where it
    // was built.
    std::deque<std::deque<Prizes>> _rows;
};

class ChoiceShow : public Show {
public:
    ChoiceShow(SlotGameController& game, const ChoiceRule& rule) : Show(game, rule), _rule(rule) {
        _question = addQuestion(game, "CHOOSE YOUR BONUS", {"TAKE IT", "TAKE IT", "TAKE IT"});
    }

    Routine play(const Spin& spin) override {
        if (!_rule.in(spin)) co_return;
        co_await game().showTrigger(_rule.When.in(spin), "bonus_trigger");
        game().play("window_open");
        game().Music->begin("bonus_music");
        co_await ask(_rule.offers(*_rule.in(spin)));
        game().Music->end();
        // This has to come before the prize is read. The spin passed to play() was decided without
        // the player's answer, so the next line asks the game for its present one.
        game().answer(_question->Answer);
        const double prize = _rule.in(game().spin())->Prize;  // decided anew
        if (prize == 0) co_return;
        co_await game().PopUp->tell(inCoins(prize, game().bet()));
        game().Music->playTune(prize);
        game().count(inCoins(prize, game().bet()));
    }

private:
    // Makes one card for each offer, in the order of the row, so the number of the chosen card is
    // the index that the rule uses.
    Routine ask(const std::deque<Prizes>& offers) {
        std::vector<std::pair<std::string, std::string>> gifts;
        for (const Prizes& offer : offers) {
            // The first prize tells the kind of offer: the cast gives null for whatever doesn't
            // open free spins.
            if (const auto* spins = dynamic_cast<const FreeSpinsRule*>(offer[0].Opens)) {
                // The index of this card, taken before it is added. Texts go by card, prizes
                // included, and a card beyond the last text shows the title of its free spins.
                const std::size_t i = gifts.size();
                gifts.emplace_back(std::to_string(offer[0].Count),
                                   i < _rule.Says.size() ? trim(_rule.Says[i]) : spins->Options.Title);
            } else {
                // Only the range is revealed, by Factor and not by weight: "15:20 25:45 100:3"
                // shows 15 and 100 bets, in coins.
                const auto [least, most] = std::ranges::minmax(offer, {}, &Prizes::Prize::Factor);
                gifts.emplace_back("?", coins(least) + " TO " + coins(most) + " COINS");
            }
        }
        return _question->offer(std::move(gifts));
    }
    std::string coins(const Prizes::Prize& prize) const {
        return StringUtil::getUSFormat4Symbols(inCoins(prize.Factor, game().bet()));
    }

    const ChoiceRule& _rule;
    Ref<Question> _question;
};

}  // namespace

Part* Choice::make(Rules& rules) const {
    return new Shown<ChoiceRule, ChoiceShow>(rules, *this);
}

}  // namespace pyxa
