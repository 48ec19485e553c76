#pragma once
#include <array>
#include <span>
#include <typeindex>

#include "engine/base/Event.h"

namespace pyxa {

using namespace engine;

// One argument of a dispatch, for those who learn only at run time what a signal carries.
struct BoxedValue {
    const std::type_info* type;
    const void* value;

    template <class T>
    static BoxedValue of(const T& value) {
        return {&typeid(T), &value};
    }
    template <class T>
    const T* as() const {  // none where it is of any other type
        return *type == typeid(T) ? static_cast<const T*>(value) : nullptr;
    }
};
using Arguments = std::span<const BoxedValue>;

// What all signals have in common: listeners who take any signal, such as the executor of commands.
class BaseSignal {
public:
    BaseSignal() = default;
    BaseSignal(const BaseSignal&) = delete;
    virtual ~BaseSignal() = default;

    template <auto Method, class T>
    void addListenerGeneric(T& target) {
        _baseListener.add<Method>(target);
    }
    void dispatchGeneric(Arguments arguments);
    virtual std::vector<std::type_index> getTypes() const = 0;

private:
    Event<BaseSignal&, Arguments> _baseListener;
};

// Something that has happened, or that somebody asks for. Every kind is a class of its own:
//
//   struct LevelChangedSignal : Signal<LevelChangedArgs> {};
//
// The run has one instance of each. A dispatch reaches its listeners, those who listen once, and then the commands
// that are bound to it. What a listener throws ends the dispatch.
template <class... A>
class Signal : public BaseSignal {
public:
    template <auto Method, class T>
    void addListener(T& target) {
        _listener.template add<Method>(target);
    }
    template <auto Method, class T>
    void addOnce(T& target) {
        _onceListener.template add<Method>(target);
    }
    template <auto Method, class T>
    void removeListener(T& target) {
        _listener.template remove<Method>(target);
    }

    void dispatch(const A&... arguments) {
        _listener(arguments...);
        _onceListener(arguments...);
        _onceListener.clear();
        const std::array<BoxedValue, sizeof...(A)> boxed{BoxedValue::of(arguments)...};
        dispatchGeneric(boxed);
    }

    std::vector<std::type_index> getTypes() const override { return {typeid(A)...}; }

private:
    Event<const A&...> _listener;
    Event<const A&...> _onceListener;
};

}  // namespace pyxa
