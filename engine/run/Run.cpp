/*
 * Carries a game from its command line to its exit code. RunOptions::read() fills the options, and
 * play() then runs the game either offscreen, on a stopped clock with frames of equal length, or
 * in a window at the pace of real time. Both ways build a Run, call begin, step it frame by frame
 * until it is over or the frames are used up, write a picture if one is wanted, and call end.
 * While it lives, the Run can be reached through Run::current().
 */
#include "engine/run/Run.h"

#include <malloc.h>

#include <cstdio>
#include <stdexcept>

#include "engine/base/Errand.h"
#include "engine/base/Members.h"
#include "engine/base/Random.h"
#include "engine/base/Workers.h"
#include "engine/draw/Surface.h"
#include "engine/draw/Window.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Pictures.h"

namespace engine {
namespace {

// Not owned: the constructor sets it and the destructor clears it, so only one Run should live at
// a time.
Run* currentRun = nullptr;
constexpr float frameTime = 1 / 60.0F;
UtcTime reached;  // by the fast runs of this program: whoever comes back comes later

int fail(const std::string& error) {
    std::fprintf(stderr, "%s\n", error.c_str());
    return 2;
}

int playOffscreen(const RunOptions& options, const std::function<void(Run&)>& begin,
                  const std::function<void(Run&)>& end) {
    // Has to come before the run, whose constructor looks for a stopped clock, and so also
    // outlives it.
    StoppedClock clock;  // which the run moves on, from the same moment each time
    Run run(std::make_unique<SilentAudio>(), Stage::fit(options.size));
    // The smaller of the two ratios, so that the stage fits both ways.
    run.setZoom(std::min(options.size.x / run.stage.size.x, options.size.y / run.stage.size.y));
    begin(run);
    // At least one frame is played, so there is something to draw. Zero frames means one here, but
    // no limit in a window.
    for (int i = 0; i < std::max(1, options.frames) && !run.isOver(); i++) run.frame(frameTime);
    const std::string error = options.picture.empty() ? "" : run.picture()->writePng(options.picture);
    end(run);
    return error.empty() ? 0 : fail(error);
}

// Pictures come and go by megabytes. To give the memory back each time and get it again would cost as much as to draw.
// So all threads beside the game's own share what is kept, or each of them would keep some for itself. Only whole
// backgrounds and tunes give back theirs: to look for free memory later (malloc_trim) would stop frames and sounds.
void keepMemory() {
    // Blocks from 4 MiB up are mapped on their own and go back to the system when freed. At 4
    // bytes a pixel, 1920 by 1080 is above that and 1000 by 1000 just below.
    mallopt(M_MMAP_THRESHOLD, 4 << 20);
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    mallopt(M_ARENA_MAX, 2);
}

// Fills the window and draws as many pixels as it has, once its size has settled.
struct Fitting {
    static constexpr int settled = 15;    // frames
    static constexpr float sharpest = 2;  // beyond that drawing would take longer than a frame may

    Run& run;
    const Window& window;
    Vec2 shown;
    // Starts as if the size had already settled, so the first follow() takes effect at once,
    // provided the window still has the size in "shown".
    int frames = settled;

    bool follow() {
        const Vec2 size = window.size();
        // Stores the new size and compares the old one with it. A change sets the count back to 0,
        // and it takes 16 unchanged frames to reach settled + 1.
        frames = std::exchange(shown, size) == size ? frames + 1 : 0;
        // Equal, not at least: the stage is reshaped once for each time the size settles, not in
        // every frame after it.
        if (frames != settled + 1) return false;
        run.stage.reshape(Stage::fit(size));
        const float pixels = std::min(size.x / run.stage.size.x, size.y / run.stage.size.y);
        run.setZoom(std::clamp(pixels, 0.5F, sharpest));
        return true;
    }
};

// Players who fill the screen find it filled the next time, too.
class LastFilling {
public:
    Filling get() const { return {.isMaximized = _file.get(maximized, 0) != 0, .isWhole = _file.get(whole, 0) != 0}; }
    void set(Filling filling) {
        _file.set(maximized, std::int32_t{filling.isMaximized});
        _file.set(whole, std::int32_t{filling.isWhole});
    }

private:
    static constexpr std::string_view maximized = "isMaximized", whole = "isWhole";
    Preferences _file{userFolders().data + "/window"};
};

// An object rather than a call, so that the work is ended on every way out of play().
struct LastOfAll {
    ~LastOfAll() { endWork(); }
};

}  // namespace

Run::Run(std::unique_ptr<AudioDevice> audio, Vec2 size, Pace pace)
    : _audio(std::move(audio)), _isFast(pace == Pace::Fast), stage(world, size) {
    // A fast run brings its own clock unless the caller has set one up. If an earlier run began at
    // 12:00 and was moved on by ten minutes, the next begins at 12:10, even if only a second has
    // really passed.
    if (_isFast && !StoppedClock::exists()) _clock.emplace(std::max(reached, Clock::utcNow()));
    currentRun = this;
    keepMemory();
}

Run::~Run() {
    // The world ends first, while current() still finds this run and its clock still stands. The
    // time reached is read before the members, the clock among them, are destroyed.
    world.end();
    if (_clock) reached = Clock::utcNow();
    currentRun = nullptr;
}

Run& Run::current() {
    if (!currentRun) throw std::logic_error("The game isn't running");
    return *currentRun;
}

void Run::frame(float seconds, const std::vector<InputEvent>& input) {
    if (_isFast) {
        // Errands are waited for before time moves on, so in a fast run the outcome doesn't hang
        // on how quickly they get done.
        Errand::awaitAll();
        StoppedClock::advance(std::chrono::duration_cast<TimeSpan>(std::chrono::duration<float>(seconds)));
    }
    stage.waitsForPictures = !isWatched || world.time().frame == 0;  // the first one comes whole
    world.step(seconds, input);
    _audio->advance(seconds);
}

void Run::frames(int count, float seconds) {
    for (int i = 0; i < count; i++) frame(seconds);
}

// Sets both together; changing stage.zoom alone would leave pictures at the old scale. The picture
// scale belongs to the program, not to this run.
void Run::setZoom(float zoom) {
    stage.zoom = zoom;
    setPictureScale(zoom);
}

Surface Run::surface() const {
    const Vec2 pixels = stage.size * stage.zoom;
    // Rounded, not cut off: a product of 1279.99 has to become 1280 pixels, not 1279.
    return {static_cast<int>(std::lround(pixels.x)), static_cast<int>(std::lround(pixels.y))};
}

PicturePtr Run::picture() {
    Surface surface = this->surface();
    surface.draw(stage.frame());
    return std::move(surface).picture();
}

// Plays two frames, so the game sees the button held in one and released in the next, and its time
// moves on by 2/60 of a second.
void Run::click(Vec2 position) {
    frame(frameTime, {{.kind = InputEvent::Kind::PointerMove, .position = position},
                      {.kind = InputEvent::Kind::PointerDown, .position = position}});
    frame(frameTime, {{.kind = InputEvent::Kind::PointerUp, .position = position}});
}

void Run::click(const SceneObject& object) {
    click(stage.toScreen(object));
}

namespace {

// "1920x1080", or nothing sensible.
std::optional<Vec2> readSize(const std::string& text) {
    const auto height = readInteger(text.substr(std::min(text.find('x') + 1, text.size())));
    const auto width = readInteger(text.substr(0, text.find('x')));
    if (!width || !height || *width < 320 || *height < 180 || *width > 7680 || *height > 4320) return {};
    return Vec2{static_cast<float>(*width), static_cast<float>(*height)};
}

}  // namespace

// Returns an empty string if all went well, otherwise a message for the player; options read
// before the mistake stay set. The count must be at least 1, as the program's own name is skipped.
std::string RunOptions::read(int count, char** arguments) {
    const std::vector<std::string> words(arguments + 1, arguments + count);
    for (std::size_t i = 0; i < words.size(); i++) {
        const std::string& word = words[i];
        const bool takesValue = word == "--frames" || word == "--seed" || word == "--picture" || word == "--size";
        // Checked here for all options with a value, so each words[++i] below stays within the
        // list.
        if (takesValue && i + 1 == words.size()) return word + " needs a value after it";
        if (word == "--offscreen") {
            offscreen = true;
        } else if (word == "--silent") {
            silent = true;
        } else if (word == "--picture") {
            picture = words[++i];
        } else if (word == "--size") {
            const auto wanted = readSize(words[++i]);
            // "word" still refers to the option, although i has moved on to its value.
            if (!wanted) return word + " needs a size such as 1920x1080, not " + words[i];
            size = *wanted;
        } else if (takesValue) {
            // Only --frames and --seed get this far. Another option with a value needs its own
            // branch above, or it would be taken for --frames.
            const auto number = readInteger(words[++i]);
            if (!number || *number < 0) return word + " needs a whole number, not " + words[i];
            if (word == "--seed") {
                seed = static_cast<std::uint64_t>(*number);
            } else {
                // Capped before it is narrowed to int: 5000000000 becomes 1073741824 instead of
                // wrapping around.
                frames = static_cast<int>(std::min<std::int64_t>(*number, 1 << 30));
            }
        } else if (word.starts_with("-")) {
            return "There is no option " + word +
                   "; there are --offscreen, --frames N, --picture FILE, --size WIDTHxHEIGHT, --seed N and --silent";
        } else {
            names.push_back(word);
        }
    }
    return "";
}

int play(const RunOptions& options, const std::function<void(Run&)>& begin, const std::function<void(Run&)>& end) {
    // Declared first and so destroyed last, after the run, the window and the surface.
    const LastOfAll lastOfAll;
    if (options.seed) Random::seedRun(*options.seed);
    if (options.offscreen) return playOffscreen(options, begin, end);

    std::string error;
    LastFilling lastFilling;
    // Without a size of the player's own, the window opens filled as it was left. Asking for
    // exactly the default size counts as not asking.
    const bool isSized = options.size != RunOptions().size;
    auto window = Window::open(options.title, options.size, error, isSized ? Filling() : lastFilling.get());
    if (!window) return fail(error + ". To play without one: --offscreen --frames 600 --picture game.png");
    Run run(options.silent ? std::make_unique<SilentAudio>() : AudioDevice::open(), Stage::fit(window->size()),
            Run::Pace::Real);
    run.isWatched = run.hasPlayer = true;
    run.isSilent = options.silent;
    Fitting fitting{run, *window, window->size()};
    // Sets shape and zoom before begin() asks for its first pictures and before the surface is
    // measured.
    fitting.follow();
    begin(run);
    std::optional surface(run.surface());
    double last = Clock::seconds();
    for (int i = 0; !run.isOver() && (options.frames == 0 || i < options.frames); i++) {
        const auto input = window->events(run.stage.size);
        for (const InputEvent& event : input) {
            if (event.kind == InputEvent::Kind::Quit) run.quit();
        }
        const double now = Clock::seconds();
        // The surface must be replaced together with the zoom, or the stage would be drawn at a
        // size that doesn't match it.
        if (fitting.follow()) surface.emplace(run.surface());
        run.frame(static_cast<float>(now - last), input);
        last = now;
        if (run.hasComeForward()) window->raise();
        // While minimized the game goes on, but the surface keeps its last picture.
        if (!window->isMinimized()) surface->draw(run.stage.frame());  // most of the computer's work
        window->showHand(run.stage.isOverButton());
        window->letScreenSleep(!run.world.isScreenKeptAwake());
        window->show(*surface);
    }
    lastFilling.set(window->filling());
    // Writes what was drawn last, without drawing again, and before end() can change anything. If
    // writing fails, end() is still called.
    error = options.picture.empty() ? "" : surface->picture()->writePng(options.picture);
    end(run);
    return error.empty() ? 0 : fail(error);
}

}  // namespace engine
