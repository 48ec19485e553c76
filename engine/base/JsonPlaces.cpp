/*
 * Goes through a JSON text once and notes where its values begin, under dotted paths in lower
 * case. The reading methods share _at, the next unread place, and move it on without checking the
 * syntax, so the text must have been parsed before. Lookups go back to the text, of which just a
 * view is kept: it must outlive this object.
 */
#include "engine/base/JsonPlaces.h"

#include <algorithm>

namespace engine {
namespace {

constexpr std::string_view SPACE = " \t\r\n\xEF\xBB\xBF";  // with the mark that some editors put first
constexpr std::string_view NUMBER_ENDS = ",]} \t\r\n";

// As records are read.
std::string inLowerCase(std::string name) {
    for (char& c : name) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
    return name;
}

}  // namespace

JsonPlaces::JsonPlaces(std::string_view json) : _json(json) {
    read("");
}

std::ptrdiff_t JsonPlaces::lineOf(std::string path) const {
    path = inLowerCase(std::move(path));
    // Falls back from worlds.3.minbet to worlds.3, then worlds, then the empty path. The
    // constructor has noted that one, so the loop ends.
    for (;;) {
        if (const auto found = _places.find(path); found != _places.end()) return lineAt(found->second);
        const std::size_t inner = path.rfind('.');
        path.resize(inner == path.npos ? 0 : inner);
    }
}

std::string_view JsonPlaces::numberAt(const std::string& path) const {
    const auto found = _places.find(inLowerCase(path));
    if (found == _places.end()) return "";
    // If the number ends the text, the search gives npos and substr stops at the end.
    return _json.substr(found->second, _json.find_first_of(NUMBER_ENDS, found->second) - found->second);
}

std::ptrdiff_t JsonPlaces::lineAt(std::size_t place) const {
    return 1 + std::ranges::count(_json.substr(0, place), '\n');
}

void JsonPlaces::read(const std::string& path) {
    skipSpace();
    // The first place stays noted. Names that differ only in case count as the same, as they do
    // for the Reader.
    if (!_places.try_emplace(inLowerCase(path), _at).second && _twice.empty())
        _twice =
            "line " + std::to_string(lineAt(_at)) + ": " + path.substr(path.rfind('.') + 1) + " stands there twice";
    const char first = _json[_at];
    if (first == '"') {
        readText();
    } else if (first == '{' || first == '[') {
        readParts(path.empty() ? "" : path + ".", first == '{');
    } else {
        _at = std::min(_json.find_first_of(NUMBER_ENDS, _at), _json.size());
    }
}

void JsonPlaces::readParts(const std::string& path, bool areNamed) {
    const auto isOver = [this] {
        skipSpace();
        return _json[_at] == '}' || _json[_at] == ']';
    };
    _at++;
    for (int i = 0; !isOver(); i++) {
        if (_json[_at] == ',') _at++;
        skipSpace();
        const std::string name = areNamed ? readText() : std::to_string(i);
        skipSpace();
        if (areNamed) _at++;  // the colon
        read(path + name);
    }
    _at++;
}

// Returns the characters between the quotes with escapes as written, and leaves _at behind the
// closing quote. A backslash skips two characters, so an escaped quote doesn't end the text.
std::string JsonPlaces::readText() {
    const std::size_t begin = ++_at;
    while (_json[_at] != '"') _at += _json[_at] == '\\' ? 2 : 1;
    return std::string(_json.substr(begin, _at++ - begin));
}

void JsonPlaces::skipSpace() {
    _at = std::min(_json.find_first_not_of(SPACE, _at), _json.size());
}

}  // namespace engine
