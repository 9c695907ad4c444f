// Shows how much of the episode is done: a bar, and "38%".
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
    void SetProgress(float progress);  // from 0 to 1

private:
    Ref<WidgetProgressBar> progressBar_;
    Ref<Text> progressText_;
};

// Disable a bar's updates while you move it yourself. Neither function changes the bar.
struct ITaskProgressBarController {
    virtual ~ITaskProgressBarController() = default;
    virtual void DisableUpdate(TaskProgressBar& taskProgressBar) = 0;
    virtual void EnableUpdate(TaskProgressBar& taskProgressBar) = 0;
};

// Keeps bars at the progress before the last completed tasks, because the list of tasks animates
// the rest.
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
