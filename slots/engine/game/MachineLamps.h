#pragma once
#include <functional>
#include <map>
#include <set>

#include "engine/scene/SceneObject.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/game/SlotThinConfigAsset.h"

namespace pyxa {

// What the machine's own drawing has a place for lights up there: the lamp "spins3" while three free spins are left. On
// a machine without such lamps nothing happens.
//
//   game().Lights->upTo("spins", 3);
class MachineLamps : public Component {
public:
    explicit MachineLamps(const SlotThinConfigAsset& look);

    void only(std::string_view name, int number);  // 0: none
    void upTo(std::string_view name, int number);
    void all(std::string_view name, const std::set<int>& numbers);

private:
    using Row = std::map<int, Ref<SceneObject>>;  // by their numbers, which may have gaps

    void light(std::string_view name, const std::function<bool(int)>& isLit);
    Row addRow(const std::string& name);
    SceneObject& addLamp(const std::string& name, const Rect& place);

    const MachineArt _art;
    std::map<std::string, Row, std::less<>> _rows;
};

}  // namespace pyxa
