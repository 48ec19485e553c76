/*
 * Runs numbered jobs on several cores at once. The caller publishes the job under the mutex, wakes
 * the sleeping threads and works along with them; whoever is free takes the next number from an
 * atomic counter until the count is reached. One set of threads, started at the first call, serves
 * later calls too.
 */
#include "engine/draw/Workers.h"

#include <sched.h>

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

namespace {

// A few threads that sleep between two frames.
class Workers {
public:
    Workers() {
        cpu_set_t cores;  // those that this process may use
        const int count = sched_getaffinity(0, sizeof cores, &cores) == 0 ? CPU_COUNT(&cores) : 1;
        // More than eight only fight for the memory.
        for (int i = 1; i < std::min(count, 8); i++) _threads.emplace_back([this] { help(); });
    }
    ~Workers() {
        {
            std::lock_guard lock(_mutex);
            _isOver = true;
        }
        _wake.notify_all();
        for (std::thread& thread : _threads) thread.join();
    }

    void run(int count, const std::function<void(int)>& work) {
        // The work must not call inParallel itself: the outer run holds this lock until its work
        // is done.
        std::lock_guard oneAtATime(_running);
        {
            std::lock_guard lock(_mutex);
            _work = &work;
            _count = count;
            _next = 0;
        }
        _wake.notify_all();
        takeTurns();
        // Whoever wakes only now finds nothing left, so nobody waits for him.
        std::unique_lock lock(_mutex);
        // Waits for helpers still inside the work, since `_work` points to a function of the
        // caller that may be gone after the return.
        _done.wait(lock, [this] { return _busy == 0; });
    }

private:
    void takeTurns() {
        for (int i; (i = _next++) < _count;) (*_work)(i);
    }

    void help() {
        std::unique_lock lock(_mutex);
        for (;;) {
            _wake.wait(lock, [this] { return _isOver || _next < _count; });
            if (_isOver) return;
            // Counted before the lock is released, or run() could see zero while this thread still
            // works.
            _busy++;
            lock.unlock();
            takeTurns();
            lock.lock();
            if (--_busy == 0) _done.notify_one();
        }
    }

    std::vector<std::thread> _threads;
    std::mutex _running, _mutex;
    std::condition_variable _wake, _done;
    const std::function<void(int)>* _work = nullptr;
    std::atomic<int> _next = 0;
    int _count = 0, _busy = 0;
    bool _isOver = false;
};

}  // namespace

void inParallel(int count, const std::function<void(int)>& work) {
    static Workers workers;
    workers.run(count, work);
}

}  // namespace engine
