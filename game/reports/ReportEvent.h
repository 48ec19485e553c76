#pragma once
#include "engine/base/Members.h"

namespace pyxa {

// Something that has happened in the game, as its makers get to read it: one word for its kind, and its members in the
// order in which they are named. An optional that holds nothing isn't written.
//
//   ReportEvent("open_slot")("level", 7)("slot_id", "Machine162")      {"level":7, "slot_id":"Machine162"}
class ReportEvent : public engine::Members {
public:
    explicit ReportEvent(std::string type) : _type(std::move(type)) {}

    const std::string& type() const { return _type; }
    std::string text() const { return _members + "}"; }

    template <class T>
    ReportEvent& operator()(std::string_view name, T value) {
        if constexpr (std::is_same_v<T, const char*>) {
            return (*this)(name, std::string(value));
        } else {
            member(name, engine::Field::of(value));
            return *this;
        }
    }
    template <class T>
    ReportEvent& with(T group) {  // its members become the event's own
        group.members(*this);
        return *this;
    }

protected:
    void member(std::string_view name, engine::Field field) override;

private:
    void write(engine::Field field);
    void writeList(engine::Field list);

    std::string _type;
    std::string _members = "{";
};

// For members that are left out where they say nothing.
inline std::optional<std::string> ifAny(std::string text) {
    return text.empty() ? std::nullopt : std::optional(std::move(text));
}

}  // namespace pyxa
