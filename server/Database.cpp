/*
 * Runs SQL on an SQLite file and hands back rows as text. Each statement is prepared on first use,
 * kept by its text and reset after a run; errors become exceptions through fail.
 */
#include "server/Database.h"

#include <sqlite3.h>

#include <cerrno>
#include <stdexcept>

#include "engine/storage/DatabaseFile.h"

namespace server {

Database::Database(const std::string& file) : _name(file) {
    try {
        if (engine::openDatabase(file, _file) != SQLITE_OK) fail();
        run("PRAGMA synchronous = FULL");
        run("PRAGMA foreign_keys = ON");
    } catch (...) {
        // The destructor doesn't run for a constructor that throws, so what was opened is closed
        // here.
        close();
        throw;
    }
}

Database::~Database() {
    close();
}

void Database::close() {
    // Statements go first: sqlite3_close refuses while any is left.
    for (auto& [text, statement] : _statements) sqlite3_finalize(statement);
    sqlite3_close(_file);
}

std::vector<Database::Row> Database::run(const char* text, std::initializer_list<Value> values) {
    sqlite3_stmt* statement = prepared(text);
    int place = 0;
    for (const Value& value : values) {
        place++;
        if (const auto* number = std::get_if<std::int64_t>(&value)) {
            sqlite3_bind_int64(statement, place, *number);
        } else {
            std::string_view bytes = std::get<std::string_view>(value);
            // A null pointer would bind NULL, so empty text gets a real address.
            sqlite3_bind_text64(statement, place, bytes.empty() ? "" : bytes.data(), bytes.size(), SQLITE_STATIC,
                                SQLITE_UTF8);
        }
    }
    std::vector<Row> rows;
    int step = 0;
    while ((step = sqlite3_step(statement)) == SQLITE_ROW) {
        Row& row = rows.emplace_back();
        for (int i = 0; i < sqlite3_column_count(statement); i++) {
            const auto* bytes = reinterpret_cast<const char*>(sqlite3_column_text(statement, i));
            // NULL becomes an empty string, and numbers arrive as their digits.
            row.emplace_back(bytes ? bytes : "", static_cast<std::size_t>(sqlite3_column_bytes(statement, i)));
        }
    }
    // Also after a failed step, so the kept statement can run again.
    sqlite3_reset(statement);
    if (step != SQLITE_DONE) fail();
    return rows;
}

sqlite3_stmt* Database::prepared(const char* text) {
    sqlite3_stmt*& statement = _statements[text];
    if (!statement && sqlite3_prepare_v2(_file, text, -1, &statement, nullptr) != SQLITE_OK) fail();
    return statement;
}

void Database::fail() const {
    // The low byte is the primary code: 778, a failed write, gives 10, SQLITE_IOERR.
    const bool isFull = (sqlite3_errcode(_file) & 0xff) == SQLITE_IOERR && sqlite3_system_errno(_file) == ENOSPC;
    throw std::runtime_error("Can't use the players' file " + _name + ": " +
                             (isFull ? sqlite3_errstr(SQLITE_FULL) : sqlite3_errmsg(_file)));
}

}  // namespace server
