#pragma once
#include <functional>
#include <map>

#include "app/api/records/EncryptedRequest.h"
#include "app/api/records/ServerCall.h"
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

// A record of a type that only its rule knows.
struct AnyRecord {
    std::shared_ptr<void> holder;
    engine::Field field;  // all of it

    template <class T>
    static AnyRecord make() {
        auto record = std::make_shared<T>();
        return {record, engine::Field::of(*record)};
    }
    template <class T>
    const T& as() const {
        return *static_cast<const T*>(holder.get());
    }
};

// Proves that the game itself sends a call, and sends it now: its checksum holds the session's token and the call's
// number in the session. So nobody else can send it, nor send it again.
class Seal {
public:
    using Body = const pyxa::EncryptedRequestData& (*)(const AnyRecord&);

    Seal(std::string_view name, Body body, std::string pyxa::SharedSecrets::* salt,
         std::int32_t pyxa::SharedSecrets::* start)
        : _name(name), _body(body), _salt(salt), _start(start) {}

    // Where the session's last answer to such a call is kept, with the number of the next.
    std::string place(const Call& call) const;

    // None where the proof fails.
    std::optional<std::int64_t> number(const Call& call, const AnyRecord& body) const;
    std::optional<std::int64_t> ownNumber(const Call& call, const AnyRecord& body) const;

private:
    bool fits(const Call& call, std::int64_t number, const AnyRecord& body) const;

    std::string_view _name;
    Body _body;
    std::string pyxa::SharedSecrets::* _salt;
    std::int32_t pyxa::SharedSecrets::* _start;  // the number of a session's first call
};

// A call with the rule that answers it, without their types.
class Rule {
public:
    struct Outcome {
        bool accepted;
        std::string reply;
    };

    template <class Reply>
    Rule(const pyxa::ServerCall<Reply>& call, Reply (*rule)(Call&)) : call(call), reply(AnyRecord::make<Reply>) {
        apply = [rule](Call& call, const AnyRecord&) { return outcome(rule(call)); };
    }

    template <class Reply, class Body>
    Rule(const pyxa::ServerCall<Reply, Body>& call, Reply (*rule)(Call&, const Body&))
        : call(call), reply(AnyRecord::make<Reply>), body(AnyRecord::make<Body>) {
        apply = [rule](Call& call, const AnyRecord& body) { return outcome(rule(call, body.as<Body>())); };
    }

    template <class Reply, std::derived_from<pyxa::EncryptedRequestData> Body>
    Rule(const pyxa::ServerCall<Reply, Body>& call, Reply (*rule)(Call&, const Body&),
         std::string pyxa::SharedSecrets::* salt, std::int32_t pyxa::SharedSecrets::* start)
        : Rule(call, rule) {
        const auto base = [](const AnyRecord& body) -> const pyxa::EncryptedRequestData& { return body.as<Body>(); };
        seal.emplace(call.Name, base, salt, start);
    }

    pyxa::AnyCall call;
    AnyRecord (*reply)();           // makes an empty one
    AnyRecord (*body)() = nullptr;  // the same, where the call has one
    std::function<Outcome(Call&, const AnyRecord& body)> apply;
    std::optional<Seal> seal;  // of a call that moves credits

private:
    template <class Reply>
    static Outcome outcome(const Reply& reply) {
        return {reply.Success, engine::toJson(reply)};
    }
};

using Rules = std::vector<Rule>;

}  // namespace server
