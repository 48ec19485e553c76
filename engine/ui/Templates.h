#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"

namespace engine {

// The objects that an editor would have saved as assets. Each is a function that builds a fresh copy, under the
// name by which the game asks for it.
//
//   templates.add("WinPopup", [](SceneObject& popup) { popup.add<Image>(…); popup.add<WinPopup>(); });
//   SceneObject& popup = templates.create("WinPopup", parent);
//
// After building, references that the builder left open get stand-ins named after them, and only then do the
// components' creation callbacks run.
class Templates {
public:
    using Build = std::function<void(SceneObject&)>;

    void add(std::string name, Build build);
    bool has(std::string_view name) const { return _builders.contains(name); }
    SceneObject& create(std::string_view name, SceneObject& parent) const;  // throws for an unknown name

    // The same for an object that is built in place.
    static SceneObject& create(std::string_view name, SceneObject& parent, const Build& build);

private:
    std::map<std::string, Build, std::less<>> _builders;
};

// Makes what the components of an object and below it point at, where nobody set it.
void addStandIns(SceneObject& object);

}  // namespace engine
