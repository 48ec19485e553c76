/*
 * Runs routines and tasks as strands, taken from a pool that the whole process shares. start() and
 * open() enter a strand in the list, and run() resumes its innermost coroutine until that
 * finishes, hands a wait to suspend() or joins another strand. Each pass of resume() asks the
 * waits and runs the strands whose wait is over. end() destroys the coroutine, leaves a gap in the
 * list and continues or stops the strands joined to it. A scheduler must exist before anything is
 * started, and there may be one at a time.
 */
#include "engine/scene/Scheduler.h"

#include <stdexcept>

#include "engine/base/Console.h"
#include "engine/scene/Component.h"
#include "engine/scene/Task.h"
#include "engine/scene/Wait.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

Scheduler* currentScheduler = nullptr;

// Strands are reused and never freed, so a handle may outlive anything.
std::vector<Strand*>& freeStrands() {
    static auto* strands = new std::vector<Strand*>;
    return *strands;
}

Strand& takeStrand() {
    static std::uint64_t runs = 0;
    auto& free = freeStrands();
    if (free.empty()) {
        constexpr std::size_t block = 64;
        auto* strands = new Strand[block];
        for (std::size_t i = 0; i < block; i++) free.push_back(&strands[i]);
    }
    Strand& strand = *free.back();
    free.pop_back();
    // The reset wipes the last run, so the id has to follow it. Ids count from 1, and 0 marks a
    // strand that has ended.
    strand = {};
    strand.id = ++runs;
    return strand;
}

}  // namespace

// With no outer coroutine to go on with, control falls back to run(), which sees isFinished and
// ends the strand there.
std::coroutine_handle<> Promise::end(Promise& promise) noexcept {
    if (promise.outer) return promise.outer;
    promise.strand->isFinished = true;
    return std::noop_coroutine();
}

TaskOutcome::~TaskOutcome() {
    if (!failure || isSeen) return;
    try {
        std::rethrow_exception(failure);
    } catch (...) {
        console::writeCurrentException("A task failed");
    }
}

void RoutineHandle::stop() {
    if (isRunning()) Scheduler::current().stop(*_strand);
}

// The waiting strand has no wait of its own, so passes skip it until end() of the joined strand
// continues or stops it. It goes to the tail, so those who joined first are served first.
void RoutineHandle::join(Strand& waiting, std::coroutine_handle<> at) {
    waiting.leaf = at;
    waiting.joinedTo = _strand;
    Strand** last = &_strand->firstJoined;
    while (*last) last = &(*last)->nextJoined;
    *last = &waiting;
}

Scheduler::Scheduler() {
    if (currentScheduler) throw std::logic_error("There is a scheduler already");
    currentScheduler = this;
}

Scheduler::~Scheduler() {
    dropAll();
    currentScheduler = nullptr;
}

Scheduler& Scheduler::current() {
    if (!currentScheduler) throw std::logic_error("Routines and tasks need a world to run in");
    return *currentScheduler;
}

RoutineHandle Scheduler::start(Routine routine, Component* owner) {
    auto handle = std::exchange(routine._handle, nullptr);
    Strand& strand = open(handle, handle.promise());
    strand.isTask = false;
    handle.promise().strand = &strand;
    if (owner) {
        strand.owner = owner;
        strand.ownerNext = owner->_routines;
        if (owner->_routines) owner->_routines->ownerPrevious = &strand;
        owner->_routines = &strand;
    }
    // Made before the first step: a routine that ends within run() has its id set to 0, and a
    // handle made afterwards would take that 0 and count as running.
    RoutineHandle result(strand);
    run(strand);
    return result;
}

Strand& Scheduler::open(std::coroutine_handle<> root, Promise& promise) {
    Strand& strand = takeStrand();
    strand.root = strand.leaf = root;
    strand.promise = &promise;
    strand.isTask = true;
    strand.place = _strands.size();
    _strands.push_back(&strand);
    _count++;
    return strand;
}

void Scheduler::suspend(Strand& strand, std::coroutine_handle<> at, Wait& wait) {
    strand.leaf = at;
    strand.wait = &wait;
    strand.since = _pass;
}

void Scheduler::run(Strand& strand) {
    strand.wait = nullptr;
    strand.isRunning = true;
    strand.leaf.resume();
    strand.isRunning = false;
    if (strand.isFinished || strand.isStopped) end(strand, !strand.isFinished);
}

void Scheduler::stop(Strand& strand) {
    if (strand.isRunning) {
        strand.isStopped = true;
        // A running coroutine can't be destroyed, so run() or resume() ends it later. It leaves
        // its owner now, because stopAll() loops until the owner's list is empty.
        unlinkOwner(strand);
    } else {
        end(strand, true);
    }
}

void Scheduler::stopAll(Component& owner) {
    while (owner._routines) stop(*owner._routines);
}

void Scheduler::dropAll() {
    for (std::size_t i = 0; i < _strands.size(); i++) {
        if (_strands[i]) stop(*_strands[i]);
    }
}

void Scheduler::resume(bool endOfFrame) {
    _pass++;
    _depth++;
    const std::size_t count = _strands.size();  // what starts now is asked first in the next pass
    for (std::size_t i = 0; i < count; i++) {
        Strand* strand = _strands[i];
        if (!strand || !strand->wait || strand->since == _pass || strand->wait->isEndOfFrame() != endOfFrame) continue;
        const bool isOver = ask(*strand);
        // A stop() from within the question has only set the flag, so the strand is ended here.
        if (strand->isStopped) {
            end(*strand, true);
        } else if (isOver) {
            run(*strand);
        }
    }
    if (!endOfFrame) resumeWhatIsKnownToBeOver();
    // An inner pass must not close the gaps, as the outer one still walks the same list by index.
    if (--_depth > 0 || _count == _strands.size()) return;
    std::erase(_strands, nullptr);
    for (std::size_t i = 0; i < _strands.size(); i++) _strands[i]->place = i;
}

// Work of many steps waits for work that was started after it. When the last of them ends, none of the others waits for
// another frame.
void Scheduler::resumeWhatIsKnownToBeOver() {
    // Sweeps until one finds nothing. If strand 0 waits for work of strand 1, and 1 for work of 2
    // that has just finished, the first sweep runs 1 and the second runs 0.
    for (bool isAnyOver = true; isAnyOver;) {
        isAnyOver = false;
        for (std::size_t i = 0; i < _strands.size(); i++) {
            if (!_strands[i] || !_strands[i]->wait || !_strands[i]->wait->isKnownToBeOver()) continue;
            isAnyOver = true;
            run(*_strands[i]);
        }
    }
}

// The question is a part of the routine: it may stop itself by it, as in its own steps.
bool Scheduler::ask(Strand& strand) {
    bool isOver = true;
    strand.isRunning = true;
    try {
        isOver = strand.wait->isOver();
    } catch (...) {
        // isOver stays true, so the strand is resumed and await_resume() throws the fault there.
        strand.fault = std::current_exception();
    }
    strand.isRunning = false;
    return isOver;
}

void Scheduler::end(Strand& strand, bool stopped) {
    unlinkOwner(strand);
    unlinkJoined(strand);
    _strands[strand.place] = nullptr;
    _count--;
    // From here on handles see the strand as ended, even those used by destructors that destroy()
    // runs below.
    strand.id = 0;
    strand.wait = nullptr;
    if (!strand.isTask && strand.promise->failure) {
        try {
            std::rethrow_exception(strand.promise->failure);
        } catch (...) {
            console::writeCurrentException("A routine failed");
        }
    }
    strand.root.destroy();
    while (Strand* joined = strand.firstJoined) {  // each may stop the next ones
        unlinkJoined(*joined);
        stopped ? stop(*joined) : run(*joined);
    }
    // Given back last: a strand started by a joined one could otherwise take it while its list is
    // still being read.
    freeStrands().push_back(&strand);
}

void Scheduler::unlinkOwner(Strand& strand) {
    if (!strand.owner) return;
    (strand.ownerPrevious ? strand.ownerPrevious->ownerNext : strand.owner->_routines) = strand.ownerNext;
    if (strand.ownerNext) strand.ownerNext->ownerPrevious = strand.ownerPrevious;
    strand.owner = nullptr;
    strand.ownerNext = strand.ownerPrevious = nullptr;
}

void Scheduler::unlinkJoined(Strand& strand) {
    if (!strand.joinedTo) return;
    Strand** link = &strand.joinedTo->firstJoined;
    while (*link != &strand) link = &(*link)->nextJoined;
    *link = strand.nextJoined;
    strand.joinedTo = strand.nextJoined = nullptr;
}

NextFrame::NextFrame() : _frame(World::current().time().frame) {}
bool NextFrame::isOver() {
    return World::current().time().frame != _frame;
}

// The due time is set when the wait is made, not when it is awaited: seconds(2) made at 10 is due
// at 12. The frame must change as well, so seconds(0) still waits for the next one.
Seconds::Seconds(double seconds, bool scaled)
    : _due((scaled ? World::current().time().now : World::current().time().unscaledNow) + seconds), _scaled(scaled) {}
bool Seconds::isOver() {
    const Time& time = World::current().time();
    return NextFrame::isOver() && (_scaled ? time.now : time.unscaledNow) >= _due;
}

}  // namespace engine
