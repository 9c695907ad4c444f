#include "PlayCutsceneFlow.h"

#include "IAutoCutsceneRunner.h"
#include "ITaskDebugInfoProvider.h"
#include "engine/canvas/text.h"
#include "foundation/log/LiveProfilerHooks.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "story/cameras/moves/ICustomizationCameraAnimatorFactory.h"
#include "story/cutscenes/Cutscene.h"
#include "story/cutscenes/IBackgroundCutsceneController.h"
#include "story/cutscenes/ICutsceneFactory.h"
#include "story/episodes/model/IHomeEpisodeFlowController.h"
#include "story/tasks/analytics/TaskSkipAnalytics.h"
#include "story/tasks/model/ITaskTree.h"
#include "story/tasks/view/TaskViews.h"
#include "story/transitions/ITransitionController.h"
#include "story/transitions/SceneCurtains.h"
#include "story/transitions/TransitionView.h"
#include "ui/languages/L.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/ShowUntil.h"

#include <algorithm>

static constexpr std::string_view sampleId = "PlayStoryTask";

PlayCutsceneFlow::PlayCutsceneFlow(const PlayCutsceneServices& services,
                                   std::shared_ptr<ITaskTree> taskTree, const StoryTaskData& task,
                                   int startCutsceneFromAction)
    : services_(services),
      task_(task),
      startCutsceneFromAction_(startCutsceneFromAction),
      eventData_{nullptr, &task, std::move(taskTree)} {}

PlayCutsceneFlow::~PlayCutsceneFlow() = default;

Routine PlayCutsceneFlow::Run() {
    const auto self = shared_from_this();
    LiveProfilerHooks::BeginSample(sampleId, task_.title, task_.id, "");
    isSampling_ = true;
    co_yield OnExit([self] { self->Leave(); });

    EnumeratorResult<CutsceneResult> loaded;
    if (!task_.cutsceneGuid.empty())
        co_yield services_.cutsceneFactory.CreateFromId(task_.cutsceneGuid, loaded);
    const std::shared_ptr<Cutscene> cutscene = loaded.value.scene;
    if (!cutscene && loaded.value.failure == CutsceneFailure::CouldNotBeLoaded) {
        co_yield ShowLoadingError();
        co_return;
    }
    MakeView();
    co_yield services_.events.PreView.InvokeAll(eventData_);
    co_yield ShowDuring(services_.viewStack, view_, PlayAndComplete(cutscene), {.in = Animate::No});
    services_.events.CutsceneCompleted.Raise(eventData_);
    EndSample();
    if (services_.autoCutsceneRunner.WillRun()) co_return;  // the next scene follows at once
    co_yield services_.homeEpisodeFlowController.RunHomeFlow();
    if (cutscene) co_yield RemoveClosingTransition(&services_.transitionController, cutscene);
}

Routine PlayCutsceneFlow::PlayAndComplete(std::shared_ptr<Cutscene> cutscene) {
    if (cutscene) co_yield PlayCutscene(cutscene);
    // If the task was done on another device meanwhile, it was also paid for there.
    if (!eventData_.taskTree->IsTaskCompleted(task_.id))
        eventData_.taskTree->CompleteTask(task_.id);
    services_.events.CutsceneTaskCompleted.Raise(eventData_);
    co_yield services_.events.PostRun.InvokeAll(eventData_);
}

void PlayCutsceneFlow::EndSample() {
    if (std::exchange(isSampling_, false)) LiveProfilerHooks::EndSample(sampleId, "");
}

void PlayCutsceneFlow::ReleaseCamera() {
    if (const auto shift = std::exchange(cameraShift_, nullptr)) shift->Release();
}

void PlayCutsceneFlow::Leave() {
    EndSample();
    skipTracking_.clear();
    ReleaseCamera();
    if (view_) view_->Root().Destroy();  // only if it was never shown
}

// The task stays open, and nothing is paid. Before there is a main screen, as at the beginning of
// the story, no message is shown: the scene is tried again once the main screen is open.
Routine PlayCutsceneFlow::ShowLoadingError() {
    const auto isCurtain = [](const Ref<IView>& view) {
        return dynamic_cast<const TransitionView*>(view.Get());
    };
    if (std::ranges::all_of(services_.viewStack.ViewsFromTop(), isCurtain)) co_return;
    co_yield services_.homeEpisodeFlowController.RunHomeFlow();
    services_.events.CutsceneCouldNotBeLoaded.Raise();
    co_yield services_.transitionController.RemoveAllTransitionViews(Animate::Yes);
    const auto dialog = services_.sharedViewControllersFactory.CreateBasicDialogViewController();
    dialog->ShowView(
        L::Get("Oh no!"),
        L::Get("This part of the story couldn't be loaded. Nothing is lost: please try "
               "again later."),
        L::Get("Ok"), "");
    co_yield dialog->WaitForResultAndClose({});
}

void PlayCutsceneFlow::MakeView() {
    view_ = CreateView<PlayCutsceneView>(PlayCutsceneView::path);
    const auto info = services_.debugInfoProvider.TryGetDebugInfo(task_);
    view_->DebugInfoLabel().Set(info.value_or(""));
    view_->DebugInfoLabel().Owner().SetActive(info.has_value());
}

// StageCommands::RunScene does the same for the command Cutscene.Begin. If you only change one of
// them, scenes begin or end differently there.
Routine PlayCutsceneFlow::PlayCutscene(std::shared_ptr<Cutscene> cutscene) {
    eventData_.cutscene = cutscene;
    eventData_.waitingScene = cutscene;
    co_yield ShowOpeningTransition(&services_.transitionController, cutscene);
    // Not earlier: players would see the people on the main screen vanish.
    co_yield services_.backgroundCutsceneController.Stop();
    services_.events.CutsceneStarted.Raise(eventData_);
    skipTracking_ =
        services_.taskSkipAnalytics.TrackCutscene(*cutscene, task_, eventData_.taskTree);
    cutscene->StartAtIndex = startCutsceneFromAction_;
    cameraShift_ = services_.cameraAnimatorFactory.CreateShift(ShiftCameraAnimatorMode::Smooth);
    co_yield cutscene->Run();
    ReleaseCamera();
    skipTracking_.clear();
}
