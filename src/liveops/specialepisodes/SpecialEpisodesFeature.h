// When special episodes begin and end, and what is saved about them.
#pragma once
#include "economy/grants/GameItemId.h"
#include "liveops/entrypoints/IFeatureTimer.h"
#include "liveops/features/FeatureActivation.h"
#include "liveops/features/IFeatureActivatorRegistry.h"

#include <optional>

class FeatureLocks;
struct IEpisodeModel;
struct IEpisodeTaskTreeIterator;
struct IMainProgressionModel;
struct ISpecialEpisodesClientAssets;
template <class T> struct IConfigGetter;

// ---------------------------------------------------------------- the "SpecialEpisodes" section
// What leftover tickets turn into. The last tier that the player has enough tickets for wins, or
// else the first one. So the tiers must be in ascending order.
struct SpecialCurrencyToRewardsTier {
    int currencyAmount = 0;
    std::vector<GameItemAmount> items;
    void Members(MemberList& m);
};

struct SpecialCurrencyToRewardsTiers {
    std::vector<SpecialCurrencyToRewardsTier> tiers;
    void Members(MemberList& m) { m("t", tiers); }
};

struct SpecialEpisodesConfig {
    bool featureEnabled = true;
    // Downloaded ahead of time. Must be the next episode in the calendar's special-episodes.json,
    // or players have to wait for the download when it begins.
    std::string specialEpisodeId;
    int startDownloadingEpisodeAtLevel = 8, unlocksAtLevel = 10;
    int specialCurrencyBaseReward = 1;   // for winning a level
    int specialCurrencyStartAmount = 0;  // when the episode begins
    std::optional<SpecialCurrencyToRewardsTiers> specialCurrencyConversionRewards;

    void Members(MemberList& m);
};

// ---------------------------------------------------------------- records
struct SpecialEpisodesMetaData {
    std::string episodeId;
    void Members(MemberList& m) { m("eid", episodeId); }
};

struct SpecialEpisodesInstanceCustomData : FeatureInstanceCustomData {
    bool introViewShown = false;
    void Members(MemberList& m) override;
};

struct SpecialEpisodesTypeCustomData : FeatureTypeCustomData {
    std::vector<GameItemAmount> pendingRewards;  // converted, but not yet granted
    std::string latestRun;                       // the run that leftover tickets are from
    void Members(MemberList& m) override;
};

struct SpecialEpisodesFeatureHandler
    : FeatureTypeHandler<SpecialEpisodesInstanceCustomData, SpecialEpisodesMetaData,
                         SpecialEpisodesTypeCustomData> {
    explicit SpecialEpisodesFeatureHandler(const IConfigGetter<SpecialEpisodesConfig>& config)
        : config_(config) {}

    static constexpr auto type = "special-episodes";
    std::string_view FeatureType() const override { return type; }
    int MetaDataVersion() const override { return 1; }
    bool HasProgress(const ActivatedFeatureInstanceData& run,
                     const IUserSettings& document) const override;
    void MergeFeatureInstanceStates(SpecialEpisodesInstanceCustomData& toMerge,
                                    const SpecialEpisodesInstanceCustomData& current,
                                    const SpecialEpisodesInstanceCustomData& cloud) const override;
    void MergeFeatureTypeState(SpecialEpisodesTypeCustomData& toMerge,
                               const SpecialEpisodesTypeCustomData& current,
                               const SpecialEpisodesTypeCustomData& cloud) const override;

private:
    const IConfigGetter<SpecialEpisodesConfig>& config_;
};

// ---------------------------------------------------------------- when it runs
class SpecialEpisodesLock {
public:
    SpecialEpisodesLock(FeatureLocks& locks, const IConfigGetter<SpecialEpisodesConfig>& config,
                        const IMainProgressionModel& mainProgression);
};

class SpecialEpisodesActivation : public FeatureActivationBase<SpecialEpisodesMetaData> {
public:
    SpecialEpisodesActivation(IFeatureManager& featureManager,
                              const SpecialEpisodesFeatureHandler& handler,
                              const IConfigGetter<SpecialEpisodesConfig>& config,
                              const IMainProgressionModel& mainProgression,
                              const ISpecialEpisodesClientAssets& clientAssets,
                              const IEpisodeModel& episodeModel,
                              IEpisodeTaskTreeIterator& taskTrees);

    bool FeatureEnabled() const override;
    bool ShouldDeactivateFeature() const override;

private:
    bool ShouldActivateFeatureInternal(const SpecialEpisodesMetaData& metaData) const override;
    void SetupFeatureInstance(ActivatedFeatureInstanceData& begun) override;
    bool HasOpenTasks(const std::string& episodeId) const;

    const SpecialEpisodesFeatureHandler& handler_;
    const IConfigGetter<SpecialEpisodesConfig>& config_;
    const IMainProgressionModel& mainProgression_;
    const ISpecialEpisodesClientAssets& clientAssets_;
    const IEpisodeModel& episodeModel_;
    IEpisodeTaskTreeIterator& taskTrees_;
};

struct SpecialEpisodesActivator : FeatureActivator {
    using FeatureActivator::FeatureActivator;
};

class SpecialEpisodesTime : public IFeatureTimer {
public:
    explicit SpecialEpisodesTime(const IFeatureActivation& activation) : activation_(activation) {}
    std::string FeatureType() const override { return SpecialEpisodesFeatureHandler::type; }
    int GetSecondsLeft() const override { return std::max(0, activation_.GetSecondsLeft()); }
    std::string CustomLabel() const override;

private:
    const IFeatureActivation& activation_;
};

// Whether the player has seen the intro of this run.
struct ISpecialEpisodesPersistedState {
    virtual ~ISpecialEpisodesPersistedState() = default;
    virtual bool IntroViewShown() const = 0;
    virtual void SetIntroViewShown() = 0;
};

class SpecialEpisodesPersistedState : public ISpecialEpisodesPersistedState {
public:
    SpecialEpisodesPersistedState(IFeatureManager& featureManager,
                                  const SpecialEpisodesFeatureHandler& handler)
        : featureManager_(featureManager), handler_(handler) {}
    bool IntroViewShown() const override;
    void SetIntroViewShown() override;

private:
    IFeatureManager& featureManager_;
    const SpecialEpisodesFeatureHandler& handler_;
};
