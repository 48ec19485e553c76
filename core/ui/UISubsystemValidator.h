#pragma once
#include "core/ui/IUIManager.h"
#include "core/ui/WidgetPrefabs.h"

namespace pyxa {

// A check for whoever adds widgets: builds each one once, hidden, and names those that could never be presented.
class UISubsystemValidator {
public:
    static std::vector<std::string> validate(const WidgetPrefabs& prefabs, const IUIManager& uiManager);
};

}  // namespace pyxa
