#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

struct sqlite3;
struct sqlite3_stmt;

namespace engine {

// The small values the game remembers between runs: flags, counters, identifiers, lists as text. All share
// one flat space of keys in one file. A change outlives a killed game at once, and a power cut once saved.
class Preferences {
public:
    // A damaged file is put aside, and its copy takes its place, which is made at each start and whenever it is saved.
    explicit Preferences(const std::string& path);

    // What the player has to know: that the game has forgotten what it knew, or is going to.
    const std::string& notice() const { return _notice; }
    bool isLasting() const { return _isLasting; }  // false: the file can't be opened, and nothing outlives this run

    bool has(std::string_view key) const;

    // A key that is missing, or holds another kind of value, reads as the default.
    std::int32_t get(std::string_view key, std::int32_t missing) const;
    std::string get(std::string_view key, std::string_view missing) const;

    void set(std::string_view key, std::int32_t value);
    void set(std::string_view key, std::string_view value);
    void setOnce(std::string_view key, std::string_view value);  // only where there is none

    void removeAll(std::string_view except = {});  // from the copy, too
    void save();

private:
    using File = std::unique_ptr<sqlite3, int (*)(sqlite3*)>;
    using Statement = std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>;

    int open(const std::string& path);
    void copy();
    bool restore();
    bool execute(const char* sql, std::string_view text = {});  // false where it fails
    Statement prepare(const char* sql, std::string_view key = {}) const;
    Statement find(std::string_view key) const;
    Statement replace(std::string_view key) const;
    void run(Statement statement);

    std::string _path;
    std::string _notice;
    bool _isLasting = true;
    File _file;
};

}  // namespace engine
