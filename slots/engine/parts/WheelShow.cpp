#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/base/Format.h"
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
        const bool isWithin = !_rule.Look.Within.empty();
        co_await game().showTrigger(_rule.When.in(spin), "bonus_trigger");
        co_await game().clearWins();
        _isOn = true;
        if (!isWithin) game().startMusic("wheel_music");
        if (_place) {
            coverWedges();
            _wheel->pointer->setActive(true);
            _title->object().setActive(true);
            tellTimes(turned->Times.front());
            if (!isWithin) co_await _place->LookUp();
        }
        for (std::size_t turn = 0; turn < turned->Wedges.size(); turn++) {
            const int wedge = turned->Wedges[turn];
            if (_place) tellTimes(turned->Times[turn]);
            if (_place && (turn == 0 || !_rule.Look.TurnsOn)) co_await awaitPress();
            co_await (_place ? _place->Spin(*_wheel, wedge, game()) : turnDrum(wedge));
            if (_place && _rule.Look.TurnsOn) {
                _wheel->CoverWedge(wedge);
                _wheel->MarkWedge(wedge);
            }
        }
        for (int wedge : turned->Besides) _wheel->MarkWedge(wedge);
        co_await seconds(_rule.Look.Stays);
        if (_rule.leadsInwards(spin)) {
            _wheel->pointer->setActive(false);
            _title->object().setActive(false);
            _isOn = false;
            co_return;
        }
        if (_place) {
            co_await _place->LookDown();
            reset();
        }
        if (turned->Win > 0) {
            _win->Title->setText(titleOf(*turned));
            co_await _win->Tell(turned->Win, game());
            game().playWinSound(static_cast<double>(turned->Win) / static_cast<double>(turned->Bet));
            game().count(turned->Win);
        }
        finish();
    }

    void breakOff() override {
        if (_place) {
            _place->Leave();
            reset();
        }
        _win->object().setActive(false);
        if (_isOn) finish();
    }

private:
    // One within another stands at its place.
    void addPlace(std::vector<std::string> wedges) {
        const Wheel& look = _rule.Look;
        const std::string other(look.Within.empty() ? look.Same : look.Within);
        if (other.empty()) {
            _place = addWheelPlace(game().object(), std::move(wedges), game().Look, pictureOf(game()));
            _wheel = _place->Wheel;
        } else {
            SceneObject& wheel = *game().object().find(other);
            _place = wheel.parent()->get<WheelPlace>();
            _wheel = wheel.get<WheelController>();
        }
        if (!look.Within.empty()) {
            constexpr float part = 0.62F;  // of the ring around it
            _wheel = addWheel(_place->object(), {.wedges = std::move(wedges),
                                                 .size = _wheel->object().place.size.x * part,
                                                 .main = game().Look.Main,
                                                 .picture = pictureOf(game())});
        }
        if (look.Same.empty()) _wheel->object().name = _rule.Name;
        _title = Skin::addText(_place->object(), look.Title, {0, 468}, {1400, 80}, Skin::golden(60));
        _hint = addWheelSign(*_place, "PRESS THE WHEEL", game().Look);
        _hint->add<AnimationMachine>("Idle: pulse 1.4 loop");
        _hint->setActive(false);
        SceneObject& pressed = _place->Wheel->object();
        (other.empty() ? pressed.add<Button>() : *pressed.get<Button>()).clicked.add<&WheelShow::press>(*this);
        reset();
    }

    void reset() {
        _wheel->ClearMarks();
        _title->object().setActive(false);
        if (!_rule.Look.Within.empty()) _wheel->pointer->setActive(false);
    }

    // The rules of this bet may know no way to win some of them.
    void coverWedges() {
        _wheel->ClearMarks();
        const Prizes& wedges = game().rules().part<WheelRule>(_rule.Name).Wedges;
        for (std::size_t wedge = 0; wedge < wedges.size(); wedge++) {
            if (!wedges.isPossible(wedge)) _wheel->CoverWedge(static_cast<int>(wedge));
        }
    }

    void tellTimes(double times) {
        _title->setText(times == 1 ? std::string(_rule.Look.Title) : "PRIZES ARE PAID " + numberText(times) + "X");
    }

    // How the win comes about, if that can be told.
    static std::string titleOf(const WheelTurned& turned) {
        if (turned.Win != inCoins(turned.Bets, turned.Bet)) return "YOU WIN";
        return timesBet(turned.Bets, turned.Bet);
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
    Ref<WheelController> _wheel;  // at that place
    Ref<Label> _title;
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
