// Runs the flows of the game.
#pragma once
#include "flow.h"
#include "foundation/fibers/fiber_runner.h"

class FlowStack : public IFlowStack {
public:
    std::shared_ptr<IFlow> Top() const override { return top_; }
    void Push(std::shared_ptr<IFlow> flow) override;
    Routine PushAndWait(std::shared_ptr<IFlow> flow) override;
    const std::vector<std::shared_ptr<IFlow>>& TraverseStack() const override { return stack_; }
    void Step() override { runner_.Step(); }
    void TerminateAll() override;

private:
    Routine PushRunAndPop(std::shared_ptr<IFlow> flow);
    Routine PushRunPopAndNotify(std::shared_ptr<IFlow> flow, std::shared_ptr<bool> ended);
    Routine ChangeTop();
    std::shared_ptr<IFlow> LatestEntered() const;

    std::vector<std::shared_ptr<IFlow>> stack_;
    std::size_t waiting_ = 0;     // how many flows at the end of stack_ haven't been on top yet
    std::shared_ptr<IFlow> top_;  // the latest one that isn't waiting, except during a change
    bool changing_ = false;
    FiberRunner runner_;
};

// "MainFlow/ShopFlow": the classes of the flows, from the bottom.
std::string MakeFlowStackAsPath(const IFlowStack& flowStack);

struct FlowStackSystem {
    std::unique_ptr<IFlowStack> flowStack = std::make_unique<FlowStack>();
};
