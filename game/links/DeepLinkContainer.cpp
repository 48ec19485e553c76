/*
 * Takes a link apart into the fields of a DeepLinkContainer. The part behind the "?" is decoded
 * first; then its pairs are read, or those of a house link found in target_url, or another target
 * is kept as ShortUrl with the other fields empty. destination picks a place from what was read.
 */
#include "game/links/DeepLinkContainer.h"

#include <charconv>

namespace pyxa {

using namespace engine;
namespace {

// Without the mark the whole text comes back, so a bare list of pairs can be read as well.
std::string_view behind(std::string_view text, char mark) {
    const std::size_t at = text.find(mark);
    return at == std::string_view::npos ? text : text.substr(at + 1);
}

// "%20" and "+" are blanks.
std::string decode(std::string_view text) {
    std::string decoded;
    for (std::size_t i = 0; i < text.size(); i++) {
        int code = 0;
        const char* const first = text.data() + i + 1;
        // "100%" and "%zz" stay as they are: the two characters after the sign have to be there
        // and read as a hex number.
        if (text[i] == '%' && i + 2 < text.size() && std::from_chars(first, first + 2, code, 16).ptr == first + 2) {
            decoded += static_cast<char>(code);
            i += 2;
        } else {
            decoded += text[i] == '+' ? ' ' : text[i];
        }
    }
    return decoded;
}

}  // namespace

// A link may hold another one: a page of the house that asks for the same things, or a short link.
DeepLinkContainer DeepLinkContainer::of(std::string_view url) {
    constexpr std::string_view target = "target_url=", house = "https://pyxa-slots.example/";
    DeepLinkContainer link;
    const std::string query = decode(behind(url, '?'));
    const std::size_t at = query.find(target);
    if (at == std::string::npos) {
        link.read(query);
    } else if (const std::string_view inner = std::string_view(query).substr(at + target.size());
               inner.starts_with(house)) {
        link.read(behind(inner, '?'));
    } else {
        link.ShortUrl = inner;
    }
    return link;
}

void DeepLinkContainer::read(std::string_view pairs) {
    pairs = behind(pairs, '#');
    while (!pairs.empty()) {
        const std::string_view pair = pairs.substr(0, pairs.find('&'));
        // For "a=1&b=2" this takes off 4, the pair and its "&"; the last pair has no "&", so min
        // keeps it at 3.
        pairs.remove_prefix(std::min(pairs.size(), pair.size() + 1));
        const std::size_t at = pair.find('=');
        // A pair without "=" or with more than one is skipped whole.
        if (at == std::string_view::npos || pair.find('=', at + 1) != std::string_view::npos) continue;
        const std::string_view key = pair.substr(0, at);
        const std::pair<std::string_view, std::string*> known[] = {{"kt_type", &Type},  {"reward_link", &RewardToken},
                                                                   {"kt_st1", &Source}, {"kt_st2", &Link},
                                                                   {"slot", &SlotID},   {"world", &WorldID}};
        // Unknown keys are passed over, and of a key that comes twice the last value stays.
        for (const auto& [name, value] : known) {
            if (key == name) *value = pair.substr(at + 1);
        }
    }
}

std::optional<LinkDestination> DeepLinkContainer::destination() const {
    if (!SlotID.empty()) return LinkDestination{SlotID, true};
    if (!WorldID.empty()) return LinkDestination{WorldID, false};
    return {};
}

}  // namespace pyxa
