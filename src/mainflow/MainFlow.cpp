#include "MainFlow.h"

#include "IMainFlowPlacementsInvoker.h"
#include "MainView.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "engine/draw/cameras/camera.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"
#include "liveops/entrypoints/IFeatureSideButtonAnimator.h"
#include "liveops/features/IFeatureActivatorRunner.h"
#include "story/cameras/ILocationCamera.h"
#include "story/cutscenes/IBackgroundCutsceneController.h"
#include "story/episodes/model/IEpisodeEvents.h"
#include "story/episodes/model/IHomeEpisodeFlowController.h"
#include "story/tasks/flow/IAutoCutsceneRunner.h"
#include "story/tasks/flow/IPlayCutsceneEvents.h"
#include "story/tasks/flow/TaskActionRunner.h"
#include "story/transitions/ITransitionController.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/IViewStackEvents.h"
#include "ui/views/tutorials/ITutorials.h"

#include <algorithm>

// Must stay below 1, because ViewTutorialDriver only waits a second for the next check. Otherwise,
// scripts continue after "Tutorials.Enable on" before a tutorial can start.
static constexpr float secondsBetweenTutorialChecks = 0.5f;

MainFlow::MainFlow(const MainFlowServices& services) : services_(services) {
    ListenToViews();
    connections_.push_back(
        services_.applicationLifeCycleEvents.ApplicationWillEnterForeground.Connect(
            [this] { services_.placementsInvoker.SetShouldRunRefocus(true); }));
}

void MainFlow::ListenToViews() {
    const IMainViewController& main = services_.mainViewController;
    connections_.push_back(
        services_.viewStackEvents.ViewWillShow.Connect([&main](const IView& view) {
            if (main.IsMainView(view)) main.GetMainView()->ActivateCanvas(true);
        }));
    // The canvas stays on while a tutorial is running, which may still point at something on it.
    connections_.push_back(
        services_.viewStackEvents.ViewDidHide.Connect([this, &main](const IView& view) {
            if (main.IsMainView(view))
                main.GetMainView()->ActivateCanvas(services_.tutorials.RunningTutorial());
        }));
    connections_.push_back(
        services_.viewStackEvents.StackChanged.Connect([this, &main](IViewStack&) {
            const bool hasFocus = HasFocus();
            if (MainView* const view = main.GetMainView()) {
                view->SetFocused(hasFocus);
                view->SetHidden(IsPlaceShownAlone());
            }
            if (hasFocus) services_.sideButtonAnimatorEvents.PrepareAnimations.Raise();
        }));
}

Routine MainFlow::Run() {
    services_.events.MainFlowStarted.Raise();
    const bool introWillRun = services_.autoCutsceneRunner.WillRun();
    if (introWillRun) WaitForIntro();
    co_yield services_.autoCutsceneRunner.Run();

    services_.fullScreenManager.PushInstantly(shared_from_this());
    services_.locationCamera.SetActive(true);
    services_.mainViewController.CreateMainView();
    if (introWillRun) services_.mainViewController.GetMainView()->HideOverlayFade();
    co_yield ShowMainView();
    mainLoopFiber_.Start(MainLoop(HomeFlow::IsThere));
    while (mainLoopFiber_.Step()) co_yield NextStep;
}

// The story begins before the main screen exists, so its first scene turns the camera on.
void MainFlow::WaitForIntro() {
    firstCutscene_ = services_.playCutsceneEvents.CutsceneStarted.Connect([this](const auto&) {
        firstCutscene_ = {};
        services_.locationCamera.SetActive(true);
    });
}

// Opens the main view below views that have opened during loading, such as the question which
// progress to keep. Otherwise, the player couldn't answer them.
Routine MainFlow::ShowMainView() {
    return FiberHelper::RunParallel(
        {services_.viewStack.InsertViewAtBottom(
             Ref<IView>(*services_.mainViewController.GetMainView()), Animate::Yes),
         services_.homeEpisodeFlowController.RunHomeFlow(),
         services_.transitionController.RemoveAllTransitionViews(Animate::Yes)});
}

void MainFlow::OnExit() {
    services_.placementsInvoker.SetShouldRunFull(false);
    services_.taskActionRunner.Cancel();
    screenLostFiber_.Terminate();
    mainLoopFiber_.Terminate();
    firstCutscene_ = {};
    services_.locationCamera.SetActive(false);
}

// ---------------------------------------------------------------- the screen
// The first time there is no view yet, and Run() soon replaces the loop that is started here.
Routine MainFlow::ScreenAcquired() {
    screenLostFiber_.Terminate();
    services_.episodeEvents.EpisodeModelChanged.Raise();
    if (MainView* const view = services_.mainViewController.GetMainView()) {
        view->SetInputEnabled(true);
        view->SetFocused(HasFocus());
    }
    SetMainCameraEnabled(true);
    services_.locationCamera.SetActive(true);
    services_.events.MainFlowResumed.Raise();
    mainLoopFiber_.Start(MainLoop(HomeFlow::Runs));
    if (services_.mainViewController.GetMainView())
        co_yield services_.transitionController.RemoveAllTransitionViews(Animate::Yes);
    services_.sideButtonAnimatorEvents.PrepareAnimations.Raise();
    services_.placementsInvoker.SetShouldRunFull(true);
    featureActivationShouldRun_ = true;
}

// The main loop keeps running. Pop-ups wait as long as another view is on top.
void MainFlow::ScreenLost() {
    services_.events.MainFlowLeft.Raise();
    timeTillTutorialCheck_ = 0;
    SetMainCameraEnabled(false);
    if (MainView* const view = services_.mainViewController.GetMainView()) {
        view->SetFocused(false);
        screenLostFiber_.Start(DelayClosingDownMainView());
    }
    services_.episodeEvents.EpisodeModelChanged.Raise();
    services_.locationCamera.SetActive(false);
    services_.sideButtonAnimatorEvents.InterruptAnimations.Raise();
}

Routine MainFlow::DelayClosingDownMainView() {
    co_yield services_.backgroundCutsceneController.Stop();
    co_yield FiberHelper::WaitForFrames(3);
    if (MainView* const view = services_.mainViewController.GetMainView())
        view->SetInputEnabled(false);
}

// Shows or hides the main view, which stays on the stack either way.
void MainFlow::SetMainCameraEnabled(bool enabled) const {
    const MainView* const view = services_.mainViewController.GetMainView();
    const auto layer = view ? services_.viewStack.FindLayer(*view) : nullptr;
    if (layer && layer->GetCamera() && layer->GetCamera()->VellumCamera())
        layer->GetCamera()->VellumCamera()->SetEnabled(enabled);
}

// ---------------------------------------------------------------- the loop
// A pass with nothing to do takes one frame.
Routine MainFlow::MainLoop(HomeFlow homeFlow) {
    if (homeFlow == HomeFlow::Runs)
        co_yield FiberHelper::RunParallel(
            {services_.homeEpisodeFlowController.RunHomeFlow(), WaitForMainView()});
    else
        co_yield WaitForMainView();
    timeTillTutorialCheck_ = 0;
    EnumeratorResult<bool> flowWasBroken;
    for (;;) {
        if (services_.tutorials.RunningTutorial()) {
            services_.taskActionRunner.Cancel();
            co_yield NextStep;
        }
        CheckTutorials();
        if (!IsGoingToAnotherEpisode()) co_yield services_.autoCutsceneRunner.Run();
        if (std::exchange(featureActivationShouldRun_, false))
            services_.featureActivatorRunner.Run();
        flowWasBroken.value = false;
        if (!services_.taskActionRunner.ComesBeforePopUps()) co_yield ShowNews(flowWasBroken);
        // Cancels the next action if a pop-up has led the player elsewhere, or if a tutorial runs,
        // which would otherwise wait below the task list until it's outdated.
        if (flowWasBroken || services_.tutorials.RunningTutorial())
            services_.taskActionRunner.Cancel();
        co_yield RunNextAction();
        co_yield NextStep;
    }
}

// Runs the animations of the side buttons, and then the pop-ups. If the player has already asked
// for something, such as the list of tasks, the main view takes no touches meanwhile. Otherwise,
// another view could open below the list and hide the next scene.
Routine MainFlow::ShowNews(EnumeratorResult<bool> flowWasBroken) {
    if (HasFocus() && services_.taskActionRunner.HasNextAction())
        co_yield services_.mainViewController.GetMainView()->BlockInputUntilExit();
    co_yield services_.sideButtonAnimationsInvoker.Run();
    if (!IsMainViewOnTop()) co_return;
    if (!services_.tutorials.RunningTutorial()) services_.placementsInvoker.AllowPendingLinks();
    co_yield services_.placementsInvoker.InvokePlacementsIfReady(
        *services_.mainViewController.GetMainView(), flowWasBroken);
}

// If the player has opened another view meanwhile, the action waits until that view is closed. A
// button that was pressed just before gets one more frame to open its view.
Routine MainFlow::RunNextAction() {
    if (!HasFocus() || !services_.taskActionRunner.HasNextAction()) co_return;
    co_yield services_.mainViewController.GetMainView()->BlockInputUntilExit();
    co_yield NextStep;
    if (HasFocus()) services_.taskActionRunner.RunNextActionIfAvailable();
    co_yield NextStep;
}

bool MainFlow::IsMainViewOnTop() const {
    const IView* const top = services_.viewStack.TopView();
    return top && services_.mainViewController.IsMainView(*top);
}

bool MainFlow::IsPlaceShownAlone() const {
    return std::ranges::any_of(services_.viewStack.ViewsFromTop(), [](const Ref<IView>& view) {
        return view && view->Root().Find<HidesMainView>();
    });
}

// The first scene of the next episode has to wait until its place is shown.
bool MainFlow::IsGoingToAnotherEpisode() const {
    IView* const top = services_.viewStack.TopView();
    return top && top->Root().Find<IViewBlocksTransitions>();
}

// While a level has the screen, the main view may be on top for a moment without being visible.
bool MainFlow::HasFocus() const {
    return IsMainViewOnTop() && services_.fullScreenManager.Top().get() == this;
}

Routine MainFlow::WaitForMainView() {
    while (!IsMainViewOnTop()) co_yield NextStep;
}

// Starts no tutorial on the main view while a task action is due, because that would cancel it.
void MainFlow::CheckTutorials() {
    if (services_.taskActionRunner.HasNextAction() && IsMainViewOnTop())
        timeTillTutorialCheck_ = secondsBetweenTutorialChecks;
    timeTillTutorialCheck_ -= frameClock.step;
    if (timeTillTutorialCheck_ > 0) return;
    services_.tutorialInvoker.TryRunTutorial();
    timeTillTutorialCheck_ = secondsBetweenTutorialChecks;
}
