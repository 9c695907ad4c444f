// The prizes at the end of a run, and whether they have been claimed.
#pragma once
#include "AttemptsTournamentLeaderboardUpdater.h"

namespace tournaments {
// The game derives its own class from this, which provides the prizes.
class AttemptsTournamentRewards : public ITournamentProgression, public ITournamentRankReward {
public:
    explicit AttemptsTournamentRewards(AttemptsTournamentActivation& activationOfIt)
        : activation(activationOfIt) {}

    Items GetRankRewards(int rank) const override {
        return GetTournamentRewards().GetRankRewards(rank);
    }
    int GetRankRewardIndex(int rank) const override {
        return GetTournamentRewards().GetRankRewardIndex(rank);
    }
    int GetMaximumRankToGetReward() const override {
        return GetTournamentRewards().GetMaximumRankToGetReward();
    }
    bool HasClaimedTournamentReward() const override;
    void ClaimTournamentReward() override;

protected:
    AttemptsTournamentActivation& activation;

private:
    virtual TournamentRewards GetTournamentRewards() const = 0;
};

// How much of the progress towards the shared goals the player has seen.
class AttemptsTournamentShownProgressInfo {
public:
    AttemptsTournamentShownProgressInfo(AttemptsTournamentActivation& activation,
                                        const IAttemptsTournamentLeaderboardUpdater& updater,
                                        const ITournamentGoalProgression& goals)
        : activation_(activation), updater_(updater), goals_(goals) {}

    int LastShownGroupGoalProgress() const;
    void SetLastShownGroupGoalProgress(int value);
    bool HasGroupGoalToAnimate() const;
    bool HasGroupGoalRewardToShow() const;

private:
    AttemptsTournamentActivation& activation_;
    const IAttemptsTournamentLeaderboardUpdater& updater_;
    const ITournamentGoalProgression& goals_;
};
}  // namespace tournaments
