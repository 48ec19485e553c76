#pragma once
#include <memory>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace pyxa {

template <class T>
class InjectionBinding;

// Everything of one run that is found by its class: one instance for each alias, for good. An instance answers only to
// the aliases under which it was bound. A reboot makes a new context.
//
//   context.bind<AudioSubsystem>().to<ISoundService, IMusicService>();
//   context.bind(runtime).toSelf();
class InjectionContext {
public:
    InjectionContext() = default;
    InjectionContext(const InjectionContext&) = delete;
    ~InjectionContext();

    template <class T>
    InjectionBinding<T> bind(T& instance) {  // which has to outlive the context
        return {*this, instance};
    }
    template <class T>
    InjectionBinding<T> bind() {  // a new one, which lives as long as the context
        auto* instance = new T();
        _owned.emplace_back(instance, [](void* owned) { delete static_cast<T*>(owned); });
        return {*this, *instance};
    }
    template <class T>
    T& bindNewToSelf() {
        return bind<T>().toSelf().getInstance();
    }

    template <class T>
    T* resolve() const {
        return static_cast<T*>(resolve(typeid(T*)));
    }

private:
    template <class T>
    friend class InjectionBinding;
    friend class Injector;

    // Classes are known by their pointers' types, which exist where a class is only declared.
    void* resolve(const std::type_info& alias) const;
    void registerBindingForAlias(const std::type_info& alias, void* instance, const std::type_info& instanceClass);
    static std::string aliasName(const std::type_info& alias);

    struct Bound {
        void* instance;
        const std::type_info* instanceClass;
    };
    std::unordered_map<std::type_index, Bound> _bindingByAlias;
    std::vector<std::unique_ptr<void, void (*)(void*)>> _owned;
};

template <class T>
class InjectionBinding {
public:
    template <class... Aliases>
    InjectionBinding& to() {
        (_context.registerBindingForAlias(typeid(Aliases*), static_cast<Aliases*>(&_instance), typeid(T*)), ...);
        return *this;
    }
    InjectionBinding& toSelf() { return to<T>(); }
    T& getInstance() const { return _instance; }

private:
    friend class InjectionContext;
    InjectionBinding(InjectionContext& context, T& instance) : _context(context), _instance(instance) {}

    InjectionContext& _context;
    T& _instance;
};

}  // namespace pyxa
