#include "engine/base/Content.h"

#include <cstdlib>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace engine {

std::string contentPath(std::string_view name) {
    static const std::string root = [] {
        const char* chosen = std::getenv("PYXA_CONTENT");
        return std::string(chosen && *chosen ? chosen : PYXA_CONTENT_FOLDER) + "/";
    }();
    return root + std::string(name);
}

std::string readContent(std::string_view name) {
    std::ifstream file(contentPath(name), std::ios::binary);
    if (!file) throw std::runtime_error("The game's file " + contentPath(name) + " is missing");
    std::ostringstream text;
    text << file.rdbuf();
    return std::move(text).str();
}

bool hasContent(std::string_view name) {
    return std::ifstream(contentPath(name)).good();
}

}  // namespace engine
