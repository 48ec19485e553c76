#include "slots/engine/kit/ReelsKit.h"

#include "core/presentation/GlowingLine.h"
#include "engine/ui/Canvas.h"
#include "slots/engine/kit/SymbolBuilder.h"

namespace pyxa {
namespace {

constexpr float gap = 6;        // between reels
constexpr float highest = 190;  // a symbol never gets larger

// Where the reels stand and how large a symbol is.
struct Plan {
    int columns, rows;
    int symbols = 1;  // on the tallest reel
    Vec2 cell;        // that a symbol takes up
    Vec2 step;        // from reel to reel
    Vec2 margin;      // of the window around the cells of a reel; it may show a part of the next ones

    explicit Plan(Vec2 cell) : columns(1), rows(1), cell(cell), margin(-gap, -gap) {}
    Plan(const SlotReelsSet& reels, const ReelsLook& look) {
        const int count = static_cast<int>(reels.Reels.size());
        columns = look.columns > 0 ? look.columns : count;
        rows = (count + columns - 1) / columns;
        for (const SlotReel& reel : reels.Reels) symbols = std::max(symbols, static_cast<int>(reel.Offsets.size()));
        look.window.width > 0 ? fit(look) : fill(look.area, look.areDrums);
    }
    Vec2 place(int reel, const ReelsLook& look) const {
        const int column = look.fillsColumns ? reel / rows : reel % columns;
        const int row = look.fillsColumns ? reel % rows : reel / columns;
        return {(static_cast<float>(column) - static_cast<float>(columns - 1) / 2) * step.x,
                (static_cast<float>(rows - 1) / 2 - static_cast<float>(row)) * step.y};
    }

private:
    void fill(Vec2 area, bool areDrums) {
        cell.y = std::floor(std::min(highest, area.y / static_cast<float>(symbols * rows)));
        cell.x = std::floor(std::min(cell.y * 3, area.x / static_cast<float>(columns)));
        step = cell * Vec2{1, static_cast<float>(symbols)};
        margin.x = -gap;
        if (!areDrums) return;
        cell.y *= 1.38F;  // the outer ones draw together
        margin.y = step.y - cell.y * static_cast<float>(symbols);
    }
    void fit(const ReelsLook& look) {
        cell = {look.cell.width, look.cell.height};
        const Vec2 reel{cell.x, rows > 1 ? cell.y * static_cast<float>(symbols) : look.window.height};
        const auto between = [](float all, float one, int count) {
            return count > 1 ? (all - one) / static_cast<float>(count - 1) : one;
        };
        step = {between(look.window.width, reel.x, columns), between(look.window.height, reel.y, rows)};
        margin.y = reel.y - cell.y * static_cast<float>(symbols);
        if (step.x < cell.x * 1.3F) return;  // otherwise the art was drawn for more reels: they fill it all the same
        step.x = look.window.width / static_cast<float>(columns);
        margin.x = step.x - cell.x;
    }
};

SceneObject& addPart(SceneObject& parent, std::string name, Vec2 size, Vec2 position = {}) {
    SceneObject& part = parent.addChild(std::move(name));
    part.place.size = size;
    part.place.position = {position.x, position.y, 0};
    return part;
}

// The reel turns away from the eye at its upper and lower end.
void addShade(SceneObject& reel, Vec2 size) {
    static const PicturePtr shade = [] {
        constexpr int height = 64;
        std::vector<std::uint32_t> pixels(height);
        for (int y = 0; y < height; y++) {
            const double light = (y + 0.5) / height;
            pixels[static_cast<std::size_t>(y)] = static_cast<std::uint32_t>(110 * (1 - light) * (1 - light)) << 24;
        }
        return std::make_shared<Picture>(1, height, std::move(pixels));
    }();
    const float height = size.y * 0.16F;
    for (float side : {1.0F, -1.0F}) {
        SceneObject& object = addPart(reel, "Shade", {size.x, height}, {0, side * (size.y - height) / 2});
        object.place.scale.y = side;
        object.add<Image>(shade).takesPointer = false;
    }
}

Ref<Button> addGaffingButton(SceneObject& reel, std::string sign, float y) {
    SceneObject& object = addPart(reel, "Gaffing " + sign, {44, 36}, {0, y});
    object.setActive(false);
    object.add<Canvas>(145);  // before the machine, behind all that it tells and asks
    object.add<Panel>().color = Color::hex(0x203050, 0.9F);
    object.add<Label>(sign, TextStyle{.size = 24});
    return object.add<Button>();
}

// All grounds lie behind all symbols: what shows a win lies between them.
void buildReel(SlotReelController& reel, SceneObject& grounds, const std::vector<int>& offsets, const Plan& plan,
               const ReelsLook& look) {
    SceneObject& object = reel.object();
    const auto rows = static_cast<float>(offsets.size());
    const Vec2 size = plan.cell * Vec2{1, rows} + plan.margin;
    object.place.size = size;

    auto& view = object.add<ReelView>();
    reel.View = view;
    view.dimmedColor = Color::hex(0xc4bccc);  // a win outshines the rest by its own light
    const Vec2 corner = look.window.center() + object.place.position.xy() - size * 0.5F;
    view.reelBackground = addPart(grounds, "Background", size, object.place.position.xy())
                              .add<Image>(look.ground ? look.ground({corner.x, corner.y, size.x, size.y})
                                                      : drawPicture("reel", size, {{"main", look.paper}}));

    // The stop rests in the row whose offset is 0, wherever that is.
    const float middle = 0.5F + (static_cast<float>(offsets.back()) + (1 - rows) / 2) * plan.cell.y / size.y;
    SceneObject& window = addPart(object, "Symbols", size, {0, (middle - 0.5F) * size.y});
    window.place.pivot.y = middle;
    window.add<ClipArea>();
    view.symbolsContainer = window;
    if (look.areDrums) {
        // The shade lies on the paper, where a win outshines it; symbols darken by themselves.
        const PicturePtr shade = drawPicture("drum_light", size, {{"gloss", "0"}});
        const PicturePtr gloss = drawPicture("drum_light", size, {{"shade", "0"}});
        view.drum = Drum{size.y * 0.51F, size.y, shade};
        addPart(grounds, "Shade", size, object.place.position.xy()).add<Image>(shade).takesPointer = false;
        addPart(object, "Gloss", size).add<Image>(gloss).takesPointer = false;
    } else {
        addShade(object, size);
    }

    reel.buttonGaffingPrev = addGaffingButton(object, "▲", size.y / 2 - 20);
    reel.buttonGaffingNext = addGaffingButton(object, "▼", 20 - size.y / 2);
}

// Reels start and stop one after another, from the left. They take a short swing before they run, and land as fast as
// they ran. Drums take their time, but nine of them not three times as long as three.
ReelsSpinProfile spinProfile(std::size_t reels, float symbolHeight, bool areDrums) {
    constexpr float launch = 4.7F;  // OutBack sets off at so many times its average speed
    const auto count = static_cast<float>(reels);
    const float step = areDrums ? std::min(0.24F, 0.72F / count) : std::min(0.1F, 0.6F / count);
    ReelsSpinProfile profile(reels);
    for (std::size_t i = 0; i < reels; i++) {
        ReelsSpinData& timing = profile[i];
        timing.SpinningDelay = step * static_cast<float>(i) / 2;
        timing.SpinningDuration += step * static_cast<float>(i) * 1.5F;
        timing.StartEasing = Ease::InBack;
        timing.SpinningSpeed = symbolHeight * 18;
        timing.StoppingDistance = timing.SpinningSpeed * timing.StoppingDuration / launch;
    }
    return profile;
}

// Whether a line runs from reel to reel. Others stand for a whole window.
bool canBeDrawn(const SlotLine& line) {
    const auto isSameReel = [](Cell a, Cell b) { return a.Reel == b.Reel; };
    return line.Cells.size() > 1 && std::ranges::adjacent_find(line.Cells, isSameReel) == line.Cells.end();
}

std::vector<Vec2> cornersOf(const SlotLine& line, const SlotReelsGroupController& group, const SlotReelsSet& reels,
                            float shift) {
    std::vector<Vec2> corners;
    for (Cell cell : line.Cells) {
        const SlotReelController& reel = group.getReelByIndex(cell.Reel);
        const std::vector<int>& offsets = reels.Reels[cell.Reel].Offsets;
        const SceneObject& window = *reel.View->symbolsContainer;
        const SlotSymbol& symbol = *reels.Reels[cell.Reel].strip().front();
        float row =
            static_cast<float>(offsets[cell.Row]) * reel.View->symbolsPool->example(symbol).object().place.size.y;
        if (reel.View->drum) row = reel.View->drum->seenAt(row);
        corners.push_back((reel.object().place.position + window.place.position).xy() + Vec2{0, shift - row});
    }
    std::ranges::stable_sort(corners, {}, &Vec2::x);  // reels of one symbol are counted row by row
    // Out to the edges of the first and the last reel.
    const Vec2 outwards{group.ReelControllers.front()->object().place.size.x / 2, 0};
    if (corners.front().x < corners.back().x) {
        corners.insert(corners.begin(), corners.front() - outwards);
        corners.push_back(corners.back() + outwards);
    }
    return corners;
}

// They show as far as the reels reach.
WinMarks& addMarks(SlotReelsGroupController& reels, std::string_view light) {
    Vec2 low{1e6F, 1e6F}, high{-1e6F, -1e6F};
    for (const auto& reel : reels.ReelControllers) {
        const Placement& place = reel->object().place;
        const Vec2 middle = place.position.xy(), half = place.size * 0.5F;
        low = {std::min(low.x, middle.x - half.x), std::min(low.y, middle.y - half.y)};
        high = {std::max(high.x, middle.x + half.x), std::max(high.y, middle.y + half.y)};
    }
    SceneObject& object = addPart(reels.object(), "WinMarks", high - low, (low + high) * 0.5F);
    object.add<ClipArea>();
    auto& marks = object.add<WinMarks>();
    marks.color = light;
    return marks;
}

// "#ffb52a"
Color colorOf(std::string_view css) {
    return Color::hex(static_cast<std::uint32_t>(std::strtoul(std::string(css.substr(1)).c_str(), nullptr, 16)));
}

}  // namespace

SlotReelsGroupController& addReels(SceneObject& parent, const SlotReelsSet& reels, const ReelsLook& look) {
    const Plan plan(reels, look);
    SceneObject& object = parent.addChild("Reels");
    auto& group = object.add<SlotReelsGroupController>();
    SymbolBuilder::Sizes sizes = SymbolBuilder::sizesFor(reels, plan.cell);
    if (look.window.width > 0) {
        sizes = {plan.cell, {look.symbol.width, look.symbol.height}, look.symbol.center() - look.cell.center()};
        const Vec2 middle = look.window.center();
        object.place.position = {middle.x, middle.y, 0};
    }
    auto& pool = object.addChild(parent.name).add<SymbolsPool>(SymbolBuilder(reels, look.symbols, look.adorn, sizes));
    pool.object().setActive(false);
    SceneObject& grounds = object.addChild("Grounds");
    for (std::size_t i = 0; i < reels.Reels.size(); i++) {
        SceneObject& reelObject =
            addPart(object, "Reel " + std::to_string(i + 1), {}, plan.place(static_cast<int>(i), look));
        auto& reel = reelObject.add<SlotReelController>();
        buildReel(reel, grounds, reels.Reels[i].Offsets, plan, look);
        reel.View->symbolsPool = pool;
        group.ReelControllers.emplace_back(reel);
    }
    group.SpinProfiles = spinProfile(reels.Reels.size(), plan.cell.y, look.areDrums);
    return group;
}

SlotReelsGroupController& addCells(const SlotReelsGroupController& reels, const SlotReelsSet& cells) {
    SceneObject& object = reels.object().parent()->addChild("Cells");
    object.setActive(false);
    object.setSiblingIndex(reels.object().siblingIndex() + 1);
    object.place.position = reels.object().place.position;
    auto& group = object.add<SlotReelsGroupController>();
    SceneObject& grounds = object.addChild("Grounds");
    const std::size_t rows = cells.Reels.size() / reels.ReelControllers.size();
    for (std::size_t i = 0; i < cells.Reels.size(); i++) {
        const SlotReelController& column = *reels.ReelControllers[i / rows];
        const Ref<SymbolsPool> pool = column.View->symbolsPool;
        const float height = pool->example(*cells.Reels[i].strip().front()).object().place.size.y;
        const float up = (static_cast<float>(rows - 1) / 2 - static_cast<float>(i % rows)) * height;
        const Vec2 at = column.object().place.position.xy() + Vec2{0, up};
        auto& cell = addPart(object, "Cell " + std::to_string(i + 1), {}, at).add<SlotReelController>();
        buildReel(cell, grounds, cells.Reels[i].Offsets, Plan({column.object().place.size.x, height}), {});
        cell.View->symbolsPool = pool;
        group.ReelControllers.emplace_back(cell);
    }
    group.SpinProfiles = spinProfile(cells.Reels.size(), reels.SpinProfiles.front().SpinningSpeed / 18, false);
    group.initialize(cells);
    return group;
}

void connectWins(WinControllerDefault& wins, SlotReelsGroupController& reels, const StandardMathConfig& config,
                 std::string_view light) {
    wins.reelsGroupController = reels;
    const SceneObject* grounds = reels.object().findPath("Grounds");
    const int aboveGrounds = grounds ? grounds->siblingIndex() + 1 : -1;
    SceneObject& object = reels.object().addChild("Lines");
    object.setSiblingIndex(aboveGrounds);
    wins.winMarks = addMarks(reels, light);
    wins.winMarks->object().setSiblingIndex(aboveGrounds);
    std::vector<const RuleSet*> all;  // also what pays in other modes, on the same window
    for (const EvaluationContext& mode : config.contexts()) {
        const bool isUsual = mode.Reels->Reels.size() == config.context().Reels->Reels.size();
        if (isUsual) all.insert(all.end(), mode.Rules.begin(), mode.Rules.end());
    }
    for (const RuleSet* rules : all) {
        for (const Line& line : rules->Lines) {
            if (!canBeDrawn(*line) || wins.Lines.contains(line->Name)) continue;
            const std::size_t place = wins.Lines.size();
            const float shift = static_cast<float>((place * 5 + 4) % 9) * 5 - 20;  // lines on one row lie side by side
            SceneObject& drawn = object.addChild(line->Name);
            drawn.setActive(false);
            drawn.add<GlowingLine>(cornersOf(*line, reels, *config.context().Reels, shift), colorOf(light));
            wins.Lines[line->Name] = drawn;
        }
    }
}

}  // namespace pyxa
