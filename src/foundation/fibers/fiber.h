#pragma once
#include "routine.h"

#include <string>

enum class FiberBucket { Manual, Update, Pool };

// Runs a routine and those that it yields. It ends with this object, exit handlers included; what
// has to go on without an owner runs in FiberCtrl::Run. It may be ended, restarted or destroyed
// from inside its own step.
class Fiber {
public:
    struct Stack;
    explicit Fiber(FiberBucket bucket = FiberBucket::Update);
    [[nodiscard]] explicit Fiber(Routine main, FiberBucket bucket = FiberBucket::Update,
                                 const char* file = __builtin_FILE(), int line = __builtin_LINE());

    Fiber(Fiber&& other) noexcept : stack_(std::exchange(other.stack_, nullptr)) {}

    Fiber& operator=(Fiber&& other) noexcept {
        std::swap(stack_, other.stack_);
        return *this;
    }

    ~Fiber();

    void Start(Routine main, const char* file = __builtin_FILE(), int line = __builtin_LINE());
    void Push(Routine sub);
    void GotoState(Routine sub);
    bool Step();  // true while something is left to run
    void Terminate();
    bool IsTerminated() const;
    std::string ToString() const;

private:
    Stack* stack_;
};
