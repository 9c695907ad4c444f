// Takes the game from the finished modules to the main flow: loads content behind the loading
// screen, and insists on an update if it's mandatory. Does all of this again when the game
// restarts.
#pragma once
#include "boot/loading/LoadingProgress.h"
#include "foundation/fibers/fiber.h"
#include "foundation/flows/flow.h"
#include "foundation/flows/running_work.h"

struct IAppUpdateFlowFactory;
struct IApplicationLifeCycleEvents;
struct IBackgroundTaskControl;
struct IBootFlowFactory;
struct IEpisodeSwitcher;
struct IFullScreenManager;
struct ILiveVersionManager;
struct IPlayerConsentsPresenter;
struct IMainFlowFactory;
struct ISystemContentLoader;
struct IViewPresentation;
struct IViewStack;
struct RebootEvents;

class BootContentLoader {
public:
    BootContentLoader(IMainFlowFactory& mainFlowFactory, IFlowStack& flowStack,
                      IFullScreenManager& fullScreenManager, IViewStack& viewStack,
                      IViewPresentation& viewPresentation, IBootFlowFactory& bootFlowFactory,
                      ISystemContentLoader& systemContentLoader, IEpisodeSwitcher& episodeSwitcher,
                      IAppUpdateFlowFactory& appUpdateFlowFactory,
                      IBackgroundTaskControl& taskControl, ILiveVersionManager& liveVersionManager,
                      RebootEvents& rebootEvents, const IPlayerConsentsPresenter& consents,
                      IApplicationLifeCycleEvents& lifeCycle);

    Routine LoadWithProgressBar();

private:
    std::shared_ptr<IFlow> StartBootFlow();
    Routine Load();
    void StartMainFlow();
    void OnReboot();
    Routine RunRebootSequence();
    Routine ClearScreen();
    Routine CloseViews();
    bool IsAtWork() const;

    IMainFlowFactory& mainFlowFactory_;
    IFlowStack& flowStack_;
    IFullScreenManager& fullScreenManager_;
    IViewStack& viewStack_;
    IViewPresentation& viewPresentation_;
    IBootFlowFactory& bootFlowFactory_;
    ISystemContentLoader& systemContentLoader_;
    IEpisodeSwitcher& episodeSwitcher_;
    IAppUpdateFlowFactory& appUpdateFlowFactory_;
    IBackgroundTaskControl& taskControl_;
    ILiveVersionManager& liveVersionManager_;
    const IPlayerConsentsPresenter& consents_;
    IApplicationLifeCycleEvents& lifeCycle_;

    LoadingProgressTrackerRegistry progress_;
    // While this is set, requests to restart are ignored, unless everything is loaded and the boot
    // screen is still shown.
    bool loading_ = false;
    bool mustLoadAgain_ = false;  // because a restart was requested on the boot screen
    Fiber bootFiber_, rebootFiber_;
    Connection reboot_;
    const std::shared_ptr<void> work_ =
        RunningWork::Add("the start", [this] { return IsAtWork(); });
};
