#include "server/testing/HttpClient.h"

#include <boost/asio.hpp>
#include <boost/beast.hpp>

#include "app/api/records/Pass.h"
#include "app/api/records/ServerCalls.h"

namespace server {

namespace http = boost::beast::http;

struct HttpClient::Connection {
    boost::asio::io_context context;
    boost::asio::ip::tcp::socket socket{context};
    boost::beast::flat_buffer buffer;

    http::response<http::string_body> read() {
        http::response<http::string_body> reply;
        http::read(socket, buffer, reply);
        return reply;
    }
};

HttpClient::HttpClient(std::uint16_t port) : _connection(std::make_unique<Connection>()) {
    _connection->socket.connect({boost::asio::ip::address_v4::loopback(), port});
    _connection->socket.set_option(boost::asio::ip::tcp::no_delay(true));
}
HttpClient::HttpClient(HttpClient&&) noexcept = default;
HttpClient::~HttpClient() = default;

HttpReply HttpClient::operator()(const HttpRequest& request) {
    http::request<http::string_body> sent(http::string_to_verb(request.method), request.target, 11, request.body);
    sent.set(http::field::host, "127.0.0.1");
    sent.set(pyxa::SESSION_TOKEN_HEADER, request.sessionToken);
    sent.set(pyxa::PASS_HEADER, request.pass);
    sent.set("Pyxa-Request-ID", request.id);
    sent.prepare_payload();
    http::write(_connection->socket, sent);
    const auto reply = _connection->read();
    return {static_cast<int>(reply.result_int()), reply.body(), std::string(reply[http::field::content_type])};
}

bool HttpClient::isAnswered() const {
    return _connection->socket.available() > 0;
}
void HttpClient::write(std::string_view text) {
    boost::asio::write(_connection->socket, boost::asio::buffer(text));
}
int HttpClient::readStatus() {
    return static_cast<int>(_connection->read().result_int());
}

}  // namespace server
