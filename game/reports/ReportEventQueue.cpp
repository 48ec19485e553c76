/*
 * Sends waiting events by HTTP and takes back those that fail. Both send() and hurry() first
 * collect the finished requests, which sets the pause, and then may move events from _waiting to
 * _underway. While the pause is 0, up to five requests run at once. After a round of failures
 * send() lets a single event go as a probe, and only when enough of its calls have passed.
 */
#include "game/reports/ReportEventQueue.h"

namespace pyxa {

// The parameter has been moved from when the exchange is built, so the request reads the member,
// which is declared before the exchange and is therefore filled first.
ReportEventQueue::Sending::Sending(Event event, const std::string& url, const std::string& key)
    : event(std::move(event)),
      exchange({.URL = url + "/" + this->event.type + "/send",
                .Method = HttpMethod::POST,
                .Body = this->event.text,
                .TimeoutSec = 20,
                .Key = key}) {}

void ReportEventQueue::add(const ReportEvent& event) {
    keep({event.type(), event.text()});
}

void ReportEventQueue::keep(Event event) {
    if (size() >= longest && !_waiting.empty()) _waiting.pop_front();
    _waiting.push_back(std::move(event));
}

void ReportEventQueue::send(const std::string& url, const std::string& key) {
    collect();
    // With a pause of 2, two calls return here and the third one sends.
    if (_waited++ < _pause) return;
    begin(url, key, _pause == 0 ? kMaxParallelSendings : 1);
}

bool ReportEventQueue::hurry(const std::string& url, const std::string& key) {
    collect();
    if (_pause == 0) begin(url, key, kMaxParallelSendings);
    return _pause == 0 && !_underway.empty();
}

void ReportEventQueue::begin(const std::string& url, const std::string& key, std::size_t parallel) {
    if (!isConfidential(url)) return;
    while (_underway.size() < parallel && !_waiting.empty()) {
        _underway.emplace_back(std::move(_waiting.front()), url, key);
        _waiting.pop_front();
    }
}

void ReportEventQueue::collect() {
    constexpr int longestPause = 60;  // seconds
    int taken = 0, refused = 0;
    for (auto sending = _underway.begin(); sending != _underway.end();) {
        if (!sending->exchange.isFinished()) {
            sending++;
            continue;
        }
        const bool isTaken = sending->exchange.response().Error.empty();
        // A status other than 0 means that a server has answered. Only such answers count as
        // refusals, so a lost connection never uses up an error's retries.
        const bool isRefused = !isTaken && sending->exchange.response().Status != 0;
        Event event = std::move(sending->event);
        sending = _underway.erase(sending);
        if (isRefused) event.refusals++;
        // The sixth refusal is the last, as five retries are allowed.
        const bool isGivenUp = event.type == "error" && event.refusals > retries;
        if (!isTaken && !isGivenUp) keep(std::move(event));
        (isTaken ? taken : refused)++;
    }
    if (taken + refused == 0) return;
    // A single event that was taken ends the pause. Otherwise it grows with each failed round: 1,
    // 2, 4, 8, 16, 32, then 60.
    _pause = taken > 0 ? 0 : std::clamp(_pause * 2, 1, longestPause);
    _waited = 0;
}

}  // namespace pyxa
