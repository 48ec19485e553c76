#pragma once
#include <map>
#include <set>

#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "engine/base/Geometry.h"
#include "engine/draw/Picture.h"

namespace pyxa {

// The pictures that the casino has composed for its popups and its store. They are small texts, which come while the
// game goes on, and are drawn when one is to be seen.
class CasinoPictures : public Service {
public:
    void fetch(const std::string& name);
    bool isThere(const std::string& name) const { return _texts.contains(name); }

    // As large as the screen: something of a popup may reach out of its frame.
    std::shared_ptr<Operation<PicturePtr>> draw(std::string name, Vec2 size = {1280, 720}) const;

    // Covers the place with it once it has come; where the casino has none of its own, nothing changes.
    void hang(SceneObject& place, const std::string& name);

private:
    Routine fetchInTheEnd(std::string name);
    Routine hangInTheEnd(Ref<SceneObject> place, std::string name);

    Inject<class AssetManager> _assets{this};
    std::set<std::string> _asked;
    std::map<std::string, std::string> _texts;
};

}  // namespace pyxa
