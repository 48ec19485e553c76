#pragma once
#include "app/api/records/Bonuses.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WheelController.h"
#include "core/ui/WidgetPrefabs.h"
#include "game/ui/Guards.h"
#include "game/ui/Question.h"

namespace pyxa {

// What a wheel brings, as it was drawn by the server.
struct WheelPrize {
    struct Line {  // of the sum
        std::string Symbol, Color, Title, Amount;
    };

    int Wedge = 0;
    std::int64_t Jackpot = 0;  // in coins, if the wheel has hit it
    std::vector<Line> Lines;
    std::int64_t Total = 0;           // coins
    std::vector<std::string> Wedges;  // where they may have grown since the wheel was offered
};

struct WheelDialogData {
    std::string Title;
    std::vector<std::string> Wedges;  // see wedgesOf
    std::string Offer, Button;        // what the player reads and presses to turn it; open: it turns by itself
    std::shared_ptr<bool> IsPaid;     // by now, where a spin is for sale; if it can't be turned then, the wheel goes
    std::optional<DailyStreakData> Streak;                         // the days that brought them here
    std::function<std::shared_ptr<Operation<WheelPrize>>()> Turn;  // whoever can't has told the player why
    std::function<void(Vec2)> Callback;  // where the coins are that they take; they may also go before the wheel stands
};

class WheelDialogWidget : public BasicCanvasWidget {
public:
    Ref<WheelController> Wheel;
    Ref<SceneObject> Board;  // beside the wheel
    Ref<Label> JackpotText, OfferText, TotalText;
    Ref<ButtonWidget> Button, CloseButton;
};

// A wheel of fortune that fills the screen: it turns, and the sum of what it brings is told line by line. The daily
// bonus, the super wheel and that of lucky packages are all played here.
class WheelDialogController : public QuestionController<WheelDialogWidget, WheelDialogData, Vec2> {
public:
    void onUpdate() override;

private:
    void onCreated() override;
    void onWidgetSeen(Widget& widget) override;
    void onWidgetActivated(Widget&) override { start(play()); }
    void onDestroyed() override { _music.release(); }
    void hang(const std::vector<std::string>& wedges);
    void showStreak(const DailyStreakData& streak);
    void showDay(const DailyStreakData& streak, int day, float x);
    void showLamps(const std::vector<std::int64_t>& streak, int today);
    Routine play();
    Routine turn();
    Routine tell();
    void addLine(const WheelPrize::Line& line, int place);
    void onTicked() { playSound("wheel_tick"); }
    void press() { _isPressed = true; }
    void leave() { answer(silence()); }
    Vec2 silence() const override { return {640, 360}; }  // the middle of the screen

    Inject<PyxaUISubsystem> _uiManager{this};
    Inject<class IProgressivesService> _progressives{this, InjectionObligationType::Optional};
    std::shared_ptr<const void> _jackpot;
    WheelPrize _prize;
    Guard _music;
    bool _isPressed = false;
};

// Their texts; a slice without a value of its own pays the wheel's jackpot.
std::vector<std::string> wedgesOf(const std::vector<WheelSlice>& slices);

// Done when the player has taken what the wheel brings or has gone, with the place where they saw it last.
std::shared_ptr<Operation<Vec2>> showWheel(PyxaUISubsystem& uiManager, WheelDialogData wheel);

void registerWheelDialog(WidgetPrefabs& widgets);

}  // namespace pyxa
