#include "engine/base/Event.h"

#include <algorithm>

namespace engine {

void Listeners::add(const Listener& listener) {
    if (!contains(listener)) own().push_back(listener);
}

void Listeners::remove(const Listener& listener) {
    if (contains(listener)) std::erase(own(), listener);
}

// One that has vanished doesn't count: a new object may have taken its place in memory.
bool Listeners::contains(const Listener& listener) const {
    return _list &&
           std::ranges::any_of(*_list, [&](const Listener& other) { return other == listener && !other.isGone(); });
}

// The list to change: a copy while a call is walking the old one.
Listeners::List& Listeners::own() {
    if (!_list) {
        _list = std::make_shared<List>();
    } else if (_list.use_count() > 1) {
        _list = std::make_shared<List>(*_list);
    }
    std::erase_if(*_list, [](const Listener& listener) { return listener.isGone(); });
    return *_list;
}

}  // namespace engine
