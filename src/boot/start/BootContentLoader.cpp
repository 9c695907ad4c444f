#include "BootContentLoader.h"

#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "boot/loading/IBootFlowFactory.h"
#include "boot/restart/IAppUpdateFlowFactory.h"
#include "boot/restart/RebootEvents.h"
#include "cloud/content/ISystemContentLoader.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/full_screen.h"
#include "liveops/outreach/LiveVersionManager.h"
#include "liveops/privacy/IPlayerConsent.h"
#include "mainflow/IMainFlowFactory.h"
#include "story/episodes/EpisodeProgressTrackers.h"
#include "story/episodes/IEpisodeSwitcher.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/IViewStack.h"

BootContentLoader::BootContentLoader(
    IMainFlowFactory& mainFlowFactory, IFlowStack& flowStack, IFullScreenManager& fullScreenManager,
    IViewStack& viewStack, IViewPresentation& viewPresentation, IBootFlowFactory& bootFlowFactory,
    ISystemContentLoader& systemContentLoader, IEpisodeSwitcher& episodeSwitcher,
    IAppUpdateFlowFactory& appUpdateFlowFactory, IBackgroundTaskControl& taskControl,
    ILiveVersionManager& liveVersionManager, RebootEvents& rebootEvents,
    const IPlayerConsentsPresenter& consents, IApplicationLifeCycleEvents& lifeCycle)
    : mainFlowFactory_(mainFlowFactory),
      flowStack_(flowStack),
      fullScreenManager_(fullScreenManager),
      viewStack_(viewStack),
      viewPresentation_(viewPresentation),
      bootFlowFactory_(bootFlowFactory),
      systemContentLoader_(systemContentLoader),
      episodeSwitcher_(episodeSwitcher),
      appUpdateFlowFactory_(appUpdateFlowFactory),
      taskControl_(taskControl),
      liveVersionManager_(liveVersionManager),
      consents_(consents),
      lifeCycle_(lifeCycle),
      reboot_(rebootEvents.RebootEvent.Connect([this] { OnReboot(); })) {}

Routine BootContentLoader::LoadWithProgressBar() {
    loading_ = true;
    do {
        if (std::exchange(mustLoadAgain_, false)) co_yield ClearScreen();
        co_yield FiberHelper::RunWhile(Run(StartBootFlow()), [this] { return !mustLoadAgain_; });
    } while (mustLoadAgain_);
    if (liveVersionManager_.IsMandatoryUpdateAvailable())
        co_yield lifeCycle_.WaitForPlayer(Run(appUpdateFlowFactory_.CreateForceUpdateFlow()));
    else
        co_yield NextStep;
    loading_ = false;
    StartMainFlow();
}

// False while the player is being asked for consent, because everything waits for the answer.
bool BootContentLoader::IsAtWork() const { return loading_ && !consents_.IsAsking(); }

// Starts loading before the screen is created, so that it has some progress to show.
std::shared_ptr<IFlow> BootContentLoader::StartBootFlow() {
    bootFiber_.Start(Load());
    return bootFlowFactory_.CreateBootFlow([this] { return bootFiber_.IsTerminated(); }, progress_);
}

Routine BootContentLoader::Load() {
    progress_.Reset();
    progress_.AddTracker(
        std::make_shared<SystemContentLoaderProgressTracker>(systemContentLoader_, 50));
    const auto download = std::make_shared<EpisodeDownloadLoadingProgressTracker>();
    const auto switcher = std::make_shared<EpisodeSwitcherProgressTracker>();
    progress_.AddTracker(download);
    progress_.AddTracker(switcher);
    co_yield systemContentLoader_.Run();
    taskControl_.SetPaused(false);
    co_yield episodeSwitcher_.Boot(download, switcher);
}

// The main flow takes its first step in the same frame.
void BootContentLoader::StartMainFlow() {
    flowStack_.Push(mainFlowFactory_.CreateMainFlow());
    flowStack_.Step();
}

// If the player is still on the boot screen, the game loads again, because they may have signed in
// there.
void BootContentLoader::OnReboot() {
    mustLoadAgain_ = loading_ && bootFiber_.IsTerminated();
    if (loading_) return;
    loading_ = true;
    rebootFiber_ = Fiber(RunRebootSequence());
}

Routine BootContentLoader::RunRebootSequence() {
    co_yield ClearScreen();
    co_yield LoadWithProgressBar();
}

// Repeats this until nothing is left: while a screen closes, the player can still open another one
// from it, and so can the code that has shown it.
Routine BootContentLoader::ClearScreen() {
    do {
        flowStack_.TerminateAll();
        fullScreenManager_.ForgetOwners();
        co_yield CloseViews();
    } while (!flowStack_.TraverseStack().empty() || viewStack_.Count() > 0);
}

// Closes the views from the top, one after another. Skips those that have already left the stack
// and are closing by themselves.
Routine BootContentLoader::CloseViews() {
    for (const Ref<IView>& view : viewStack_.ViewsFromTop()) {
        if (!view || !viewStack_.FindLayer(*view)) continue;
        viewPresentation_.CloseAndDestroyView(*view, Animate::Yes);
        co_yield viewPresentation_.WaitForAnimatingViews();
    }
}
