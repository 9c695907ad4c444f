// Reports to analytics which of a tournament's prizes the player has looked at.
#pragma once
#include "liveops/entrypoints/ITooltipListener.h"
#include "social/tournaments/common/GoalsVisual.h"

struct IFeatureActivation;
struct IFeatureTypeHandler;

namespace tournaments {
struct TooltipServices {
    const IFeatureTypeHandler& handler;
    const IFeatureActivation& activation;
    ITooltipListener& tooltips;

    void LogTooltipShown(int rewardId, int rewardQuantity, const char* subFeature) const;
};

class TournamentGoalsTooltipListener : public ITournamentGoalsTooltipListener {
public:
    TournamentGoalsTooltipListener(const TooltipServices& services,
                                   const ITournamentGoalGetter& goals)
        : services_(services), goals_(goals) {}
    void TooltipShown(int index) override {
        services_.LogTooltipShown(index + 1, int(goals_.Get().size()),
                                  TooltipListenerConstants::SUB_FEATURE_GOALS);
    }

private:
    const TooltipServices services_;
    const ITournamentGoalGetter& goals_;
};

struct ITournamentLeaderboardTooltipListener {
    virtual ~ITournamentLeaderboardTooltipListener() = default;
    virtual void OnTooltipShown(int rank) = 0;
};

class TournamentRankLeaderboardTooltipListener : public ITournamentLeaderboardTooltipListener {
public:
    TournamentRankLeaderboardTooltipListener(const TooltipServices& services,
                                             const ITournamentRankReward& rewards)
        : services_(services), rewards_(rewards) {}
    void OnTooltipShown(int rank) override {
        services_.LogTooltipShown(rank, rewards_.GetMaximumRankToGetReward(),
                                  TooltipListenerConstants::SUB_FEATURE_REGULAR);
    }

private:
    const TooltipServices services_;
    const ITournamentRankReward& rewards_;
};

struct ITournamentProgressionMaximumRank {
    virtual ~ITournamentProgressionMaximumRank() = default;
    virtual int GetMaximumRankToGetReward(int tier) const = 0;
};

class TournamentTierLeaderboardTooltipListener : public ITournamentLeaderboardTooltipListener {
public:
    TournamentTierLeaderboardTooltipListener(const TooltipServices& services,
                                             const ITournamentProgressionMaximumRank& ranks,
                                             const ITournamentLeagueTiers& tiers)
        : services_(services), ranks_(ranks), tiers_(tiers) {}
    void OnTooltipShown(int rank) override {
        services_.LogTooltipShown(rank, ranks_.GetMaximumRankToGetReward(tiers_.CurrentTier()),
                                  TooltipListenerConstants::SUB_FEATURE_REGULAR);
    }

private:
    const TooltipServices services_;
    const ITournamentProgressionMaximumRank& ranks_;
    const ITournamentLeagueTiers& tiers_;
};
}  // namespace tournaments
