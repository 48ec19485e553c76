#pragma once
#include <string>
#include <utility>

namespace Kelvra::Zimbre {

// The answer of something that may fail for reasons outside the program.
template <class T>
struct ValueOrError {
    T Value{};
    std::string ErrorMessage;
    bool IsError = false;

    static ValueOrError CreateValue(T value) { return {std::move(value), {}, false}; }
    static ValueOrError CreateError(std::string message) { return {{}, std::move(message), true}; }
};

}  // namespace Kelvra::Zimbre
