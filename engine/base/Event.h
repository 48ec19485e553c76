#pragma once
#include <algorithm>
#include <memory>
#include <vector>

#include "engine/base/Living.h"

namespace engine {

// A member function to call on one object. Two listeners are the same when both are. A living object
// that has vanished is no longer called.
template <class... A>
class Listener {
public:
    template <auto Method, class T>
    static Listener to(T& target) {
        Listener listener;
        listener._target = &target;
        listener._call = [](void* object, A... args) { (static_cast<T*>(object)->*Method)(args...); };
        if constexpr (std::derived_from<T, Living>) listener._living = Ref<const Living>(&target);
        listener._isLiving = std::derived_from<T, Living>;
        return listener;
    }

    bool isGone() const { return _isLiving && !_living; }
    void operator()(A... args) const { _call(_target, args...); }
    bool operator==(const Listener& other) const { return _target == other._target && _call == other._call; }

private:
    void* _target = nullptr;
    void (*_call)(void*, A...) = nullptr;
    Ref<const Living> _living;
    bool _isLiving = false;
};

// A list of listeners that may change while it is called: a call reaches those who listened when it began.
// Calling allocates nothing.
template <class... A>
class Event {
public:
    using List = std::vector<Listener<A...>>;

    template <auto Method, class T>
    void add(T& target) {
        add(Listener<A...>::template to<Method>(target));
    }
    template <auto Method, class T>
    void remove(T& target) {
        remove(Listener<A...>::template to<Method>(target));
    }
    void add(const Listener<A...>& listener) {  // one that listens already is not added again
        if (!contains(listener)) own().push_back(listener);
    }
    void remove(const Listener<A...>& listener) {
        if (contains(listener)) std::erase(own(), listener);
    }
    bool contains(const Listener<A...>& listener) const {
        return _listeners && std::ranges::find(*_listeners, listener) != _listeners->end();
    }
    bool empty() const { return !_listeners || _listeners->empty(); }
    void clear() { _listeners.reset(); }

    // Whoever listens now, unharmed by later changes.
    std::shared_ptr<const List> listeners() const { return _listeners; }

    void operator()(A... args) const {
        auto listeners = _listeners;
        if (!listeners) return;
        for (const Listener<A...>& listener : *listeners) {
            if (!listener.isGone()) listener(args...);
        }
    }

private:
    // The list to change: a copy while a call is walking the old one.
    List& own() {
        if (!_listeners) {
            _listeners = std::make_shared<List>();
        } else if (_listeners.use_count() > 1) {
            _listeners = std::make_shared<List>(*_listeners);
        }
        std::erase_if(*_listeners, [](const Listener<A...>& listener) { return listener.isGone(); });
        return *_listeners;
    }

    std::shared_ptr<List> _listeners;
};

}  // namespace engine
