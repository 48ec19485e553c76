/*
 * Turns amounts, nouns, keys and addresses into the texts that players or servers get. Full
 * amounts go through getPriceFormat(), which getFormattedCredits() then adapts to the device,
 * while the short forms share getUSFormat() and differ only in the length they allow. Addresses
 * are put together from templates by replaceVariables() and from parameters by
 * appendURLParamsToURL(), which escapes the values.
 */
#include "core/utility/StringUtil.h"

#include <algorithm>

#include "core/utility/Crypto.h"
#include "engine/base/Format.h"
#include "engine/base/Locale.h"

namespace pyxa {
namespace {

// Cuts a number to so many characters and drops a fraction that has become zero: "10.05" to "10".
std::string cutString(std::string text, std::size_t length) {
    // The cut may end right behind the point: "999.99" at four characters is "999.", and the point
    // goes too.
    text.resize(std::min(text.size(), length));
    std::size_t dot = text.find('.');
    if (dot != std::string::npos && text.find_first_not_of('0', dot + 1) == std::string::npos) text.resize(dot);
    return text;
}

// 12,345 at length 4 keeps 12345 / (1000 / 100) = 1234 hundredths, which is 12.34, cut to "12.3"
// and given its "K". Whole digits are never cut, as there are at most four of them, in 9223Q.
std::string getUSFormat(std::int64_t number, int length) {
    struct Unit {
        std::int64_t size;
        char letter;
    };
    constexpr Unit units[] = {
        {1'000'000'000'000'000, 'Q'}, {1'000'000'000'000, 'T'}, {1'000'000'000, 'B'}, {1'000'000, 'M'}, {1'000, 'K'}};
    // Negative amounts end here too and are written in full, whatever their size.
    if (number <= 9'999) return StringUtil::getPriceFormat(number);
    // The units go from large to small, so the first that fits is the largest. One is always
    // found, because the number is above 9,999 here.
    const Unit& unit = *std::ranges::find_if(units, [&](const Unit& each) { return number >= each.size; });
    // One whole digit and the point leave two decimals of four characters and three of five.
    const int parts = length == 4 ? 100 : 1000;
    // Dividing integers cuts the rest off before the number becomes a double, so that 1,999,999
    // can't turn into 2M.
    const std::int64_t kept = number / (unit.size / parts);
    return cutString(engine::numberText(static_cast<double>(kept) / parts), static_cast<std::size_t>(length)) +
           unit.letter;
}

constexpr bool isLetterOrDigit(char c) {
    return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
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
    // The digits are counted without the commas, but a minus sign counts as one.
    return std::to_string(number).size() <= digits ? getPriceFormat(number) : getUSFormat5Symbols(number);
}

std::string StringUtil::getCount(std::int64_t count, std::string_view things) {
    return getPriceFormat(count) + " " + getNoun(count, things);
}

std::string StringUtil::getNoun(std::int64_t count, std::string_view things) {
    // Zero takes the plural as well. For one, the last letter is dropped unseen, so the noun has
    // to come in a plural that ends in S: "KEYS" gives "KEY" and "TRIES" gives "TRY". The ending
    // "IES" is known only in capitals.
    if (count != 1) return std::string(things);
    const bool isTry = things.ends_with("IES");
    return std::string(things.substr(0, things.size() - (isTry ? 3 : 1))) + (isTry ? "Y" : "");
}

std::string StringUtil::getTitle(std::string key) {
    for (char& letter : key) letter = letter == '_' ? ' ' : static_cast<char>(std::toupper(letter));
    return key;
}

std::string StringUtil::getFormattedCredits(std::int64_t value) {
    return engine::Locale::current().number(getPriceFormat(value));
}

// One pass from left to right: a value that holds braces can't pull another variable, such as the session's
// token, into an address.
ValueOrError<std::string> StringUtil::replaceVariables(std::string_view text,
                                                       const engine::OrderedMap<std::string, std::string>& variables) {
    std::string result;
    while (!text.empty()) {
        // A brace opens a variable only if it is closed on the same line; otherwise it is copied
        // as plain text, as in "{\n}". An empty pair "{}" is looked up like a name.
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
            // A char may be negative from 128 on, and shifting it would give an index outside the
            // table. Text in UTF-8 is escaped byte by byte: "é" becomes "%C3%A9".
            auto byte = static_cast<unsigned char>(c);
            result += {'%', hex[byte >> 4], hex[byte & 15]};
        }
    }
    return result;
}

// The address must not have a query yet, since the first parameter brings the "?". Names are added
// as they are, so they must need no escaping.
std::string StringUtil::appendURLParamsToURL(std::string url,
                                             const engine::OrderedMap<std::string, std::string>& urlParams) {
    char mark = '?';
    for (const auto& [name, value] : urlParams) {
        url += mark + name + "=" + escapeURL(value);
        mark = '&';
    }
    return url;
}

std::string StringUtil::join(const std::vector<std::string>& names) {
    std::string text;
    for (const std::string& name : names) text += (text.empty() ? "" : ",") + name;
    return text;
}

// There are 44 characters, so bytes up to 219 are five whole alphabets, and those from 220 to 255
// are drawn again. The length must not be negative, as it is compared as an unsigned size.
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
