#include "fiber_ctrl.h"

#include "fiber_stack.h"
#include "foundation/text/errors.h"

namespace {
// While a pass runs, fibers that end leave a null in the list; the outermost pass removes these.
struct FiberList {
    std::vector<Fiber::Stack*> fibers;
    int passes = 0;

    void Pass();
};
FiberList updateFibers, poolFibers;

// Ends a fiber whose step failed. If the error came from a child fiber, as in RunParallel, the
// message includes its trace too: its routine has ended but is still on top.
[[noreturn]] void EndFailed(Fiber::Stack& fiber, const std::exception_ptr& error) {
    std::string message = MessageOf(error) + "\n";
    for (const auto* inner = Fiber::Stack::newest; inner; inner = inner->older)
        if (inner != &fiber && inner->top && inner->top->Done()) message += inner->ToString();
    message += fiber.ToString();
    LogErrors([&] { fiber.End(); });
    throw FiberUnhandledException(message, error);
}

void FiberList::Pass() {
    struct Mark {
        FiberList& list;
        explicit Mark(FiberList& l) : list(l) { ++list.passes; }

        ~Mark() {
            if (--list.passes == 0) std::erase(list.fibers, nullptr);
        }
    } const mark(*this);

    for (std::size_t i = 0; i < fibers.size(); ++i) {
        Fiber::Stack* const fiber = fibers[i];
        if (!fiber || !fiber->IsFree()) continue;
        const auto stillListed = [&] { return i < fibers.size() && fibers[i] == fiber; };
        bool more = false;
        try {
            more = fiber->Step();
        } catch (...) {
            if (!stillListed()) throw;
            EndFailed(*fiber, std::current_exception());
        }
        if (more || !stillListed()) continue;
        fibers[i] = nullptr;
        fiber->listed = false;
        fiber->Release();
    }
}
}  // namespace

void StepEveryFrame(Fiber::Stack& stack) {
    if (stack.listed || Fiber::Stack::isAbandoned) return;
    stack.listed = true;
    ++stack.references;
    (stack.bucket == FiberBucket::Pool ? poolFibers : updateFibers).fibers.push_back(&stack);
}

void FiberPool::Run(Routine routine, StepOnce stepOnce, std::source_location startedAt) {
    auto* const stack = new Fiber::Stack(FiberBucket::Pool, 0);  // only poolFibers keeps it alive
    const Fiber::Stack::Kept kept(stack);
    stack->startedAt = startedAt;
    stack->Put(std::move(routine));
    StepEveryFrame(*stack);
    if (stepOnce == StepOnce::Yes) stack->Step();
}

void FiberCtrl::Step() {
    updateFibers.Pass();
    poolFibers.Pass();
}

FiberPool& FiberCtrl::Pool() {
    static FiberPool pool;
    return pool;
}

void FiberCtrl::TerminateAll() {
    struct Listed {
        Fiber::Stack::Kept fiber;
        unsigned life;
    };
    std::vector<Listed> all;
    for (Fiber::Stack* const fiber : updateFibers.fibers)
        if (fiber) all.push_back({Fiber::Stack::Kept(fiber), fiber->generation});
    HandlerCalls calls;
    for (const auto& [fiber, life] : all)
        if (fiber->generation == life)
            calls.Call([&] { fiber->End(); });  // otherwise a handler has ended or restarted it
    calls.ThrowFirst();
}

void FiberCtrl::AbandonAll() {
    Fiber::Stack::isAbandoned = true;
    for (FiberList* const list : {&updateFibers, &poolFibers}) {
        for (Fiber::Stack* const fiber : std::exchange(list->fibers, {})) {
            if (!fiber) continue;
            fiber->End();
            fiber->listed = false;
            fiber->Release();
        }
    }
}

void FiberCtrl::Begin() { Fiber::Stack::isAbandoned = false; }

std::string FiberCtrl::ToString() {
    std::string text;
    for (const auto* fiber = Fiber::Stack::newest; fiber; fiber = fiber->older)
        if (fiber->top) text = fiber->ToString() + text;
    return text;
}
