#include "MergedStory.h"

#include "IStoryReloader.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "mainflow/MainView.h"
#include "persistence/settings/IUserSettings.h"
#include "story/customization/core/CustomizationModel.h"
#include "story/tasks/model/TaskTreeSystem.h"
#include "story/transitions/ITransitionController.h"
#include "ui/views/stack/IViewStack.h"

#include <utility>

MergedStory::MergedStory(IUserSettings& userSettings, ICustomizationModel& customizationModel,
                         IStoryReloader& storyReloader, ITransitionController& transitions,
                         const IMainViewController& mainViewController, const IViewStack& viewStack)
    : userSettings_(userSettings),
      customizationModel_(customizationModel),
      storyReloader_(storyReloader),
      transitions_(transitions),
      mainViewController_(mainViewController),
      viewStack_(viewStack),
      synced_(userSettings.SettingsSynced.Connect([this] {
          if (HasMerged() && showing_.IsTerminated()) showing_.Start(ShowWhenAtRest());
      })) {}

bool MergedStory::HasMerged() const {
    return userSettings_.GetSettings<TaskTreePersistableState>()->hasMerged ||
           !userSettings_.GetSettings<CustomizationPersistableState>()->merged.empty();
}

bool MergedStory::IsAtRest() const {
    const MainView* const view = mainViewController_.GetMainView();
    const IView* const top = viewStack_.TopView();
    return view && view->InputEnabled() && top && mainViewController_.IsMainView(*top) &&
           !storyReloader_.IsBusy();
}

Routine MergedStory::ShowWhenAtRest() {
    while (!IsAtRest()) co_yield NextStep;
    const auto tasks = userSettings_.GetSettings<TaskTreePersistableState>();
    if (std::exchange(tasks->hasMerged, false))
        co_yield ReloadBehindCurtain();
    else
        ShowChoices();
}

void MergedStory::ShowChoices() {
    const auto choices = userSettings_.GetSettings<CustomizationPersistableState>();
    for (const auto& [id, before] : std::exchange(choices->merged, {}))
        if (const auto now = customizationModel_.TryGetVariation(id))
            customizationModel_.VariationChanged.Raise(id, before, *now);
}

// The place may be another one from now on.
Routine MergedStory::ReloadBehindCurtain() {
    constexpr auto curtain = TransitionViewType::BlackFadeQuick;
    co_yield OnExit([transitions = &transitions_] {
        FiberCtrl::Pool().Run(transitions->RemoveTransitionView(
            curtain, Animate::Yes, ITransitionController::MoveToFront::No));
    });
    co_yield transitions_.ShowTransitionView(curtain, "", "", Animate::Yes);
    ShowChoices();
    storyReloader_.Reload();
    while (storyReloader_.IsBusy()) co_yield NextStep;
}
