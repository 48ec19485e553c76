#pragma once
#include <deque>
#include <functional>
#include <future>

#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "engine/draw/Picture.h"

namespace engine {
class Image;
}

namespace pyxa {

// Draws pictures while the game goes on, so that a screen with many of them comes at once and moves smoothly. What was
// asked for first comes first; what nobody needs any more is left out.
//
//   _painter->paint(icon, [size] { return drawPicture("symbol", size); });
class Painter : public Service {
public:
    using Pictures = std::vector<PicturePtr>;
    using Draw = std::function<Pictures()>;  // on another thread, so that it can't touch the scene
    using Show = std::function<void(const Pictures&)>;

    void paint(Image& image, std::function<PicturePtr()> draw);
    void paint(const Living& owner, Draw draw, Show show);

    // Done when all that was asked for is there, but after so many seconds at the latest.
    std::shared_ptr<Operation<>> finish(double longest);

    void onUpdate() override;

private:
    struct Waiting {
        Ref<const Living> owner;
        Draw draw;
        Show show;
    };
    struct Running {
        Ref<const Living> owner;
        std::future<Pictures> pictures;
        Show show;
    };

    std::deque<Waiting> _waiting;
    std::vector<Running> _running;
};

}  // namespace pyxa
