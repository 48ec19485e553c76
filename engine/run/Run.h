#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/audio/AudioDevice.h"
#include "engine/base/Clock.h"
#include "engine/draw/Surface.h"
#include "engine/scene/World.h"
#include "engine/ui/Stage.h"

namespace engine {

// One run of the game: a world, the stage that shows it and the device it is heard on. In a window it keeps the
// world's time. Off-screen and in tests it is as fast as it can be: then time passes with its frames, for the game and
// for its casino alike, and whoever has to answer gets as long as they need.
class Run {
    std::unique_ptr<AudioDevice> _audio;  // outlives the voices in the world
    std::optional<StoppedClock> _clock;
    const bool _isFast;

public:
    enum class Pace { Fast, Real };

    World world;
    Stage stage;

    bool isWatched = false;  // by somebody who would notice a slow frame
    bool isSilent = false;   // from beginning to end
    bool hasPlayer = false;  // who can agree to something

    explicit Run(std::unique_ptr<AudioDevice> audio = std::make_unique<SilentAudio>(), Vec2 size = {1280, 720},
                 Pace pace = Pace::Fast);
    ~Run();
    static Run& current();

    AudioDevice& audio() { return *_audio; }
    void frame(float seconds, const std::vector<InputEvent>& input = {});
    void frames(int count, float seconds = 1 / 60.0F);
    void comeForward() { _comesForward = true; }  // before other windows
    void quit() { _isOver = true; }
    bool isOver() const { return _isOver; }
    bool hasComeForward() { return std::exchange(_comesForward, false); }  // since the last call

    PicturePtr picture();       // of the last frame
    void setZoom(float zoom);   // pixels for each unit of the stage
    Surface surface() const;    // for frames of that size
    void click(Vec2 position);  // as the player's pointer
    void click(const SceneObject& object);

private:
    bool _isOver = false;
    bool _comesForward = false;
};

// How a program that shows the game was started.
struct RunOptions {
    std::string title = "Pyxa Slots";
    bool offscreen = false;
    bool silent = false;
    Vec2 size{1280, 720};  // of the window, or of the picture
    int frames = 0;        // ends after so many; 0 plays until the window is closed
    std::string picture;   // a PNG file for the last frame
    std::optional<std::uint64_t> seed;
    std::vector<std::string> names;  // what is no option

    // Reads the program's arguments. The result is one line that names the fault, or empty.
    std::string read(int count, char** arguments);
};

// Opens the window, or none, builds the first scene and plays until the end; then the game may put things in order.
// Returns the program's exit status.
int play(
    const RunOptions& options, const std::function<void(Run&)>& begin,
    const std::function<void(Run&)>& end = [](Run&) {});

}  // namespace engine
