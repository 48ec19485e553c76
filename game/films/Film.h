#pragma once
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/ui/Image.h"
#include "game/ui/Question.h"

namespace pyxa {

struct FilmData {
    std::vector<std::string> Machines;   // which it is about, one after the other
    std::function<void(bool)> Callback;  // whether it was watched to the end
};

class FilmWidget : public BasicCanvasWidget {
public:
    Ref<SceneObject> Screen;
    Ref<Label> TitleText;
    Ref<Image> Progress;
    Ref<ButtonWidget> SkipButton;
};

// A quarter of a minute about some machines of the house.
class FilmController : public QuestionController<FilmWidget, FilmData, bool> {
    void onCreated() override;
    void onWidgetActivated(Widget&) override { start(play()); }
    Routine play();
    void addScene(const std::string& machine);
    void showScene(const std::string& machine);
    void skip() { answer(false); }
    bool silence() const override { return false; }

    Inject<class Painter> _painter{this};

    Ref<SceneObject> _scene;  // the last one, which may wait to be shown
};

void registerFilm(WidgetPrefabs& widgets);

}  // namespace pyxa
