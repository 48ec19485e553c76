/*
 * Checks the table that allRules() gives: calls have distinct names and a known method, and their
 * replies and bodies survive the way through JSON. Filler gets the members of a record one by one
 * from Field::walk() and goes down into records, lists and optionals. The filled record is
 * written, read into an empty one and written again, and both texts must agree.
 */
#include <gmock/gmock.h>

#include <set>

#include "server/rules/Rules.h"

namespace server {
namespace {

// Gives every member of a record a value of its own.
class Filler : public engine::Members {
public:
    void fill(engine::Field field) {
        using Kind = engine::Field::Kind;
        // Containers count too, so numbers have gaps but don't repeat: if a record begins with an
        // integer and a real, the record itself takes 1 and they get 2 and 3.25.
        _count++;
        switch (field.kind()) {
            case Kind::Flag:
                return field.setFlag(true);
            case Kind::Integer:
                return void(field.setInteger(_count));
            case Kind::Real:
                return field.setReal(_count + 0.25);
            case Kind::Text:
                field.text() = (field.type() == typeid(engine::JsonText) ? "[1]" : "text " + std::to_string(_count));
                return;
            case Kind::Record:
                return fillRecord(field);
            case Kind::List:
                for (int i = 0; i < 2; i++) fill(field.append());
                return;
            case Kind::Optional:
                return fill(field.value());
            default:
                FAIL() << "no record has such a member";
        }
    }

protected:
    void member(std::string_view name, engine::Field field) override {
        EXPECT_TRUE(_names.insert(name).second) << name << " is listed twice";
        EXPECT_TRUE(_places.insert(field.address()).second) << name << " shares its place with another";
        fill(field);
    }

private:
    void fillRecord(engine::Field field) {
        // A nested record starts with empty sets. Both elements of a list bear the same names, and
        // a first member may lie at the address of its record, so with shared sets either would be
        // reported as a duplicate.
        auto names = std::exchange(_names, {});
        auto places = std::exchange(_places, {});
        field.walk(*this);
        _names = names;
        _places = places;
    }

    int _count = 0;
    std::set<std::string_view> _names;
    std::set<void*> _places;
};

TEST(Calls, AreAnsweredByOneRuleEach) {
    std::set<std::string_view> names;
    for (const Rule& rule : allRules()) {
        EXPECT_TRUE(names.insert(rule.call.Name).second) << rule.call.Name << " has two";
        EXPECT_THAT(rule.call.Method, testing::AnyOf("GET", "POST", "DELETE"));
        EXPECT_TRUE(!rule.body || rule.call.Method == "POST") << rule.call.Name << ": only a POST carries a body";
    }
    // Has to change with every rule added or dropped.
    EXPECT_EQ(names.size(), 78U);
}

TEST(Calls, BringEveryRecordToTheOtherSide) {
    for (const Rule& rule : allRules()) {
        for (auto make : {rule.reply, rule.body}) {
            if (!make) continue;
            // Received starts unfilled, so that a member lost on the way shows in the second text.
            const AnyRecord sent = make(), received = make();
            Filler().fill(sent.field);
            const std::string json = engine::writeJson(sent.field);
            EXPECT_EQ(engine::readJson(json, received.field), "") << rule.call.Name;
            EXPECT_EQ(engine::writeJson(received.field), json) << rule.call.Name;
        }
    }
}

}  // namespace
}  // namespace server
