#include "EndOfContentNotification.h"

#include "foundation/fibers/fiber_ctrl.h"
#include "level/session/ILevelFlowStarter.h"
#include "mainflow/IMainFlowPlacementsInvoker.h"
#include "story/episodes/IEndOfStory.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/tasks/model/ITaskEndOfContent.h"
#include "story/tasks/model/ITaskEvents.h"
#include "ui/views/stack/ShowUntil.h"

static Routine ShowNotification(IViewPresentation* viewPresentation,
                                ILevelFlowStarter* levelFlowStarter,
                                EnumeratorResult<bool> goesOn) {
    const Ref<EndOfContentNotificationView> view(
        CreateView<EndOfContentNotificationView>(EndOfContentNotificationView::path));
    const ViewAnswer<bool> plays{{view->PlayClicked, true}, {view->Dismissed, false}};
    co_yield ShowUntil(*viewPresentation, view, plays);
    goesOn.value = plays.ValueOr(false);
    if (goesOn) levelFlowStarter->StartNextLevel();
}

Routine EndOfContentNotificationPlacementRunnable::Run(IPlacementViewMediator&,
                                                       EnumeratorResult<bool> breakFlow) {
    if (!shouldShowNotification_) co_return;
    co_yield ShowNotification(&viewPresentation_, &levelFlowStarter_, breakFlow);
    shouldShowNotification_ = false;
}

EndOfContentNotificationSystem::EndOfContentNotificationSystem(
    IEndOfStoryContentReader& endOfStoryContentReader, ITaskEvents& taskEvents,
    IPlacementRunnableRegistry& placementRunnableRegistry, IViewPresentation& viewPresentation,
    ITaskEndOfContentEvents& endOfContentEvents, IEpisodeModel& episodeModel,
    ILevelFlowStarter& levelFlowStarter, IMainFlowPlacementsInvoker& placementsInvoker)
    : runnable_(viewPresentation, levelFlowStarter),
      taskCompleted_(taskEvents.TaskCompleted.Connect(
          [this, &endOfStoryContentReader, &episodeModel, &placementsInvoker](
              const auto&, const auto&, const auto&) {
              const Episode* const episode = episodeModel.CurrentEpisode();
              if (!episode || episode->special || !endOfStoryContentReader.IsAtEndOfStoryContent())
                  return;
              runnable_.SetShouldShowNotification();
              placementsInvoker.SetShouldRunFull(true);  // right after the scene
          })),
      endOfContentClicked_(
          endOfContentEvents.EndOfContentClicked.Connect([&viewPresentation, &levelFlowStarter] {
              FiberCtrl::Pool().Run(ShowNotification(&viewPresentation, &levelFlowStarter, {}));
          })) {
    placementRunnableRegistry.Register(runnable_);
}
