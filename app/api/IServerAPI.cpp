/*
 * Reads an answer into its record and returns the error text, which the templated read stores in
 * the operation.
 */
#include "app/api/IServerAPI.h"

#include "app/api/records/LogText.h"
#include "core/logging/LogMan.h"

namespace pyxa {

// Returns why it doesn't bring what was asked for, or nothing.
std::string IServerAPI::read(std::string_view json, Field record, BaseResponseData& reply) {
    static ILog& log = LogMan::getClassLogger<IServerAPI>();
    const std::string fault = json == "null" ? "it is null" : readJson(json, record);
    if (log.isD()) log.d("http response: {0}", {logText(record)});
    if (!fault.empty()) {
        // A half-read record must not pass on stray values.
        record.clear();
        return "The server's reply can't be read: " + fault;
    }
    if (reply.Success) return "";
    // isLost compares both texts, so the reply needs the same one, or this refusal would count as
    // unanswered.
    if (reply.Error.empty()) reply.Error = "The server refuses without a reason";
    return reply.Error;
}

}  // namespace pyxa
