#include "core/ui/Skin.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetParts.h"
#include "slots/engine/dress/LitCells.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/parts/JackpotFramesRule.h"
#include "slots/engine/parts/JackpotsRule.h"

namespace pyxa {
namespace {

// Lights the best frame that is full of coins. While others lack a single coin, their cells tell what it would win. The
// meters of all these jackpots shine.
class JackpotFramesShow : public Show {
public:
    JackpotFramesShow(SlotGameController& game, JackpotFramesRule& rule) : Show(game, rule), _rule(rule), _hoped(game) {
        for (const JackpotFramesRule::Frame& frame : rule.frames()) addFrame(frame);
    }

    // The coins that begin the respins may fill one, which is seen as soon as these have been announced.
    Routine begin(const Spin& spin) override {
        if (_atFirst && _rule.respins().isPlayed(spin)) co_await light(*std::exchange(_atFirst, {}));
    }

    // A sign makes way for the coin that was hoped for, and after the last respin for what has been won instead.
    void land(const Spin& spin, SlotReelController& reel) override {
        const HoldAndRespinRule& respins = _rule.respins();
        const auto cell = static_cast<std::size_t>(reel.reel().Index);
        const bool isOver = respins.isLast(spin);
        if (!respins.isPlayed(spin) || (!isOver && !respins.isHeld(spin.Reels[cell].symbols()[0]))) return;
        if (_hopes.erase(cell) == 0) return;
        _hoped.light(_hopes);
        if (isOver) lightMeters(bestOf(*_rule.in(spin)));
    }

    Routine settle(const Spin& spin) override {
        const FramesFilled* filled = _rule.in(spin);
        if (filled && _rule.respins().isPlayed(spin)) co_await light(*filled);
    }
    Routine play(const Spin& spin) override {
        const FramesFilled* filled = _rule.in(spin);
        if (filled && !_rule.respins().isPlayed(spin)) _atFirst = *filled;
        co_return;
    }

    void rest(const Spin& spin) override {
        if (_rule.respins().isLast(spin)) finish();
    }
    void breakOff() override { finish(); }

private:
    void addFrame(const JackpotFramesRule::Frame& frame) {
        const Rect window = windowOf(game().object(), *game().BaseReels, frame.First, frame.Last);
        SceneObject& light = addReelLight(game().object(), "JackpotFrame", window, game().Look.Accent);
        light.add<Canvas>(50);
        SceneObject& sign = Skin::addObject(light, "Sign", {0, window.height / 2 - 12}, {230, 44});
        addPicture(sign, "ribbon", {{"main", game().Look.Main}});
        Skin::addText(sign, titleOfJackpot(frame.Jackpot), {0, 5}, {160, 26}, Skin::plain(20));
        light.setActive(false);
        _frames.emplace_back(light);
    }

    Routine light(FramesFilled filled) {
        _hopes.clear();
        std::set<std::size_t> near = bestOf(filled);
        for (const auto& [cell, frame] : filled.Close) {
            _hopes[cell] = titleOfJackpot(_rule.frames()[frame].Jackpot);
            near.insert(frame);
        }
        _hoped.light(_hopes);
        lightMeters(near);
        if (!_hopes.empty() && !std::exchange(_isTense, true)) game().Music->begin("bonus_music");
        if (filled.Full.empty() || filled.Full.front() >= _best) co_return;
        _best = filled.Full.front();
        for (std::size_t i = 0; i < _frames.size(); i++) _frames[i]->setActive(i == _best);
        game().play("gold_reel");
        co_await seconds(0.8);
    }

    static std::set<std::size_t> bestOf(const FramesFilled& filled) {  // or none
        return {filled.Full.begin(), filled.Full.begin() + !filled.Full.empty()};
    }
    void lightMeters(const std::set<std::size_t>& frames) {
        if (_meters.empty()) _meters = addMeterLights(game());
        for (std::size_t i = 0; i < _frames.size(); i++) _meters[_rule.frames()[i].Tier]->setActive(frames.contains(i));
    }

    void finish() {
        _best = _frames.size();
        lightMeters({});
        for (const auto& frame : _frames) frame->setActive(false);
        _hopes.clear();
        _hoped.clear();
        if (std::exchange(_isTense, false)) game().Music->end();
    }

    const JackpotFramesRule& _rule;
    std::vector<Ref<SceneObject>> _frames;
    std::vector<Ref<SceneObject>> _meters;  // lights around them, by jackpot
    std::size_t _best = ~std::size_t{0};    // of those that are full
    LitCells _hoped;
    LitCells::Texts _hopes;  // what a coin would win in the cells that lack a single one
    std::optional<FramesFilled> _atFirst;
    bool _isTense = false;
};

}  // namespace

Part* JackpotFrames::make(Rules& rules) const {
    return new Shown<JackpotFramesRule, JackpotFramesShow>(rules, *this);
}

}  // namespace pyxa
