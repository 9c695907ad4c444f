/*
 * Offers an episode card in place of the first playable task's button, or returns null if the task
 * or the episode doesn't call for one. All checks come before the card is created. A press on the
 * card goes through an EpisodeChooseTaskButton that is added to the card's own node.
 */
#include "EpisodeChooseTaskButton.h"

#include "EpisodeInfoWidget.h"
#include "engine/assets/asset_loader.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/episodes/model/IEpisodeProgressionModel.h"
#include "story/tasks/model/IFirstTaskEvaluator.h"
#include "story/tasks/model/ITaskTree.h"

#include <algorithm>

IChooseTaskButton* EpisodeChooseTaskButtonFactory::TryCreateTaskButton(const StoryTaskData& task,
                                                                       ITaskTree& taskTree,
                                                                       Node& parent) {
    if (!firstTaskEvaluator_.IsTaskIdFirstPlayableTask(task.id)) return nullptr;
    const auto progression = progressionModel_.GetProgression();
    const Episode* const episode =
        progression->TryGetEpisodeFromId(episodeModel_.GetCurrentEpisodeId());
    if (!episode || progression->IsSpecialEpisode(*episode)) return nullptr;

    auto& card = Assets::Create<EpisodeInfoWidget>("Episodes/EpisodeTaskButton", parent);
    const StoryTasks open = taskTree.GetActiveTasks();  // buttons are named after their index
    // Compares addresses, so task has to be the object that the tree hands out. The third active
    // task gives "2"; one that isn't found gives the number of active tasks.
    card.Owner().name = std::to_string(std::ranges::find(open, &task) - open.begin());
    card.Owner().SetLayerRecursively(parent.layer);
    card.ShowCloseButton(false);
    card.ShowTexts(*episode);
    card.SetVisualState(EpisodeVisualState::Go);
    auto& button = card.Owner().Add<EpisodeChooseTaskButton>();
    clicked_ = card.ButtonClicked.Connect(
        [&button](const std::string& episodeId) { button.InvokeClicked(episodeId); });
    return &button;
}
