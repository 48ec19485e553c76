#pragma once
#include "engine/base/Enum.h"

namespace pyxa {

// Everything that the game puts on the screen. The names are those of the widgets' assets; the numbers stand in
// stored configurations.
PYXA_ENUM(WidgetName, std::int32_t, ViewTopBar = 1, ViewCoinsTrail = 2673, BingoBallsTrail = 9988,
          ViewProgressivesMeters = 2735, ViewLoadingLocker = 2149, DialogStore = 2200, DialogAlert = 3,
          DialogStartAppLoading = 8, DialogNoConnection = 6, DialogUpdateAvailable = 7, DialogWinBig = 191001,
          DialogWinMega = 191002, DialogWinSuper = 191003, DialogWinDailyWheelJackpot = 191004,
          DialogWinProgressive = 191005, DialogWinTournament = 191007, ProgressiveInGame = 2905, DialogLevelUp = 1908,
          DialogVipUpgrade = 2108, DialogSettings = 2083, DialogVIPBenefits = 2142, DialogMultiplierWheel = 2159,
          DialogTransactionFailed = 22040, DialogTransactionPending = 22041, DialogTransactionComplete = 22042, DialogTill = 22043, Film = 22044,
          DialogInbox = 2151, DialogAvatarSelection = 2125, DialogPushNotifications = 2155,
          DialogPushNotificationInformative = 2156, DialogRateApplication = 2132, DialogRateGame = 2472,
          DialogBonusHoulry = 256101, DialogBonusDaily = 256102, DialogBonusHourlyTooltip = 256103,
          DialogBonusDailyTooltip = 256104, DialogBonusWheelsJackpot = 256105, MCDialogCurrentInfo = 5000,
          MCIcon = 5004, DialogDynamicPopup = 5005, DynamicPopupOfferButton = 5006, GameIconView = 6003,
          WorldLoadingScreen = 6890, WorldOpenedPopup = 6510, TargetPopup = 6600, MapScroll = 7000, FSAddRemoveIcon = 7758,
          FSFlyIconAnimation = 8078, FTUEBonusNewPlayerPopup = 2115,
          FTUEHost = 9008, FTUEWelcomeVegasPopup = 8714,
          Clouds = 666, BingoGame = 10064, BingoGameComplete = 10065,
          BingoStartGame = 10068, FTUEBingoIcon = 11000, FTUEBingoWelcomePopup = 11001, FTUEBingoInfoWidget = 11002,
          FTUEBingoCollectWidget = 11003, FTUEBingoPlayButtonWidget = 11004, GiftRewardPopup = 112233,
          Tournament = 787340, MGCounter = 888888, MGPickABoxWidget = 666666, InformativeIDFA = 120001,
          NeverEndingBonusFTUE = 130000, DialogWorldsNavigation = 12014,
          WorldsNavigationFsContextMenu = 13469, GDPR = 76489, HouseText = 76490,
          UpliftingDeals = 12784, AutoTestUI = 777777, CustomSkin = 888889, InputDialog = 999,
          AccountDeletion = 678234);

}  // namespace pyxa
