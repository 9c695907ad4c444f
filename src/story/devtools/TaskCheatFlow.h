// Shows all tasks of the current episode, and takes the player to the one that is pressed. The last
// box completes the episode.
#pragma once
#include "ICustomizablesUnlocker.h"
#include "TaskCheatView.h"
#include "foundation/flows/flow.h"

#include <deque>

class TaskJumper;
struct ITaskTree;
struct IViewStack;

class TaskCheatFlow final : public IFlow {
public:
    TaskCheatFlow(IViewStack& viewStack, TaskJumper& taskJumper)
        : viewStack_(viewStack), taskJumper_(taskJumper) {}
    Routine Run() override;

private:
    struct TaskNode {
        std::string id;
        const StoryTaskData* data;  // null for the box at the end
        IncludeTask skipPastTask = IncludeTask::No;
        std::vector<TaskNode*> requiredTasks, dependentTasks;
        int depth = -1;
        Vector2 position;
        Ref<TaskCheatViewItem> viewItem;
        std::vector<Ref<Graphic>> dependencies;  // a line to each of dependentTasks
        Connection clicked;
    };

    void MakeNodes(const TaskTreeData& tree);
    void PlaceNode(TaskNode& node, int depth);
    int PlaceNodes();  // returns the number of rows
    void Draw(TaskCheatView& view);
    void SelectNode(const TaskNode& node);
    void ShowState() const;

    IViewStack& viewStack_;
    TaskJumper& taskJumper_;
    std::shared_ptr<ITaskTree> currentEpisodeTaskTree_;
    std::deque<TaskNode> taskNodes_;  // in the order of the file, then the end
};

struct ITaskCheatFlowFactory {
    virtual ~ITaskCheatFlowFactory() = default;
    virtual std::shared_ptr<IFlow> CreateFlow() = 0;
};

class TaskCheatFlowFactory final : public ITaskCheatFlowFactory {
public:
    TaskCheatFlowFactory(IViewStack& viewStack, TaskJumper& taskJumper)
        : viewStack_(viewStack), taskJumper_(taskJumper) {}
    std::shared_ptr<IFlow> CreateFlow() override {
        return std::make_shared<TaskCheatFlow>(viewStack_, taskJumper_);
    }

private:
    IViewStack& viewStack_;
    TaskJumper& taskJumper_;
};
