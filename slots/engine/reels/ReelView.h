#pragma once
#include <span>

#include "engine/scene/Tweens.h"
#include "slots/engine/reels/SymbolsPool.h"

namespace pyxa {

class ReelView;

// One stop of the strip that a reel shows.
class ReelSymbolData {
public:
    const int Stop;
    SlotSymbol* const Symbol;

    ReelSymbolData(ReelView& reel, int stop, SlotSymbol& symbol);
    SymbolView& view();  // made when the stop first comes into sight, or when somebody asks for it
    bool hasView() const { return _view.get() != nullptr; }
    bool isInWindow() const;  // more than a neighbour that peeps in

private:
    friend class ReelView;

    float begin() const { return _offset + _length / 2; }
    float end() const { return _offset - _length / 2; }

    std::optional<float> reach();  // of its picture, which may be larger than its place; unknown until it is drawn

    ReelView& _reel;
    Ref<SymbolView> _view;
    float _length;        // along the reel
    PicturePtr _outline;  // as long as its reach isn't known
    float _reach = 0;     // until then the whole height
    float _offset;        // of its middle from where the reel's stop rests
    int _layerIndex;
    bool _removeAfterTruncate = false;  // no longer on the strip, only still in sight
};
using ReelSymbol = std::shared_ptr<ReelSymbolData>;

enum class SpinType { Vertical, Horizontal };

// Shows one reel: a strip of symbols that moves behind a window. The strip runs downwards, on a horizontal reel to the
// left. A strip that is shorter than the window is shown over and over. The strip of an old-timer lies round a drum.
class ReelView : public Component {
public:
    SpinType spinType = SpinType::Vertical;
    Ref<SceneObject> symbolsContainer;  // its rectangle is the window, its pivot is where the current stop rests
    Ref<SymbolsPool> symbolsPool;
    Ref<Image> reelBackground;
    std::optional<Drum> drum;  // seen from the front; its middle is where the current stop rests
    Color dimmedColor = Color::hex(0x606070);

    void initialize(std::span<const Symbol> strip);
    void onLateUpdate() override;

    const std::vector<ReelSymbol>& strip() const { return _strip; }
    const std::vector<ReelSymbol>& displayedSymbolsOnReel() const { return _displayed; }  // in the strip's order
    const ReelSymbol& currentSymbol() const { return _current; }  // on which the reel rests or lands
    std::vector<ReelSymbol> getSymbolsByOffsets(std::span<const int> offsets) const;
    std::vector<ReelSymbol> getTargetSymbolsByOffsets(int targetStop, std::span<const int> offsets) const;

    void showSymbolsByStopIndex(int stop, float offset = 0);  // and nothing that was in sight before
    void scroll(float distance);
    void aimAt(int stop) { _current = _strip[wrap(stop)]; }
    void placeCurrentSymbol(float offset) { place(_current, offset); }
    float offsetOfCurrentSymbol() const;  // the shorter way round the strip

    // Keeps the views of what doesn't change. Symbols in sight may stay until they scroll away.
    void modifyStrip(std::span<const Symbol> strip, bool updateDisplayedSymbols);

    // For so many seconds the symbols grow less and less clear, until shortly before the end.
    void startBlurring(float duration);
    void endBlurring();

    void darkenBackground();
    void resetBackgroundColor();
    void setBackground(PicturePtr picture);  // fades over to it; none: to its own

protected:
    virtual void updateSymbolLocalPosition(SymbolView& symbolView, float offset);

private:
    friend class ReelSymbolData;

    std::size_t wrap(int stop) const;
    ReelSymbol neighbour(const ReelSymbolData& symbol, int step);
    void place(ReelSymbol anchor, float offset);
    void show(float first, float last);
    float roomFor(std::size_t displayed);
    void clear();
    void leave(ReelSymbolData& symbol);
    void giveBack(ReelSymbolData& symbol);
    SceneObject& getLayer(int layerIndex);

    std::vector<ReelSymbol> _strip;
    std::vector<ReelSymbol> _displayed;
    ReelSymbol _current;
    std::map<int, SceneObject*> _layers;
    Color _backgroundColor;
    PicturePtr _ownBackground;
    bool _isFast = false;
    bool _isSettled = true;  // or symbols may overlap whose pictures are still being drawn
    float _blur = 0;
    Tween _blurring;
};

}  // namespace pyxa
