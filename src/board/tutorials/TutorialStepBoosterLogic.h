// Gives the player a free booster, and allows no other. The player chooses it and, if the step
// requires that, places it.
#pragma once
#include "TutorialStepLogic.h"

class TutorialStepBoosterLogic final : public TutorialStepLogic<TutorialStepBooster> {
    std::string FindProblem(const TutorialStepBooster& data, IGameBoard& board) const override;
    Routine Play(const TutorialStepBooster* data, TutorialStage* stage) const override;
};
