/*
 * Runs a scene frame by frame. step fixes the frame's time, hands out the input and walks one list
 * of components for each phase; enlist and delist keep those lists, and a component remembers its
 * places in them. Destroying only dooms a thing: destroyDoomed takes it apart at the end of the
 * frame, so that callbacks may destroy what is still being walked. A reload goes the same way, and
 * its build runs once nothing doomed is left.
 */
#include "engine/scene/World.h"

#include <stdexcept>

#include "engine/base/ClassName.h"
#include "engine/base/Clock.h"
#include "engine/base/Console.h"

namespace engine {
namespace {

World* currentWorld = nullptr;
constexpr float longestFrame = 0.1F;  // a slow frame must not make the game leap

template <class Work>
void guarded(std::string_view where, const Work& work) {
    try {
        work();
    } catch (...) {
        console::writeCurrentException(where);
    }
}

}  // namespace

World::World() {
    currentWorld = this;
}

World::~World() {
    end();
    // Cleared only after end, as the last callbacks may still ask for the current world.
    currentWorld = nullptr;
}

void World::end() {
    // Set before anything is destroyed, so that a reload asked for by a dying component does
    // nothing. A pending rebuild is dropped too, or destroyDoomed would build a new scene in the
    // loop below.
    _isEnding = true;
    _rebuild = nullptr;
    _scheduler.dropAll();
    while (!_roots.empty()) {
        _roots.back()->destroy();
        destroyDoomed();
    }
}

World& World::current() {
    if (!currentWorld) throw std::logic_error("There is no world");
    return *currentWorld;
}

void World::step(float seconds, const std::vector<InputEvent>& events) {
    _time.frame++;
    _time.begun = Clock::seconds();
    _time.unscaledDelta = std::min(seconds, longestFrame);
    _time.delta = _time.unscaledDelta * _time.scale;
    // The first frame has nothing to be evened out with. Later ones go a fifth of the way: from
    // 0.010 with a delta of 0.020 to 0.012.
    _time.smoothDelta = _time.frame == 1 ? _time.delta : std::lerp(_time.smoothDelta, _time.delta, 0.2F);
    _time.unscaledNow += _time.unscaledDelta;
    _time.now += _time.delta;

    // Each event has its own guard, so one that fails doesn't hold back the next.
    for (const InputEvent& event : events) guarded("Input failed", [&] { input(event); });
    runPhase(Component::Start, &Component::onStart);
    runPhase(Component::Update, &Component::onUpdate);
    _tweens.advance(_time.delta);
    _scheduler.resumeRoutines();
    runPhase(Component::Animate, &Component::onAnimate);
    runPhase(Component::LateUpdate, &Component::onLateUpdate);
    _scheduler.resumeEndOfFrame();
    destroyDoomed();
}

SceneObject& World::addRoot(std::string name) {
    _roots.push_back(std::unique_ptr<SceneObject>(new SceneObject(*this, std::move(name), nullptr)));
    return *_roots.back();
}

SceneObject* World::find(std::string_view name) const {
    for (const auto& root : _roots) {
        if (SceneObject* found = root->find(name)) return found;
    }
    return nullptr;
}

SceneObject* World::findByTag(std::string_view tag) const {
    for (const auto& root : _roots) {
        if (SceneObject* found = root->findByTag(tag)) return found;
    }
    return nullptr;
}

void World::reload(std::function<void()> build) {
    if (_isEnding) return;  // somebody's last wish, as everything goes
    _scheduler.dropAll();
    _tweens.clear();
    // What came last may use what was there before it.
    for (std::size_t i = _roots.size(); i-- > 0;) _roots[i]->destroy();
    // A second reload before the frame ends replaces the build of the first.
    _rebuild = std::move(build);
}

void World::guard(Component& component, Callback callback) {
    try {
        (component.*callback)();
    } catch (...) {
        console::writeCurrentException(className(typeid(component)) + " on " + component.object().name + " failed");
    }
}

void World::enlist(Component& component) {
    for (int phase = 0; phase < Component::PhaseCount; phase++) {
        // Bit n of _phases stands for phase n: 0b101 puts the component into lists 0 and 2. Start
        // is left out once it has run, so switching off and on again doesn't start anything twice.
        if (!(component._phases >> phase & 1) || (phase == Component::Start && component._isStarted)) continue;
        component._places[phase] = _phases[phase].size();
        _phases[phase].push_back(&component);
    }
}

void World::delist(Component& component) {
    for (int phase = 0; phase < Component::PhaseCount; phase++) {
        if (!(component._phases >> phase & 1) || (phase == Component::Start && component._isStarted)) continue;
        // Leaves a gap rather than erasing, since runPhase may be walking this very list and the
        // other places must stay right. The condition above has to match that of enlist: a started
        // component's place for Start is out of date and may belong to another.
        _phases[phase][component._places[phase]] = nullptr;
    }
}

void World::runPhase(Component::Phase phase, Callback callback) {
    auto& list = _phases[phase];
    const std::size_t count = list.size();  // what appears now begins in the next frame
    for (std::size_t i = 0; i < count; i++) {
        // Read by index, because a callback may enlist others and so move the list in memory.
        Component* component = list[i];
        if (!component) continue;
        if (phase == Component::Start) {
            // Both are done before the callback, so that onStart may switch its component off and
            // on without leaving it in this list again.
            component->_isStarted = true;
            list[i] = nullptr;
        }
        guard(*component, callback);
    }
    std::size_t kept = 0;
    for (Component* component : list) {
        if (!component) continue;
        // Closing the gaps moves components forward, so their places move with them: from A, gap,
        // B the place of B goes from 2 to 1.
        component->_places[phase] = kept;
        list[kept++] = component;
    }
    list.resize(kept);
}

void World::destroyDoomed() {
    // Callbacks may doom more.
    while (!_doomedComponents.empty() || !_doomed.empty()) {
        // Taken out first, as callbacks add to the members while these are walked; the outer loop
        // then picks up the additions.
        auto components = std::move(_doomedComponents);
        auto objects = std::move(_doomed);
        _doomedComponents.clear();
        _doomed.clear();
        for (const auto& component : components) {
            if (!component || component->object().isDoomed()) continue;  // goes with its object
            destroyComponent(*component);
            std::erase_if(component->object()._components, [&](const auto& owned) { return component == owned.get(); });
        }
        for (const auto& object : objects) {
            if (!object) continue;  // went with its parent
            destroyTree(*object);
            std::erase_if(object->siblings(), [&](const auto& owned) { return object == owned.get(); });
        }
    }
    // Emptied before the call, so a reload from within the build is kept for the end of the next
    // frame.
    if (auto rebuild = std::exchange(_rebuild, nullptr)) {
        _scheduler.dropAll();  // what the old scene has begun on its way out
        _tweens.clear();
        _time.sceneStart = _time.now;
        guarded("The scene failed to load", rebuild);
    }
}

void World::destroyComponent(Component& component) {
    component._isDoomed = true;
    component.updateState();
    component.stopAllRoutines();
    // Only what was created hears onDestroy, and the exchange makes sure that it does so once.
    if (std::exchange(component._isCreated, false)) guard(component, &Component::onDestroy);
}

void World::destroyTree(SceneObject& object) {
    // The size is asked anew each time, as a callback may add components to this object; they are
    // taken apart as well.
    for (std::size_t i = 0; i < object._components.size(); i++) destroyComponent(*object._components[i]);
    object._activeInHierarchy = false;  // what others still add to it never comes to life
    object.eachChild([this](SceneObject& child) { destroyTree(child); });
}

}  // namespace engine
