#pragma once
#include <string>

namespace Kelvra::Zimbre {

struct MailPlugin {
    // Opens a letter in the player's mail program.
    static void SendMail(const std::string& email, std::string_view subject, std::string_view body);
};

}  // namespace Kelvra::Zimbre
