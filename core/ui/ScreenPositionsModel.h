#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/scene/SceneObject.h"

namespace pyxa {

using namespace engine;

struct ScreenPositionKey {
    static constexpr const char* TOP_BAR_CREDITS_COIN = "top_bar_credits";
    static constexpr const char* TOP_BAR_NEXT_WORLD = "top_bar_next_world";
    static constexpr const char* TOP_BAR_BINGO_BALLS = "top_bar_bingoBalls";
    static constexpr const char* REEL_CENTER_SYMBOL_POSITION = "reel_center_symbol_position";
};

// Where on the screen coins, balls and icons fly to. Whoever owns such a place registers the object that marks it. A
// screen that covers it may register its own, which counts for as long as it is there.
class ScreenPositionsModel {
public:
    void setPosition(const std::string& key, SceneObject& object);
    Vec2 getPosition(std::string_view key) const;  // in pixels of the frame; (0, 0) for one that isn't there
    bool exist(std::string_view key) const { return find(key) != nullptr; }

private:
    SceneObject* find(std::string_view key) const;

    OrderedMap<std::string, std::vector<Ref<SceneObject>>> _objects;  // the last one counts
};

}  // namespace pyxa
