#include "slots/registry/AllSlots.h"

#include "core/injection/Injector.h"
#include "slots/services/SlotRegistry.h"
#include "slots/v2/engine/game/BaseSlotGameV2.h"
#include "slots/v2/machines/Titles.h"

namespace Kelvra::Pyxa {
namespace {

using Slot::v2::Framework::BaseSlotGameV2;
using Slot::v2::Framework::SlotThinConfigAssetV2;

std::shared_ptr<Operation<ISlotGame*>> buildV2(const Injector& injector, SceneObject& machine, std::string slotId) {
    auto& game = machine.add<BaseSlotGameV2>();
    game.configure(slotId, SlotThinConfigAssetV2::of(slotId));
    injector.Inject(game);
    const auto body = game.loadMinAssets();
    co_await body;
    if (body->IsError()) co_return Failure{body->Error()};
    co_return &game;
}

}  // namespace

void addAllSlots(SlotRegistry& registry, const Injector& injector) {
    for (const auto& title : Slot::v2::Slots::titles()) {
        registry.registerSlot(std::string(title.Name), [&injector](SceneObject& machine, std::string slotId) {
            return buildV2(injector, machine, std::move(slotId));
        });
    }
}

}  // namespace Kelvra::Pyxa
