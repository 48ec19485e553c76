/*
 * Fills the {SCALE_FACTOR} placeholder in address templates, either with a factor picked from the
 * current stage height or with a fixed 3.
 */
#include "platform/assets/ResourceEnviromentVariableUtility.h"

#include "engine/base/Format.h"
#include "engine/run/Run.h"

namespace Kelvra::Zimbre {
namespace {

std::string replaced(std::string url, float factor) {
    constexpr std::string_view variable = "{SCALE_FACTOR}";
    // Each pass searches from the start again; the loop ends because the number put in never
    // contains the placeholder.
    for (std::size_t at; (at = url.find(variable)) != url.npos;) {
        url.replace(at, variable.size(), engine::numberText(factor));
    }
    return url;
}

}  // namespace

float ResourceEnviromentVariableUtility::getScaleFactorValue() {
    const float height = engine::Run::current().stage.size.y;
    // Heights of 1080, 1079 and 639 give 3, 2 and 1.5.
    return height > 1535 ? 4 : height > 1079 ? 3 : height < 640 ? 1.5F : 2;
}

std::string ResourceEnviromentVariableUtility::applyResourceEnvironmentVariable(const std::string& templateUrl) {
    return replaced(templateUrl, getScaleFactorValue());
}

std::string ResourceEnviromentVariableUtility::applyDefaultResourceEnvironmentVariable(const std::string& templateUrl) {
    return replaced(templateUrl, 3);
}

}  // namespace Kelvra::Zimbre
