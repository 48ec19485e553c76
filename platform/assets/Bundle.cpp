#include "platform/assets/Bundle.h"

#include <charconv>

#include "core/utility/Crypto.h"

namespace pyxa {
namespace {

constexpr std::size_t BLOCK = 512;  // of an archive: each file has one as its header, and fills up the last of its own

// The text in a place of a header, which may take all of it.
std::string_view textAt(std::string_view header, std::size_t at, std::size_t length) {
    const std::string_view place = header.substr(at, length);
    return place.substr(0, place.find('\0'));
}

}  // namespace

std::shared_ptr<const Bundle> Bundle::open(std::string archive, std::string_view name) {
    if (!name.ends_with("_" + sha256(archive).substr(0, 32))) return nullptr;
    return std::shared_ptr<const Bundle>(new Bundle(std::move(archive)));
}

Bundle::Bundle(std::string archive) : _archive(std::move(archive)) {
    std::string_view rest = _archive;
    while (rest.size() >= BLOCK && rest[0] != '\0') {
        const std::string_view folder = textAt(rest, 345, 155), name = textAt(rest, 0, 100),
                               digits = textAt(rest, 124, 12);
        std::size_t size = 0;
        std::from_chars(digits.data(), digits.data() + digits.size(), size, 8);
        const bool isFile = rest[156] == '0';
        rest.remove_prefix(BLOCK);
        if (isFile)
            _files[std::string(folder) + (folder.empty() ? "" : "/") + std::string(name)] = rest.substr(0, size);
        rest.remove_prefix(std::min(rest.size(), (size + BLOCK - 1) / BLOCK * BLOCK));
    }
}

std::optional<std::string_view> Bundle::find(std::string_view asset) const {
    const auto file = _files.find(asset);
    return file == _files.end() ? std::nullopt : std::optional(file->second);
}

}  // namespace pyxa
