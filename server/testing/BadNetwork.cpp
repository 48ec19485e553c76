/*
 * Stands between a client and the server on the loopback address, ends the encrypted connection on
 * both sides and applies the chosen fate to each request. accept starts one serve per connection,
 * serve asks _decide, and ask passes the request on over a connection of its own. All of this runs
 * as coroutines on one thread, which the constructor starts and the destructor ends, so _decide
 * and _serverPort are called there and hold up the other connections while they run.
 */
#include "server/testing/BadNetwork.h"

#include <boost/asio.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast.hpp>
#include <boost/beast/ssl.hpp>
#include <thread>

#include "app/api/records/EncryptedRequest.h"
#include "app/api/records/Pass.h"
#include "core/utility/SharedKey.h"

namespace server {

namespace asio = boost::asio;
namespace http = boost::beast::http;

class BadNetwork::Line {
public:
    Line(std::string folder, std::function<std::uint16_t()> serverPort,
         std::function<Fate(const std::string& target)> decide)
        : _folder(std::move(folder)), _serverPort(std::move(serverPort)), _decide(std::move(decide)) {
        asio::co_spawn(_context, accept(), asio::detached);
        _thread = std::thread([this] { _context.run(); });
    }
    ~Line() {
        // Open connections are dropped, not finished. run returns after stop, so join doesn't wait
        // for a client that stays silent; a thread not joined would end the process when
        // destroyed.
        _context.stop();
        _thread.join();
    }

    std::uint16_t port() const { return _acceptor.local_endpoint().port(); }

private:
    using tcp = asio::ip::tcp;
    using Request = http::request<http::string_body>;
    using Reply = http::response<http::string_body>;
    using Stream = boost::beast::ssl_stream<tcp::socket>;

    asio::awaitable<void> accept() {
        for (;;) asio::co_spawn(_context, serve(co_await _acceptor.async_accept(asio::use_awaitable)), asio::detached);
    }

    asio::ssl::context keyed() const {
        asio::ssl::context context(asio::ssl::context::tls);
        pyxa::requireKey(context.native_handle(), passOf(pyxa::SharedSecrets::open(_folder + "/secrets.json")));
        return context;
    }

    asio::awaitable<void> serve(tcp::socket socket) try {
        asio::ssl::context context = keyed();
        Stream client(std::move(socket), context);
        co_await client.async_handshake(Stream::server, asio::use_awaitable);
        // Kept across requests, since a read may already bring the start of the next one.
        boost::beast::flat_buffer buffer;
        for (;;) {
            Request request;
            co_await http::async_read(client, buffer, request, asio::use_awaitable);
            const std::string target = request.target();
            const Fate fate = target == "/generate_204" ? Fate::Pass : _decide(target);
            if (fate == Fate::LoseRequest) co_return;
            if (fate == Fate::Delay) {
                // Waits without blocking the thread, so other connections go on.
                asio::steady_timer pause(_context, std::chrono::milliseconds(50));
                co_await pause.async_wait(asio::use_awaitable);
            }
            // A request for /generate_204 goes to the server too, though its answer is replaced
            // below: a server that can't be reached throws here and ends the connection.
            Reply reply = fate == Fate::Fail ? Reply(http::status::internal_server_error, 11) : co_await ask(request);
            if (target == "/generate_204") reply = Reply(http::status::no_content, 11);
            // Here the server has already answered the request, unlike with LoseRequest, so a
            // repeat reaches it a second time.
            if (fate == Fate::LoseReply) co_return;
            if (fate == Fate::CutReply) {
                // Promises 1000 bytes and ends after at most 20, so the client sees the connection
                // break in the middle of the body.
                const std::string half = "HTTP/1.1 200 OK\r\nContent-Length: 1000\r\n\r\n" + reply.body().substr(0, 20);
                co_await asio::async_write(client, asio::buffer(half), asio::use_awaitable);
                co_return;
            }
            reply.prepare_payload();
            co_await http::async_write(client, reply, asio::use_awaitable);
        }
    } catch (const boost::system::system_error&) {
        // One of both ends is gone, and so is the connection.
    }

    asio::awaitable<Reply> ask(const Request& request) {
        asio::ssl::context context = keyed();
        Stream server(_context, context);
        co_await server.next_layer().async_connect({asio::ip::address_v4::loopback(), _serverPort()},
                                                   asio::use_awaitable);
        co_await server.async_handshake(Stream::client, asio::use_awaitable);
        co_await http::async_write(server, request, asio::use_awaitable);
        boost::beast::flat_buffer buffer;
        Reply reply;
        co_await http::async_read(server, buffer, reply, asio::use_awaitable);
        co_return reply;
    }

    const std::string _folder;
    const std::function<std::uint16_t()> _serverPort;
    const std::function<Fate(const std::string&)> _decide;
    // _acceptor is built from _context and must be declared after it. Port 0 lets the system
    // choose a free one, which port() reads back.
    asio::io_context _context{1};
    tcp::acceptor _acceptor{_context, {asio::ip::address_v4::loopback(), 0}};
    std::thread _thread;
};

BadNetwork::BadNetwork(std::string folder, std::function<std::uint16_t()> serverPort,
                       std::function<Fate(const std::string& target)> decide)
    : _line(std::make_unique<Line>(std::move(folder), std::move(serverPort), std::move(decide))) {}
BadNetwork::~BadNetwork() = default;

std::string BadNetwork::url() const {
    return "https://127.0.0.1:" + std::to_string(_line->port());
}

}  // namespace server
