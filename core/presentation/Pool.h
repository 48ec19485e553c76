#pragma once
#include <functional>
#include <vector>

#include "core/operations/Namespaces.h"
#include "engine/scene/SceneObject.h"

namespace Kelvra::Zimbre {

// Copies of something that often flies across the screen for a moment. Those that have arrived are used again.
// T is a component whose Dispose makes it as good as new.
template <class T>
class Pool {
public:
    void Initialize(std::function<T&()> makeCopy) { _makeCopy = std::move(makeCopy); }

    T& Pull() {
        while (!_pool.empty()) {
            const Ref<T> idle = std::move(_pool.back());
            _pool.pop_back();
            if (idle) return *idle;
        }
        T& copy = _makeCopy();
        copy.Dispose();
        return copy;
    }

    void Push(T& copy) {
        copy.Dispose();
        _pool.emplace_back(copy);
    }

    void Dispose() {  // those that are flying stay with whoever pulled them
        for (const Ref<T>& idle : std::exchange(_pool, {})) {
            if (idle) idle->object().destroy();
        }
    }

private:
    std::vector<Ref<T>> _pool;
    std::function<T&()> _makeCopy;
};

}  // namespace Kelvra::Zimbre
