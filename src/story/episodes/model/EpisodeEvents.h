#pragma once
#include "IEpisodeEvents.h"

struct IMainProgressionModel;
struct ITaskEvents;

// Also raises EpisodeModelChanged when a task is completed or a level is won.
class EpisodeEvents final : public IEpisodeEvents {
public:
    EpisodeEvents(ITaskEvents& taskEvents, IMainProgressionModel& progressionModel);

private:
    const Connection progressChanged_, taskCompleted_, lastTasksChanged_;
};
