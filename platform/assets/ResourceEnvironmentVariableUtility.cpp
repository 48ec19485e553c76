/*
 * Turns address templates into addresses by replacing {SCALE_FACTOR}, with a factor that follows
 * the current run's stage height or with a constant 3.
 */
#include "platform/assets/ResourceEnvironmentVariableUtility.h"

#include "engine/base/Format.h"
#include "engine/run/Run.h"

namespace pyxa {
namespace {

std::string replaced(std::string url, float factor) {
    constexpr std::string_view variable = "{SCALE_FACTOR}";
    // A template may hold the variable several times; one occurrence is replaced per pass until
    // none is left.
    for (std::size_t at; (at = url.find(variable)) != url.npos;) {
        url.replace(at, variable.size(), engine::numberText(factor));
    }
    return url;
}

}  // namespace

float ResourceEnvironmentVariableUtility::getScaleFactorValue() {
    const float height = engine::Run::current().stage.size.y;
    // The limits are exclusive: 1536 gives 4, but 1535 still gives 3.
    return height > 1535 ? 4 : height > 1079 ? 3 : height < 640 ? 1.5F : 2;
}

std::string ResourceEnvironmentVariableUtility::applyResourceEnvironmentVariable(const std::string& templateUrl) {
    return replaced(templateUrl, getScaleFactorValue());
}

std::string ResourceEnvironmentVariableUtility::applyDefaultResourceEnvironmentVariable(
    const std::string& templateUrl) {
    return replaced(templateUrl, 3);
}

}  // namespace pyxa
