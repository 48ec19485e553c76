#pragma once
#include "core/runtime/Service.h"
#include "platform/network/IComm.h"
#include "platform/network/IHttpNetworkService.h"

namespace pyxa {

class CommSubsystem : public Service, public IComm {
public:
    std::shared_ptr<RESTOperation> makeRESTRequest(const RESTCallSchema& schema, RESTCall call) override;
    Traffic traffic() const override { return _traffic; }
    void direct(Traffic traffic) override { _traffic = traffic; }
    void breakOff() override { stopAllRoutines(); }

private:
    struct Running;

    Routine perform(std::shared_ptr<RESTOperation> operation, RESTCallSchema schema, RESTCall call);
    std::string fill(HttpRequest& request, const RESTCallSchema& schema, const RESTCall& call) const;

    Inject<IHttpNetworkService> _httpLayer{this};
    Inject<EnvironmentVariableModel> _environment{this};

    Traffic _traffic = Traffic::Flows;
};

}  // namespace pyxa
