/*
 * Serves HTTP on a free local port, with one thread that accepts connections and another for each
 * connection. A connection is read until its request is whole, the request is noted, and the
 * test's function makes the answer, after which the connection closes. The list of requests is
 * shared between these threads and the test, and is guarded by the mutex.
 */
#include "engine/testing/LoopbackServer.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <stdexcept>

namespace engine {
namespace {

int listenAnywhere() {
    const int listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    // The port stays 0, which lets the system choose a free one, so tests can run side by side.
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    if (listener < 0 || bind(listener, reinterpret_cast<sockaddr*>(&address), sizeof(address)) != 0 ||
        listen(listener, 64) != 0) {
        throw std::runtime_error("The test can't open a server");
    }
    return listener;
}

std::string urlOf(int listener) {
    // Asks the socket which port it was given. It arrives in network byte order.
    sockaddr_in address{};
    socklen_t size = sizeof(address);
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    return "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
}

bool isWhole(const std::string& request) {
    const std::size_t end = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
    if (end == std::string::npos) return false;
    // A length that isn't found is npos and so greater than end: the request has no body.
    // Otherwise the body begins 4 bytes after end, and 16 skips the header's name. With end at 100
    // and a length of 5, the request is whole from 109 bytes on.
    return length > end || request.size() >= end + 4 + std::stoul(request.substr(length + 16));
}

}  // namespace

LoopbackServer::LoopbackServer(Answer answer) : LoopbackServer(std::move(answer), listenAnywhere()) {}

// The socket listens before the thread starts, so a client may connect at once. The thread is the
// last member, because it uses the ones before it.
LoopbackServer::LoopbackServer(Answer answer, int socket)
    : url(urlOf(socket)), _answer(std::move(answer)), _socket(socket), _acceptor([this] { accept(); }) {}

LoopbackServer::~LoopbackServer() {
    // Wakes the acceptor, whose accept() then fails and ends its loop. Only after its join does
    // the list of threads stand still and can be walked. An answer that still waits for something
    // holds up the joins.
    shutdown(_socket, SHUT_RDWR);
    _acceptor.join();
    for (std::thread& thread : _threads) thread.join();
    close(_socket);
}

std::string LoopbackServer::reply(int status, const std::string& body) {
    return "HTTP/1.1 " + std::to_string(status) +
           " \r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
}

std::vector<std::string> LoopbackServer::requests() const {
    std::lock_guard lock(_mutex);
    return _requests;
}

int LoopbackServer::count(const std::string& target) const {
    const auto all = requests();
    // Counts in a copy, without the lock. The text is only a beginning: "GET /a" counts "GET /ab",
    // too.
    return static_cast<int>(std::ranges::count_if(all, [&](const auto& each) { return each.starts_with(target); }));
}

void LoopbackServer::accept() {
    for (int connection; (connection = ::accept(_socket, nullptr, nullptr)) >= 0;) {
        _threads.emplace_back([this, connection] { serve(connection); });
    }
}

void LoopbackServer::serve(int connection) {
    std::string request;
    char piece[4096];
    for (ssize_t size = 1; size > 0 && !isWhole(request);) {
        size = recv(connection, piece, sizeof(piece), 0);
        // An error gives -1, which as an unsigned size would be huge; it appends nothing and ends
        // the loop.
        request.append(piece, static_cast<std::size_t>(std::max<ssize_t>(0, size)));
    }
    if (isWhole(request)) {
        {
            // Noted before it is answered, so a client that has its answer finds its request
            // counted. The lock is gone before the answer is made, which may take long.
            std::lock_guard lock(_mutex);
            _requests.push_back(request);
        }
        const std::string answer = _answer(request);
        for (std::size_t sent = 0; sent < answer.size();) {
            // May send only a part, hence the loop. If the client has left, the flag turns a
            // signal that would end the process into an error.
            const ssize_t size = send(connection, &answer[sent], answer.size() - sent, MSG_NOSIGNAL);
            if (size <= 0) break;
            sent += static_cast<std::size_t>(size);
        }
    }
    close(connection);
}

}  // namespace engine
