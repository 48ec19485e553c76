#pragma once
#include "app/api/records/Response.h"
#include "core/operations/Operation.h"

namespace pyxa {

// A call of the game's server that answers with a record, or with no more than its outcome:
//
//   auto store = _api->getStore();
//   co_await store;
//   if (std::string failure = failureOf(*store); !failure.empty()) …
//   show(*store->result().Data);
template <class Data>
using Reply = std::shared_ptr<Operation<Response<Data>>>;
using PlainReply = std::shared_ptr<Operation<BaseResponseData>>;

// Why a call didn't succeed: it wasn't answered, or the server has refused it. Empty where it did.
std::string failureOf(const Operation<>& call, const BaseResponseData& reply);
template <std::derived_from<BaseResponseData> T>
std::string failureOf(const Operation<T>& call) {
    return failureOf(call, call.result());
}

inline const std::string& failureOf(const Operation<>& work) {
    return work.error();
}

// Asks until there is an answer, less and less often: for what a feature can't begin without. It ends with the routine
// that awaits it.
//
//   Reply<GlobalBenefitsData> benefits;
//   co_await untilAnswered([&] { return benefits = _api->getBenefits(); });
template <class Ask>
Routine untilAnswered(Ask ask) {
    constexpr double longestPause = 60;  // seconds
    for (double pause = 3;; pause = std::min(2 * pause, longestPause)) {
        const auto answer = ask();
        co_await answer;
        if (failureOf(*answer).empty()) co_return;
        co_await realSeconds(pause);
    }
}

// What one call adds to its line in the table of calls.
struct ServerRequest {
    std::string_view Name;
    std::optional<std::string> Body = {};
    std::string ID = {};  // of what is asked for, where a later request may ask for the same again
    OrderedMap<std::string, std::string> Variables = {};  // that the call's address names
    OrderedMap<std::string, std::string> URLParams = {};  // more of them
    int RetriesCount = 3;
    bool IsSealed = false;  // with a checksum that holds in this session alone
};

// Puts the server's answer, a JSON text, into the operation that a caller waits for: as its result, or as an error
// where it can't be read. Returns the answer's response code.
using ReplyReader = std::int32_t (*)(Operation<>& operation, std::string_view json);

// How the calls of both server interfaces travel. Tests may answer them without a server.
class AbstractAPI {
public:
    virtual ~AbstractAPI() = default;

protected:
    template <std::derived_from<BaseResponseData> T>
    std::shared_ptr<Operation<T>> makeRequest(ServerRequest request) {
        auto operation = std::make_shared<Operation<T>>();
        send(std::move(request), operation, read<T>);
        return operation;
    }

    static std::string join(const std::vector<std::string>& values);  // with commas

private:
    virtual void send(ServerRequest request, std::shared_ptr<Operation<>> operation, ReplyReader read) = 0;

    template <class T>
    static std::int32_t read(Operation<>& operation, std::string_view json) {
        T reply;
        readReply(operation, json, Field::of(reply));
        const std::int32_t code = reply.Code;
        if (!operation.isError()) static_cast<Operation<T>&>(operation).setResultDataTyped(std::move(reply));
        return code;
    }
    static void readReply(Operation<>& operation, std::string_view json, Field reply);
};

}  // namespace pyxa
