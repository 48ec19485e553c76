#pragma once
#include "core/operations/Namespaces.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace Kelvra::Pyxa {

// Lets testers pick one of many texts: a button that names the chosen one, and a list that opens to its left.
class DropDownList : public Component {
public:
    Event<int> OnElementSelect;  // also when it was selected already

    explicit DropDownList(std::vector<std::string> elements) : _elements(std::move(elements)) {}

    int CurrentIndex() const { return _indexNumber; }
    void setCurrentIndex(int index);  // throws where there is no such element
    bool Shown() const { return _list->active(); }

    void onCreate() override;

private:
    void onButton(Button&) { _list->setActive(!Shown()); }
    void onElement(Button& element);

    const std::vector<std::string> _elements;  // at least one
    int _indexNumber = 0;
    Ref<SceneObject> _list;
    Ref<Label> _selected;
};

// A plain button, which no player could take for one of the game's.
Button& addTesterButton(SceneObject& parent, std::string_view title, Vec2 at, Vec2 size);

}  // namespace Kelvra::Pyxa
