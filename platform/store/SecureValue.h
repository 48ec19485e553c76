#pragma once
#include "core/utility/Crypto.h"
#include "engine/base/Format.h"
#include "engine/base/Members.h"
#include "platform/store/AES.h"

namespace pyxa {

// A number of coins that never lies open in the game's memory, where cheats look for it. Bets are kept so.
template <std::integral T>
class SecureValue {
public:
    SecureValue(T value = 0)
        : _aes(drawKey()), _encryptedValue(_aes.encrypt(engine::numberText(std::int64_t{value}))) {}

    T value() const { return static_cast<T>(engine::readInteger(_aes.decrypt(_encryptedValue)).value()); }
    void setValue(T value) { _encryptedValue = _aes.encrypt(engine::numberText(std::int64_t{value})); }

private:
    static Rijndael::Key drawKey() {
        Rijndael::Key key;
        drawRandom(key.data(), key.size());
        return key;
    }

    AES _aes;
    std::string _encryptedValue;
};

}  // namespace pyxa
