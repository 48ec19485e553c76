/*
 * Reads a text line by line and applies it to a tree of scene objects. The first word of a line is
 * a path that leads to its object, made on the way if need be; the words after it are keys, and
 * each key takes as many further words as it needs from the same reader, so that the next word is
 * a key again. A key without a branch of its own is offered by name to the members of the object's
 * components. Any exception ends its line and is logged there, while what the line had already
 * changed stays and the next line goes on.
 */
#include "engine/ui/Layout.h"

#include <stdexcept>
#include <vector>

#include "engine/base/Console.h"
#include "engine/base/Members.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Pictures.h"

namespace engine {
namespace {

// The words of one line; a quoted text is one word.
class Words {
public:
    explicit Words(std::string_view line) {
        for (std::size_t at = 0; (at = line.find_first_not_of(" \t\r", at)) != std::string_view::npos;) {
            // Only a # that stands alone begins a comment, since #ffd040 is a colour and has to
            // remain a word.
            if (line[at] == '#' && (at + 1 == line.size() || line[at + 1] == ' ')) return;  // a comment
            const bool quoted = line[at] == '"';
            const std::size_t begin = at + quoted;
            // Both searches give npos when nothing follows, and the minimum turns that into the
            // end of the line: a quote that isn't closed takes the rest.
            at = std::min(line.size(), quoted ? line.find('"', begin) : line.find_first_of(" \t\r", begin));
            _words.emplace_back(line.substr(begin, at - begin));
            // Steps over the closing quote. After an open one this lies past the end, where the
            // next search finds nothing and the loop ends.
            at += quoted;
        }
    }

    bool atEnd() const { return _next >= _words.size(); }
    // An = anywhere in the word makes it a pair, also within a quoted text.
    bool nextIsPair() const { return !atEnd() && _words[_next].find('=') != std::string::npos; }
    std::string next() {
        if (atEnd()) throw std::runtime_error("something is missing at its end");
        return _words[_next++];
    }
    float number() {
        const std::string word = next();
        char* end = nullptr;
        const float number = std::strtof(word.c_str(), &end);
        // The first test refuses a word without a number at its start, the second one with
        // something behind it, such as 12px.
        if (end == word.c_str() || *end) throw std::runtime_error(word + " should be a number");
        return number;
    }
    Vec2 pair() {
        const float x = number();
        return {x, number()};
    }
    // Any word other than yes counts as no.
    bool yes() { return next() == "yes"; }
    Color color() {
        const std::string word = next();
        char* end = nullptr;
        const auto rgb = static_cast<std::uint32_t>(std::strtoul(word.c_str() + 1, &end, 16));
        if (word.size() != 7 || word[0] != '#' || *end)
            throw std::runtime_error(word + " should be a colour such as #ffcc00");
        return Color::hex(rgb);
    }

private:
    std::vector<std::string> _words;
    std::size_t _next = 0;
};

// Sets a member of a component by its name.
class MemberSetter : public Members {
public:
    MemberSetter(std::string_view name, Words& words) : _name(name), _words(words) {}
    bool isSet = false;

protected:
    void member(std::string_view name, Field field) override {
        // One setter visits several components, so the first member of that name wins. A second
        // match would take words that belong to the next key.
        if (isSet || name != _name) return;
        isSet = true;
        switch (field.kind()) {
            case Field::Kind::Flag:
                field.setFlag(_words.yes());
                break;
            case Field::Kind::Integer:
                // A fraction is cut off: 2.7 sets 2.
                field.setInteger(static_cast<std::int64_t>(_words.number()));
                break;
            case Field::Kind::Real:
                field.setReal(_words.number());
                break;
            case Field::Kind::Text:
                field.text() = _words.next();
                break;
            case Field::Kind::Record:
                setColor(field);
                break;
            default:
                throw std::runtime_error(std::string(name) + " can't be set here");
        }
    }

private:
    void setColor(Field field) {
        // Of the records only a colour can be written as a word, and the cast below relies on this
        // check.
        if (field.type() != typeid(Color)) throw std::runtime_error(std::string(_name) + " can't be set here");
        *static_cast<Color*>(field.address()) = _words.color();
    }

    std::string_view _name;
    Words& _words;
};

void setPicture(SceneObject& object, Words& words) {
    const std::string name = words.next();
    SvgValues values;
    // In "picture panel main=#802010 text" the pair becomes a value, and the loop stops at text,
    // which is the next key.
    while (words.nextIsPair()) {
        const std::string pair = words.next();
        const std::size_t equals = pair.find('=');
        values[pair.substr(0, equals)] = pair.substr(equals + 1);
    }
    // Drawn for the size that the rectangle has at this moment, so a size on the same line has to
    // stand before the picture.
    object.getOrAdd<Image>().picture = drawPicture(name, object.rectSize(), values);
}

void apply(SceneObject& object, const std::string& key, Words& words) {
    Placement& place = object.place;
    if (key == "at") {
        const Vec2 at = words.pair();
        // The depth stays, as only x and y are given.
        place.position = {at.x, at.y, place.position.z};
    } else if (key == "size") {
        place.size = words.pair();
    } else if (key == "pivot") {
        place.pivot = words.pair();
    } else if (key == "anchor") {
        place.anchorMin = place.anchorMax = words.pair();
    } else if (key == "scale") {
        const float scale = words.number();
        place.scale = {scale, scale, 1};
    } else if (key == "turn") {
        place.rotation.z = words.number();
    } else if (key == "order") {
        object.getOrAdd<Canvas>().sortingOrder = static_cast<int>(words.number());
    } else if (key == "active") {
        object.setActive(words.yes());
    } else if (key == "picture") {
        setPicture(object, words);
    } else if (key == "text") {
        object.getOrAdd<Label>().setText(words.next());
    } else {
        MemberSetter setter(key, words);
        // Tried last, so a member that is named like one of the keys above can't be reached by
        // this way.
        for (std::size_t i = 0; i < object.components().size(); i++) object.components()[i]->members(setter);
        if (!setter.isSet) throw std::runtime_error("nothing on " + object.name + " is called " + key);
    }
}

SceneObject& findOrMake(SceneObject& root, std::string_view path) {
    if (path == ".") return root;
    SceneObject* object = &root;
    while (!path.empty()) {
        const std::size_t slash = path.find('/');
        const std::string_view name = path.substr(0, slash);
        // Goes down one name at a time: "Popup/_counter" looks for Popup below the root, then for
        // _counter below that. What is made for the first name is the parent for the second.
        SceneObject* child = object->findPath(name);
        object = child ? child : &object->addChild(std::string(name));
        path.remove_prefix(slash == std::string_view::npos ? path.size() : slash + 1);
    }
    return *object;
}

}  // namespace

void applyLayout(SceneObject& object, std::string_view text, std::string_view fileName) {
    // The number goes up for blank lines and comments too, so it agrees with what an editor shows.
    for (int number = 1; !text.empty(); number++) {
        const std::size_t end = std::min(text.size(), text.find('\n'));
        Words words(text.substr(0, end));
        // Takes the line break along; the last line may have none, hence the minimum.
        text.remove_prefix(std::min(text.size(), end + 1));
        if (words.atEnd()) continue;
        try {
            SceneObject& target = findOrMake(object, words.next());
            while (!words.atEnd()) apply(target, words.next(), words);
        } catch (const std::exception& error) {
            console::write(console::Level::Error,
                           std::string(fileName) + ", line " + std::to_string(number) + ": " + error.what());
        }
    }
}

}  // namespace engine
