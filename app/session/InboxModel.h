/*
 * Keeps the player's messages and announces each new list; it is stored before the signal goes
 * out, so a listener that calls items finds the same messages that the signal carries.
 */
#pragma once
#include "app/api/records/Inbox.h"
#include "core/injection/Inject.h"
#include "core/signals/Signal.h"

namespace pyxa {

struct InboxModelUpdateSignal : Signal<std::vector<InboxItem>> {};

// The player's messages, as they were last fetched.
class InboxModel : public Injectable {
public:
    const std::vector<InboxItem>& items() const { return _items; }
    void setItems(std::vector<InboxItem> items) {
        _items = std::move(items);
        _inboxModelUpdateSignal->dispatch(_items);
    }

private:
    Inject<InboxModelUpdateSignal> _inboxModelUpdateSignal{this};
    std::vector<InboxItem> _items;
};

}  // namespace pyxa
