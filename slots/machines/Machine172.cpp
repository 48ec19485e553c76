#include "slots/engine/parts/Machine.h"

// The game of Machine159 with another look.
MACHINE(Machine172, "Sunken Dollar Bay") {
    LIKE(Machine159);
}
