#include "game/ui/LoadingScreen.h"

#include "game/ui/WidgetName.h"
#include "core/ui/Skin.h"
#include "core/utility/RandUtil.h"

namespace Kelvra::Pyxa {
namespace {

constexpr float SWITCH_SENTENCE_DELAY = 4;  // seconds
constexpr const char* SYSTEM_LAYER = "UI/SystemDialogs";

void buildScreen(SceneObject& object) {
    auto& screen = object.add<LoadingScreenWidget>();
    screen.ActivationClip = "";
    screen.DeactivationClip = "fade out";
    Skin::addImage(object, "loading", {}, {1280, 720});
    screen.Logo = Skin::addImage(object, "logo", {0, 96}, {620, 372}).object();
    screen.TitleText = Skin::addText(object, "", {0, 90}, {1100, 160}, Skin::golden(110));

    SceneObject& frame = Skin::addImage(object, "meter", {0, -170}, {640, 54}).object();
    screen.Bar = Skin::addImage(frame, "bar", {0, 0}, {616, 32});
    screen.LoadingText = Skin::addText(object, "Loading...", {0, -222}, {1000, 40}, Skin::plain(26));
}

}  // namespace

void LoadingScreenController::onCreated() {
    const bool hasTitle = !widgetData().Title.empty();
    widget().Logo->setActive(!hasTitle);
    widget().TitleText->setText(widgetData().Title);
    widget().Bar->fill = 0;
    widgetData().State->progressChanged.add<&LoadingScreenController::onProgress>(*this);
    widgetData().State->completed.add<&LoadingScreenController::onCompleted>(*this);
    if (!widgetData().Sentences.empty()) start(speak());
}

Routine LoadingScreenController::speak() {
    std::vector<std::string> sentences = widgetData().Sentences;
    RandUtil::shuffle(sentences);
    for (std::size_t i = 0;; i = (i + 1) % sentences.size()) {
        co_await seconds(SWITCH_SENTENCE_DELAY);
        widget().LoadingText->setText(sentences[i]);
    }
}

void LoadingScreenController::onProgress(float progress) {
    _progress = std::max(_progress, progress);
    widget().Bar->fill = std::min(1.0F, _progress);
}

void LoadingScreenController::onCompleted() {
    onProgress(1);
    if (!widget().IsDismissed()) widget().dismiss();
}

void registerLoadingScreens(WidgetPrefabs& widgets) {
    widgets.add<LoadingScreenController>(enumName(WidgetName::DialogStartAppLoading), buildScreen, SYSTEM_LAYER);
    widgets.add<LoadingScreenController>(enumName(WidgetName::WorldLoadingScreen), buildScreen, SYSTEM_LAYER);
}

}  // namespace Kelvra::Pyxa
