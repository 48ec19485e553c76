/*
 * Carries out HTTP requests with libcurl on one thread of its own, so that the caller needn't wait
 * for the network. An HttpExchange and that thread share an HttpTransfer: the constructor queues
 * it with the Carrier, whose loop prepares a curl handle, drives the transfers together and writes
 * the response. Setting isDone hands the response over to the caller; setting isBroken, in the
 * destructor, asks the thread to drop the transfer. Both sides own the transfer jointly, so either
 * may let go first.
 */
#include "platform/network/HttpExchange.h"

#include <arpa/inet.h>
#include <curl/curl.h>
#include <openssl/ssl.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <mutex>
#include <stdexcept>
#include <thread>
#include <vector>

#include "core/utility/SharedKey.h"
#include "engine/base/Errand.h"

namespace pyxa {

// Until isDone is set, the response belongs to the carrying thread, and the caller may read only
// the atomic members. The request has to stay unchanged meanwhile, because curl is given a pointer
// to its body.
struct HttpTransfer {
    HttpRequest request;
    HttpResponse response;
    std::atomic<float> progress = 0;
    std::atomic<bool> isDone = false;
    std::atomic<bool> isBroken = false;  // nobody waits for it any more
    std::optional<engine::Errand> errand;

    // For the thread that carries it.
    std::unique_ptr<CURL, void (*)(CURL*)> handle{nullptr, curl_easy_cleanup};
    std::unique_ptr<curl_slist, void (*)(curl_slist*)> headers{nullptr, curl_slist_free_all};
    char fault[CURL_ERROR_SIZE] = "";
};

namespace {

using TransferPtr = std::shared_ptr<HttpTransfer>;

constexpr std::size_t LARGEST_ANSWER = 256 << 20;

std::size_t receive(const char* bytes, std::size_t, std::size_t count, void* transferred) {
    auto& transfer = *static_cast<HttpTransfer*>(transferred);
    std::string& text = transfer.response.Text;
    // Taking fewer bytes than were offered makes curl give up the transfer. An answer of exactly
    // the limit, 268435456 bytes, still passes.
    if (text.size() + count > LARGEST_ANSWER) return 0;
    text.append(bytes, count);
    curl_off_t length = 0;
    curl_easy_getinfo(transfer.handle.get(), CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    // Without a stated length curl reports -1, and the progress stays 0. With 50 of 200 bytes it
    // is 0.25.
    if (length > 0) transfer.progress = static_cast<float>(text.size()) / static_cast<float>(length);
    return count;
}

std::string part(const std::string& url, CURLUPart which) {
    const std::unique_ptr<CURLU, void (*)(CURLU*)> parts(curl_url(), curl_url_cleanup);
    char* text = nullptr;
    if (curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), 0) != CURLUE_OK) return "";
    if (curl_url_get(parts.get(), which, &text, 0) != CURLUE_OK) return "";
    std::string result = text;
    curl_free(text);
    return result;
}

// The name of a foreign host may stand for any address, so it is looked at when it is known.
curl_socket_t openToInternet(void*, curlsocktype, curl_sockaddr* to) {
    // curl calls this when a name is resolved and it is about to connect, so the address judged is
    // the one that is used. A bad socket makes that attempt fail.
    return isInternet(to->addr) ? socket(to->family, to->socktype | SOCK_CLOEXEC, to->protocol) : CURL_SOCKET_BAD;
}

void addHeader(HttpTransfer& transfer, const std::string& line) {
    // The list is released first because appending goes on using it; reset() would otherwise free
    // it.
    transfer.headers.reset(curl_slist_append(transfer.headers.release(), line.c_str()));
}

CURLcode useKey(CURL*, void* connections, void* transfer) try {
    requireKey(static_cast<SSL_CTX*>(connections), static_cast<HttpTransfer*>(transfer)->request.Key);
    return CURLE_OK;
} catch (const std::exception&) {
    // No exception may pass through curl, which is C. The error code ends the connection instead.
    return CURLE_SSL_CIPHER;
}

// In place of a certificate, whose names would lead nowhere on this computer.
void askForKey(HttpTransfer& transfer) {
    CURL* handle = transfer.handle.get();
    curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "https");
    if (curl_easy_setopt(handle, CURLOPT_SSL_CTX_FUNCTION, useKey) != CURLE_OK) return;  // and nobody is believed
    curl_easy_setopt(handle, CURLOPT_SSL_CTX_DATA, &transfer);
    curl_easy_setopt(handle, CURLOPT_SSL_VERIFYPEER, 0L);
    curl_easy_setopt(handle, CURLOPT_SSL_VERIFYHOST, 0L);
    curl_easy_setopt(handle, CURLOPT_SSL_SESSIONID_CACHE, 0L);
    curl_easy_setopt(handle, CURLOPT_CAINFO, nullptr);
    curl_easy_setopt(handle, CURLOPT_CAPATH, nullptr);
}

void prepare(HttpTransfer& transfer) {
    const HttpRequest& request = transfer.request;
    transfer.handle.reset(curl_easy_init());
    CURL* handle = transfer.handle.get();
    curl_easy_setopt(handle, CURLOPT_URL, request.URL.c_str());
    curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, receive);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, &transfer);
    curl_easy_setopt(handle, CURLOPT_PRIVATE, &transfer);
    curl_easy_setopt(handle, CURLOPT_ERRORBUFFER, transfer.fault);
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);  // a slow look-up of a name doesn't hold up the others
    // An empty name turns off proxies, even those set in the environment. Through a proxy,
    // openToInternet would be shown the proxy's address instead of the host's.
    if (request.IsForeign || isThisComputer(request.URL)) curl_easy_setopt(handle, CURLOPT_PROXY, "");
    if (request.IsForeign) curl_easy_setopt(handle, CURLOPT_OPENSOCKETFUNCTION, openToInternet);
    if (!request.Key.empty()) askForKey(transfer);

    curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT, 10L);
    curl_easy_setopt(handle, CURLOPT_TIMEOUT, static_cast<long>(std::max(0, request.TimeoutSec)));
    // Less than one byte a second for 30 seconds counts as a standstill and ends the transfer.
    curl_easy_setopt(handle, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(handle, CURLOPT_LOW_SPEED_TIME, 30L);

    if (request.Method == HttpMethod::POST) {
        const std::string& body = *request.Body;
        curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body.size()));
        // curl doesn't copy the body. It stays valid because it belongs to the transfer, which
        // outlives the handle's use.
        curl_easy_setopt(handle, CURLOPT_POSTFIELDS, body.data());
        // A header without a value removes the form type that curl would add by itself. One from
        // the request is still added below.
        addHeader(transfer, "Content-Type:");  // it is no form
    } else if (request.Method == HttpMethod::DELETE) {
        curl_easy_setopt(handle, CURLOPT_CUSTOMREQUEST, "DELETE");
    } else if (request.Headers.empty() && !request.IsForeign) {
        // What a header says, such as who plays, is meant for one host alone.
        curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 5L);
    }
    for (const auto& [name, value] : request.Headers) addHeader(transfer, name + ": " + value);
    curl_easy_setopt(handle, CURLOPT_HTTPHEADER, transfer.headers.get());
}

void finish(HttpTransfer& transfer, CURLcode result) {
    HttpResponse& response = transfer.response;
    long status = 0;
    curl_easy_getinfo(transfer.handle.get(), CURLINFO_RESPONSE_CODE, &status);
    if (result != CURLE_OK) {
        response.Error = *transfer.fault ? transfer.fault : curl_easy_strerror(result);
        // What arrived before the failure is dropped, and Status stays 0 even if the server had
        // begun to answer.
        response.Text.clear();
    } else {
        response.Status = status;
        char* location = nullptr;
        curl_easy_getinfo(transfer.handle.get(), CURLINFO_REDIRECT_URL, &location);
        if (location) response.Location = location;
        if (status >= 400) response.Error = "The server answered with status " + std::to_string(status);
    }
}

// The thread that carries all exchanges of the program.
class Carrier {
public:
    Carrier() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        _multi = curl_multi_init();
        _thread = std::thread([this] { run(); });
    }
    ~Carrier() {
        // The thread uses _multi to its end, so it has to be joined before the clean-up.
        _isOver = true;
        wake();
        _thread.join();
        curl_multi_cleanup(_multi);
    }

    void add(TransferPtr transfer) {
        // Done before the thread can see the transfer, since release() ends the errand there.
        transfer->errand.emplace();
        {
            std::lock_guard lock(_mutex);
            _incoming.push_back(std::move(transfer));
        }
        wake();
    }
    // curl allows this call on _multi from other threads. If it comes before the poll, the next
    // poll returns at once, so no wake-up is lost.
    void wake() { curl_multi_wakeup(_multi); }

private:
    void run() {
        while (!_isOver) {
            begin();
            // Follows begin(), so that an exchange given up while still queued is dropped before
            // anything is sent for it.
            std::erase_if(_transfers, [this](const TransferPtr& transfer) {
                const bool isBroken = transfer->isBroken;
                if (isBroken) release(*transfer);
                return isBroken;
            });
            int running = 0, left = 0;
            curl_multi_perform(_multi, &running);
            while (const CURLMsg* message = curl_multi_info_read(_multi, &left)) end(*message);
            curl_multi_poll(_multi, nullptr, 0, 1000, nullptr);
        }
        for (const TransferPtr& transfer : _transfers) release(*transfer);
    }

    void begin() {
        std::vector<TransferPtr> incoming;
        {
            std::lock_guard lock(_mutex);
            // The swap keeps the lock short: preparing goes on without it, and add() needn't wait.
            incoming.swap(_incoming);
        }
        for (TransferPtr& transfer : incoming) {
            prepare(*transfer);
            curl_multi_add_handle(_multi, transfer->handle.get());
            _transfers.push_back(std::move(transfer));
        }
    }

    void end(const CURLMsg& message) {
        HttpTransfer* ended = nullptr;
        curl_easy_getinfo(message.easy_handle, CURLINFO_PRIVATE, &ended);
        finish(*ended, message.data.result);
        // The response isn't touched after this, as the caller may now read and change it. The
        // transfer leaves the list last, because that may destroy it.
        ended->isDone = true;
        release(*ended);
        std::erase_if(_transfers, [&](const TransferPtr& transfer) { return transfer.get() == ended; });
    }

    void release(HttpTransfer& transfer) {
        curl_multi_remove_handle(_multi, transfer.handle.get());
        transfer.handle.reset();
        transfer.errand.reset();
    }

    CURLM* _multi;
    std::mutex _mutex;
    std::vector<TransferPtr> _incoming, _transfers;
    std::atomic<bool> _isOver = false;
    std::thread _thread;
};

Carrier& carrier() {
    static Carrier carrier;
    return carrier;
}

}  // namespace

HttpExchange::HttpExchange(HttpRequest request) : _transfer(std::make_shared<HttpTransfer>()) {
    // prepare() reads the body of a POST without asking whether there is one.
    if (request.Method == HttpMethod::POST && !request.Body) request.Body = " ";
    _transfer->request = std::move(request);
    for (const auto& [name, value] : _transfer->request.Headers) {
        // It would become a header, or a request, of its own.
        if ((name + value).find_first_of("\r\n") == std::string::npos) continue;
        _transfer->response.Error = "The header " + name + " holds a line break";
        _transfer->isDone = true;
        return;
    }
    carrier().add(_transfer);
}

HttpExchange::~HttpExchange() {
    if (_transfer->isDone) return;
    _transfer->isBroken = true;
    carrier().wake();
}

bool HttpExchange::isFinished() const {
    return _transfer->isDone;
}

float HttpExchange::progress() const {
    return _transfer->progress;
}

HttpResponse& HttpExchange::response() {
    return _transfer->response;
}

bool isThisComputer(const std::string& url) {
    const std::string host = part(url, CURLUPART_HOST);
    // curl keeps the brackets of an IPv6 host. An unreadable address has an empty host and so is
    // not this computer.
    return host == "127.0.0.1" || host == "localhost" || host == "[::1]";
}

bool isInternet(const sockaddr& address) {
    if (address.sa_family == AF_INET) {
        const std::uint32_t host = ntohl(reinterpret_cast<const sockaddr_in&>(address).sin_addr.s_addr);
        constexpr std::pair<std::uint32_t, int> others[] = {// and how many of their bits count
                                                            {0x00000000, 8},  {0x0a000000, 8},  {0x64400000, 10},
                                                            {0x7f000000, 8},  {0xa9fe0000, 16}, {0xac100000, 12},
                                                            {0xc0a80000, 16}, {0xe0000000, 3}};
        return std::ranges::none_of(others,
                                    [&](const auto& each) { return (host ^ each.first) >> (32 - each.second) == 0; });
    }
    constexpr std::uint8_t everywhere = 0x20;  // in three bits, with which the internet's addresses begin
    // The mask keeps the top three bits, so first bytes from 0x20 to 0x3f pass. Families other
    // than IPv4 and IPv6 are refused.
    return address.sa_family == AF_INET6 &&
           (reinterpret_cast<const sockaddr_in6&>(address).sin6_addr.s6_addr[0] & 0xe0) == everywhere;
}

bool isConfidential(const std::string& url) {
    return part(url, CURLUPART_SCHEME) == "https" || isThisComputer(url);
}

}  // namespace pyxa
