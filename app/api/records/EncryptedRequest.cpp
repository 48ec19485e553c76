#include "app/api/records/EncryptedRequest.h"

#include <filesystem>
#include <optional>
#include <stdexcept>

#include "core/utility/Crypto.h"
#include "core/utility/Files.h"
#include "core/utility/StringUtil.h"
#include "engine/base/Json.h"

namespace pyxa {
namespace {

std::int32_t drawCounter() {
    std::uint32_t number = 0;
    drawRandom(&number, sizeof(number));
    return static_cast<std::int32_t>(number % 1'000'000'000);
}

std::optional<SharedSecrets> read(const std::string& file) {
    SharedSecrets secrets;
    const bool isWhole = engine::fromJson(readFile(file).value_or(""), secrets).empty() && !secrets.WagerSalt.empty();
    return isWhole ? std::optional(secrets) : std::nullopt;
}

}  // namespace

// A power cut may leave a damaged file. No player depends on it, only their session does, so new secrets are as good.
SharedSecrets SharedSecrets::open(const std::string& file) {
    const auto write = std::filesystem::exists(file) ? writeFile : createFile;  // two games may begin at once
    if (!read(file)) {
        const SharedSecrets drawn{StringUtil::generateRandomString(61), StringUtil::generateRandomString(41),
                                  drawCounter(), drawCounter()};
        const std::string error = write(file, engine::toJson(drawn));
        if (!error.empty()) throw std::runtime_error(error);
    }
    const auto secrets = read(file);
    if (!secrets) throw std::runtime_error("Can't read the secrets in " + file);
    return *secrets;
}

std::string EncryptedRequestData::checksumFor(std::string_view key, std::string_view salt) const {
    std::string input = inputHash();
    for (std::string_view part : {key, salt}) (input += ' ') += part;
    return sha256(input);
}

}  // namespace pyxa
