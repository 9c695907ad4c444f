// The episodes in which the player was, so that he finds back out of a special one.
#pragma once
#include "foundation/events/event.h"
#include "story/episodes/ILastNonSpecialEpisodeInHistoryFinder.h"

#include <vector>

class MemberList;
struct IEpisodeModel;
struct IUserSettings;

// The section "episodesChangeHistory" of the player's document.
struct EpisodesChangeHistoryPersistableState {
    std::vector<std::string> episodeChangeHistory;  // the oldest one first
    std::string normalEpisodeId{};  // the latest one of this run that is normal. Isn't stored

    void Members(MemberList& m);
    void MergeFromOther(const EpisodesChangeHistoryPersistableState& newest,
                        const EpisodesChangeHistoryPersistableState* last);
};

class EpisodesChangeHistory : public ILastNonSpecialEpisodeInHistoryFinder {
public:
    static constexpr std::size_t maxHistorySize = 10;

    EpisodesChangeHistory(IEpisodeModel& episodeModel, IUserSettings& userSettings);
    // The latest normal one that still can be played.
    std::optional<std::string> TryFindEpisodeId() const override;

private:
    void NoteCurrentEpisode();
    void NoteEpisodeOfThisDevice();
    void Note(const std::string& id);
    bool IsNormal(const std::string& id) const;

    const IEpisodeModel& episodeModel_;
    IUserSettings& userSettings_;
    std::string notedEpisodeId_;  // the latest one of this run
    const Connection changed_, synced_;
};
