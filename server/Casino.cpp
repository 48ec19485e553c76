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

using namespace pyxa;

// Most requests are sent again only while they are under way, and a player has few at once. A game or a claim may come
// again after months, but the device sends no other before it has the reply. So the last one of each session is kept
// for good.
constexpr std::int64_t REMEMBERED_REPLIES = 16;

constexpr const char* TABLES[] = {
    "CREATE TABLE IF NOT EXISTS players (number INTEGER PRIMARY KEY, document TEXT NOT NULL)",
    "CREATE TABLE IF NOT EXISTS identities (identity TEXT PRIMARY KEY, player INTEGER NOT NULL) WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS sessions (token TEXT PRIMARY KEY, player INTEGER NOT NULL, ends INTEGER NOT NULL)"
    " WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS jackpots (key TEXT, bet INTEGER, grown INTEGER NOT NULL, PRIMARY KEY (key, bet))"
    " WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS progress (player INTEGER, machine TEXT, document TEXT NOT NULL,"
    " PRIMARY KEY (player, machine)) WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS answers (player INTEGER, place TEXT, request TEXT NOT NULL, reply TEXT NOT NULL,"
    " next INTEGER NOT NULL, PRIMARY KEY (player, place)) WITHOUT ROWID",
    "CREATE INDEX IF NOT EXISTS requests ON answers (player, request)",
    "CREATE INDEX IF NOT EXISTS players_sessions ON sessions (player)",
    "CREATE TABLE IF NOT EXISTS statistics (player INTEGER, key TEXT, value INTEGER NOT NULL,"
    " PRIMARY KEY (player, key)) WITHOUT ROWID",
};

// Statistics used to be a part of the player's document, and the replies stood elsewhere.
constexpr const char* MOVES[] = {
    "CREATE TABLE IF NOT EXISTS replies (player, place, request, reply)",
    "INSERT OR IGNORE INTO answers SELECT player, place, request, reply, 0 FROM replies",
    "DROP TABLE replies",
    "DROP TABLE IF EXISTS counters",
    "INSERT OR IGNORE INTO statistics SELECT number, key, value FROM players,"
    " json_each(iif(json_valid(document), document, '{}'), '$.Stats') WHERE key <> 'wager_count'",
    "UPDATE players SET document = json_remove(json_set(document, '$.Games',"
    " ifnull(json_extract(document, '$.Stats.wager_count'), 0)), '$.Stats')"
    " WHERE iif(json_valid(document), json_type(document, '$.Stats'), NULL) IS NOT NULL",
    "PRAGMA user_version = 1",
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

Casino::Casino(const std::string& dataFolder, HouseRules house)
    : _dataFolder(dataFolder),
      _house(house),
      _database(dataFolder + "/players.db"),
      _content(Content::read(dataFolder, house)),
      _secrets(SharedSecrets::open(dataFolder + "/secrets.json")) {
    _database.run("BEGIN IMMEDIATE");
    for (const char* table : TABLES) _database.run(table);
    if (_database.run("PRAGMA user_version")[0][0] == "0") {
        for (const char* step : MOVES) _database.run(step);
    }
    renameJackpots(_database);
    _database.run("COMMIT");
    for (Rule& rule : allRules())
        _rules.emplace(std::string(rule.call.Method) + " " + rule.call.path(), std::move(rule));
}

const Rule* Casino::find(std::string_view method, std::string_view target) const {
    auto rule = _rules.find(std::string(method) + " " + std::string(target.substr(0, target.find('?'))));
    return rule == _rules.end() ? nullptr : &rule->second;
}

HttpReply Casino::answer(const HttpRequest& request) {
    if (!request.target.starts_with("/api/")) return answerFile(request, _dataFolder, _content.game.skinAt(now()));
    const Rule* rule = find(request.method, request.target);
    if (!rule) return {404, refuse(0, "There is no such call").reply};
    const HttpReply failure = {500, refuse(0, "The server has failed").reply};
    if (_failed) return failure;

    try {
        if (!_changing) _database.run("BEGIN IMMEDIATE");  // may wait for the server of another window
        _changing = true;
        _database.run("SAVEPOINT call");
        std::optional<Rule::Outcome> outcome = attempt(*rule, request);
        const bool isAccepted = outcome && outcome->accepted;
        if (!isAccepted) _database.run("ROLLBACK TO call");
        _database.run("RELEASE call");
        if (!outcome) return failure;
        return {.body = std::move(outcome->reply)};
    } catch (const std::exception&) {  // the players' file can't be used, so nothing will last that it was told last
        engine::console::writeCurrentException("Changing the players");
        _failed = true;
        return failure;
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

// Nothing comes of a rule that fails. That is no concern of the calls that are saved together with this one.
std::optional<Rule::Outcome> Casino::attempt(const Rule& rule, const HttpRequest& request) try {
    Call call{.token = request.sessionToken,
              .address = request.address,
              .variables = variables(request.target),
              .now = now(),
              .testing = _house.testing,
              .playMoney = _house.playMoney,
              .read = [this](Call& call, std::string_view target) { return read(call, target); },
              .database = _database,
              .content = _content,
              .secrets = _secrets,
              .random = _random};
    return apply(rule, request, call);
} catch (const std::exception& fault) {
    if (std::exchange(_lastFault, fault.what()) != fault.what())  // it may come with each request
        engine::console::writeCurrentException("The server's rule for " + std::string(rule.call.Name));
    return std::nullopt;
}

Rule::Outcome Casino::apply(const Rule& rule, const HttpRequest& request, Call& call) {
    AnyRecord body{nullptr, engine::Field::of(call.token)};
    std::string fault;
    if (rule.body) {
        body = rule.body();
        fault = engine::readJson(request.body, body.field);
    }
    std::string document;
    const std::int32_t closed = rule.call.BeforeLogin ? 0 : enter(call, document);

    // What was accepted once is never done again: the same request gets the same reply, even after its session.
    const std::string name = digest(request.id);
    const Seal* seal = rule.seal ? &*rule.seal : nullptr;
    const bool isRemembered = !request.id.empty() && rule.call.Method != "GET" && !rule.call.BeforeLogin;
    if (isRemembered) {
        auto known =
            _database.run("SELECT reply FROM answers WHERE player = ? AND request = ?", {call.player.number(), name});
        if (!known.empty()) {
            const auto number = seal && fault.empty() ? seal->ownNumber(call, body) : std::nullopt;
            if (number) remember(call, seal->place(call), name, known[0][0], *number + 1);
            return {true, std::move(known[0][0])};
        }
    }

    // Where the player has just been, games are still booked. That window learns of its end from its next question.
    const bool isGoodbye = closed == ResponseCodes::SessionReplaced && seal;
    if (closed != 0 && !isGoodbye) return refuse(closed, "The session has ended");
    if (!fault.empty()) return refuse(0, "The request can't be read: " + fault);
    const auto number = seal ? seal->number(call, body) : std::nullopt;
    if (seal && !number) return refuse(ResponseCodes::ErrorCheat, "The checksum doesn't fit");
    Rule::Outcome outcome = rule.apply(call, body);
    if (!outcome.accepted) return outcome;
    if (seal) {
        remember(call, seal->place(call), name, outcome.reply, *number + 1);
    } else if (isRemembered) {  // whoever has deleted their account is nobody now, and may still ask again
        const bool isGone = call.player.number() == 0;
        remember(call, isGone ? name : std::to_string(call.player.replies++ % REMEMBERED_REPLIES), name, outcome.reply,
                 0);
    }
    keep(call, document);
    return outcome;
}

void Casino::remember(const Call& call, const std::string& place, const std::string& request, const std::string& reply,
                      std::int64_t next) {
    _database.run("INSERT OR REPLACE INTO answers (player, place, request, reply, next) VALUES (?, ?, ?, ?, ?)",
                  {call.player.number(), place, request, reply, next});
}

// A read that came with others in one request.
std::string Casino::read(Call& call, std::string_view target) {
    const Rule* rule = find("GET", target);
    if (!rule) return refuse(0, "There is no such call").reply;
    call.variables = variables(target);
    return rule->apply(call, {nullptr, engine::Field::of(call.token)}).reply;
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
    limitWaits(call);
    if (!call.player.session.empty() && call.player.session != token) return ResponseCodes::SessionReplaced;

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
