/*
 * Keeps keys and values in a table of SQLite, with a spare copy in a second file. The constructor
 * opens and checks the file, puts a damaged one aside, fills an empty table from the copy and,
 * where no file can be opened, goes on in memory for this run. Reading and writing then build one
 * short statement each, and save renews the copy.
 */
#include "engine/storage/Preferences.h"

#include <sqlite3.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>

#include "engine/base/Console.h"
#include "engine/storage/DatabaseFile.h"

namespace engine {
namespace {

// The text has to stay where it is until the statement has run.
void bindText(sqlite3_stmt* statement, int place, std::string_view text) {
    // A null pointer would be bound as NULL instead of as an empty text, and NULL equals no key.
    sqlite3_bind_text64(statement, place, text.data() ? text.data() : "", text.size(), SQLITE_STATIC, SQLITE_UTF8);
}

std::string putAside(const std::string& path) {
    std::string kept = path + ".damaged";
    // The first free name is taken, so earlier finds are kept: .damaged, .damaged-2, .damaged-3.
    for (int i = 2; access(kept.c_str(), F_OK) == 0; i++) kept = path + ".damaged-" + std::to_string(i);
    // The -wal file may hold changes that haven't reached the main file, so it moves along under
    // the matching name. The -shm file is only an index to it, which SQLite makes again.
    for (const char* part : {"", "-wal"}) std::rename((path + part).c_str(), (kept + part).c_str());
    std::remove((path + "-shm").c_str());
    return kept;
}

}  // namespace

Preferences::Preferences(const std::string& path) : _path(path), _file(nullptr, sqlite3_close) {
    int fault = open(path);
    std::string kept;
    if (fault == SQLITE_CORRUPT || fault == SQLITE_NOTADB) {
        // Closed before the files get other names, or SQLite would go on using them.
        _file.reset();
        kept = putAside(path);
        fault = open(path);
    }
    if (fault != SQLITE_OK) {
        _notice = "The game's memory in " + path + " can't be opened (" + sqlite3_errstr(fault) +
                  "): nothing will be remembered after this run.";
        _isLasting = false;
        open(":memory:");
    } else if (sqlite3_step(prepare("SELECT 1 FROM preferences").get()) == SQLITE_ROW) {
        copy();
    } else if (restore()) {
        console::write(console::Level::Warning, "The preferences were damaged or gone, and are those of their copy. " +
                                                    (kept.empty() ? "" : "The old file is now " + kept));
    } else {
        // Here the file was sound but empty, and a copy exists that couldn't be read, so the copy
        // is what gets put aside. On a first start there is neither, and no notice appears.
        if (kept.empty() && access((path + ".copy").c_str(), F_OK) == 0) kept = putAside(path + ".copy");
        if (!kept.empty())
            _notice = "The game's memory was damaged and starts afresh. The old file is now " + kept + ".";
    }
    if (!_notice.empty()) console::write(console::Level::Error, _notice);
}

// The copy is there whole or not at all, and like the original for the user alone.
void Preferences::copy() {
    std::string draft = _path + ".copy.XXXXXX";
    // Makes an empty file under a free name that only the user can read. VACUUM INTO accepts an
    // existing file as long as it is empty.
    const int file = mkstemp(draft.data());
    if (file < 0) return;
    ::close(file);
    if (execute("VACUUM INTO ?1", draft)) std::rename(draft.c_str(), (_path + ".copy").c_str());
    std::remove(draft.c_str());  // where it has become no copy
}

bool Preferences::restore() {
    const std::string copy = _path + ".copy";
    if (access(copy.c_str(), F_OK) != 0 || !execute("ATTACH ?1 AS copy", copy)) return false;
    // Both files have a table of this name, hence main and copy before it. Keys that are already
    // there keep their value.
    const bool isRestored = execute("INSERT OR IGNORE INTO main.preferences SELECT key, value FROM copy.preferences");
    execute("DETACH copy");
    return isRestored;
}

int Preferences::open(const std::string& path) {
    sqlite3* file = nullptr;
    int fault = openDatabase(path, file);
    // Handed over before the result is looked at, as SQLite wants even a failed connection closed.
    _file.reset(file);
    if (fault != SQLITE_OK) return fault;
    fault = sqlite3_exec(file,
                         "PRAGMA synchronous = NORMAL;"
                         "CREATE TABLE IF NOT EXISTS preferences (key TEXT PRIMARY KEY, value) WITHOUT ROWID",
                         nullptr, nullptr, nullptr);
    if (fault != SQLITE_OK) return fault;
    // A sound file gives the single row "ok". Any other text is a description of the damage and is
    // turned into SQLITE_CORRUPT, which makes the constructor put the file aside.
    Statement check = prepare("PRAGMA quick_check(1)");
    fault = sqlite3_step(check.get());
    if (fault != SQLITE_ROW) return fault;
    return std::string_view("ok") == reinterpret_cast<const char*>(sqlite3_column_text(check.get(), 0))
               ? SQLITE_OK
               : SQLITE_CORRUPT;
}

bool Preferences::has(std::string_view key) const {
    return sqlite3_step(find(key).get()) == SQLITE_ROW;
}

std::int32_t Preferences::get(std::string_view key, std::int32_t missing) const {
    Statement entry = find(key);
    // The column has no type of its own, so a value keeps the one it was stored with. A text "5"
    // isn't read as a number here but gives missing.
    bool found = sqlite3_step(entry.get()) == SQLITE_ROW && sqlite3_column_type(entry.get(), 0) == SQLITE_INTEGER;
    return found ? sqlite3_column_int(entry.get(), 0) : missing;
}

std::string Preferences::get(std::string_view key, std::string_view missing) const {
    Statement entry = find(key);
    bool found = sqlite3_step(entry.get()) == SQLITE_ROW && sqlite3_column_type(entry.get(), 0) == SQLITE_TEXT;
    if (!found) return std::string(missing);
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(entry.get(), 0));
    // The length comes from SQLite, so a text with a zero byte inside isn't cut short.
    return {text, static_cast<std::size_t>(sqlite3_column_bytes(entry.get(), 0))};
}

void Preferences::set(std::string_view key, std::int32_t value) {
    Statement entry = replace(key);
    sqlite3_bind_int(entry.get(), 2, value);
    run(std::move(entry));
}

void Preferences::set(std::string_view key, std::string_view value) {
    Statement entry = replace(key);
    bindText(entry.get(), 2, value);
    run(std::move(entry));
}

void Preferences::setOnce(std::string_view key, std::string_view value) {
    // A key that exists keeps its value, and that is no error.
    Statement entry = prepare("INSERT OR IGNORE INTO preferences VALUES (?1, ?2)", key);
    bindText(entry.get(), 2, value);
    run(std::move(entry));
}

void Preferences::removeAll(std::string_view except) {
    run(prepare("DELETE FROM preferences WHERE key <> ?1", except));
    // The copy has to go as well: the next start would take an emptied table for a lost one and
    // bring everything back.
    std::remove((_path + ".copy").c_str());
}

void Preferences::save() {
    // Brings what is still in the -wal file into the main file.
    run(prepare("PRAGMA wal_checkpoint(FULL)"));
    if (_isLasting) copy();  // otherwise the copy knows more
}

Preferences::Statement Preferences::find(std::string_view key) const {
    return prepare("SELECT value FROM preferences WHERE key = ?1", key);
}

Preferences::Statement Preferences::replace(std::string_view key) const {
    return prepare("INSERT OR REPLACE INTO preferences VALUES (?1, ?2)", key);
}

Preferences::Statement Preferences::prepare(const char* sql, std::string_view key) const {
    sqlite3_stmt* statement = nullptr;
    sqlite3_prepare_v2(_file.get(), sql, -1, &statement, nullptr);
    // Statements without a ?1 pass here too; binding then fails without effect. Where preparing
    // has failed, statement is null, and stepping it later reports the error.
    bindText(statement, 1, key);
    return {statement, sqlite3_finalize};
}

bool Preferences::execute(const char* sql, std::string_view text) {
    const int result = sqlite3_step(prepare(sql, text).get());
    return result == SQLITE_DONE || result == SQLITE_ROW;
}

void Preferences::run(Statement statement) {
    int result = sqlite3_step(statement.get());
    if (result == SQLITE_DONE || result == SQLITE_ROW) return;
    console::write(console::Level::Error, std::string("A preference can't be stored: ") + sqlite3_errmsg(_file.get()));
}

}  // namespace engine
