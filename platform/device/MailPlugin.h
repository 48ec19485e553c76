#pragma once
#include <string>

namespace pyxa {

struct MailPlugin {
    // Opens a letter in the player's mail program.
    static void sendMail(const std::string& email, std::string_view subject, std::string_view body);
};

}  // namespace pyxa
