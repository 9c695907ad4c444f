// Each registry passes calls on to its handlers, in the order of registration. A handler that is
// registered twice is called once.
#pragma once
#include "ITaskHandlers.h"

#include <vector>

class ChosenTaskCompletedHandlerRegistry final : public IChosenTaskCompletedHandlerRegistry,
                                                 public IChosenTaskCompletedHandler {
public:
    void Register(IChosenTaskCompletedHandler& handler) override;
    void HandleTaskCompleted(const std::string& taskTreeId, ITaskTree& taskTree,
                             const std::string& taskId) override;

private:
    std::vector<IChosenTaskCompletedHandler*> handlers_;
};

class TaskButtonHandlerRegistry final : public ITaskButtonHandlerRegistry,
                                        public ITaskButtonHandler {
public:
    void Register(ITaskButtonHandler& handler) override;
    void HandleChooseTaskButtonCreated(Node& widgetRoot, const StoryTaskData& storyTaskData,
                                       ITaskTree& taskTree) override;
    void HandleLastCompletedWidget(Node& widgetRoot) override;
    void HandleEpisodeCompletedWidget(Node& widgetRoot) override;
    Routine RunAcquiredFlow(Node& widgetRoot) override;  // runs each handler in turn

private:
    std::vector<ITaskButtonHandler*> handlers_;
};
