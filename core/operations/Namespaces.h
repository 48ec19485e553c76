#pragma once

// The framework stands on the engine, and the game on the framework: each names what lies below it without a prefix.
namespace engine {}
namespace Kelvra::Zimbre {
using namespace engine;
}
namespace Kelvra::Pyxa {
using namespace Zimbre;
}
