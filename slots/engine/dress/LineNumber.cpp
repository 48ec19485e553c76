/*
 * Watches the win lines and puts a numbered sign at the start of the one that is shown alone.
 * onUpdate() looks for it in each frame, but show() draws only when the number changes.
 */
#include "slots/engine/dress/LineNumber.h"

#include "core/presentation/GlowingLine.h"
#include "core/ui/Skin.h"
#include "engine/base/Format.h"
#include "engine/ui/Pictures.h"

namespace pyxa {
namespace {

constexpr Vec2 numberSize{56, 44};

std::string cssColor(Color color) {
    // Drops the fraction: 0.5 becomes 127.
    const auto part = [](float light) { return static_cast<std::int64_t>(light * 255); };
    return format("rgb({0},{1},{2})", {part(color.r), part(color.g), part(color.b)});
}

}  // namespace

void LineNumber::onUpdate() {
    int number = 0, shown = 0, count = 0;
    const SceneObject* line = nullptr;
    for (const auto& [name, view] : _wins.Lines) {
        // Hidden lines are counted too, so a line keeps its number: if only the second of three is
        // active, 2 is shown. With two active there is no number.
        number++;
        if (!view->active()) continue;
        count++;
        shown = number;
        line = view.get();
    }
    if (count != 1 || number == 1) shown = 0;  // the only line needs no number
    if (std::exchange(_shown, shown) != shown) show(shown, line);
}

void LineNumber::show(int number, const SceneObject* view) {
    // Made when a number first changes, so a machine that never shows a line alone has no sign.
    if (!_sign) _sign = Skin::addObject(object(), "LineNumber", {}, numberSize).add<Image>();
    const auto* line = view ? view->get<GlowingLine>() : nullptr;
    _sign->object().setActive(number > 0 && line);
    if (!_sign->object().activeInHierarchy()) return;
    _sign->picture =
        drawPicture("line_number", numberSize, {{"name", std::to_string(number)}, {"main", cssColor(line->color)}});
    // Its right edge reaches 8 over the line: one that begins at x = -400 has its sign centred at
    // -420, from -448 to -392.
    _sign->object().place.position = {line->begin().x - numberSize.x / 2 + 8, line->begin().y, 0};
}

}  // namespace pyxa
