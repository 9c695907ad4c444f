// The levels that a team can require: every tenth, for example, up to the player's own, and always
// the one at which teams open. They count from 0.
#pragma once
#include "social/teams/TeamConfig.h"

struct IMainProgressionModel;

namespace teams {
class LevelSelector {
public:
    LevelSelector(const TeamDetails& details, const IMainProgressionModel& progression)
        : details_(details), progression_(progression) {}

    int GetNextStep(int currentLevel) const;
    int GetPreviousStep(int currentLevel) const;
    int GetClosestStepToUserLevel() const;

private:
    int Snap(int level) const;

    const TeamDetails& details_;
    const IMainProgressionModel& progression_;
};
}  // namespace teams
