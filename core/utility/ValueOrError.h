#pragma once
#include <string>
#include <utility>

namespace pyxa {

// The answer of something that may fail for reasons outside the program.
template <class T>
struct ValueOrError {
    T Value{};
    std::string ErrorMessage;
    bool IsError = false;

    static ValueOrError createValue(T value) { return {std::move(value), {}, false}; }
    static ValueOrError createError(std::string message) { return {{}, std::move(message), true}; }
};

}  // namespace pyxa
