#pragma once
#include "core/ui/Widget.h"

namespace pyxa {

// A part of a widget that comes and goes by itself: a tab, a hint, a list's entry.
class SubWidget : public WidgetPart {
public:
    bool isShown() const { return _isShown; }
    virtual void show();
    virtual void hide();
    void showOrHide(bool shown) { shown ? show() : hide(); }
    virtual Task<> showAwait() { co_return; }  // those with an animation show themselves here

    virtual void activate(bool isActive) { object().setActive(isActive); }

private:
    bool _isShown = false;
};

// One that shows a record: an entry of the inbox, a prize.
template <class T>
class DataSubWidget : public SubWidget {
public:
    using SubWidget::show;
    using SubWidget::showAwait;

    virtual void updateData(const T& data) = 0;
    void Show(const T& data) {
        updateData(data);
        Show();
    }
    virtual Task<> showAwait(T data) {
        updateData(data);
        co_await showAwait();
    }
};

}  // namespace pyxa
