#include "slots/registry/AllSlots.h"

#include "core/injection/Injector.h"
#include "slots/services/SlotRegistry.h"
#include "slots/engine/game/BaseSlotGame.h"
#include "slots/machines/Titles.h"

namespace Kelvra::Pyxa {
namespace {

using Slots::BaseSlotGame;
using Slots::SlotThinConfigAsset;

std::shared_ptr<Operation<ISlotGame*>> build(const Injector& injector, SceneObject& machine, std::string slotId) {
    auto& game = machine.add<BaseSlotGame>();
    game.configure(slotId, SlotThinConfigAsset::of(slotId));
    injector.Inject(game);
    const auto body = game.loadMinAssets();
    co_await body;
    if (body->IsError()) co_return Failure{body->Error()};
    co_return &game;
}

}  // namespace

void addAllSlots(SlotRegistry& registry, const Injector& injector) {
    for (const auto& title : Slots::titles()) {
        registry.registerSlot(std::string(title.Name), [&injector](SceneObject& machine, std::string slotId) {
            return build(injector, machine, std::move(slotId));
        });
    }
}

}  // namespace Kelvra::Pyxa
