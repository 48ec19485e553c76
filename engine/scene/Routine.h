#pragma once
#include <coroutine>
#include <exception>
#include <utility>

namespace engine {

struct Strand;

// What every coroutine of the game has: the strand it runs on, and who awaits it directly.
struct Promise {
    Strand* strand = nullptr;
    std::coroutine_handle<> outer;
    std::exception_ptr failure;

    void unhandled_exception() { failure = std::current_exception(); }

    // At its end a coroutine goes back to the one that awaits it; the outermost one ends its strand.
    struct Final {
        bool await_ready() noexcept { return false; }
        template <class P>
        std::coroutine_handle<> await_suspend(std::coroutine_handle<P> ended) noexcept {
            return end(ended.promise());
        }
        void await_resume() noexcept {}
    };
    Final final_suspend() noexcept { return {}; }

private:
    static std::coroutine_handle<> end(Promise& promise) noexcept;
};

// Work that goes on over several frames: a sequence of steps with waits between them.
//
//   Routine ReelView::blink() {
//       for (int i = 0; i < 3; i++) { image->setVisible(i % 2); co_await seconds(0.2F); }
//   }
//
// Component::start runs it; another routine or task may also await it in place: co_await blink().
class [[nodiscard]] Routine {
public:
    struct promise_type : Promise {
        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        void return_void() {}
    };

    Routine(Routine&& other) noexcept : _handle(std::exchange(other._handle, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(_handle, other._handle);
        return *this;
    }
    ~Routine() {
        if (_handle) _handle.destroy();
    }

    struct InPlace;
    InPlace operator co_await() &&;

private:
    friend class Scheduler;
    explicit Routine(std::coroutine_handle<promise_type> handle) : _handle(handle) {}

    std::coroutine_handle<promise_type> _handle;
};

struct Routine::InPlace {
    Routine inner;

    bool await_ready() { return false; }
    template <class P>
    std::coroutine_handle<> await_suspend(std::coroutine_handle<P> outer) {
        inner._handle.promise().strand = outer.promise().strand;
        inner._handle.promise().outer = outer;
        return inner._handle;
    }
    void await_resume() {
        if (inner._handle.promise().failure) std::rethrow_exception(inner._handle.promise().failure);
    }
};

inline Routine::InPlace Routine::operator co_await() && {
    return {std::move(*this)};
}

}  // namespace engine
