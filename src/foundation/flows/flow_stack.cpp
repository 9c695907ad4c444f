#include "flow_stack.h"

#include "foundation/records/type_name.h"

#include <algorithm>

namespace {
// Notifies the flow if its class supports that. Returns a routine if entering or leaving takes
// time.
Routine Enter(std::shared_ptr<IFlow> flow, std::shared_ptr<IFlow> previous) {
    if (auto* const notified = dynamic_cast<INotifiedFlow*>(flow.get()))
        notified->Enter(std::move(previous));
    else if (auto* const moving = dynamic_cast<IFlowWithTransitions*>(flow.get()))
        return moving->Enter(std::move(previous));
    return {};
}

Routine Leave(std::shared_ptr<IFlow> flow, std::shared_ptr<IFlow> next) {
    if (auto* const notified = dynamic_cast<INotifiedFlow*>(flow.get()))
        notified->Leave(std::move(next));
    else if (auto* const moving = dynamic_cast<IFlowWithTransitions*>(flow.get()))
        return moving->Leave(std::move(next));
    return {};
}

void LeaveInstantly(std::shared_ptr<IFlow> flow) {
    if (auto* const moving = dynamic_cast<IFlowWithTransitions*>(flow.get()))
        moving->LeaveInstantly();
    else
        const Routine none = Leave(std::move(flow), nullptr);
}
}  // namespace

void FlowStack::Push(std::shared_ptr<IFlow> flow) { runner_.Run(PushRunAndPop(std::move(flow))); }

// TerminateAll() destroys the routine that would set "ended", so this one then has the only copy.
Routine FlowStack::PushAndWait(std::shared_ptr<IFlow> flow) {
    const auto ended = std::make_shared<bool>(false);
    runner_.Run(PushRunPopAndNotify(std::move(flow), ended));
    while (!*ended && ended.use_count() > 1) co_yield NextStep;
}

Routine FlowStack::PushRunPopAndNotify(std::shared_ptr<IFlow> flow, std::shared_ptr<bool> ended) {
    co_yield PushRunAndPop(std::move(flow));
    *ended = true;
}

// Only one change of the top at a time, so that each flow has been notified before its body starts.
Routine FlowStack::PushRunAndPop(std::shared_ptr<IFlow> flow) {
    stack_.push_back(flow);
    ++waiting_;
    while (changing_ || stack_[stack_.size() - waiting_] != flow) co_yield NextStep;
    --waiting_;
    co_yield ChangeTop();
    co_yield Run(flow);
    stack_.erase(std::ranges::find(stack_, flow));
    while (changing_ && flow == top_) co_yield NextStep;
    if (flow == top_) co_yield ChangeTop();
}

std::shared_ptr<IFlow> FlowStack::LatestEntered() const {
    return stack_.size() == waiting_ ? nullptr : stack_[stack_.size() - waiting_ - 1];
}

// A flow that is being notified may end other flows, or all of them.
Routine FlowStack::ChangeTop() {
    changing_ = true;
    co_yield OnExit([this] { changing_ = false; });
    const auto old = top_;
    if (Routine leaving = Leave(old, LatestEntered())) co_yield std::move(leaving);
    if (top_ != old) co_return;
    const auto next = top_ = LatestEntered();
    Changed.Raise(next, old);
    if (top_ != next) co_return;
    if (Routine entering = Enter(next, old)) co_yield std::move(entering);
}

void FlowStack::TerminateAll() {
    LeaveInstantly(top_);
    stack_.clear();
    waiting_ = 0;
    top_ = nullptr;
    runner_.Terminate();
}

std::string MakeFlowStackAsPath(const IFlowStack& flowStack) {
    std::string path;
    for (const auto& flow : flowStack.TraverseStack()) {
        const IFlow& one = *flow;
        path += (path.empty() ? "" : "/") + SimpleNameOf(typeid(one));
    }
    return path;
}
