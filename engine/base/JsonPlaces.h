#pragma once
#include <map>
#include <string>
#include <string_view>

namespace engine {

// Where each value of a JSON text begins, by its path: "Worlds.3.MinBet". For errors that a person can find in a file.
class JsonPlaces {
public:
    explicit JsonPlaces(std::string_view json);  // that can be read

    std::ptrdiff_t lineOf(std::string path) const;       // of what the value is missing in, where there is none
    const std::string& twice() const { return _twice; }  // an error, if a name stands in one place twice
    // The number there, as it is written.
    std::string_view numberAt(const std::string& path) const;

private:
    void read(const std::string& path);
    void readParts(const std::string& path, bool areNamed);
    std::string readText();
    void skipSpace();
    std::ptrdiff_t lineAt(std::size_t place) const;

    const std::string_view _json;
    std::size_t _at = 0;
    std::map<std::string, std::size_t> _places;
    std::string _twice;
};

}  // namespace engine
