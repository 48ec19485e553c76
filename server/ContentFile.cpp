/*
 * Holds the text of a JSON content file and turns what is wrong in it into an exception with the
 * path and line. A name at fault goes through failAt, which walks the record read from the file to
 * find the name's place, then through fail, which throws. Without a record, or when the walk finds
 * nothing, the line comes from a search of the raw text.
 */
#include "server/ContentFile.h"

#include <stdexcept>

#include "engine/base/Content.h"

namespace server {
namespace {

// Looks for the very text that stands in a record, not for one that says the same: "Packages.5.Resources.0.Key".
class Search : public engine::Members {
public:
    Search(engine::Field record, std::string_view text) : _text(text) { look(record); }

    std::string path;  // none: it stands elsewhere

protected:
    void member(std::string_view name, engine::Field field) override {
        const std::size_t outer = _place.size();
        (_place += outer > 0 ? "." : "") += name;
        look(field);
        _place.resize(outer);
    }

private:
    void look(engine::Field field) {
        using enum engine::Field::Kind;
        const auto kind = field.kind();
        // Addresses are compared, so the name must be a view of the record's own string; an equal
        // copy isn't found.
        if (kind == Text && field.text().data() == _text.data()) path = _place;
        if (kind == Record) field.walk(*this);
        if (kind == Optional && field.hasValue()) look(field.value());
        if (kind != List && kind != Map) return;
        for (std::size_t i = 0; i < field.size(); i++)
            member(kind == Map ? field.key(i) : std::to_string(i), field.element(i));
    }

    const std::string_view _text;
    std::string _place;
};

}  // namespace

ContentFile::ContentFile(const std::string& name, std::optional<engine::Field> record)
    : ContentFile(engine::contentPath("server/" + name + ".json"), engine::readContent("server/" + name + ".json")) {
    _record = record;
}

void ContentFile::read(engine::Field record) const {
    const std::string fault = engine::readJson(_text, record, engine::JsonMissing::Keep, engine::JsonUnknown::Tell);
    if (!fault.empty()) throw std::runtime_error(_path + ", " + fault);
}

void ContentFile::fail(std::ptrdiff_t line, const std::string& fault) const {
    throw std::runtime_error(_path + ", line " + std::to_string(line) + ": " + fault);
}

void ContentFile::failAt(std::string_view name, const std::string& fault) const {
    const std::string path = _record ? Search(*_record, name).path : "";
    fail(path.empty() ? engine::lineOf(name, _text) : engine::JsonPlaces(_text).lineOf(path), fault);
}

void ContentFile::expectOnce(const char* kind, std::vector<std::string_view> names) const {
    // Stable, so that equal names keep their order in the file and the later one is blamed: a, b,
    // a sorts to a, a, b, and the second a is the third entry.
    std::ranges::stable_sort(names);
    const auto first = std::ranges::adjacent_find(names);
    if (first == names.end()) return;
    failAt(*std::next(first), std::string("there are two ") + kind + " \"" + std::string(*first) + '"');
}

}  // namespace server
