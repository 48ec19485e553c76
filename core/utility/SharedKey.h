#pragma once
#include <string>

struct ssl_ctx_st;

namespace pyxa {

// Makes connections that lead only to those who know the same key. Both ends prove it in each connection, and neither
// tells it: whoever has taken over an address, or passes on what comes there, learns nothing.
void requireKey(ssl_ctx_st* connections, const std::string& key);

}  // namespace pyxa
