#pragma once
#include "slots/engine/symbols/Presentation.h"

namespace pyxa {

// A pay line over the reels. It comes and goes at once; derived ones may take their time.
class LineView : public Component {
public:
    bool shown() const { return _isShown; }
    OperationPtr show();
    OperationPtr hide();
    void reset();  // hidden at once, whatever it was doing

protected:
    virtual Routine show_co() { co_return; }
    virtual Routine hide_co() { co_return; }

private:
    Routine change(bool isShown);

    bool _isShown = false;
    Presentation _changing;
};

}  // namespace pyxa
