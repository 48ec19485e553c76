#pragma once

namespace Kelvra::Pyxa {

class ContextLayer;

// The goals of the next world and what opened worlds have brought.
void addProgress(ContextLayer& layer);

}  // namespace Kelvra::Pyxa
