#pragma once
#include "app/api/records/EncryptedRequest.h"
#include "app/api/records/ServerCall.h"
#include "core/operations/Operation.h"
#include "engine/base/Json.h"

namespace pyxa {

// The server's answer to one call. Where the server refuses, its reason is the error, and the reply tells the code.
template <class Data>
using Reply = std::shared_ptr<Operation<Response<Data>>>;

// Whether no answer has come, so that the server may have done what it was asked for, or not. A refusal is an answer.
template <std::derived_from<BaseResponseData> T>
bool isLost(const Operation<T>& call) {
    return call.isError() && call.error() != call.result().Error;
}

// Asks until there is an answer, less and less often: for what a feature can't begin without. It ends with the routine
// that awaits it.
//
//   Reply<GlobalBenefitsData> benefits;
//   co_await untilAnswered([&] { return benefits = _api->ask(calls::getBenefits); });
template <class Ask>
Routine untilAnswered(Ask ask) {
    constexpr double longestPause = 60;  // seconds
    for (double pause = 3;; pause = std::min(2 * pause, longestPause)) {
        const auto answer = ask();
        co_await answer;
        if (!answer->isError()) co_return;
        co_await realSeconds(pause);
    }
}

// One call with all that it carries.
struct ServerRequest {
    AnyCall Call;
    std::optional<std::string> Body = {};
    OrderedMap<std::string, std::string> Variables = {};
    std::string ID = {};    // of what is asked for, where a later request may ask for the same again
    bool IsSealed = false;  // with a checksum that holds in this session alone
};

// Puts the server's answer, a JSON text, into the operation that a caller waits for. Returns its response code.
using ReplyReader = std::int32_t (*)(Operation<>& operation, std::string_view json);

// The game's way to its server. Tests may answer without one.
//
//   const auto store = _api->ask(calls::getStore);
//   co_await store;
//   if (store->isError()) co_return Failure{store->error()};
//   show(*store->result().Data);
class IServerAPI {
public:
    virtual ~IServerAPI() = default;

    // Besides its body, if it has one, a call gets the variables that its address shall carry.
    template <class Reply, std::convertible_to<std::string>... Variables>
    std::shared_ptr<Operation<Reply>> ask(const ServerCall<Reply>& call, const Variables&... variables) {
        return send(call, std::nullopt, {variables...});
    }
    template <class Reply, class Body, std::convertible_to<std::string>... Variables>
    std::shared_ptr<Operation<Reply>> ask(const ServerCall<Reply, Body>& call, const std::type_identity_t<Body>& body,
                                          const Variables&... variables) {
        return send(call, toJson(body), {variables...});
    }
    // What was asked for under the same id before is not done again: the answer is the same.
    template <class Reply>
    std::shared_ptr<Operation<Reply>> askOnce(std::string id, const ServerCall<Reply>& call) {
        return send(call, std::nullopt, {}, std::move(id));
    }
    template <class Reply, class Body>
    std::shared_ptr<Operation<Reply>> askOnce(std::string id, const ServerCall<Reply, Body>& call, const Body& body) {
        return send(call, toJson(body), {}, std::move(id));
    }

private:
    virtual void send(ServerRequest request, std::shared_ptr<Operation<>> operation, ReplyReader read) = 0;

    template <class Reply, class Body>
    std::shared_ptr<Operation<Reply>> send(const ServerCall<Reply, Body>& call, std::optional<std::string> body,
                                           std::initializer_list<std::string> variables, std::string id = "") {
        ServerRequest request{call, std::move(body), {}, std::move(id), std::derived_from<Body, EncryptedRequestData>};
        for (std::size_t i = 0; const std::string& value : variables)
            request.Variables[std::string(call.Variables.at(i++))] = value;
        auto operation = std::make_shared<Operation<Reply>>();
        send(std::move(request), operation, read<Reply>);
        return operation;
    }

    template <class Reply>
    static std::int32_t read(Operation<>& operation, std::string_view json) {
        Reply reply;
        operation.setError(read(json, Field::of(reply), reply));
        static_cast<Operation<Reply>&>(operation).setResultDataTyped(reply);
        return reply.Code;
    }
    static std::string read(std::string_view json, Field record, BaseResponseData& reply);
};

}  // namespace pyxa
