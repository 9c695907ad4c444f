// Compares a waiting fiber with a virtual call on a state machine, and an event with a loop over
// functions.
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "ratios.h"

#include <memory>

namespace {
// Both sides of the ratios loop over this many objects per iteration, so a reported time is that
// of 100 steps.
constexpr int fiberCount = 100;

struct Machine {
    virtual ~Machine() = default;
    virtual bool Step() = 0;
};

// After its first step, a machine stays in state 1, which has no way out. It does as little per
// call as a fiber that waits in a loop.
template <int step> struct WaitingMachine : Machine {
    int state = 0, count = 0;

    bool Step() override {
        switch (state) {
            case 0: state = 1; return true;
            case 1: count += step; return count >= 0;
        }
        return false;
    }
};

void StateMachines(benchmark::State& state) {
    std::vector<std::unique_ptr<Machine>> machines;
    for (int i = 0; i < fiberCount; ++i) {
        // The remainder is zero only for 0 and 64, so 2 of the 100 machines are of the second
        // class.
        if (i % 64)
            machines.push_back(std::make_unique<WaitingMachine<1>>());
        else  // a second class, so that the compiler can't resolve the call in advance
            machines.push_back(std::make_unique<WaitingMachine<2>>());
    }
    for (auto _ : state)
        for (auto& machine : machines) benchmark::DoNotOptimize(machine->Step());
}

Routine WaitForever() {
    for (;;) co_yield NextStep;
}

// Each level yields the next one and waits for it. WaitNested(2) leads to WaitNested(1),
// WaitNested(0) and then WaitForever, so even with 0 there is one routine inside another.
Routine WaitNested(int below) {
    if (below)
        co_yield WaitNested(below - 1);
    else
        co_yield WaitForever();
}

std::vector<Fiber> WaitingFibers(int deep, FiberBucket bucket) {
    std::vector<Fiber> fibers;
    for (int i = 0; i < fiberCount; ++i) fibers.emplace_back(WaitNested(deep), bucket);
    return fibers;
}

void Steps(benchmark::State& state) {
    std::vector<Fiber> fibers = WaitingFibers(int(state.range(0)), FiberBucket::Manual);
    for (auto _ : state)
        for (Fiber& fiber : fibers) benchmark::DoNotOptimize(fiber.Step());
}

void Frame(benchmark::State& state) {
    // The loop doesn't name these fibers. FiberCtrl::Step takes no list, so they take part through
    // their bucket, while Steps calls its Manual fibers one by one.
    const std::vector<Fiber> fibers = WaitingFibers(int(state.range(0)), FiberBucket::Update);
    for (auto _ : state) FiberCtrl::Step();
}

// Shared by the functions and the listeners, so that both do the same work: a pass adds 1 + 2 + 3
// + 4 = 10.
int sum = 0;

void FourFunctions(benchmark::State& state) {
    std::vector<std::function<void(int)>> functions;
    for (int i = 0; i < 4; ++i) functions.push_back([i](int number) { sum += number + i; });
    for (auto _ : state) {
        for (auto& function : functions) function(1);
        benchmark::DoNotOptimize(sum);
    }
}

void FourListeners(benchmark::State& state) {
    Event<int> event;
    // Declared after the event, so the connections are destroyed before it.
    std::vector<Connection> kept;
    for (int i = 0; i < 4; ++i)
        kept.push_back(event.Connect([i](int number) { sum += number + i; }));
    for (auto _ : state) {
        event.Raise(1);
        benchmark::DoNotOptimize(sum);
    }
}

BENCHMARK(StateMachines);
// The argument arrives as state.range(0) and becomes part of the name, as in "Steps/8", which the
// ratios must repeat exactly.
BENCHMARK(Steps)->Arg(0)->Arg(8);
BENCHMARK(Frame)->Arg(0)->Arg(8);
BENCHMARK(FourFunctions);
BENCHMARK(FourListeners);
}  // namespace

const std::vector<Ratio> ratios = {
    {"a waiting fiber's step against a state machine's", "Steps/0", "StateMachines", 3},
    {"the same, eight routines deep", "Steps/8", "StateMachines", 3},
    {"through the frame's pass", "Frame/0", "StateMachines", 3},
    {"through the frame's pass, eight deep", "Frame/8", "StateMachines", 3},
    {"an event with 4 listeners against 4 functions", "FourListeners", "FourFunctions", 1.5},
};
