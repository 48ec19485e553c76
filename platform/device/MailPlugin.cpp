#include "platform/device/MailPlugin.h"

#include "core/utility/StringUtil.h"
#include "core/utility/UrlUtil.h"

namespace pyxa {
namespace {

// Mail programs know blanks and line breaks only in this form.
std::string escaped(std::string_view text) {
    std::string result;
    for (const char c : text) result += c == ' ' ? "%20" : c == '\n' ? "%0D%0A" : StringUtil::escapeURL({&c, 1});
    return result;
}

}  // namespace

void MailPlugin::sendMail(const std::string& email, std::string_view subject, std::string_view body) {
    UrlUtil::openURL("mailto:" + email + "?subject=" + escaped(subject) + "&body=" + escaped(body));
}

}  // namespace pyxa
