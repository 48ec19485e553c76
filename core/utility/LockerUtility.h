#pragma once
#include <memory>
#include <string>
#include <vector>

namespace pyxa {

// One lock that somebody holds. It ends with its holder at the latest, so that nothing stays locked for good.
class [[nodiscard]] LockHandler {
public:
    LockHandler() = default;  // holds nothing
    LockHandler(LockHandler&&) = default;
    LockHandler& operator=(LockHandler other) noexcept;  // lets go of what it held
    ~LockHandler() { release(); }

    const std::string& id() const { return _id; }
    void release();  // does nothing the second time

private:
    friend class LockerUtility;
    using Ids = std::vector<std::string>;
    LockHandler(std::shared_ptr<Ids> held, std::string id) : _held(std::move(held)), _id(std::move(id)) {}

    std::shared_ptr<Ids> _held;
    std::string _id;
};

// Holds back what must not happen while something else is busy: popups during a bonus, buttons during a flight.
// Whoever is busy takes a lock under its name; the others wait until no one holds any.
class LockerUtility {
public:
    LockHandler addLock(std::string id);  // several may hold locks of one name

    bool isLocked() const { return !_held->empty(); }
    const std::vector<std::string>& currentLockersIDs() const { return *_held; }

private:
    std::shared_ptr<std::vector<std::string>> _held = std::make_shared<std::vector<std::string>>();
};

}  // namespace pyxa
