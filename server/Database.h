#pragma once
#include <cstdint>
#include <initializer_list>
#include <map>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace server {

// The file that keeps the players. What is committed survives the server, killed or not, and a power cut.
// Values never become part of a statement's text. What SQLite can't do is thrown as std::runtime_error.
class Database {
public:
    using Value = std::variant<std::int64_t, std::string_view>;
    using Row = std::vector<std::string>;

    explicit Database(const std::string& file);
    ~Database();
    Database(const Database&) = delete;

    // The statement must be a literal: it is prepared once and found again by its address.
    std::vector<Row> run(const char* statement, std::initializer_list<Value> values = {});

private:
    void close();
    sqlite3_stmt* prepared(const char* statement);
    [[noreturn]] void fail() const;

    const std::string _name;
    sqlite3* _file = nullptr;
    std::map<const char*, sqlite3_stmt*> _statements;
};

}  // namespace server
