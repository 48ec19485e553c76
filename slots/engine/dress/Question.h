#pragma once
#include <utility>

#include "core/ui/ButtonWidget.h"
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/game/SlotGameController.h"

namespace pyxa {

// Asks the player to choose, as when a bonus makes an offer, and waits for the answer.
class Question : public GameWidget {
public:
    int Answer = -1;  // its number, once the player has chosen

    void refusedBy(int answer);              // that of whoever presses Escape; else they have to choose
    void allow(int answer, bool isAllowed);  // or nobody can give it
    // The advised answer shines, maybe only once the player has thought for so many seconds.
    Routine ask(std::string subject, std::string remark, int advised = -1, float advisedAfter = 0);
    void write(std::string_view subject);  // while it waits
    // Whether the player pays so much for the first answer. Who hasn't the coins can't give that one, but they may come
    // while it waits.
    Routine askToPay(std::int64_t price);
    void update(bool canPay, std::string_view remark);
    // What each answer brings stands on a card above it: "12", "DOUBLE SPINS".
    Routine offer(std::vector<std::pair<std::string, std::string>> gifts);

private:
    friend Question& addQuestion(SceneObject&, Vec2, std::string_view, const std::vector<std::string>&,
                                 std::string_view);
    friend Question& addQuestion(SlotGameController&, std::string_view, const std::vector<std::string>&);
    void choose(Button& button);
    Routine advise(int answer, float after);
    void addCards();

    struct Card {
        Ref<Label> Count, What;
    };
    std::vector<Card> _cards;  // one for each answer, or none
    std::string _color;
    double _askedAt = 0;
    Ref<SceneObject> _place;  // that is seen with it
    Ref<Label> _subject, _price, _remark;
    std::vector<Ref<ButtonWidget>> _answers;
};

// With a button for each answer.
Question& addQuestion(SceneObject& parent, Vec2 at, std::string_view title, const std::vector<std::string>& answers,
                      std::string_view color);

// Before the machine, which steps back meanwhile.
Question& addQuestion(SlotGameController& game, std::string_view title, const std::vector<std::string>& answers);

}  // namespace pyxa
