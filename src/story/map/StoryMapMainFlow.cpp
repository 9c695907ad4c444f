/*
 * Runs the map from curtain to closing and then switches the episode if the player chose another
 * one. The map runs in a fiber that this routine steps by hand, so that it can lift the curtain
 * between loading and use. The choice arrives through SwitchEpisode while the map is open and is
 * acted on only after the map has ended.
 */
#include "StoryMapMainFlow.h"

#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "story/episodes/IEpisodeDownloads.h"
#include "story/episodes/ISwitchEpisodeFlowFactory.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/episodes/view/EpisodeInfoWidget.h"
#include "story/transitions/ITransitionController.h"
#include "ui/languages/L.h"

static Routine RemovePivotTransition(ITransitionController& transitions) {
    return transitions.RemoveTransitionView(TransitionViewType::Pivot, Animate::Yes,
                                            ITransitionController::MoveToFront::No);
}

Routine StoryMapMainFlow::Run() {
    co_yield OnTerminate([&transitions = services_.map.transitionController] {
        // A terminated routine takes no more steps, so the curtain is removed by a fiber in the
        // pool. The capture is the controller itself and not the flow, which may be gone by then.
        FiberCtrl::Pool().Run(RemovePivotTransition(transitions));
    });
    co_yield services_.map.transitionController.ShowTransitionView(TransitionViewType::Pivot, "",
                                                                   "", Animate::Yes);
    services_.map.episodesDownloader.DownloadNextEpisodes(false);
    const Episode* const current = services_.map.episodeModel.CurrentEpisode();
    const std::string currentEpisodeId = current ? current->id : "";

    StoryMapMainViewController controller(services_.map);
    const Connection switches = controller.SwitchEpisode.Connect(
        [this](const std::string& episodeId) { episodeIdToSwitch_ = episodeId; });
    controller.Initialize(services_.storyMapAreaModel, currentEpisodeId);
    EnumeratorResult<bool> isShown;
    // The first loop below ends when the map is shown or has failed, and the second when it has
    // closed. In both cases the curtain goes in between, so an error dialog isn't hidden behind
    // it.
    Fiber map(controller.ShowView(isShown), FiberBucket::Manual);
    while (map.Step() && !isShown) co_yield NextStep;
    co_yield RemovePivotTransition(services_.map.transitionController);
    while (map.Step()) co_yield NextStep;
    if (!isShown) {  // the map, or an area opened from it, failed to load
        co_yield ShowLoadingError();
        co_return;
    }

    // Empty if the player chose nothing. Choosing the current episode changes nothing either. The
    // "::" is needed because Run alone would mean the member.
    if (!episodeIdToSwitch_.empty() && episodeIdToSwitch_ != currentEpisodeId)
        co_yield ::Run(services_.switchEpisodeFlowFactory.CreateFlow(episodeIdToSwitch_));
}

Routine StoryMapMainFlow::ShowLoadingError() const {
    const auto dialog = services_.sharedViewControllersFactory.CreateBasicDialogViewController();
    dialog->ShowView(L::Get("Oh no!"),
                     L::Get("The map couldn't be loaded. Please try again later."), L::Get("Ok"),
                     "");
    co_yield dialog->WaitForResultAndClose({});
}
