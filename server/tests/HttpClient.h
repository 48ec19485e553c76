/*
 * Speaks HTTP/1.1 over one loopback connection. The call operator does a whole exchange, while
 * write and readStatus do its halves for raw text, so every request must have its reply read
 * before the next exchange.
 */
#pragma once
#include <boost/asio.hpp>
#include <boost/beast.hpp>

#include "app/api/records/Pass.h"
#include "app/api/records/ServerCalls.h"
#include "server/Http.h"

namespace server {

// One connection to a server on this computer. Throws once the other end is gone.
class HttpClient {
public:
    explicit HttpClient(std::uint16_t port) {
        _socket.connect({boost::asio::ip::address_v4::loopback(), port});
        _socket.set_option(boost::asio::ip::tcp::no_delay(true));
    }

    HttpReply operator()(const HttpRequest& request) {
        namespace http = boost::beast::http;
        http::request<http::string_body> sent(http::string_to_verb(request.method), request.target, 11, request.body);
        sent.set(http::field::host, "127.0.0.1");
        sent.set(pyxa::SESSION_TOKEN_HEADER, request.sessionToken);
        sent.set(pyxa::PASS_HEADER, request.pass);
        sent.set("Pyxa-Request-ID", request.id);
        // Sets the content length from the body, so it comes after the body is in place.
        sent.prepare_payload();
        http::write(_socket, sent);
        http::response<http::string_body> reply;
        http::read(_socket, _buffer, reply);
        return {static_cast<int>(reply.result_int()), reply.body(), std::string(reply[http::field::content_type])};
    }

    // Sees what waits in the socket, not what _buffer already holds.
    bool isAnswered() const { return _socket.available() > 0; }
    void write(std::string_view text) { boost::asio::write(_socket, boost::asio::buffer(text)); }
    int readStatus() {
        boost::beast::http::response<boost::beast::http::string_body> reply;
        boost::beast::http::read(_socket, _buffer, reply);
        return static_cast<int>(reply.result_int());
    }

private:
    boost::asio::io_context _context;
    // Built from _context, which therefore has to be declared first.
    boost::asio::ip::tcp::socket _socket{_context};
    // Keeps bytes read beyond one reply for the next read.
    boost::beast::flat_buffer _buffer;
};

}  // namespace server
