#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/Label.h"
#include "slots/services/IMiniChallengeSubsystem.h"

// What the kinds of mini challenges are called, and how they are told.
namespace pyxa::MiniChallengeUtility {

ChallengeType stringToChallengeType(std::string_view key);  // as the server calls it; None for what it may add later

// "Win 15 times". The first target is how much there is to do; others say what counts.
std::string getMcDescription(ChallengeType type, const std::vector<std::int64_t>& target);

// How much is done when this has happened, which is of the kind that the challenge counts.
std::int64_t progressAfter(const MiniChallengeTrackData& event, std::int64_t before,
                           const std::vector<std::int64_t>& target);

std::string_view symbolOf(ChallengeType type);  // the picture that stands for it

std::string toMiniChallengeTimerFormat(std::int32_t seconds);  // "7 H 12 MIN"
void showTime(engine::Label& text, std::int32_t seconds);      // that are left; each frame, since the last minute beats

}  // namespace pyxa::MiniChallengeUtility
