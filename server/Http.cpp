/*
 * Serves HTTP on the loopback address with coroutines that all run on the thread that calls run.
 * accept starts one serve for each connection, and serve reads a request, has it answered and
 * holds the reply until committed tells whether the changes are saved. Requests answered close
 * together share one commit. Since no two coroutines run at the same moment, they share the
 * current batch without a lock.
 */
#include "server/Http.h"

#include <boost/asio.hpp>
#include <boost/beast.hpp>
#include <chrono>

#include "app/api/records/ServerCalls.h"

namespace server {
namespace {

namespace asio = boost::asio;
namespace http = boost::beast::http;
using asio::ip::tcp;

// One byte above 1,048,576 and the request gets a 413, while too large a header ends the
// connection without a reply.
constexpr std::size_t LARGEST_BODY = 1024 * 1024;
constexpr std::uint32_t LARGEST_HEADER = 16 * 1024;
constexpr std::chrono::seconds LONGEST_SILENCE(120);

}  // namespace

// Binds and listens as soon as it is built, so port can tell the number before run is called.
struct Http::Loop {
    Loop(std::uint16_t port, Answer answer, Commit commit)
        : answer(std::move(answer)),
          commit(std::move(commit)),
          acceptor(context, {asio::ip::address_v4::loopback(), port}) {}

    asio::awaitable<void> accept() {
        for (;;) {
            tcp::socket socket(context);
            boost::system::error_code fault;
            co_await acceptor.async_accept(socket, asio::redirect_error(asio::use_awaitable, fault));
            if (!fault) {
                asio::co_spawn(context, serve(boost::beast::tcp_stream(std::move(socket))), asio::detached);
            } else {  // too many open files: some will close
                // Without the pause the loop would spin, as the same fault would come back at
                // once.
                asio::steady_timer pause(context, std::chrono::milliseconds(100));
                co_await pause.async_wait(asio::use_awaitable);
            }
        }
    }

    // One connection, until its other end closes it, falls silent or sends what is no HTTP.
    asio::awaitable<void> serve(boost::beast::tcp_stream connection) try {
        connection.socket().set_option(tcp::no_delay(true));
        // Outlives the single request, for it may already hold the first bytes of the next one.
        boost::beast::flat_buffer buffer;
        for (bool open = true; open;) {
            http::request_parser<http::string_body> parser;
            parser.body_limit(LARGEST_BODY);
            parser.header_limit(LARGEST_HEADER);
            // Set anew for each request, it also bounds the write and the reading of leftovers
            // below, which then end with an exception.
            connection.expires_after(LONGEST_SILENCE);
            boost::system::error_code fault;
            co_await http::async_read(connection, buffer, parser, asio::redirect_error(asio::use_awaitable, fault));
            if (fault && fault != http::error::body_limit) co_return;

            HttpReply reply;
            if (fault) {
                reply = {413, R"({"Success":false,"Error":"The request is too large"})"};
            } else {
                reply = answer(read(parser.get(), connection.socket().local_endpoint().port()));
                if (!co_await committed()) reply = {500, R"({"Success":false,"Error":"The server can't save"})"};
            }
            http::response<http::string_body> response(static_cast<http::status>(reply.status), 11, reply.body);
            response.set(http::field::content_type, reply.type);
            // Only the body was moved out of the request, so its headers can still be asked.
            open = !fault && parser.get().keep_alive();
            response.keep_alive(open);
            response.prepare_payload();
            co_await http::async_write(connection, response, asio::use_awaitable);
            // Closed with unread data, the connection would take the reply with it.
            while (fault) co_await connection.async_read_some(buffer.prepare(65536), asio::use_awaitable);
        }
    } catch (const boost::system::system_error&) {
        // The other end is gone. Whoever asked will ask again.
    }

    static HttpRequest read(http::request<http::string_body>& request, std::uint16_t port) {
        return {.method = request.method_string(),
                .target = request.target(),
                .body = std::move(request.body()),
                .sessionToken = request[Kelvra::Pyxa::SESSION_TOKEN_HEADER],
                .id = request["Pyxa-Request-ID"],
                .address = "http://127.0.0.1:" + std::to_string(port)};
    }

    // Everything answered since the last commit waits for the next, which runs once the requests at hand are answered.
    asio::awaitable<bool> committed() {
        if (!batch) {
            batch = std::make_shared<Batch>(context);
            asio::post(context, [this] {
                // Emptied first, so that the next request starts a new batch. In this one it would
                // wait forever, as cancel wakes only those already waiting.
                std::shared_ptr<Batch> done = std::move(batch);
                done->saved = commit();
                done->end.cancel();
            });
        }
        // A share of its own, as the member is emptied before this coroutine goes on.
        std::shared_ptr<Batch> mine = batch;
        boost::system::error_code cancelled;
        co_await mine->end.async_wait(asio::redirect_error(asio::use_awaitable, cancelled));
        co_return mine->saved;
    }

    struct Batch {
        // At the latest possible time, the timer doesn't run out by itself; cancel ends the wait.
        explicit Batch(asio::io_context& context) : end(context, asio::steady_timer::time_point::max()) {}
        asio::steady_timer end;  // cancelled when all is saved
        bool saved = false;
    };

    Answer answer;
    Commit commit;
    // Stands before acceptor, which is built from it. The 1 tells Asio that a single thread runs
    // it.
    asio::io_context context{1};
    tcp::acceptor acceptor;
    std::shared_ptr<Batch> batch;
};

Http::Http(std::uint16_t port, Answer answer, Commit commit) try
    : _loop(std::make_unique<Loop>(port, std::move(answer), std::move(commit))) {
} catch (const boost::system::system_error& fault) {
    throw std::runtime_error("Can't listen on port " + std::to_string(port) + ": " + fault.code().message());
}
Http::~Http() = default;

// With port 0 the system picks a free one, and this tells which.
std::uint16_t Http::port() const {
    return _loop->acceptor.local_endpoint().port();
}

void Http::run() {
    asio::co_spawn(_loop->context, _loop->accept(), asio::detached);
    _loop->context.run();
}

void Http::stop() {
    _loop->context.stop();
}

}  // namespace server
