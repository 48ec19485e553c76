#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {

// Draws an object and all below it at an order of its own: above what has a lower one, wherever that stands in
// the tree, and free of the clip areas around it.
class Canvas : public Component {
public:
    int sortingOrder = 0;
    bool overridesSorting = true;

    explicit Canvas(int order = 0) : sortingOrder(order) { role = Role::Canvas; }
    void members(Members& m) override { m("sortingOrder", sortingOrder)("overridesSorting", overridesSorting); }
};

// Fades an object with all below it, and decides whether they take the pointer. What is fully faded still takes it.
class CanvasGroup : public Component {
public:
    float alpha = 1;
    bool interactable = true;  // buttons react
    bool blocksInput = true;   // otherwise the pointer reaches what lies behind

    explicit CanvasGroup(float shown = 1) : alpha(shown) { role = Role::Group; }
    void members(Members& m) override { m("alpha", alpha)("interactable", interactable)("blocksInput", blocksInput); }
};

// Shows what lies below its object only inside the object's rectangle.
class ClipArea : public Component {
public:
    ClipArea() { role = Role::Clip; }
};

// Looks at some layers of the scene. Layers that no camera claims are seen straight on, from the middle.
class Camera : public Component {
public:
    std::uint32_t layers = 1;  // a bit for each
    float zoom = 1;
    int depth = 0;  // higher ones draw later

    void onEnable() override;
    void onDisable() override;
    void members(Members& m) override { m("layers", layers)("zoom", zoom)("depth", depth); }
};

}  // namespace engine
