#pragma once
#include "engine/base/Enum.h"

namespace pyxa {

// Everything that the game puts on the screen, by the names of the widgets' assets.
PYXA_ENUM(WidgetName, std::int32_t, ViewCoinsTrail, BingoBallsTrail, ViewLoadingLocker, DialogStore, DialogAlert,
          DialogStartAppLoading, DialogNoConnection, DialogWinBig, DialogWinMega, DialogWinSuper,
          DialogWinDailyWheelJackpot, DialogWinProgressive, DialogWinTournament, DialogLevelUp, DialogVipUpgrade,
          DialogSettings, DialogVIPBenefits, DialogTransactionComplete, DialogTill, Film, DialogInbox,
          DialogAvatarSelection, DialogRateGame, DialogBonusWheelsJackpot, MCDialogCurrentInfo, DialogDynamicPopup,
          WorldLoadingScreen, WorldOpenedPopup, TargetPopup, FTUEBonusNewPlayerPopup, FTUEHost, FTUEWelcomeVegasPopup,
          BingoGame, BingoGameComplete, BingoStartGame, FTUEBingoInfoWidget, GiftRewardPopup, Tournament,
          MGPickABoxWidget, DialogWorldsNavigation, GDPR, HouseText, UpliftingDeals, InputDialog);

}  // namespace pyxa
