#pragma once
#include "server/Http.h"

namespace server {

// Answers what is no call of the game: whether it is connected, its analytics events, and the pictures
// and bundles of content/assets.
HttpReply answerFile(const HttpRequest& request);

}  // namespace server
