/*
 * Adds the services that give coins away, and what they share, to a layer, and registers the
 * dialogs for the wheel and the gifts.
 */
#include "game/bonuses/Bonuses.h"

#include "app/session/ContextLayer.h"
#include "game/bonuses/ClaimFaults.h"
#include "game/bonuses/DailyBonus.h"
#include "game/bonuses/GiftDialog.h"
#include "game/bonuses/GiftSubSystem.h"
#include "game/bonuses/HourlyBonus.h"
#include "game/bonuses/NeverEndingBonus.h"
#include "game/bonuses/OutOfCoins.h"
#include "game/bonuses/SuperWheel.h"

namespace pyxa {

void addBonuses(ContextLayer& layer, WidgetPrefabs& widgets) {
    layer.add<ClaimFaults>();
    layer.add<SuperWheel>();
    layer.add<HourlyBonus>();
    layer.add<DailyBonus>();
    layer.add<NeverEndingBonus>();
    layer.add<OutOfCoins>();
    // Also added as IGiftSubSystem, so users of the interface needn't know the class.
    layer.add<GiftSubSystem, IGiftSubSystem>();
    registerWheelDialog(widgets);
    registerGiftDialog(widgets);
}

}  // namespace pyxa
