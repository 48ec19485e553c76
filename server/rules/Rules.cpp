#include "server/rules/Rules.h"

namespace server {

Rules allRules() {
    Rules all;
    for (Rules rules : {accountRules(), bingoRules(), bonusRules(), challengeRules(), gameRules(), inboxRules(),
                        jackpotRules(), miniGameRules(), offerRules(), statisticsRules(), storeRules(),
                        tournamentRules(), wagerRules(), worldRules()}) {
        all.merge(rules);
    }
    return all;
}

}  // namespace server
