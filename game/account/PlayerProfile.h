#pragma once
#include "app/api/IServerAPI.h"
#include "app/api/records/AnalyticsData.h"
#include "app/session/PlayerDataModel.h"
#include "core/runtime/Service.h"
#include "engine/scene/Task.h"
#include "game/ui/Guards.h"
#include "game/ui/Question.h"

namespace pyxa {

// Who the player is to others and to the house. What they change here is theirs once the server has it, whether or not
// they still look at it.
class PlayerProfile : public Service {
public:
    std::string name() const;  // guests have one, too
    std::string email() const;

    static constexpr std::size_t longestName = 20;  // characters: as many as others have room to see
    static bool isName(std::string_view text);
    static bool isEmail(std::string_view text);
    void changeName(std::string name);
    void changeEmail(std::string email);

    std::string supportAddress() const;  // none: nobody reads letters
    void writeToSupport() const;
    void write(const std::string& address, std::string_view subject, std::string_view request = "") const;
    void deleteAccount();  // asks twice; then the game begins as on a new device

private:
    using Record = PlayerResponseData;
    Routine change(std::shared_ptr<Operation<BaseResponseData>> post, std::string Record::* field, std::string text);
    Routine deleteAccount_co();
    Task<bool> mayDelete(std::string question, PopUpAnalyticsData report);

    Inject<Guards> _guards{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class ResourceParametersModel> _parameters{this};
    Inject<IServerAPI> _api{this};
    Inject<class LocalDataService> _localData{this};
    Inject<PlayerDataModel> _playerData{this};
    Inject<struct RebootSignal> _rebootSignal{this};
    Inject<class SessionInfoModel> _sessionInfo{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
    Inject<class OutsideAccount> _account{this, InjectionObligationType::Optional};
};

}  // namespace pyxa
