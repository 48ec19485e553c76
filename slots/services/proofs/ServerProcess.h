#pragma once
#include <atomic>
#include <string>

#include "server/Server.h"
#include "slots/services/proofs/MortalProcess.h"

namespace pyxa {

// The server in a process of its own, which can be killed at any moment and started again.
class ServerProcess {
public:
    explicit ServerProcess(const std::string& dataFolder)
        : _process([dataFolder](const auto&, const auto& say) {
              const server::Server server({.dataFolder = dataFolder});
              say({0, server.port()});
              for (;;) pause();
          }) {
        start();
    }

    void start() {
        _process.begin();
        port = static_cast<std::uint16_t>(_process.listen().first);
    }
    void kill() {
        port = 0;
        _process.kill();
    }

    std::atomic<std::uint16_t> port = 0;  // 0 while it is dead

private:
    MortalProcess _process;
};

}  // namespace pyxa
