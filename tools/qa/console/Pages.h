#pragma once

namespace pyxa {

class Console;
class ContextLayer;
class Game;
class ISlotServiceCommon;

Console& addConsole(ContextLayer& layer, const ISlotServiceCommon& slots);  // with what any machine offers
void addConsole(ContextLayer& layer, const Game& game);                     // with all that the casino has besides

}  // namespace pyxa
