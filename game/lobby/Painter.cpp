/*
 * Pictures are drawn on worker threads and shown on the game's own: paint queues a job, and each
 * onUpdate first shows what is finished and then starts waiting jobs, oldest first, while fewer
 * than atOnce are running.
 */
#include "game/lobby/Painter.h"

#include <thread>

#include "core/logging/LogMan.h"
#include "core/operations/WaitUntil.h"
#include "engine/base/Workers.h"
#include "engine/run/Run.h"
#include "engine/ui/Image.h"

namespace pyxa {
namespace {

// The game itself needs the processor, too.
const std::size_t atOnce = std::max(2U, std::thread::hardware_concurrency() / 2);

}  // namespace

void Painter::paint(Image& image, std::function<PicturePtr()> draw) {
    // show runs only while the owner, here the image itself, is alive, so it can hold a plain
    // reference.
    paint(
        image, [draw = std::move(draw)] { return Pictures{draw()}; },
        [&image](const Pictures& drawn) { image.setPicture(drawn.front()); });
}

// Where nobody watches, everything is there at once, so that each run is like the other.
void Painter::paint(const Living& owner, Draw draw, Show show) {
    if (!Run::current().isWatched) return show(draw());
    _waiting.push_back({owner, std::move(draw), std::move(show)});
}

std::shared_ptr<Operation<>> Painter::finish(double longest) {
    co_await WaitUntilWithTimeout([this] { return _waiting.empty() && _running.empty(); }, longest);
    co_return Success{};
}

void Painter::onUpdate() {
    std::erase_if(_running, [](Running& each) {
        // Only asks, without waiting; get() then rethrows here whatever draw threw on its thread.
        if (each.pictures.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return false;
        try {
            const Pictures pictures = each.pictures.get();
            if (each.owner) each.show(pictures);
        } catch (...) {  // the others come all the same
            logCurrentException("Something in the lobby can't be drawn");
        }
        return true;
    });
    while (!_waiting.empty() && _running.size() < atOnce) {
        Waiting next = std::move(_waiting.front());
        _waiting.pop_front();
        // One whose owner is gone takes none of the places.
        if (!next.owner) continue;
        // Shared, because a packaged_task can't be copied, but the lambda may have to be.
        const auto drawing = std::make_shared<std::packaged_task<Pictures()>>(std::move(next.draw));
        _running.push_back({next.owner, drawing->get_future(), std::move(next.show)});
        soon([drawing] { (*drawing)(); });
    }
}

}  // namespace pyxa
