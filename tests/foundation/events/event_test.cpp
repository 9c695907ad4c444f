/*
 * Checks what an event does when its listeners interfere with a raise: they drop themselves or
 * others, connect new ones, throw, raise it again or destroy it. The fixed cases compare a log of
 * the calls. The last test lets listeners do random deeds to four events and ten connections, then
 * looks for calls that reached a dropped listener and for blocks that are still alive.
 */
#include "foundation/events/event.h"

#include "foundation/block.h"
#include "foundation/call_log.h"

#include <gtest/gtest.h>
#include <memory>
#include <random>

TEST(Event, SkipsRemovedListenersAndDefersNewOnes) {
    Event<const std::string&, int> event;
    Connection first, second, late;
    first = event.Connect([&, block = Block()](const std::string& word, int number) {
        second = {};
        first = {};  // its captures live until Raise has ended
        block.Check();
        AddToLog(word + std::to_string(number));
        late = event.Connect([](const std::string&, int) { AddToLog("late"); });
    });
    second = event.Connect([](const std::string&, int) { AddToLog("NEVER"); });
    const Connection third = event.Connect([](const std::string&, int) { AddToLog("third"); });
    // Logs "x1 third": second is dropped before its turn, and late has to wait for the next raise,
    // which then logs "third late".
    event.Raise("x", 1);
    event.Raise("y", 2);
    EXPECT_EQ(TakeLog(), "x1 third third late");
}

TEST(Event, CanBeDestroyedWhileItIsRaised) {
    auto event = std::make_unique<Event<int>>();
    const Connection first = event->Connect([&](int number) {
        // Frees the event that is calling this listener. The number must still be readable
        // afterwards, and the second listener isn't called any more.
        event.reset();
        AddToLog(std::to_string(number));
    });
    const Connection second = event->Connect([](int) { AddToLog("NEVER"); });
    event->Raise(3);
    EXPECT_EQ(TakeLog(), "3");
}

TEST(Event, GoesOnAfterAListenerFailed) {
    Event<> event;
    Connection first = event.Connect([] { throw std::runtime_error("thrown"); });
    const Connection second = event.Connect([] { AddToLog("second"); });
    EXPECT_THROW(event.Raise(), std::runtime_error);
    first = {};
    event.Raise();
    // Two raises give one "second": the exception ended the first raise before the second listener
    // had its turn.
    EXPECT_EQ(TakeLog(), "second");
}

TEST(Event, CanBeRaisedFromInside) {
    Event<int> event;
    Connection kept;
    kept = event.Connect([&](int number) {
        AddToLog(std::to_string(number));
        if (number < 3) event.Raise(number + 1);
        // Reached first in the innermost call, with 3, and then twice more on an empty connection.
        // The second Raise(1) finds no listener.
        kept = {};
    });
    event.Raise(1);
    event.Raise(1);
    EXPECT_EQ(TakeLog(), "1 2 3");
}

// ---------------------------------------------------------------- at random
namespace {
std::mt19937 numbers;
std::size_t Any(unsigned below) { return numbers() % below; }

struct Listening {
    Connection kept;
    bool on = false;
};

using Told = Event<int, const Block&>;
std::unique_ptr<Told> events[4];
Listening listeners[10];
long wrong = 0;

void Act();

void Join(Told& event, Listening& listener) {
    // on is false from before the old connection is dropped until a new one is about to be made,
    // so a call in between counts as wrong.
    listener.on = false;
    listener.kept = {};
    listener.on = true;
    listener.kept = event.Connect([own = Block(), &listener](int more, const Block& block) {
        if (!listener.on) ++wrong;
        if (more > 0 && Any(2)) Act();
        own.Check();
        block.Check();
        if (Any(50) == 0) throw std::runtime_error("thrown by a listener");
    });
}

void Act() {
    static int depth = 0;

    // Lowers the depth even if a listener throws. Otherwise the limit below would soon stop every
    // further deed.
    struct Deeper {
        Deeper() { ++depth; }
        ~Deeper() { --depth; }
    } const deeper;

    if (depth > 6) return;
    auto& event = events[Any(4)];
    auto& listener = listeners[Any(10)];
    // Three of eight draws connect, one destroys the event, one drops the listener and three
    // raise. The event is moved out of its slot before it is destroyed, so the slot is already
    // empty by then.
    const std::size_t deed = Any(8);
    if (!event)
        event = std::make_unique<Told>();
    else if (deed < 3)
        Join(*event, listener);
    else if (deed == 3)
        const auto gone = std::move(event);
    else if (deed == 4)
        listener = {};
    else
        event->Raise(int(Any(3)), {});
}
}  // namespace

TEST(Event, SurvivesWhateverListenersDo) {
    for (unsigned seed = 0; seed < 200; ++seed) {
        // The same seed gives the same sequence of deeds, so a failing round can be repeated.
        numbers.seed(seed);
        for (int i = 0; i < 300; ++i) try {
                Act();
            } catch (const std::runtime_error&) {
                continue;
            }
    }
    // These are globals that outlive the test. Blocks captured by listeners would still be counted
    // as alive without this.
    for (Listening& listener : listeners) listener = {};
    for (auto& event : events) event.reset();
    EXPECT_EQ(wrong, 0);
    EXPECT_EQ(Block::alive, 0);
}
