#pragma once
#include "engine/base/Event.h"
#include "engine/ui/Button.h"
#include "game/bonuses/GiftDialog.h"
#include "game/store/PackageTile.h"

namespace pyxa {

// A card in the chain of deals: what it brings, and whether the player has it, may have it now, or has others to take
// before.
class PackageWidget : public Component {
public:
    enum class State { Claimed, Locked, Unlocked };

    static constexpr Vec2 size{300, 436};

    Event<PackageWidget&> OnSelected;
    Event<PackageWidget&> OnTooltipPressed;  // it is locked

    IAPPackage Data;  // a gift has no name and no price
    std::size_t Index = 0;
    PackageResourceIconValue Treasure = {};
    bool IsBest = false;  // of those for sale

    void onCreate() override;
    void show(State state);
    void setInteractable(bool isInteractable);
    bool isFree() const { return Data.KeyName.empty(); }
    std::int64_t holds(const char* resource) const { return amountOf(Data.getTotalAward(), resource); }

private:
    void paintGround(State state);
    void paintPrize(SceneObject& window) const;
    void paintAmount(State state);
    void paintFoot(State state);
    void paintFlags(State state);
    void onPressed(Button&);  // on the card or its button

    Ref<Button> _button;
};

const GiftLook* bagOf(const IAPPackage& deal);  // the best one in it

// The sign of a deal that is too small for words.
void addDealIcon(SceneObject& parent, const PackageWidget& deal, float size);

}  // namespace pyxa
