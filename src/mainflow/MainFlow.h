// The main screen between levels. It stays on the flow stack; flows above it may take the screen
// and give it back. Its loop runs whatever is due, in turn: tutorials, scenes of the story, live
// features, pop-ups, and what follows a task or a level.
#pragma once
#include "IMainFlowEvents.h"
#include "IMainFlowFactory.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"
#include "foundation/flows/full_screen.h"
#include "story/episodes/IEpisodesDownloaderControl.h"

// Forward declarations are enough here, as MainFlowServices holds nothing but references; code
// that calls into one of these needs its full header.
struct IApplicationLifeCycleEvents;
struct IAutoCutsceneRunner;
struct IBackgroundCutsceneController;
struct IEpisodeEvents;
struct IFeatureActivatorRunner;
struct IFeatureSideButtonAnimationsInvoker;
struct IFeatureSideButtonAnimatorEvents;
struct IHomeEpisodeFlowController;
struct ILocationCamera;
struct IMainFlowPlacementsInvoker;
struct IMainViewController;
struct IPlayCutsceneEvents;
struct ITaskActionRunner;
struct ITransitionController;
struct ITutorialInvoker;
struct ITutorials;
struct IViewStack;
struct IViewStackEvents;

// Copying this struct copies the references, not the services, so the services must outlive every
// flow that holds a copy. A reference can't be left unset or rebound: a field added here has to be
// supplied wherever the struct is built.
struct MainFlowServices {
    IViewStack& viewStack;
    IFullScreenManager& fullScreenManager;
    IAutoCutsceneRunner& autoCutsceneRunner;
    IHomeEpisodeFlowController& homeEpisodeFlowController;
    ILocationCamera& locationCamera;
    IPlayCutsceneEvents& playCutsceneEvents;
    ITutorialInvoker& tutorialInvoker;
    const ITutorials& tutorials;
    ITransitionController& transitionController;
    ITaskActionRunner& taskActionRunner;
    IMainFlowPlacementsInvoker& placementsInvoker;
    IMainFlowEvents& events;
    IBackgroundCutsceneController& backgroundCutsceneController;
    IFeatureSideButtonAnimatorEvents& sideButtonAnimatorEvents;
    IFeatureSideButtonAnimationsInvoker& sideButtonAnimationsInvoker;
    IFeatureActivatorRunner& featureActivatorRunner;
    IViewStackEvents& viewStackEvents;
    IApplicationLifeCycleEvents& applicationLifeCycleEvents;
    IEpisodeEvents& episodeEvents;
    IMainViewController& mainViewController;
};

// An instance must be owned by a shared_ptr, as MainFlowFactory arranges, before
// shared_from_this() can work; in the constructor it's too early.
class MainFlow : public IFlow, public IMainMapState, public std::enable_shared_from_this<MainFlow> {
public:
    explicit MainFlow(const MainFlowServices& services);

    Routine Run() override;
    void OnExit() override;

    Routine ScreenAcquired() override;
    // Unlike ScreenAcquired, this isn't a Routine and can't suspend, so anything that spans frames
    // has to go on in a fiber.
    void ScreenLost() override;
    void ScreenReady() override {}

private:
    void ListenToViews();
    void WaitForIntro();
    Routine ShowMainView();
    // The const covers the flow's own members; objects behind the references in services_ can
    // still be changed.
    void SetMainCameraEnabled(bool enabled) const;
    Routine DelayClosingDownMainView();

    enum class HomeFlow { Runs, IsThere };
    Routine MainLoop(HomeFlow homeFlow);
    Routine WaitForMainView();
    bool IsMainViewOnTop() const;
    bool HasFocus() const;
    bool IsPlaceShownAlone() const;
    bool IsGoingToAnotherEpisode() const;
    // The result is taken by value, because a reference parameter could dangle once the coroutine
    // is suspended.
    Routine ShowNews(EnumeratorResult<bool> flowWasBroken);
    Routine RunNextAction();
    void CheckTutorials();

    const MainFlowServices services_;
    bool featureActivationShouldRun_ = false;
    float timeTillTutorialCheck_ = 0;
    Connection firstCutscene_;
    std::vector<Connection> connections_;
    // Declared last and so destroyed first, while services_ and the connections still exist.
    Fiber mainLoopFiber_{FiberBucket::Manual}, screenLostFiber_;
};

class MainFlowFactory : public IMainFlowFactory {
public:
    explicit MainFlowFactory(const MainFlowServices& services) : services_(services) {}
    std::shared_ptr<IFlow> CreateMainFlow() override {
        return std::make_shared<MainFlow>(services_);
    }

private:
    // This refers to the struct itself, which must therefore outlive the factory; each flow then
    // makes its own copy.
    const MainFlowServices& services_;
};

// Lets the downloads of episodes continue while the main screen is shown.
struct MainFlowDownloads {
    // Registers the type instead of an instance, so no MainFlow has to exist yet.
    explicit MainFlowDownloads(IEpisodesDownloaderControl& control) {
        control.AddAllowableFullScreenOwner<MainFlow>();
    }
};
