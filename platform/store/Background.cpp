#include "platform/store/Background.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace Kelvra::Zimbre {
namespace {

// A few threads that take the work in turn. The program's end waits only for what has been begun.
class Workers {
public:
    Workers() {
        for (std::thread& thread : _threads) thread = std::thread([this] { work(); });
    }
    ~Workers() {
        {
            std::lock_guard lock(_mutex);
            _isOver = true;
        }
        _news.notify_all();
        for (std::thread& thread : _threads) thread.join();
    }

    void add(std::function<void()> work) {
        {
            std::lock_guard lock(_mutex);
            _queue.push_back(std::move(work));
        }
        _news.notify_one();
    }

private:
    void work() {
        for (;;) {
            std::unique_lock lock(_mutex);
            _news.wait(lock, [this] { return _isOver || !_queue.empty(); });
            if (_isOver) return;
            std::function<void()> next = std::move(_queue.front());
            _queue.pop_front();
            lock.unlock();
            next();
        }
    }

    std::mutex _mutex;
    std::condition_variable _news;
    std::deque<std::function<void()>> _queue;
    bool _isOver = false;
    std::thread _threads[4];
};

}  // namespace

void runInBackground(std::function<void()> work) {
    static Workers workers;
    workers.add(std::move(work));
}

}  // namespace Kelvra::Zimbre
