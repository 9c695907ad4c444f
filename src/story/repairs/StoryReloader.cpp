#include "StoryReloader.h"

#include "mainflow/MainView.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/episodes/model/IHomeEpisodeFlowController.h"
#include "story/tasks/flow/IAutoCutsceneRunner.h"

void StoryReloader::Reload() {
    episodeModel_.CurrentEpisodeChanged.Raise();
    work_.Add(RefreshPlace());
}

// Raises the event again for features that choices unlock, such as the salon. If a scene is about
// to play by itself, it shows the place at its end.
Routine StoryReloader::RefreshPlace() {
    if (!work_.HasWaitingWork()) episodeModel_.CurrentEpisodeChanged.Raise();
    autoCutsceneRunner_.MarkDirty();
    if (!work_.HasWaitingWork() && IsPlaceVisible() && !autoCutsceneRunner_.WillRun())
        co_yield homeEpisodeFlowController_.RunHomeFlow();
}

// If the place isn't visible, it's set up again anyway when the player comes back, for example from
// a level.
bool StoryReloader::IsPlaceVisible() const {
    const MainView* const view = mainViewController_.GetMainView();
    return view && view->InputEnabled();
}
