#pragma once
#include <stdexcept>

#include "app/api/records/Login.h"
#include "app/api/records/Wager.h"
#include "engine/base/Json.h"
#include "server/http/Http.h"

namespace server {

using namespace pyxa;

// A device as the server sees it, with a game that counts its wagers.
class Device {
public:
    Device(Http::Answer server, const std::string& folder, std::string id = "device")
        : secrets(SharedSecrets::open(folder + "/secrets.json")), _server(std::move(server)), _id(std::move(id)) {
        login();
    }

    void login(bool goesOn = false) {
        LoginRequestData request{.AuthProvider = "device_id", .ProviderUID = _id, .GoesOn = goesOn};
        auto reply = post<LoginResponse>("login", engine::toJson(request));
        if (!reply.Success) throw std::runtime_error(reply.Error);
        token = reply.Data->SessionToken;
        counter = secrets.WAGER_ENCRYPTION_COUNTER;
    }

    void reach(Http::Answer server) { _server = std::move(server); }  // by another way

    // A new session for a game that was not started anew, so that it counts on.
    void resume() {
        const std::int32_t reached = counter;
        login(true);
        counter = reached;
    }

    template <class Reply = BaseResponseData>
    Reply get(const std::string& call) {
        return send<Reply>({.method = "GET", .target = "/api/" + call, .sessionToken = token});
    }
    // The id is the same in every attempt to send one request.
    template <class Reply = BaseResponseData>
    Reply post(const std::string& call, const std::string& body = "", const std::string& id = "") {
        return send<Reply>({.method = "POST", .target = "/api/" + call, .body = body, .sessionToken = token, .id = id});
    }
    template <class Reply = BaseResponseData>
    Reply remove(const std::string& call, const std::string& id = "") {
        return send<Reply>({.method = "DELETE", .target = "/api/" + call, .sessionToken = token, .id = id});
    }

    WagerRequestData game(std::int64_t bet, std::int64_t prize) const {
        WagerRequestData wager;
        wager.GameKey = "Machine001";
        wager.Bet = bet;
        wager.Prize = prize;
        stamp(wager);
        return wager;
    }
    void stamp(WagerRequestData& wager) const { wager.encrypt(std::to_string(counter) + token, secrets.WagerSalt); }
    // Without an id, what was sent before is the same game again.
    WagerResponse play(const WagerRequestData& wager, const std::string& id = "") {
        auto reply = post<WagerResponse>("postWager", engine::toJson(wager), id.empty() ? wager.Checksum : id);
        counter += reply.Success ? 1 : 0;
        return reply;
    }

    std::int64_t owned(std::string_view key) { return sum(get<ResourcesResponse>("getResources").Data->Items, key); }
    std::int64_t credits() { return owned(ResourcesKeys::CREDITS); }

    std::string token;
    std::int32_t counter = 0;
    SharedSecrets secrets;

private:
    template <class Reply>
    Reply send(const HttpRequest& request) {
        HttpReply answer = _server(request);
        Reply reply;
        std::string fault = engine::fromJson(answer.body, reply);
        if (!fault.empty()) throw std::runtime_error("The reply can't be read: " + fault + "\n" + answer.body);
        return reply;
    }

    Http::Answer _server;
    std::string _id;
};

}  // namespace server
