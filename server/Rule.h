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
    std::function<std::string(Call&, std::string_view target)> read;  // gives the reply to another read

    Database& database;
    const Content& content;
    const Kelvra::Pyxa::SharedSecrets& secrets;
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
Kelvra::Pyxa::Response<Data> accept(Data data) {
    Kelvra::Pyxa::Response<Data> reply = Accepted{};
    reply.Data = std::move(data);
    return reply;
}

// A rule without its types, for the table of rules.
class Rule {
public:
    struct Outcome {
        bool accepted;
        std::string reply;
    };

    template <class Reply>
    Rule(Reply (*rule)(Call&)) : reply(typeid(Reply)), body(typeid(void)) {
        apply = [rule](Call& call, const Kelvra::Pyxa::AnyRecord&) { return outcome(rule(call)); };
    }

    template <class Reply, class Body>
    Rule(Reply (*rule)(Call&, const Body&)) : reply(typeid(Reply)), body(typeid(Body)) {
        apply = [rule](Call& call, const Kelvra::Pyxa::AnyRecord& body) {
            return outcome(rule(call, *body.as<Body>()));
        };
        hasChecksum = std::derived_from<Body, Kelvra::Pyxa::EncryptedRequestData>;
    }

    std::type_index reply;
    std::type_index body;
    std::function<Outcome(Call&, const Kelvra::Pyxa::AnyRecord& body)> apply;
    bool hasChecksum = false;  // its body

private:
    template <class Reply>
    static Outcome outcome(const Reply& reply) {
        return {reply.Success, engine::toJson(reply)};
    }
};

using Rules = std::map<std::string_view, Rule>;

}  // namespace server
