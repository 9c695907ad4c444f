// Plays a task's scene, completes the task, and brings back the episode's home scene.
#pragma once
#include "IPlayCutsceneEvents.h"
#include "IPlayCutsceneFlowFactory.h"
#include "foundation/flows/flow.h"
#include "ui/views/stack/IView.h"

class PlayCutsceneView;
class TaskSkipAnalytics;
struct IAutoCutsceneRunner;
struct IBackgroundCutsceneController;
struct ICustomizationCameraAnimatorFactory;
struct ICutsceneFactory;
struct IHomeEpisodeFlowController;
struct ISharedViewControllersFactory;
struct IShiftCameraAnimator;
struct ITaskDebugInfoProvider;
struct ITransitionController;
struct IViewStack;

struct PlayCutsceneServices {
    IViewStack& viewStack;
    IPlayCutsceneEvents& events;
    ICutsceneFactory& cutsceneFactory;
    const ITaskDebugInfoProvider& debugInfoProvider;
    IHomeEpisodeFlowController& homeEpisodeFlowController;
    IBackgroundCutsceneController& backgroundCutsceneController;
    ITransitionController& transitionController;
    IAutoCutsceneRunner& autoCutsceneRunner;
    ICustomizationCameraAnimatorFactory& cameraAnimatorFactory;
    TaskSkipAnalytics& taskSkipAnalytics;
    ISharedViewControllersFactory& sharedViewControllersFactory;
};

// Plays one task, once. If the flow ends before the scene does, the task stays open.
class PlayCutsceneFlow final : public IFlow, public std::enable_shared_from_this<PlayCutsceneFlow> {
public:
    PlayCutsceneFlow(const PlayCutsceneServices& services, std::shared_ptr<ITaskTree> taskTree,
                     const StoryTaskData& task, int startCutsceneFromAction);
    ~PlayCutsceneFlow() override;
    Routine Run() override;

private:
    Routine ShowLoadingError();
    void MakeView();
    Routine PlayAndComplete(std::shared_ptr<Cutscene> cutscene);
    Routine PlayCutscene(std::shared_ptr<Cutscene> cutscene);
    void EndSample();
    void ReleaseCamera();
    void Leave();

    const PlayCutsceneServices& services_;
    const StoryTaskData& task_;
    const int startCutsceneFromAction_;
    PlayCutsceneEventData eventData_;
    Ref<PlayCutsceneView> view_;
    std::vector<Connection> skipTracking_;  // report skipped parts to analytics
    std::unique_ptr<IShiftCameraAnimator> cameraShift_;
    bool isSampling_ = false;
};

class PlayCutsceneFlowFactory final : public IPlayCutsceneFlowFactory {
public:
    explicit PlayCutsceneFlowFactory(const PlayCutsceneServices& services) : services_(services) {}
    std::shared_ptr<IFlow> CreatePlayCutsceneFlow(std::shared_ptr<ITaskTree> taskTree,
                                                  const StoryTaskData& task,
                                                  int startCutsceneFromAction) override {
        return std::make_shared<PlayCutsceneFlow>(services_, std::move(taskTree), task,
                                                  startCutsceneFromAction);
    }

private:
    const PlayCutsceneServices& services_;
};
