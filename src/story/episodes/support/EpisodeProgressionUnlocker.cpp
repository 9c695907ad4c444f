#include "EpisodeProgressionUnlocker.h"

#include "persistence/settings/IUserSettings.h"
#include "story/devtools/ICustomizablesUnlocker.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/episodes/model/IEpisodeProgressionModel.h"
#include "story/repairs/IStoryReloader.h"
#include "story/tasks/model/ITaskTree.h"
#include "story/tasks/model/ITaskTreeFactory.h"

void EpisodeProgressionUnlocker::UnlockFromProgressionIndex(int progression) {
    const auto unlocker = customizablesUnlockerFactory_.Create();
    std::vector<PlayedEpisode> played;
    for (const Episode* const episode :
         episodeProgressionModel_.GetNormalEpisodesInPlayableOrder()) {
        const bool isComplete = int(played.size()) < progression;
        Set(*episode, isComplete);
        const StoryTaskData* const last =
            isComplete && episode->story ? unlocker->GetLastTask(episode->story->data) : nullptr;
        played.push_back({episode, last ? last->id : "", IncludeTask::Yes});
    }
    unlocker->Unlock(std::move(played));
    userSettings_.SaveLocalSettings();
    storyReloader_.Reload();
}

void EpisodeProgressionUnlocker::Set(const Episode& episode, bool isComplete) {
    if (isComplete)
        episodeModel_.CompleteEpisode(episode.id);
    else
        episodeModel_.UncompleteEpisode(episode.id);
    if (!episode.story) return;
    std::vector<std::string> done;
    if (isComplete)
        for (const StoryTaskData& task : episode.story->data.tasks) done.push_back(task.id);
    taskTreeFactory_.CreateFromAsset(*episode.story)->SetCompletedTasks(std::move(done));
}
