/*
 * Joins the rules of the groups into one list, in the order in which the loop names them.
 */
#include "server/rules/Rules.h"

namespace server {

Rules allRules() {
    Rules all;
    // Taken by value: the elements of an initializer list are const, so nothing could be moved out
    // of them.
    for (Rules rules : {accountRules(), bingoRules(), bonusRules(), challengeRules(), gameRules(), inboxRules(),
                        jackpotRules(), miniGameRules(), offerRules(), statisticsRules(), storeRules(),
                        tournamentRules(), wagerRules(), worldRules()}) {
        std::ranges::move(rules, std::back_inserter(all));
    }
    return all;
}

}  // namespace server
