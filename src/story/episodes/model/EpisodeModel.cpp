#include "EpisodeModel.h"

#include "Episode.h"
#include "IEpisodeDatabase.h"
#include "IEpisodeEvents.h"
#include "economy/items/InventoryIdConverter.h"
#include "economy/items/InventoryItem.h"
#include "foundation/collections/contains.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>
#include <stdexcept>

// ---------------------------------------------------------------- the save
void EpisodePersistableState::Members(MemberList& m) {
    m("ce", currentEpisodeId);
    m("cp", completedEpisodeIds);
}

// Keeps the current episode if the player has gone there since the last merge, unless it was
// completed on the other device. Without a last merge, keeps it if the other device's current
// episode is completed here.
void EpisodePersistableState::MergeFromOther(const EpisodePersistableState& newest,
                                             const EpisodePersistableState* last) {
    const std::string& theirs = newest.currentEpisodeId;
    const bool wentOn = last && !last->currentEpisodeId.empty()
                            ? last->currentEpisodeId != currentEpisodeId &&
                                  !Contains(newest.completedEpisodeIds, currentEpisodeId)
                            : Contains(completedEpisodeIds, theirs);
    if (!theirs.empty() && (currentEpisodeId.empty() || !wentOn)) currentEpisodeId = theirs;
    for (const std::string& id : newest.completedEpisodeIds)
        if (!Contains(completedEpisodeIds, id)) completedEpisodeIds.push_back(id);
}

// ---------------------------------------------------------------- the current episode
EpisodeModel::EpisodeModel(const IEpisodeDatabase& database, IUserSettings& userSettings,
                           IEpisodeEvents& episodeEvents)
    : database_(database),
      userSettings_(userSettings),
      episodeEvents_(episodeEvents),
      synced_(userSettings.SettingsSynced.Connect([this] { KeepShownEpisode(); })) {}

EpisodePersistableState& EpisodeModel::State() const {
    return *userSettings_.GetSettings<EpisodePersistableState>();
}

const Episode* EpisodeModel::GetEpisodeFromId(std::string_view id) const {
    const auto found = std::ranges::find(database_.Episodes(), id, &Episode::id);
    return found == database_.Episodes().end() ? nullptr : &*found;
}

const std::string& EpisodeModel::GetCurrentEpisodeId() const {
    const EpisodePersistableState& state = State();
    return state.shownEpisodeId.empty() ? state.currentEpisodeId : state.shownEpisodeId;
}

const Episode* EpisodeModel::CurrentEpisode() const {
    return GetEpisodeFromId(GetCurrentEpisodeId());
}

void EpisodeModel::SetCurrentEpisode(const Episode* episode) {
    if (episode && !GetEpisodeFromId(episode->id))
        throw std::logic_error("Episode with id " + episode->id + " does not exist in database");
    State().shownEpisodeId = State().currentEpisodeId = episode ? episode->id : "";
}

void EpisodeModel::SetCurrentEpisodeId(std::string_view episodeId) {
    SetCurrentEpisode(GetEpisodeFromId(episodeId));
    episodeEvents_.EpisodeModelChanged.Raise();
}

// A merge may have stored another device's episode. This device stays where it is until a switch or
// the next start. Unless the other episode is a later one, this device's episode is stored again.
void EpisodeModel::KeepShownEpisode() {
    episodeEvents_.EpisodeModelChanged.Raise();
    EpisodePersistableState& state = State();
    const std::string& shown = state.shownEpisodeId;
    if (shown.empty() || shown == state.currentEpisodeId || IsLater(state.currentEpisodeId, shown))
        return;
    state.currentEpisodeId = shown;
    userSettings_.SaveLocalSettings();
}

// True if the episode was completed later than the other one, or isn't completed yet. False if the
// other one isn't completed.
bool EpisodeModel::IsLater(std::string_view episodeId, std::string_view thanThis) const {
    const int index = GetCompletedIndex(episodeId), other = GetCompletedIndex(thanThis);
    return other >= 0 && (index < 0 || index > other);
}

// ---------------------------------------------------------------- completed ones
void EpisodeModel::CompleteEpisode(const std::string& episodeId) {
    if (IsEpisodeComplete(episodeId)) return;
    State().completedEpisodeIds.push_back(episodeId);
    userSettings_.SaveLocalSettings();
    EpisodeCompleted.Raise(episodeId);
    episodeEvents_.EpisodeModelChanged.Raise();
}

void EpisodeModel::UncompleteEpisode(const std::string& episodeId) {
    auto& ids = State().completedEpisodeIds;
    if (const auto found = std::ranges::find(ids, episodeId); found != ids.end()) ids.erase(found);
    userSettings_.SaveLocalSettings();
    episodeEvents_.EpisodeModelChanged.Raise();
}

bool EpisodeModel::IsEpisodeComplete(std::string_view episodeId) const {
    return GetCompletedIndex(episodeId) >= 0;
}

int EpisodeModel::GetCompletedIndex(std::string_view episodeId) const {
    const auto& ids = State().completedEpisodeIds;
    const auto found = std::ranges::find(ids, episodeId);
    return found == ids.end() ? -1 : int(found - ids.begin());
}

int EpisodeModel::GetNumCompletedEpisodes() const {
    return int(State().completedEpisodeIds.size());
}

// ---------------------------------------------------------------- small queries
bool EpisodeStoryDownloadedModel::IsAllStoryDownloaded() const {
    return episodeDatabaseManager_.IsValid() &&
           std::ranges::all_of(episodeDatabase_.Episodes(),
                               [](const Episode& episode) { return episode.story.has_value(); });
}

GameItemId EpisodeCurrencyGetter::GetCurrencyFor(const Episode& episode) const {
    GameItemId id;
    FromText(episode.special ? InventoryIdConverter::specialCurrency : InventoryItem::StoryCurrency,
             id);
    return id;
}
