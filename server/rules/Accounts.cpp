#include "app/api/records/Login.h"
#include "server/Secret.h"
#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace Kelvra::Pyxa;

constexpr std::int64_t HOUR = 3'600'000;
constexpr std::int64_t MONTH = 30 * 24 * HOUR;

// A device's identity is all that its player logs in with, so it is kept as a secret.
std::string identityOf(const LoginRequestData& login) {
    return digest(login.AuthProvider + " " + login.ProviderUID + " " + login.ProviderCredentials);
}

Player newPlayer(Call& call) {
    Player player;
    player.number = std::stoi(call.database.run("INSERT INTO players (document) VALUES ('') RETURNING number")[0][0]);
    player.ID = drawSecret();
    player.InstalledAt = call.Now;
    player.MaxBingoBall = call.content.welcome.MaxBingoBall;
    player.XPLeft = call.content.levels.XPDelta(player.Level);
    player.give(call.content.welcome.Resources);
    return player;
}

// A player plays on one device at a time: a new session ends the others.
std::string openSession(Call& call) {
    const std::string token = toBase64(R"({"SID":")" + drawSecret() + R"(","PID":")" + call.player.ID + R"("})");
    const std::int64_t ends = call.Now + call.content.welcome.SessionHours * HOUR;
    call.database.run("DELETE FROM sessions WHERE ends < ?", {call.Now - MONTH});
    call.database.run("UPDATE sessions SET ends = min(ends, ?) WHERE player = ?", {call.Now, call.player.number});
    call.database.run("INSERT INTO sessions (token, player, ends) VALUES (?, ?, ?)",
                      {digest(token), call.player.number, ends});
    call.player.formerWagerCounter = call.player.wagerCounter;
    call.player.wagerCounter = call.secrets.WAGER_ENCRYPTION_COUNTER;
    call.player.neverEndingCounter = call.secrets.NEVER_ENDING_ENCRYPTION_COUNTER;
    return token;
}

LoginResponse login(Call& call, const LoginRequestData& request) {
    if (request.ProviderUID.empty()) return Refusal{0, "The login names nobody"};
    const std::string identity = identityOf(request);
    auto known = call.database.run("SELECT document FROM identities JOIN players ON number = player WHERE identity = ?",
                                   {identity});
    if (!known.empty()) {
        engine::fromJson(known[0][0], call.player, engine::JsonMissing::Keep);
    } else if (request.AuthProvider == LoginRequestData::ProvidersNames::DeviceId) {
        call.player = newPlayer(call);
        call.database.run("INSERT INTO identities (identity, player) VALUES (?, ?)", {identity, call.player.number});
    } else {
        return Refusal{0, "No player is linked to this account"};
    }
    call.player.SessionCount++;
    call.player.LastLogin = call.Now;
    return accept(LoginResponseData{
        .CreatedAt = call.player.InstalledAt, .PID = call.player.ID, .SessionToken = openSession(call)});
}

}  // namespace

Rules accountRules() {
    return {{"login", login}};
}

}  // namespace server
