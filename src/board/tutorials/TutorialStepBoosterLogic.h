// A booster is given away, and only it may be used: the player chooses it and, if the step wants
// that, places it.
#pragma once
#include "TutorialStepLogic.h"

class TutorialStepBoosterLogic final : public TutorialStepLogic<TutorialStepBooster> {
    std::string WhyNot(const TutorialStepBooster& data, IGameBoard& board) const override;
    Routine Play(const TutorialStepBooster* data, TutorialStage* stage) const override;
};
