// Commands and a panel with which each curtain can be seen.
#pragma once
#include "ITransitionController.h"
#include "foundation/fibers/fiber.h"

class Commands;

class TransitionCommands {
public:
    TransitionCommands(Commands& commands, ITransitionController& transitionController);

    // The screen is covered because somebody wanted to see that: nothing goes on behind it.
    bool KeepsScreenCovered() const { return keepsCovered_; }

private:
    Routine Show(TransitionViewType type, std::string text, std::string background);
    Routine Hide();
    void DrawPanel();
    Routine DoTransition(TransitionViewType type);

    ITransitionController& transitionController_;
    bool keepsCovered_ = false;
    std::shared_ptr<void> panel_;
    Fiber fiber_;
};
