#include "game/boot/Account.h"

#include <filesystem>

#include "app/api/records/Pass.h"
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

// "127.0.0.1:4711", whatever else a web address has before it and behind it.
std::string_view hostIn(std::string_view address) {
    const std::size_t scheme = address.find("://");
    if (scheme != std::string_view::npos) address.remove_prefix(scheme + 3);
    return address.substr(0, address.find_last_not_of("/ ") + 1);
}

// The books of another casino have other secrets, so there is no game without the right ones.
std::string booksOf(const std::string& url) {
    const std::string books = isThisComputer(url) ? server::announcedFolder(url) : "";
    if (!books.empty() && std::filesystem::exists(books + "/secrets.json")) return books;
    throw std::runtime_error("No casino of yours is open at " + std::string(hostIn(url)) +
                             ". Start pyxa-server there, or leave PYXA_SERVER out");
}

constexpr std::uintmax_t leastRoom = 1 << 20;  // bytes, without which neither the casino nor the game remembers a thing

}  // namespace

Account::Account(const std::string& folder, bool isForTesters)
    : _folder(folder), _isForTesters(isForTesters), _device(folder) {
    open();
}

// Where the casino can't use its files, the player learns why, and it tries again with each new start of the game.
void Account::open() try {
    std::error_code unknown;
    if (std::filesystem::space(_folder, unknown).available < leastRoom) {
        throw std::runtime_error("The disk is full: please make some room on it");
    }
    std::string url, books = _folder + "/casino";
    if (const char* running = std::getenv("PYXA_SERVER"); running && *running) {
        url = "https://" + std::string(hostIn(running));
        books = booksOf(url);
    } else {
        _casino = std::make_unique<server::Server>(server::Server::Settings{
            .dataFolder = books, .testing = _isForTesters, .playMoney = true, .accounts = true});
        url = "https://127.0.0.1:" + std::to_string(_casino->port());
    }
    // Without the key that it holds, the player would be let into another account, and lose what they win there.
    if (!_device.isLasting()) _device = LocalDataService(_folder);
    if (!_device.isLasting()) throw std::runtime_error("The file " + _folder + "/preferences can't be opened");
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
    layer.addSignals<NetworkErrorSignal, ConnectionLostSignal, ConnectionRestoredSignal, BundleErrorSignal>();
    layer.add<HttpNetworkService>(_url, passOf(_secrets));
    layer.add<CommSubsystem>();
    layer.add<AssetContextConfigInjection>();
    layer.add<AssetManager>(_folder + "/bundles");
    layer.add<EnvironmentVariableModel>().Variables = {{"HOST", _url}, {"CFG_SRV_HOST", _url}};
    layer.bind(_secrets);
    layer.bind(_device);
    addServerAPI(layer);
    addSession(layer, _settings);
    addSlotServices(layer, _folder);
    if (_casino) layer.add<OutsideAccount>(_folder + "/casino");
    layer.add<LoginSubsystem>(OpenUDID::get(_device), _notice, !_url.empty());
}

}  // namespace pyxa
