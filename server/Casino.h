#pragma once
#include "app/api/records/Pass.h"
#include "server/Rule.h"
#include "server/http/Http.h"

namespace server {

// The whole server but its sockets: answers one request after another by the rules of its table.
// A refused request changes nothing. Nothing is certain before save() has succeeded.
class Casino {
public:
    explicit Casino(const std::string& dataFolder, HouseRules house = {});  // throws where the folder can't be used

    std::string pass() const { return passOf(_secrets); }  // of the user's games
    HttpReply answer(const HttpRequest& request);
    bool save();

private:
    const Rule* find(std::string_view method, std::string_view target) const;
    std::optional<Rule::Outcome> attempt(const Rule& rule, const HttpRequest& request);
    Rule::Outcome apply(const Rule& rule, const HttpRequest& request, Call& call);
    void remember(const Call& call, const std::string& place, const std::string& request, const std::string& reply,
                  std::int64_t next);
    std::string read(Call& call, std::string_view target);
    std::int32_t enter(Call& call, std::string& document);
    void keep(const Call& call, const std::string& document);

    const std::string _dataFolder;
    const HouseRules _house;
    Database _database;
    Content _content;
    pyxa::SharedSecrets _secrets;
    engine::Random _random;
    std::map<std::string, Rule, std::less<>> _rules;  // by method and path
    bool _changing = false;                           // a transaction is open
    bool _failed = false;                             // and must not be saved
    std::string _lastFault;                           // of a rule
};

}  // namespace server
