#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/PrizeDrum.h"
#include "slots/engine/dress/WheelPlace.h"
#include "slots/engine/dress/WinPopUp.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/parts/WheelRule.h"

namespace Kelvra::Pyxa::Slots {
namespace {

constexpr float patience = 4;  // seconds until the wheel turns by itself

// The player looks up to the wheel and presses it. It stops where the rule has drawn. Some machines have a drum beside
// their reels instead.
class WheelShow : public Show {
public:
    WheelShow(SlotGameController& game, WheelRule& rule) : Show(game, rule), _rule(rule) {
        std::vector<std::string> wedges;
        for (const Prizes::Prize& prize : rule.Wedges) wedges.push_back(textOf(prize));
        const auto art = ::Pyxa::Slot::MachineArt::of(game.Look.Art);
        if (const auto window = art ? art.mark("drum") : std::nullopt) {
            _drum = addPrizeDrum(game.object(), *window, wedges);
        } else {
            addPlace(std::move(wedges));
        }
        _win = addWinPopUp(game.object(), ::Pyxa::Slot::reelsWindow.center(), game.Look.Main);
        _win->CountingDuration = 1;
    }

    Routine play(const Spin& spin) override {
        const WheelTurned* turned = _rule.in(spin);
        if (!turned) co_return;
        co_await game().showTrigger(_rule.When.in(spin), "bonus_trigger");
        co_await game().clearWins();
        _isOn = true;
        game().startMusic("wheel_music");
        if (_place) co_await _place->LookUp();
        for (std::size_t turn = 0; turn < turned->Wedges.size(); turn++) {
            const int wedge = turned->Wedges[turn];
            if (_place && (turn == 0 || !_rule.Look.TurnsOn)) co_await awaitPress();
            co_await (_place ? _place->Spin(wedge, game()) : turnDrum(wedge));
            if (_place && _rule.Look.TurnsOn) _place->Wheel->MarkWedge(wedge);
        }
        co_await seconds(_rule.Look.Stays);
        if (_place) {
            co_await _place->LookDown();
            _place->Wheel->ClearMarks();
        }
        if (turned->Win > 0) {
            co_await _win->Tell(turned->Win, game());
            game().playWinSound(static_cast<double>(turned->Win) / static_cast<double>(spin.Bet));
            game().count(turned->Win);
        }
        finish();
    }

    void breakOff() override {
        if (_place) {
            _place->Leave();
            _place->Wheel->ClearMarks();
        }
        _win->object().setActive(false);
        if (_isOn) finish();
    }

private:
    void addPlace(std::vector<std::string> wedges) {
        _place = addWheelPlace(game().object(), std::move(wedges), game().Look, pictureOf(game()));
        if (!_rule.Look.Title.empty())
            Skin::addText(_place->object(), _rule.Look.Title, {0, 428}, {1400, 80}, Skin::golden(60));
        _hint = Skin::addText(_place->object(), "PRESS THE WHEEL", {0, -445}, {900, 80}, Skin::golden(64)).object();
        _hint->add<AnimationMachine>("Idle: pulse 1.4 loop");
        _hint->setActive(false);
        _place->Wheel->object().add<Button>().clicked.add<&WheelShow::press>(*this);
    }

    Routine turnDrum(int prize) {
        game().play("wheel_spin");
        co_await _drum->Spin(prize);
        game().play("wheel_winning_wedge");
    }

    // A machine that has drawn one of its wheels has drawn them all: "wheel", "wheel2".
    std::string pictureOf(const SlotGameController& game) const {
        const auto art = ::Pyxa::Slot::MachineArt::of(game.Look.Art);
        std::string piece(_rule.Name);
        for (char& c : piece) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
        return art && art.has("wheel") && art.has(piece) ? art.name(piece) : "";
    }

    static std::string textOf(const Prizes::Prize& prize) {
        if (prize.isPaid()) return prize.Name.empty() ? std::string(prize.Text) + "X" : std::string(prize.Name);
        return prize.Count > 1 ? std::to_string(prize.Count) + " FREE" : "NEXT";
    }

    void press(Button&) { _isPressed = true; }
    Routine awaitPress() {
        _isPressed = false;
        _hint->setActive(true);
        const double due = world().time().now + patience;
        co_await until([=, this] { return _isPressed || world().time().now >= due; });
        _hint->setActive(false);
    }
    void finish() {
        _isOn = false;
        game().endMusic();
    }

    const WheelRule& _rule;
    Ref<WheelPlace> _place;  // or
    Ref<PrizeDrum> _drum;
    Ref<WinPopUp> _win;
    Ref<SceneObject> _hint;
    bool _isPressed = false;
    bool _isOn = false;
};

}  // namespace

void WheelRule::show(SlotGameController& game) {
    game.addShow<WheelShow>(*this);
}

}  // namespace Kelvra::Pyxa::Slots
