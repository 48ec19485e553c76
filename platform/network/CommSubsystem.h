#pragma once
#include "core/runtime/Service.h"
#include "platform/network/HttpNetworkService.h"

namespace pyxa {

struct HttpHeader {
    std::string Name;
    std::string Value;
};

// How one kind of call is made. {NAME} stands for a variable wherever it occurs.
struct RESTCallSchema {
    std::string Name;
    std::string Endpoint;  // "{HOST}/api/getStore"
    HttpMethod Method = HttpMethod::GET;
    std::vector<HttpHeader> Headers;  // {"Pyxa-Session-Token", "{STOKEN}"}
};

// The variables that hold for all calls: HOST, PID, STOKEN and so on.
struct EnvironmentVariableModel {
    OrderedMap<std::string, std::string> Variables;
};

// What a single call adds to its schema.
struct RESTCall {
    std::optional<std::string> RequestData;
    std::string RequestID = {};                          // see HttpRequest
    OrderedMap<std::string, std::string> CustomEnvVars;  // the environment's win over those of the same name
    OrderedMap<std::string, std::string> URLParams;
    int RetriesCount = 0;
    float RetryInterval = 0;  // seconds
};

class RESTOperation : public Operation<> {
public:
    const std::string& response() const { return _response.Text; }
    std::int64_t status() const { return isError() ? 0 : _response.Status; }
    std::optional<std::int64_t> httpErrorStatus() const;  // where the server has answered with an error

    // A header as this call has sent it.
    std::optional<std::string> tryGetRequestHeader(std::string_view name) const;

private:
    friend class CommSubsystem;

    HttpResponse _response;
    OrderedMap<std::string, std::string> _requestHeaders;
};

// Makes the calls to the game's server.
class CommSubsystem : public Service {
public:
    enum class Traffic { Flows, Waits, IsRefused };

    std::shared_ptr<RESTOperation> makeRESTRequest(const RESTCallSchema& schema, RESTCall call);

    // Testers try how the game lives with a casino that is slow, refuses everything or breaks off.
    Traffic traffic() const { return _traffic; }
    void direct(Traffic traffic) { _traffic = traffic; }
    void breakOff() { stopAllRoutines(); }

private:
    struct Running;

    Routine perform(std::shared_ptr<RESTOperation> operation, RESTCallSchema schema, RESTCall call);
    std::string fill(HttpRequest& request, const RESTCallSchema& schema, const RESTCall& call) const;

    Inject<HttpNetworkService> _httpLayer{this};
    Inject<EnvironmentVariableModel> _environment{this};

    Traffic _traffic = Traffic::Flows;
};

}  // namespace pyxa
