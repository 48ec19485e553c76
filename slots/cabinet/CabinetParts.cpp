#include "slots/cabinet/CabinetParts.h"

#include "core/presentation/GlowingLine.h"
#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/cabinet/MachineArt.h"

namespace pyxa {
namespace {

SceneObject& addAround(SceneObject& parent, std::string name, const Rect& window, float margin) {
    return Skin::addObject(parent, std::move(name), window.center(),
                           Vec2{window.width, window.height} + Vec2{margin, margin} * 2);
}

Rect aroundAll(const std::vector<Rect>& reels) {
    const Rect &first = reels.front(), &last = reels.back();
    return {first.x, first.y, last.x + last.width - first.x, first.height};
}

// Through the middles of its symbols, and out to the edges of the first and the last reel.
std::vector<Vec2> cornersOf(const std::vector<int>& line, const ReelsPlan& plan) {
    std::vector<Vec2> corners;
    for (std::size_t i = 0; i < std::min(line.size(), plan.Reels.size()); i++) {
        if (line[i] == ENTRY_IGNORED) continue;
        corners.push_back(plan.Reels[i].center() - Vec2{0, plan.RowHeight * static_cast<float>(line[i])});
    }
    if (corners.empty()) return corners;
    const Rect area = aroundAll(plan.Reels);
    corners.insert(corners.begin(), {area.x, corners.front().y});
    corners.push_back({area.x + area.width, corners.back().y});
    return corners;
}

// A numbered mark at each end. Lines that end at the same height have theirs one below the other.
void addMarks(SceneObject& paylines, const std::vector<Vec2>& corners, int number) {
    constexpr Vec2 size{46, 36};
    const std::pair<Vec2, const char*> ends[] = {{corners.front() - Vec2{size.x / 2 - 6, 0}, "left"},
                                                 {corners.back() + Vec2{size.x / 2 - 6, 0}, "right"}};
    for (auto [place, side] : ends) {
        const auto isTaken = [&](const auto& mark) {
            return (mark->place.position.xy() - place).length() < size.y * 0.7F;
        };
        while (std::ranges::any_of(paylines.children(), isTaken)) place.y -= size.y * 0.75F;
        SceneObject& mark = Skin::addObject(paylines, std::to_string(number + 1), place, size);
        addPicture(mark, "line_number", {{"name", mark.name}, {"side", side}}).takesPointer = false;
    }
}

void addLines(CabinetController& cabinet, SceneObject& parts, const ReelsPlan& plan) {
    if (plan.ShowPaylines) cabinet.Paylines = parts.addChild("ReelPaylines");
    if (plan.ShowWinlines) cabinet.Winlines = parts.addChild("ReelWinlines");
    for (int number = 0; number < static_cast<int>(plan.Lines.size()); number++) {
        const auto corners = cornersOf(plan.Lines[static_cast<std::size_t>(number)], plan);
        if (plan.ShowPaylines && !corners.empty()) addMarks(*cabinet.Paylines, corners, number);
        if (!plan.ShowWinlines) continue;
        SceneObject& line = cabinet.Winlines->addChild(std::to_string(number + 1));
        if (!corners.empty()) line.add<GlowingLine>(corners, GlowingLine::colorOf(number));
    }
}

}  // namespace

void addLobbyReelCover(CabinetController& cabinet, const CabinetLook& look) {
    if (const auto art = MachineArt::of(look.Art)) {
        if (Image* ground = art.add(cabinet.object(), "reels")) cabinet.LobbyReelCover = ground->object();
        return;
    }
    SceneObject& cover = addAround(cabinet.object(), "LobbyReelCover", reelsWindow, 0);
    constexpr int reels = 3;
    constexpr float gap = 6, width = (reelsWindow.width + gap) / reels;
    for (int i = 0; i < reels; i++) {
        const Vec2 middle{static_cast<float>(i - reels / 2) * width, 0};
        Skin::addImage(cover, "reel", middle, {width - gap, reelsWindow.height});
        Skin::addImage(cover, "symbol", middle, {250, 250}, {{"role", "seven"}, {"main", look.Main}});
    }
    cabinet.LobbyReelCover = cover;
}

SceneObject& addReelLight(SceneObject& parent, std::string name, const Rect& window, std::string_view color) {
    SceneObject& light = addAround(parent, std::move(name), window, 8);
    addPicture(light, "reel_frame", {{"main", std::string(color)}}).takesPointer = false;
    light.add<AnimationMachine>("Idle: glow 0.5 loop");
    return light;
}

SceneObject& addReelParts(CabinetController& cabinet, SceneObject& parent, const ReelsPlan& plan,
                          const CabinetLook& look) {
    SceneObject& parts = parent.addChild("ReelParts");
    SceneObject& glass = addAround(parts, "Glass_Front", aroundAll(plan.Reels), 0);
    addPicture(glass, "glass").takesPointer = false;
    cabinet.FrontGlass = glass;
    for (const Rect& window : plan.Reels) {
        SceneObject& frame = addAround(parts, "ReelFrame", window, 3);
        addPicture(frame, "reel_border", {{"main", look.Accent}}).takesPointer = false;
    }
    addLines(cabinet, parts, plan);
    cabinet.showWinlines(false);
    return parts;
}

}  // namespace pyxa
