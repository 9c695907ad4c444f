// Commands and a panel for trying out each transition.
#pragma once
#include "ITransitionController.h"
#include "foundation/fibers/fiber.h"
#include "foundation/flows/running_work.h"

class Commands;

class TransitionCommands {
public:
    TransitionCommands(Commands& commands, ITransitionController& transitionController);

private:
    Routine Show(TransitionViewType type, std::string text, std::string background);
    Routine Hide();
    void DrawPanel();
    Routine DoTransition(TransitionViewType type);

    ITransitionController& transitionController_;
    // Set by Transition.Show. The covered screen then doesn't count as work in progress.
    bool isCoveredByCommand_ = false;
    const std::shared_ptr<void> work_ = RunningWork::Add("a curtain", [this] {
        return transitionController_.HasActiveTransitionView() && !isCoveredByCommand_;
    });
    std::shared_ptr<void> panel_;
    Fiber fiber_;
};
