/*
 * Turns a compiler's type name into a readable one with dots, worked out once for each type and
 * kept in a table under a mutex.
 */
#include "engine/base/ClassName.h"

#include <cxxabi.h>

#include <cstdlib>
#include <mutex>
#include <unordered_map>

namespace engine {

const std::string& className(std::type_index type) {
    static std::mutex mutex;
    static std::unordered_map<std::type_index, std::string> names;
    std::lock_guard lock(mutex);
    auto [entry, added] = names.try_emplace(type);
    if (added) {
        char* readable = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
        // A null result means the name couldn't be demangled, so the raw one stays.
        std::string& name = entry->second = readable ? readable : type.name();
        std::free(readable);
        for (std::size_t at; (at = name.find("::")) != std::string::npos;) name.replace(at, 2, ".");
    }
    return entry->second;
}

std::string shortClassName(std::type_index type) {
    const std::string& name = className(type);
    // The search starts at '<', so "a.B<c.D>" gives "B<c.D>".
    return name.substr(name.find_last_of('.', name.find('<')) + 1);
}

}  // namespace engine
