#include "server/Rule.h"

namespace server {

const std::string& Call::variable(std::string_view name) const {
    static const std::string none;
    auto found = variables.find(name);
    return found == variables.end() ? none : found->second;
}

}  // namespace server
