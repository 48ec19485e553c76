#include "core/utility/StringUtil.h"

#include <openssl/evp.h>

#include <algorithm>
#include <stdexcept>

#include "core/utility/Crypto.h"
#include "engine/base/Format.h"
#include "engine/base/Locale.h"
#include "engine/base/Text.h"

namespace pyxa {
namespace {

constexpr int DEFAULT_RICH_TEXT_SIZE = 70;
constexpr std::string_view DEFAULT_COLOR = "white";

// Cuts a number to so many characters and drops a fraction that has become zero: "10.05" to "10".
std::string cutString(std::string text, std::size_t length) {
    text.resize(std::min(text.size(), length));
    std::size_t dot = text.find('.');
    if (dot != std::string::npos && text.find_first_not_of('0', dot + 1) == std::string::npos) text.resize(dot);
    return text;
}

std::string getUSFormat(std::int64_t number, int length) {
    struct Unit {
        std::int64_t size;
        char letter;
    };
    constexpr Unit units[] = {
        {1'000'000'000'000'000, 'Q'}, {1'000'000'000'000, 'T'}, {1'000'000'000, 'B'}, {1'000'000, 'M'}, {1'000, 'K'}};
    if (number <= 9'999) return StringUtil::getPriceFormat(number);
    const Unit& unit = *std::ranges::find_if(units, [&](const Unit& each) { return number >= each.size; });
    const int parts = length == 4 ? 100 : 1000;
    const std::int64_t kept = number / (unit.size / parts);
    return cutString(engine::numberText(static_cast<double>(kept) / parts), static_cast<std::size_t>(length)) +
           unit.letter;
}

void replaceAll(std::string& text, std::string_view what, std::string_view with) {
    for (std::size_t at = 0; (at = text.find(what, at)) != std::string::npos; at += with.size()) {
        text.replace(at, what.size(), with);
    }
}

constexpr bool isDigit(char c) {
    return c >= '0' && c <= '9';
}
constexpr bool isLetterOrDigit(char c) {
    return isDigit(c) || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}
constexpr bool isForeign(char c) {  // a part of a letter outside ASCII
    return static_cast<unsigned char>(c) >= 0x80;
}

bool isQuotedName(std::string_view name) {
    return name.size() > 2 && name.starts_with('"') && name.ends_with('"') && name[name.size() - 2] != '\\' &&
           name.find('\n') == std::string_view::npos;
}

bool isMailName(std::string_view name) {
    if (isQuotedName(name)) return true;
    if (name.empty() || !isLetterOrDigit(name.front()) || !isLetterOrDigit(name.back())) return false;
    return name.find("..") == std::string_view::npos && std::ranges::all_of(name, [](char c) {
               return isLetterOrDigit(c) || isForeign(c) ||
                      std::string_view(".!#$%&'*+/=?^`{}|~-_").find(c) != std::string_view::npos;
           });
}

std::vector<std::string_view> splitAtDots(std::string_view text) {
    std::vector<std::string_view> parts;
    for (std::size_t dot; (dot = text.find('.')) != std::string_view::npos; text.remove_prefix(dot + 1)) {
        parts.push_back(text.substr(0, dot));
    }
    parts.push_back(text);
    return parts;
}

bool isNumericHost(std::string_view host) {
    if (!host.starts_with('[') || !host.ends_with(']')) return false;
    auto parts = splitAtDots(host.substr(1, host.size() - 2));
    return parts.size() == 4 && std::ranges::all_of(parts, [](std::string_view part) {
               return !part.empty() && part.size() <= 3 && std::ranges::all_of(part, isDigit);
           });
}

bool isHostLabel(std::string_view label) {
    return !label.empty() && label.size() <= 63 && (isLetterOrDigit(label[0]) || isForeign(label[0])) &&
           std::ranges::all_of(label,
                               [](char c) { return isLetterOrDigit(c) || isForeign(c) || c == '-' || c == '_'; });
}

bool isMailHost(std::string_view host) {
    if (isNumericHost(host)) return true;
    auto labels = splitAtDots(host);
    if (labels.size() < 2 || !std::ranges::all_of(labels, isHostLabel)) return false;
    std::string_view top = labels.back();
    std::size_t length = engine::characterCount(top);
    return length >= 2 && length <= 24 && top.back() != '-' && top.find('_') == std::string_view::npos;
}

}  // namespace

std::string StringUtil::getPriceFormat(std::int64_t price) {
    return engine::groupThousands(engine::numberText(price));
}

std::string StringUtil::getUSFormat4Symbols(std::int64_t number) {
    return getUSFormat(number, 4);
}

std::string StringUtil::getUSFormat5Symbols(std::int64_t number) {
    return getUSFormat(number, 5);
}

std::string StringUtil::getAmount(std::int64_t number, std::size_t digits) {
    return std::to_string(number).size() <= digits ? getPriceFormat(number) : getUSFormat5Symbols(number);
}

std::string StringUtil::getFormattedCredits(std::int64_t value) {
    return engine::Locale::current().number(getPriceFormat(value));
}

std::string StringUtil::getFormattedPrice(Decimal price, std::string_view isoCurrencyCode) {
    bool isDollar = isoCurrencyCode == "USD" || isoCurrencyCode == "CAD";
    return (isDollar ? "$" : "") + engine::Locale::current().number(price.text());
}

std::string StringUtil::getFormattedCurrencyString(Decimal price, std::string_view isoCurrencyCode) {
    std::string text = engine::Locale::current().number(engine::groupThousands(price.rounded(2).text()));
    if (isoCurrencyCode == "USD") return "$" + text;
    return (isoCurrencyCode == "CAD" ? "$" : "") + text + " " + std::string(isoCurrencyCode);
}

std::string StringUtil::getFormattedCurrency(std::string_view isoCurrencyCode) {
    return isoCurrencyCode == "USD" ? "" : std::string(isoCurrencyCode);
}

std::string StringUtil::setRichTextColor(std::string_view text, std::string_view color) {
    if (text.empty()) return "";
    return engine::format("<color={0}>{1}</color>", {color.empty() ? DEFAULT_COLOR : color, text});
}

std::string StringUtil::setRichTextSize(std::string_view text, int size) {
    if (text.empty()) return "";
    return engine::format("<size={0}>{1}</size>", {size < 1 ? DEFAULT_RICH_TEXT_SIZE : size, text});
}

std::string StringUtil::setRichText(std::string_view text, int size, std::string_view color) {
    return setRichTextSize(setRichTextColor(text, color), size);
}

std::string StringUtil::stringFormat(std::string format, const std::vector<std::string>& args) {
    for (std::size_t i = 0; i < args.size(); i++) replaceAll(format, "{" + std::to_string(i) + "}", args[i]);
    return format;
}

std::string StringUtil::richTextStringFormat(std::string format, int size, std::string_view color,
                                             std::vector<std::string> args) {
    for (std::string& arg : args) arg = setRichText(arg, size, color);
    return stringFormat(std::move(format), args);
}

// One pass from left to right: a value that holds braces can't pull another variable, such as the session's
// token, into an address.
ValueOrError<std::string> StringUtil::replaceVariables(std::string_view text,
                                                       const engine::OrderedMap<std::string, std::string>& variables) {
    std::string result;
    while (!text.empty()) {
        std::size_t end = text[0] == '{' ? text.find_first_of("}\n") : std::string_view::npos;
        if (end == std::string_view::npos || text[end] == '\n') {
            result += text[0];
            text.remove_prefix(1);
            continue;
        }
        std::string_view name = text.substr(1, end - 1);
        const std::string* value = variables.find(name);
        if (!value) {
            return ValueOrError<std::string>::createError("Missing variables: \"" + std::string(name) + "\" ");
        }
        result += *value;
        text.remove_prefix(end + 1);
    }
    return ValueOrError<std::string>::createValue(std::move(result));
}

std::string StringUtil::escapeURL(std::string_view text) {
    static constexpr char hex[] = "0123456789ABCDEF";
    std::string result;
    for (char c : text) {
        if (isLetterOrDigit(c) || c == '-' || c == '_' || c == '.' || c == '~') {
            result += c;
        } else if (c == ' ') {
            result += '+';
        } else {
            auto byte = static_cast<unsigned char>(c);
            result += {'%', hex[byte >> 4], hex[byte & 15]};
        }
    }
    return result;
}

std::string StringUtil::appendURLParamsToURL(std::string url,
                                             const engine::OrderedMap<std::string, std::string>& urlParams) {
    char mark = '?';
    for (const auto& [name, value] : urlParams) {
        url += mark + name + "=" + escapeURL(value);
        mark = '&';
    }
    return url;
}

bool StringUtil::isValidMailAddress(std::string_view address) {
    std::size_t at = address.rfind('@');
    return at != std::string_view::npos && isMailName(address.substr(0, at)) && isMailHost(address.substr(at + 1));
}

std::string StringUtil::calculateMD5(std::string_view input) {
    std::string ascii;
    for (char c : input) {
        if (engine::startsCharacter(c)) ascii += isForeign(c) ? '?' : c;
    }
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned int size = 0;
    if (!EVP_Digest(ascii.data(), ascii.size(), digest, &size, EVP_md5(), nullptr)) {
        throw std::runtime_error("The system offers no MD5 digest");
    }
    static constexpr char hex[] = "0123456789ABCDEF";
    std::string text;
    for (unsigned int i = 0; i < size; i++) text += {hex[digest[i] >> 4], hex[digest[i] & 15]};
    return text;
}

std::string StringUtil::generateRandomString(int length) {
    static constexpr std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789@#$%&=_-";
    std::string text;
    while (text.size() < static_cast<std::size_t>(length)) {
        unsigned char byte = 0;
        drawRandom(&byte, 1);
        // Bytes beyond the last whole alphabet would favour its first characters.
        if (byte < 256 / alphabet.size() * alphabet.size()) text += alphabet[byte % alphabet.size()];
    }
    return text;
}

}  // namespace pyxa
