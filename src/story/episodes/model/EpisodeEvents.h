#pragma once
#include "IEpisodeEvents.h"

struct IMainProgressionModel;
struct ITaskEvents;

// Raises EpisodeModelChanged when the completed tasks or the number of won levels change. Other
// classes also raise it.
class EpisodeEvents final : public IEpisodeEvents {
public:
    EpisodeEvents(ITaskEvents& taskEvents, IMainProgressionModel& progressionModel);

private:
    const Connection progressChanged_, taskCompleted_, lastTasksChanged_;
};
