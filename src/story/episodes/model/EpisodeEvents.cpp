#include "EpisodeEvents.h"

#include "level/next/IMainProgressionModel.h"
#include "story/tasks/model/ITaskEvents.h"

EpisodeEvents::EpisodeEvents(ITaskEvents& taskEvents, IMainProgressionModel& progressionModel)
    : progressChanged_(
          progressionModel.ProgressChanged.Connect([this] { EpisodeModelChanged.Raise(); })),
      taskCompleted_(taskEvents.TaskCompleted.Connect(
          [this](const auto&, const auto&, const auto&) { EpisodeModelChanged.Raise(); })),
      lastTasksChanged_(taskEvents.LastCompletedTasksChanged.Connect(
          [this](const auto&, const auto&) { EpisodeModelChanged.Raise(); })) {}
