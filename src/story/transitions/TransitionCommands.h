// Commands and a panel with which each curtain can be seen.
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
    bool keepsCovered_ = false;  // somebody wants to see that: nothing goes on behind it
    const std::shared_ptr<void> work_ = RunningWork::Add("a curtain", [this] {
        return transitionController_.HasActiveTransitionView() && !keepsCovered_;
    });
    std::shared_ptr<void> panel_;
    Fiber fiber_;
};
