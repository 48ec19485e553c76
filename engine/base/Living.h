#pragma once
#include <concepts>
#include <cstddef>
#include <utility>

namespace engine {

// Base of everything that can vanish while others still point at it: scene objects, components,
// services of a run. Others hold a Ref, which reads as absent from then on. Main thread only.
class Living {
public:
    Living() = default;
    Living(const Living&) = delete;
    Living& operator=(const Living&) = delete;
    virtual ~Living();

private:
    template <class T>
    friend class Ref;
    friend class Life;

    mutable class Life* _life = nullptr;
};

// Whether one object still exists. Shared by all who point at it.
class Life {
public:
    static Life* of(const Living& object);

    bool isOver() const { return _over; }
    void hold() { _holders++; }
    void release() {
        if (--_holders == 0) delete this;
    }

private:
    friend class Living;

    int _holders = 0;
    bool _over = false;
};

// Points at a living object without owning it.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(U* target) : _target(target), _life(target ? Life::of(*target) : nullptr) {
        if (_life) _life->hold();
    }
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(U& target) : Ref(&target) {}
    Ref(const Ref& other) : _target(other._target), _life(other._life) {
        if (_life) _life->hold();
    }
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& other) : Ref(other.get()) {}
    Ref(Ref&& other) noexcept
        : _target(std::exchange(other._target, nullptr)), _life(std::exchange(other._life, nullptr)) {}
    Ref& operator=(Ref other) noexcept {
        std::swap(_target, other._target);
        std::swap(_life, other._life);
        return *this;
    }
    ~Ref() {
        if (_life) _life->release();
    }

    T* get() const { return _life && !_life->isOver() ? _target : nullptr; }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    explicit operator bool() const { return get() != nullptr; }
    friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.get() == b; }

private:
    T* _target = nullptr;
    Life* _life = nullptr;
};

}  // namespace engine
