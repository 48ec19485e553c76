#pragma once
#include <typeinfo>

namespace pyxa {

class InjectionPoint;

enum class InjectionObligationType { Required, Optional };

// Base of everything that is given what it needs instead of looking for it: services, models, commands, widgets'
// controllers. Each need is one member, which also declares the needed class, so that the header includes none of them:
//
//   class ShowLevelUpCmd : public Command {
//       Inject<class PyxaUISubsystem> _ui{this}; a service, a model or a signal of this run
//       Argument<LevelChangedArgs> _level{this}; what the signal that started the command carried
//       …
//   };
class Injectable {
public:
    Injectable() = default;
    Injectable(const Injectable&) = delete;
    virtual ~Injectable() = default;

protected:
    virtual void construct() {}  // when everything has been given: the place to begin listening to signals

private:
    friend class InjectionPoint;
    friend class Injector;

    InjectionPoint* _firstPoint = nullptr;
};

class InjectionPoint {
public:
    InjectionPoint(const InjectionPoint&) = delete;

protected:
    using Take = void (*)(InjectionPoint&, const void* argument);  // none: back to the default

    InjectionPoint(Injectable* owner, const std::type_info& type, InjectionObligationType obligation, Take take);
    ~InjectionPoint() = default;

    void* _instance = nullptr;

private:
    friend class Injector;

    const std::type_info* _type;
    Take _take;  // of an argument
    InjectionObligationType _obligation;
    InjectionPoint* _next = nullptr;
};

template <class T>
class Inject : InjectionPoint {
public:
    explicit Inject(Injectable* owner, InjectionObligationType obligation = InjectionObligationType::Required)
        : InjectionPoint(owner, typeid(T*), obligation, nullptr) {}

    T* get() const { return static_cast<T*>(_instance); }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    explicit operator bool() const { return get() != nullptr; }
};

template <class T>
class Argument : InjectionPoint {
public:
    explicit Argument(Injectable* owner, InjectionObligationType obligation = InjectionObligationType::Required)
        : InjectionPoint(owner, typeid(T), obligation, take) {}

    const T* operator->() const { return &_value; }
    const T& operator*() const { return _value; }

private:
    static void take(InjectionPoint& point, const void* argument) {
        static_cast<Argument&>(point)._value = argument ? *static_cast<const T*>(argument) : T{};
    }

    T _value{};
};

}  // namespace pyxa
