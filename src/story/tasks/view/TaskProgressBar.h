// How much of the episode is done: a bar, and "38%".
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"

#include <set>

class Text;
class WidgetProgressBar;
struct IEpisodeModel;
struct ITaskEvents;
struct ITaskProgressionCalculator;
struct ITaskTreeFactory;

class TaskProgressBar : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void SetProgress(float progress);  // 1 is all

private:
    Ref<WidgetProgressBar> progressBar_;
    Ref<Text> progressText_;
};

// Whoever moves a bar by himself takes it out of the updates meanwhile. Neither changes it.
struct ITaskProgressBarController {
    virtual ~ITaskProgressBarController() = default;
    virtual void DisableUpdate(TaskProgressBar& taskProgressBar) = 0;
    virtual void EnableUpdate(TaskProgressBar& taskProgressBar) = 0;
};

// Keeps all bars at what was done before the latest completions: the list of tasks shows the step.
class TaskProgressBarController final : ComponentLifecycleHandler<TaskProgressBar>,
                                        public ITaskProgressBarController {
public:
    TaskProgressBarController(ITaskTreeFactory& taskTreeFactory, ITaskEvents& taskEvents,
                              IEpisodeModel& episodeModel,
                              const ITaskProgressionCalculator& taskProgressionCalculator);

    void DisableUpdate(TaskProgressBar& bar) override { disabled_.insert(&bar); }
    void EnableUpdate(TaskProgressBar& bar) override { disabled_.erase(&bar); }

private:
    void InitializeComponent(TaskProgressBar& bar) override;
    void TeardownComponent(TaskProgressBar& bar) override;
    void UpdateProgress();

    ITaskTreeFactory& taskTreeFactory_;
    const IEpisodeModel& episodeModel_;
    const ITaskProgressionCalculator& taskProgressionCalculator_;
    std::vector<TaskProgressBar*> progressBars_;
    std::set<const TaskProgressBar*> disabled_;
    const Connection episodeChanged_, taskCompleted_, lastTasksChanged_;
};
