#pragma once
#include <map>

#include "engine/base/ClassName.h"
#include "engine/base/Members.h"

namespace Kelvra::Zimbre {

// A class that a configuration names: "Pyxa.Games.WheelWinController, Game". What follows the comma only tells
// where the class is at home.
struct ClassTypeReference {
    std::string _classRef;
    void members(engine::Members& m) { m("_classRef", _classRef); }

    std::string fullName() const { return _classRef.substr(0, _classRef.find(',')); }
    void warnOfUnknown() const;
};

// The classes of one kind that can be created by name, each with the function that makes one:
//
//   using WinControllers = ClassRegistry<WinController& (*)(engine::SceneObject&)>;
//   void registerWinControllers(WinControllers& classes) {
//       classes.add<WheelWinController>([](engine::SceneObject& object) -> WinController& { … });
//   }
//
// Each folder registers its own in a function that the program calls, since the linker drops what nobody mentions.
template <class Make>
class ClassRegistry {
public:
    template <class T>
    void add(Make make) {
        _classes[engine::className<T>()] = make;
    }

    // None where no class is named, or, with a warning, where the named one is unknown.
    Make find(const ClassTypeReference& reference) const {
        if (reference._classRef.empty()) return nullptr;
        auto found = _classes.find(reference.fullName());
        if (found != _classes.end()) return found->second;
        reference.warnOfUnknown();
        return nullptr;
    }

private:
    std::map<std::string, Make> _classes;
};

}  // namespace Kelvra::Zimbre
