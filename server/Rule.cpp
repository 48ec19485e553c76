/*
 * Checks that a sealed call carries the number expected next, by making its checksum again from
 * number, token and salt. Seal::number tries the count of the call's own session first, and
 * otherwise those of the player's other sessions. It writes to the database only when such a
 * former count fits, and then resets that count and ends its session.
 */
#include "server/Rule.h"

#include <algorithm>

#include "server/Secret.h"

namespace server {

// The empty string is static, as the returned reference must outlive this function.
const std::string& Call::variable(std::string_view name) const {
    static const std::string none;
    auto found = variables.find(name);
    return found == variables.end() ? none : found->second;
}

std::string Seal::place(const Call& call) const {
    return std::string(_name) + " " + digest(call.token);
}

std::optional<std::int64_t> Seal::ownNumber(const Call& call, const AnyRecord& body) const {
    const auto last = call.database.run("SELECT next FROM answers WHERE player = ? AND place = ?",
                                        {call.player.number(), place(call)});
    // Without a row the session has no count yet, and begins at the number from the secrets.
    const std::int64_t number = last.empty() ? call.secrets.*_start : std::stoll(last[0][0]);
    return fits(call, number, body) ? std::optional(number) : std::nullopt;
}

std::optional<std::int64_t> Seal::number(const Call& call, const AnyRecord& body) const {
    if (const auto own = ownNumber(call, body)) return own;
    // A device that had to log in again without starting anew goes on counting where it was, and is there no more. It
    // may have slept for so long that nobody knows its session.
    const std::string name = std::string(_name) + " ";
    const auto sessions = call.database.run(
        "SELECT next, place FROM answers LEFT JOIN sessions ON token = substr(place, ?)"
        " WHERE answers.player = ? AND place GLOB ? ORDER BY ends IS NULL, ends",
        {std::ssize(name) + 1, call.player.number(), name + "*"});
    const std::string own = place(call);
    // A session with a count of its own can't fall back on another's.
    if (std::ranges::any_of(sessions, [&](const auto& row) { return row[1] == own; })) return std::nullopt;
    // The number is the former session's, but the checksum must hold the token of the present one.
    const auto former =
        std::ranges::find_if(sessions, [&](const auto& row) { return fits(call, std::stoll(row[0]), body); });
    if (former == sessions.end()) return std::nullopt;
    call.database.run("UPDATE answers SET next = 0 WHERE player = ? AND place = ?",
                      {call.player.number(), (*former)[1]});
    // min can only bring the end forward: a session that ended earlier keeps its time.
    call.database.run("UPDATE sessions SET ends = min(ends, ?) WHERE token = ?",
                      {call.now, (*former)[1].substr(name.size())});
    return std::stoll((*former)[0]);
}

// With number 7 and token abc, the checksum is made from 7abc and the salt.
bool Seal::fits(const Call& call, std::int64_t number, const AnyRecord& body) const {
    const pyxa::EncryptedRequestData& request = _body(body);
    return request.Checksum == request.checksumFor(std::to_string(number) + call.token, call.secrets.*_salt);
}

}  // namespace server
