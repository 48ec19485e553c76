#pragma once
#include "engine/base/Members.h"

namespace pyxa {

// What the game and its server know and nobody else does: drawn once per installation, and kept in
// a file that only the user can read.
struct SharedSecrets {
    std::string WagerSalt;
    std::string NeverEndingSalt;
    std::int32_t WAGER_ENCRYPTION_COUNTER = 0;  // where the counters of both sides start at each login
    std::int32_t NEVER_ENDING_ENCRYPTION_COUNTER = 0;

    void members(engine::Members& m) {
        m("WagerSalt", WagerSalt)("NeverEndingSalt", NeverEndingSalt);
        m("WagerCounter", WAGER_ENCRYPTION_COUNTER)("NeverEndingCounter", NEVER_ENDING_ENCRYPTION_COUNTER);
    }

    // Reads the file, or draws new secrets into it where there are none. Throws where neither works.
    static SharedSecrets open(const std::string& file);
};

// A request whose figures move credits. Its checksum proves that the game itself sent them, once.
struct EncryptedRequestData {
    std::string Checksum;

    virtual ~EncryptedRequestData() = default;
    virtual std::string inputHash() const = 0;  // the figures that the checksum protects, each apart from the others

    // The key is the sender's counter and session token. The server computes the same and compares.
    std::string checksumFor(std::string_view key, std::string_view salt) const;
    void encrypt(std::string_view key, std::string_view salt) { Checksum = checksumFor(key, salt); }

    void members(engine::Members& m) { m("Checksum", Checksum); }
};

}  // namespace pyxa
