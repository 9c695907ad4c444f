#pragma once
#include "IEpisodeEvents.h"

struct IMainProgressionModel;
struct ITaskEvents;

// Also raises EpisodeModelChanged when the completed tasks or the number of won levels change.
class EpisodeEvents final : public IEpisodeEvents {
public:
    EpisodeEvents(ITaskEvents& taskEvents, IMainProgressionModel& progressionModel);

private:
    const Connection progressChanged_, taskCompleted_, lastTasksChanged_;
};
