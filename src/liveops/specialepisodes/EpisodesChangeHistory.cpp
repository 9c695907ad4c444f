#include "EpisodesChangeHistory.h"

#include "foundation/records/members.h"
#include "persistence/settings/IUserSettings.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"

#include <algorithm>
#include <ranges>
#include <utility>

using HistoryState = EpisodesChangeHistoryPersistableState;

void HistoryState::Members(MemberList& m) { m("cp", episodeChangeHistory); }

// Takes over the newest copy, unless it's empty, because it shows where the player was last.
void HistoryState::MergeFromOther(const HistoryState& newest, const HistoryState*) {
    if (!newest.episodeChangeHistory.empty()) episodeChangeHistory = newest.episodeChangeHistory;
}

EpisodesChangeHistory::EpisodesChangeHistory(IEpisodeModel& episodeModel,
                                             IUserSettings& userSettings)
    : episodeModel_(episodeModel),
      userSettings_(userSettings),
      changed_(episodeModel.CurrentEpisodeChanged.Connect([this] { NoteCurrentEpisode(); })),
      synced_(userSettings.SettingsSynced.Connect([this] { NoteEpisodeOfThisDevice(); })) {}

// Only adds the episode if it has changed on this device. Otherwise, showing it again would put it
// after the episodes of another device.
void EpisodesChangeHistory::NoteCurrentEpisode() {
    const std::string& id = episodeModel_.GetCurrentEpisodeId();
    if (IsNormal(id)) userSettings_.GetSettings<HistoryState>()->normalEpisodeId = id;
    if (std::exchange(notedEpisodeId_, id) != id) AddEpisode(id);
}

// A merge may have put another device's episode last. Adds this device's own again, so that the
// player comes back to it, unless it's complete and the other one isn't.
void EpisodesChangeHistory::NoteEpisodeOfThisDevice() {
    const auto other = TryFindEpisodeId();
    const std::string& own = userSettings_.GetSettings<HistoryState>()->normalEpisodeId;
    if (own.empty() || other == own) return;
    if (other && episodeModel_.IsEpisodeComplete(own) && !episodeModel_.IsEpisodeComplete(*other))
        return;
    AddEpisode(own);
}

void EpisodesChangeHistory::AddEpisode(const std::string& id) {
    auto& history = userSettings_.GetSettings<HistoryState>()->episodeChangeHistory;
    if (!history.empty() && history.back() == id) return;
    history.push_back(id);
    if (history.size() > maxHistorySize)
        history.erase(history.begin(), history.end() - std::ptrdiff_t(maxHistorySize));
    userSettings_.SaveLocalSettings();
}

bool EpisodesChangeHistory::IsNormal(const std::string& id) const {
    const Episode* const episode = episodeModel_.GetEpisodeFromId(id);
    return episode && !episode->special && episode->enabled;
}

std::optional<std::string> EpisodesChangeHistory::TryFindEpisodeId() const {
    const auto& history = userSettings_.GetSettings<HistoryState>()->episodeChangeHistory;
    const auto latest = std::ranges::find_if(history | std::views::reverse,
                                             [this](const auto& id) { return IsNormal(id); });
    if (latest == history.rend()) return {};
    return *latest;
}
