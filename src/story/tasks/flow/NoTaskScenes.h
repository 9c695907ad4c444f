// Stands in until the scenes of tasks are played: such a task is done at once.
#pragma once
#include "IPlayCutsceneEvents.h"
#include "IPlayCutsceneFlowFactory.h"
#include "foundation/flows/flow.h"
#include "story/tasks/model/ITaskTree.h"

class NoTaskScenes final : public IPlayCutsceneFlowFactory {
public:
    explicit NoTaskScenes(IPlayCutsceneEvents& events) : events_(events) {}

    std::shared_ptr<IFlow> CreatePlayCutsceneFlow(std::shared_ptr<ITaskTree> taskTree,
                                                  const StoryTaskData& task, int) override {
        return std::make_shared<Completion>(events_,
                                            PlayCutsceneEventData{nullptr, &task, taskTree});
    }

private:
    struct Completion final : IFlow {
        Completion(IPlayCutsceneEvents& events, PlayCutsceneEventData data)
            : events(events), data(std::move(data)) {}
        Routine Run() override {
            data.taskTree->CompleteTask(data.storyTask->id);
            events.CutsceneTaskCompleted.Raise(data);
            events.CutsceneCompleted.Raise(data);
            co_return;
        }
        IPlayCutsceneEvents& events;
        const PlayCutsceneEventData data;
    };

    IPlayCutsceneEvents& events_;
};
