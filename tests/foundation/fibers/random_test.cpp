// Routines and handlers start, end, push, replace, step and destroy each other's fibers at random.
// Afterwards, nothing is left alive, and each exit handler has run exactly once, except those that
// were abandoned when the program quit. The test finds most when it runs with the address
// sanitizer.
#include "foundation/block.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/fibers/fiber_runner.h"

#include <gtest/gtest.h>
#include <random>

namespace {
std::mt19937 numbers;
// Gives 0 to below - 1. The argument must not be 0, which is why the choice from kept first checks
// that the list is not empty.
int Any(int below) { return int(numbers() % unsigned(below)); }
bool OneIn(int times) { return Any(times) == 0; }

struct RandomOwner {
    Fiber fiber;
    explicit RandomOwner(FiberBucket bucket) : fiber(bucket) {}
};

// The vector keeps its 12 slots throughout, so a reference to a slot stays valid while nested
// calls empty or refill that slot.
std::vector<std::unique_ptr<RandomOwner>> owners(12);
std::unique_ptr<FiberRunner> runner;
std::vector<Routine> kept;  // started a second time, perhaps while they run
long registered = 0, called = 0, lost = 0;
bool letGo = false;

// Notices when an exit handler is destroyed without having been called.
struct Token {
    bool called = false;

    // Copies of a handler share one token, so this runs only when the last copy goes.
    ~Token() {
        if (!called && !letGo) ++lost;
    }
};

Routine RandomWork(int level, Block argument, const Block* borrowed = nullptr);

void ActOnFiber(std::unique_ptr<RandomOwner>& owner) {
    switch (Any(9)) {
        case 0:
        case 1: owner->fiber.Start(RandomWork(Any(4), {})); break;
        case 2: owner->fiber.Terminate(); break;
        case 3: {
            // The slot is null before the fiber is destroyed at the closing brace, so handlers
            // that act meanwhile find an empty slot.
            const auto gone = std::move(owner);  // may own the running fiber
            break;
        }
        case 4: owner->fiber.Push(RandomWork(Any(3), {})); break;
        case 5: owner->fiber.GotoState(RandomWork(Any(3), {})); break;
        case 6: owner->fiber.Step(); break;
        case 7: owner->fiber.Start(kept.emplace_back(RandomWork(Any(3), {}))); break;
        case 8:
            if (!kept.empty())
                owner->fiber.Start(Routine(kept[std::size_t(Any(int(kept.size())))]));
            if (kept.size() > 20) kept.clear();
            break;
    }
}

void ActOnGroups() {
    switch (Any(6)) {
        case 0: FiberCtrl::Pool().Run(RandomWork(Any(3), {}), StepOnce(Any(2))); break;
        case 1:
            if (OneIn(20)) FiberCtrl::TerminateAll();
            break;
        case 2:
            if (OneIn(10)) FiberCtrl::Step();  // an extra pass from inside a step
            break;
        case 3:
            if (!runner) runner = std::make_unique<FiberRunner>(FiberBucket(Any(2)));
            runner->Run(RandomWork(Any(3), {}), StepOnce(Any(2)));
            break;
        case 4:
            if (runner) runner->Step();
            break;
        case 5:
            if (runner && OneIn(4)) runner->Terminate();
            // Here too, runner is null before the old one is destroyed, so a handler may create
            // another meanwhile.
            if (OneIn(4)) const auto gone = std::move(runner);
            break;
    }
}

// Routines and handlers call this again from inside, and depth bounds that: the outermost call
// counts 1, the seventh counts 7 and returns. Deeper lowers the count on every way out, exceptions
// included.
void Act() {
    static int depth = 0;

    struct Deeper {
        Deeper() { ++depth; }
        ~Deeper() { --depth; }
    } const deeper;

    if (depth > 6) return;
    // Only logic errors stop here. A runtime_error goes on to the caller.
    try {
        auto& owner = owners[std::size_t(Any(int(owners.size())))];
        if (OneIn(3))
            ActOnGroups();
        else if (owner)
            ActOnFiber(owner);
        else
            owner = std::make_unique<RandomOwner>(FiberBucket(Any(2)));
    } catch (const std::logic_error&) {
        // refused: a fiber would step itself, or start a running routine
    }
}

On RandomExit(const Block& block) {
    ++registered;
    return OnExit([block, token = std::make_shared<Token>()] {
        // Counts before anything that may throw, so a handler that throws still counts as called.
        ++called;
        token->called = true;
        block.Check();
        if (OneIn(3)) Act();
        if (OneIn(100)) throw std::runtime_error("thrown by a handler");
    });
}

std::function<void()> ActSometimes(int times, const Block& block) {
    return [times, block] {
        if (OneIn(times)) Act();
        // Act may have ended the fiber that this handler belongs to, and the handler's own copy of
        // the block must outlive that.
        block.Check();
    };
}

Routine FailAtTheEnd(Block argument) {
    const Block local(argument);
    co_yield RandomExit(local);
    co_yield NextStep;
    throw std::runtime_error("thrown as the last word");
}

// Makes Any(6) + 1 passes, so one to six. Nested calls of itself need a level above 0 and pass on
// level - 1, so the nesting ends.
Routine RandomWork(int level, Block argument, const Block* borrowed) {
    const Block local, copy = argument;
    bool hasExit = false;
    for (int i = Any(6); i >= 0; --i) {
        if (!hasExit && Any(2)) {
            hasExit = true;
            co_yield RandomExit(copy);
        }
        if (OneIn(3)) co_yield OnTerminate(ActSometimes(4, copy));
        if (OneIn(4)) co_yield OnEnter(ActSometimes(6, copy));
        if (OneIn(4)) co_yield OnLeave(ActSometimes(6, copy));
        if (Any(2)) Act();
        // Act may have ended or replaced this very fiber, yet the frame runs on to its next yield,
        // so its blocks must still be alive.
        for (const Block* const block : {&local, &copy, borrowed ? borrowed : &local})
            block->Check();
        argument.Check();
        // The child gets a copy of local and also its address, so it notices if its caller's frame
        // is destroyed first.
        if (level > 0 && OneIn(3)) co_yield RandomWork(level - 1, local, &local);
        if (level > 0 && OneIn(6))
            co_yield FiberHelper::RunParallel(
                {RandomWork(level - 1, {}), RandomWork(level - 1, {})});
        if (level > 0 && OneIn(8)) co_yield Goto{RandomWork(level - 1, {})};
        if (OneIn(40)) co_yield FailAtTheEnd(copy);
        if (OneIn(40)) throw std::runtime_error("thrown by a routine");
        co_yield NextStep;
    }
}

template <class Function> void IgnoreErrors(Function function) {
    try {
        function();
    } catch (const std::runtime_error&) {
        // game code throws errors too
    }
}

void RandomFrame() {
    IgnoreErrors(Act);
    for (auto& owner : owners) {
        if (!owner || Any(2)) continue;
        // Of the owners picked, about one in four is terminated instead of stepped, namely when
        // Any(4) gives 0.
        IgnoreErrors([&] { Any(4) ? void(owner->fiber.Step()) : owner->fiber.Terminate(); });
    }
    IgnoreErrors(FiberCtrl::Step);
}

void Clear() {
    for (auto& owner : owners) owner.reset();
    runner.reset();
    kept.clear();
}

// Exit handlers may create new owners while others end, so each pass clears again. At least three
// passes are made, then more until no fiber is listed, up to 3000.
void EndNormally() {
    for (int i = 0; i < 3000 && (i < 3 || !FiberCtrl::ToString().empty()); ++i) {
        Clear();
        IgnoreErrors(FiberCtrl::Step);
    }
    Clear();
}

// Ends all fibers as the program does when it quits: no handler may run.
void EndProgram() {
    const long before = called;
    // Must be set before anything is destroyed, or the abandoned tokens would count as lost.
    letGo = true;
    // Must come before Clear, which destroys the owners and would otherwise end their fibers with
    // their handlers.
    FiberCtrl::AbandonAll();
    Clear();
    EXPECT_EQ(called, before);
    FiberCtrl::Begin();
    letGo = false;
    // Abandoned handlers were registered but not called, so the counts are levelled for the next
    // seed.
    registered = called;
}
}  // namespace

TEST(Fiber, SurvivesWhateverRoutinesDoToEachOther) {
    // Stops after the first failing seed, which the trace names. Odd seeds end normally, even ones
    // quit.
    for (unsigned seed = 1; seed <= 100 && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        numbers.seed(seed);
        for (int frame = 0; frame < 200; ++frame) RandomFrame();
        seed % 2 ? EndNormally() : EndProgram();
        EXPECT_EQ(registered, called);
        EXPECT_EQ(lost, 0);
        EXPECT_EQ(Block::alive, 0);
        EXPECT_EQ(FiberCtrl::ToString(), "");
    }
}
