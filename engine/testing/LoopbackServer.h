#pragma once
#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace engine {

// A web server for one test. It answers as the test says: late, wrongly or not at all.
class LoopbackServer {
public:
    // Gets a whole request and gives the whole answer. Without one the connection is dropped. Each connection calls
    // it on a thread of its own.
    using Answer = std::function<std::string(const std::string& request)>;

    explicit LoopbackServer(Answer answer);
    ~LoopbackServer();

    static std::string reply(int status, const std::string& body = "");

    const std::string url;                       // "http://127.0.0.1:40123"
    std::vector<std::string> requests() const;   // so far
    int count(const std::string& target) const;  // of the requests that begin so: "GET /icon.png"

private:
    LoopbackServer(Answer answer, int socket);
    void accept();
    void serve(int connection);

    Answer _answer;
    int _socket;
    mutable std::mutex _mutex;
    std::vector<std::string> _requests;
    std::vector<std::thread> _threads;
    std::thread _acceptor;
};

}  // namespace engine
