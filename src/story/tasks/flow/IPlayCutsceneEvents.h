// Events and hooks before, during and after a task's scene.
#pragma once
#include "foundation/events/hook_list.h"

#include <memory>

class Cutscene;
struct ITaskTree;
struct IWaitingScene;
struct StoryTaskData;

struct PlayCutsceneEventData {
    std::shared_ptr<const Cutscene> cutscene;  // null in PreView, or if the task has no scene
    const StoryTaskData* storyTask = nullptr;
    std::shared_ptr<ITaskTree> taskTree = {};
    // The same scene, for measuring frame rates.
    std::shared_ptr<const IWaitingScene> waitingScene = {};
};

struct IPlayCutsceneEvents {
    virtual ~IPlayCutsceneEvents() = default;
    Event<const PlayCutsceneEventData&> CutsceneStarted;  // raised just before the scene starts
    Event<const PlayCutsceneEventData&> CutsceneTaskCompleted;
    Event<const PlayCutsceneEventData&> CutsceneCompleted;  // raised once its view has closed
    Event<> CutsceneCouldNotBeLoaded;  // its task stays open; a message follows

    HookList<PlayCutsceneEventData> PreView;  // before its view opens
    HookList<PlayCutsceneEventData> PreRun;   // not used yet
    HookList<PlayCutsceneEventData> PostRun;  // the task is done, but the view is still open
};
