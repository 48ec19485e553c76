#pragma once
#include <functional>

#include "app/api/IServerAPI.h"

namespace pyxa {

// Answers the game's calls as a test says, without a network.
struct TestServer : IServerAPI {
    // Gets a call's name and gives the JSON reply; an empty one stands for a lost connection.
    std::function<std::string(const ServerRequest& request)> answer = [](const ServerRequest&) { return accept(); };
    std::vector<ServerRequest> requests;
    bool isHeld = false;  // then replies wait until released

    static std::string accept(const std::string& data = "") {
        return R"({"Success":true)" + (data.empty() ? "" : ",\"Data\":" + data) + "}";
    }
    static std::string refuse(int code = 0) {
        return R"({"Success":false,"Error":"no","Code":)" + std::to_string(code) + "}";
    }

    int count(std::string_view name) const {
        return static_cast<int>(
            std::ranges::count(requests, name, [](const ServerRequest& request) { return request.Call.Name; }));
    }
    void release() {
        for (const auto& reply : std::exchange(_held, {})) reply();
    }

private:
    void send(ServerRequest request, std::shared_ptr<Operation<>> operation, ReplyReader read) override {
        requests.push_back(request);
        const auto reply = [this, request = std::move(request), operation, read] {
            const std::string json = answer(request);
            json.empty() ? operation->setError("no connection") : void(read(*operation, json));
            operation->finalize();
        };
        _held.emplace_back(reply);
        if (!isHeld) release();
    }

    std::vector<std::function<void()>> _held;
};

}  // namespace pyxa
