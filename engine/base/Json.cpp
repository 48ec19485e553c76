/*
 * Writes a Field as JSON text and reads JSON text into one, both by walking the field recursively
 * by its kind. For a record, Field::walk calls member back for its parts, and these go through
 * write or read again. Reading first parses the whole text with Boost.JSON, so a syntax error
 * leaves the record untouched; a wrong value further in leaves it partly filled. Under
 * JsonUnknown::Tell a second pass over the text by JsonPlaces turns the path of an error into its
 * line.
 */
#include "engine/base/Json.h"

#include <boost/json.hpp>
#include <charconv>
#include <cmath>

#include "engine/base/JsonPlaces.h"

namespace engine {
namespace {

template <class T>
void appendNumber(std::string& json, T number) {
    // Enough for the longest shortest form: a double takes up to 24 characters, as in
    // -2.2250738585072014e-308, and a 64-bit integer 20.
    char digits[32];
    json.append(digits, std::to_chars(digits, std::end(digits), number).ptr);
}

// Appends to the caller's string and keeps no other state, so nested records, lists and maps can
// share one Writer.
class Writer : public Members {
public:
    explicit Writer(std::string& json) : _json(json) {}

    void write(Field field) {
        switch (field.kind()) {
            case Field::Kind::Flag:
                _json += field.flag() ? "true" : "false";
                break;
            case Field::Kind::Integer:
                appendNumber(_json, field.integer());
                break;
            case Field::Kind::Real:
                writeReal(field);
                break;
            case Field::Kind::Text:
                writeText(field);
                break;
            case Field::Kind::Record:
                writeRecord(field);
                break;
            case Field::Kind::List:
                writeElements(field, '[', ']');
                break;
            case Field::Kind::Map:
                writeElements(field, '{', '}');
                break;
            case Field::Kind::Optional:
                // The cast makes both branches void, as the conditional operator needs.
                field.hasValue() ? write(field.value()) : void(_json += "null");
                break;
            case Field::Kind::Reference:
                _json += "null";
                break;
        }
    }

protected:
    void member(std::string_view name, Field field) override {
        // The text ends in '{' just after writeRecord has opened this record. After an earlier
        // member it ends in that member's value, and a text closes with its quote, so a brace
        // inside it can't mislead.
        if (_json.back() != '{') _json += ',';
        appendJsonText(_json, name);
        _json += ':';
        write(field);
    }

private:
    void writeText(Field field) {
        if (field.type() != typeid(JsonText)) {
            appendJsonText(_json, field.text());
        } else {
            // JsonText goes out as it is, without quotes. An empty one would leave a name with
            // nothing behind its colon, so it becomes null.
            _json += field.text().empty() ? "null" : field.text();
        }
    }

    void writeReal(Field field) {
        double number = field.real();
        // JSON has no notation for infinity or NaN.
        if (!std::isfinite(number)) {
            _json += "null";
        } else if (field.isSingle()) {
            // The shortest text depends on the type: 0.1F stays 0.1 as a float, but as a double it
            // would become 0.10000000149011612.
            appendNumber(_json, static_cast<float>(number));
        } else {
            appendNumber(_json, number);
        }
    }

    void writeRecord(Field field) {
        _json += '{';
        field.walk(*this);
        _json += '}';
    }

    void writeElements(Field field, char open, char close) {
        _json += open;
        for (std::size_t i = 0; i < field.size(); i++) {
            if (i > 0) _json += ',';
            if (field.kind() == Field::Kind::Map) {
                // JSON allows nothing but texts as names, so keys that are numbers get quotes too.
                appendJsonText(_json, field.key(i));
                _json += ':';
            }
            write(field.element(i));
        }
        _json += close;
    }

    std::string& _json;
};

// Compares byte by byte; the parameters are unsigned because std::tolower is undefined for
// negative values, which bytes above 127 can be in a plain char.
bool sameName(std::string_view a, std::string_view b) {
    return std::ranges::equal(a, b,
                              [](unsigned char x, unsigned char y) { return std::tolower(x) == std::tolower(y); });
}

// Keeps the first error. Once there is one, further members are passed over, but what has been
// read by then stays in the record.
class Reader : public Members {
public:
    Reader(JsonMissing missing, JsonUnknown unknown) : _missing(missing), _unknown(unknown) {}

    std::string error, faultyPath;     // of what is wrong first
    std::vector<std::string> pointed;  // whole numbers that may have a point

    void read(const boost::json::value& value, Field field) {
        // A null counts like a missing member: the field is cleared or kept. This holds for
        // JsonText as well, which doesn't receive the text "null" here.
        if (value.is_null() && field.kind() != Field::Kind::Optional) {
            if (_missing == JsonMissing::Clear) field.clear();
            return;
        }
        switch (field.kind()) {
            case Field::Kind::Flag:
                value.is_bool() ? field.setFlag(value.get_bool()) : wrong("true or false");
                break;
            case Field::Kind::Integer:
                readNumber(value, field);
                break;
            case Field::Kind::Real:
                value.is_number() ? field.setReal(value.to_number<double>()) : wrong("a number");
                break;
            case Field::Kind::Text:
                readText(value, field);
                break;
            case Field::Kind::Record:
                readRecord(value, field);
                break;
            case Field::Kind::List:
                readList(value, field);
                break;
            case Field::Kind::Map:
                readMap(value, field);
                break;
            case Field::Kind::Optional:
                value.is_null() ? field.clear() : read(value, field.value());
                break;
            // A reference is written as null, and any other value in its place is passed over
            // without an error.
            case Field::Kind::Reference:
                break;
        }
    }

protected:
    void member(std::string_view name, Field field) override {
        if (!error.empty()) return;
        // Noted before the lookup, so that tellUnknown can offer names that the text lacks.
        _known.push_back(name);
        const boost::json::value* value = _object->if_contains(name);
        if (!value) {
            // The exact spelling has gone first. Among names that differ from it only in case, the
            // last one counts.
            for (const auto& entry : *_object) {
                if (sameName(entry.key(), name)) value = &entry.value();
            }
        }
        if (!value) {
            if (_missing == JsonMissing::Clear) field.clear();
            return;
        }
        readPart(name, *value, field);
    }

private:
    // Lengthens _path while the part is read and cuts it back afterwards, so that an error inside
    // finds the full path, such as Worlds.3.MinBet.
    void readPart(std::string_view name, const boost::json::value& value, Field field) {
        const std::size_t length = _path.size();
        if (length > 0) _path += '.';
        _path += name;
        read(value, field);
        _path.resize(length);
    }

    void wrong(std::string_view expected) { fail(_path, " should be " + std::string(expected)); }
    // The text names the value being read, while the path may lead deeper: for an unknown MinBte
    // in Worlds.3 the message speaks of Worlds, and the line is that of MinBte itself.
    void fail(const std::string& path, const std::string& fault) {
        if (!error.empty()) return;
        error = nameOf(_path) + fault;
        faultyPath = path;
    }

    // Its place in a list says nothing to a reader.
    static std::string nameOf(const std::string& path) {
        // Worlds.3.MinBet becomes Worlds.MinBet. Map keys that are whole numbers drop out as well,
        // and where nothing remains the fault lies with the document.
        std::string name;
        for (std::size_t begin = 0, end = 0; begin < path.size(); begin = end + 1) {
            end = std::min(path.find('.', begin), path.size());
            const std::string part = path.substr(begin, end - begin);
            if (!readInteger(part)) name += (name.empty() ? "" : ".") + part;
        }
        return name.empty() ? "the document" : name;
    }

    void readText(const boost::json::value& value, Field field) {
        if (field.type() == typeid(JsonText)) {
            // Takes a value of any kind. It is written anew from the parsed form, so the spacing
            // of the source is lost.
            field.text() = boost::json::serialize(value);
        } else if (value.is_string()) {
            field.text() = value.get_string();
        } else {
            wrong("a text");
        }
    }

    void readNumber(const boost::json::value& value, Field field) {
        // A field with names takes a name or a number. A text for a field without names goes on to
        // the error below.
        if (value.is_string() && field.names()) {
            auto number = field.names()->valueOf(value.get_string());
            return number ? void(field.setInteger(*number)) : wrong("a known name");
        }
        boost::system::error_code inexact;
        // The conversion reports a fraction or a number beyond 64 bits as inexact; 5.0 passes as
        // 5. Whether the number fits the field's own type is for setInteger to say.
        std::int64_t number = value.is_number() ? value.to_number<std::int64_t>(inexact) : 0;
        if (!value.is_number() || inexact || !field.setInteger(number)) wrong("a whole number in its range");
        // Noted even after an error: for 5.5 readJson then gives its more precise message about
        // the point instead of this one.
        if (value.is_double()) pointed.push_back(_path);
    }

    void readRecord(const boost::json::value& value, Field field) {
        if (!value.is_object()) return wrong("an object");
        // The walk of the outer record goes on after this one, so its object and its known names
        // are put back at the end.
        const boost::json::object* outer = std::exchange(_object, &value.get_object());
        const auto outerKnown = std::exchange(_known, {});
        field.walk(*this);
        // After an error _known lacks the members that were passed over, and good names could seem
        // unknown. That does no harm, as fail keeps the first error.
        if (_unknown == JsonUnknown::Tell) tellUnknown();
        _known = outerKnown;
        _object = outer;
    }

    void tellUnknown() {
        for (const auto& entry : *_object) {
            const std::string name = entry.key();
            const auto isIt = [&](std::string_view known) { return sameName(name, known); };
            if (std::ranges::any_of(_known, isIt)) continue;
            fail(_path.empty() ? name : _path + "." + name, " has no \"" + name + '"' + alternativesTo(name, _known));
        }
    }

    void readList(const boost::json::value& value, Field field) {
        if (!value.is_array()) return wrong("a list");
        // A list is replaced and not merged, even under JsonMissing::Keep. A value that isn't a
        // list leaves the old elements in place.
        field.clear();
        for (const auto& element : value.get_array()) readPart(std::to_string(field.size()), element, field.append());
    }

    void readMap(const boost::json::value& value, Field field) {
        if (!value.is_object()) return wrong("an object");
        field.clear();
        for (const auto& entry : value.get_object()) {
            // There is no element if the key can't be turned into the map's key type.
            auto element = field.insert(entry.key());
            element ? readPart(entry.key(), entry.value(), *element) : wrong("an object whose names are numbers");
        }
    }

    const JsonMissing _missing;
    const JsonUnknown _unknown;
    const boost::json::object* _object = nullptr;
    // These are views and are still used after the walk, by tellUnknown, so the names given to
    // member must live that long.
    std::vector<std::string_view> _known;  // what the record has, of those read so far
    std::string _path;
};

std::ptrdiff_t lineAt(std::size_t place, std::string_view text) {
    return 1 + std::ranges::count(text.substr(0, place), '\n');
}

// Where it stops being JSON.
std::size_t endOfJson(std::string_view text) {
    boost::system::error_code fault;
    boost::json::stream_parser parser;
    return parser.write_some(text, fault);
}

// A missing comma is noticed only at what comes next, which mostly stands in another line.
std::string whyNoJson(std::string_view text, const std::string& fault) {
    // In {"a": 1 with "b": 2} on the next line, parsing stops at "b". The trial comma goes right
    // behind the 1, the last character that isn't space; if parsing then gets further than the
    // comma itself accounts for, the first line is blamed. With nothing before the end, npos + 1
    // gives place 0.
    const std::size_t end = endOfJson(text), comma = text.substr(0, end).find_last_not_of(" \t\r\n") + 1;
    const bool isMissing = endOfJson(std::string(text).insert(comma, ",")) > end + 1;
    return "line " + std::to_string(lineAt(isMissing ? comma : end, text)) +
           " is no JSON: " + (isMissing ? "a comma is missing" : fault);
}

}  // namespace

void appendJsonText(std::string& json, std::string_view text) {
    static constexpr char hex[] = "0123456789abcdef";
    json += '"';
    for (char c : text) {
        switch (c) {
            case '"':
                json += "\\\"";
                break;
            case '\\':
                json += "\\\\";
                break;
            case '\n':
                json += "\\n";
                break;
            case '\r':
                json += "\\r";
                break;
            case '\t':
                json += "\\t";
                break;
            default:
                if (static_cast<unsigned char>(c) < 0x20) {
                    json += "\\u00";
                    json += hex[c >> 4];
                    json += hex[c & 15];
                } else {
                    json += c;
                }
        }
    }
    json += '"';
}

std::string writeJson(Field field) {
    std::string json;
    Writer(json).write(field);
    return json;
}

// Errors come in a fixed order: syntax, then under JsonUnknown::Tell names that stand twice and
// numbers with a point, and last what the Reader found. Under JsonUnknown::Skip the Reader's error
// is returned without a line.
std::string readJson(std::string_view text, Field field, JsonMissing missing, JsonUnknown unknown) {
    constexpr std::string_view editorsMark = "\xEF\xBB\xBF";  // with which some begin each file
    if (text.starts_with(editorsMark)) text.remove_prefix(editorsMark.size());
    boost::system::error_code fault;
    boost::json::value value = boost::json::parse(text, fault);
    if (fault) return whyNoJson(text, fault.message());
    Reader reader(missing, unknown);
    reader.read(value, field);
    if (unknown == JsonUnknown::Skip) return reader.error;
    // Has to come after the successful parse, since JsonPlaces doesn't check the syntax.
    const JsonPlaces places(text);
    if (!places.twice().empty()) return places.twice();
    for (const std::string& path : reader.pointed) {
        const std::string number(places.numberAt(path));
        // Lets 5.0 and 1.5e3 through, but tells of 5.5 and also of 5.00.
        const bool isPointed = number.find('.') != number.npos && number.find_first_of("eE") == number.npos;
        if (isPointed && !number.ends_with(".0"))
            return "line " + std::to_string(places.lineOf(path)) + ": " + number +
                   " should be a whole number, without a point";
    }
    return reader.error.empty() ? "" : "line " + std::to_string(places.lineOf(reader.faultyPath)) + ": " + reader.error;
}

std::ptrdiff_t lineOf(std::string_view name, std::string_view json) {
    std::string written;
    appendJsonText(written, name);
    // Searched with its quotes first, so that Min isn't found within "MinBet". If the bare name is
    // missing too, the place is npos and the last line results.
    const std::size_t at = json.find(written);
    return lineAt(at != json.npos ? at : json.find(name), json);  // it may stand in a text of several
}

std::string alternativesTo(std::string_view name, std::vector<std::string_view> known) {
    constexpr std::size_t few = 20, nearest = 5;
    if (known.size() > few) {
        // Gives the place in the name where the other departs from it, so a greater one means a
        // longer common beginning: for MinBte, MinBet shares four letters and MaxBet one. The
        // stable sort leaves equals in their given order.
        const auto difference = [=](std::string_view other) { return std::ranges::mismatch(name, other).in1; };
        std::ranges::stable_sort(known, std::greater(), difference);
        known.resize(nearest);
    }
    std::string text;
    for (const std::string_view other : known) {
        text += text.empty() ? ", but " : ", ";
        appendJsonText(text, other);
    }
    return text;
}

}  // namespace engine
