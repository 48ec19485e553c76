#pragma once
#include <any>
#include <utility>

#include "core/audio/IMusicService.h"
#include "core/audio/ISoundService.h"
#include "core/injection/Inject.h"
#include "core/ui/Widget.h"

namespace pyxa {

// What all controllers have in common, whatever their widget: they hear of its coming and going and play its sounds.
class WidgetControllerBase : public Component, public Injectable {
public:
    void initialize(Widget& widget, std::any data);
    void onDestroy() final { onDestroyed(); }

protected:
    virtual void onCreated() {}  // widget and data are there; nothing is shown yet
    virtual void onWidgetActivationBegin(Widget& widget) {}
    virtual void onWidgetSeen(Widget& widget) {}       // from now on: here its own fanfare begins
    virtual void onWidgetActivated(Widget& widget) {}  // once: what was only covered goes on
    virtual void onWidgetDeactivationBegin(Widget& widget) {}
    virtual void onWidgetDeactivated(Widget& widget) {}
    virtual void onWidgetDismissed(Widget& widget) {}
    virtual void onDestroyed() {}

    void playSound(const Sound& sound) { _soundService->play(sound); }
    void close();           // the widget, unless it goes already
    void closeUnlessNew();  // for who presses beside it: it may have come under their pointer

    Inject<IMusicService> _musicService{this};
    Inject<ISoundService> _soundService{this};

private:
    virtual bool take(Widget& widget, std::any& data) = 0;
    void onActivated(Widget& widget) {
        if (!std::exchange(_hasBegun, true)) onWidgetActivated(widget);
    }

    bool _hasBegun = false;
};

// The logic of one widget: it fills the widget with the data that it is presented with, and does what the player asks
// for. It lives as long as the widget.
//
//   class GiftController : public WidgetController<GiftWidget, GiftData> {
//       Inject<IWallet> _wallet{this};
//
//       void onCreated() override {
//           widget().Coins->setText(StringUtil::getPriceFormat(widgetData().Coins));
//           widget().Collect->OnClick.add<&GiftController::collect>(*this);
//       }
//       void collect() {
//           _wallet->add(widgetData().Coins);
//           widget().dismiss();
//       }
//   };
template <class TWidget, class TData = void>
class WidgetController : public WidgetControllerBase {
public:
    TWidget& widget() const { return *_widget; }
    const TData& widgetData() const { return _data; }

private:
    bool take(Widget& widget, std::any& data) final {
        _widget = dynamic_cast<TWidget*>(&widget);
        auto* given = std::any_cast<TData>(&data);
        if (given) _data = std::move(*given);
        return _widget && given;
    }

    TWidget* _widget = nullptr;
    TData _data{};
};

// One whose widget shows the same each time.
template <class TWidget>
class WidgetController<TWidget, void> : public WidgetControllerBase {
public:
    TWidget& widget() const { return *_widget; }

private:
    bool take(Widget& widget, std::any& data) final {
        _widget = dynamic_cast<TWidget*>(&widget);
        return _widget && !data.has_value();
    }

    TWidget* _widget = nullptr;
};

}  // namespace pyxa
