#pragma once
#include <deque>
#include <list>

#include "game/reports/ReportEvent.h"
#include "platform/network/HttpExchange.h"

namespace pyxa {

// Events on their way to those who make the game, a few at a time and each in a request of its own. What isn't taken is
// sent again, less and less often, but errors that are refused only a few times: they may be at fault themselves. When
// too many wait, the oldest are given up. It outlives a new start of the game, so that the reason for it becomes known.
class ReportEventQueue {
public:
    static constexpr std::size_t longest = 1000;  // events
    static constexpr std::size_t kMaxParallelSendings = 5;
    static constexpr int retries = 5;  // of a refused error

    void add(const ReportEvent& event);
    // Those who read them may have a key (see HttpRequest). The first is called once a second, the other as the game
    // ends: it is false when all are taken, or none.
    void send(const std::string& url, const std::string& key = "");
    bool hurry(const std::string& url, const std::string& key = "");

    std::size_t size() const { return _waiting.size() + _underway.size(); }

private:
    struct Event {
        std::string type, text;
        int refusals = 0;  // by the reader itself
    };
    struct Sending {
        Sending(Event event, const std::string& url, const std::string& key);

        Event event;
        HttpExchange exchange;
    };

    void keep(Event event);
    void collect();
    void begin(const std::string& url, const std::string& key, std::size_t parallel);

    std::deque<Event> _waiting;
    std::list<Sending> _underway;
    int _pause = 0;   // seconds after the last failure
    int _waited = 0;  // of them
};

}  // namespace pyxa
