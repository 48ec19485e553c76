#include "app/api/records/EncryptedRequest.h"

#include <filesystem>
#include <stdexcept>

#include "core/utility/Crypto.h"
#include "core/utility/Files.h"
#include "core/utility/StringUtil.h"
#include "engine/base/Json.h"

namespace Kelvra::Pyxa {
namespace {

using namespace Zimbre;

std::int32_t drawCounter() {
    std::uint32_t number = 0;
    drawRandom(&number, sizeof(number));
    return static_cast<std::int32_t>(number % 1'000'000'000);
}

}  // namespace

SharedSecrets SharedSecrets::open(const std::string& file) {
    SharedSecrets secrets{StringUtil::GenerateRandomString(61), StringUtil::GenerateRandomString(41), drawCounter(),
                          drawCounter()};
    if (!std::filesystem::exists(file)) {
        const std::string error = createFile(file, engine::toJson(secrets));
        if (!error.empty()) throw std::runtime_error(error);
    }
    std::string error = engine::fromJson(readFile(file).value_or(""), secrets);
    if (error.empty() && secrets.WagerSalt.empty()) error = "it holds no secrets";
    if (!error.empty()) {
        throw std::runtime_error("Can't use the secrets in " + file + ": " + error +
                                 ". Remove the file to draw new ones");
    }
    return secrets;
}

std::string EncryptedRequestData::checksumFor(std::string_view key, std::string_view salt) const {
    std::string input = InputHash();
    for (std::string_view part : {key, salt}) (input += ' ') += part;
    return sha256(input);
}

}  // namespace Kelvra::Pyxa
