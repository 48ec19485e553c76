/*
 * Keeps one Locale for the whole process behind a mutex, and writes numbers and times by a
 * Locale's settings. Callers of current get a copy, which they can use without the lock.
 */
#include "engine/base/Locale.h"

#include <mutex>

#include "engine/base/Format.h"

namespace engine {
namespace {

struct Shared {
    std::mutex mutex;
    Locale locale;
};

Shared& shared() {
    static Shared shared;
    return shared;
}

}  // namespace

Locale Locale::current() {
    std::lock_guard lock(shared().mutex);
    return shared().locale;
}

void Locale::setCurrent(Locale locale) {
    std::lock_guard lock(shared().mutex);
    shared().locale = std::move(locale);
}

std::string Locale::number(std::string_view plain) const {
    // Both marks are exchanged in one pass: replacing them in turn would mix them up where they
    // trade places, as in 1.234,5.
    std::string text;
    for (char c : plain) {
        if (c == ',') {
            text += groupMark;
        } else if (c == '.') {
            text += decimalMark;
        } else {
            text += c;
        }
    }
    return text;
}

std::string Locale::longTime(LocalTime time) const {
    std::chrono::hh_mm_ss clock(time - std::chrono::floor<std::chrono::days>(time));
    auto hours = clock.hours().count(), minutes = clock.minutes().count(), seconds = clock.seconds().count();
    if (hours24) return format("{0:00}:{1:00}:{2:00}", {hours, minutes, seconds});
    // Hours 0 and 12 both give 12, and 13 gives 1.
    return format("{0}:{1:00}:{2:00} {3}", {(hours + 11) % 12 + 1, minutes, seconds, hours < 12 ? "AM" : "PM"});
}

}  // namespace engine
