#include "platform/store/Background.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace pyxa {

// Threads of their own: a game that was decided has to be on the disk before its reels turn, however many pictures are
// still to be drawn.
class DiskThreads {
public:
    static DiskThreads& all() {
        static DiskThreads threads;
        return threads;
    }

    void add(BackgroundWork& work) {
        {
            std::lock_guard lock(_mutex);
            _queue.push_back(&work);
        }
        _news.notify_all();
    }

    void remove(BackgroundWork& work) {
        std::unique_lock lock(_mutex);
        if (std::erase(_queue, &work) == 0) _news.wait(lock, [&] { return work._isDone.load(); });
    }

private:
    DiskThreads() {
        for (std::thread& thread : _threads) thread = std::thread([this] { run(); });
    }
    ~DiskThreads() {
        {
            std::lock_guard lock(_mutex);
            _isOver = true;
        }
        _news.notify_all();
        for (std::thread& thread : _threads) thread.join();
    }

    void run() {
        std::unique_lock lock(_mutex);
        for (;;) {
            _news.wait(lock, [this] { return _isOver || !_queue.empty(); });
            if (_isOver) return;
            BackgroundWork& work = *_queue.front();
            _queue.pop_front();
            lock.unlock();
            work.run();
            lock.lock();
            work._errand.reset();
            work._isDone = true;  // from now on it may vanish
            _news.notify_all();
        }
    }

    std::mutex _mutex;
    std::condition_variable _news;
    std::deque<BackgroundWork*> _queue;
    bool _isOver = false;
    std::thread _threads[4];
};

void BackgroundWork::begin() {
    _errand.emplace();
    DiskThreads::all().add(*this);
}

void BackgroundWork::end() {
    if (!_isDone) DiskThreads::all().remove(*this);
}

}  // namespace pyxa
