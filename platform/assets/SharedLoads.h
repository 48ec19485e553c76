#pragma once
#include <memory>
#include <string>
#include <vector>

#include "core/operations/Operation.h"

namespace pyxa {

// What has been asked for by its name. All who ask for the same share one load, and it is dropped some seconds after
// the last of them has let go of the load and of what was loaded.
class SharedLoads {
public:
    template <class T>
    using Load = Operation<std::shared_ptr<const T>>;

    template <class T>
    std::shared_ptr<Load<T>> find(const std::string& name) const {  // none that has failed
        for (const Entry& entry : _entries) {
            if (entry.name != name || entry.load->isError()) continue;
            if (auto found = std::dynamic_pointer_cast<Load<T>>(entry.load)) return found;
        }
        return nullptr;
    }

    template <class T>
    void add(std::string name, std::shared_ptr<Load<T>> load) {
        const auto isHeld = [](const Operation<>& load) {
            return static_cast<const Load<T>&>(load).result().use_count() > 1;
        };
        _entries.push_back({std::move(name), std::move(load), isHeld});
    }

    // A kept load stays until it is removed.
    void keep(const std::string& name);
    bool remove(const std::string& name);

    void dropUnused(double now, double delay);

private:
    struct Entry {
        std::string name;
        std::shared_ptr<Operation<>> load;
        bool (*isHeld)(const Operation<>&);
        bool isKept = false;
        double lastHeld = 0;
    };
    std::vector<Entry> _entries;
};

}  // namespace pyxa
