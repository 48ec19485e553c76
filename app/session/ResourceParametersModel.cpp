#include "app/session/ResourceParametersModel.h"

#include "core/commands/CmdErrorCodes.h"
#include "core/logging/LogMan.h"
#include "engine/base/ClassName.h"

namespace pyxa {
namespace {

struct Parameter {
    SettingType Type = SettingType::Unknown;  // of a setting that only the server knows
    std::string DefaultValue;
    std::optional<std::string> Value = {};
};

// The server's values stay when the game begins anew, until they come again.
OrderedMap<std::string, Parameter>& parameters() {
    static OrderedMap<std::string, Parameter> parameters = [] {
        OrderedMap<std::string, Parameter> known;
        for (const Setting& each : SETTINGS) known[std::string(each.ID)] = {each.Type, std::string(each.Default)};
        return known;
    }();
    return parameters;
}

}  // namespace

void ResourceParametersModel::mergeParameters(const std::vector<ResourceParameter>& serverParameters) {
    for (const ResourceParameter& item : serverParameters) {
        Parameter& parameter = parameters()[item.ID];
        if (item.Value && fits(*item.Value, parameter.Type)) {
            parameter.Value = item.Value;
        } else {
            sendError(
                format("Cannot merge value for [{0}]. Value [{1}] try parse as [{2}]. Will be used default value [{3}]",
                       {item.ID, item.Value.value_or("null"), parameter.Type, parameter.DefaultValue}),
                item.ID);
        }
    }
    _isReady = true;
}

void ResourceParametersModel::read(std::string_view id, Field into) {
    if (!_isReady) {
        LogMan::getClassLogger<ResourceParametersModel>().e(
            "Resource parameters aren't initialized when request parameter with id: {0}", {id});
    }
    const Parameter* parameter = parameters().find(id);
    if (!parameter) return sendError(format("Cannot get value for [{0}]. There is none", {id}), id);
    const bool hasValue = parameter->Value && !(into.kind() == Field::Kind::Text && parameter->Value->empty());
    if (hasValue && readSetting(*parameter->Value, into)) return;
    if (readSetting(parameter->DefaultValue, into)) return;
    into.clear();
    sendError(format("Cannot get value for [{0}]. Value [{1}] try parse as [{2}]",
                     {id, parameter->Value.value_or(parameter->DefaultValue), shortClassName(into.type())}),
              id);
}

void ResourceParametersModel::sendError(std::string message, std::string_view id) {
    LogMan::getClassLogger<ResourceParametersModel>().w("{0}", {message});
    if (!_detectedNotCorrectResourcesTypes.emplace(id).second) return;
    if (_isReporting) {
        report(message);
    } else {
        _notInvokedResourceErrors.push_back(std::move(message));
    }
}

void ResourceParametersModel::reportErrors() {
    _isReporting = true;
    for (const std::string& message : std::exchange(_notInvokedResourceErrors, {})) report(message);
}

void ResourceParametersModel::report(const std::string& message) {
    if (!_analytics) return;
    _analytics->postErrorEvent({.ErrorType = EventErrorType::BundleDownloadError,
                                .ErrorCode = CmdErrorCodes::GET_RESOURCES_INVALID_TYPE,
                                .ErrorTitle = "Invalid resource parameter type",
                                .ErrorMessage = message});
}

}  // namespace pyxa
