#include "app/api/records/EncryptedRequest.h"

#include <openssl/rand.h>
#include <openssl/sha.h>

#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

#include "engine/base/Json.h"

namespace Kelvra::Pyxa {
namespace {

void draw(void* bytes, int count) {
    if (RAND_bytes(static_cast<unsigned char*>(bytes), count) != 1) {
        throw std::runtime_error("The system gives no secure random numbers");
    }
}

std::string drawSalt(std::size_t length) {
    constexpr std::string_view letters = "abcdefghijklmnopqrstuvwxyz012345";  // 32, so that all are equally likely
    std::string salt(length, 0);
    draw(salt.data(), static_cast<int>(length));
    for (char& c : salt) c = letters[static_cast<unsigned char>(c) % letters.size()];
    return salt;
}

std::int32_t drawCounter() {
    std::uint32_t number = 0;
    draw(&number, sizeof(number));
    return static_cast<std::int32_t>(number % 1'000'000'000);
}

// Two programs may do this at once: the first one's file stays, complete from the moment it is there.
void create(const std::filesystem::path& file, const SharedSecrets& secrets) {
    using std::filesystem::perms;
    std::filesystem::path draft = file.string() + "." + drawSalt(8);
    std::ofstream(draft).close();
    std::filesystem::permissions(draft, perms::owner_read | perms::owner_write);
    std::ofstream(draft) << engine::toJson(secrets);
    std::error_code existsAlready;
    std::filesystem::create_hard_link(draft, file, existsAlready);
    std::filesystem::remove(draft);
}

}  // namespace

SharedSecrets SharedSecrets::open(const std::string& file) {
    if (!std::filesystem::exists(file)) create(file, {drawSalt(61), drawSalt(41), drawCounter(), drawCounter()});
    std::stringstream text;
    text << std::ifstream(file).rdbuf();
    SharedSecrets secrets;
    std::string error = engine::fromJson(text.str(), secrets);
    if (error.empty() && secrets.WagerSalt.empty()) error = "it holds no secrets";
    if (!error.empty()) {
        throw std::runtime_error("Can't use the secrets in " + file + ": " + error +
                                 ". Remove the file to draw new ones");
    }
    return secrets;
}

std::string EncryptedRequestData::checksumFor(std::string_view key, std::string_view salt) const {
    std::string input = InputHash();
    input += key;
    input += salt;
    unsigned char digest[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(input.data()), input.size(), digest);
    std::string hex;
    for (unsigned char byte : digest) {
        hex += "0123456789abcdef"[byte >> 4];
        hex += "0123456789abcdef"[byte & 15];
    }
    return hex;
}

}  // namespace Kelvra::Pyxa
