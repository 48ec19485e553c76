#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace server {

struct HttpRequest {
    std::string method;
    std::string target;  // path and query as they came
    std::string body;
    std::string sessionToken;
    std::string id;       // the same in every attempt to send one request; may be missing
    std::string address;  // of this server, as it was reached: "https://127.0.0.1:4711"
};

struct HttpReply {
    int status = 200;
    std::string body;
    std::string type = "application/json";
};

// HTTP on this computer only, in the thread that calls run(). Requests that arrive together are answered
// together: first each gets its answer, then one call makes all of them last, and only then are they sent.
// Only who knows the pass is heard, in connections that prove it: others can neither ask nor hold up a game.
class Http {
public:
    using Answer = std::function<HttpReply(const HttpRequest&)>;
    using Commit = std::function<bool()>;

    // Port 0 takes any free one. Throws where the port is taken.
    Http(std::uint16_t port, const std::string& pass, Answer answer, Commit commit);
    ~Http();

    std::uint16_t port() const;
    void run();
    void stop();  // from any thread

private:
    struct Loop;
    std::unique_ptr<Loop> _loop;
};

}  // namespace server
