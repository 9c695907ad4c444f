#include "flow_stack.h"

#include "foundation/records/type_name.h"

#include <algorithm>

namespace {
// Some flows want to be told, some take their time for it; then a routine comes back.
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

Routine FlowStack::PushAndWait(std::shared_ptr<IFlow> flow) {
    const auto ended = std::make_shared<bool>(false);
    runner_.Run(PushRunPopAndTell(std::move(flow), ended));
    while (!*ended) co_yield NextStep;
}

Routine FlowStack::PushRunPopAndTell(std::shared_ptr<IFlow> flow, std::shared_ptr<bool> ended) {
    co_yield PushRunAndPop(std::move(flow));
    *ended = true;
}

Routine FlowStack::PushRunAndPop(std::shared_ptr<IFlow> flow) {
    stack_.push_back(flow);
    co_yield ChangeTop();
    co_yield Run(flow);
    stack_.erase(std::ranges::find(stack_, flow));
    if (flow == top_) co_yield ChangeTop();
}

// Flows may come, end or be ended whenever one is told: who changed the top last is right.
Routine FlowStack::ChangeTop() {
    const auto old = top_;
    if (Routine leaving = Leave(old, Latest())) co_yield std::move(leaving);
    if (top_ != old) co_return;
    const auto next = top_ = Latest();
    Changed.Raise(next, old);
    if (top_ != next) co_return;
    if (Routine entering = Enter(next, old)) co_yield std::move(entering);
}

void FlowStack::TerminateAll() {
    LeaveInstantly(top_);
    stack_.clear();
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
