/*
 * Turns a schema and the details of one call into an HTTP request, sends it through the network
 * service and reports the outcome in a RESTOperation. makeRESTRequest() returns that operation
 * while perform() runs as a routine: it waits or refuses as the traffic setting says, has fill()
 * resolve the variables, and then waits for the answer. A Running object in the routine completes
 * the operation on every way out, even when the routine is stopped halfway.
 */
#include "platform/network/CommSubsystem.h"

#include "core/logging/LogMan.h"
#include "core/utility/StringUtil.h"

namespace pyxa {

// status() is 0 for a failed call, so a 404 can be read only here. A failure without an answer
// gives nothing.
std::optional<std::int64_t> RESTOperation::httpErrorStatus() const {
    return isError() && _response.Status != 0 ? std::optional(_response.Status) : std::nullopt;
}

std::optional<std::string> RESTOperation::tryGetRequestHeader(std::string_view name) const {
    const std::string* value = _requestHeaders.find(name);
    return value ? std::optional(*value) : std::nullopt;
}

// A call under way. However its routine ends, it leaves nothing behind, and whoever waits for it goes on.
struct CommSubsystem::Running {
    CommSubsystem& comm;
    RESTOperation& operation;
    std::shared_ptr<NetworkOperation> request;

    ~Running() {
        if (request) comm._httpLayer->breakRequest(*request);
        // Neither error nor status means that the routine was stopped before an answer came. The
        // error has to be set before finalize(), which lets those who wait go on.
        if (!operation.isError() && operation._response.Status == 0) operation.setError("The call was stopped");
        operation.finalize();
    }
};

std::shared_ptr<RESTOperation> CommSubsystem::makeRESTRequest(const RESTCallSchema& schema, RESTCall call) {
    auto operation = std::make_shared<RESTOperation>();
    start(perform(operation, schema, std::move(call)));
    return operation;
}

Routine CommSubsystem::perform(std::shared_ptr<RESTOperation> operation, RESTCallSchema schema, RESTCall call) {
    static ILog& log = LogMan::getClassLogger<CommSubsystem>();
    // Made before the first wait, so that a call stopped while traffic waits is completed, too.
    Running running{*this, *operation, nullptr};
    while (_traffic == Traffic::Waits) co_await nextFrame();
    if (_traffic == Traffic::IsRefused) {
        operation->setError("CommSubsystem on pause!");
        log.e("Can not execute request because the CommSubsystem on pause!");
        co_return;
    }

    HttpRequest request{.Method = schema.Method,
                        .Body = std::move(call.RequestData),
                        .ID = std::move(call.RequestID),
                        .RetriesCount = call.RetriesCount,
                        .RetriesIntervalS = call.RetryInterval};
    operation->setError(fill(request, schema, call));
    if (operation->isError()) {
        log.e("{0}", {operation->error()});
        co_return;
    }
    // Copied first, for the request is moved away in the next line.
    operation->_requestHeaders = request.Headers;
    running.request = _httpLayer->sendRequest(std::move(request));
    co_await running.request;

    // Kept for a failed request as well, since httpErrorStatus() takes its status from here.
    operation->_response = running.request->response();
    if (!running.request->isError()) co_return;
    operation->setError(
        format("Http operation error: {0}. Code: {1}", {running.request->error(), operation->_response.Status}));
    log.e("{0}: {1}", {schema.Name, operation->error()});
}

// Resolves all that the schema leaves open. Returns an error text, or nothing.
std::string CommSubsystem::fill(HttpRequest& request, const RESTCallSchema& schema, const RESTCall& call) const {
    // The URL and the headers need different values: what a call brings along is escaped for the
    // URL and stays plain in a header. The environment's own values enter both unchanged, as HOST
    // may hold a scheme and slashes.
    auto variables = _environment->Variables, urlVariables = variables;
    for (const auto& [name, value] : call.CustomEnvVars) {
        if (_environment->Variables.contains(name)) continue;
        variables[name] = value;
        urlVariables[name] = StringUtil::escapeURL(value);
    }
    const auto url = StringUtil::replaceVariables(schema.Endpoint, urlVariables);
    if (url.IsError) {
        return "Unable to parse Schema:'" + schema.Name + "' URL:'" + schema.Endpoint + "'. Message:'" +
               url.ErrorMessage + "'";
    }
    for (const HttpHeader& header : schema.Headers) {
        const auto name = StringUtil::replaceVariables(header.Name, variables);
        if (name.IsError) return "Unable to obtain header name " + name.ErrorMessage;
        const auto value = StringUtil::replaceVariables(header.Value, variables);
        if (value.IsError) return "Unable to obtain header value " + value.ErrorMessage;
        request.Headers[name.Value] = value.Value;
    }
    request.URL = StringUtil::appendURLParamsToURL(url.Value, call.URLParams);
    // Checked last, on the finished URL, because scheme and host may come from a variable.
    if (!isConfidential(request.URL)) return schema.Name + " would be sent in the clear. Its host needs https";
    return "";
}

}  // namespace pyxa
