// What the player sees of the jam, one screen after another: from the main screen, and right after
// a level, where the field moves first.
#pragma once
#include "IFloorIsLavaViews.h"
#include "foundation/flows/flow.h"

struct IAccount;
struct IBattleRoyaleActivator;
struct IBattleRoyaleProgression;
struct IFloorIsLavaViewAnimationState;
struct IInternetConnectionStatus;
struct ISharedViewControllersFactory;

struct FloorIsLavaFlowServices {
    IFloorIsLavaViews& views;
    IViewPresentation& viewPresentation;
    const IBattleRoyaleProgression& progression;
    const IBattleRoyaleActivator& activator;
    const IInternetConnectionStatus& connectionStatus;
    IAccount& account;
    ISharedViewControllersFactory& sharedViewControllers;
    IFloorIsLavaViewAnimationState& animationState;
};

class FloorIsLavaFlows {
public:
    explicit FloorIsLavaFlows(const FloorIsLavaFlowServices& services) : s_(services) {}

    Routine RunMainFlow(IViewPresentation& viewPresentation) const {
        return Main(&viewPresentation);
    }
    Routine RunMainFlow() const { return Main(&s_.viewPresentation); }
    Routine RunEndFlow() const { return End(&s_.viewPresentation); }
    // For who was on the way when the run has ended.
    Routine SayThatItIsOver(IViewPresentation& viewPresentation) const;

private:
    Routine Main(IViewPresentation* viewPresentation) const;
    Routine End(IViewPresentation* viewPresentation) const;
    Routine Intro(IViewPresentation* viewPresentation) const;
    Routine ShowConnectionError() const;

    const FloorIsLavaFlowServices& s_;
};

// For the stack of flows, so that a second press of the button opens nothing.
class FloorIsLavaMainFlow : public IFlow {
public:
    explicit FloorIsLavaMainFlow(const FloorIsLavaFlows& flows) : flows_(flows) {}
    Routine Run() override { return flows_.RunMainFlow(); }

    static void Open(IFlowStack& flowStack, const FloorIsLavaFlows& flows) {
        if (!flowStack.IsFlowInStack<FloorIsLavaMainFlow>())
            flowStack.Push(std::make_shared<FloorIsLavaMainFlow>(flows));
    }

private:
    const FloorIsLavaFlows& flows_;
};
