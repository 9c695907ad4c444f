// Animates a player's progress towards a tournament's goals, then pays those that were reached.
#pragma once
#include "TournamentGoals.h"

namespace tournaments {
struct ITournamentGoalLastShownProgressInfo {
    virtual ~ITournamentGoalLastShownProgressInfo() = default;
    virtual int LastShownGoalProgress() const = 0;
    virtual void SaveLastShownProgress() = 0;
};

struct ITournamentGoalsTooltipListener {
    virtual ~ITournamentGoalsTooltipListener() = default;
    virtual void TooltipShown(int index) = 0;
};

// For the feature's view to implement.
struct IGoalsVisual {
    struct VisualData {
        int oldScore = 0, newScore = 0;
        bool areAllGoalsClaimed = false;
        int highestClaimedGoalIndex = -1, highestUnlockedIndex = -1, goalMaxAmount = 0;
        GoalList goals;
        std::string objectiveType;
    };

    virtual ~IGoalsVisual() = default;
    Event<int> TooltipShown;
    virtual void Initialize() = 0;
    virtual Routine Run(VisualData visualData) = 0;  // animates from oldScore to newScore
};

struct GoalsVisualDataGatherer {
    const ITournamentLeaderboardGetter& leaderboard;
    const ITournamentGoalProgression& progression;
    const ITournamentGoalGetter& goals;
    const struct ITournamentFeatureObjectiveTypeGetter& objectiveType;
    const ITournamentGoalLastShownProgressInfo& lastShownProgress;

    IGoalsVisual::VisualData GetData() const;
};

struct IGoalsVisualController {
    virtual ~IGoalsVisualController() = default;
    virtual void Initialize(IGoalsVisual& goalsVisual) = 0;
    // Shows and pays nothing if the request has failed.
    virtual Routine Run(TournamentRequestError tournamentRequestError) = 0;
};

class GoalsVisualController : public IGoalsVisualController {
public:
    struct Services {
        ITournamentGoalsTooltipListener& tooltips;
        ITournamentGoalLastShownProgressInfo& lastShownProgress;
        ITournamentGoalRewardClaimer& claimer;
        const GoalsVisualDataGatherer& data;
    };
    GoalsVisualController(const Services& services, IRewardDataRegistry& paid)
        : services_(services), paidRewards_(paid) {}
    void Initialize(IGoalsVisual& goalsVisual) override;
    Routine Run(TournamentRequestError tournamentRequestError) override;

private:
    Routine ShowAndPay();

    const Services services_;
    IRewardDataRegistry& paidRewards_;
    IGoalsVisual* goalsVisual_ = nullptr;
};

class GoalsVisualControllerFactory {
public:
    explicit GoalsVisualControllerFactory(const GoalsVisualController::Services& services)
        : services_(services) {}
    std::unique_ptr<IGoalsVisualController> CreateGoalsVisualController(
        IRewardDataRegistry& rewardDataRegistry) const {
        return std::make_unique<GoalsVisualController>(services_, rewardDataRegistry);
    }

private:
    const GoalsVisualController::Services services_;
};
}  // namespace tournaments
