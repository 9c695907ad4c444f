#include "TaskProgressBar.h"

#include "engine/canvas/text.h"
#include "foundation/records/members.h"
#include "foundation/text/format.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/tasks/model/ITaskEvents.h"
#include "story/tasks/model/ITaskTreeFactory.h"
#include "story/tasks/model/TaskProgress.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/WidgetProgressBar.h"

#include <cmath>

void TaskProgressBar::Members(MemberList& m) {
    m("progressBar", progressBar_);
    m("progressText", progressText_);
}

void TaskProgressBar::SetProgress(float progress) {
    progressBar_->SetProgress(progress);
    progressText_->Set(Format(L::Get("{0}%"), int(std::round(progress * 100))));
}

TaskProgressBarController::TaskProgressBarController(
    ITaskTreeFactory& taskTreeFactory, ITaskEvents& taskEvents, IEpisodeModel& episodeModel,
    const ITaskProgressionCalculator& taskProgressionCalculator)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      taskTreeFactory_(taskTreeFactory),
      episodeModel_(episodeModel),
      taskProgressionCalculator_(taskProgressionCalculator),
      episodeChanged_(episodeModel.CurrentEpisodeChanged.Connect([this] { UpdateProgress(); })),
      taskCompleted_(taskEvents.TaskCompleted.Connect(
          [this](const auto&, const auto&, const auto&) { UpdateProgress(); })),
      lastTasksChanged_(taskEvents.LastCompletedTasksChanged.Connect(
          [this](const auto&, const auto&) { UpdateProgress(); })) {}

void TaskProgressBarController::InitializeComponent(TaskProgressBar& bar) {
    progressBars_.push_back(&bar);
    UpdateProgress();
}

void TaskProgressBarController::TeardownComponent(TaskProgressBar& bar) {
    std::erase(progressBars_, &bar);
    disabled_.erase(&bar);
}

void TaskProgressBarController::UpdateProgress() {
    const Episode* const episode = episodeModel_.CurrentEpisode();
    float progress = 0;
    if (episode && episode->story) {
        const auto tree = taskTreeFactory_.CreateFromAsset(*episode->story);
        progress = taskProgressionCalculator_.Calculate(*tree).Last().NormalizedValue();
    }
    for (TaskProgressBar* const bar : progressBars_)
        if (!disabled_.contains(bar)) bar->SetProgress(progress);
}
