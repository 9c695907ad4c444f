// Runs a routine and the routines that it yields.
#pragma once
#include "routine.h"

#include <string>

// Fiber::Stack::ToString has their names in the same order.
enum class FiberBucket : std::uint8_t {
    Manual,  // its owner steps it
    Update,  // stepped once a frame, the first time inside Start
    Pool     // without an owner, see FiberCtrl::Pool
};

enum class ClickToFinish : bool { No, Yes };

// Destroying this ends its routines and runs their exit handlers; work that must outlive its owner
// belongs in FiberCtrl::Pool(). A fiber may be ended, restarted or destroyed from inside its own
// step. If exit handlers use members of your class, declare the Fiber last.
class Fiber {
public:
    using Place = std::source_location;

    explicit Fiber(FiberBucket bucket = FiberBucket::Update);
    [[nodiscard]] explicit Fiber(Routine main, FiberBucket bucket = FiberBucket::Update,
                                 Place startedAt = Place::current());
    Fiber(Fiber&& other) noexcept : stack_(std::exchange(other.stack_, nullptr)) {}
    Fiber& operator=(Fiber&& other) noexcept;
    ~Fiber();

    // Ends what is running, then starts the routine.
    void Start(Routine main, Place startedAt = Place::current());
    // Runs a routine on top of the current one, which continues afterwards.
    void Push(Routine sub);
    // Replaces the routine on top.
    void GotoState(Routine sub);

    bool Step();  // true while something is left to run
    // Steps to the end. Throws at the limit, for example if a routine waits for a later frame.
    void StepUntilTerminated(double limitInSeconds = 5);
    void Terminate();
    bool IsTerminated() const;

    // The source line that each routine has reached, from the outermost to the innermost.
    std::string ToString() const;

    // co_yield Fiber::Wait(0.5f): seconds of game time, including this frame. A click may end it.
    static Waiting Wait(float seconds, ClickToFinish click = ClickToFinish::No);

    struct Stack;

private:
    friend class FiberRunner;
    Stack* stack_;
};
