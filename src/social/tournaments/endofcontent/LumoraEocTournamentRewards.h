// The Golden Thimble's prizes for ranks, individual goals and shared goals. All prizes that are due
// are marked, granted and saved in one call; only showing them takes time.
#pragma once
#include "LumoraEocTournamentActivation.h"
#include "rewards/core/PayReward.h"
#include "social/tournaments/attempts/AttemptsTournamentRewards.h"

namespace tournaments {
class LumoraEocTournamentPersistedState : public IGoalsPersistedState,
                                          public IIndividualGoalsPersistedState {
public:
    explicit LumoraEocTournamentPersistedState(LumoraEocTournamentActivation& activation)
        : activation_(activation) {}
    int GetHighestClaimedGoalRewardIndex() const override;
    void SetHighestClaimedGoalRewardIndex(int value) override;
    int GetHighestClaimedIndividualRewardIndex() const override;
    void SetHighestClaimedIndividualRewardIndex(int value) override;

private:
    LumoraEocTournamentActivation& activation_;
};

class LumoraEocTournamentRewards : public AttemptsTournamentRewards {
public:
    LumoraEocTournamentRewards(LumoraEocTournamentActivation& activationOfIt,
                               const LumoraEocConfig& config)
        : AttemptsTournamentRewards(activationOfIt), config_(config) {}
    static GameItemsPackage ConvertToGameItemsPackage(const Items& itemAmounts);

private:
    TournamentRewards GetTournamentRewards() const override;

    const LumoraEocConfig& config_;
};

class LumoraEocTournamentPayments {
public:
    using Paid = PaidReward;  // null if there's nothing to show

    struct Services {
        LumoraEocTournamentActivation& activation;
        LumoraEocTournamentRewards& rewards;
        const ITournamentGoalGetter& goals;
        const ITournamentGoalProgression& goalProgression;
        IGoalsPersistedState& state;
        ITournamentIndividualGoalProgression& ownGoals;
        ITournamentGoalAnalytics& goalAnalytics;
        IVisualRewardFactory& visualRewardFactory;
        IGameItemsDistributor& distributor;
        IUserSettings& userSettings;
    };
    explicit LumoraEocTournamentPayments(const Services& services) : services_(services) {}

    Paid GiveRankAndGoalRewards(const ITournamentLeaderboard& leaderboard);  // for the end of a run
    Paid GiveGoalRewards(const ITournamentLeaderboard& leaderboard);
    Paid CreateVisualReward(const Items& itemAmounts) const;  // grants nothing

private:
    using Prizes = std::vector<GameItemsDistributionPackage>;
    void AddPrize(Prizes& due, const std::string& name, const Items& prize) const;
    void ClaimSharedGoals(Prizes& due, int totalScore);
    void ClaimOwnGoals(Prizes& due, int score);
    Paid Give(const Prizes& due);

    const Services services_;
};
}  // namespace tournaments
