// Flows are the screens and modes of the game; the flow stack runs them.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/fiber_runnable.h"

// A screen or a mode of the game, written as one routine. Analytics events contain the class names
// of the running flows, so if you rename a class, reports no longer recognise the flow.
struct IFlow : IFiberRunnable {};

// A flow that is notified when it becomes the top, and when it no longer is.
struct INotifiedFlow : IFlow {
    virtual void Enter(std::shared_ptr<IFlow> previousFlow) = 0;
    virtual void Leave(std::shared_ptr<IFlow> nextFlow) = 0;
};

// A flow that can take its time to enter and leave. The top changes after the old flow has left and
// before the new one enters.
struct IFlowWithTransitions : IFlow {
    virtual Routine Enter(std::shared_ptr<IFlow> oldFlow) = 0;
    virtual Routine Leave(std::shared_ptr<IFlow> newFlow) = 0;
    virtual void LeaveInstantly() = 0;
};

// Each flow runs on a fiber of its own. The top is the latest one that hasn't ended; the others
// continue to run below it.
struct IFlowStack {
    // The new top and the old one; either may be null.
    Event<const std::shared_ptr<IFlow>&, const std::shared_ptr<IFlow>&> Changed;

    virtual ~IFlowStack() = default;
    virtual std::shared_ptr<IFlow> Top() const = 0;
    // The flow is on the stack when this returns. It becomes the top once no other change of the
    // top is in progress; its body starts a step later.
    virtual void Push(std::shared_ptr<IFlow> flow) = 0;
    // Ends when the flow is over and the one below is back. Ending this early doesn't end the flow.
    virtual Routine PushAndWait(std::shared_ptr<IFlow> flow) = 0;
    virtual const std::vector<std::shared_ptr<IFlow>>& TraverseStack() const = 0;  // lowest first
    // Gives all flows an extra step.
    virtual void Step() = 0;
    // Ends all flows, except new ones that exit handlers push meanwhile.
    virtual void TerminateAll() = 0;

    // The lowest flow of this type, or null.
    template <class T> std::shared_ptr<T> Find() const {
        for (const auto& flow : TraverseStack())
            if (auto found = std::dynamic_pointer_cast<T>(flow)) return found;
        return nullptr;
    }
    template <class T> bool IsFlowInStack() const { return Find<T>() != nullptr; }
};
