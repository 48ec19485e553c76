#include "server/Casino.h"

#include <charconv>
#include <chrono>

#include "engine/base/Clock.h"
#include "engine/base/Console.h"
#include "server/Files.h"
#include "server/Secret.h"
#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace Kelvra::Pyxa;

// Only requests that are still under way are sent again, and the game has few at once. Calls with a checksum come one
// after another and may be sent again days later, so the replies to them are kept apart.
constexpr std::int64_t REMEMBERED_REPLIES = 16;

constexpr const char* TABLES[] = {
    "CREATE TABLE IF NOT EXISTS players (number INTEGER PRIMARY KEY, document TEXT NOT NULL)",
    "CREATE TABLE IF NOT EXISTS identities (identity TEXT PRIMARY KEY, player INTEGER NOT NULL) WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS sessions (token TEXT PRIMARY KEY, player INTEGER NOT NULL, ends INTEGER NOT NULL)"
    " WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS counters (session TEXT REFERENCES sessions ON DELETE CASCADE, call TEXT,"
    " next INTEGER NOT NULL, PRIMARY KEY (session, call)) WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS transactions (id TEXT PRIMARY KEY, player INTEGER NOT NULL) WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS jackpots (key TEXT, bet INTEGER, grown INTEGER NOT NULL, PRIMARY KEY (key, bet))"
    " WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS progress (player INTEGER, machine TEXT, document TEXT NOT NULL,"
    " PRIMARY KEY (player, machine)) WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS replies (player INTEGER, place TEXT, request TEXT NOT NULL, reply TEXT NOT NULL,"
    " PRIMARY KEY (player, place)) WITHOUT ROWID",
};

std::int64_t now() {
    return std::chrono::floor<std::chrono::milliseconds>(engine::Clock::utcNow()).time_since_epoch().count();
}

Rule::Outcome refuse(std::int32_t code, std::string error) {
    BaseResponseData reply = Refusal{code, std::move(error)};
    return {false, engine::toJson(reply)};
}

// A variable names something, in plain characters. Others name nothing.
std::string unescape(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); i++) {
        auto byte = static_cast<unsigned char>(text[i] == '+' ? ' ' : text[i]);
        const char* digits = text.data() + i + 1;
        if (byte == '%' && i + 2 < text.size() && std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2)
            i += 2;
        plain += byte >= ' ' && byte <= '~' ? static_cast<char>(byte) : '?';
    }
    return plain;
}

std::map<std::string, std::string, std::less<>> variables(std::string_view target) {
    std::map<std::string, std::string, std::less<>> variables;
    const std::size_t mark = target.find('?');
    std::string_view query = mark == std::string_view::npos ? std::string_view() : target.substr(mark + 1);
    while (!query.empty()) {
        std::string_view pair = query.substr(0, query.find('&'));
        query.remove_prefix(std::min(query.size(), pair.size() + 1));
        std::size_t equals = std::min(pair.find('='), pair.size());
        variables[unescape(pair.substr(0, equals))] = unescape(pair.substr(std::min(equals + 1, pair.size())));
    }
    return variables;
}

}  // namespace

Casino::Casino(const std::string& dataFolder, bool testing)
    : _dataFolder(dataFolder),
      _testing(testing),
      _database(dataFolder + "/players.db"),
      _content(Content::read()),
      _secrets(SharedSecrets::open(dataFolder + "/secrets.json")) {
    for (const char* table : TABLES) _database.run(table);
    const Rules rules = allRules();
    addRoutes(serverCallsV1(), rules);
    addRoutes(serverCallsV2(), rules);
}

void Casino::addRoutes(std::span<const ServerCall> calls, const Rules& rules) {
    for (const ServerCall& call : calls) {
        auto rule = rules.find(call.Name);
        if (rule == rules.end()) continue;
        const auto& [reply, body] = std::tie(rule->second.reply, rule->second.body);
        if (reply != call.Reply().field.type() || (body != typeid(void) && body != call.Body().field.type())) {
            throw std::runtime_error("The rule for " + std::string(call.Name) + " has other records than the call");
        }
        _routes.emplace(std::string(call.Method) + " " + call.path(), Route{&call, rule->second});
    }
}

const Casino::Route* Casino::find(std::string_view method, std::string_view target) const {
    auto route = _routes.find(std::string(method) + " " + std::string(target.substr(0, target.find('?'))));
    return route == _routes.end() ? nullptr : &route->second;
}

HttpReply Casino::answer(const HttpRequest& request) {
    if (!request.target.starts_with("/api/")) return answerFile(request, _dataFolder);
    const Route* route = find(request.method, request.target);
    if (!route) return {404, refuse(0, "There is no such call").reply};

    try {
        if (!_changing) _database.run("BEGIN IMMEDIATE");  // may wait for the server of another window
        _changing = true;
        _database.run("SAVEPOINT call");
        Call call{.token = request.sessionToken,
                  .address = request.address,
                  .variables = variables(request.target),
                  .now = now(),
                  .testing = _testing,
                  .read = [this](Call& call, std::string_view target) { return read(call, target); },
                  .database = _database,
                  .content = _content,
                  .secrets = _secrets,
                  .random = _random};
        Rule::Outcome outcome = apply(*route, request, call);
        if (!outcome.accepted) _database.run("ROLLBACK TO call");
        _database.run("RELEASE call");
        return {200, std::move(outcome.reply)};
    } catch (const std::exception&) {
        engine::console::writeCurrentException("The server's rule for " + std::string(route->call->Name));
        _failed = true;
        return {500, refuse(0, "The server has failed").reply};
    }
}

bool Casino::save() try {
    const bool failed = std::exchange(_failed, false);
    if (std::exchange(_changing, false)) _database.run(failed ? "ROLLBACK" : "COMMIT");
    return !failed;
} catch (const std::exception&) {
    engine::console::writeCurrentException("Saving the players");
    return false;
}

Rule::Outcome Casino::apply(const Route& route, const HttpRequest& request, Call& call) {
    AnyRecord body{nullptr, engine::Field::of(call.token)};
    std::string fault;
    if (route.call->Body) {
        body = route.call->Body();
        fault = engine::readJson(request.body, body.field);
    }
    std::string document;
    const std::int32_t closed = route.call->BeforeLogin ? 0 : enter(call, document);

    // What was accepted once is never done again: the same request gets the same reply, even after its session.
    const bool isRemembered = !request.id.empty() && route.call->Method != "GET" && !route.call->BeforeLogin;
    const std::string name = digest(request.id);
    if (isRemembered) {
        auto known =
            _database.run("SELECT reply FROM replies WHERE player = ? AND request = ?", {call.player.number(), name});
        if (!known.empty()) return {true, std::move(known[0][0])};
    }

    if (closed != 0) return refuse(closed, "The session has ended");
    if (!fault.empty()) return refuse(0, "The request can't be read: " + fault);
    Rule::Outcome outcome = route.rule.apply(call, body);
    if (!outcome.accepted || call.player.number() == 0) return outcome;
    if (isRemembered) {
        const std::string kind(route.rule.hasChecksum ? route.call->Name : "");
        const std::string place = kind + std::to_string(call.player.replies[kind]++ % REMEMBERED_REPLIES);
        _database.run("INSERT OR REPLACE INTO replies (player, place, request, reply) VALUES (?, ?, ?, ?)",
                      {call.player.number(), place, name, outcome.reply});
    }
    keep(call, document);
    return outcome;
}

// A read that came with others in one request.
std::string Casino::read(Call& call, std::string_view target) {
    const Route* route = find("GET", target);
    if (!route) return refuse(0, "There is no such call").reply;
    call.variables = variables(target);
    return route->rule.apply(call, {nullptr, engine::Field::of(call.token)}).reply;
}

// Finds the player of the session. Returns the code for a session that is unknown or over, else 0.
std::int32_t Casino::enter(Call& call, std::string& document) {
    const std::string token = digest(call.token);
    auto found = _database.run(
        "SELECT ends, document FROM sessions JOIN players ON players.number = sessions.player WHERE token = ?",
        {token});
    if (found.empty()) return ResponseCodes::InvalidToken[0];
    document = std::move(found[0][1]);
    call.player = Player::read(document);

    const std::int64_t length = _content.players.SessionHours * HOUR;
    const std::int64_t ends = std::stoll(found[0][0]);
    if (ends <= call.now) return ResponseCodes::InvalidToken[1];
    if (ends < call.now + length * 3 / 4) {
        _database.run("UPDATE sessions SET ends = ? WHERE token = ?", {call.now + length, token});
    }
    return 0;
}

void Casino::keep(const Call& call, const std::string& document) {
    std::string changed = engine::toJson(call.player);
    if (call.player.number() == 0 || changed == document) return;
    _database.run("UPDATE players SET document = ? WHERE number = ?", {changed, call.player.number()});
}

}  // namespace server
