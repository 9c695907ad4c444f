// Behind Fiber and FiberCtrl: what a fiber runs.
#pragma once
#include "fiber.h"

// Handlers called one after another: every one gets its turn, whatever the others do.
class HandlerCalls {
public:
    void Call(const std::function<void()>& handler);
    // Throws the first error; the others are in the log.
    void ThrowFirst() const;

private:
    std::exception_ptr first_;
};

// Runs something that mustn't fail: an error becomes a log line.
void LogErrors(const std::function<void()>& work);

// One after another, whatever their handlers do.
void TerminateFibers(std::vector<Fiber>& fibers);

// It stays while it is in a step, and while the controller lists it.
struct Fiber::Stack : Recycled {
    // Marks the stack as being stepped or ended; the outermost mark frees what ended meanwhile.
    class Busy {
    public:
        explicit Busy(Stack& stack)
            : stack_(stack), outer_(std::exchange(stack.busy, stack.life)) {}

        ~Busy() {
            stack_.busy = outer_;
            if (!outer_ && (!stack_.references || !stack_.ended.empty())) stack_.Settle();
        }

    private:
        Stack& stack_;
        unsigned outer_;
    };

    // Keeps the stack, even if its Fiber goes.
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

    void Tell(Hook hook, HandlerCalls& calls);
    void Put(Routine routine);
    void Pop(bool terminating, HandlerCalls& calls);
    bool Step();
    void End();
    void Settle();
    std::string ToString() const;

    void Release() {
        if (--references == 0 && !busy) delete this;
    }

    bool IsFree() const { return busy != life; }  // nobody steps or ends what it holds now

    unsigned life = 1;  // changes whenever the content is ended
    unsigned busy = 0;  // the life that is being stepped or ended right now
    int references;
    FiberBucket bucket;
    bool listed = false;  // the controller steps it
    bool closed = false;  // its Fiber has gone: nothing more starts here
    Routine top;
    RecycledList<Routine> ended;  // from inside a step: what they own is in use until it is over
    Place startedAt = Place::current();

    Stack* older;  // all stacks there are, for those who want to see them
    Stack* newer = nullptr;
    static inline Stack* newest = nullptr;
    static inline bool letGo = false;  // the program ends: no handlers, and nothing starts
};

// Has the controller step it from now on.
void StepEveryFrame(Fiber::Stack& stack);
