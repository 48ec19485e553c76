/*
 * Lays the values that the server sends over the table SETTINGS and hands them out in the type
 * that the caller wants. mergeParameters stores only texts that fit their setting; read tries the
 * stored text, then the default, and at last clears the field. Failures of both go through
 * sendError, which logs them and holds reports back until reportErrors is called.
 */
#include "app/session/ResourceParametersModel.h"

#include "core/commands/CmdErrorCodes.h"
#include "core/logging/LogMan.h"
#include "engine/base/ClassName.h"

namespace pyxa {
namespace {

// Of one that only the server knows nothing is known but its name.
Setting defaultOf(std::string_view id) {
    const auto found = std::ranges::find(SETTINGS, id, &Setting::ID);
    return found == std::end(SETTINGS) ? Setting{id, SettingType::Unknown, ""} : *found;
}

}  // namespace

void ResourceParametersModel::mergeParameters(const std::vector<ResourceParameter>& serverParameters) {
    for (const ResourceParameter& item : serverParameters) {
        const Setting parameter = defaultOf(item.ID);
        if (item.Value && fits(*item.Value, parameter.Type)) {
            _sent->Values[item.ID] = *item.Value;
        } else {
            sendError(
                format("Cannot merge value for [{0}]. Value [{1}] try parse as [{2}]. Will be used default value [{3}]",
                       {item.ID, item.Value.value_or("null"), parameter.Type, parameter.Default}),
                item.ID);
        }
    }
    // Also after an empty list, or one whose values were all refused: it says that an answer was
    // taken in, not that it held something.
    _isReady = true;
}

void ResourceParametersModel::read(std::string_view id, Field into) {
    // Too early a call is only logged. It still gets a value kept from an earlier session, or the
    // default.
    if (!_isReady) {
        LogMan::getClassLogger<ResourceParametersModel>().e(
            "Resource parameters aren't initialized when request parameter with id: {0}", {id});
    }
    const Setting parameter = defaultOf(id);
    const auto sent = _sent->Values.find(id);
    const bool isSent = sent != _sent->Values.end();
    // Without a sent value or a type there is nothing to fall back on. The field stays untouched,
    // so getResourceParameters returns its T{}.
    if (!isSent && parameter.Type == SettingType::Unknown)
        return sendError(format("Cannot get value for [{0}]. There is none", {id}), id);
    // An empty text counts as not sent where text is wanted, so the default is used. For other
    // types readSetting judges it.
    const bool hasValue = isSent && !(into.kind() == Field::Kind::Text && sent->second.empty());
    if (hasValue && readSetting(sent->second, into)) return;
    if (readSetting(std::string(parameter.Default), into)) return;
    into.clear();
    sendError(format("Cannot get value for [{0}]. Value [{1}] try parse as [{2}]",
                     {id, isSent ? sent->second : parameter.Default, shortClassName(into.type())}),
              id);
}

void ResourceParametersModel::sendError(std::string message, std::string_view id) {
    LogMan::getClassLogger<ResourceParametersModel>().w("{0}", {message});
    // Merging and reading share this set, so an id is reported once, whichever fails first. The
    // log line above comes each time.
    if (!_detectedNotCorrectResourcesTypes.emplace(id).second) return;
    if (_isReporting) {
        report(message);
    } else {
        _notInvokedResourceErrors.push_back(std::move(message));
    }
}

void ResourceParametersModel::reportErrors() {
    _isReporting = true;
    // The list is emptied before the first report, so a second call repeats nothing.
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
