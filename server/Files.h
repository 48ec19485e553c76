#pragma once
#include "server/http/Http.h"

namespace server {

// What there is of this name to send to players: "skins/winter.json". That which the host or scripts/bundle has put
// into the data folder's assets/ comes before that of content/assets.
std::optional<std::string> findAsset(const std::string& name, const std::string& dataFolder);

// Answers what is no call of the game: whether it is connected, its analytics events, and its assets. The lobby's skin
// is that of the season, or an empty one.
HttpReply answerFile(const HttpRequest& request, const std::string& dataFolder, const std::string& skin);

}  // namespace server
