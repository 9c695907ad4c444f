// Plays one kind of step. One object serves all boards, so whatever a step has to remember belongs
// in its routine.
#pragma once
#include "TutorialStage.h"
#include "board/game/ITutorialVisuals.h"

#include <string>
#include <typeinfo>

struct ITutorialStepLogic {
    virtual ~ITutorialStepLogic() = default;
    virtual const std::type_info& StepType() const = 0;
    // True if the step only asks for a touch. It's then shown even if the level is over.
    virtual bool OnlyNeedsTouch() const { return false; }

    // Returns the reason if the player can't do what the step asks for on this board, otherwise an
    // empty string. An impossible step is skipped before any of it is shown.
    virtual std::string FindStepProblem(const TutorialStepData& data, IGameBoard& board) const = 0;
    virtual Routine Run(const TutorialStepData& data, TutorialStage& stage) const = 0;
};

struct TutorialStepLogicRegistry {
    static const ITutorialStepLogic* GetLogic(const TutorialStepData& data);  // or null
};
