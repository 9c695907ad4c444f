// The main screen between the levels. It stays on the flow stack; flows above it may take the
// screen, and give it back.
#pragma once
#include "IMainFlowEvents.h"
#include "IMainFlowFactory.h"
#include "MainView.h"
#include "foundation/flows/full_screen.h"

struct ITransitionController;
struct IViewStack;

class MainFlow : public IFlow,
                 public IFullScreenOwner,
                 public std::enable_shared_from_this<MainFlow> {
public:
    struct Services {
        IViewStack& viewStack;
        IFullScreenManager& fullScreenManager;
        ITransitionController& transitionController;
        IMainViewController& mainViewController;
        IMainFlowEvents& events;
    };

    explicit MainFlow(const Services& services) : s_(services) {}

    Routine Run() override;

    Routine ScreenAcquired() override;
    void ScreenLost() override;
    void ScreenReady() override {}

private:
    void ShowMainView(bool visible) const;

    Services s_;
};

class MainFlowSystem : public IMainFlowFactory {
public:
    MainFlowSystem(IViewStack& viewStack, IFullScreenManager& fullScreenManager,
                   ITransitionController& transitionController)
        : services_{viewStack, fullScreenManager, transitionController, mainViewController,
                    mainFlowEvents} {}

    std::shared_ptr<IFlow> CreateMainFlow() override {
        return std::make_shared<MainFlow>(services_);
    }

    MainViewController mainViewController;
    IMainFlowEvents mainFlowEvents;
    IMainFlowFactory* mainFlowFactory = this;

private:
    MainFlow::Services services_;
};
