#pragma once
#include "core/ui/Widget.h"

namespace Kelvra::Zimbre {

// A part of a widget that comes and goes by itself: a tab, a hint, a list's entry.
class SubWidget : public WidgetPart {
public:
    bool IsShown() const { return _isShown; }
    virtual void Show();
    virtual void Hide();
    void ShowOrHide(bool shown) { shown ? Show() : Hide(); }
    virtual Task<> ShowAwait() { co_return; }  // those with an animation show themselves here

    virtual void Activate(bool isActive) { object().setActive(isActive); }

private:
    bool _isShown = false;
};

// One that shows a record: an entry of the inbox, a prize.
template <class T>
class DataSubWidget : public SubWidget {
public:
    using SubWidget::Show;
    using SubWidget::ShowAwait;

    virtual void UpdateData(const T& data) = 0;
    void Show(const T& data) {
        UpdateData(data);
        Show();
    }
    virtual Task<> ShowAwait(T data) {
        UpdateData(data);
        co_await ShowAwait();
    }
};

}  // namespace Kelvra::Zimbre
