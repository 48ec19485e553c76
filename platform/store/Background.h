#pragma once
#include <atomic>
#include <functional>
#include <memory>
#include <optional>

#include "core/operations/Namespaces.h"
#include "engine/scene/Wait.h"

namespace Kelvra::Zimbre {

void runInBackground(std::function<void()> work);

// Work that would make the game stutter, such as reading files or decoding pictures, done on another thread while
// a routine or task waits. If that is stopped, the work still ends: it must own whatever it uses.
//
//   auto file = co_await inBackground([path = _path] { return readFile(path); });
template <class T>
class Background : public Wait {
public:
    explicit Background(std::function<T()> work) {
        runInBackground([outcome = _outcome, work = std::move(work)] {
            try {
                outcome->result.emplace(work());
            } catch (...) {
                outcome->failure = std::current_exception();
            }
            outcome->isDone = true;
        });
    }

    bool isOver() override { return _outcome->isDone; }
    T await_resume() {
        Wait::await_resume();
        if (_outcome->failure) std::rethrow_exception(_outcome->failure);
        return std::move(*_outcome->result);
    }

private:
    struct Outcome {
        std::optional<T> result;
        std::exception_ptr failure;
        std::atomic<bool> isDone = false;
    };
    std::shared_ptr<Outcome> _outcome = std::make_shared<Outcome>();
};

template <class Work>
auto inBackground(Work work) {
    return Background<std::invoke_result_t<Work>>(std::move(work));
}

}  // namespace Kelvra::Zimbre
