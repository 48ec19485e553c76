#include "engine/ui/Templates.h"

#include <stdexcept>

namespace engine {
namespace {

constexpr int deepestStandIn = 3;  // a stand-in may need stand-ins itself, but not for ever

class StandIns : public Members {
public:
    StandIns(SceneObject& owner, int depth) : _owner(owner), _depth(depth) {}

protected:
    void member(std::string_view name, Field field) override {
        if (field.kind() != Field::Kind::Reference || field.hasValue()) return;
        SceneObject& made = _owner.addChild(std::string(name));
        // Whether the new child can serve shows only after binding: where the field stays empty,
        // the child goes again.
        field.bind(&made);
        if (field.hasValue()) {
            fill(made, _depth + 1);
        } else {
            made.destroy();
        }
    }

public:
    static void fill(SceneObject& object, int depth) {
        if (depth > deepestStandIn) return;
        const std::size_t built = object.children().size();
        StandIns visitor(object, depth);
        for (std::size_t i = 0; i < object.components().size(); i++) object.components()[i]->members(visitor);
        if (depth > 0) return;
        for (std::size_t i = 0; i < built; i++) fill(*object.children()[i], 0);
    }

private:
    SceneObject& _owner;
    int _depth;
};

}  // namespace

void addStandIns(SceneObject& object) {
    StandIns::fill(object, 0);
}

void Templates::add(std::string name, Build build) {
    _builders[std::move(name)] = std::move(build);
}

SceneObject& Templates::create(std::string_view name, SceneObject& parent) const {
    auto builder = _builders.find(name);
    if (builder == _builders.end()) throw std::runtime_error("There is no template " + std::string(name));
    return create(name, parent, builder->second);
}

SceneObject& Templates::create(std::string_view name, SceneObject& parent, const Build& build) {
    SceneObject& object = parent.addChild(std::string(name));
    object.setActive(false);
    build(object);
    addStandIns(object);
    object.setActive(true);
    return object;
}

}  // namespace engine
