#pragma once
#include <functional>

namespace engine {

// Does work(0) to work(count - 1), shared out among the processor's cores, and returns when all of it is done.
void inParallel(int count, const std::function<void(int)>& work);

// Does the work beside the game, what was asked for first before the rest. A run that nobody watches waits for it.
void soon(std::function<void()> work);

// Waits for what has been begun; the rest is never done. For the end of a program, which takes away what the work uses.
void endWork();

}  // namespace engine
