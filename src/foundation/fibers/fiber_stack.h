// The stack of routines that a fiber runs. Internal to foundation/fibers.
#pragma once
#include "fiber.h"

// Calls handlers one after another. An error in one doesn't keep the others from being called.
class HandlerCalls {
public:
    void Call(const std::function<void()>& handler);
    // Throws the first error; the others have been logged.
    void ThrowFirst() const;

private:
    std::exception_ptr first_;
};

// Runs something that mustn't fail: logs an error instead of throwing it.
void LogErrors(const std::function<void()>& work);

// Ends all of these fibers, even if handlers fail.
void TerminateFibers(std::vector<Fiber>& fibers);

// Stays alive while it is being stepped or FiberCtrl lists it, even without its Fiber.
struct Fiber::Stack : Recycled {
    // Marks the stack as busy while it's stepped or ended. Scopes can be nested; the outermost one
    // frees the routines that have ended.
    class BusyScope {
    public:
        explicit BusyScope(Stack& stack)
            : stack_(stack), previous_(std::exchange(stack.busy, stack.generation)) {}

        ~BusyScope() {
            stack_.busy = previous_;
            if (!previous_ && (!stack_.references || !stack_.ended.empty())) stack_.DestroyEnded();
        }

    private:
        Stack& stack_;
        unsigned previous_;
    };

    // Keeps the stack alive, even if its Fiber is destroyed.
    class Kept {
    public:
        explicit Kept(Stack* stack) : stack_(stack) { ++stack->references; }
        Kept(const Kept& other) : Kept(other.stack_) {}
        ~Kept() { stack_->Release(); }
        Stack* operator->() const { return stack_; }
        Stack& operator*() const { return *stack_; }

    private:
        Stack* stack_;
    };

    Stack(FiberBucket bucket, int references);
    ~Stack();

    void CallHandler(Hook hook, HandlerCalls& calls);
    void Put(Routine routine);
    void Pop(bool terminating, HandlerCalls& calls);
    bool Step();
    void End();
    void DestroyEnded();
    std::string ToString() const;

    void Release() {
        if (--references == 0 && !busy) delete this;
    }

    bool IsFree() const { return busy != generation; }  // not being stepped or ended right now

    unsigned generation = 1;  // changes whenever its routines are ended
    unsigned busy = 0;        // the generation that is being stepped or ended; 0: none
    int references;
    FiberBucket bucket;
    bool listed = false;  // FiberCtrl steps it
    bool closed = false;  // its Fiber is destroyed: nothing more starts here
    Routine top;
    RecycledList<Routine> ended;  // ended inside a step, which still uses what they own
    Place startedAt = Place::current();

    Stack* older;  // these link all existing stacks, for traces
    Stack* newer = nullptr;
    static inline Stack* newest = nullptr;
    static inline bool isAbandoned = false;  // the program is quitting: no handlers, nothing starts
};

// Makes FiberCtrl step this fiber from now on.
void StepEveryFrame(Fiber::Stack& stack);
