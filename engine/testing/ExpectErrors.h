#pragma once
#include <string>
#include <vector>

namespace engine {

// An error that the game logs fails the test that caused it, unless the test holds one of these. It collects the
// error lines in the meantime, so that the test can look at them.
class ExpectErrors {
public:
    ExpectErrors();
    ~ExpectErrors();
    ExpectErrors(const ExpectErrors&) = delete;

    const std::vector<std::string>& lines() const;
};

}  // namespace engine
