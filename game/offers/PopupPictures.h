#pragma once
#include <deque>
#include <map>

#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "engine/draw/Picture.h"

namespace pyxa {

struct Config;

// The pictures of the casino's popups. They are small texts, which come one after another while the game goes on, and
// are drawn when one is to be seen.
class PopupPictures : public Service {
public:
    void fetch(std::deque<std::string> names);  // in this order
    bool isThere(const std::string& name) const { return _texts.contains(name); }

    // As large as the screen: something of a popup may reach out of its frame.
    std::shared_ptr<Operation<PicturePtr>> draw(std::string name) const;

private:
    Routine fetchAll();

    Inject<Config> _config{this};
    std::deque<std::string> _awaited;
    std::map<std::string, std::string> _texts;
};

}  // namespace pyxa
