// Leads the player through the screens of the jam challenge, either from the main screen or right
// after a level. After a level, the main view is shown first.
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
    explicit FloorIsLavaFlows(const FloorIsLavaFlowServices& services) : services_(services) {}

    Routine RunMainFlow(IViewPresentation& viewPresentation) const {
        return Main(&viewPresentation);
    }
    Routine RunMainFlow() const { return Main(&services_.viewPresentation); }
    Routine RunEndFlow() const { return End(&services_.viewPresentation); }
    // For players who were in the middle of a sprint when the run ended.
    Routine ShowRunOverMessage(IViewPresentation& viewPresentation) const;

private:
    Routine Main(IViewPresentation* viewPresentation) const;
    Routine End(IViewPresentation* viewPresentation) const;
    Routine RunIntro(IViewPresentation* viewPresentation) const;
    Routine ShowConnectionError() const;

    const FloorIsLavaFlowServices& services_;
};

// Runs the main flow on the flow stack, so that pressing the button twice doesn't open it twice.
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
