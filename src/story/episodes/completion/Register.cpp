#include "CompleteEpisodeTaskController.h"
#include "EndOfContentNotification.h"
#include "EpisodeProgressBar.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

struct IEpisodeProgressionModel;

void RegisterEpisodeCompletion(Container& c) {
    c.AddClass<CompleteEpisodeTaskController, IFlowStack, IEpisodesFlowFactory,
               ISwitchEpisodeFlowFactory, ITaskFlowEvents, IEpisodeProgressionModel,
               IEpisodesDownloader>("CompleteEpisodeTaskController");
    c.AddClass<EndOfContentNotificationSystem, IEndOfStoryContentReader, ITaskEvents,
               IPlacementRunnableRegistry, IViewPresentation, ITaskEndOfContentEvents,
               IEpisodeModel, ILevelFlowStarter, IMainFlowPlacementsInvoker>(
        "EndOfContentNotificationSystemBuilder");
}

void RegisterEpisodeCompletionClasses() {
    RegisterComponent<EndOfContentNotificationView>("EndOfContentNotificationView");
    RegisterComponent<EpisodeProgressBar>("EpisodeProgressBar");
}
