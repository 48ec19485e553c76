/*
 * Keeps the begin times of all errands under way, so that awaitAll can sleep until none is left, a
 * Delay appears or patience runs out.
 */
#include "engine/base/Errand.h"

#include <condition_variable>
#include <mutex>
#include <set>

namespace engine {
namespace {

constexpr std::chrono::seconds patience(10);

std::mutex bookkeeping;
std::condition_variable ended;
std::multiset<std::chrono::steady_clock::time_point> begins;  // of all that are under way
int delays = 0;

}  // namespace

Errand::Errand() {
    std::lock_guard lock(bookkeeping);
    begins.insert(_begin);
}

Errand::~Errand() {
    std::lock_guard lock(bookkeeping);
    // Erases by iterator, as erasing by value would drop every errand with the same begin.
    begins.erase(begins.find(_begin));
    ended.notify_all();
}

void Errand::awaitAll() {
    std::unique_lock lock(bookkeeping);
    while (!begins.empty() && delays == 0) {
        // Counted from the latest begin, and anew after each wake-up.
        if (ended.wait_until(lock, *begins.rbegin() + patience) == std::cv_status::timeout) return;
    }
}

Errand::Delay::Delay() {
    std::lock_guard lock(bookkeeping);
    delays++;
    ended.notify_all();
}

Errand::Delay::~Delay() {
    std::lock_guard lock(bookkeeping);
    delays--;
}

}  // namespace engine
