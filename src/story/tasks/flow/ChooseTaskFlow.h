// The list of tasks: shows the last completed task, then lets the player choose the next one.
#pragma once
#include "IChooseTaskExtensions.h"
#include "TaskPurchase.h"

class ChooseTaskButton;
class ChooseTaskView;
class LastCompletedTaskButton;
class TemplatePath;
struct Episode;
struct IActiveTaskCollection;
struct IGameItemVisualsFactory;
struct IStoryTaskTypeProvider;
struct ITaskButtonHandler;
struct ITaskIconDatabase;
struct ITaskProgressBarController;
struct ITaskProgressionCalculator;
struct IViewFocusAnimatorController;
struct IViewPresentation;

struct ChooseTaskResult {
    std::shared_ptr<IPurchaseTaskController> currentTask;  // null if none was chosen
    bool didClickPlay = false;  // the player wants to play a level instead
    bool didClickCompleteEpisode = false;
    std::function<void()> onListClosed;       // the caller must call it after the list has closed
    Ref<IChooseTaskButton> chooseTaskButton;  // the chosen task's button
};

struct IChooseTaskFlow {
    virtual ~IChooseTaskFlow() = default;
    virtual Routine ChooseTask(EnumeratorResult<ChooseTaskResult> result) = 0;
};

struct IChooseTaskFlowFactory {
    virtual ~IChooseTaskFlowFactory() = default;
    virtual std::shared_ptr<IChooseTaskFlow> CreateFlow(std::shared_ptr<ITaskTree> taskTree,
                                                        const Episode& episode) = 0;
};

struct ChooseTaskServices {
    const ITaskIconDatabase& taskIconDatabase;
    const ITaskProgressionCalculator& taskProgressionCalculator;
    IViewFocusAnimatorController& viewFocusAnimatorController;
    const IChooseTaskFlowHandlerRegistry& chooseTaskFlowHandlerRegistry;
    const IStoryTaskTypeProvider& storyTaskTypeProvider;
    IChooseTaskButtonFactory& chooseTaskButtonFactory;
    IViewPresentation& viewPresentation;
    const IActiveTaskCollection& activeTaskCollection;
    IPurchaseTaskControllerFactory& purchaseTaskControllerFactory;
    const ITaskCostCalculator& taskCostCalculator;
    ITaskButtonHandler& taskButtonHandler;
    IGameItemVisualsFactory& gameItemVisualsFactory;
    IFirstTaskEvaluator& firstTaskEvaluator;
    ITaskProgressBarController& taskProgressBarController;
};

// Create a new one each time the list opens.
class ChooseTaskFlow final : public IChooseTaskFlow,
                             public std::enable_shared_from_this<ChooseTaskFlow> {
public:
    ChooseTaskFlow(const ChooseTaskServices& services, std::shared_ptr<ITaskTree> taskTree,
                   const Episode& episode)
        : services_(services), taskTree_(std::move(taskTree)), episode_(episode) {}
    Routine ChooseTask(EnumeratorResult<ChooseTaskResult> result) override;

private:
    using Result = EnumeratorResult<ChooseTaskResult>;
    class Context;

    void CreateButtons(const Result& result);
    void CreateLastCompletedTaskButton();
    void CreateCompleteEpisodeButton(const Result& result);
    bool TryCreateCustomTaskButton(const StoryTaskData& task, const Result& result);
    ChooseTaskButton& CreateTaskButton(const StoryTaskData& task, const TemplatePath& look,
                                       int index, const Result& result);
    void ConnectButton(IChooseTaskButton& button, const StoryTaskData& task, const Result& result);
    void ShowPrice(ChooseTaskButton& button, const StoryTaskData& task) const;

    Routine AnimateLastCompletedTask(float from, float to);
    Routine WaitForChoice(Result result);
    bool HasAnyButton() const;
    Routine ShowPurchase(Result result);
    void Close();

    const ChooseTaskServices& services_;
    const std::shared_ptr<ITaskTree> taskTree_;
    const Episode& episode_;
    Ref<ChooseTaskView> view_;
    Ref<LastCompletedTaskButton> lastCompletedTask_;
    Ref<Node> completeEpisode_;
    std::shared_ptr<Context> context_;
    std::vector<Connection> clicked_;
    bool running_ = true;
};

class ChooseTaskFlowFactory final : public IChooseTaskFlowFactory {
public:
    explicit ChooseTaskFlowFactory(const ChooseTaskServices& services) : services_(services) {}
    std::shared_ptr<IChooseTaskFlow> CreateFlow(std::shared_ptr<ITaskTree> taskTree,
                                                const Episode& episode) override {
        return std::make_shared<ChooseTaskFlow>(services_, std::move(taskTree), episode);
    }

private:
    const ChooseTaskServices& services_;
};
