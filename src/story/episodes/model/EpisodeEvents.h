#pragma once
#include "IEpisodeEvents.h"

struct IMainProgressionModel;
struct ITaskEvents;

// Tasks and won levels change where the player stands too.
class EpisodeEvents final : public IEpisodeEvents {
public:
    EpisodeEvents(ITaskEvents& taskEvents, IMainProgressionModel& progressionModel);

private:
    const Connection progressChanged_, taskCompleted_, lastTasksChanged_;
};
