/*
 * Builds the star rating dialog and turns clicks into an answer. The builder creates the objects
 * and puts them into the widget's fields, which onCreated() needs in order to set the text and
 * connect the handlers. Clicking a star changes just _rating and the pictures; SUBMIT answers with
 * _rating, and closing answers with an empty optional.
 */
#include "game/rating/RateGameDialog.h"

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"

namespace pyxa {
namespace {

constexpr float distance = 118;
constexpr Vec2 size{112, 112};

PicturePtr drawStar(bool isLit) {
    return drawPicture("symbol", size, {{"role", "star"}, {"main", isLit ? "#f6a010" : "#3a2274"}});
}

void buildRateGame(SceneObject& dialog) {
    auto& question = dialog.add<RateGameDialogWidget>();
    SceneObject& panel = Skin::addPanel(question, "HOW DO YOU LIKE IT?", {760, 440});
    for (int i = 0; i < RateGameDialogWidget::STARS; i++) {
        // The 2 is the index of the middle star of five: x runs from -236 over 0 to 236.
        SceneObject& star = Skin::addObject(panel, "Star", {(static_cast<float>(i) - 2) * distance, 62}, size);
        star.add<Image>(drawStar(false));
        question.Stars[static_cast<std::size_t>(i)] = star.add<Button>();
    }
    question.Reward = Skin::addText(panel, "", {0, -34}, {640, 40}, Skin::plain(27));
    question.Submit = Skin::addButton(panel, "SUBMIT", {0, -128});
    question.Close = Skin::addCloseButton(panel);
}

}  // namespace

void RateGameDialogController::onCreated() {
    widget().Reward->setText("Tell us, and " + StringUtil::getPriceFormat(widgetData().BasicCredits) +
                             " coins are yours.");
    for (const auto& star : widget().Stars) star->clicked.add<&RateGameDialogController::onStar>(*this);
    widget().Submit->OnClick.add<&RateGameDialogController::submit>(*this);
    widget().Close->OnClick.add<&RateGameDialogController::close>(*this);
}

void RateGameDialogController::onStar(Button& chosen) {
    // Finds the clicked button by its address; its index plus 1 is the rating, so the third star
    // gives 3.
    _rating =
        static_cast<int>(std::ranges::find(widget().Stars, &chosen, &Ref<Button>::get) - widget().Stars.begin()) + 1;
    for (int i = 0; i < RateGameDialogWidget::STARS; i++) {
        SceneObject& star = widget().Stars[static_cast<std::size_t>(i)]->object();
        star.get<Image>()->setPicture(drawStar(i < _rating));
        // Lit stars start smaller and grow back, while the others start at full size and show no
        // movement.
        star.place.scale = i < _rating ? Vec3{0.8F, 0.8F, 1} : Vec3{1, 1, 1};
        world().tweens().scale(star, {1, 1, 1}, 0.15F);
    }
}

void registerRateGameDialog(WidgetPrefabs& widgets) {
    widgets.add<RateGameDialogController>(enumName(WidgetName::DialogRateGame), buildRateGame);
}

}  // namespace pyxa
