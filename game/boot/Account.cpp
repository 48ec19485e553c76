#include "game/boot/Account.h"

#include "app/session/ContextLayer.h"
#include "app/session/Session.h"
#include "core/signals/FrameworkSignals.h"
#include "game/account/OutsideAccount.h"
#include "game/boot/LoginSubsystem.h"
#include "platform/device/OpenUDID.h"
#include "platform/network/CommSubsystem.h"
#include "platform/network/HttpNetworkService.h"
#include "server/Server.h"
#include "slots/services/SlotServices.h"

namespace Kelvra::Pyxa {

Account::Account(const std::string& folder) : _folder(folder), _device(folder) {
    if (const char* url = std::getenv("PYXA_SERVER")) {
        _url = url;
    } else {
        _casino = std::make_unique<server::Server>(
            server::Server::Settings{.dataFolder = folder + "/casino", .playMoney = true});
        _url = "http://127.0.0.1:" + std::to_string(_casino->port());
    }
    _secrets = SharedSecrets::open(folder + "/casino/secrets.json");
    _notice = {.Message = _casino && !_casino->notice().empty() ? _casino->notice() : _device.notice(),
               .PositiveButtonText = "GO ON"};
}

Account::~Account() = default;

void Account::addTo(ContextLayer& layer) {
    layer.addSignals<NetworkErrorSignal, HttpErrorSignal, ConnectionLostSignal, ConnectionRestoredSignal>();
    layer.add<HttpNetworkService, IHttpNetworkService>(_url);
    layer.add<CommSubsystem, IComm>();
    layer.add<EnvironmentVariableModel>().Variables = {{"HOST", _url}, {"CFG_SRV_HOST", _url}};
    layer.bind(_secrets);
    layer.bind(_device);
    addServerAPI(layer);
    addSession(layer);
    addSlotServices(layer, _folder);
    if (_casino) layer.add<OutsideAccount>(_folder + "/casino");
    layer.add<LoginSubsystem>(OpenUDID::Get(_device), _notice);
}

}  // namespace Kelvra::Pyxa
