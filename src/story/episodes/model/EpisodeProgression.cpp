#include "EpisodeProgression.h"

#include "Episode.h"
#include "IEpisodeDatabase.h"
#include "IEpisodeEvents.h"
#include "IEpisodeModel.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/log/log.h"
#include "persistence/settings/IUserSettings.h"
#include "story/tasks/model/ITaskEvents.h"
#include "story/tasks/model/ITaskTree.h"
#include "story/tasks/model/ITaskTreeFactory.h"

#include <algorithm>
#include <limits>

namespace {
constexpr LogCategory episodeOrder{"EpisodeOrder"};

using EpisodeGroup = std::vector<std::string>;

bool IsInGroup(const EpisodeGroup& group, std::string_view id) {
    return std::ranges::find(group, id) != group.end();
}
}  // namespace

void EpisodeOrderConfig::Members(MemberList& m) {
    m("ids", orderedEpisodeIds, "Order of episodes");
}

bool EpisodeInProgressProvider::IsEpisodeInProgress(const Episode& episode) const {
    return episode.story && !taskTreeFactory_.CreateFromAsset(*episode.story)
                                 ->GetStateData()
                                 .completedTaskIds.empty();
}

// ---------------------------------------------------------------- the model
EpisodeProgressionModel::EpisodeProgressionModel(
    const IEpisodeModel& episodeModel, const IEpisodeDatabase& episodeDatabase,
    const EpisodeInProgressProvider& episodeInProgressProvider,
    const IConfigGetter<EpisodeOrderConfig>& orderConfigGetter, IEpisodeEvents& episodeEvents)
    : episodeModel_(episodeModel),
      episodeDatabase_(episodeDatabase),
      episodeInProgressProvider_(episodeInProgressProvider),
      orderConfigGetter_(orderConfigGetter),
      modelChanged_(episodeEvents.EpisodeModelChanged.Connect([this] { ClearCache(); })) {}

void EpisodeProgressionModel::ClearCache() {
    cachedProgressionResult_.reset();
    episodeIndexMap_.reset();
    ProgressionModelCacheCleared.Raise();
}

std::shared_ptr<const EpisodeProgressionResult> EpisodeProgressionModel::GetProgression() const {
    if (cachedProgressionResult_) return cachedProgressionResult_;
    auto result = std::make_shared<EpisodeProgressionResult>();
    const auto add = [](const Episode& episode, EpisodeProgressionResult::Episodes& episodes,
                        EpisodeProgressionResult::Ids& ids) {
        episodes.push_back(&episode);
        ids.insert(episode.id);
    };
    for (const Episode& episode : episodeDatabase_.Episodes()) {
        if (episodeModel_.IsEpisodeComplete(episode.id))
            add(episode, result->completedEpisodes, result->completedEpisodesIds);
        else if (episodeInProgressProvider_.IsEpisodeInProgress(episode))
            add(episode, result->currentEpisodes, result->currentEpisodesIds);
        else if (!episode.special)
            add(episode, result->lockedEpisodes, result->lockedEpisodesIds);
        if (episode.special) add(episode, result->specialEpisodes, result->specialEpisodesIds);
    }
    std::ranges::stable_sort(result->completedEpisodes, {}, [this](const Episode* episode) {
        return episodeModel_.GetCompletedIndex(episode->id);
    });
    SortByOrder(result->currentEpisodes);
    SortByOrder(result->lockedEpisodes);
    return cachedProgressionResult_ = std::move(result);
}

std::optional<int> EpisodeProgressionModel::TryGetIndexFromEpisode(const Episode& episode) const {
    const auto all = GetProgression()->IterateAll();
    const auto found = std::ranges::find(all, episode.id, &Episode::id);
    return found == all.end() ? std::nullopt : std::optional(int(found - all.begin()));
}

// ---------------------------------------------------------------- the order
void EpisodeProgressionModel::MakeIndexMap() const {
    episodeIndexMap_.emplace();
    int index = 0;
    for (const EpisodeGroup& group : orderConfigGetter_.Get()->orderedEpisodeIds) {
        for (const std::string& id : group) {
            (*episodeIndexMap_)[id] = index;
            if (!episodeModel_.GetEpisodeFromId(id) && !std::exchange(hasWarned_, true))
                Log::Warning(episodeOrder,
                             "The episode order names {0}, which doesn't exist, so later episodes "
                             "never open",
                             id);
        }
        ++index;
    }
}

int EpisodeProgressionModel::GetOrderedIndex(std::string_view episodeId) const {
    if (!episodeIndexMap_) MakeIndexMap();
    const auto found = episodeIndexMap_->find(episodeId);
    return found == episodeIndexMap_->end() ? std::numeric_limits<int>::max() : found->second;
}

void EpisodeProgressionModel::SortEpisodeIds(std::vector<std::string>& episodeIds) const {
    std::ranges::stable_sort(episodeIds, {},
                             [this](const std::string& id) { return GetOrderedIndex(id); });
}

void EpisodeProgressionModel::SortByOrder(std::vector<const Episode*>& episodes) const {
    std::ranges::stable_sort(
        episodes, {}, [this](const Episode* episode) { return GetOrderedIndex(episode->id); });
}

std::vector<const Episode*> EpisodeProgressionModel::GetNormalEpisodesInPlayableOrder() const {
    std::vector<const Episode*> episodes;
    for (const Episode& episode : episodeDatabase_.Episodes())
        if (!episode.special) episodes.push_back(&episode);
    SortByOrder(episodes);
    return episodes;
}

// ---------------------------------------------------------------- what is open
bool EpisodeProgressionModel::CanStartEpisode(std::string_view episodeId) const {
    const auto config = orderConfigGetter_.Get();
    const EpisodeGroup* before = nullptr;
    for (const EpisodeGroup& group : config->orderedEpisodeIds) {
        if (IsInGroup(group, episodeId) &&
            (!before || std::ranges::all_of(*before, [this](const std::string& id) {
                return episodeModel_.IsEpisodeComplete(id);
            })))
            return true;
        before = &group;
    }
    return false;
}

bool EpisodeProgressionModel::IsEpisodeUnlocked(std::string_view episodeId) const {
    return GetProgression()->IsEpisodeUnlocked(episodeId) || CanStartEpisode(episodeId);
}

std::vector<std::string> EpisodeProgressionModel::GetNextEpisodesIds() const {
    const auto progression = GetProgression();
    const auto config = orderConfigGetter_.Get();
    for (const EpisodeGroup& group : config->orderedEpisodeIds) {
        std::vector<std::string> locked;
        std::ranges::copy_if(group, std::back_inserter(locked), [&](const std::string& id) {
            return !progression->IsEpisodeUnlocked(id);
        });
        if (!locked.empty()) return locked;
    }
    return {};
}

// ---------------------------------------------------------------- completing
EpisodeTaskUnlocker::EpisodeTaskUnlocker(ITaskEvents& taskEvents, IEpisodeModel& episodeModel)
    : episodeModel_(episodeModel),
      taskCompleted_(
          taskEvents.TaskCompleted.Connect([this](const std::string&, const ITaskTree& tree,
                                                  const std::string&) { TaskCompleted(tree); })) {}

void EpisodeTaskUnlocker::TaskCompleted(const ITaskTree& taskTree) {
    if (taskTree.AnyLeft()) return;
    const Episode* const episode = episodeModel_.CurrentEpisode();
    if (episode && episode->story && episode->story->data.id == taskTree.Data().id)
        episodeModel_.CompleteEpisode(episode->id);
}

EpisodeProgressionStoryTaskSynchronizer::EpisodeProgressionStoryTaskSynchronizer(
    IEpisodeModel& episodeModel, const IEpisodeDatabase& episodeDatabase,
    ITaskTreeFactory& taskTreeFactory, const IConfigGetter<EpisodeOrderConfig>& order,
    IEpisodeDatabaseManager& episodeDatabaseManager, IUserSettings& userSettings)
    : episodeModel_(episodeModel),
      episodeDatabase_(episodeDatabase),
      taskTreeFactory_(taskTreeFactory),
      order_(order),
      downloaded_(episodeDatabaseManager.DownloadCompleted.Connect([this] { Synchronize(); })),
      synced_(userSettings.SettingsSynced.Connect([this] { Synchronize(); })) {}

bool EpisodeProgressionStoryTaskSynchronizer::HasTasksLeft(const Episode& episode) const {
    return taskTreeFactory_.CreateFromAsset(*episode.story)->AnyLeft();
}

void EpisodeProgressionStoryTaskSynchronizer::Synchronize() {
    const auto order = order_.Get();
    const EpisodeGroup last =
        order->orderedEpisodeIds.empty() ? EpisodeGroup() : order->orderedEpisodeIds.back();
    for (const Episode& episode : episodeDatabase_.Episodes()) {
        if (!episode.story) continue;
        const bool isComplete = episodeModel_.IsEpisodeComplete(episode.id);
        if (!isComplete && !HasTasksLeft(episode)) episodeModel_.CompleteEpisode(episode.id);
        if (isComplete && IsInGroup(last, episode.id) && HasTasksLeft(episode))
            episodeModel_.UncompleteEpisode(episode.id);
    }
}
