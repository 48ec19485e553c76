#pragma once
#include <memory>
#include <vector>

#include "engine/base/Living.h"

namespace engine {

// A list of listeners that may change while it is called. A listener is a member function to call on one object;
// two are the same when both are. A living object that has vanished is no longer called.
class Listeners {
public:
    bool empty() const { return !_list || _list->empty(); }
    void clear() { _list.reset(); }

protected:
    struct Listener {
        void* target;
        void (*call)();  // takes the target and then the event's arguments
        Ref<const Living> living;
        bool isLiving;

        bool isGone() const { return isLiving && !living; }
        bool operator==(const Listener& other) const { return target == other.target && call == other.call; }
    };
    using List = std::vector<Listener>;

    void add(const Listener& listener);  // one that listens already is not added again
    void remove(const Listener& listener);
    bool contains(const Listener& listener) const;

    std::shared_ptr<List> _list;

private:
    List& own();
};

// Something that others listen to. A call reaches those who listened when it began, and allocates nothing.
//
//   Event<int> coinsChanged;
//   coinsChanged.add<&Meter::roll>(meter);
//   coinsChanged(500);
template <class... A>
class Event : public Listeners {
public:
    template <auto Method, class T>
    void add(T& target) {
        Listeners::add(to<Method>(target));
    }
    template <auto Method, class T>
    void remove(T& target) {
        Listeners::remove(to<Method>(target));
    }

    void operator()(A... args) const {
        auto listeners = _list;
        if (!listeners) return;
        for (const Listener& listener : *listeners) {
            if (!listener.isGone()) reinterpret_cast<Call>(listener.call)(listener.target, args...);
        }
    }

private:
    using Call = void (*)(void*, A...);

    template <auto Method, class T>
    static Listener to(T& target) {
        const Call call = [](void* object, A... args) { (static_cast<T*>(object)->*Method)(args...); };
        const Living* living = nullptr;
        if constexpr (std::derived_from<T, Living>) living = &target;
        return {&target, reinterpret_cast<void (*)()>(call), living, living != nullptr};
    }
};

}  // namespace engine
