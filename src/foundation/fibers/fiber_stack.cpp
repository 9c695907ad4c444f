#include "fiber_stack.h"

#include "foundation/log/log.h"
#include "foundation/text/errors.h"
#include "foundation/threads/main_thread.h"

#include <algorithm>
#include <stdexcept>

using Frame = Routine::promise_type;

namespace {
constexpr LogCategory fiberLog{"fibers"};

auto FindHandler(Frame& frame, Hook hook) {
    return std::ranges::find(frame.handlers, hook, &On::hook);
}

// A source location, relative to the project's folder.
std::string ToText(const Fiber::Place& place) {
    std::string_view file = place.file_name();
    for (const char* const folder : {"/src/", "/tests/", "/bench/"})
        if (const auto start = file.rfind(folder); start != file.npos)
            file.remove_prefix(start + 1);
    return std::string(file) + ":" + std::to_string(place.line());
}
}  // namespace

// ---------------------------------------------------------------- handlers
void LogErrors(const std::function<void()>& work) {
    try {
        work();
    } catch (...) {
        Log::Error(fiberLog, "{0}", MessageOf(std::current_exception()));
    }
}

void HandlerCalls::Call(const std::function<void()>& handler) {
    if (!handler) return;
    if (first_) return LogErrors(handler);
    try {
        handler();
    } catch (...) {
        first_ = std::current_exception();
    }
}

void HandlerCalls::ThrowFirst() const {
    if (first_) std::rethrow_exception(first_);
}

Frame::StopIfEnded Frame::yield_value(On handler) {
    if (!stacked) {  // ended from inside its own step: clean up and stop here
        if (handler.hook == Hook::Exit && !Fiber::Stack::isAbandoned) handler.call();
        return {true};
    }
    TakeHandler(handler.hook);
    handlers.push_back(std::move(handler));
    return {false};
}

std::function<void()> Frame::TakeHandler(Hook hook) {
    const auto found = FindHandler(*this, hook);
    if (found == handlers.end()) return {};
    auto call = std::move(found->call);
    handlers.erase(found);
    return call;
}

void TerminateFibers(std::vector<Fiber>& fibers) {
    HandlerCalls calls;
    for (Fiber& fiber : fibers) calls.Call([&] { fiber.Terminate(); });
    calls.ThrowFirst();
}

// ---------------------------------------------------------------- stack
Fiber::Stack::Stack(FiberBucket bucket, int references)
    : references(references), bucket(bucket), older(std::exchange(newest, this)) {
    if (older) older->newer = this;
}

Fiber::Stack::~Stack() {
    (newer ? newer->older : newest) = older;
    if (older) older->newer = newer;
}

void Fiber::Stack::CallHandler(Hook hook, HandlerCalls& calls) {
    if (!top) return;
    const auto found = FindHandler(*top.Get(), hook);
    if (found != top->handlers.end())
        calls.Call(std::function(found->call));  // a copy: the handler may replace itself
}

void Fiber::Stack::Put(Routine routine) {
#ifndef NDEBUG
    if (!MainThread::IsCurrent())
        throw std::logic_error("Fibers may only be used on the main thread");
#endif
    if (!routine || closed || isAbandoned) return;
    if (routine->stacked || routine->running)
        throw std::logic_error("This routine is already running");
    routine->stacked = true;
    routine->caller = std::move(top);
    top = std::move(routine);
}

void Fiber::Stack::Pop(bool terminating, HandlerCalls& calls) {
    const Routine gone = std::move(top);
    top = std::move(gone->caller);
    gone->stacked = false;
    if (busy && !gone->Done()) ended.push_back(gone);
    if (isAbandoned) return;
    const auto exit = gone->TakeHandler(Hook::Exit), terminate = gone->TakeHandler(Hook::Terminate);
    calls.Call(exit);
    if (terminating) calls.Call(terminate);
    CallHandler(Hook::Enter, calls);
}

// Routines and handlers may end or replace what the fiber runs. After calling any, check for that
// and stop if it has happened.
bool Fiber::Stack::Step() {
    using Yielded = Frame::Yielded;
    const unsigned before = generation;
    if (busy == before) throw std::logic_error("A routine can't step the fiber that runs it");
    const BusyScope mark(*this);
    while (Frame* const now = top.Get()) {
        const auto stillOnTop = [&] { return generation == before && top.Get() == now; };
        // If another routine was put on top of this one, what this one yielded before is still to
        // be done.
        if (now->yielded == Yielded::Nothing && !now->Done()) now->Resume();
        if (!stillOnTop()) break;
        const bool done = now->Done();
        if (now->yielded == Yielded::Nothing && !done) return true;

        HandlerCalls calls;
        if (now->yielded == Yielded::Nested) CallHandler(Hook::Leave, calls);
        if (!stillOnTop()) break;
        const Routine next = std::move(now->next);
        const Yielded how = std::exchange(now->yielded, Yielded::Nothing);
        if (done || how == Yielded::Goto) Pop(false, calls);
        calls.ThrowFirst();
        if (generation != before) break;
        Put(next);
    }
    return bool(top);
}

void Fiber::Stack::End() {
    ++generation;
    const BusyScope mark(*this);  // prevents steps meanwhile
    HandlerCalls calls;
    while (top) Pop(true, calls);
    calls.ThrowFirst();
}

void Fiber::Stack::DestroyEnded() {
    const Kept kept(this);             // deletes this afterwards if it's no longer referenced
    std::exchange(ended, {}).clear();  // may destroy other fibers, or this one
}

std::string Fiber::Stack::ToString() const {
    static constexpr const char* names[] = {"Manual", "Update", "Pool"};
    std::string text;
    for (const Frame* routine = top.Get(); routine; routine = routine->caller.Get())
        text = "  " + ToText(routine->location) + "\n" + text;
    return names[int(bucket)] + (", started at " + ToText(startedAt)) + "\n" + text;
}
