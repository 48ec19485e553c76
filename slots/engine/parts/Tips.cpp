#include "slots/engine/parts/Tips.h"

#include <algorithm>
#include <cmath>

#include "core/ui/Skin.h"
#include "engine/ui/Button.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Stage.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/math/TextTable.h"

namespace pyxa {
namespace {

class TipsRule : public Part {
public:
    TipsRule(Rules& rules, const Tips& options) : Part(rules, options.Name), Options(options) {
        for (std::string_view text : split(options.Says, "\n")) {
            if (const std::string_view tip = trim(text); !tip.empty()) Says.push_back(tip);
        }
    }

    // Nothing in the base game.
    std::vector<std::string_view> saysDuring(const Spin& spin) const {
        if (!Options.LastCell.empty() && std::ranges::count(spin.Reels, false, &SpunReel::IsHeld) == 1)
            return {Options.LastCell};
        std::vector<std::string_view> says;
        for (std::string_view text : split(Options.InFeatures, "\n")) {
            const auto [part, tip] = divide(text, ':');
            const bool isMeant = !tip.empty() && _rules.part(trim(part)).Number == spin.Modes.back().Part;
            if (isMeant && !spin.isBaseGame()) says.push_back(trim(tip));
        }
        return says;
    }

    const Tips Options;
    std::vector<std::string_view> Says;

    void join(Order&) override {}
};

// Over the machine's name, where it hides no symbol.
class TipsShow : public Show {
public:
    TipsShow(SlotGameController& game, const TipsRule& rule) : Show(game, rule), _rule(rule) {
        const auto art = MachineArt::of(game.Look.Art);
        const Rect area = placeIn(art);
        _leastHeight = area.height;
        SceneObject& plate = Skin::addObject(game.object(), "Tip", {area.center().x, area.y}, {area.width, 0});
        plate.place.pivot.y = 0;
        plate.add<Canvas>(90);
        plate.add<Image>();
        TextStyle style = Skin::plain(21);
        style.width = area.width - 54;
        _text = Skin::addText(plate, "", {0, 1}, {style.width, 0}, style);
        _text->shrinksTo = 14;
        _text->takesPointer = false;
        plate.add<Button>().clicked.add<&TipsShow::onTapped>(*this);
        _plate = plate.add<GameWidget>();
        plate.setActive(false);
        if (!_rule.Options.AskedAt.empty()) addPlacesToAsk(art);
    }

    void arrive() override {
        if (!_rule.Options.AreForNewBets) say(greeting);
    }
    void refresh() override {
        if (game().bet() == 0 || !object().activeInHierarchy()) return;  // the player may just be leaving
        const bool isForNewBet = game().hasNewBet() && _rule.Options.AreForNewBets;
        if (_games < gamesEach && !isForNewBet) return;
        if (isForNewBet) _next = 0;  // the others have nothing to do with it
        say(0);
    }
    Routine begin(const Spin& spin) override {
        constexpr int spinsEach = 3;
        const std::vector<std::string_view> says = _rule.saysDuring(spin);
        if (std::exchange(_toSay, says) != says) _spins = 0;  // what counts now is told at once
        const int spins = _spins++;
        if (says.empty() || spins % spinsEach != 0) co_return;
        say(0, says[static_cast<std::size_t>(spins / spinsEach) % says.size()]);
    }
    void rest(const Spin& spin) override {
        const bool isSaid = !_rule.saysDuring(spin).empty();
        const Spin* next = game().nextSpin();
        if (isSaid && (!next || _rule.saysDuring(*next).empty())) hide();  // nobody should go by it any more
        if (spin.HasNext && !isSaid) return hide();                        // features need the place
        _games += _rule.Says.size() > 1;
    }
    void breakOff() override { hide(); }

private:
    static constexpr int gamesEach = 5;
    static constexpr double greeting = 3, reading = 6;  // seconds

    // Above whatever the machine shows over its reels, and over all of its name where there is no room below it.
    static Rect placeIn(const MachineArt& art) {
        if (const auto title = art ? art.mark("title") : std::nullopt) return *title;
        constexpr float width = 710;
        const Rect window = art ? art.Window : reelsWindow;
        float top = window.y + window.height;
        for (std::string_view mark : {"prize1", "place1"}) {
            const auto shown = art ? art.mark(mark) : std::nullopt;
            if (shown) top = std::max(top, shown->y + shown->height);
        }
        return {window.center().x - width / 2, top - 2, width, 0};
    }

    // No higher than it has to be.
    void write(std::string_view text) {
        _text->setText(text);
        SceneObject& plate = _plate->object();
        plate.place.size.y = std::max(_leastHeight, std::round(_text->textSize().y) + 24);
        plate.get<Image>()->setPicture(drawPicture("meter", plate.place.size, {{"main", game().Look.Main}}));
    }

    void say(double after, std::string_view tip = {}) {
        _telling.stop();  // or the last one would take this one with it when its time is up
        _telling = start(tell(after, tip));
    }
    Routine tell(double after, std::string_view tip) {
        co_await seconds(after);
        _games = 0;
        write(tip.empty() ? _rule.Says[_next++ % _rule.Says.size()] : tip);
        _plate->stopAllRoutines();  // the last one may still be fading
        game().world().tweens().killAll(*_plate);
        _plate->alpha = 0;
        _plate->object().setActive(true);
        while (!Stage::current().isReady(_plate->object())) co_await nextFrame();  // or its words would come without it
        _plate->appear();
        if (_rule.Options.StayInFeatures && !tip.empty()) co_return;
        co_await seconds(reading);
        _plate->disappear();
    }
    void hide() {
        _telling.stop();
        if (_plate->object().activeInHierarchy()) _plate->disappear();
    }

    void onTapped(Button&) { hide(); }
    void onAsked(Button&) {
        hide();
        _next = 0;
        say(0);
    }

    void addPlacesToAsk(const MachineArt& art) {
        for (int i = 1; const auto place = art.mark(std::string(_rule.Options.AskedAt) + std::to_string(i)); i++) {
            SceneObject& area = Skin::addObject(game().object(), "Ask", place->center(), {place->width, place->height});
            area.add<Canvas>(61);
            addPicture(area, "meter", {}).color.a = 0;  // nothing to be seen, but to be pressed
            area.add<Button>().clicked.add<&TipsShow::onAsked>(*this);
        }
    }

    const TipsRule& _rule;
    Ref<GameWidget> _plate;
    Ref<Label> _text;
    float _leastHeight = 0;
    RoutineHandle _telling;
    std::size_t _next = 0;
    int _games = 0;                        // since the last one
    std::vector<std::string_view> _toSay;  // in this feature
    int _spins = 0;                        // since that has been so
};

}  // namespace

Part* Tips::make(Rules& rules) const {
    return new Shown<TipsRule, TipsShow>(rules, *this);
}

}  // namespace pyxa
