#include "core/utility/UrlUtil.h"

#include <algorithm>

#include "core/logging/LogMan.h"

namespace Kelvra::Zimbre {
namespace {

std::function<void(const std::string&)>& opener() {
    static std::function<void(const std::string&)> opener;
    return opener;
}

bool isAllowed(std::string_view url) {
    std::string scheme(url.substr(0, url.find(':')));
    std::ranges::transform(scheme, scheme.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; });
    return scheme.size() < url.size() &&
           std::ranges::none_of(
               url, [](char c) { return c >= 0 && c <= ' '; }) &&
           (scheme == "https" || scheme == "http" || scheme == "mailto" || scheme == "market" || scheme == "amzn");
}

}  // namespace

std::string UrlUtil::GetSupportURL(bool isVIPSpent) {
    return isVIPSpent ? "vip@pyxa-slots.example" : "support@pyxa-slots.example";
}

void UrlUtil::OpenURL(const std::string& url) {
    static ILog& log = LogMan::getClassLogger<UrlUtil>();
    if (!isAllowed(url)) return log.w("Refused to open {0}", {url});
    if (opener()) opener()(url);
}

void UrlUtil::setOpener(std::function<void(const std::string&)> value) {
    opener() = std::move(value);
}

}  // namespace Kelvra::Zimbre
