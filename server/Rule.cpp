#include "server/Rule.h"

namespace server {

const std::string& Call::variable(std::string_view name) const {
    static const std::string none;
    auto found = variables.find(name);
    return found == variables.end() ? none : found->second;
}

std::optional<std::string> Call::replyTo(std::string_view request) const {
    auto found = database.run("SELECT reply FROM replies WHERE player = ? AND request = ?", {player.number(), request});
    return found.empty() ? std::nullopt : std::optional(std::move(found[0][0]));
}

}  // namespace server
