#include "server/http/Http.h"

#include <boost/asio.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast.hpp>
#include <boost/beast/ssl.hpp>
#include <chrono>
#include <list>

#include "app/api/records/ServerCall.h"
#include "core/utility/SharedKey.h"

namespace server {
namespace {

namespace asio = boost::asio;
namespace http = boost::beast::http;
using asio::ip::tcp;
using Connection = boost::beast::tcp_stream;

constexpr std::size_t LARGEST_BODY = 256 * 1024;  // four times what a machine may keep
constexpr std::uint32_t LARGEST_HEADER = 16 * 1024;
constexpr std::size_t MOST_UNREAD = 4 * 1024 * 1024;  // of a request that is too large
constexpr std::size_t MOST_STRANGERS = 256;
constexpr std::chrono::seconds LONGEST_SILENCE(120);
constexpr std::chrono::seconds LONGEST_READING(10);  // of a reply

// The connections that have proved nothing yet. Who has been silent longest comes first.
using Strangers = std::list<Connection*>;

class Place {
public:
    Place(Strangers& all, Connection& connection) : _all(all), _place(all.insert(all.end(), &connection)) {}
    ~Place() { _all.erase(_place); }
    Place(const Place&) = delete;

private:
    Strangers& _all;
    const Strangers::iterator _place;
};

HttpReply refusal(int status, std::string_view error) {
    return {status, R"({"Success":false,"Error":")" + std::string(error) + "\"}"};
}

}  // namespace

struct Http::Loop {
    Loop(std::uint16_t port, const std::string& pass, Answer answer, Commit commit)
        : answer(std::move(answer)),
          commit(std::move(commit)),
          acceptor(context, {asio::ip::address_v4::loopback(), port}),
          address("https://127.0.0.1:" + std::to_string(acceptor.local_endpoint().port())) {
        acceptor.set_option(tcp::no_delay(true));  // which all connections take over
        pyxa::requireKey(keyed.native_handle(), pass);
    }

    asio::awaitable<void> accept() {
        for (;;) {
            tcp::socket socket(context);
            boost::system::error_code fault;
            co_await acceptor.async_accept(socket, asio::redirect_error(asio::use_awaitable, fault));
            if (!fault) {
                if (strangers.size() >= MOST_STRANGERS) closeMostSilent();
                asio::co_spawn(context, serve(Connection(std::move(socket))), asio::detached);
            } else {  // too many open files: some will close
                asio::steady_timer pause(context, std::chrono::milliseconds(100));
                co_await pause.async_wait(asio::use_awaitable);
            }
        }
    }

    void closeMostSilent() {
        strangers.splice(strangers.end(), strangers, strangers.begin());
        strangers.back()->close();
    }

    // The user's own games know the pass, and have this casino prove that it does, too, before they say who they are.
    // Nobody else is heard: no other user of this computer, and no web site through the player's browser.
    asio::awaitable<void> serve(Connection connection) try {
        boost::beast::ssl_stream<Connection&> stream(connection, keyed);
        connection.expires_after(LONGEST_SILENCE);
        {
            const Place place(strangers, connection);
            co_await stream.async_handshake(asio::ssl::stream_base::server, asio::use_awaitable);
        }
        co_await converse(stream, connection);
    } catch (const boost::system::system_error&) {
        // The other end is a stranger, or gone. Whoever asked will ask again.
    }

    // Until the other end closes the connection, falls silent or sends what is no HTTP.
    asio::awaitable<void> converse(boost::beast::ssl_stream<Connection&>& stream, Connection& connection) {
        boost::beast::flat_buffer buffer;
        for (bool open = true; open;) {
            http::request_parser<http::string_body> parser;
            parser.body_limit(LARGEST_BODY);
            parser.header_limit(LARGEST_HEADER);
            connection.expires_after(LONGEST_SILENCE);
            boost::system::error_code fault;
            co_await http::async_read(stream, buffer, parser, asio::redirect_error(asio::use_awaitable, fault));
            if (isGone(fault)) co_return;

            const HttpReply reply = fault ? refuse(fault) : co_await answerRequest(parser.get());
            http::response<http::string_body> response(static_cast<http::status>(reply.status), 11, reply.body);
            response.set(http::field::content_type, reply.type);
            open = !fault && parser.get().keep_alive();
            response.keep_alive(open);
            response.prepare_payload();
            connection.expires_after(LONGEST_READING);
            co_await http::async_write(stream, response, asio::use_awaitable);
            // Closed with unread data, the connection would take the reply with it.
            for (std::size_t unread = 0; fault && unread < MOST_UNREAD;) {
                unread += co_await stream.async_read_some(buffer.prepare(65536), asio::use_awaitable);
            }
        }
    }

    static bool isGone(boost::system::error_code fault) {  // the other end, rather than sending what is no request
        const auto ended = make_error_code(http::error::end_of_stream);
        return fault == ended || (fault && fault.category() != ended.category());
    }

    static HttpReply refuse(boost::system::error_code fault) {
        return fault == http::error::body_limit ? refusal(413, "The request is too large")
                                                : refusal(400, "This is no request");
    }

    asio::awaitable<HttpReply> answerRequest(http::request<http::string_body>& request) {
        HttpReply reply = answer({.method = request.method_string(),
                                  .target = request.target(),
                                  .body = std::move(request.body()),
                                  .sessionToken = request[pyxa::SESSION_TOKEN_HEADER],
                                  .id = request["Pyxa-Request-ID"],
                                  .address = address});
        if (!co_await committed()) co_return refusal(500, "The server can't save");
        co_return reply;
    }

    // Everything answered since the last commit waits for the next.
    asio::awaitable<bool> committed() {
        if (!batch) {
            batch = std::make_shared<Batch>(context);
            commitOnceComplete();
        }
        std::shared_ptr<Batch> mine = batch;
        mine->size++;
        boost::system::error_code cancelled;
        co_await mine->end.async_wait(asio::redirect_error(asio::use_awaitable, cancelled));
        co_return mine->saved;
    }

    // A commit takes longer than many answers, so it waits as long as more requests are at hand.
    void commitOnceComplete(int size = 0) {
        asio::post(context, [this, size] {
            if (batch->size > size) return commitOnceComplete(batch->size);
            std::shared_ptr<Batch> done = std::move(batch);
            done->saved = commit();
            done->end.cancel();
        });
    }

    struct Batch {
        explicit Batch(asio::io_context& context) : end(context, asio::steady_timer::time_point::max()) {}
        asio::steady_timer end;  // cancelled when all is saved
        int size = 0;
        bool saved = false;
    };

    Answer answer;
    Commit commit;
    Strangers strangers;
    asio::io_context context{1};
    tcp::acceptor acceptor;
    const std::string address;
    asio::ssl::context keyed{asio::ssl::context::tls};
    std::shared_ptr<Batch> batch;
};

Http::Http(std::uint16_t port, const std::string& pass, Answer answer, Commit commit) try
    : _loop(std::make_unique<Loop>(port, pass, std::move(answer), std::move(commit))) {
} catch (const boost::system::system_error& fault) {
    throw std::runtime_error("Can't listen on port " + std::to_string(port) + ": " + fault.code().message());
}
Http::~Http() = default;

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
