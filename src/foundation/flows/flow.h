// The flows of the game, in the order in which they were opened.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/fiber_runnable.h"

// A screen or a mode of the game, written as one routine.
struct IFlow : IFiberRunnable {};

// Hears that it comes to the top and that it loses it.
struct INotifiedFlow : IFlow {
    virtual void Enter(std::shared_ptr<IFlow> previousFlow) = 0;
    virtual void Leave(std::shared_ptr<IFlow> nextFlow) = 0;
};

// Takes its time for both; the top changes between the two.
struct IFlowWithTransitions : IFlow {
    virtual Routine Enter(std::shared_ptr<IFlow> oldFlow) = 0;
    virtual Routine Leave(std::shared_ptr<IFlow> newFlow) = 0;
    virtual void LeaveInstantly() = 0;
};

// Each flow runs on a fiber of its own. The top is the latest one that hasn't ended; those below it
// go on and are only told that they lost it.
struct IFlowStack {
    // The new top and the old one; either may be none.
    Event<const std::shared_ptr<IFlow>&, const std::shared_ptr<IFlow>&> Changed;

    virtual ~IFlowStack() = default;
    virtual std::shared_ptr<IFlow> Top() const = 0;
    // The flow is on the stack when this returns. It comes to the top once no other one is just
    // doing so; its body begins a step later.
    virtual void Push(std::shared_ptr<IFlow> flow) = 0;
    // Ends when the flow has ended and the one below is back. Ending it early doesn't end the flow.
    virtual Routine PushAndWait(std::shared_ptr<IFlow> flow) = 0;
    virtual const std::vector<std::shared_ptr<IFlow>>& TraverseStack() const = 0;  // from below
    // An extra step for all flows.
    virtual void Step() = 0;
    // What their exit handlers push stays.
    virtual void TerminateAll() = 0;

    // The lowest flow of this kind, or none.
    template <class T> std::shared_ptr<T> Find() const {
        for (const auto& flow : TraverseStack())
            if (auto found = std::dynamic_pointer_cast<T>(flow)) return found;
        return nullptr;
    }
    template <class T> bool IsFlowInStack() const { return Find<T>() != nullptr; }
};
