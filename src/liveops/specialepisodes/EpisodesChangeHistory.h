// Remembers the player's episodes, to find the way back from a special one.
#pragma once
#include "foundation/events/event.h"
#include "story/episodes/ILastNonSpecialEpisodeInHistoryFinder.h"

#include <vector>

class MemberList;
struct IEpisodeModel;
struct IUserSettings;

// The "episodesChangeHistory" section of the player's document.
struct EpisodesChangeHistoryPersistableState {
    std::vector<std::string> episodeChangeHistory;  // oldest first
    std::string normalEpisodeId{};  // the latest normal one since the game started; not saved

    void Members(MemberList& m);
    void MergeFromOther(const EpisodesChangeHistoryPersistableState& newest,
                        const EpisodesChangeHistoryPersistableState* last);
};

class EpisodesChangeHistory : public ILastNonSpecialEpisodeInHistoryFinder {
public:
    static constexpr std::size_t maxHistorySize = 10;

    EpisodesChangeHistory(IEpisodeModel& episodeModel, IUserSettings& userSettings);
    // The latest normal episode that can still be played.
    std::optional<std::string> TryFindEpisodeId() const override;

private:
    void NoteCurrentEpisode();
    void NoteEpisodeOfThisDevice();
    void AddEpisode(const std::string& id);
    bool IsNormal(const std::string& id) const;

    const IEpisodeModel& episodeModel_;
    IUserSettings& userSettings_;
    std::string notedEpisodeId_;  // the latest one since the game started
    const Connection changed_, synced_;
};
