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

// The lines to come have their room from the beginning, so that nothing moves.
Tween type(const Ref<Label>& label, std::string before, std::string message, float seconds) {
    if (!label || message.empty()) return {};
    const auto show = [=, ends = endsOfLetters(message)](float progress) {
        const auto letter = static_cast<std::size_t>(progress * static_cast<float>(ends.size()));
        const std::size_t end = ends[std::min(letter, ends.size() - 1)];
        const auto linesToCome =
            std::ranges::count(message.begin() + static_cast<std::ptrdiff_t>(end), message.end(), '\n');
        label->setText(before + message.substr(0, end) + std::string(static_cast<std::size_t>(linesToCome), '\n'));
    };
    return label->world().tweens().animate(seconds, show).ease(Ease::Linear).with(*label);
}

}  // namespace

Tween doShow(Ref<SceneObject> object, float seconds) {
    if (!object) return {};
    object->place.scale = {0, 0, 0};
    object->setActive(true);
    return object->world().tweens().scale(*object, {1, 1, 1}, seconds);
}

Tween doHide(Ref<SceneObject> object, float seconds) {
    if (!object || !object->activeInHierarchy()) return {};
    return object->world().tweens().scale(*object, {0, 0, 0}, seconds).onKill([object] {
        if (object) object->setActive(false);
    });
}

Tween doFade(Ref<Graphic> image, float seconds, float opacity) {
    if (!image) return {};
    image->object().setActive(true);
    const auto show = [image](float alpha) { image->color.a = alpha; };
    return image->world().tweens().value<float>(image->color.a, opacity, seconds, show).with(*image);
}

Tween doSpeech(Ref<Label> label, std::string message, float seconds) {
    if (label) label->setText("");
    return type(label, "", std::move(message), seconds);
}

Tween appendSpeech(Ref<Label> label, std::string message, float seconds) {
    return label ? type(label, label->text() + "\n", std::move(message), seconds) : Tween();
}

}  // namespace pyxa
