// Commands, and a button in the developers' panels, that take the player to any task of the current
// episode.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>
#include <optional>
#include <string>

class Commands;
class TaskJumper;
struct IFlowStack;
struct IMainViewController;
struct IStoryReloader;
struct ITaskCheatFlowFactory;
struct IViewStack;

// The constructor does all the registering, so there is nothing public to call afterwards. The
// services are held by reference and must outlive the object.
class TaskCheatCommands {
public:
    TaskCheatCommands(Commands& commands, TaskJumper& taskJumper, IStoryReloader& storyReloader,
                      ITaskCheatFlowFactory& taskCheatFlowFactory, IFlowStack& flowStack,
                      IViewStack& viewStack, const IMainViewController& mainViewController);

private:
    // Takes the id by value, because the routine can be resumed after the caller's string is gone.
    Routine Jump(std::optional<std::string> id);
    void OpenGraph();
    bool IsMainScreenFree() const;

    Commands& commands_;
    TaskJumper& taskJumper_;
    IStoryReloader& storyReloader_;
    ITaskCheatFlowFactory& taskCheatFlowFactory_;
    IFlowStack& flowStack_;
    IViewStack& viewStack_;
    const IMainViewController& mainViewController_;
    // Declared last, so it is set up after the references that its lambda reads and released
    // before them.
    const std::shared_ptr<void> panel_;
};
