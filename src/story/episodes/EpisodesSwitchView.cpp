#include "EpisodesSwitchView.h"

#include "EpisodeProgressTrackers.h"
#include "boot/loading/LoadingPerformanceAnalytics.h"
#include "story/cutscenes/Cutscene.h"
#include "story/tasks/flow/IAutoCutsceneRunner.h"
#include "story/tasks/flow/IPlayCutsceneEvents.h"
#include "story/transitions/TransitionActions.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/widgets/WidgetProgressBar.h"

#include <cmath>

// ---------------------------------------------------------------- the view
void EpisodesSwitchView::Members(MemberList& m) { m("loadingProgressBar", loadingProgressBar_); }

void EpisodesSwitchView::Initialize(
    ILoadingPerformanceAnalytics& analytics,
    std::shared_ptr<const ILoadingProgressTrackerRegistry> progress) {
    analytics_ = &analytics;
    progress_ = std::move(progress);
    loadingProgressBar_->SetProgress(0);
}

void EpisodesSwitchView::OnUpdate() {
    if (!progress_) return;
    const float progress = progress_->CalculateProgress();
    analytics_->ProgressChanged(int(std::nearbyint(double(progress * 100))));
    loadingProgressBar_->SetProgress(progress);
}

Routine EpisodesSwitchView::AnimateOut() {
    loadingProgressBar_->SetProgress(1);
    while (!loadingProgressBar_->IsVisuallyInSync()) co_yield NextStep;
}

// ---------------------------------------------------------------- around a switch
Routine ShowEpisodesSwitchView::PreSwitch(std::string episodeId) {
    switchView_ = CreateView<EpisodesSwitchView>("Episodes/EpisodesSwitchView");
    switchView_->Owner().Add<TransitionBlocker>();
    switchView_->Initialize(services_.analytics, progress);
    services_.analytics.LoadingScreenShown(std::move(episodeId));
    isShown_ = true;
    co_yield services_.viewStack.PushView(Ref<IView>(switchView_), Animate::Yes);
}

Routine ShowEpisodesSwitchView::PostSwitch() {
    const bool sceneFollows = services_.autoCutsceneRunner.WillRun();
    if (sceneFollows) {
        if (switchView_) switchView_->Owner().Find<TransitionBlocker>()->Destroy();
        co_yield services_.transitionController.ShowTransitionView(TransitionViewType::Pattern, "",
                                                                   "", Animate::Yes);
    }
    // The scene opens the curtain at once, so the view mustn't still be closing behind it.
    const Animate animate = sceneFollows ? Animate::No : Animate::Yes;
    if (switchView_) co_yield services_.viewStack.PopView(Ref<IView>(switchView_), animate);
    if (switchView_) switchView_->Root().Destroy();
    Leave();
    if (sceneFollows) co_yield OpenCurtainForScene();
}

// Opens the curtain, unless the scene does so itself.
Routine ShowEpisodesSwitchView::OpenCurtainForScene() {
    bool hasBegun = false, liftsCurtain = false;
    const Connection started = services_.playCutsceneEvents.CutsceneStarted.Connect(
        [&hasBegun, &liftsCurtain](const PlayCutsceneEventData& data) {
            hasBegun = true;
            liftsCurtain = data.cutscene->GetFirstActionOfType<TransitionActionData>();
        });
    while (!hasBegun && services_.autoCutsceneRunner.WillRun() &&
           services_.transitionController.HasActiveTransitionView())
        co_yield NextStep;
    if (!liftsCurtain)
        co_yield services_.transitionController.RemoveTransitionView(
            TransitionViewType::Pattern, Animate::Yes, ITransitionController::MoveToFront::No);
}

void ShowEpisodesSwitchView::Leave() {
    if (!std::exchange(isShown_, false)) return;
    if (switchView_) services_.viewPresentation.CloseAndDestroyView(*switchView_, Animate::No);
    services_.analytics.LoadingScreenRemoved();
    progress->Reset();
}

// ---------------------------------------------------------------- the flow
Routine SwitchEpisodeFlow::Run() {
    const auto handler = std::make_shared<ShowEpisodesSwitchView>(services_);
    co_yield OnExit([handler] { handler->Leave(); });
    const auto download = std::make_shared<EpisodeDownloadLoadingProgressTracker>();
    const auto switcher = std::make_shared<EpisodeSwitcherProgressTracker>();
    handler->progress->AddTracker(download);
    handler->progress->AddTracker(switcher);
    co_yield services_.episodeSwitcher.SwitchEpisode(newEpisodeIdToGoto_, handler.get(), download,
                                                     switcher);
}
