#include "MergedStory.h"

#include "IStoryReloader.h"
#include "mainflow/MainView.h"
#include "persistence/settings/IUserSettings.h"
#include "story/customization/core/CustomizationModel.h"
#include "story/tasks/model/TaskTreeSystem.h"
#include "ui/views/stack/IViewStack.h"

#include <utility>

MergedStory::MergedStory(IUserSettings& userSettings, ICustomizationModel& customizationModel,
                         IStoryReloader& storyReloader,
                         const IMainViewController& mainViewController, const IViewStack& viewStack)
    : userSettings_(userSettings),
      customizationModel_(customizationModel),
      storyReloader_(storyReloader),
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
    const auto choices = userSettings_.GetSettings<CustomizationPersistableState>();
    for (const auto& [id, before] : std::exchange(choices->merged, {}))
        if (const auto now = customizationModel_.TryGetVariation(id))
            customizationModel_.VariationChanged.Raise(id, before, *now);
    if (std::exchange(userSettings_.GetSettings<TaskTreePersistableState>()->hasMerged, false))
        storyReloader_.Reload();
}
