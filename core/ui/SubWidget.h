#pragma once
#include "core/ui/Widget.h"

namespace pyxa {

// A part of a widget that comes and goes by itself: a tab, a hint, a list's entry.
class SubWidget : public WidgetPart {
public:
    bool IsShown() const { return _isShown; }
    virtual void Show();
    virtual void Hide();
    void showOrHide(bool shown) { shown ? Show() : Hide(); }
    virtual Task<> showAwait() { co_return; }  // those with an animation show themselves here

    virtual void Activate(bool isActive) { object().setActive(isActive); }

private:
    bool _isShown = false;
};

// One that shows a record: an entry of the inbox, a prize.
template <class T>
class DataSubWidget : public SubWidget {
public:
    using SubWidget::Show;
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
