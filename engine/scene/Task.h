#pragma once
#include <memory>
#include <optional>

#include "engine/base/Console.h"
#include "engine/scene/Scheduler.h"

namespace engine {

// How a task ended. What it threw and nobody has seen is logged when the last one who could forgets it.
struct TaskOutcome {
    std::exception_ptr failure;
    bool isDone = false;
    bool isSeen = false;

    ~TaskOutcome();
    void see() {
        isSeen = true;
        if (failure) std::rethrow_exception(failure);
    }
};

template <class T>
struct TaskResult : TaskOutcome {
    std::optional<T> value;
};
template <>
struct TaskResult<void> : TaskOutcome {};

template <class T>
struct TaskPromise : Promise {
    std::shared_ptr<TaskResult<T>> result = std::make_shared<TaskResult<T>>();
    template <class U>
    void return_value(U&& value) {
        result->value.emplace(std::forward<U>(value));
        result->isDone = true;
    }
};
template <>
struct TaskPromise<void> : Promise {
    std::shared_ptr<TaskResult<void>> result = std::make_shared<TaskResult<void>>();
    void return_void() { result->isDone = true; }
};

// Work with a result that belongs to no component: it runs at once up to its first real wait and
// goes on when the object that began it is long gone. It may be awaited or left to itself.
//
//   Task<int> askPrice() { co_await seconds(1); co_return 5; }
//   int price = co_await askPrice();
template <class T = void>
class Task {
public:
    struct promise_type : TaskPromise<T> {
        Task get_return_object() {
            auto handle = std::coroutine_handle<promise_type>::from_promise(*this);
            this->strand = &Scheduler::current().open(handle, *this);
            return Task(this->result, RoutineHandle(*this->strand));
        }
        struct Begin {
            bool await_ready() noexcept { return false; }
            void await_suspend(std::coroutine_handle<promise_type> at) noexcept {
                Scheduler::current().run(*at.promise().strand);
            }
            void await_resume() noexcept {}
        };
        Begin initial_suspend() noexcept { return {}; }
        void unhandled_exception() {
            this->result->failure = std::current_exception();
            this->result->isDone = true;
        }
    };

    bool isDone() const { return _result->isDone; }

    struct Joined {
        std::shared_ptr<TaskResult<T>> result;
        RoutineHandle end;

        bool await_ready() const { return result->isDone || end.await_ready(); }
        template <class P>
        void await_suspend(std::coroutine_handle<P> at) {
            end.await_suspend(at);
        }
        T await_resume() {
            result->see();
            if constexpr (!std::is_void_v<T>) return std::move(*result->value);
        }
    };
    Joined operator co_await() const { return {_result, _end}; }

private:
    Task(std::shared_ptr<TaskResult<T>> result, RoutineHandle end) : _result(std::move(result)), _end(end) {}

    std::shared_ptr<TaskResult<T>> _result;
    RoutineHandle _end;
};

}  // namespace engine
