#include "server/rules/Rules.h"

namespace server {

Rules allRules() {
    Rules all;
    for (Rules rules : {accountRules(), wagerRules()}) all.merge(rules);
    return all;
}

}  // namespace server
