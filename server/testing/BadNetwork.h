#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace server {

// The way to the server as it can be: the test decides what happens to each request. It reads them with the pass that
// the secrets in the server's folder give.
class BadNetwork {
public:
    enum class Fate { Pass, LoseRequest, LoseReply, CutReply, Fail, Delay };

    // Both are called on another thread.
    BadNetwork(std::string folder, std::function<std::uint16_t()> serverPort,
               std::function<Fate(const std::string& target)> decide);
    ~BadNetwork();

    std::string url() const;

private:
    class Line;
    std::unique_ptr<Line> _line;
};

}  // namespace server
