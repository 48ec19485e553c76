#pragma once

namespace server {

struct Content;

// What a table names and isn't there would vanish without a word: a machine from its world, an offer from the game.
// Of two that have the same name, only the first would be found. Throws with the file and the name.
void checkNames(const Content& content);

}  // namespace server
