#pragma once
#include "app/api/records/Resources.h"
#include "engine/base/Event.h"
#include "engine/draw/Svg.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"

namespace pyxa {

using namespace engine;

// A gift box, 168 wide, that stands on its step. Closed it rises under the pointer, picked it shows what is in it, and
// from then on a label tells what that was.
class GiftBox : public Component, public PointerTarget {
public:
    static constexpr int looks = 4;
    Event<GiftBox&> clicked;

    static GiftBox& build(SceneObject& parent, Vec2 foot, float scale, int look);

    bool isOpen() const { return _isOpen; }
    Routine hop();
    void come(float delay);  // in a moment, grown from nothing
    void leave();
    Routine open(std::vector<Resource> prize);      // done when the prize has been seen
    void show(const std::vector<Resource>& prize);  // as one that was opened before
    Vec2 prizePlace() const;                        // on the screen

    void onUpdate() override;
    bool wants(PointerEvent::Kind kind) const override;
    void onPointer(const PointerEvent& event) override;
    bool canBeClicked() const override;

private:
    void addAmount(const std::vector<std::string>& words);
    void addPrize(const std::vector<Resource>& prize);

    Ref<SceneObject> _body, _lid, _inside, _prize, _amount;
    Ref<Image> _rim, _beam;
    float _scale = 1;
    bool _isOpen = false;
    bool _isOver = false;  // the pointer
};

// What a prize consists of, in short words: "250,000", "2 BALLS", "MINOR GIFT".
std::vector<std::string> prizeWords(const std::vector<Resource>& prize);

// Its pictures, the dearest first.
struct PrizeIcon {
    const char* picture;
    SvgValues values;

    void add(SceneObject& parent, Vec2 at, float size) const;
};
std::vector<PrizeIcon> prizeIcons(const std::vector<Resource>& prize);

}  // namespace pyxa
