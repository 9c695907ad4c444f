// Shows the boot view while the game is loading, and then covers it with a transition.
#pragma once
#include "BootView.h"
#include "IBootFlowFactory.h"
#include "foundation/flows/full_screen.h"

struct IApplicationLifeCycleEvents;
struct IBootPlayButtonControl;
struct IBootViewContentController;
struct ITransitionController;
struct IViewStack;

// Raised when loading is complete. Boot completes later, with the main flow on the stack.
struct IBootFlowEvents {
    virtual ~IBootFlowEvents() = default;
    Event<> BootCompleted;
};

class BootFlow : public IFlow,
                 public IFullScreenOwner,
                 public std::enable_shared_from_this<BootFlow> {
public:
    struct Services {
        IViewStack& viewStack;
        IFullScreenManager& fullScreenManager;
        ITransitionController& transitionController;
        IBootFlowEvents& events;
        IBootPlayButtonControl& playButtonControl;
        ILoadingPerformanceAnalytics& analytics;
        IBootViewContentController& bootViewContentController;
        IApplicationLifeCycleEvents& lifeCycle;
    };

    BootFlow(const Services& services, std::function<bool()> isLoadingComplete,
             ILoadingProgressTrackerRegistry& progress)
        : services_(services),
          isLoadingComplete_(std::move(isLoadingComplete)),
          progress_(progress) {}

    Routine Run() override;
    void OnExit() override;

    Routine ScreenAcquired() override { co_return; }
    void ScreenLost() override {}
    void ScreenReady() override {}

private:
    Routine Load(Ref<BootView> view);

    Services services_;
    std::function<bool()> isLoadingComplete_;
    ILoadingProgressTrackerRegistry& progress_;
    bool isRecorded_ = false;  // analytics must be notified when the screen closes
};

class BootFlowSystem : public IBootFlowFactory {
public:
    BootFlowSystem(IViewStack& viewStack, IFullScreenManager& fullScreenManager,
                   ITransitionController& transitionController,
                   IBootPlayButtonControl& playButtonControl,
                   ILoadingPerformanceAnalytics& analytics,
                   IBootViewContentController& bootViewContentController,
                   IApplicationLifeCycleEvents& lifeCycle)
        : services_{viewStack,         fullScreenManager, transitionController,      bootFlowEvents,
                    playButtonControl, analytics,         bootViewContentController, lifeCycle} {}

    std::shared_ptr<IFlow> CreateBootFlow(std::function<bool()> isLoadingComplete,
                                          ILoadingProgressTrackerRegistry& progress) override {
        return std::make_shared<BootFlow>(services_, std::move(isLoadingComplete), progress);
    }

    IBootFlowEvents bootFlowEvents;
    IBootFlowFactory* bootFlowFactory = this;

private:
    BootFlow::Services services_;
};
