#include "game/boot/Account.h"

#include <filesystem>

#include "app/session/ContextLayer.h"
#include "app/session/Session.h"
#include "core/signals/FrameworkSignals.h"
#include "game/account/OutsideAccount.h"
#include "game/boot/LoginSubsystem.h"
#include "platform/assets/AssetManager.h"
#include "platform/device/OpenUDID.h"
#include "platform/network/CommSubsystem.h"
#include "platform/network/HttpNetworkService.h"
#include "server/Announcement.h"
#include "server/Server.h"
#include "slots/services/SlotServices.h"

namespace pyxa {
namespace {

std::string unknownCasino(const std::string& url) {
    return "No casino of yours is open at " + url + ". Start pyxa-server there, or leave PYXA_SERVER out";
}

}  // namespace

Account::Account(const std::string& folder, bool isForTesters)
    : _folder(folder), _isForTesters(isForTesters), _device(folder) {
    open();
}

// Where the casino can't use its files, the player learns why, and it tries again with each new start of the game.
void Account::open() try {
    std::string url, books = _folder + "/casino";
    if (const char* running = std::getenv("PYXA_SERVER"); running && *running) {
        url = std::string(std::string_view(running).find("://") == std::string_view::npos ? "http://" : "") + running;
        url.resize(url.find_last_not_of("/ ") + 1);
        if (const std::string announced = server::announcedFolder(url); !announced.empty()) books = announced;
        if (!std::filesystem::exists(books + "/secrets.json")) throw std::runtime_error(unknownCasino(url));
    } else {
        _casino = std::make_unique<server::Server>(
            server::Server::Settings{.dataFolder = books, .testing = _isForTesters, .playMoney = true});
        url = "http://127.0.0.1:" + std::to_string(_casino->port());
    }
    _secrets = SharedSecrets::open(books + "/secrets.json");
    _notice = {.Message = _casino && !_casino->notice().empty() ? _casino->notice() : _device.notice(),
               .PositiveButtonText = "GO ON"};
    _url = url;
} catch (const std::exception& fault) {
    _casino.reset();
    _notice = {.Message = std::string("Your account can't be opened. ") + fault.what() + ".",
               .PositiveButtonText = "TRY AGAIN",
               .IgnoreOutsideClick = true};
}

Account::~Account() = default;

void Account::addTo(ContextLayer& layer) {
    if (_url.empty()) open();
    layer.addSignals<NetworkErrorSignal, HttpErrorSignal, ConnectionLostSignal, ConnectionRestoredSignal,
                     BundleErrorSignal>();
    layer.add<HttpNetworkService, IHttpNetworkService>(_url);
    layer.add<CommSubsystem, IComm>();
    layer.add<AssetContextConfigInjection>();
    layer.add<AssetManager>(_folder + "/bundles");
    layer.add<EnvironmentVariableModel>().Variables = {{"HOST", _url}, {"CFG_SRV_HOST", _url}};
    layer.bind(_secrets);
    layer.bind(_device);
    addServerAPI(layer);
    addSession(layer);
    addSlotServices(layer, _folder);
    if (_casino) layer.add<OutsideAccount>(_folder + "/casino");
    layer.add<LoginSubsystem>(OpenUDID::get(_device), _notice, !_url.empty());
}

}  // namespace pyxa
