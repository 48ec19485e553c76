/*
 * Builds a button that names the chosen text, and beside it a scrolling list that starts closed. A
 * click on the button opens or closes the list. A click on an element closes it, turns the
 * element's position into the index, stores that through setCurrentIndex and then tells the
 * listeners; setCurrentIndex alone tells nobody.
 */
#include "tools/qa/loader/DropDownList.h"

#include <stdexcept>

#include "core/ui/Skin.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"

namespace Kelvra::Pyxa {
namespace {

constexpr float elementHeight = 32;
constexpr float longestList = 360;

}  // namespace

Button& addTesterButton(SceneObject& parent, std::string_view title, Vec2 at, Vec2 size) {
    SceneObject& object = Skin::addObject(parent, std::string(title), at, size);
    object.add<Panel>().color = {0.1F, 0.1F, 0.12F, 0.85F};
    Skin::addText(object, title, {}, size - Vec2{12, 4}, Skin::plain(16));
    return object.add<Button>();
}

void DropDownList::onCreate() {
    const Vec2 size = object().place.size;
    Button& button = addTesterButton(object(), "", {}, size);
    button.clicked.add<&DropDownList::onButton>(*this);
    _selected = button.object().getBelow<Label>();
    // Needs _selected from the line above, and throws if there are no elements.
    setCurrentIndex(0);

    const float height = elementHeight * static_cast<float>(_elements.size()), shown = std::min(height, longestList);
    // Aligns the tops of list and button: with a button 36 high and 5 elements, 160 high, y is (36
    // - 160) / 2 = -62.
    SceneObject& list = Skin::addObject(object(), "List", {-size.x - 4, (size.y - shown) / 2}, {size.x, shown});
    list.add<Panel>().color = {0, 0, 0, 0.6F};
    list.add<ClipArea>();
    SceneObject& content = list.addChild("Content");
    content.place = {.size = {size.x, height}, .pivot = {0.5F, 1}, .anchorMin = {0.5F, 1}, .anchorMax = {0.5F, 1}};
    list.add<ScrollView>().content = content;
    // Rows are placed from the middle of the content: 5 elements start at 64 and end at -64.
    float y = (height - elementHeight) / 2;
    for (const std::string& element : _elements) {
        addTesterButton(content, element, {0, y}, {size.x, elementHeight - 2})
            .clicked.add<&DropDownList::onElement>(*this);
        y -= elementHeight;
    }
    _list = list;
    _list->setActive(false);
}

void DropDownList::setCurrentIndex(int index) {
    if (index < 0 || index >= std::ssize(_elements)) throw std::out_of_range("value");
    _indexNumber = index;
    _selected->setText("Selected: " + _elements[static_cast<std::size_t>(index)]);
}

void DropDownList::onElement(Button& element) {
    _list->setActive(false);
    // The position equals the index because Content holds nothing but these buttons, added in the
    // order of _elements.
    setCurrentIndex(element.object().siblingIndex());
    OnElementSelect(_indexNumber);
}

}  // namespace Kelvra::Pyxa
