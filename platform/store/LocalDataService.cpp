/*
 * Keeps encrypted texts among the ordinary preferences, under a passphrase that lies in a file
 * beside them. That file is read, or made where it is missing, when the first text is encrypted or
 * decrypted; after that the passphrase stays in memory.
 */
#include "platform/store/LocalDataService.h"

#include "core/utility/Files.h"
#include "core/utility/StringUtil.h"
#include "platform/store/AES.h"

namespace pyxa {
namespace {

// Each installation has a passphrase of its own.
std::string passphraseOf(const std::string& file) {
    if (auto passphrase = readFile(file)) return *passphrase;
    const std::string error = createFile(file, StringUtil::generateRandomString(16));
    if (!error.empty()) throw std::runtime_error(error);
    // Read back, so that what the file holds is what counts.
    return readFile(file).value();
}

}  // namespace

LocalDataService::LocalDataService(const std::string& folder)
    : _preferences(folder + "/preferences"), _passphraseFile(folder + "/passphrase") {}

std::string LocalDataService::getEncrypted(std::string_view key, std::string_view defaultValue) const {
    const std::string entry = get<std::string>(key, "");
    // Anything without exactly one colon, a missing key included, gives the default.
    const bool isEntry = std::ranges::count(entry, ':') == 1;
    return isEntry ? decryptEntry(entry, passphrase()) : std::string(defaultValue);
}

void LocalDataService::setEncrypted(std::string_view key, std::string_view value) {
    set(key, encryptEntry(value, passphrase()));
}

const std::string& LocalDataService::passphrase() const {
    if (_passphrase.empty()) _passphrase = passphraseOf(_passphraseFile);
    return _passphrase;
}

}  // namespace pyxa
