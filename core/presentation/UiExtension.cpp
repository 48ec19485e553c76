#include "core/presentation/UiExtension.h"

#include "engine/base/Text.h"
#include "engine/scene/World.h"

namespace pyxa {
namespace {

// Where the message is cut: behind each letter. Blanks take no time of their own.
std::vector<std::size_t> endsOfLetters(std::string_view message) {
    std::vector<std::size_t> ends;
    for (std::size_t end = 1; end <= message.size(); end++) {
        const bool isBlank = std::string_view(" \t\r\n").find(message[end - 1]) != std::string_view::npos;
        if (!isBlank && (end == message.size() || startsCharacter(message[end]))) ends.push_back(end);
    }
    ends.resize(std::max<std::size_t>(ends.size(), 1));
    ends.back() = message.size();
    return ends;
}

}  // namespace

Tween doShow(Ref<SceneObject> object, float seconds) {
    if (!object) return {};
    object->place.scale = {0, 0, 0};
    object->setActive(true);
    return object->world().tweens().scale(*object, {1, 1, 1}, seconds);
}

// The lines to come have their room from the beginning, so that nothing moves.
Tween doSpeech(Ref<Label> label, std::string message, float seconds) {
    if (!label) return {};
    label->setText("");
    if (message.empty()) return {};
    const auto show = [=, ends = endsOfLetters(message)](float progress) {
        const auto letter = static_cast<std::size_t>(progress * static_cast<float>(ends.size()));
        const std::size_t end = ends[std::min(letter, ends.size() - 1)];
        const auto linesToCome =
            std::ranges::count(message.begin() + static_cast<std::ptrdiff_t>(end), message.end(), '\n');
        label->setText(message.substr(0, end) + std::string(static_cast<std::size_t>(linesToCome), '\n'));
    };
    return label->world().tweens().animate(seconds, show).ease(Ease::Linear).with(*label);
}

}  // namespace pyxa
