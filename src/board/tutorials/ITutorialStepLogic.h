// Plays one kind of step. The same object serves every board: what a step has to remember belongs
// to its routine.
#pragma once
#include "TutorialStage.h"
#include "board/game/ITutorialVisuals.h"

#include <string>
#include <typeinfo>

struct ITutorialStepLogic {
    virtual ~ITutorialStepLogic() = default;
    virtual const std::type_info& StepType() const = 0;
    // It asks for nothing but a touch, so it is also shown when the level is over.
    virtual bool IsOnlyTold() const { return false; }

    // Why the player couldn't do what the step asks for on this board; empty if he can. Such a step
    // is passed over before anything of it is seen.
    virtual std::string WhyImpossible(const TutorialStepData& data, IGameBoard& board) const = 0;
    virtual Routine Run(const TutorialStepData& data, TutorialStage& stage) const = 0;
};

struct TutorialStepLogicRegistry {
    static const ITutorialStepLogic* GetLogic(const TutorialStepData& data);  // none for some kinds
};
