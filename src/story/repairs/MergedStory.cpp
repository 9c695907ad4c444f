#include "MergedStory.h"

#include "IStoryReloader.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "mainflow/IMainFlowEvents.h"
#include "mainflow/MainView.h"
#include "persistence/settings/IUserSettings.h"
#include "story/customization/core/CustomizationModel.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/tasks/model/TaskTreeSystem.h"
#include "story/transitions/ITransitionController.h"
#include "ui/views/stack/IViewStack.h"

#include <utility>

MergedStory::MergedStory(IUserSettings& userSettings, ICustomizationModel& customizationModel,
                         IEpisodeModel& episodeModel, IStoryReloader& storyReloader,
                         ITransitionController& transitions,
                         const IMainViewController& mainViewController, const IViewStack& viewStack,
                         IMainFlowEvents& mainFlowEvents)
    : s_{userSettings, customizationModel, episodeModel, storyReloader,
         transitions,  mainViewController, viewStack},
      synced_(userSettings.SettingsSynced.Connect([this] {
          if (HasMerged() && showing_.IsTerminated()) showing_.Start(ShowWhenAtRest());
      })),
      resumed_(mainFlowEvents.MainFlowResumed.Connect([this] { ShowWithNewPlace(); })) {}

bool MergedStory::HasMerged() const {
    return s_.userSettings.GetSettings<TaskTreePersistableState>()->hasMerged ||
           !s_.userSettings.GetSettings<CustomizationPersistableState>()->merged.empty();
}

bool MergedStory::TakeMergedTasks() const {
    return std::exchange(s_.userSettings.GetSettings<TaskTreePersistableState>()->hasMerged, false);
}

void MergedStory::ShowChoices() const {
    const auto choices = s_.userSettings.GetSettings<CustomizationPersistableState>();
    for (const auto& [id, before] : std::exchange(choices->merged, {}))
        if (const auto now = s_.customizationModel.TryGetVariation(id))
            s_.customizationModel.VariationChanged.Raise(id, before, *now);
}

// ---------------------------------------------------------------- back on the main screen
// The place is set up again now anyway, while a curtain still covers it.
void MergedStory::ShowWithNewPlace() {
    if (showing_.IsTerminated()) return;
    showing_.Terminate();
    ShowChoices();
    if (TakeMergedTasks()) s_.episodeModel.CurrentEpisodeChanged.Raise();
}

// ---------------------------------------------------------------- on the main screen
bool MergedStory::IsAtRest() const {
    const MainView* const view = s_.mainViewController.GetMainView();
    const IView* const top = s_.viewStack.TopView();
    return view && view->InputEnabled() && top && s_.mainViewController.IsMainView(*top) &&
           !s_.storyReloader.IsBusy();
}

Routine MergedStory::ShowWhenAtRest() {
    while (!IsAtRest()) co_yield NextStep;
    if (TakeMergedTasks())
        co_yield ReloadBehindCurtain();
    else
        ShowChoices();
}

Routine MergedStory::ReloadBehindCurtain() {
    constexpr auto curtain = TransitionViewType::BlackFadeQuick;
    co_yield OnExit([transitions = &s_.transitions] {
        FiberCtrl::Pool().Run(transitions->RemoveTransitionView(
            curtain, Animate::Yes, ITransitionController::MoveToFront::No));
    });
    co_yield s_.transitions.ShowTransitionView(curtain, "", "", Animate::Yes);
    ShowChoices();
    s_.storyReloader.Reload();
    while (s_.storyReloader.IsBusy()) co_yield NextStep;
}
