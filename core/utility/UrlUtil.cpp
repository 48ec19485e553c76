/*
 * Passes an address on to the function that the program has set, if its scheme is on a short list
 * and it holds no blanks. A refused address is logged; without an opener an allowed one is dropped
 * silently.
 */
#include "core/utility/UrlUtil.h"

#include <algorithm>

#include "core/logging/LogMan.h"

namespace pyxa {
namespace {

std::function<void(const std::string&)>& opener() {
    static std::function<void(const std::string&)> opener;
    return opener;
}

// Changes only ASCII letters, so the result doesn't depend on the system's language.
std::string lowerCase(std::string_view text) {
    std::string lower(text);
    std::ranges::transform(lower, lower.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; });
    return lower;
}

bool isAllowed(std::string_view url) {
    // Without a colon the scheme is the whole address, and the comparison of sizes below refuses
    // it.
    const std::string scheme = lowerCase(url.substr(0, url.find(':')));
    // Control characters count as blanks; bytes of UTF-8 that are negative as a char don't.
    const auto isBlank = [](char c) { return c >= 0 && c <= ' '; };
    return scheme.size() < url.size() && std::ranges::none_of(url, isBlank) &&
           (scheme == "https" || scheme == "http" || scheme == "mailto" || scheme == "market" || scheme == "amzn");
}

}  // namespace

void UrlUtil::openURL(const std::string& url) {
    static ILog& log = LogMan::getClassLogger<UrlUtil>();
    if (!isAllowed(url)) return log.w("Refused to open {0}", {url});
    if (opener()) opener()(url);
}

void UrlUtil::setOpener(std::function<void(const std::string&)> value) {
    opener() = std::move(value);
}

}  // namespace pyxa
