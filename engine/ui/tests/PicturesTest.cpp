/*
 * Checks how pictures are drawn from SVG templates: that they include one another, take values,
 * follow changes of their files and of the scale, and report mistakes. Files that a test writes
 * lie in a temporary folder and are asked for through name(). Colours are compared as alpha, red,
 * green and blue, two hex digits each, so 0U is a clear pixel. The scale outlives a test, so
 * whoever changes it has to put it back to 1.
 */
#include <gtest/gtest.h>

#include <array>
#include <chrono>
#include <filesystem>
#include <fstream>

#include "engine/base/Content.h"
#include "engine/testing/ExpectErrors.h"
#include "engine/testing/TemporaryFolder.h"
#include "engine/ui/Pictures.h"

namespace engine {
namespace {

struct Pictures : testing::Test {
    TemporaryFolder folder;
    int changes = 0;

    // Content names its files from its own folder on.
    std::string name(const std::string& file) const {
        return (std::filesystem::relative(folder.path, contentPath("pictures")) / file).string();
    }
    void write(const std::string& file, const std::string& svg) {
        const auto path = std::filesystem::path(folder.path) / (file + ".svg");
        std::ofstream(path) << svg;
        // The first write is dated one second ahead, the second two, and so on: a file that is
        // written again gets a later time than before, however fast the test runs.
        const auto later = std::filesystem::file_time_type::clock::now() + std::chrono::seconds(++changes);
        std::filesystem::last_write_time(path, later);  // within one tick of the clock, too
    }
    std::uint32_t colorOf(const std::string& file, const SvgValues& values = {}) {
        return drawPicture(name(file), {4, 4}, values)->at(2, 2);
    }
};

TEST_F(Pictures, IncludeOthersAndFollowTheirChanges) {
    write(
        "inner",
        R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><rect id="r" width="9" height="9" fill="{{main|#ff0000}}"/></svg>)");
    // The outer picture has no colour of its own. A value given to it reaches the inner one, whose
    // default of red holds otherwise.
    write("outer", R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9">{{>)" + name("inner") + "}}</svg>");
    EXPECT_EQ(colorOf("outer"), 0xffff0000U);
    EXPECT_EQ(colorOf("outer", {{"main", "#00ff00"}}), 0xff00ff00U);

    // Only the inner file changes here, yet the outer picture has to be drawn anew.
    write(
        "inner",
        R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><rect width="9" height="9" fill="#0000ff"/></svg>)");
    EXPECT_EQ(colorOf("outer"), 0xff0000ffU);

    ExpectErrors errors;
    write("inner", "<svg><rect</svg>");
    EXPECT_EQ(colorOf("outer"), 0xff0000ffU) << "A slip of the pen keeps the picture as it was";
    EXPECT_EQ(errors.lines().size(), 1U);
}

TEST_F(Pictures, StayClearWhereAValueIsMissing) {
    ExpectErrors errors;
    // Nobody gives a value for colour and the template has no default for it, so nothing is drawn
    // and one error is logged.
    write("card", R"(<svg xmlns="http://www.w3.org/2000/svg"><rect width="9" height="9" fill="{{colour}}"/></svg>)");
    EXPECT_EQ(colorOf("card"), 0U) << "Many look at the pixels of what they show";
    EXPECT_EQ(errors.lines().size(), 1U);
}

TEST_F(Pictures, TellWhatTheyUseAndDontHave) {
    ExpectErrors errors;
    // The path is marked "shap" while "shape" is used, and the error has to name the one that was
    // looked for.
    write("leaf", R"(<svg xmlns="http://www.w3.org/2000/svg"><path id="shap" d="m0 0"/><use href="#shape"/></svg>)");
    drawPicture(name("leaf"), {4, 4});
    ASSERT_EQ(errors.lines().size(), 1U);
    EXPECT_NE(errors.lines()[0].find("has no \"shape\""), std::string::npos);
}

TEST_F(Pictures, ThatComeFromElsewhereIncludeThoseOfTheGame) {
    const std::string begin = R"(<svg xmlns="http://www.w3.org/2000/svg">{{>)";
    const PictureOrError button = drawPictureText(begin + "button}}</svg>", {120, 100}, {{"main", "#00ff00"}});
    ASSERT_TRUE(button.picture) << button.error;
    EXPECT_NE(button.picture->at(60, 50), 0U);
    // A picture of the game may be included by its name, but not by a path that leads out of the
    // folder and back.
    EXPECT_FALSE(drawPictureText(begin + "../pictures/button}}</svg>", {120, 100}).picture);
    EXPECT_FALSE(drawPictureText("<html>The casino is closed</html>", {120, 100}).picture);
}

TEST_F(Pictures, AreDrawnAgainForAnotherWindow) {
    // The width in the template is the 8 that was asked for, not the pixels. The bar is therefore
    // 4 units wide, which at scale 2 makes 8 of the 16 pixels: pixel 7 is green, pixel 8 is clear.
    write("dot",
          R"(<svg xmlns="http://www.w3.org/2000/svg"><rect width="{{width/2}}" height="9" fill="#00ff00"/></svg>)");
    const PicturePtr shown = drawPicture(name("dot"), {8, 4});
    setPictureScale(2);
    const PicturePtr later = drawPicture(name("dot"), {8, 4});
    // Whoever still holds the old picture finds the new one through it.
    EXPECT_EQ(shown->redrawn, later);
    EXPECT_EQ((std::array{later->width, later->height}), (std::array{16, 8}));
    EXPECT_EQ((std::array{later->at(7, 7), later->at(8, 7)}), (std::array{0xff00ff00U, 0U}));
    setPictureScale(1);
    EXPECT_FALSE(shown->redrawn);
}

TEST_F(Pictures, TellWhereTheyAreAndWhatTheyMark) {
    write("frame", R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="250 10 780 640">
        <rect x="1" y="2" width="3" height="4"/><rect id="window" x="343" y="228.5" width="594" height="270"/></svg>)");
    EXPECT_EQ(pictureArea(name("frame")), (Rect{250, 10, 780, 640}));
    // A mark is found by its id and measured in the units of the viewBox; an id that isn't there
    // gives no area.
    EXPECT_EQ(pictureMark(name("frame"), "window"), (Rect{343, 228.5, 594, 270}));
    EXPECT_FALSE(pictureMark(name("frame"), "cell"));
}

}  // namespace
}  // namespace engine
