#pragma once
#include <vector>

#include "engine/base/Event.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/World.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Pointer.h"

namespace engine {

class Button;
class Camera;
class CanvasGroup;

// Shows the world's scene: lists what is visible from back to front, fills the frame's draw list with it and
// brings the player's pointer to the topmost thing below it. One for each world.
class Stage : public Living {
public:
    static constexpr Vec2 drawn{1280, 720};  // what the game is drawn for

    Vec2 size;                     // of the frame, in the units that everything in it is measured in
    float zoom = 1;                // pixels for each of them
    bool waitsForPictures = true;  // otherwise those that are still being drawn come into a later frame
    Event<> reshaped;
    Event<Button&> clicked;  // any button, just before it does its work

    Stage(World& world, Vec2 frameSize);
    ~Stage() override;
    static Stage& current();

    // The shape that fills a window. A higher one than drawn shows more sky, a narrow one also less width, but larger;
    // a wider one has bars at its sides.
    static Vec2 fit(Vec2 window);
    void reshape(Vec2 frameSize);
    float scale() const { return size.x / drawn.x; }  // of what always shows its whole width: machines, dialogs

    const DrawList& frame();  // as the scene is now

    // Whether an object can be seen whole by now. What is drawn for the first time takes longest, above all letters: as
    // much of it as a frame has time for is drawn here each time, though nobody sees it yet.
    bool isReady(const SceneObject& object);
    void setInputEnabled(bool enabled) { _isInputEnabled = enabled; }  // for the whole game

    Vec2 toScreen(const SceneObject& object) const;               // where its pivot is seen
    Vec2 toObject(const SceneObject& object, Vec2 screen) const;  // what lies there, counted from its pivot
    Rect areaOf(const SceneObject& object) const;                 // on the screen
    SceneObject* at(Vec2 screen);                                 // the topmost object that takes the pointer there
    bool isOverButton();                                          // whether a click would do something
    std::vector<Rect> buttons();  // where something can be pressed; whole machines and places of the map don't count

private:
    friend class Camera;

    struct Item {
        const Graphic* graphic;
        Graphic::Look look;
        int clip;  // in _clips
        int camera;
        int order;
        bool takesPointer;
    };
    struct State {
        Affine place;
        Color tint;
        Pose pose;  // what animations add to the look
        int clip;
        int order;
        bool takesPointer;
    };

    void arrange();
    SceneObject* topmost(Vec2 screen) const;
    bool fillsFrame(const Item& item) const;
    std::size_t firstSeen() const;
    void collect(const SceneObject& object, State state);
    static void draw(const Item& item, Color tint, DrawList& list);
    void input(const InputEvent& event);
    void pointer(const InputEvent& event);
    void escape();
    bool isReached(const SceneObject& object, const Affine& place);
    bool isEndOfDoubleClick(const InputEvent& event, const SceneObject* target);
    bool send(SceneObject* target, PointerEvent::Kind kind, const InputEvent& event, Vec2 moved = {},
              bool endedDrag = false);
    SceneObject* targetOf(SceneObject* object, PointerEvent::Kind kind) const;
    int cameraOf(int layer) const;
    Affine view(int camera) const;

    World& _world;
    DrawList _list, _unseen;
    double _overtime = 0;           // seconds, for what is got ready
    std::vector<Camera*> _cameras;  // by depth
    std::vector<Item> _items;
    std::vector<Rect> _clips;
    bool _isSorted = true;
    bool _isInputEnabled = true;

    Ref<SceneObject> _over;     // what the pointer is on
    Ref<SceneObject> _pressed;  // what it went down on
    Ref<SceneObject> _dragged;
    Vec2 _pressedAt, _last;
    double _pressedTime = -1;
    const SceneObject* _lastPressed = nullptr;  // only to compare: it may be gone
};

// Whether buttons on this object react: all canvas groups above it allow it.
bool isInteractable(const SceneObject& object);

}  // namespace engine
