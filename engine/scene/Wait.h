#pragma once
#include <memory>

#include "engine/scene/Scheduler.h"

namespace engine {

// Base of everything a routine or task waits for that is asked once per frame, first in the next
// routine phase.
class Wait {
public:
    virtual ~Wait() = default;
    virtual bool isOver() = 0;
    virtual bool isEndOfFrame() const { return false; }
    virtual bool isKnownToBeOver() const { return false; }  // without asking: then it ends in this very frame

    bool await_ready() const { return false; }
    template <class P>
    void await_suspend(std::coroutine_handle<P> at) {
        _strand = at.promise().strand;
        Scheduler::current().suspend(*_strand, at, *this);
    }
    void await_resume() {
        if (_strand && _strand->fault) std::rethrow_exception(std::exchange(_strand->fault, nullptr));
    }

private:
    Strand* _strand = nullptr;
};

class NextFrame : public Wait {
public:
    NextFrame();
    bool isOver() override;

private:
    std::uint64_t _frame;
};

class Seconds : public NextFrame {
public:
    explicit Seconds(double seconds, bool scaled);
    bool isOver() override;

private:
    double _due;
    bool _scaled;
};

class EndOfFrame : public Wait {
public:
    bool isOver() override { return true; }
    bool isEndOfFrame() const override { return true; }
};

template <class Predicate>
class Until : public Wait {
public:
    explicit Until(Predicate predicate) : _predicate(std::move(predicate)) {}
    bool isOver() override { return _predicate(); }

private:
    Predicate _predicate;
};

inline NextFrame nextFrame() {
    return {};
}
inline Seconds seconds(double seconds) {
    return Seconds(seconds, true);
}  // of game time
inline Seconds realSeconds(double seconds) {
    return Seconds(seconds, false);
}  // whatever the time scale
inline EndOfFrame endOfFrame() {
    return {};
}  // begun at the end of a frame it ends at the next one's
template <class Predicate>
Until<Predicate> until(Predicate predicate) {
    return Until<Predicate>(std::move(predicate));
}

// An object that says itself whether to go on waiting; asking may also be what drives it (a rolling meter).
class Waitable {
public:
    virtual ~Waitable() = default;
    virtual bool keepWaiting() = 0;
    virtual bool isFinished() const { return false; }  // known to be over: awaiting it costs no further frame
};

template <class Holder>
class WaitFor : public Wait {
public:
    explicit WaitFor(Holder waitable) : _waitable(std::move(waitable)) {}
    bool await_ready() const { return _waitable->isFinished(); }
    bool isOver() override { return !_waitable->keepWaiting(); }
    bool isKnownToBeOver() const override { return _waitable->isFinished(); }

private:
    Holder _waitable;
};

template <std::derived_from<Waitable> W>
WaitFor<std::shared_ptr<W>> operator co_await(std::shared_ptr<W> waitable) {
    return WaitFor<std::shared_ptr<W>>(std::move(waitable));
}
auto operator co_await(std::derived_from<Waitable> auto& waitable) {
    return WaitFor(&waitable);
}

}  // namespace engine
