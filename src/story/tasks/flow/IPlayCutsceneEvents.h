// What happens around the scene of a task.
#pragma once
#include "foundation/events/hook_list.h"

#include <memory>

class Cutscene;
struct ITaskTree;
struct IWaitingScene;
struct StoryTaskData;

struct PlayCutsceneEventData {
    std::shared_ptr<const Cutscene> cutscene;  // none while it isn't loaded, or doesn't exist
    const StoryTaskData* storyTask = nullptr;
    std::shared_ptr<ITaskTree> taskTree = {};
    std::shared_ptr<const IWaitingScene> waitingScene = {};  // the same scene, for frame rates
};

struct IPlayCutsceneEvents {
    virtual ~IPlayCutsceneEvents() = default;
    Event<const PlayCutsceneEventData&> CutsceneStarted;  // it is about to; never without a scene
    Event<const PlayCutsceneEventData&> CutsceneTaskCompleted;
    Event<const PlayCutsceneEventData&> CutsceneCompleted;  // its view is gone
    Event<> CutsceneCouldNotBeLoaded;  // its task stays open, and the player is told next

    HookList<PlayCutsceneEventData> PreView;  // before its view comes
    HookList<PlayCutsceneEventData> PreRun;   // nobody runs these yet
    HookList<PlayCutsceneEventData> PostRun;  // the task is done, the view still there
};
