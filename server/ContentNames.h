#pragma once

namespace server {

struct Content;

// What a table names and isn't there would vanish without a word: a machine from its world, an offer from the game.
// Throws with the file, the line and the name.
void checkNames(const Content& content);

}  // namespace server
