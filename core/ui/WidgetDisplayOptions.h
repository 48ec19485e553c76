#pragma once

namespace pyxa {

// How a widget comes onto its layer. They are combined: Queue | Animated.
enum class WidgetDisplayOptions {
    Queue = 1,              // when those before it have gone
    Stack = 2,              // at once, hiding the one that is open until it has gone itself
    Additive = 4,           // at once, beside whatever is open
    Animated = 8,           // comes with its animation
    StartDeactivated = 16,  // stays hidden until its owner activates it
};

constexpr WidgetDisplayOptions operator|(WidgetDisplayOptions a, WidgetDisplayOptions b) {
    return static_cast<WidgetDisplayOptions>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool has(WidgetDisplayOptions options, WidgetDisplayOptions option) {
    return static_cast<int>(options) & static_cast<int>(option);
}

}  // namespace pyxa
