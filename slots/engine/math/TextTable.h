#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Machines write their strips, weights and pays as text. These read it; what can't be read throws.
namespace pyxa {

// The parts between the separators, without those that are blank.
std::vector<std::string_view> split(std::string_view text, std::string_view separators = " \n");

// What stands before and after the first separator. Without one, all of it stands before.
std::pair<std::string_view, std::string_view> divide(std::string_view text, char separator);

std::string_view trim(std::string_view text);
int wholeNumber(std::string_view word);
double realNumber(std::string_view word);

}  // namespace pyxa
