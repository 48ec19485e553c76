#include "engine/storage/Preferences.h"

#include <sqlite3.h>

#include <cstdio>

#include "engine/base/Console.h"
#include "engine/storage/DatabaseFile.h"

namespace engine {
namespace {

// The text has to stay where it is until the statement has run.
void bindText(sqlite3_stmt* statement, int place, std::string_view text) {
    sqlite3_bind_text64(statement, place, text.data() ? text.data() : "", text.size(), SQLITE_STATIC, SQLITE_UTF8);
}

void putAside(const std::string& path) {
    for (const char* part : {"", "-wal"}) std::rename((path + part).c_str(), (path + ".damaged" + part).c_str());
    std::remove((path + "-shm").c_str());
}

}  // namespace

Preferences::Preferences(const std::string& path) : _file(nullptr, sqlite3_close) {
    int fault = open(path);
    if (fault == SQLITE_CORRUPT || fault == SQLITE_NOTADB) {
        _file.reset();
        putAside(path);
        console::write(console::Level::Warning,
                       "The preferences were damaged and start afresh. The old file is now " + path + ".damaged");
        fault = open(path);
    }
    if (fault == SQLITE_OK) return;
    console::write(console::Level::Error, "The preferences in " + path + " can't be opened (" + sqlite3_errstr(fault) +
                                              "): nothing will be remembered after this run.");
    open(":memory:");
}

int Preferences::open(const std::string& path) {
    sqlite3* file = nullptr;
    int fault = openDatabase(path, file);
    _file.reset(file);
    if (fault != SQLITE_OK) return fault;
    fault = sqlite3_exec(file,
                         "PRAGMA synchronous = NORMAL;"
                         "CREATE TABLE IF NOT EXISTS preferences (key TEXT PRIMARY KEY, value) WITHOUT ROWID",
                         nullptr, nullptr, nullptr);
    if (fault != SQLITE_OK) return fault;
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
    bool found = sqlite3_step(entry.get()) == SQLITE_ROW && sqlite3_column_type(entry.get(), 0) == SQLITE_INTEGER;
    return found ? sqlite3_column_int(entry.get(), 0) : missing;
}

float Preferences::get(std::string_view key, float missing) const {
    Statement entry = find(key);
    bool found = sqlite3_step(entry.get()) == SQLITE_ROW && sqlite3_column_type(entry.get(), 0) == SQLITE_FLOAT;
    return found ? static_cast<float>(sqlite3_column_double(entry.get(), 0)) : missing;
}

std::string Preferences::get(std::string_view key, std::string_view missing) const {
    Statement entry = find(key);
    bool found = sqlite3_step(entry.get()) == SQLITE_ROW && sqlite3_column_type(entry.get(), 0) == SQLITE_TEXT;
    if (!found) return std::string(missing);
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(entry.get(), 0));
    return {text, static_cast<std::size_t>(sqlite3_column_bytes(entry.get(), 0))};
}

void Preferences::set(std::string_view key, std::int32_t value) {
    Statement entry = replace(key);
    sqlite3_bind_int(entry.get(), 2, value);
    run(std::move(entry));
}

void Preferences::set(std::string_view key, float value) {
    Statement entry = replace(key);
    sqlite3_bind_double(entry.get(), 2, static_cast<double>(value));
    run(std::move(entry));
}

void Preferences::set(std::string_view key, std::string_view value) {
    Statement entry = replace(key);
    bindText(entry.get(), 2, value);
    run(std::move(entry));
}

void Preferences::setOnce(std::string_view key, std::string_view value) {
    Statement entry = prepare("INSERT OR IGNORE INTO preferences VALUES (?1, ?2)", key);
    bindText(entry.get(), 2, value);
    run(std::move(entry));
}

void Preferences::remove(std::string_view key) {
    run(prepare("DELETE FROM preferences WHERE key = ?1", key));
}

void Preferences::removeAll() {
    run(prepare("DELETE FROM preferences"));
}

void Preferences::save() {
    run(prepare("PRAGMA wal_checkpoint(FULL)"));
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
    bindText(statement, 1, key);
    return {statement, sqlite3_finalize};
}

void Preferences::run(Statement statement) {
    int result = sqlite3_step(statement.get());
    if (result == SQLITE_DONE || result == SQLITE_ROW) return;
    console::write(console::Level::Error, std::string("A preference can't be stored: ") + sqlite3_errmsg(_file.get()));
}

}  // namespace engine
