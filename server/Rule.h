#pragma once
#include <functional>
#include <map>

#include "app/api/records/EncryptedRequest.h"
#include "app/api/records/Response.h"
#include "app/api/records/ServerCalls.h"
#include "engine/base/Json.h"
#include "engine/base/Random.h"
#include "server/Content.h"
#include "server/Database.h"
#include "server/Player.h"

// What the rules are written with. A rule answers one of the calls that the game's server offers:
//
//   POSTIconIndexResponse postIconIndex(Call& call, const POSTIconIndexRequestData& request) {
//       if (request.Value < 0) return Refusal{0, "There is no such picture"};
//       call.player.profile.IconIndex = request.Value;
//       return Accepted{};
//   }
//
// Whatever a rule changes, in the player or in the database, lasts only if it accepts the call.
namespace server {

struct Call {
    Player player;  // nobody before the login
    std::string token;
    std::string address;  // of the server, as the player's device reaches it
    std::map<std::string, std::string, std::less<>> variables;
    std::int64_t now;                                                 // milliseconds since 1970
    bool testing;                                                     // testers needn't wait for their bonuses
    bool playMoney;                                                   // the store sells something
    std::function<std::string(Call&, std::string_view target)> read;  // gives the reply to another read

    Database& database;
    const Content& content;
    const pyxa::SharedSecrets& secrets;
    engine::Random& random;

    const std::string& variable(std::string_view name) const;  // empty where the request lacks it
};

struct Refusal {
    std::int32_t Code;
    std::string Error;

    template <class Reply>
    operator Reply() const {
        Reply reply;
        reply.Code = Code;
        reply.Error = Error;
        return reply;
    }
};

// A reply without data, which often means that a feature is off.
struct Accepted {
    template <class Reply>
    operator Reply() const {
        Reply reply;
        reply.Success = true;
        return reply;
    }
};

template <class Data>
pyxa::Response<Data> accept(Data data) {
    pyxa::Response<Data> reply = Accepted{};
    reply.Data = std::move(data);
    return reply;
}

// Proves that the game itself sends a call, and sends it now: its checksum holds the session's token and the call's
// number in the session. So nobody else can send it, nor send it again.
class Seal {
public:
    using Body = const pyxa::EncryptedRequestData& (*)(const pyxa::AnyRecord&);

    Seal(std::string_view name, Body body, std::string pyxa::SharedSecrets::* salt,
         std::int32_t pyxa::SharedSecrets::* start)
        : _name(name), _body(body), _salt(salt), _start(start) {}

    // Where the session's last answer to such a call is kept, with the number of the next.
    std::string place(const Call& call) const;

    // None where the proof fails.
    std::optional<std::int64_t> number(const Call& call, const pyxa::AnyRecord& body) const;
    std::optional<std::int64_t> ownNumber(const Call& call, const pyxa::AnyRecord& body) const;

private:
    bool fits(const Call& call, std::int64_t number, const pyxa::AnyRecord& body) const;

    std::string_view _name;
    Body _body;
    std::string pyxa::SharedSecrets::* _salt;
    std::int32_t pyxa::SharedSecrets::* _start;  // the number of a session's first call
};

// A rule without its types, for the table of rules.
class Rule {
public:
    struct Outcome {
        bool accepted;
        std::string reply;
    };

    template <class Reply>
    Rule(Reply (*rule)(Call&)) : reply(typeid(Reply)), body(typeid(void)) {
        apply = [rule](Call& call, const pyxa::AnyRecord&) { return outcome(rule(call)); };
    }

    template <class Reply, class Body>
    Rule(Reply (*rule)(Call&, const Body&)) : reply(typeid(Reply)), body(typeid(Body)) {
        apply = [rule](Call& call, const pyxa::AnyRecord& body) { return outcome(rule(call, *body.as<Body>())); };
    }

    template <class Reply, std::derived_from<pyxa::EncryptedRequestData> Body>
    Rule(std::string_view name, Reply (*rule)(Call&, const Body&), std::string pyxa::SharedSecrets::* salt,
         std::int32_t pyxa::SharedSecrets::* start)
        : Rule(rule) {
        const auto base = [](const pyxa::AnyRecord& body) -> const pyxa::EncryptedRequestData& {
            return *body.as<Body>();
        };
        seal.emplace(name, base, salt, start);
    }

    std::type_index reply;
    std::type_index body;
    std::function<Outcome(Call&, const pyxa::AnyRecord& body)> apply;
    std::optional<Seal> seal;  // of a call that moves credits

private:
    template <class Reply>
    static Outcome outcome(const Reply& reply) {
        return {reply.Success, engine::toJson(reply)};
    }
};

using Rules = std::map<std::string_view, Rule>;

}  // namespace server
