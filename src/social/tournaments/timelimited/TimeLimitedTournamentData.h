// The data of short tournaments: their configuration, what is saved for a run, and access to the
// active one for the rest of the framework.
#pragma once
#include "economy/grants/GameItemId.h"
#include "social/tournaments/common/TournamentFeature.h"
#include "social/tournaments/common/TournamentStatusCache.h"

namespace tournaments {
// The "TimeLimitedTournaments" section of the configuration.
struct TimeLimitedTournamentCommonConfig {
    bool FeatureEnabled = false;
    struct TournamentRequestCachingSettings TournamentRequestCachingSettings;

    void Members(MemberList& m) {
        m("Enabled", FeatureEnabled);
        m("TournamentRequestCachingSettings", TournamentRequestCachingSettings);
    }
};

// The members that the sections of all short tournaments have in common.
struct TimeLimitedTournamentConfig {
    bool FeatureEnabled = false;
    int LevelRequired = 0;
    int FakePlayersWinningScoreThreshold = 0, FakePlayersWinningCount = 0;

    void Members(MemberList& m);
};

struct TimeLimitedTournamentRankRewards {
    int MinimumRank = 0, MaximumRank = 0;  // inclusive
    GameItemsPackage Rewards;

    void Members(MemberList& m) {
        m("MinimumRank", MinimumRank);
        m("MaximumRank", MaximumRank);
        m("Rewards", Rewards);
    }
};

struct TimeLimitedTournamentInstanceCustomData : TournamentFeatureInstanceCustomData {
    int Score = 0;  // the total, including points that the service doesn't have yet
    int Rank = 0, Tier = 0;
    int LastScore = 0;                        // before the latest points were added
    std::int64_t LastScoreTimestamp = 0;      // when the latest points were added
    std::int64_t TournamentEndTimestamp = 0;  // 0 if the player hasn't joined yet
    std::vector<std::string> JoinedProfiles;  // the players in the standings when first shown
    bool RankPresented = false;
    bool FinalRankPresented = false;  // Rank is the final one

    void Members(MemberList& m) override;
};

struct TimeLimitedTournamentTypeCustomData : TournamentCommonTypeCustomData {};

template <class InstanceData, class MetaData> struct TimeLimitedTournamentFeatureHandlerBase
    : FeatureTypeHandler<InstanceData, MetaData, TimeLimitedTournamentTypeCustomData> {
    // Keeps the smaller number, so a view that was only seen on one device may be shown again.
    void MergeFeatureTypeState(TimeLimitedTournamentTypeCustomData& toMerge,
                               const TimeLimitedTournamentTypeCustomData& current,
                               const TimeLimitedTournamentTypeCustomData& cloud) const override {
        toMerge.TimesSeenInfoView = std::min(current.TimesSeenInfoView, cloud.TimesSeenInfoView);
    }
    bool HasJoined(const ActivatedFeatureInstanceData& run) const override {
        return WasJoined(run);
    }
};

struct ITimeLimitedTournamentFeatureDataRetriever {
    virtual ~ITimeLimitedTournamentFeatureDataRetriever() = default;
    virtual std::string FeatureID() const = 0;
    virtual std::string TournamentBucketID() const = 0;
    virtual bool HasActiveFeature() const = 0;
    virtual std::optional<FeatureData> GetFeatureData() const = 0;
    // Null if no tournament is active. Don't keep the data, because a merge replaces it.
    virtual std::shared_ptr<TimeLimitedTournamentInstanceCustomData> GetCommonInstanceCustomData()
        const = 0;
    virtual double FeatureEndTime() const = 0;  // of a run that is simulated without the service
    virtual void SetFeatureEndTime(double seconds) = 0;
    virtual std::int64_t Now() const = 0;  // seconds since 1970, by the service's clock
    // Call this if the service has no entry for the profile. True if the run can then be closed.
    virtual bool HasNoPrizeFor(const std::string& profileId) const = 0;
};

template <class MetaData, class InstanceData> class TimeLimitedTournamentActivationBase
    : public TournamentFeatureActivationBase<MetaData, InstanceData>,
      public ITimeLimitedTournamentFeatureDataRetriever {
    using Base = TournamentFeatureActivationBase<MetaData, InstanceData>;

public:
    using Base::Base;

    std::string FeatureID() const override { return Base::FeatureID(); }
    std::string TournamentBucketID() const override { return Base::TournamentBucketID(); }
    bool HasActiveFeature() const override { return Base::HasActiveFeature(); }
    std::optional<FeatureData> GetFeatureData() const override {
        const ActivatedFeature active = this->Active();
        return active ? std::optional(active->GetFeatureData()) : std::nullopt;
    }
    std::shared_ptr<TimeLimitedTournamentInstanceCustomData> GetCommonInstanceCustomData()
        const override {
        const ActivatedFeature active = this->Active();
        if (!active) return nullptr;
        auto data =
            active->template GetCustomInstanceData<TimeLimitedTournamentInstanceCustomData>();
        // For data of another class, returns defaults, which are never saved.
        return data ? data : std::make_shared<TimeLimitedTournamentInstanceCustomData>();
    }
    double FeatureEndTime() const override { return featureEndTime_; }
    void SetFeatureEndTime(double seconds) override { featureEndTime_ = seconds; }
    std::int64_t Now() const override { return this->featureManager.ServerTime(); }
    bool HasNoPrizeFor(const std::string& profileId) const override {
        return Base::HasNoPrizeFor(profileId);
    }

private:
    double featureEndTime_ = 0;
};
}  // namespace tournaments
