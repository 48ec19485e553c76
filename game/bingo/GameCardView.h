#pragma once
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/bingo/BingoLook.h"

namespace pyxa {

// The light that shines through a pattern: along each full line of it, and on its cells.
class PatternLight : public Graphic {
public:
    std::int32_t cells = 0;

    PatternLight() { takesPointer = false; }
    void draw(DrawList& list, const Look& look) const override;
};

// A bingo card: its numbers, the balls that lie on them, and the light of the pattern that is nearest to its end. Its
// middle is the free cell.
class GameCardView : public Component {
public:
    static constexpr float step = 97;  // from cell to cell

    static GameCardView& build(SceneObject& parent, Vec2 at);
    static Vec2 placeOf(std::int32_t cell);  // counted from the middle

    void show(const BingoGameResponseData& card);
    void cover(std::int32_t cells);  // balls have landed there
    Routine flash(std::vector<std::int32_t> patterns);
    std::int32_t cellOf(std::int32_t number) const;                   // -1: it isn't on the card
    std::int32_t hint() const { return _light ? _light->cells : 0; }  // the pattern that shines

    void onUpdate() override;

private:
    void addMark(std::int32_t cell);
    void findHints();
    void light(std::int32_t cells, float alpha);

    BingoGameResponseData _card;
    std::int32_t _covered = 0;
    std::vector<std::int32_t> _hints;  // the patterns that lack the fewest cells
    double _hintedAt = 0;
    bool _isFlashing = false;
    Ref<SceneObject> _cells, _marks;
    Ref<PatternLight> _light;
    std::vector<Ref<Image>> _lit;
};

}  // namespace pyxa
