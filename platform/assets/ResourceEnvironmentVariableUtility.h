#pragma once
#include <string>

// Pictures are offered in several sizes, and {SCALE_FACTOR} stands for the right one in their addresses.
namespace pyxa::ResourceEnvironmentVariableUtility {

float getScaleFactorValue();
std::string applyResourceEnvironmentVariable(const std::string& templateUrl);         // for this screen
std::string applyDefaultResourceEnvironmentVariable(const std::string& templateUrl);  // the same on all

}  // namespace pyxa::ResourceEnvironmentVariableUtility
