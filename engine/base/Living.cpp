/*
 * Makes an object's Life when first asked for; the object holds it too, and marks it over before
 * letting go.
 */
#include "engine/base/Living.h"

namespace engine {

Living::~Living() {
    if (!_life) return;
    _life->_over = true;
    _life->release();
}

Life* Life::of(const Living& object) {
    if (!object._life) {
        object._life = new Life;
        object._life->hold();
    }
    return object._life;
}

}  // namespace engine
