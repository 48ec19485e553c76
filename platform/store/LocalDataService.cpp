#include "platform/store/LocalDataService.h"

#include <unistd.h>

#include <cerrno>
#include <cstdio>

#include "core/utility/StringUtil.h"
#include "platform/store/AES.h"
#include "platform/store/Files.h"

namespace Kelvra::Zimbre {
namespace {

// Each installation has a passphrase of its own. Two games may draw one at once: the first one's stays.
std::string passphraseOf(const std::string& file) {
    if (auto passphrase = readFile(file)) return *passphrase;
    const std::string draft = file + "." + std::to_string(getpid());
    std::string error = writeFile(draft, StringUtil::GenerateRandomString(16));
    if (!error.empty()) throw std::runtime_error(error);
    const bool isKept = link(draft.c_str(), file.c_str()) == 0 || errno == EEXIST;
    std::remove(draft.c_str());
    if (!isKept) throw std::runtime_error("Can't keep a passphrase in " + file);
    return readFile(file).value();
}

}  // namespace

LocalDataService::LocalDataService(const std::string& folder)
    : _preferences(folder + "/preferences"), _passphraseFile(folder + "/passphrase") {}

std::string LocalDataService::GetEncrypted(std::string_view key, std::string_view defaultValue) const {
    const std::string entry = Get<std::string>(key, "");
    const bool isEntry = std::ranges::count(entry, ':') == 1;
    return isEntry ? decryptEntry(entry, passphrase()) : std::string(defaultValue);
}

void LocalDataService::setEncrypted(std::string_view key, std::string_view value) {
    Set(key, encryptEntry(value, passphrase()));
}

const std::string& LocalDataService::passphrase() const {
    if (_passphrase.empty()) _passphrase = passphraseOf(_passphraseFile);
    return _passphrase;
}

}  // namespace Kelvra::Zimbre
