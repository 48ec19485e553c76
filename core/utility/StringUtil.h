#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "core/utility/ValueOrError.h"
#include "engine/base/OrderedMap.h"

// The texts that the whole game shares: amounts, prices, addresses.
namespace pyxa::StringUtil {

// Amounts, the same on every device: "1,234,567".
std::string getPriceFormat(std::int64_t price);

// Amounts on symbols, cells and wheels, at most four or five characters and a letter; never rounded up:
// 9,999 stays, 12,345 is "12.3K" and 1,999,999 "1.99M".
std::string getUSFormat4Symbols(std::int64_t number);
std::string getUSFormat5Symbols(std::int64_t number);

// In full if it has no more than so many digits: "12,500" beside "7,500" rather than "12.5K".
std::string getAmount(std::int64_t number, std::size_t digits);

// So many of what is named as several are: "1 KEY", "1,200 KEYS". A number that stands elsewhere has its noun alone.
std::string getCount(std::int64_t count, std::string_view things);
std::string getNoun(std::int64_t count, std::string_view things);

// What players read of something that has only a key: "GOLD JACKPOT" for "gold_jackpot".
std::string getTitle(std::string key);

// Amounts as the player's device writes them.
std::string getFormattedCredits(std::int64_t value);

// Fills {NAME} by the variable of that name. An unknown one is an error that names it.
ValueOrError<std::string> replaceVariables(std::string_view text,
                                           const engine::OrderedMap<std::string, std::string>& variables);

std::string escapeURL(std::string_view text);  // as a form's value: a space becomes "+"
std::string appendURLParamsToURL(std::string url, const engine::OrderedMap<std::string, std::string>& urlParams);

std::string join(const std::vector<std::string>& names);  // "a,b"

std::string generateRandomString(int length);  // nobody can guess it

}  // namespace pyxa::StringUtil
