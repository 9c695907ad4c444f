// How much of the standings the player has seen.
#pragma once
#include "LumoraEocTournamentActivation.h"
#include "social/tournaments/attempts/AttemptsTournamentLeaderboardUpdater.h"

namespace tournaments {
// If there's no run, all numbers are 0.
struct ILumoraEocShownProgress {
    virtual ~ILumoraEocShownProgress() = default;
    Event<> LeaderboardShown;

    virtual int LastShownLeaderboardRank() const = 0;  // the position in the list, from 1
    virtual void SetLastShownLeaderboardRank(int value) = 0;
    virtual int LastShownIndividualGoalProgress() const = 0;
    virtual void SetLastShownIndividualGoalProgress(int value) = 0;
    virtual bool HasGoalToAnimate() const = 0;
};

class LumoraEocShownProgress : public ILumoraEocShownProgress {
public:
    LumoraEocShownProgress(LumoraEocTournamentActivation& activation,
                           const IAttemptsTournamentLeaderboardUpdater& updater,
                           const ITournamentIndividualGoalProgression& ownGoals)
        : activation_(activation), updater_(updater), ownGoals_(ownGoals) {}

    int LastShownLeaderboardRank() const override;
    void SetLastShownLeaderboardRank(int value) override;
    int LastShownIndividualGoalProgress() const override;
    void SetLastShownIndividualGoalProgress(int value) override;
    bool HasGoalToAnimate() const override;

private:
    LumoraEocTournamentActivation& activation_;
    const IAttemptsTournamentLeaderboardUpdater& updater_;
    const ITournamentIndividualGoalProgression& ownGoals_;
};
}  // namespace tournaments
