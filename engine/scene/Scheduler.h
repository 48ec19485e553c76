#pragma once
#include <coroutine>
#include <cstdint>
#include <exception>
#include <memory>
#include <vector>

#include "engine/scene/Routine.h"

namespace engine {

class Component;
class Wait;

// One line of execution: a started routine or a task, with all that it awaits in place.
struct Strand {
    std::coroutine_handle<> root;  // the outermost coroutine, destroyed when the strand ends
    Promise* promise = nullptr;    // its promise
    std::coroutine_handle<> leaf;  // the innermost one, resumed when the wait is over
    Wait* wait = nullptr;          // none while running or joined to another strand
    std::exception_ptr fault;      // what asking the wait threw, to be thrown where it is awaited
    std::uint64_t id = 0;          // tells this run from earlier ones of the same, reused strand
    std::uint64_t since = 0;       // the pass in which the wait began
    bool isRunning = false;
    bool isFinished = false;  // the outermost coroutine has ended
    bool isStopped = false;   // stopped from inside: ends at its next wait
    bool isTask = false;
    std::size_t place = 0;  // in the scheduler's list

    Component* owner = nullptr;  // of a routine, with its neighbours in the owner's list
    Strand* ownerNext = nullptr;
    Strand* ownerPrevious = nullptr;

    Strand* firstJoined = nullptr;  // strands that wait for the end of this one
    Strand* nextJoined = nullptr;
    Strand* joinedTo = nullptr;
};

// Points at a started routine. Awaiting it waits for its end. Once it has ended the handle does nothing.
// If the awaited routine is stopped, whoever awaits it ends too.
class RoutineHandle {
public:
    RoutineHandle() = default;
    RoutineHandle(Strand& strand) : _strand(&strand), _id(strand.id) {}

    bool isRunning() const { return _strand && _strand->id == _id; }
    void stop();

    bool await_ready() const { return !isRunning(); }
    template <class P>
    void await_suspend(std::coroutine_handle<P> at) {
        join(*at.promise().strand, at);
    }
    void await_resume() const {}

private:
    void join(Strand& waiting, std::coroutine_handle<> at);

    Strand* _strand = nullptr;
    std::uint64_t _id = 0;
};

// Resumes everything that waits, in the order in which it was started. One for each run of the app:
// a reboot drops it whole.
class Scheduler {
public:
    Scheduler();
    ~Scheduler();
    static Scheduler& current();

    RoutineHandle start(Routine routine, Component* owner);
    Strand& open(std::coroutine_handle<> root, Promise& promise);  // for a task
    void run(Strand& strand);
    void suspend(Strand& strand, std::coroutine_handle<> at, Wait& wait);
    void stop(Strand& strand);
    void stopAll(Component& owner);
    void dropAll();

    void resumeRoutines() { resume(false); }
    void resumeEndOfFrame() { resume(true); }
    std::size_t count() const { return _count; }  // of what is still running or waiting

private:
    void resume(bool endOfFrame);
    void resumeWhatIsKnownToBeOver();
    bool ask(Strand& strand);
    void end(Strand& strand, bool stopped);
    void unlinkOwner(Strand& strand);
    void unlinkJoined(Strand& strand);

    std::vector<Strand*> _strands;  // with gaps, closed after each pass
    std::size_t _count = 0;
    std::uint64_t _pass = 1;
    int _depth = 0;
};

}  // namespace engine
