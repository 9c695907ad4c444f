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
    switchView_->Owner().Add<SwitchBlocksTransitions>();
    switchView_->Initialize(s_.analytics, progress);
    s_.analytics.LoadingScreenShown(std::move(episodeId));
    isShown_ = true;
    co_yield s_.viewStack.PushView(Ref<IView>(switchView_), Animate::Yes);
}

Routine ShowEpisodesSwitchView::PostSwitch() {
    const bool sceneFollows = s_.autoCutsceneRunner.WillRun();
    if (sceneFollows) {
        if (switchView_) switchView_->Owner().Find<SwitchBlocksTransitions>()->Destroy();
        co_yield s_.transitionController.ShowTransitionView(TransitionViewType::Pattern, "", "",
                                                            Animate::Yes);
    }
    // The scene opens the curtain at once, so the view mustn't still be closing behind it.
    const Animate animate = sceneFollows ? Animate::No : Animate::Yes;
    if (switchView_) co_yield s_.viewStack.PopView(Ref<IView>(switchView_), animate);
    if (switchView_) switchView_->Root().Destroy();
    Leave();
    if (sceneFollows) co_yield CoverBeginningOfScene();
}

// Opens the curtain, unless the scene does so itself.
Routine ShowEpisodesSwitchView::CoverBeginningOfScene() {
    bool hasBegun = false, liftsCurtain = false;
    const Connection started = s_.playCutsceneEvents.CutsceneStarted.Connect(
        [&hasBegun, &liftsCurtain](const PlayCutsceneEventData& data) {
            hasBegun = true;
            liftsCurtain = data.cutscene->GetFirstActionOfType<TransitionActionData>();
        });
    while (!hasBegun && s_.autoCutsceneRunner.WillRun() &&
           s_.transitionController.HasActiveTransitionView())
        co_yield NextStep;
    if (!liftsCurtain)
        co_yield s_.transitionController.RemoveTransitionView(
            TransitionViewType::Pattern, Animate::Yes, ITransitionController::MoveToFront::No);
}

void ShowEpisodesSwitchView::Leave() {
    if (!std::exchange(isShown_, false)) return;
    if (switchView_) s_.viewPresentation.CloseAndDestroyView(*switchView_, Animate::No);
    s_.analytics.LoadingScreenRemoved();
    progress->Reset();
}

// ---------------------------------------------------------------- the flow
Routine SwitchEpisodeFlow::Run() {
    const auto handler = std::make_shared<ShowEpisodesSwitchView>(s_);
    co_yield OnExit([handler] { handler->Leave(); });
    const auto download = std::make_shared<EpisodeDownloadLoadingProgressTracker>();
    const auto switcher = std::make_shared<EpisodeSwitcherProgressTracker>();
    handler->progress->AddTracker(download);
    handler->progress->AddTracker(switcher);
    co_yield s_.episodeSwitcher.SwitchEpisode(newEpisodeIdToGoto_, handler.get(), download,
                                              switcher);
}
