/*
 * Shows a panel with answer buttons and suspends the caller until one is chosen. Paying and
 * offering gifts are variants that prepare their own labels and then go through the same asking
 * routine. That routine and the click handler share two fields: the chosen number, where -1 means
 * still open, and the time of asking, which keeps early presses out. The caller reads the number
 * after the routine has ended.
 */
#include "slots/engine/dress/Question.h"

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"

namespace pyxa {
namespace {

constexpr Vec2 questionSize{700, 600};
constexpr int order = 270;      // before the top bar, whose MENU would hear of Escape first
constexpr double unread = 0.8;  // seconds in which a press was meant for what was there before

}  // namespace

void Question::refusedBy(int answer) {
    _answers.at(static_cast<std::size_t>(answer))->object().get<Button>()->answersEscape = true;
}

void Question::allow(int answer, bool isAllowed) {
    _answers.at(static_cast<std::size_t>(answer))->object().getOrAdd<Button>().interactable = isAllowed;
}

Routine Question::ask(std::string subject, std::string remark, int advised, float advisedAfter) {
    // Both are reset before the first wait: an answer left from last time would end this question
    // at once, and the time starts the span in which presses are ignored.
    Answer = -1;
    _askedAt = world().time().now;
    const OnScreen place(*_place), question(object());
    _subject->setText(subject);
    _remark->setText(remark);
    for (const auto& answer : _answers) answer->highlight(false);
    RoutineHandle advice;
    // Runs beside the wait, so the player can answer before the advice appears. It is stopped
    // below, or a late highlight could still come after the answer.
    if (advised >= 0) advice = start(advise(advised, advisedAfter));
    co_await show();
    co_await until([this] { return Answer >= 0; });
    advice.stop();
    co_await hide();
}

void Question::write(std::string_view subject) {
    _subject->setText(subject);
}

Routine Question::advise(int answer, float after) {
    if (after > 0) co_await seconds(after);
    _answers[static_cast<std::size_t>(answer)]->highlight(true);
}

Routine Question::askToPay(std::int64_t price) {
    // The price has a label of its own, since asking overwrites the subject with an empty text.
    _price->setText("−" + StringUtil::getPriceFormat(price));
    co_await ask("", "");
}

// Answer 0 is the one that costs. Asking empties the remark, so one written before that would be
// lost.
void Question::update(bool canPay, std::string_view remark) {
    allow(0, canPay);
    _remark->setText(remark);
}

Routine Question::offer(std::vector<std::pair<std::string, std::string>> gifts) {
    if (_cards.empty()) addCards();
    for (std::size_t i = 0; i < _cards.size(); i++) {
        // There must be a gift for each answer, in the same order; at() throws if there are fewer.
        // The cards are made at the first offer and then reused.
        _cards[i].Count->setText(gifts.at(i).first);
        _cards[i].What->setText(gifts.at(i).second);
    }
    co_await ask("", "");
}

void Question::addCards() {
    constexpr Vec2 size{200, 250};
    TextStyle what = Skin::plain(29);
    what.width = size.x - 24;
    for (const auto& answer : _answers) {
        const Vec2 above{answer->object().place.position.x, 38};
        SceneObject& card = Skin::addImage(object(), "card", above, size, {{"main", _color}}).object();
        _cards.push_back({Skin::addText(card, "", {0, 48}, {what.width, 120}, Skin::golden(104)),
                          Skin::addText(card, "", {0, -64}, {what.width, 100}, what)});
    }
}

void Question::choose(Button& button) {
    // Asked at 10.0, a press at 10.5 is ignored and one at 10.9 counts.
    if (Answer >= 0 || world().time().now - _askedAt < unread) return;  // the first one counts
    // The click brings a Button while the answers are ButtonWidgets, so they are matched by the
    // scene object that both sit on.
    const auto isPressed = [&](const auto& answer) { return &answer->object() == &button.object(); };
    Answer = static_cast<int>(std::ranges::find_if(_answers, isPressed) - _answers.begin());
}

Question& addQuestion(SceneObject& parent, Vec2 at, std::string_view title, const std::vector<std::string>& answers,
                      std::string_view color) {
    SceneObject& object = Skin::addObject(parent, "Question", at, questionSize);
    object.add<Canvas>(order);
    addPicture(object, "panel", {{"main", std::string(color)}});
    auto& question = object.add<Question>();
    question._color = color;
    question._place = object;
    Skin::addText(object, title, {0, 210}, {620, 60}, Skin::plain(44));
    question._subject = Skin::addText(object, "", {0, 95}, {620, 150}, Skin::golden(120));
    question._subject->shrinksTo = 50;
    question._price = Skin::addText(object, "", {0, 95}, {620, 150}, Skin::plain(90));  // a win would be golden
    question._price->shrinksTo = 50;
    question._remark = Skin::addText(object, "", {0, -30}, {620, 100}, Skin::plain(34));
    // The row is 640 wide and shared equally. Two answers get 320 each, so they are centred at
    // -160 and 160 and are 290 wide. The number of answers stored so far is the place of the next,
    // so each must be stored at the end of its pass.
    const float room = (questionSize.x - 60) / static_cast<float>(answers.size());
    for (const std::string& answer : answers) {
        const float x = room * (static_cast<float>(question._answers.size()) + 0.5F) - (questionSize.x - 60) / 2;
        const std::string_view main = question._answers.empty() ? Skin::GREEN : Skin::BLUE;
        auto& button = Skin::addButton(object, answer, {x, -175}, {room - 30, 120}, main);
        button.object().getOrAdd<Button>().clicked.add<&Question::choose>(question);
        question._answers.emplace_back(button);
    }
    object.setActive(false);
    return question;
}

Question& addQuestion(SlotGameController& game, std::string_view title, const std::vector<std::string>& answers) {
    SceneObject& place = Skin::addObject(game.object(), "BonusGame", {}, {1280, 720});
    place.add<Canvas>(150);
    Skin::addShroud(place, 0.45F);
    Question& question = addQuestion(place, {}, title, answers, game.Look.Main);
    // Replaces the question's own object, so that asking brings up the shroud around it as well.
    question._place = place;
    place.setActive(false);
    return question;
}

}  // namespace pyxa
