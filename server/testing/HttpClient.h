#pragma once
#include <cstdint>
#include <memory>
#include <string_view>

#include "server/http/Http.h"

namespace server {

// One connection to a server on this computer. Throws once the other end is gone.
class HttpClient {
public:
    explicit HttpClient(std::uint16_t port);
    HttpClient(HttpClient&&) noexcept;
    ~HttpClient();

    HttpReply operator()(const HttpRequest& request);

    bool isAnswered() const;
    void write(std::string_view text);
    int readStatus();

private:
    struct Connection;
    std::unique_ptr<Connection> _connection;
};

}  // namespace server
