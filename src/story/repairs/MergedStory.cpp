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
    : services_{userSettings, customizationModel, episodeModel, storyReloader,
                transitions,  mainViewController, viewStack},
      synced_(userSettings.SettingsSynced.Connect([this] {
          if (HasUnshownChanges() && showing_.IsTerminated()) showing_.Start(ShowWhenIdle());
      })),
      resumed_(mainFlowEvents.MainFlowResumed.Connect([this] { ShowDuringPlaceSetup(); })) {}

bool MergedStory::HasUnshownChanges() const {
    return services_.userSettings.GetSettings<TaskTreePersistableState>()->hasMergedTasks ||
           !services_.userSettings.GetSettings<CustomizationPersistableState>()->merged.empty();
}

bool MergedStory::TestAndClearMergedTasks() const {
    return std::exchange(
        services_.userSettings.GetSettings<TaskTreePersistableState>()->hasMergedTasks, false);
}

void MergedStory::ShowChoices() const {
    const auto choices = services_.userSettings.GetSettings<CustomizationPersistableState>();
    for (const auto& [id, before] : std::exchange(choices->merged, {}))
        if (const auto now = services_.customizationModel.TryGetVariation(id))
            services_.customizationModel.VariationChanged.Raise(id, before, *now);
}

// ---------------------------------------------------------------- back on the main screen
// The place is set up again now anyway, while a curtain still covers it.
void MergedStory::ShowDuringPlaceSetup() {
    if (showing_.IsTerminated()) return;
    showing_.Terminate();
    ShowChoices();
    if (TestAndClearMergedTasks()) services_.episodeModel.CurrentEpisodeChanged.Raise();
}

// ---------------------------------------------------------------- on the main screen
bool MergedStory::IsMainScreenIdle() const {
    const MainView* const view = services_.mainViewController.GetMainView();
    const IView* const top = services_.viewStack.TopView();
    return view && view->InputEnabled() && top && services_.mainViewController.IsMainView(*top) &&
           !services_.storyReloader.IsBusy();
}

Routine MergedStory::ShowWhenIdle() {
    while (!IsMainScreenIdle()) co_yield NextStep;
    if (TestAndClearMergedTasks())
        co_yield ReloadBehindCurtain();
    else
        ShowChoices();
}

Routine MergedStory::ReloadBehindCurtain() {
    constexpr auto curtain = TransitionViewType::BlackFadeQuick;
    co_yield OnExit([transitions = &services_.transitions] {
        FiberCtrl::Pool().Run(transitions->RemoveTransitionView(
            curtain, Animate::Yes, ITransitionController::MoveToFront::No));
    });
    co_yield services_.transitions.ShowTransitionView(curtain, "", "", Animate::Yes);
    ShowChoices();
    services_.storyReloader.Reload();
    while (services_.storyReloader.IsBusy()) co_yield NextStep;
}
