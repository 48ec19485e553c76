#include "server/ContentFile.h"

#include <stdexcept>

#include "engine/base/Content.h"

namespace server {

ContentFile::ContentFile(const std::string& name)
    : ContentFile(engine::contentPath("server/" + name + ".json"), engine::readContent("server/" + name + ".json")) {}

void ContentFile::read(engine::Field record) const {
    const std::string fault = engine::readJson(_text, record, engine::JsonMissing::Keep, engine::JsonUnknown::Tell);
    if (!fault.empty()) throw std::runtime_error(_path + ", " + fault);
}

void ContentFile::fail(std::ptrdiff_t line, const std::string& fault) const {
    throw std::runtime_error(_path + ", line " + std::to_string(line) + ": " + fault);
}

void ContentFile::expectOnce(const char* kind, std::vector<std::string> names) const {
    std::ranges::sort(names);
    const auto copy = std::ranges::adjacent_find(names);
    if (copy != names.end()) failAt(*copy, std::string("there are two ") + kind + " \"" + *copy + '"');
}

}  // namespace server
