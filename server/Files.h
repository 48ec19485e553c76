#pragma once
#include "server/http/Http.h"

namespace server {

// Answers what is no call of the game: whether it is connected, its analytics events, and its assets. Those that
// scripts/bundle has put into the data folder's assets/ come before those of content/assets.
// The lobby's skin is that of the season, or an empty one.
HttpReply answerFile(const HttpRequest& request, const std::string& dataFolder, const std::string& skin);

}  // namespace server
