#include "core/utility/SharedKey.h"

#include <openssl/ssl.h>

#include <algorithm>
#include <stdexcept>

namespace pyxa {
namespace {

constexpr const char* PROVED_BY_A_KEY = "PSK-AES128-GCM-SHA256";  // and never by a certificate, which anybody can make

// Where the connections keep their key, as long as there are any.
int placeOfKey() {
    static const int place = SSL_CTX_get_ex_new_index(
        0, nullptr, nullptr, nullptr,
        [](void*, void* key, CRYPTO_EX_DATA*, int, long, void*) { delete static_cast<std::string*>(key); });
    return place;
}

unsigned copyKey(SSL* connection, unsigned char* to, unsigned room) {
    const auto& key = *static_cast<std::string*>(SSL_CTX_get_ex_data(SSL_get_SSL_CTX(connection), placeOfKey()));
    if (key.size() > room) return 0;  // and there is no connection
    std::ranges::copy(key, to);
    return static_cast<unsigned>(key.size());
}

unsigned call(SSL* connection, const char*, char* name, unsigned, unsigned char* key, unsigned room) {
    *name = 0;  // the key says enough
    return copyKey(connection, key, room);
}

unsigned answer(SSL* connection, const char*, unsigned char* key, unsigned room) {
    return copyKey(connection, key, room);
}

}  // namespace

void requireKey(SSL_CTX* connections, const std::string& key) {
    SSL_CTX_set_ex_data(connections, placeOfKey(), new std::string(key));
    SSL_CTX_set_psk_client_callback(connections, call);
    SSL_CTX_set_psk_server_callback(connections, answer);
    SSL_CTX_set_session_cache_mode(connections, SSL_SESS_CACHE_OFF);
    SSL_CTX_set_options(connections, SSL_OP_NO_TICKET | SSL_OP_NO_RENEGOTIATION);
    SSL_CTX_set_security_level(connections, 2);  // whatever the system wants of those that leave it
    const bool isDone = SSL_CTX_set_min_proto_version(connections, TLS1_2_VERSION) == 1 &&
                        SSL_CTX_set_max_proto_version(connections, TLS1_2_VERSION) == 1 &&
                        SSL_CTX_set_cipher_list(connections, PROVED_BY_A_KEY) == 1;
    if (!isDone) throw std::runtime_error("The system offers no connections that are proved by a key");
}

}  // namespace pyxa
