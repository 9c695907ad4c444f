// Plays a task by command, like a player in a hurry: chooses it in the list of tasks, skips the
// scene, and answers everything else with the first option.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>
#include <optional>
#include <string>

class ChooseTaskView;
class Commands;
struct IAutoCutsceneRunner;
struct IEpisodeModel;
struct IFlowStack;
struct IInventoryService;
struct IMainViewController;
struct IPurchaseTaskControllerFactory;
struct ISkipController;
struct ITaskCostCalculator;
struct ITaskFlowInitializer;
struct ITaskTree;
struct ITaskTreeFactory;
struct IView;
struct IViewAnimationQuerying;
struct IViewStack;
struct StoryTaskData;

struct TaskPlayerServices {
    Commands& commands;
    const IEpisodeModel& episodes;
    ITaskTreeFactory& trees;
    ITaskFlowInitializer& taskFlow;
    IPurchaseTaskControllerFactory& purchases;
    const ITaskCostCalculator& costs;
    const IInventoryService& inventory;
    const IFlowStack& flowStack;
    const IViewStack& viewStack;
    const IViewAnimationQuerying& viewAnimations;
    const IMainViewController& mainView;
    const IAutoCutsceneRunner& autoCutscenes;
    ISkipController& skipController;
};

class TaskPlayer {
public:
    explicit TaskPlayer(const TaskPlayerServices& services);

private:
    Routine SkipOpeningScenes();
    Routine Play(std::optional<std::string> id);
    // Null if the command has failed.
    const StoryTaskData* FindTask(const ITaskTree& tree, const std::optional<std::string>& id);
    bool CanBePaid(const StoryTaskData& task);
    void SkipAndAnswer(const ITaskTree& tree, const StoryTaskData& task);
    bool IsOnTaskScreen() const;
    bool IsBlockedByTutorial();  // if so, the command fails
    bool IsIdle() const;

    const TaskPlayerServices& services_;
};
