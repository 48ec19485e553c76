/*
 * Builds an event's JSON text piece by piece in _members, which begins as an open brace that
 * text() closes in its copy. A named value enters through member(), which sees to the comma and
 * the name, and goes on to write(), which picks the notation by the field's kind. The nested
 * members of a record come back through member(), while the elements of a list have no names and
 * go straight to write().
 */
#include "game/reports/ReportEvent.h"

#include <array>
#include <charconv>

#include "engine/base/Json.h"

namespace pyxa {

using engine::Field;

void ReportEvent::member(std::string_view name, Field field) {
    if (field.kind() == Field::Kind::Optional) {
        if (field.hasValue()) member(name, field.value());
        return;
    }
    // The last character tells whether a comma is due. Just after the brace that opens the event
    // or a nested record there is none, so no count has to be kept for each level.
    if (_members.back() != '{') _members += ", ";
    engine::appendJsonText(_members, name);
    _members += ':';
    write(field);
}

void ReportEvent::write(Field field) {
    // A float is exact to about seven digits: with them 0.1F is written as 0.1, with fifteen it
    // would be 0.100000001490116.
    constexpr int single = 7, full = 15;  // digits
    std::array<char, 32> digits{};
    switch (field.kind()) {
        case Field::Kind::Flag:
            _members += field.flag() ? "true" : "false";
            break;
        case Field::Kind::Integer:
            if (field.names()) {
                engine::appendJsonText(_members, field.names()->nameOf(field.integer()));
            } else {
                _members += std::to_string(field.integer());
            }
            break;
        case Field::Kind::Real:
            _members.append(digits.data(), std::to_chars(digits.begin(), digits.end(), field.real(),
                                                         std::chars_format::general, field.isSingle() ? single : full)
                                               .ptr);
            break;
        case Field::Kind::Text:
            engine::appendJsonText(_members, field.text());
            break;
        case Field::Kind::Record:
            _members += '{';
            field.walk(*this);
            _members += '}';
            break;
        case Field::Kind::List:
            writeList(field);
            break;
        // An optional ends up here if it is an element of a list, since only member() unwraps
        // optionals.
        default:
            throw std::logic_error("Events hold no members of this kind");
    }
}

void ReportEvent::writeList(Field list) {
    _members += "[ ";
    for (std::size_t i = 0; i < list.size(); i++) {
        if (i > 0) _members += ", ";
        write(list.element(i));
    }
    _members += " ]";
}

}  // namespace pyxa
