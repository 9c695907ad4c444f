#include "ChooseTaskRegistries.h"

IChooseTaskButton* ChooseTaskButtonFactoryRegistry::TryCreateTaskButton(const StoryTaskData& task,
                                                                        ITaskTree& taskTree,
                                                                        Node& parent) {
    for (IChooseTaskButtonFactory* const factory : factories_)
        if (auto* const button = factory->TryCreateTaskButton(task, taskTree, parent))
            return button;
    return nullptr;
}

void ChooseTaskButtonFactoryRegistry::CreateCustomButtons(
    std::shared_ptr<IChooseTaskButtonFactoryContext> context) {
    for (IChooseTaskButtonFactory* const factory : factories_)
        factory->CreateCustomButtons(context);
}

void ChooseTaskButtonFactoryRegistry::CreateLastCompletedButton(
    std::shared_ptr<IChooseTaskButtonFactoryContext> context) {
    for (IChooseTaskButtonFactory* const factory : factories_)
        factory->CreateLastCompletedButton(context);
}

Routine ChooseTaskButtonFactoryRegistry::AnimateLastCompletedButton() {
    for (IChooseTaskButtonFactory* const factory : factories_)
        co_yield factory->AnimateLastCompletedButton();
}
