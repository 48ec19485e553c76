#pragma once
#include <string>

#include "engine/base/Clock.h"

namespace engine {

// How the player's device writes numbers and times of day: as in the United States until someone sets another.
// It never touches the locale of the C library, which all threads share.
struct Locale {
    std::string groupMark = ",";
    std::string decimalMark = ".";
    bool hours24 = false;

    static Locale current();  // from any thread
    static void setCurrent(Locale locale);

    std::string number(std::string_view plain) const;  // "1,234.5" with the device's marks
    std::string longTime(LocalTime time) const;        // "1:05:09 PM" or "13:05:09"
};

}  // namespace engine
