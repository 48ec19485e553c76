#pragma once
#include "engine/base/Members.h"

namespace pyxa {

// What is in the air of a season: snow, petals, leaves, balloons. Far ones are small and slow, and most are far.
struct Drift {
    std::string Picture;
    std::int32_t Count = 0;
    float Smallest = 4;  // pixels
    float Largest = 8;
    float Fall = 60;  // of the largest, in pixels a second; less than none rises
    float Sway = 20;  // to each side
    float Turn = 0;   // degrees a second, either way

    void members(engine::Members& m) {
        m("Picture", Picture)("Count", Count)("Smallest", Smallest)("Largest", Largest)("Fall", Fall)("Sway", Sway);
        m("Turn", Turn);
    }
};

// A picture as wide as the screen, and what drifts before it.
struct SkinEffect {
    std::string Picture;
    float Height = 0;
    std::vector<Drift> Drifts;

    void members(engine::Members& m) { m("Picture", Picture)("Height", Height)("Drifts", Drifts); }
};

// What the lobby wears for a season.
struct CustomSkinConfig {
    std::string EventMapClip;
    SkinEffect UIEffect;  // its picture lies on the row of signs
    float TimeToShowEffectsAfterFTUE = 3;
    SkinEffect MapBackgroundEffect;             // its picture ends at the horizon
    std::vector<std::string> LandColours;       // from far to near, of its edge and of what grows there
    std::vector<std::string> LightBulbColours;  // four or none: of the wire, then of its bulbs, in turn

    void members(engine::Members& m) {
        m("EventMapClip", EventMapClip)("UIEffect", UIEffect)("TimeToShowEffectsAfterFTUE", TimeToShowEffectsAfterFTUE);
        m("MapBackgroundEffect", MapBackgroundEffect)("LandColours", LandColours)("LightBulbColours", LightBulbColours);
    }

    std::vector<std::string> pictures() const {
        std::vector<std::string> names;
        for (const SkinEffect* effect : {&UIEffect, &MapBackgroundEffect}) {
            if (!effect->Picture.empty()) names.push_back(effect->Picture);
            for (const Drift& drift : effect->Drifts) names.push_back(drift.Picture);
        }
        return names;
    }
};

}  // namespace pyxa
