#pragma once
#include "server/ContentFile.h"

namespace server {

struct Content;
struct HouseRules;

// A slip in content/server would take coins from players, or take something from the game without a word. These throw
// with the file, the line and what would be right.

// No amount is below 0, and none is missing that the casino can't do without.
void checkAmounts(const ContentFile& file, const std::string& name, engine::Field record);
// What a table names is there: a machine, a gift, a picture.
void checkNames(const Content& content);
// After that: what stands in different places fits together, and no world stays shut for ever.
void checkSense(const Content& content, const HouseRules& house);

}  // namespace server
