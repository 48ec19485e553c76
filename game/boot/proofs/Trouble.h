/*
 * Runs a real casino server on a thread of its own for a test, notes the calls that arrive and
 * makes one chosen call go wrong on request. A request passes through answer(), which records it,
 * applies the trouble of the moment and otherwise lets the casino reply, with raised flags and
 * text edits worked into the body. The player starts a game in a folder and steps it frame by
 * frame until a condition holds.
 */
#pragma once
#include <gtest/gtest.h>

#include <filesystem>
#include <set>
#include <thread>

#include "app/session/LoadingMonitor.h"
#include "engine/base/Clock.h"
#include "engine/base/Errand.h"
#include "engine/testing/TemporaryFolder.h"
#include "game/boot/proofs/LoneCasino.h"
#include "game/boot/proofs/Visit.h"
#include "game/ui/SystemDialogs.h"
#include "server/Casino.h"

namespace pyxa {

// A casino where one call at a time goes wrong.
class Trouble {
public:
    enum Kind { None, Silent, Slow, Refusing, Damaged, Broken };

    std::set<std::string> calls;                 // that were made so far
    std::map<std::string, std::string> reports;  // the last one of each kind
    std::string allReports;
    std::vector<std::pair<std::string, std::string>> reportList;  // kinds and bodies, as they came
    std::atomic<Kind> kind = None;
    // answer() reads this plain string only once the atomic kind is not None, so set it first and
    // kind after it.
    std::string call;                                // that goes wrong; change it while there is no trouble
    int refusal = 0;                                 // the code of what is refused
    std::set<std::string> flags{"DisableBatchAPI"};  // of the configuration that are raised; each call travels alone

    std::vector<std::pair<std::string, std::string>> edits;  // of all that the casino says: what stands there instead

    explicit Trouble(const std::string& folder) : _casino(made(folder), {.playMoney = true}) {
        _thread = std::thread([this] { _http.run(); });
    }
    ~Trouble() {
        _http.stop();
        _thread.join();
    }
    std::uint16_t port() const { return _http.port(); }

private:
    static const std::string& made(const std::string& folder) {
        std::filesystem::create_directories(folder);
        return folder;
    }
    server::HttpReply answer(const server::HttpRequest& request) {
        const std::string name = request.target.substr(0, request.target.find('?'));
        calls.insert(name);
        if (name.starts_with("/analytics/")) {
            // 11 is the length of "/analytics/": in "/analytics/events/7" the next slash is at 17,
            // which leaves the six letters "events". Without another slash the rest of the name is
            // taken.
            const std::string kind = name.substr(11, name.find('/', 11) - 11);
            reports[kind] = request.body;
            reportList.emplace_back(kind, request.body);
            allReports += request.body;
        }
        // The kind is copied once, since a test may change it from its own thread meanwhile.
        // Silent and Slow leave the switch and get the usual reply late; the others return from
        // within it.
        if (const Kind kind = this->kind; kind != None && name == call) {
            switch (kind) {
                case None:
                    break;
                case Silent: {
                    const engine::Errand::Delay delay;
                    while (this->kind == Silent) std::this_thread::sleep_for(std::chrono::milliseconds(1));
                    break;
                }
                case Slow: {
                    const engine::Errand::Delay delay;
                    std::this_thread::sleep_for(std::chrono::milliseconds(100));
                    break;
                }
                case Refusing:
                    return {200, R"({"Success":false,"Code":)" + std::to_string(refusal) +
                                     R"(,"Error":"The casino is being cleaned"})"};
                // The casino does handle this call, so whatever it books stays booked and only the
                // reply is cut short. A refused or broken call does not reach it.
                case Damaged:
                    return {200, _casino.answer(request).body.substr(0, 20)};
                case Broken:
                    return {500, "Oh no"};
            }
        }
        server::HttpReply reply = _casino.answer(request);
        for (const std::string& flag : flags) {
            const std::size_t at = reply.body.find("\"" + flag + "\":false");
            // Behind the opening quote, the 15 letters of DisableBatchAPI, the closing quote and
            // the colon, "false" starts at at + 18.
            if (at != std::string::npos) reply.body.replace(at + flag.size() + 3, 5, "true");
        }
        for (const auto& [text, other] : edits) {
            // Going on behind the inserted text lets a replacement contain what it replaces
            // without being changed again. The text must not be empty, as that is found at every
            // position.
            for (std::size_t at = 0; (at = reply.body.find(text, at)) != std::string::npos; at += other.size())
                reply.body.replace(at, text.size(), other);
        }
        return reply;
    }

    server::Casino _casino;
    server::Http _http{0, _casino.pass(), [this](const auto& request) { return answer(request); },
                       [this] { return _casino.save(); }};
    std::thread _thread;
};

struct Player {
    Game game;
    Run run;
    // Made only after begin(), and declared last so that it goes before the game whose offers it
    // refers to.
    std::optional<Hush> hush;

    explicit Player(const std::string& folder, const Visit& visit = {}) : game(folder) {
        game.Link = visit.link;
        game.begin(run);
        hush.emplace(game, visit);
    }

    bool isIn() { return game.get<LoadingMonitor>().getCurrentLoadingStep() == GameCodes::Complete; }
    template <class T>
    T* sees() const {
        const SceneObject* ui = run.world.find("UI");
        return ui ? ui->getBelow<T>() : nullptr;
    }
    bool isTold() const { return sees<AlertWidget>() || sees<NoConnectionWidget>(); }
    // Time is that of the game's clock, not of the computer. A failed assertion leaves only this
    // method, so the caller has to look for the failure itself.
    void waitUntil(const std::function<bool()>& isOver) {
        const double begin = Clock::seconds();
        while (!isOver()) {
            ASSERT_LT(Clock::seconds() - begin, patience) << "The player waits for ever";
            run.frames(1);
        }
    }
    void leaveDialog() {  // that is open, if it can be closed
        const SceneObject* ui = run.world.find("UI");
        for (Button* button : ui ? ui->getAllBelow<Button>() : std::vector<Button*>()) {
            if (button->answersEscape && button->isActive()) return run.click(button->object());
        }
    }
    void press(Ref<ButtonWidget> button) {
        run.frames(60);  // until it is there, if it stays
        if (button) run.click(button->object());
        run.frames(2);
    }
};

struct TroubledCasino : testing::Test {
    engine::StoppedClock clock{Clock::utcNow()};  // also between two games, when it may still answer the first one
    const engine::TemporaryFolder folder;
    Trouble casino{folder.path + "/casino"};
    const Invitation invitation{casino.port(), folder.path + "/casino"};
};

}  // namespace pyxa
