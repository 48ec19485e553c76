#pragma once
#include "app/api/records/ServerCalls.h"
#include "engine/base/Json.h"
#include "slots/services/ISlotProgressService.h"

namespace Kelvra::Pyxa {

// Base of what a machine keeps for the next visit. A machine adds members of its own, mostly a record for each bet:
//
//   struct Machine003Progress : GameProgressDataBase {
//       OrderedMap<std::int64_t, Collected> PerBet;
//       void members(Members& m) { GameProgressDataBase::members(m); m("PerBet", PerBet); }
//   };
struct GameProgressDataBase {
    struct General {
        std::int32_t SpinCount = 0;
        void members(Members& m) { m("SpinCount", SpinCount); }
    } GeneralParams;

    void members(Members& m) { m("General", GeneralParams); }
};

std::shared_ptr<Operation<>> loadProgress(ISlotProgressService& service, std::string slotID, AnyRecord progress,
                                          std::shared_ptr<bool> isLoaded);
std::shared_ptr<Operation<>> postProgress(ISlotProgressService& service, std::string slotID, std::string json);

// A machine's progress, kept by the server under the machine's id. The machine may be gone before the server answers.
template <std::derived_from<GameProgressDataBase> T>
class SlotProgressController {
public:
    SlotProgressController(std::string slotID, ISlotProgressService& service)
        : _slotID(std::move(slotID)), _service(service) {}

    std::shared_ptr<Operation<>> LoadGameProgress() {
        return loadProgress(_service, _slotID, {_data, Field::of(*_data)}, _isLoaded);
    }
    std::shared_ptr<Operation<>> PostGameProgress() {
        return postProgress(_service, _slotID, writeJson(Field::of(*_data)));
    }
    T* GameProgressData() const { return *_isLoaded ? _data.get() : nullptr; }  // none until it was loaded

private:
    const std::string _slotID;
    ISlotProgressService& _service;
    const std::shared_ptr<T> _data = std::make_shared<T>();
    const std::shared_ptr<bool> _isLoaded = std::make_shared<bool>(false);
};

}  // namespace Kelvra::Pyxa
