#pragma once
#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "engine/base/JsonPlaces.h"

namespace server {

// A file that a host writes by hand. Whatever is wrong there is told with its line, and with what would be right.
class ContentFile {
public:
    // Of content/server: "map". With what was read from it, each name in there is found by its place.
    explicit ContentFile(const std::string& name, std::optional<engine::Field> record = std::nullopt);
    ContentFile(std::string path, std::string text) : _path(std::move(path)), _text(std::move(text)) {}

    void read(engine::Field record) const;

    // Of the value with this path, such as "Worlds.3.Goals", or of what it is missing in.
    void require(bool isRight, const std::string& path, const std::string& otherwise) const {
        if (!isRight) fail(engine::JsonPlaces(_text).lineOf(path), otherwise);
    }

    template <class Known>
    void expect(const char* kind, std::string_view name, const Known& known) const {
        if (std::ranges::count(known, name) == 0)
            miss(kind, name, engine::alternativesTo(name, {std::begin(known), std::end(known)}));
    }
    void expectOnce(const char* kind, std::vector<std::string_view> names) const;
    [[noreturn]] void miss(const char* kind, std::string_view name, const std::string& instead = "") const {
        failAt(name, std::string("there is no ") + kind + " \"" + std::string(name) + '"' + instead);
    }
    [[noreturn]] void failAt(std::string_view name, const std::string& fault) const;

private:
    [[noreturn]] void fail(std::ptrdiff_t line, const std::string& fault) const;

    std::string _path, _text;
    std::optional<engine::Field> _record;
};

}  // namespace server
