#pragma once
#include <memory>
#include <optional>

#include "engine/base/Enum.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/Wait.h"

struct sockaddr;

namespace pyxa {

using namespace engine;

PYXA_ENUM(HttpMethod, std::int32_t, GET, POST, DELETE);

struct HttpRequest {
    std::string URL;  // http or https, nothing else
    HttpMethod Method = HttpMethod::GET;
    OrderedMap<std::string, std::string> Headers;
    std::optional<std::string> Body;  // of a POST, sent as it is
    std::string ID = {};              // the server does nothing twice that has the same; drawn where it is missing
    int TimeoutSec = 0;               // for the whole exchange; 0: for as long as something still arrives
    std::string Key = {};             // whoever answers there has to know it, too, or hears nothing
    bool IsForeign = false;           // anybody may have made up the address: only the internet is asked, and only once

    // What the network service does after a failure.
    int RetriesCount = 0;
    float RetriesIntervalS = 0;
};

struct HttpResponse {
    std::int64_t Status = 0;  // 0: no answer came
    std::string Text;
    std::string Location;  // where a foreign address leads on to
    std::string Error;     // why none came, or what an error status means
};

// One request on its way to a server. Another thread carries it, and whoever lets go of it breaks it off:
//
//   HttpExchange exchange({.URL = "https://pyxa-slots.example/icon.png"});
//   co_await exchange;
//   if (exchange.response().Error.empty()) …
class HttpExchange : public Waitable {
public:
    explicit HttpExchange(HttpRequest request);
    HttpExchange(const HttpExchange&) = delete;
    ~HttpExchange();

    bool keepWaiting() override { return !isFinished(); }
    bool isFinished() const override;
    HttpResponse& response();  // once it is finished
    float progress() const;    // from 0 to 1, where the server says how much is to come

private:
    std::shared_ptr<struct HttpTransfer> _transfer;
};

bool isThisComputer(const std::string& url);  // its host
bool isInternet(const ::sockaddr& address);   // neither this computer nor one of its own network
bool isConfidential(const std::string& url);  // nobody on the way can read what is sent there

}  // namespace pyxa
