#include "slots/engine/dress/LinePays.h"

#include <cmath>

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/base/Format.h"
#include "engine/ui/Canvas.h"

namespace pyxa {

LinePays::LinePays(SlotGameController& game) : _game(game) {
    constexpr Vec2 aboveMeter{10, -283}, size{240, 18};
    SceneObject& place = Skin::addObject(game.object(), "LinePays", aboveMeter, size);
    place.add<Canvas>(45);
    TextStyle style = Skin::plain(16);
    style.align = TextStyle::Align::Left;
    _text = Skin::addText(place, "", {}, size, style);
    game.WinController->onPlayWinLineBefore.add<&LinePays::tell>(*this);
    game.WinController->onReset.add<&LinePays::hush>(*this);
}

void LinePays::tell(const WinData& shown) {
    hush();
    if (shown.Lines.size() != 1) return;
    for (const Combo& win : _game.spin().reelsCombos()) {
        if (win.Line == shown.Lines.front() && win.Factor > 0) return _text->setText(textOf(win));
    }
}

// Symbols that have multiplied the win are told apart from it. What the only line pays stands on the meter, and parts
// that pay for shapes of their own have their own words for them.
std::string LinePays::textOf(const Combo& win) const {
    const std::vector<Line>& lines = _game.rules().lines();
    const auto line = std::ranges::find_if(lines, [&](const Line& each) { return each->Name == win.Line->Name; });
    if (line == lines.end() && win.RuleSetId < 0) return "";
    const std::string place =
        line == lines.end() ? "Scatter Pays " : format("Line {0} Pays ", {line - lines.begin() + 1});
    const std::int64_t coins = _game.spin().worth(win), times = timesOf(win);
    if (times > 1) return place + format("{0} x {1}", {StringUtil::getPriceFormat(coins / times), times});
    return lines.size() > 1 ? place + StringUtil::getPriceFormat(coins) : "";
}

std::int64_t LinePays::timesOf(const Combo& win) const {
    for (const RuleSet* set : _game.rules().Tables.context(_game.spin().mode()).Rules) {
        const auto rule = std::ranges::find(set->Rules, win.RuleName, &SlotRule::Name);
        if (set->Id == win.RuleSetId && rule != set->Rules.end()) return std::lround(win.Factor / rule->Factor);
    }
    return 1;
}

}  // namespace pyxa
