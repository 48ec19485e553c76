/*
 * Lets players log in and keeps their profiles. A login is hashed into an identity, which either
 * finds a stored player or, for a device or a vouched-for Facebook account, leads to a new one;
 * then a session is opened and its token returned. The rules change call.player in memory, while
 * identities and sessions go straight to the database, so call.player has to be settled before
 * openSession runs or an identity is inserted.
 */
#include <cmath>

#include "app/api/records/Login.h"
#include "core/utility/Crypto.h"
#include "server/Secret.h"
#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace pyxa;
using Providers = LoginRequestData::ProvidersNames;

constexpr std::size_t LONGEST_TEXT = 250;
constexpr std::int64_t MOST_SESSIONS = 16;  // of one player

// Who knows an identity logs in with it, so it is kept as a secret. Other services vouch for a player by
// their credentials, which must be those of the day when the player was linked.
std::string identityOf(const LoginRequestData& login) {
    // The credentials are hashed too, so the same account with other credentials counts as another
    // identity and has to be linked anew.
    return digest(login.AuthProvider + " " + login.ProviderUID + " " + login.ProviderCredentials);
}

std::vector<Database::Row> findIdentity(const Call& call, const std::string& identity) {
    // Callers take the number from column 0 and the document from column 1, so the order of the
    // selected columns matters.
    return call.database.run(
        "SELECT number, document FROM identities JOIN players ON number = player WHERE identity = ?", {identity});
}

// As the host sets them now. But nobody loses the bingo that they have, nor any of its balls.
void setLimits(Player& player, const PlayerContent& content) {
    const auto balls = static_cast<std::int32_t>(player.owned(ResourcesKeys::BINGO_BALLS));
    // With a limit of 20, a player who holds 35 balls gets 35; once they are down to 12, their
    // next login sets 20 again.
    player.profile.MaxBingoBall = std::max(content.MaxBingoBall, balls);
    std::int32_t& bingo = player.profile.BingoUnlockLvl;
    // Say bingo begins at level 20 and the host now asks for 40: a player of level 30 keeps the
    // 20, one of level 10 has to wait for 40. A lower level is taken over for everybody.
    if (player.level.Level < bingo || content.BingoUnlockLvl < bingo) bingo = content.BingoUnlockLvl;
}

// One that began when levels took longer ends sooner. As much of it as was done stays done.
void shortenLevel(LevelConfigResponseData& level, const LevelContent& content) {
    const std::int64_t delta = content.xpDelta(level.Level);
    if (delta >= level.XPDelta) return;
    const double left = static_cast<double>(level.XPLeft) / static_cast<double>(level.XPDelta);
    // With 400 of 1000 points left and a new length of 500, 0.4 of the level remains, which is 200
    // points. At least one point is left, so rounding alone can't use up a level.
    level.XPLeft = std::max<std::int64_t>(1, std::llround(left * static_cast<double>(delta)));
    level.XPDelta = delta;
}

Player newPlayer(const Call& call) {
    const PlayerContent& content = call.content.players;
    Player player;
    // The row goes in with an empty document because the database hands out the number, which the
    // profile has to carry.
    player.profile.NumericID =
        std::stoi(call.database.run("INSERT INTO players (document) VALUES ('') RETURNING number")[0][0]);
    player.profile.ID = drawSecret();
    player.profile.InstalledAt = call.now;
    player.profile.MaxBingoBall = content.MaxBingoBall;
    player.profile.BingoUnlockLvl = content.BingoUnlockLvl;
    player.level = {.Level = 1, .XPDelta = content.Levels.xpDelta(1), .XPLeft = content.Levels.xpDelta(1)};
    player.give(content.Welcome);
    return player;
}

// Whoever has closed the game before it showed them their first coins, or was kept out by a fault, still comes for the
// first time.
bool isWelcomed(const Call& call) {
    const auto welcomed =
        call.database.run("SELECT 1 FROM statistics WHERE player = ? AND key = 'welcomed'", {call.player.number()});
    return call.player.games > 0 || !welcomed.empty();
}

std::string openSession(Call& call) {
    // The random SID makes the token differ at each login of the same player. The client gets the
    // token itself, the database only its digest.
    const std::string token =
        toBase64(R"({"SID":")" + drawSecret() + R"(","PID":")" + call.player.profile.ID + R"("})");
    // Sessions that ended more than 30 days ago go, those of other players too.
    call.database.run("DELETE FROM sessions WHERE ends < ?", {call.now - 30 * DAY});
    // Makes room before the insert below: the 15 sessions that end last stay, and the new one is
    // the sixteenth.
    call.database.run(
        "DELETE FROM sessions WHERE player = ? AND token NOT IN"
        " (SELECT token FROM sessions WHERE player = ? ORDER BY ends DESC LIMIT ?)",
        {call.player.number(), call.player.number(), MOST_SESSIONS - 1});
    call.player.session = digest(token);
    call.database.run("INSERT INTO sessions (token, player, ends) VALUES (?, ?, ?)",
                      {call.player.session, call.player.number(), call.now + call.content.players.SessionHours * HOUR});
    return token;
}

LoginResponse login(Call& call, const LoginRequestData& request) {
    if (request.ProviderUID.empty()) return Refusal{0, "The login names nobody"};
    const std::string identity = identityOf(request);
    // Without credentials a Facebook login may still find a player, but it never makes a new one.
    const bool isVouchedFor = request.AuthProvider == Providers::FacebookId && !request.ProviderCredentials.empty();
    auto known = findIdentity(call, identity);
    if (!known.empty()) {
        call.player = Player::read(known[0][1]);
        setLimits(call.player, call.content.players);
        shortenLevel(call.player.level, call.content.players.Levels);
        if (!request.GoesOn) beginVisit(call);
    } else if (request.AuthProvider == Providers::DeviceId || isVouchedFor) {
        call.player = newPlayer(call);
        if (isVouchedFor) call.player.profile.FacebookID = request.ProviderUID;
        const InboxItem& welcome = call.content.players.WelcomeMessage;
        if (!welcome.Type.empty()) sendMessage(call, welcome);
        // Has to follow newPlayer, which gives the player the number stored here.
        call.database.run("INSERT INTO identities (identity, player) VALUES (?, ?)", {identity, call.player.number()});
    } else {
        return Refusal{0, "No player is linked to this account"};
    }
    std::int32_t& sessions = call.player.profile.SessionCount;
    // The count goes from 0 to 1 at the first login and waits there until the player is welcomed:
    // a login at 1 without a game or the statistic leaves it at 1, the first one after a game
    // makes it 2.
    if (sessions != 1 || isWelcomed(call)) sessions++;
    call.player.profile.LastLogin = call.now;
    fillPurse(call);
    return accept(LoginResponseData{.CreatedAt = call.player.profile.InstalledAt,
                                    .PID = call.player.profile.ID,
                                    .SessionToken = openSession(call)});
}

POSTLinkLoginResponse postLinkLogin(Call& call, const LoginRequestData& request) {
    if (request.AuthProvider != Providers::FacebookId || request.ProviderUID.empty()) {
        return Refusal{0, "This server can't link such an account"};
    }
    std::string& linked = call.player.profile.FacebookID;
    const std::string identity = identityOf(request);
    auto known = findIdentity(call, identity);
    const bool isOthers = !known.empty() && std::stoi(known[0][0]) != call.player.number();
    if (isOthers || (!linked.empty() && linked != request.ProviderUID)) {
        return Refusal{ResponseCodes::ErrorNotMergeable, "The account belongs to another player"};
    }
    // The same Facebook account with new credentials adds a further identity; the older ones go on
    // working.
    if (known.empty()) {
        call.database.run("INSERT INTO identities (identity, player) VALUES (?, ?)", {identity, call.player.number()});
    }
    // Only the first link is rewarded. Whoever was created by a Facebook login has this field
    // filled already and gets nothing here.
    if (linked.empty()) {
        linked = request.ProviderUID;
        const auto& reward = call.content.players.FacebookReward;
        if (!reward.empty()) sendMessage(call, {.Type = "facebook_connect", .Resources = inWorld(call, reward)});
    }
    return accept(LinkLoginResponseData{.PID = call.player.profile.ID});
}

PlayerResponse getPlayerData(Call& call) {
    // A copy, so that the fields filled in below go to the client and not into the player.
    PlayerResponseData profile = call.player.profile;
    profile.TestUser = call.testing;
    if (call.playMoney) {
        profile.MaxPlayMoney = call.content.store.Purse.Most;
        profile.DailyPlayMoney = call.content.store.Purse.Daily;
    }
    return accept(std::move(profile));
}

BaseResponseData changeText(std::string& text, const std::string& to) {
    // Checked before anything is written, so a refused text leaves the old one in place.
    if (to.size() > LONGEST_TEXT) return Refusal{0, "The text is too long"};
    text = to;
    return Accepted{};
}

POSTEmailResponse postEmail(Call& call, const POSTEmailRequestData& request) {
    return changeText(call.player.profile.Email, request.Email);
}

ChangeMailResponse postChangeEmail(Call& call, const ChangeEmailRequest& request) {
    return changeText(call.player.profile.CustomEmail, request.CustomEmail);
}

ChangeNameResponse postChangeName(Call& call, const ChangeNameRequest& request) {
    return changeText(call.player.profile.Name, request.Name);
}

POSTIconIndexResponse postIconIndex(Call& call, const POSTIconIndexRequestData& request) {
    call.player.profile.IconIndex = request.Value;
    return Accepted{};
}

ScriptedSpinIndexResponse scriptedSpinIndex(Call& call, const ScriptedSpinIndexRequestData& request) {
    call.player.profile.ScriptedSpinIndex = request.Value;
    return Accepted{};
}

DeleteUserResponse deleteUser(Call& call) {
    const std::int64_t number = call.player.number();
    call.database.run("DELETE FROM identities WHERE player = ?", {number});
    call.database.run("DELETE FROM sessions WHERE player = ?", {number});
    call.database.run("DELETE FROM answers WHERE player = ?", {number});
    call.database.run("DELETE FROM progress WHERE player = ?", {number});
    call.database.run("DELETE FROM statistics WHERE player = ?", {number});
    call.database.run("DELETE FROM players WHERE number = ?", {number});
    // Empties the player in the call as well, so that nothing of the deleted one lives on there.
    call.player = {};
    return Accepted{};
}

}  // namespace

Rules accountRules() {
    return {{calls::login, login},
            {calls::postLinkLogin, postLinkLogin},
            {calls::getPlayerData, getPlayerData},
            {calls::postEmail, postEmail},
            {calls::postChangeEmail, postChangeEmail},
            {calls::postChangeName, postChangeName},
            {calls::postIconIndex, postIconIndex},
            {calls::scriptedSpinIndex, scriptedSpinIndex},
            {calls::deleteUser, deleteUser}};
}

}  // namespace server
