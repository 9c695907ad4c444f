#include "StoryReloader.h"

#include "mainflow/MainView.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/episodes/model/IHomeEpisodeFlowController.h"
#include "story/tasks/flow/IAutoCutsceneRunner.h"

void StoryReloader::Reload() {
    episodeModel_.CurrentEpisodeChanged.Raise();
    work_.Add(ShowPlace());
}

// What opens with a choice, such as the salon, can do so only now. A scene that plays by itself
// ends with the place.
Routine StoryReloader::ShowPlace() {
    if (!work_.HasMore()) episodeModel_.CurrentEpisodeChanged.Raise();
    autoCutsceneRunner_.MarkDirty();
    if (!work_.HasMore() && IsPlaceSeen() && !autoCutsceneRunner_.WillRun())
        co_yield homeEpisodeFlowController_.RunHomeFlow();
}

// Who comes back from a level finds it made anew.
bool StoryReloader::IsPlaceSeen() const {
    const MainView* const view = mainViewController_.GetMainView();
    return view && view->InputEnabled();
}
