#include "app/session/ResourceParametersModel.h"

#include <charconv>
#include <cmath>

#include "core/commands/CmdErrorCodes.h"
#include "core/logging/LogMan.h"
#include "engine/base/ClassName.h"

namespace pyxa {
namespace {

using Kind = Field::Kind;

PYXA_ENUM(ParameterType, std::int32_t, Unknown, Flag, Int32, Int64, Float, Text);
using enum ParameterType;

struct Parameter {
    ParameterType Type = Unknown;  // of a setting that only the server knows
    std::string DefaultValue;
    std::optional<std::string> Value = {};
};

// The server's values stay when the game begins anew, until they come again.
OrderedMap<std::string, Parameter>& parameters() {
    static OrderedMap<std::string, Parameter> parameters = {
        {"custom_rate_me.enabled", {Flag, "true"}},
        {"custom_rate_me.basic_reward", {Int64, "200000"}},
        {"custom_rate_me.premium_reward", {Int64, "200000"}},
        {"custom_rate_me.delay_seconds", {Int32, "180"}},
        {"custom_rate_me.min_session_required", {Int32, "3"}},
        {"player.non_payer_threshold", {Int32, "5"}},
        {"player.default_wager", {Int64, "0"}},
        {"player.default_bet_pct", {Float, "1.0"}},
        {"player.default_bet_pct_new_per_slot", {Text, ""}},
        {"starting_credits.credits", {Int64, "6000000"}},
        {"player.last_visited_world", {Flag, "false"}},
        {"slot.big_win_level", {Int32, "15"}},
        {"slot.super_win_level", {Int32, "25"}},
        {"slot.mega_win_level", {Int32, "50"}},
        {"ads_enabled", {Flag, "true"}},
        {"ads_video_enabled", {Flag, "true"}},
        {"ads_video_barier_panel", {Int32, "100"}},
        {"ads_payer_barier_panel", {Int32, "100"}},
        {"ads_credits", {Int64, "2000000"}},
        {"ads_per_session_panel", {Int32, "1"}},
        {"ads_video_barrier_dp", {Int32, "1"}},
        {"ads_payer_barrier_dp", {Int32, "2147483647"}},
        {"ads_credits_dp", {Int64, "2000000"}},
        {"ads_per_session_dp", {Int32, "2147483647"}},
        {"tutorial_enabled", {Flag, "true"}},
        {"ftue_first_slot_we_lead_user_to", {Text, "Machine071"}},
        {"gift_win_x_total_bet", {Int32, "25"}},
        {"slot_map_browse_button", {Flag, "false"}},
        {"slot_high_rtp_v1", {Text, ""}},
        {"slot_rtp_v2", {Text, ""}},
        {"slot_rtp_v3", {Text, ""}},
    };
    return parameters;
}

bool parse(const std::string& text, Field into) {
    switch (into.kind()) {
        case Kind::Flag: {
            const bool isTrue = text == "true" || text == "True";
            into.setFlag(isTrue);
            return isTrue || text == "false" || text == "False";
        }
        case Kind::Integer: {
            const auto number = readInteger(text);
            return number && into.setInteger(*number);
        }
        case Kind::Real: {
            double number = 0;
            const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
            into.setReal(number);
            return error == std::errc() && end == text.data() + text.size() && std::isfinite(into.real());
        }
        default:
            into.text() = text;
            return true;
    }
}

template <class T>
bool parses(const std::string& text) {
    T value{};
    return parse(text, Field::of(value));
}

bool fits(const std::string& text, ParameterType type) {
    switch (type) {
        case Flag:
            return parses<bool>(text);
        case Int32:
            return parses<std::int32_t>(text);
        case Int64:
            return parses<std::int64_t>(text);
        case Float:
            return parses<float>(text);
        default:
            return true;
    }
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
    const bool hasValue = parameter->Value && !(into.kind() == Kind::Text && parameter->Value->empty());
    if (hasValue && parse(*parameter->Value, into)) return;
    if (parse(parameter->DefaultValue, into)) return;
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
