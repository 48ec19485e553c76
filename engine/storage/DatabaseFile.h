#pragma once
#include <string>

struct sqlite3;

namespace engine {

// Opens a file of SQLite that several games may use at once and that only the user can read. It is made where it is
// missing. Returns SQLite's code; the database has to be closed in any case.
int openDatabase(const std::string& path, sqlite3*& database);

}  // namespace engine
