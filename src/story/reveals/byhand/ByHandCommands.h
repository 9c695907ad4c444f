// Plays the changes by hand from the command line.
#pragma once
#include "foundation/fibers/routine.h"

#include <optional>
#include <string>

class Commands;
class InteractiveTransitionView;
struct IViewStack;

class ByHandCommands {
public:
    ByHandCommands(Commands& commands, const IViewStack& viewStack);

    // The view that the player works on right now.
    static InteractiveTransitionView* FindView(const IViewStack& viewStack);
    // How many percent of the work are left; "-" without a view.
    static std::string PercentLeft(const IViewStack& viewStack);

private:
    Routine Follow();

    Commands& commands_;
    const IViewStack& viewStack_;
};
