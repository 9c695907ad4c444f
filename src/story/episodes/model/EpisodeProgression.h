// In which order episodes open, and how they are completed.
#pragma once
#include "IEpisodeProgressionModel.h"

#include <functional>
#include <map>

class MemberList;
struct IEpisodeDatabase;
struct IEpisodeDatabaseManager;
struct IEpisodeEvents;
struct IEpisodeModel;
struct ITaskEvents;
struct ITaskTree;
struct ITaskTreeFactory;
struct IUserSettings;
template <class T> struct IConfigGetter;

// The "EpisodeOrder" section of the configuration. A group opens when the one before it is
// completed.
struct EpisodeOrderConfig {
    std::vector<std::vector<std::string>> orderedEpisodeIds;
    void Members(MemberList& m);
};

// For developers: all episodes count as open and completed.
struct EpisodeCheats {
    static inline bool allowAllEpisodes = false;
};

// An episode is in progress as soon as one of its tasks is done.
class EpisodeInProgressProvider {
public:
    explicit EpisodeInProgressProvider(ITaskTreeFactory& taskTreeFactory)
        : taskTreeFactory_(taskTreeFactory) {}
    bool IsEpisodeInProgress(const Episode& episode) const;

private:
    ITaskTreeFactory& taskTreeFactory_;
};

class EpisodeProgressionModel final : public IEpisodeProgressionModel, public IEpisodeIndexGetter {
public:
    EpisodeProgressionModel(const IEpisodeModel& episodeModel,
                            const IEpisodeDatabase& episodeDatabase,
                            const EpisodeInProgressProvider& episodeInProgressProvider,
                            const IConfigGetter<EpisodeOrderConfig>& orderConfigGetter,
                            IEpisodeEvents& episodeEvents);

    std::shared_ptr<const EpisodeProgressionResult> GetProgression() const override;
    std::vector<const Episode*> GetNormalEpisodesInPlayableOrder() const override;
    std::vector<std::string> GetNextEpisodesIds() const override;
    bool CanStartEpisode(std::string_view episodeId) const override;
    bool IsEpisodeUnlocked(std::string_view episodeId) const override;
    int GetOrderedIndex(std::string_view episodeId) const override;
    void SortEpisodeIds(std::vector<std::string>& episodeIds) const override;
    std::optional<int> TryGetIndexFromEpisode(const Episode& episode) const override;

private:
    void ClearCache();
    void MakeIndexMap() const;
    void SortByOrder(std::vector<const Episode*>& episodes) const;

    const IEpisodeModel& episodeModel_;
    const IEpisodeDatabase& episodeDatabase_;
    const EpisodeInProgressProvider& episodeInProgressProvider_;
    const IConfigGetter<EpisodeOrderConfig>& orderConfigGetter_;
    const Connection modelChanged_;
    // The result and the map are created when they're first needed, and again after each
    // EpisodeModelChanged.
    mutable std::shared_ptr<const EpisodeProgressionResult> cachedProgressionResult_;
    mutable std::optional<std::map<std::string, int, std::less<>>> episodeIndexMap_;
    mutable bool hasWarned_ = false;
};

// Completes the current episode when its last task is done.
class EpisodeTaskUnlocker {
public:
    EpisodeTaskUnlocker(ITaskEvents& taskEvents, IEpisodeModel& episodeModel);

private:
    void TaskCompleted(const ITaskTree& taskTree);

    IEpisodeModel& episodeModel_;
    const Connection taskCompleted_;
};

// Adapts the progress to newer content, which may have other tasks. Episodes without open tasks are
// completed. Completed episodes of the last group open again if they have new tasks; earlier ones
// stay completed.
class EpisodeProgressionStoryTaskSynchronizer {
public:
    EpisodeProgressionStoryTaskSynchronizer(IEpisodeModel& episodeModel,
                                            const IEpisodeDatabase& episodeDatabase,
                                            ITaskTreeFactory& taskTreeFactory,
                                            const IConfigGetter<EpisodeOrderConfig>& order,
                                            IEpisodeDatabaseManager& episodeDatabaseManager,
                                            IUserSettings& userSettings);

private:
    void Synchronize();
    bool HasTasksLeft(const Episode& episode) const;

    IEpisodeModel& episodeModel_;
    const IEpisodeDatabase& episodeDatabase_;
    ITaskTreeFactory& taskTreeFactory_;
    const IConfigGetter<EpisodeOrderConfig>& order_;
    const Connection downloaded_;
    const Connection synced_;  // another device may have older content
};

struct EpisodeProgressionSystem {
    EpisodeProgressionSystem(IEpisodeModel& episodeModel, IEpisodeDatabase& episodeDatabase,
                             ITaskTreeFactory& taskTreeFactory,
                             IConfigGetter<EpisodeOrderConfig>& orderConfigGetter,
                             ITaskEvents& taskEvents,
                             IEpisodeDatabaseManager& episodeDatabaseManager,
                             IEpisodeEvents& episodeEvents, IUserSettings& userSettings)
        : inProgressProvider_(taskTreeFactory),
          model(episodeModel, episodeDatabase, inProgressProvider_, orderConfigGetter,
                episodeEvents),
          taskUnlocker_(taskEvents, episodeModel),
          synchronizer_(episodeModel, episodeDatabase, taskTreeFactory, orderConfigGetter,
                        episodeDatabaseManager, userSettings) {}

private:
    const EpisodeInProgressProvider inProgressProvider_;

public:
    EpisodeProgressionModel model;

private:
    const EpisodeTaskUnlocker taskUnlocker_;
    const EpisodeProgressionStoryTaskSynchronizer synchronizer_;
};
