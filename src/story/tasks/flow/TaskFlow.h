// The player chooses a task from the list, does it, and pays for it.
#pragma once
#include "ITaskFlowFactory.h"
#include "foundation/flows/flow.h"

struct IChooseTaskFlowFactory;
struct IChosenTaskCompletedHandler;
struct IEpisodeModel;
struct IFirstTaskEvaluator;
struct IPlayCutsceneEvents;
struct IPlayCutsceneFlowFactory;
struct IPurchaseTaskController;
struct ITaskActionRunner;
struct ITaskEvents;
struct ITaskFlowEvents;
struct ITaskTreeFactory;

struct TaskFlowServices {
    IChooseTaskFlowFactory& chooseTaskFlowFactory;
    IPlayCutsceneFlowFactory& playCutsceneFlowFactory;
    ITaskEvents& taskEvents;
    ITaskFlowEvents& taskFlowEvents;
    IChosenTaskCompletedHandler& chosenTaskCompletedHandler;
    IPlayCutsceneEvents& playCutsceneEvents;
};

class TaskFlow final : public IFlow, public std::enable_shared_from_this<TaskFlow> {
public:
    TaskFlow(const TaskFlowServices& services, std::shared_ptr<ITaskTree> taskTree,
             const Episode& episode)
        : services_(services), taskTree_(std::move(taskTree)), episode_(episode) {}
    Routine Run() override;
    bool HasFinishedTask() const;  // the chosen task is done; the main screen is about to return

private:
    void PayWhenTaskIsCompleted();
    void Leave();

    const TaskFlowServices& services_;
    const std::shared_ptr<ITaskTree> taskTree_;
    const Episode& episode_;
    std::shared_ptr<IPurchaseTaskController> currentTask_;
    Connection taskCompleted_;
    bool isPaid_ = false;
};

class TaskFlowFactory final : public ITaskFlowFactory {
public:
    explicit TaskFlowFactory(const TaskFlowServices& services) : services_(services) {}
    std::shared_ptr<IFlow> CreateTaskFlow(std::shared_ptr<ITaskTree> taskTree,
                                          const Episode& episode) override {
        return std::make_shared<TaskFlow>(services_, std::move(taskTree), episode);
    }

private:
    const TaskFlowServices& services_;
};

class TaskFlowInitializer final : public ITaskFlowInitializer {
public:
    TaskFlowInitializer(const IEpisodeModel& episodeModel, IFlowStack& flowStack,
                        ITaskFlowFactory& taskFlowFactory, ITaskTreeFactory& taskTreeFactory)
        : episodeModel_(episodeModel),
          flowStack_(flowStack),
          taskFlowFactory_(taskFlowFactory),
          taskTreeFactory_(taskTreeFactory) {}
    void InitializeTaskFlow() override;

private:
    const IEpisodeModel& episodeModel_;
    IFlowStack& flowStack_;
    ITaskFlowFactory& taskFlowFactory_;
    ITaskTreeFactory& taskTreeFactory_;
};

// Opens the list of tasks by itself after the first task of each episode but the story's first, and
// after an episode's last task, because the list leads on to the next episode.
class LastTaskCompletedTaskFlowStarter {
public:
    LastTaskCompletedTaskFlowStarter(ITaskFlowFactory& taskFlowFactory,
                                     IPlayCutsceneEvents& playCutsceneEvents, IFlowStack& flowStack,
                                     const IEpisodeModel& episodeModel,
                                     IFirstTaskEvaluator& firstTaskEvaluator,
                                     ITaskActionRunner& taskActionRunner);

private:
    const Connection cutsceneCompleted_;
};
