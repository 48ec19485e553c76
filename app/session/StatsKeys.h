#pragma once

namespace pyxa {

// The names under which the server keeps what the game remembers about a player.
struct StatsKeys {
    static constexpr const char* WAGER_COUNT = "wager_count";  // games finished
    static constexpr const char* CHOSEN_BET = "chosen_bet";
    static constexpr const char* IS_BET_OWN = "is_bet_own";  // 1: the player has chosen it, and not the game
    static constexpr const char* PURCHASE_COUNT = "purchase_count";
    static constexpr const char* CAME_UNASKED_PREFIX = "came_unasked.";        // and what has: the hour since 1970
    static constexpr const char* SLOT_ENTER_COUNT_PREFIX = "slotEnterCount.";  // and the machine's id
    static constexpr const char* LAST_RATED_APP_VERSION_MAJOR = "last_rated_app_version_major";
    static constexpr const char* LAST_RATED_APP_VERSION_MINOR = "last_rated_app_version_minor";
    static constexpr const char* RATING_REFUSED_AT = "rating_refused_at";                     // milliseconds since 1970
    static constexpr const char* FIRST_ACHIEVEMENT_COMPLETE = "first_achievement_complete_";  // and the next world's id
    static constexpr const char* EMAIL_PROMPT_STATUS = "email_signup_prompted";
    static constexpr const char* FIRST_TIME_FAVORITE_SLOT_ADDED = "first_time_favorite_slot_added";
    static constexpr const char* FIRST_TIME_FAVORITE_SLOT_REMOVED = "first_time_favorite_slot_removed";
    static constexpr const char* WELCOMED = "welcomed";  // from then on the server counts their sessions
    static constexpr const char* FTUE_FIRST_TIME_SHOW_TARGET_POPUP = "ftue_first_time_show_target_popup";
    static constexpr const char* FTUE_STEP_ONE_COMPLETE = "ftue_step_one_complete";
    static constexpr const char* FTUE_STEP_TWO_COMPLETE = "ftue_step_two_complete";
    static constexpr const char* FTUE_STEP_THREE_COMPLETE = "ftue_step_three_complete";
    static constexpr const char* LAST_VISITED_WORLD = "last_visited_world";  // its id's hash
    static constexpr const char* GDPR_ACCEPTED = "gdpr_accepted";

    struct BingoFTUE {
        static constexpr const char* STEP_ONE_COMPLETE = "bingo_ftue_step_one_complete";
        static constexpr const char* STEP_TWO_COMPLETE = "bingo_ftue_step_two_complete";
        static constexpr const char* STEP_THREE_COMPLETE = "bingo_ftue_step_three_complete";
    };
    struct MiniGame {
        static constexpr const char* LAST_MG_UID_ON_MAP_ENTER = "LAST_MG_UID_ON_MAP_ENTER";
    };
    struct WorldsNavigation {
        static constexpr const char* FTUE_WORLDS_NAVIGATION_COMPLETE = "FTUEWorldsNavigationComplete";
        static constexpr const char* FTUE_FAVORITE_SLOTS_COMPLETE = "FTUEFavoriteSlotsComplete";
        static constexpr const char* EXPLANATION_TOOLTIP_SHOW = "EXPLANATION_TOOLTIP_SHOW";
        static constexpr const char* FTUE_STEP_1_SKIPP_COUNT = "FTUEWorldsNavigationStepNavigationSkippCount";
        static constexpr const char* FTUE_STEP_2_SKIPP_COUNT = "FTUEWorldsNavigationStepFavoritesSkippCount";
    };
};

}  // namespace pyxa
