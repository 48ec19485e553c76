#pragma once
#include "core/operations/Operation.h"
#include "platform/network/HttpExchange.h"

namespace pyxa {

PYXA_ENUM(NetworkOperationType, std::int32_t, WebRequest = 1, BundleDownload, TextureDownload, ExternalAssetLoading);

// A request that the network service takes care of. It ends with a response or with an error.
class NetworkOperation : public Operation<> {
public:
    const HttpRequest Request;
    const NetworkOperationType NetOpType;

    NetworkOperation(HttpRequest request, NetworkOperationType type) : Request(std::move(request)), NetOpType(type) {}

    const HttpResponse& response() const { return _response; }
    float progress() const { return _attempt ? _attempt->progress() : 0; }   // while it arrives, from 0 to 1
    bool isHttpError() const { return isError() && _response.Status != 0; }  // or the server wasn't reached

private:
    friend class HttpNetworkService;

    HttpResponse _response;
    const HttpExchange* _attempt = nullptr;  // under way
    RoutineHandle _routine;
};

}  // namespace pyxa
