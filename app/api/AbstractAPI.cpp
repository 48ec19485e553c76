/*
 * Turns a server's JSON answer into a filled record or an operation's error, and tells callers
 * afterwards why a call failed.
 */
#include "app/api/AbstractAPI.h"

#include "app/api/records/LogText.h"
#include "core/logging/LogMan.h"
#include "engine/base/Json.h"

namespace pyxa {

// The operation's error comes first, because read sets no result where there is one.
std::string failureOf(const Operation<>& call, const BaseResponseData& reply) {
    if (call.isError()) return call.error();
    if (reply.Success) return "";
    return reply.Error.empty() ? "The server refuses without a reason" : reply.Error;
}

void AbstractAPI::readReply(Operation<>& operation, std::string_view json, Field reply) {
    static ILog& log = LogMan::getClassLogger<AbstractAPI>();
    const std::string error = json == "null" ? "it is null" : readJson(json, reply);
    if (log.isD()) log.d("http response: {0}", {logText(reply)});
    if (!error.empty()) operation.setError("The server's reply can't be read: " + error);
}

// The comma depends on the text so far: "a" and "b" give "a,b", and no values give an empty text.
std::string AbstractAPI::join(const std::vector<std::string>& values) {
    std::string text;
    for (const std::string& value : values) text += (text.empty() ? "" : ",") + value;
    return text;
}

}  // namespace pyxa
