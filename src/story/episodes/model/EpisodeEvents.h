#pragma once
#include "IEpisodeEvents.h"

struct IMainProgressionModel;
struct ITaskEvents;

// Raises EpisodeModelChanged after tasks and won levels, too.
class EpisodeEvents final : public IEpisodeEvents {
public:
    EpisodeEvents(ITaskEvents& taskEvents, IMainProgressionModel& progressionModel);

private:
    const Connection progressChanged_, taskCompleted_, lastTasksChanged_;
};
