#pragma once
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace pyxa {

// Assets that are downloaded together, as a tar archive. scripts/bundle packs them.
class Bundle {
public:
    // None where the archive isn't the one whose digest the name ends with.
    static std::shared_ptr<const Bundle> open(std::string archive, std::string_view name);

    std::optional<std::string_view> find(std::string_view asset) const;

private:
    explicit Bundle(std::string archive);

    const std::string _archive;
    std::map<std::string, std::string_view, std::less<>> _files;
};

}  // namespace pyxa
