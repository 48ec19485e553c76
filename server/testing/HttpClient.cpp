/*
 * Speaks HTTP with a server on this machine over one connection that is opened with the client and
 * isn't renewed when it breaks. operator() sends a whole request and waits for its reply; write
 * sends text as it stands, and readStatus then takes the next reply. Errors of the network come
 * out as exceptions.
 */
#include "server/testing/HttpClient.h"

#include <boost/asio.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast.hpp>
#include <boost/beast/ssl.hpp>

#include "app/api/records/EncryptedRequest.h"
#include "app/api/records/Pass.h"
#include "app/api/records/ServerCall.h"
#include "core/utility/SharedKey.h"

namespace server {

namespace http = boost::beast::http;

struct HttpClient::Connection {
    // The stream refers to context and keyed, so it is declared after them and destroyed before
    // them.
    boost::asio::io_context context;
    boost::asio::ssl::context keyed{boost::asio::ssl::context::tls};
    std::optional<boost::beast::ssl_stream<boost::asio::ip::tcp::socket>> stream;
    // Belongs to the connection, not to one read: bytes of a following reply may already lie in
    // it.
    boost::beast::flat_buffer buffer;

    http::response<http::string_body> read() {
        http::response<http::string_body> reply;
        http::read(*stream, buffer, reply);
        return reply;
    }
};

HttpClient::HttpClient(std::uint16_t port, const std::string& folder) : _connection(std::make_unique<Connection>()) {
    pyxa::requireKey(_connection->keyed.native_handle(), passOf(pyxa::SharedSecrets::open(folder + "/secrets.json")));
    auto& stream = _connection->stream.emplace(_connection->context, _connection->keyed);
    stream.next_layer().connect({boost::asio::ip::address_v4::loopback(), port});
    stream.next_layer().set_option(boost::asio::ip::tcp::no_delay(true));
    stream.handshake(boost::asio::ssl::stream_base::client);
}
HttpClient::HttpClient(HttpClient&&) noexcept = default;
HttpClient::~HttpClient() = default;

HttpReply HttpClient::operator()(const HttpRequest& request) {
    http::request<http::string_body> sent(http::string_to_verb(request.method), request.target, 11, request.body);
    sent.set(http::field::host, "127.0.0.1");
    sent.set(pyxa::SESSION_TOKEN_HEADER, request.sessionToken);
    sent.set("Pyxa-Request-ID", request.id);
    // Sets the Content-Length, without which the server couldn't tell where a body ends.
    sent.prepare_payload();
    http::write(*_connection->stream, sent);
    const auto reply = _connection->read();
    return {static_cast<int>(reply.result_int()), reply.body(), std::string(reply[http::field::content_type])};
}

void HttpClient::write(std::string_view text) {
    boost::asio::write(*_connection->stream, boost::asio::buffer(text));
}
int HttpClient::readStatus() {
    return static_cast<int>(_connection->read().result_int());
}

}  // namespace server
