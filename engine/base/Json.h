#pragma once
#include <string>
#include <string_view>

#include "engine/base/Members.h"

// Records as JSON text. Members are written in the order in which the record lists them.
namespace engine {

// How a reader treats what the text doesn't name.
enum class JsonMissing {
    Clear,  // a member that is missing takes its type's default, as in a server's reply
    Keep,   // it keeps what the record holds, as in a stored document of an older version
};

// And what the text names but the record doesn't know.
enum class JsonUnknown {
    Skip,  // it comes from somebody newer
    Tell,  // somebody who writes a file by hand has misspelt it
};

// A value that is passed on as JSON, unread: its owner knows what it means. Empty where there is none.
struct JsonText {
    std::string text;
};

std::string writeJson(Field field);

// Reads the text into the record; letter case of names doesn't matter. The result is an error text
// that names the faulty place, or empty. Values of a wrong type are errors.
std::string readJson(std::string_view text, Field field, JsonMissing missing = JsonMissing::Clear,
                     JsonUnknown unknown = JsonUnknown::Skip);

// The line in which a text stands first, alone or else within another: for errors about it.
std::ptrdiff_t lineOf(std::string_view name, std::string_view json);

// What there is in place of an unknown name: `, but "a", "b"`. Of many, those that begin most like it.
std::string alternativesTo(std::string_view name, std::vector<std::string_view> known);

template <class T>
std::string toJson(const T& record) {
    return writeJson(Field::of(const_cast<T&>(record)));
}

template <class T>
std::string fromJson(std::string_view text, T& record, JsonMissing missing = JsonMissing::Clear,
                     JsonUnknown unknown = JsonUnknown::Skip) {
    return readJson(text, Field::of(record), missing, unknown);
}

void appendJsonText(std::string& json, std::string_view text);  // in quotes, escaped

template <>
struct FieldTypeOf<JsonText> {
    static_assert(std::is_standard_layout_v<JsonText>, "a field reaches the text at the record's address");
    static FieldType make() {
        return {.kind = Field::Kind::Text, .type = typeid(JsonText), .clear = clearField<JsonText>};
    }
};

}  // namespace engine
