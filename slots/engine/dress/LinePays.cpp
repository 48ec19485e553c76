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
    _text->shrinksTo = 10;  // lines may pay billions
    game.WinController->onPlayWinLineBefore.add<&LinePays::tell>(*this);
    game.WinController->onReset.add<&LinePays::hush>(*this);
    hush();
}

void LinePays::hush() {
    constexpr std::size_t many = 9;  // more of them are not drawn on the glass
    const std::size_t lines = _game.rules().lines().size();
    _text->setText(lines < many ? "" : format(lines > many ? "PLAY {0} LINES" : "{0} lines", {lines}));
}

// What a line has won may be shown before dice or the like have made more of it. Then it isn't told yet.
void LinePays::tell(const WinData& shown) {
    hush();
    if (shown.Lines.size() != 1 || _game.state() == GamePhase::Spinning) return;
    for (const Combo& win : _game.spin().reelsCombos()) {
        if (win.Line == shown.Lines.front() && win.Factor > 0) return _text->setText(textOf(win));
    }
}

// Symbols that have multiplied the win are told apart from it. What the only line pays stands on the meter.
std::string LinePays::textOf(const Combo& win) const {
    const RuleSet* set = setOf(win);
    const std::vector<Line>& lines = set && !set->isScattered() ? set->Lines : _game.rules().lines();
    const auto line = std::ranges::find_if(lines, [&](const Line& each) { return each->Name == win.Line->Name; });
    const bool isShape = line == lines.end() && win.RuleSetId < 0;  // which only a part pays for
    const std::string place = (isShape               ? win.Line->Name
                               : line == lines.end() ? "Scatter"
                                                     : format("Line {0}", {line - lines.begin() + 1})) +
                              " Pays ";
    const std::int64_t coins = _game.spin().worth(win), times = timesOf(win);
    if (times > 1) return place + format("{0} x {1}", {StringUtil::getPriceFormat(coins / times), times});
    return lines.size() > 1 ? place + StringUtil::getPriceFormat(coins) : "";
}

std::int64_t LinePays::timesOf(const Combo& win) const {
    const RuleSet* set = setOf(win);
    if (!set) return 1;
    const auto rule = std::ranges::find(set->Rules, win.RuleName, &SlotRule::Name);
    return rule == set->Rules.end() ? 1 : std::lround(win.Factor / rule->Factor);
}

const RuleSet* LinePays::setOf(const Combo& win) const {
    const std::vector<const RuleSet*>& sets = _game.rules().Tables.context(_game.spin().mode()).Rules;
    const auto set = std::ranges::find(sets, win.RuleSetId, &RuleSet::Id);
    return set == sets.end() ? nullptr : *set;
}

}  // namespace pyxa
