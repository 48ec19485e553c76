#include "server/Content.h"

#include <cmath>
#include <stdexcept>

#include "engine/base/Content.h"
#include "engine/base/Json.h"

namespace server {
namespace {

template <class T>
void read(const std::string& name, T& record) {
    std::string fault = engine::fromJson(engine::readContent(name), record, engine::JsonMissing::Keep);
    if (!fault.empty()) throw std::runtime_error("Fault in " + engine::contentPath(name) + ": " + fault);
}

}  // namespace

std::int64_t LevelContent::XPDelta(std::int32_t level) const {
    double delta = static_cast<double>(FirstXPDelta) * std::pow(Growth, level - 1);
    return static_cast<std::int64_t>(std::min(delta, static_cast<double>(LargestXPDelta)));
}

Content Content::read() {
    Content content;
    server::read("server/welcome.json", content.welcome);
    server::read("server/levels.json", content.levels);
    return content;
}

}  // namespace server
