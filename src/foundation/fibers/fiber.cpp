#include "fiber.h"

#include "fiber_ctrl.h"

#include <algorithm>
#include <cstdio>
#include <stdexcept>
#include <string>

using Frame = Routine::promise_type;

Frame::StopIfEnded Frame::yield_value(On handler) {
    if (!stacked) {  // ended meanwhile, from inside: it stops here, and cleans up
        if (handler.hook == Hook::Exit) handler.call();
        return {true};
    }
    Take(handler.hook);
    handlers.push_back(std::move(handler));
    return {false};
}

std::function<void()> Frame::Take(Hook hook) {
    auto at = std::ranges::find(handlers, hook, &On::hook);
    if (at == handlers.end()) return {};
    auto call = std::move(at->call);
    handlers.erase(at);
    return call;
}

void Fiber::Stack::Tell(Hook hook) {  // these may come again, so the handler stays
    if (!top) return;
    auto at = std::ranges::find(top->handlers, hook, &On::hook);
    if (at != top->handlers.end()) {
        auto call = at->call;
        call();
    }
}

void Fiber::Stack::Put(Routine routine) {
    if (!routine || closed || FiberCtrl::ended) return;
    if (routine->stacked || routine->running) throw std::logic_error("This routine runs already");
    routine->stacked = true;
    routine->below = std::move(top);
    top = std::move(routine);
}

void Fiber::Stack::Pop(bool terminating) {
    const Routine gone = std::move(top);
    top = std::move(gone->below);
    gone->stacked = false;
    if (busy && !gone->Done()) ended.push_back(gone);
    if (FiberCtrl::ended) return;
    auto exit = gone->Take(Hook::Exit), terminate = gone->Take(Hook::Terminate);
    if (exit) exit();
    if (terminating && terminate) terminate();
    Tell(Hook::Enter);
}

void Fiber::Stack::End() {
    ++life;
    const Busy mark(*this);  // nobody steps what is ending
    while (top) Pop(true);
}

void Fiber::Stack::Settle() {
    std::exchange(ended, {}).clear();  // may end other fibers, or this one
    if (!references && !busy) delete this;
}

bool Fiber::Stack::Step() {
    const unsigned before = life;
    if (busy == before) throw std::logic_error("A routine can't step the fiber that runs it");
    const Busy mark(*this);  // keeps this and every frame until the step is over
    while (Frame* const now = top.Get()) {
        if (!now->Done()) now->Resume();
        const bool same = life == before && top.Get() == now, done = now->Done();
        if (same && !done && !now->next) return true;  // it waits
        const Routine next = std::move(now->next);
        const bool replace = std::exchange(now->replace, false);
        if (!same) break;  // ended, restarted or given other work from inside
        if (done || replace)
            Pop(false);
        else if (Tell(Hook::Leave); top.Get() != now)
            break;
        if (life != before) break;  // a handler did it
        Put(next);
    }
    return bool(top);
}

// ---------------------------------------------------------------- fiber
namespace {
struct Keep {  // the stack stays, even if its Fiber goes
    Fiber::Stack& stack;
    explicit Keep(Fiber::Stack* s) : stack(*s) { ++stack.references; }
    ~Keep() { stack.Release(); }
};

void Continue(Fiber::Stack& stack) {
    if (stack.bucket == FiberBucket::Update) FiberCtrl::Add(stack);
}
}  // namespace

Fiber::Fiber(FiberBucket bucket) : stack_(new Stack) { stack_->bucket = bucket; }

Fiber::Fiber(Routine main, FiberBucket bucket, const char* file, int line) : Fiber(bucket) {
    Start(std::move(main), file, line);
}

Fiber::~Fiber() {
    if (!stack_) return;
    stack_->closed = true;
    while (stack_->top) {
        try {
            stack_->End();
        } catch (const std::exception& error) {
            std::fprintf(stderr, "exit handler: %s\n", error.what());
        }
    }
    stack_->Release();
}

void Fiber::Start(Routine main, const char* file, int line) {
    const Keep kept(stack_);
    Stack& stack = kept.stack;
    stack.End();
    stack.file = file;
    stack.line = line;
    stack.Put(std::move(main));
    if (stack.bucket == FiberBucket::Update && stack.Step()) FiberCtrl::Add(stack);
}

void Fiber::Push(Routine sub) {
    const Keep kept(stack_);
    kept.stack.Tell(Hook::Leave);
    kept.stack.Put(std::move(sub));
    Continue(kept.stack);
}

void Fiber::GotoState(Routine sub) {
    const Keep kept(stack_);
    if (kept.stack.top) kept.stack.Pop(false);
    kept.stack.Put(std::move(sub));
    Continue(kept.stack);
}

bool Fiber::Step() { return stack_->Step(); }
void Fiber::Terminate() { stack_->End(); }
bool Fiber::IsTerminated() const { return !stack_->top; }

std::string Fiber::ToString() const {
    std::string lines;
    for (const Routine* routine = &stack_->top; *routine; routine = &(*routine)->below)
        lines += std::string((*routine)->file) + ":" + std::to_string((*routine)->line) + "\n";
    return lines;
}

// ---------------------------------------------------------------- controller
namespace {
using FiberList = std::vector<Fiber::Stack*>;
FiberList update, pool;
int passes = 0;

// While a pass runs, fibers that end leave an empty place; the outermost pass closes the gaps.
struct PassMark {
    FiberList& list;
    explicit PassMark(FiberList& l) : list(l) { ++passes; }

    ~PassMark() {
        if (--passes == 0) std::erase(list, nullptr);
    }
};

[[noreturn]] void EndFailed(Fiber::Stack& fiber, const std::exception& error) {
    const std::string text = std::string("The routine started at ") + fiber.file + ":" +
                             std::to_string(fiber.line) + " failed at line " +
                             std::to_string(fiber.top ? fiber.top->line : 0) + ": " + error.what();
    while (fiber.top) {
        try {
            fiber.End();
        } catch (...) {
        }  // the first error is the one reported
    }
    throw std::runtime_error(text);
}

void Pass(FiberList& list) {
    const PassMark mark(list);
    for (std::size_t i = 0; i < list.size(); ++i) {
        Fiber::Stack* const fiber = list[i];
        if (!fiber || fiber->busy == fiber->life) continue;
        const auto stillListed = [&] { return i < list.size() && list[i] == fiber; };
        bool more = false;
        try {
            more = fiber->Step();
        } catch (const std::exception& error) {
            if (!stillListed()) throw;
            EndFailed(*fiber, error);
        }
        if (!more && stillListed()) {
            list[i] = nullptr;
            fiber->listed = false;
            fiber->Release();
        }
    }
}
}  // namespace

void FiberCtrl::Add(Fiber::Stack& stack) {
    if (stack.listed) return;
    stack.listed = true;
    ++stack.references;
    (stack.bucket == FiberBucket::Pool ? pool : update).push_back(&stack);
}

void FiberCtrl::Step() {
    Pass(update);
    Pass(pool);
}

void FiberCtrl::LetGo() {
    ended = true;
    for (auto* list : {&update, &pool}) {
        for (Fiber::Stack* fiber : std::exchange(*list, {})) {
            if (!fiber) continue;
            fiber->End();
            fiber->listed = false;
            fiber->Release();
        }
    }
}

void FiberCtrl::Run(Routine routine, bool stepOnce, const char* file, int line) {
    auto* stack = new Fiber::Stack;
    stack->references = 0;  // only the controller's list keeps it
    const Keep kept(stack);
    stack->bucket = FiberBucket::Pool;
    stack->file = file;
    stack->line = line;
    stack->Put(std::move(routine));
    Add(*stack);
    if (stepOnce) stack->Step();
}

void FiberCtrl::TerminateAll() {
    for (std::size_t i = 0, count = update.size(); i < count && i < update.size(); ++i)
        if (Fiber::Stack* fiber = update[i]) fiber->End();
}

std::size_t FiberCtrl::Count() { return update.size() + pool.size(); }
