#pragma once
#include <atomic>
#include <concepts>
#include <optional>

#include "engine/base/Errand.h"
#include "engine/scene/Wait.h"

namespace pyxa {

using namespace engine;

// Work on another thread, for a routine or task that waits for it.
class BackgroundWork : public Wait {
public:
    BackgroundWork(const BackgroundWork&) = delete;
    bool isOver() override { return _isDone; }

protected:
    BackgroundWork() = default;
    void begin();
    void end();  // forgets what has not begun, and else waits
    virtual void run() = 0;

private:
    friend class DiskThreads;
    std::atomic<bool> _isDone = false;
    std::optional<engine::Errand> _errand;
};

// Does what would make the game stutter, such as reading files or decoding pictures. It may use whatever the routine
// has, for a routine that is stopped ends only after it:
//
//   auto file = co_await inBackground([&] { return readFile(path); });
template <std::invocable Work>
auto inBackground(Work work) {
    using Result = std::invoke_result_t<Work>;
    class ThisWork final : public BackgroundWork {
    public:
        explicit ThisWork(Work work) : _work(std::move(work)) { begin(); }
        ~ThisWork() override { end(); }

        Result await_resume() {
            Wait::await_resume();
            if (_failure) std::rethrow_exception(_failure);
            return std::move(*_result);
        }

    private:
        void run() override {
            try {
                _result.emplace(_work());
            } catch (...) {
                _failure = std::current_exception();
            }
        }

        Work _work;
        std::optional<Result> _result;
        std::exception_ptr _failure;
    };
    return ThisWork(std::move(work));
}

}  // namespace pyxa
