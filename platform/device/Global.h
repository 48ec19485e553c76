#pragma once
#include <string>

namespace pyxa {

struct AppInfo {
    static constexpr const char* Version = "1.0.1";
    static constexpr const char* BuildNumber = "1";
};

// What the game tells about this build and device: to its server, to analytics, in letters to the support.
struct Global {
    static constexpr const char* platform = "google";
    static constexpr const char* platformInReports = "ANDROID";
    static constexpr const char* OS = "Android";
    static constexpr const char* LineBreak = "\n\n";

    static const std::string& clientSessionId();  // another one in each run
    static std::string oS_Version();              // "Debian GNU/Linux 12 (bookworm)"
    static std::string deviceModel();
    static std::int64_t systemMemory();  // in megabytes
};

std::string newGuid();  // "0f8fad5b-d9cb-469f-a165-70867728950e"; nobody can guess it

}  // namespace pyxa
