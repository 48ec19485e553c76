#pragma once
#include <span>

#include "engine/scene/Tweens.h"
#include "slots/v2/engine/reels/SymbolsPoolV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

class ReelViewV2;

// One stop of the strip that a reel shows.
class ReelSymbolDataV2 {
public:
    const int Stop;
    SlotSymbolV2* const Symbol;

    ReelSymbolDataV2(ReelViewV2& reel, int stop, SlotSymbolV2& symbol);
    SymbolViewV2& SymbolView();  // made when the stop first comes into sight, or when somebody asks for it

private:
    friend class ReelViewV2;

    float begin() const { return _offset + _length / 2; }
    float end() const { return _offset - _length / 2; }

    ReelViewV2& _reel;
    Ref<SymbolViewV2> _view;
    float _length;  // along the reel
    float _offset;  // of its middle from where the reel's stop rests
    int _layerIndex;
    bool _removeAfterTruncate = false;  // no longer on the strip, only still in sight
};
using ReelSymbol = std::shared_ptr<ReelSymbolDataV2>;

enum class SpinType { Vertical, Horizontal };

// Shows one reel: a strip of symbols that moves behind a window. The strip runs downwards, on a horizontal reel to the
// left. A strip that is shorter than the window is shown over and over.
class ReelViewV2 : public Component {
public:
    SpinType spinType = SpinType::Vertical;
    Ref<SceneObject> symbolsContainer;  // its rectangle is the window, its pivot is where the current stop rests
    Ref<SymbolsPoolV2> symbolsPool;
    Ref<Image> reelBackground;
    Color dimmedColor = Color::hex(0x606070);

    void initialize(std::span<const Symbol> strip);

    const std::vector<ReelSymbol>& Strip() const { return _strip; }
    const std::vector<ReelSymbol>& DisplayedSymbolsOnReel() const { return _displayed; }  // in the strip's order
    const ReelSymbol& CurrentSymbol() const { return _current; }  // on which the reel rests or lands
    std::vector<ReelSymbol> getSymbolsByOffsets(std::span<const int> offsets) const;
    std::vector<ReelSymbol> getTargetSymbolsByOffsets(int targetStop, std::span<const int> offsets) const;

    void showSymbolsByStopIndex(int stop, float offset = 0);  // and nothing that was in sight before
    void scroll(float distance);
    void aimAt(int stop) { _current = _strip[wrap(stop)]; }
    void placeCurrentSymbol(float offset) { place(_current, offset); }
    float offsetOfCurrentSymbol() const;  // the shorter way round the strip

    // Keeps the views of what doesn't change. Symbols in sight may stay until they scroll away.
    void modifyStrip(std::span<const Symbol> strip, bool updateDisplayedSymbols);

    // Symbols of higher layers are drawn above their neighbours.
    void updateLayerIndex(int stop, int layerIndex);
    void applyLayerIndexes();

    // For so many seconds the symbols grow less and less clear, until shortly before the end.
    void StartBlurring(float duration);
    void EndBlurring();

    void darkenBackground();
    void resetBackgroundColor();
    void SetBackground(PicturePtr picture);  // fades over to it

protected:
    virtual void updateSymbolLocalPosition(SymbolViewV2& symbolView, float offset);

private:
    friend class ReelSymbolDataV2;

    std::size_t wrap(int stop) const;
    ReelSymbol neighbour(const ReelSymbolDataV2& symbol, int step);
    void place(ReelSymbol anchor, float offset);
    void show(float first, float last);
    void clear();
    void leave(ReelSymbolDataV2& symbol);
    void giveBack(ReelSymbolDataV2& symbol);
    SceneObject& getLayer(int layerIndex);

    std::vector<ReelSymbol> _strip;
    std::vector<ReelSymbol> _displayed;
    ReelSymbol _current;
    std::map<int, SceneObject*> _layers;
    Color _backgroundColor;
    bool _isFast = false;
    float _blur = 0;
    Tween _blurring;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
