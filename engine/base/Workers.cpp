#include "engine/base/Workers.h"

#include <sched.h>
#include <sys/resource.h>

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/base/Errand.h"

namespace engine {

namespace {

int cores() {
    cpu_set_t ours;  // those that this process may use
    const int count = sched_getaffinity(0, sizeof ours, &ours) == 0 ? CPU_COUNT(&ours) : 1;
    return std::min(count, 8);  // more only fight for the memory
}

// A few threads that sleep between two frames.
class Workers {
public:
    Workers() {
        for (int i = 1; i < cores(); i++) _threads.emplace_back([this] { help(); });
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

// Threads of their own, since a frame can't wait for what they do. They leave half of the cores to it.
class Background {
public:
    Background() {
        for (int i = 0; i < std::max(1, cores() / 2); i++) _threads.emplace_back([this] { help(); });
    }
    ~Background() { end(); }

    void end() {  // nobody needs what isn't begun
        {
            std::lock_guard lock(_mutex);
            _isOver = true;
        }
        _wake.notify_all();
        for (std::thread& thread : _threads) thread.join();
        _threads.clear();
        _jobs.clear();
    }

    void add(std::function<void()> work) {
        std::lock_guard lock(_mutex);
        _jobs.push_back({std::move(work), std::make_unique<Errand>()});
        _wake.notify_one();
    }

private:
    struct Job {
        std::function<void()> work;
        std::unique_ptr<Errand> errand;  // over when the work holds nothing any more
    };

    void help() {
        setpriority(PRIO_PROCESS, 0, 5);  // this thread gives way to the one that draws frames
        std::unique_lock lock(_mutex);
        for (;;) {
            _wake.wait(lock, [this] { return _isOver || !_jobs.empty(); });
            if (_isOver) return;
            Job job = std::move(_jobs.front());
            _jobs.pop_front();
            lock.unlock();
            job.work();
            job = {};
            lock.lock();
        }
    }

    std::vector<std::thread> _threads;
    std::mutex _mutex;
    std::condition_variable _wake;
    std::deque<Job> _jobs;
    bool _isOver = false;
};

Background& background() {
    static Background threads;
    return threads;
}

}  // namespace

void inParallel(int count, const std::function<void(int)>& work) {
    static Workers workers;
    workers.run(count, work);
}

void soon(std::function<void()> work) {
    background().add(std::move(work));
}

void endWork() {
    background().end();
}

}  // namespace engine
