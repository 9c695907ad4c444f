#pragma once
#include "IEpisodeCurrencyGetter.h"
#include "IEpisodeModel.h"

#include <vector>

class MemberList;
struct IEpisodeDatabase;
struct IEpisodeDatabaseManager;
struct IEpisodeEvents;
struct IUserSettings;

// The "episodes" section of the player's save.
struct EpisodePersistableState {
    // The game starts in this episode, unless it's a special one. Empty before the first episode.
    std::string currentEpisodeId;
    std::vector<std::string> completedEpisodeIds;  // in the order of completion
    std::string shownEpisodeId{};  // stays current after a merge, until a switch. Not saved

    void Members(MemberList& m);
    void MergeFromOther(const EpisodePersistableState& newest, const EpisodePersistableState* last);
};

class EpisodeModel final : public IEpisodeModel {
public:
    EpisodeModel(const IEpisodeDatabase& database, IUserSettings& userSettings,
                 IEpisodeEvents& episodeEvents);

    const Episode* CurrentEpisode() const override;
    const Episode* StoredEpisode() const override {
        return GetEpisodeFromId(State().currentEpisodeId);
    }
    const Episode* GetEpisodeFromId(std::string_view id) const override;
    const std::string& GetCurrentEpisodeId() const override;
    void SetCurrentEpisode(const Episode* episode) override;
    void SetCurrentEpisodeId(std::string_view episodeId) override;

    void CompleteEpisode(const std::string& episodeId) override;
    void UncompleteEpisode(const std::string& episodeId) override;
    bool IsEpisodeComplete(std::string_view episodeId) const override;
    int GetCompletedIndex(std::string_view episodeId) const override;
    int GetNumCompletedEpisodes() const override;

private:
    EpisodePersistableState& State() const;
    void KeepShownEpisode();
    bool IsLater(std::string_view episodeId, std::string_view thanThis) const;

    const IEpisodeDatabase& database_;
    IUserSettings& userSettings_;
    IEpisodeEvents& episodeEvents_;
    const Connection synced_;
};

struct IEpisodeStoryDownloadedModel {
    virtual ~IEpisodeStoryDownloadedModel() = default;
    virtual bool IsAllStoryDownloaded() const = 0;  // the tasks of every episode are available
};

class EpisodeStoryDownloadedModel final : public IEpisodeStoryDownloadedModel {
public:
    EpisodeStoryDownloadedModel(const IEpisodeDatabase& database,
                                const IEpisodeDatabaseManager& manager)
        : episodeDatabase_(database), episodeDatabaseManager_(manager) {}
    bool IsAllStoryDownloaded() const override;

private:
    const IEpisodeDatabase& episodeDatabase_;
    const IEpisodeDatabaseManager& episodeDatabaseManager_;
};

struct EpisodeCurrencyGetter final : IEpisodeCurrencyGetter {
    GameItemId GetCurrencyFor(const Episode& episode) const override;
};
