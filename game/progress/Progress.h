#pragma once

namespace pyxa {

class ContextLayer;

// The goals of the next world and what opened worlds have brought.
void addProgress(ContextLayer& layer);

}  // namespace pyxa
