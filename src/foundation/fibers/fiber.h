// Runs a routine and those that it yields.
#pragma once
#include "routine.h"

#include <string>

enum class FiberBucket : std::uint8_t {
    Manual,  // its owner steps it
    Update,  // stepped once a frame, the first time inside Start
    Pool     // without an owner, see FiberCtrl::Pool; a runner's owner may step such fibers too
};

enum class ClickToFinish : bool { No, Yes };

// It ends with this object, exit handlers included; what has to go on without an owner runs in
// FiberCtrl::Pool(). A fiber may be ended, restarted or destroyed from inside its own step. A class
// whose exit handlers use its members declares its Fiber last.
class Fiber {
public:
    using Place = std::source_location;

    explicit Fiber(FiberBucket bucket = FiberBucket::Update);
    [[nodiscard]] explicit Fiber(Routine main, FiberBucket bucket = FiberBucket::Update,
                                 Place startedAt = Place::current());
    Fiber(Fiber&& other) noexcept : stack_(std::exchange(other.stack_, nullptr)) {}
    Fiber& operator=(Fiber&& other) noexcept;
    ~Fiber();

    // Ends what runs, then begins.
    void Start(Routine main, Place startedAt = Place::current());
    // Puts a routine on top of what runs.
    void Push(Routine sub);
    // Replaces the routine on top.
    void GotoState(Routine sub);

    bool Step();  // true while something is left to run
    // Steps until nothing is left. A routine that waits for a later frame is an error.
    void StepUntilTerminated(double limitInSeconds = 5);
    void Terminate();
    bool IsTerminated() const;

    // Where each routine stands, from the first one to the innermost.
    std::string ToString() const;

    // co_yield Fiber::Wait(0.5f): seconds of game time, this frame counted. A click may end it.
    static Waiting Wait(float seconds, ClickToFinish click = ClickToFinish::No);

    struct Stack;

private:
    friend class FiberRunner;
    Stack* stack_;
};
