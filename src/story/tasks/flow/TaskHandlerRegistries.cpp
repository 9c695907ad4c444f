#include "TaskHandlerRegistries.h"

#include "foundation/collections/contains.h"

template <class Handler> static void AddOnce(std::vector<Handler*>& handlers, Handler& handler) {
    if (!Contains(handlers, &handler)) handlers.push_back(&handler);
}

void ChosenTaskCompletedHandlerRegistry::Register(IChosenTaskCompletedHandler& handler) {
    AddOnce(handlers_, handler);
}

void ChosenTaskCompletedHandlerRegistry::HandleTaskCompleted(const std::string& taskTreeId,
                                                             ITaskTree& taskTree,
                                                             const std::string& taskId) {
    for (IChosenTaskCompletedHandler* const handler : handlers_)
        handler->HandleTaskCompleted(taskTreeId, taskTree, taskId);
}

void TaskButtonHandlerRegistry::Register(ITaskButtonHandler& handler) {
    AddOnce(handlers_, handler);
}

void TaskButtonHandlerRegistry::HandleChooseTaskButtonCreated(Node& widgetRoot,
                                                              const StoryTaskData& storyTaskData,
                                                              ITaskTree& taskTree) {
    for (ITaskButtonHandler* const handler : handlers_)
        handler->HandleChooseTaskButtonCreated(widgetRoot, storyTaskData, taskTree);
}

void TaskButtonHandlerRegistry::HandleLastCompletedWidget(Node& widgetRoot) {
    for (ITaskButtonHandler* const handler : handlers_)
        handler->HandleLastCompletedWidget(widgetRoot);
}

void TaskButtonHandlerRegistry::HandleEpisodeCompletedWidget(Node& widgetRoot) {
    for (ITaskButtonHandler* const handler : handlers_)
        handler->HandleEpisodeCompletedWidget(widgetRoot);
}

Routine TaskButtonHandlerRegistry::RunAcquiredFlow(Node& widgetRoot) {
    for (ITaskButtonHandler* const handler : handlers_)
        co_yield handler->RunAcquiredFlow(widgetRoot);
}
