#pragma once
#include <cstdint>
#include <memory>
#include <string>

#include "server/http/Http.h"

namespace server {

// One connection to a server on this computer, with the pass that the secrets in its folder give. Throws once the other
// end is gone.
class HttpClient {
public:
    HttpClient(std::uint16_t port, const std::string& folder);
    HttpClient(HttpClient&&) noexcept;
    ~HttpClient();

    HttpReply operator()(const HttpRequest& request);

    void write(std::string_view text);
    int readStatus();

private:
    struct Connection;
    std::unique_ptr<Connection> _connection;
};

}  // namespace server
