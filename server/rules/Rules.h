#pragma once
#include "server/Rule.h"

// The rules by the names of the calls that they answer, grouped as the records are.
namespace server {

Rules accountRules();
Rules wagerRules();

Rules allRules();

}  // namespace server
