// Leads from the composed program to the main flow: loads behind the loading screen, asks for an
// update if there has to be one, and does all of it again when the game begins anew.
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
    bool loading_ =
        false;  // meanwhile nobody can ask for a restart, unless the player is waited for
    bool beginsAnew_ = false;  // the first screen does
    Fiber bootFiber_, rebootFiber_;
    Connection reboot_;
    const std::shared_ptr<void> work_ =
        RunningWork::Add("the start", [this] { return IsAtWork(); });
};
