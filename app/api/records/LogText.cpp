/*
 * Writes a record as one line of text for the logs. Printer::print handles a value by its kind;
 * for a record it starts a walk that calls member for each field, and member calls print again, so
 * nested records and lists unfold by recursion. All of them append to the same text.
 */
#include "app/api/records/LogText.h"

#include "engine/base/ClassName.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"

namespace pyxa {
namespace {

// Goes by the member's name alone, with exact case. A new secret field is printed in full unless
// its name matches here.
bool isSecret(std::string_view name) {
    return name.ends_with("Token") || name.ends_with("Credentials") || name == "ProviderUID" || name == "ReceiptData";
}

class Printer : public engine::Members {
public:
    std::string text;

    void print(engine::Field field) {
        using Kind = engine::Field::Kind;
        switch (field.kind()) {
            case Kind::Flag:
                text += field.flag() ? "True" : "False";
                break;
            case Kind::Integer:
                text += field.names() ? field.names()->nameOf(field.integer()) : engine::numberText(field.integer());
                break;
            case Kind::Real:
                // Back to float first, since 0.1f widened to double is about 0.1000000015.
                text += field.isSingle() ? engine::numberText(static_cast<float>(field.real()))
                                         : engine::numberText(field.real());
                break;
            case Kind::Text:
                text += field.type() == typeid(engine::JsonText) ? "{...}" : field.text();  // may hold secrets, too
                break;
            case Kind::Record:
                printRecord(field);
                break;
            case Kind::List:
            case Kind::Map:
                printElements(field);
                break;
            case Kind::Optional:
                // An empty optional prints nothing after its name: "Value=".
                if (field.hasValue()) print(field.value());
                break;
            case Kind::Reference:
                break;
        }
    }

protected:
    void member(std::string_view name, engine::Field field) override {
        text += _separator;
        _separator = ", ";
        text += name;
        text += '=';
        isSecret(name) ? void(text += "***") : print(field);
    }

private:
    void printRecord(engine::Field field) {
        // A nested record overwrites the separator, so the outer one is kept and put back.
        // Otherwise a nested record without members would leave ": " in front of the outer
        // record's next member.
        const char* outer = _separator;
        text += "[" + engine::shortClassName(field.type());
        _separator = ": ";
        field.walk(*this);
        text += ']';
        _separator = outer;
    }

    void printElements(engine::Field field) {
        text += '[';
        for (std::size_t i = 0; i < field.size(); i++) {
            if (i > 0) text += ", ";
            if (field.kind() == engine::Field::Kind::Map) text += field.key(i) + "=";
            print(field.element(i));
        }
        text += ']';
    }

    const char* _separator = "";
};

}  // namespace

std::string logText(engine::Field field) {
    Printer printer;
    printer.print(field);
    return printer.text;
}

}  // namespace pyxa
