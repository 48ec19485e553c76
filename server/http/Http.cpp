#include "server/http/Http.h"

#include <boost/asio.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast.hpp>
#include <boost/beast/ssl.hpp>
#include <chrono>
#include <list>
#include <optional>

#include "app/api/records/Pass.h"
#include "app/api/records/ServerCalls.h"
#include "core/utility/SharedKey.h"

namespace server {
namespace {

namespace asio = boost::asio;
namespace http = boost::beast::http;
using asio::ip::tcp;

using Time = std::chrono::steady_clock;

constexpr std::size_t LARGEST_BODY = 256 * 1024;  // four times what a machine may keep
constexpr std::uint32_t LARGEST_HEADER = 16 * 1024;
constexpr std::size_t MOST_UNREAD = 4 * 1024 * 1024;  // of a request that is too large
constexpr std::size_t MOST_CONNECTIONS = 256;
constexpr std::chrono::seconds LONGEST_SILENCE(120);
constexpr std::chrono::seconds LONGEST_READING(10);             // of a reply
constexpr std::chrono::milliseconds LONGEST_WAIT(2);            // for a commit to join
constexpr int STRANGERS_REST = 30;                              // times what they have taken
constexpr std::string_view CONNECTION_CHECK = "/generate_204";  // of games, without their pass; costs nothing

// What this thread has worked, however busy the computer is.
std::chrono::nanoseconds workTime() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

// What may happen so often in the long run, and in a burst after a quiet time.
class Pace {
public:
    Pace(Time::duration interval, Time::duration burst) : _interval(interval), _burst(burst) {}

    Time::time_point next() {
        _next = std::max(_next, Time::now() - _burst);
        return std::exchange(_next, _next + _interval);
    }
    bool isCrowded() const { return _next > Time::now() + _burst; }  // whoever came now would wait too long
    void delay(Time::duration by) { _next += by; }

private:
    const Time::duration _interval;
    const Time::duration _burst;
    Time::time_point _next{};
};

// A page that some web site shows must not speak to the casino through the player's browser. It would name its own site
// as the origin, or as the host if it has that name lead here.
bool isFromGame(const http::request<http::string_body>& request) {
    const std::string_view host = request[http::field::host];
    const std::string_view name = host.substr(0, host.find(':'));
    return (name == "127.0.0.1" || name == "localhost") && request.count(http::field::origin) == 0;
}

// Those of strangers. Who has been silent longest comes first.
using Connections = std::list<boost::beast::tcp_stream*>;

class Place {
public:
    Place(Connections& all, boost::beast::tcp_stream& connection)
        : _all(all), _place(all.insert(all.end(), &connection)) {}
    ~Place() { _all.erase(_place); }
    Place(const Place&) = delete;

    void renew() const { _all.splice(_all.end(), _all, _place); }

private:
    Connections& _all;
    const Connections::iterator _place;
};

HttpReply refusal(int status, std::string_view error) {
    return {status, R"({"Success":false,"Error":")" + std::string(error) + "\"}"};
}

}  // namespace

struct Http::Loop {
    Loop(std::uint16_t port, std::string pass, Answer answer, Commit commit)
        : pass(std::move(pass)),
          answer(std::move(answer)),
          commit(std::move(commit)),
          acceptor(context, {asio::ip::address_v4::loopback(), port}),
          address("127.0.0.1:" + std::to_string(acceptor.local_endpoint().port())) {
        acceptor.set_option(tcp::no_delay(true));  // which all connections take over
        pyxa::requireKey(keyed.native_handle(), this->pass);
    }

    asio::awaitable<void> accept() {
        for (;;) {
            tcp::socket socket(context);
            boost::system::error_code fault;
            co_await acceptor.async_accept(socket, asio::redirect_error(asio::use_awaitable, fault));
            if (!fault) {
                if (connections.size() >= MOST_CONNECTIONS) closeMostSilent();
                asio::co_spawn(context, serve(boost::beast::tcp_stream(std::move(socket))), asio::detached);
            } else {  // too many open files: some will close
                asio::steady_timer pause(context, std::chrono::milliseconds(100));
                co_await pause.async_wait(asio::use_awaitable);
            }
        }
    }

    void closeMostSilent() {
        connections.splice(connections.end(), connections, connections.begin());
        connections.back()->close();
    }

    // The user's own games know the pass, and have this casino prove that it does, too, before they say who they are.
    // Nobody takes their place. All others speak plainly.
    asio::awaitable<void> serve(boost::beast::tcp_stream connection) try {
        std::optional<Place> place(std::in_place, connections, connection);
        boost::beast::flat_buffer buffer;
        buffer.reserve(LARGEST_HEADER);  // so much is read at once
        connection.expires_after(LONGEST_SILENCE);
        if (!co_await boost::beast::async_detect_ssl(connection, buffer, asio::use_awaitable))
            co_return co_await converse(connection, connection, buffer, place);
        boost::beast::ssl_stream<boost::beast::tcp_stream&> proved(connection, keyed);
        buffer.consume(
            co_await proved.async_handshake(asio::ssl::stream_base::server, buffer.data(), asio::use_awaitable));
        place.reset();
        co_await converse(proved, connection, buffer, place);
    } catch (const boost::system::system_error&) {
        // The other end is gone. Whoever asked will ask again.
    }

    // Until the other end closes the connection, falls silent or sends what is no HTTP.
    template <class Stream>
    asio::awaitable<void> converse(Stream& stream, boost::beast::tcp_stream& connection,
                                   boost::beast::flat_buffer& buffer, std::optional<Place>& place) {
        constexpr bool isProved = !std::same_as<Stream, boost::beast::tcp_stream>;
        for (bool open = true; open;) {
            http::request_parser<http::string_body> parser;
            parser.body_limit(LARGEST_BODY);
            parser.header_limit(LARGEST_HEADER);
            connection.expires_after(LONGEST_SILENCE);
            boost::system::error_code fault;
            auto orFault = asio::redirect_error(asio::use_awaitable, fault);
            co_await http::async_read_header(stream, buffer, parser, orFault);
            if (isGone(fault)) co_return;
            const bool isPlayer = isProved || (!fault && parser.get()[pyxa::PASS_HEADER] == pass);
            const bool goesFirst = isPlayer || (!fault && parser.get().target() == CONNECTION_CHECK);
            if (isPlayer) place.reset();
            if (!goesFirst && strangers.isCrowded()) co_return;
            if (place) place->renew();
            if (!goesFirst) co_await turn(fault ? 0 : sizeOf(parser));
            if (!fault && !parser.is_done()) co_await http::async_read(stream, buffer, parser, orFault);
            if (isGone(fault)) co_return;

            const HttpReply reply = fault ? refuse(fault) : co_await answerRequest(parser.get(), goesFirst, isProved);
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
    static std::size_t sizeOf(const http::request_parser<http::string_body>& parser) {  // of what follows the header
        return parser.chunked() ? LARGEST_BODY : parser.content_length().value_or(0);
    }

    static HttpReply refuse(boost::system::error_code fault) {
        return fault == http::error::body_limit ? refusal(413, "The request is too large")
                                                : refusal(400, "This is no request");
    }

    // The user's games go first, from their first call on. All others together get a small part of the time, so that
    // nobody holds up a game by asking much, often or in vain. What they send is read only then, and takes about a
    // nanosecond for each byte.
    asio::awaitable<void> turn(std::size_t size) {
        asio::steady_timer pause(context, strangers.next());
        strangers.delay(std::chrono::nanoseconds(size) * STRANGERS_REST);
        co_await pause.async_wait(asio::use_awaitable);
    }

    asio::awaitable<HttpReply> answerRequest(http::request<http::string_body>& request, bool goesFirst, bool isProved) {
        if (!isFromGame(request)) co_return refusal(403, "This server speaks only with the game");

        if (!goesFirst) co_await nextCommit();
        const auto start = workTime();
        HttpReply reply = answer(read(request, isProved));
        if (!goesFirst) strangers.delay((workTime() - start) * STRANGERS_REST);
        if (!co_await committed()) co_return refusal(500, "The server can't save");
        co_return reply;
    }

    // Saving takes longest, so strangers join the players' next commit rather than cause one of their own.
    asio::awaitable<void> nextCommit() {
        if (batch) co_return;
        if (nextBatch.expiry() <= Time::now()) nextBatch.expires_after(LONGEST_WAIT);
        boost::system::error_code begun;
        co_await nextBatch.async_wait(asio::redirect_error(asio::use_awaitable, begun));
    }

    HttpRequest read(http::request<http::string_body>& request, bool isProved) const {
        return {.method = request.method_string(),
                .target = request.target(),
                .body = std::move(request.body()),
                .sessionToken = request[pyxa::SESSION_TOKEN_HEADER],
                .pass = request[pyxa::PASS_HEADER],
                .id = request["Pyxa-Request-ID"],
                .address = (isProved ? "https://" : "http://") + address};
    }

    // Everything answered since the last commit waits for the next.
    asio::awaitable<bool> committed() {
        if (!batch) {
            batch = std::make_shared<Batch>(context);
            nextBatch.cancel();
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

    const std::string pass;
    Answer answer;
    Commit commit;
    Connections connections;
    Pace strangers{std::chrono::milliseconds(2), std::chrono::milliseconds(250)};
    asio::io_context context{1};
    tcp::acceptor acceptor;
    const std::string address;
    asio::ssl::context keyed{asio::ssl::context::tls};
    std::shared_ptr<Batch> batch;
    asio::steady_timer nextBatch{context};
};

Http::Http(std::uint16_t port, std::string pass, Answer answer, Commit commit) try
    : _loop(std::make_unique<Loop>(port, std::move(pass), std::move(answer), std::move(commit))) {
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
