#pragma once
#include <map>
#include <set>

#include "app/api/IAnalyticsProvider.h"
#include "app/api/records/Configuration.h"
#include "core/injection/Inject.h"
#include "engine/base/Members.h"

namespace pyxa {

// The settings that the casino has sent. They stay when the game begins anew, until they come again.
struct SentParameters {
    std::map<std::string, std::string, std::less<>> Values;
};

// Settings that the operator tunes on the server: win levels, default bets, rewards, switches. Each has a default here,
// which is replaced by what the server sends at the start of each run. A value that doesn't fit its setting is reported
// once, and the default stays.
class ResourceParametersModel : public Injectable {
public:
    // T is std::int32_t, std::int64_t, bool, float or std::string.
    template <class T>
    T getResourceParameters(std::string_view id) {
        T value{};
        read(id, engine::Field::of(value));
        return value;
    }

    void mergeParameters(const std::vector<ResourceParameter>& serverParameters);
    bool isReady() const { return _isReady; }

    // From now on its makers learn of faulty values, and of those found until now.
    void reportErrors();

private:
    void read(std::string_view id, engine::Field into);
    void sendError(std::string message, std::string_view id);
    void report(const std::string& message);

    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
    Inject<SentParameters> _sent{this};
    std::set<std::string, std::less<>> _detectedNotCorrectResourcesTypes;
    std::vector<std::string> _notInvokedResourceErrors;
    bool _isReporting = false;
    bool _isReady = false;
};

}  // namespace pyxa
