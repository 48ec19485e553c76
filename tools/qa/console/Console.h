#pragma once
#include <functional>

#include "core/runtime/Service.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextField.h"

namespace pyxa {

class ErrorHandleService;
class UISubsystem;
class PlayerDataModel;

struct ConsoleEntry {
    std::string Title;
    std::function<void()> Run;
    bool KeepsMenu = false;                                   // open, for whoever presses several
    std::function<void(const std::string&)> Write = nullptr;  // in place of Run: takes a line that the tester writes
};

// The testers' way to anything in the game, at any moment: a small button in the corner opens a menu over all else. Its
// pages stand on the left, and beside them what the chosen one offers. Beside the button lines can be kept in sight.
// A casino that is for all books what it is told, so there it is shut.
class Console : public Service {
public:
    using Page =
        std::function<std::vector<ConsoleEntry>()>;  // as it is when it is looked at; an empty one isn't listed
    using Line = std::function<std::string()>;

    void addPage(std::string title, Page page);
    void addLine(std::string title, Line text, bool isShown = false);  // an empty one takes no room

    void toggle();

    void onUpdate() override;

protected:
    void construct() override;

private:
    struct ShownLine {
        std::string title;
        Line text;
        bool isShown;
    };

    std::vector<ConsoleEntry> lineSwitches();
    void onButton(Button&) { toggle(); }
    void onPage(Button& button);
    void onEntry(Button& button);
    void addMenu();
    void open();
    void ask();
    void onWritten();
    void addEntries();

    Inject<ErrorHandleService> _errors{this};
    Inject<UISubsystem> _uiManager{this};
    Inject<PlayerDataModel> _player{this, InjectionObligationType::Optional};  // none where no casino is

    std::vector<std::pair<std::string, Page>> _pages;
    std::vector<ShownLine> _lines;
    std::string _page;                   // that was chosen last; before that the first
    std::vector<ConsoleEntry> _entries;  // of that page
    ConsoleEntry _asking;                // that waits for a line
    Ref<TextField> _line;
    Ref<SceneObject> _root, _menu;  // no menu: it is closed
    Ref<ScrollView> _view;          // of the page
    Ref<Label> _text;
    double _nextLook = 0;
};

// A plain button, which no player could take for one of the game's.
Button& addTesterButton(SceneObject& parent, std::string_view title, Vec2 at, Vec2 size);

}  // namespace pyxa
