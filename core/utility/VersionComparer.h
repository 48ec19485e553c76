#pragma once
#include <string_view>

namespace pyxa {

enum class VersionComparisonResult { Equal, FirstGreater, FirstLower, Error };

namespace VersionComparer {

// Compares versions such as "1.10" and "1.9" number by number; a missing number counts as 0.
VersionComparisonResult compare(std::string_view version1, std::string_view version2);

}  // namespace VersionComparer

}  // namespace pyxa
