/*
 * Checks whom a dispatch reaches and in which order: regular listeners, those who listen once,
 * then those who take any signal. Listeners write what they hear into one list, which the fixture
 * empties before each dispatch, so every expectation covers a single dispatch. Further cases
 * change the lists during a dispatch, throw from a listener, destroy one, and look at the boxed
 * arguments.
 */
#include "core/signals/Signal.h"

#include <gmock/gmock.h>

namespace pyxa {
namespace {

using testing::ElementsAre;

struct TextSignal : Signal<std::string> {};
struct WinSignal : Signal<int, float> {};

// Deriving from Living lets a signal notice that the listener has been destroyed.
struct Listener : Living {
    std::vector<std::string>& heard;
    std::string name;
    // Needed by the two methods that change the lists; the fixture sets it for its own listener.
    TextSignal* signal = nullptr;

    explicit Listener(std::vector<std::string>& log, std::string listenerName = "")
        : heard(log), name(std::move(listenerName)) {}

    void hear(const std::string& text) { heard.push_back(name + text); }
    void hearAny(BaseSignal&, Arguments arguments) {
        // The pointer from as() is followed unchecked, so this listener suits signals whose first
        // argument is a std::string or that have none.
        heard.push_back("any " + (arguments.empty() ? "nothing" : *arguments[0].as<std::string>()));
    }
    void fail(const std::string&) { throw std::runtime_error("deaf"); }
    void addOthers(const std::string&) {
        signal->addListener<&Listener::hear>(*this);
        signal->addOnce<&Listener::hear>(*this);
        signal->addListenerGeneric<&Listener::hearAny>(*this);
    }
    void removeOthers(const std::string&) { signal->removeListener<&Listener::hear>(*this); }
};

struct Signals : testing::Test {
    std::vector<std::string> heard;
    TextSignal signal;
    // Declared after the list to which it keeps a reference.
    Listener listener{heard};
    Signals() { listener.signal = &signal; }

    std::vector<std::string> dispatch(const std::string& text) {
        heard.clear();
        signal.dispatch(text);
        return heard;
    }
};

TEST_F(Signals, ReachListenersThenThoseWhoListenOnceThenThoseOfAnySignal) {
    signal.addListenerGeneric<&Listener::hearAny>(listener);
    // Adding the same method of the same object twice counts once, as the single "any a" shows.
    signal.addListenerGeneric<&Listener::hearAny>(listener);
    signal.addOnce<&Listener::hear>(listener);
    Listener first(heard, "first ");
    signal.addListener<&Listener::hear>(first);
    signal.addListener<&Listener::hear>(first);
    // The one-time listeners are kept in a list of their own, which removeListener() leaves alone.
    signal.removeListener<&Listener::hear>(listener);  // doesn't touch those who listen once
    EXPECT_THAT(dispatch("a"), ElementsAre("first a", "a", "any a"));
    EXPECT_THAT(dispatch("b"), ElementsAre("first b", "any b"));
}

TEST_F(Signals, ListsMayChangeDuringADispatch) {
    signal.addListener<&Listener::addOthers>(listener);
    // The regular list is already being walked, so the listener added to it has to wait. The other
    // two lists have their turn later in the same dispatch and include the newcomers.
    EXPECT_THAT(dispatch("a"), ElementsAre("a", "any a"));       // listens once, and to any signal
    // One "b" comes from the regular list, the other from the one-time entry that addOthers() has
    // just renewed.
    EXPECT_THAT(dispatch("b"), ElementsAre("b", "b", "any b"));  // and now for good
    signal.removeListener<&Listener::addOthers>(listener);
    // Taken out and added again below, so that it stands behind removeOthers() and is removed
    // before its turn comes.
    signal.removeListener<&Listener::hear>(listener);
    signal.addListener<&Listener::removeOthers>(listener);
    signal.addListener<&Listener::hear>(listener);
    EXPECT_THAT(dispatch("c"), ElementsAre("c", "any c"));  // removed too late for this dispatch
    EXPECT_THAT(dispatch("d"), ElementsAre("any d"));
}

TEST_F(Signals, AThrowingListenerEndsTheDispatch) {
    signal.addListener<&Listener::fail>(listener);
    signal.addOnce<&Listener::hear>(listener);
    signal.addListenerGeneric<&Listener::hearAny>(listener);
    EXPECT_THROW(signal.dispatch("a"), std::runtime_error);
    // The throw leaves the dispatch before the one-time list is called or cleared, so that
    // listener is still waiting and hears "b" below.
    EXPECT_TRUE(heard.empty());
    signal.removeListener<&Listener::fail>(listener);
    EXPECT_THAT(dispatch("b"), ElementsAre("b", "any b"));
}

TEST_F(Signals, SkipListenersThatAreGone) {
    std::optional<Listener> popup;
    signal.addListener<&Listener::hear>(popup.emplace(heard, "old "));
    popup.reset();
    EXPECT_THAT(dispatch("a"), ElementsAre());
    // The optional builds the new listener at the old address. An entry that knew its target by
    // address alone would come back to life, and "new b" would be heard twice.
    signal.addListener<&Listener::hear>(popup.emplace(heard, "new "));  // in the same place of the memory
    EXPECT_THAT(dispatch("b"), ElementsAre("new b"));
}

TEST(SignalArguments, AreBoxedWithTheirExactTypes) {
    struct Receiver {
        int integer = 0;
        float real = 0;
        bool isExact = false;
        bool isAbsent = false;
        void receive(BaseSignal&, Arguments arguments) {
            // Without arguments the span must have no data at all, not just a length of zero.
            isAbsent = arguments.data() == nullptr;
            if (isAbsent) return;
            integer = *arguments[0].as<int>();
            real = *arguments[1].as<float>();
            // The type has to match exactly: an int isn't given out as a long, even where both
            // have the same size.
            isExact = !arguments[0].as<long>() && !arguments[1].as<double>();
        }
    } receiver;
    WinSignal win;
    win.addListenerGeneric<&Receiver::receive>(receiver);
    win.dispatch(1, 3.14F);
    EXPECT_EQ(receiver.integer, 1);
    EXPECT_EQ(receiver.real, 3.14F);
    EXPECT_TRUE(receiver.isExact);
    EXPECT_EQ(win.getTypes(), (std::vector<std::type_index>{typeid(int), typeid(float)}));

    // The same receiver serves both signals; here it must return before it reads the arguments.
    Signal<> plain;
    plain.addListenerGeneric<&Receiver::receive>(receiver);
    plain.dispatch();
    EXPECT_TRUE(receiver.isAbsent);
    EXPECT_TRUE(plain.getTypes().empty());
}

}  // namespace
}  // namespace pyxa
